/*
 * Writes the files of one figure into a folder: the model through GltfWriter, then a texture, two
 * materials and the template that ties them together. The files find each other by name, built
 * from the figure's Key and its two material names, so a name has to change everywhere at once.
 * Template computes the scale and the spring and skirt elements and sets them into otherwise fixed
 * XML.
 */
namespace Tempolane.Figures;

/// <summary>Writes a figure with what the game needs around it: texture, materials and template.</summary>
internal static class HeroFiles
{
    /// <summary>
    /// An XML comment, so it may stand before the root element; HeroChains and HeroAnimatorFile
    /// open their files with it too.
    /// </summary>
    public const string Notice = "<!-- Written by tools/Figures. -->";

    /// <summary>Metres that the hero screens have room for.</summary>
    private const float TallestShown = 2.02f;

    /// <summary>
    /// The folder must exist, and files of the same name are overwritten.
    /// </summary>
    public static void Write(string folder, HeroFigure figure)
    {
        var eyes = figure.Hero.Eyes;
        GltfWriter.WriteFigure(Path.Combine(folder, figure.Key + ".glb"), figure);
        Save(figure.Key + "_Texture.svg", figure.Texture.ToString());
        // Names the texture saved just above, without its extension. The same material name goes
        // into the model and the template.
        Save(figure.BodyMaterial + ".material.xml", $"<Material Shader=\"HeroBody\" _MainTex=\"{figure.Key}_Texture\"/>\n");
        Save(figure.FaceMaterial + ".material.xml", $"<Material Shader=\"HeroFace\" _IrisTop=\"{eyes.Deep}\" _IrisBottom=\"{eyes.Mix(Tone.White, 0.2)}\"/>\n");
        Save(figure.Key + ".template.xml", Template(figure));

        void Save(string name, string text) => File.WriteAllText(Path.Combine(folder, name), text);
    }

    private static string Template(HeroFigure figure)
    {
        // The highest body vertex sets the scale, unless figure.Shown supplies the attributes
        // instead: 2.2 metres give 2.02 / 2.2, written as 0.92, while a figure of up to 2.02
        // metres keeps 1. Max throws if the body has no vertices.
        var height = figure.Body.Vertices.Max(vertex => ToMetres(vertex.Position).Y);
        var chains = figure.Skeleton.Chains.Select(chain =>
            $"  <{chain.Root}><SpringBone limit=\"{chain.Limit}\"{(chain.Hangs ? " hangsWith=\"Chest\"" : "")}/></{chain.Root}>\n");
        // Bone names become element names here, as chain roots do above, so they must be valid in
        // XML.
        var skirt = figure.Skeleton.SkirtBones.Select(bone => $"  <{bone.Name}><SkirtBone _leg=\"{bone.Leg}\"/></{bone.Name}>\n");
        // Face and Body are the mesh names that GltfWriter.WriteFigure gives, and the vowel shapes
        // are names from Expressions.Shapes. Each spring and skirt line ends with its own line
        // break, so Lips follows them directly.
        return $"""
            {Notice}
            <{figure.Key} model="{figure.Key}" layer="Character">
              <Animator controller="HeroAnimator"/>
              <CharacterControllerBase _charaMaterials="{figure.FaceMaterial}, {figure.BodyMaterial}" _mesh="Face" _bodyMesh="Body" _lookAtIKController="." _vayLipsShape="Lips" _shadowObj="Shadow" _spotLightObj="SpotLight" _yushaDialog="Bubble">
                <_attachItems><Item itemName="HeroMicrophone" attachNode="Item_R" attachNodeName="Item_R"/></_attachItems>
              </CharacterControllerBase>
              <CharaFacialController _blinkTable="HeroBlinkTable"/>
              <CharacterRootParameter><_paramForHeroInformation {figure.Shown ?? $"scale=\"{Math.Min(1, TallestShown / height):0.##}\""}/></CharacterRootParameter>
              <LookAtIK head="Head" eyes="Eye_L, Eye_R"/>
              <LookAtIKController/>
              <HeroGaze _eye="Eye_L" _face="Face"/>
              <facialBehavaiourForBS enabled="false" face="Face" sayCheese="SayCheese" setFacial="SetFacial"/>
              <Head><Gacha_EyePosition position="0 0.075 0.19"/></Head>
              <SayCheese/>
              <SetFacial/>
              <Cloth><ClothBehavaiour springs="Hem" cloth="Hem" m_DistantDisable="true"/></Cloth>
              <Hem><SpringBone enabled="false" limit="5" updateRate="30"/><ClothSpring limit="6" stiffness="160" updateRate="120"/></Hem>
            {string.Concat(chains.Concat(skirt))}  <Lips><VayLipsShape _mesh="Face" _vowelShapes="blend.fc_voice_A, blend.fc_voice_I, blend.fc_voice_U, blend.fc_voice_E, blend.fc_voice_O"/></Lips>
              <Shadow template="HeroShadow">
                <BodyShadow footA="Foot_L" footB="Foot_R"/>
                <LeftShadow toeBase="Toe_L"/>
                <RightShadow toeBase="Toe_R"/>
              </Shadow>
              <SpotLight active="false" position="0 0.004 0"><ShapeRenderer shape="Floor" size="2.2 1 2.2" sharedMaterial="HeroSpot"/></SpotLight>
              <Bubble template="HeroBubble" active="false"/>
            </{figure.Key}>

            """;
    }
}
