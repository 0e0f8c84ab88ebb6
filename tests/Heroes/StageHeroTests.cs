/*
 * Puts one hero model through what a stage does to it and reads the outcome from bones, blend
 * shapes, materials and active objects. Every test starts with a fresh _hero; Face is its mesh,
 * whose shapes are addressed by casting the Shape enum to an index, so the shape order checked
 * first underlies the other face tests. Make instantiates a stored template, MakeFrom builds one
 * from text, and Palette uses MakeFrom to wire a colour controller to the hero and a test
 * material. Motion is usually frozen or stepped by frames, so that only the effect under test
 * acts.
 */
using System.Numerics;
using Tempolane.Engine;
using Vay;
using Vay.BeatSync;
using Vay.Timeline;
using Xunit;
using Shape = Vay.facialBehavaiourForBS.BlendShapeType;

namespace Tempolane.Tests.Heroes;

/// <summary>What a stage does with a hero: palettes, blinks, springs, and the scripts that models carry.</summary>
public sealed class StageHeroTests : ScreenFixture
{
    private readonly CharacterControllerBase _hero;

    public StageHeroTests() => _hero = Make("HeroModel_01_1").Get<CharacterControllerBase>()!;

    private SkinnedMesh Face => _hero.mesh!;

    /// <summary>
    /// Enum names cannot hold a dot, so the dots in shape names become underscores before the
    /// comparison. A shape added or moved in the model shifts the indices and fails here.
    /// </summary>
    [Fact]
    public void The_face_has_its_shapes_in_the_order_that_scripts_count_on() =>
        Assert.Equal(Enum.GetNames<Shape>(), Enumerable.Range(0, Face.ShapeCount).Select(shape => Face.ShapeName(shape).Replace('.', '_')));

    [Fact]
    public void Hair_lags_behind_a_step_and_settles()
    {
        var tail = _hero.Transform.FindBelow("Tail_0")!;
        // Stops the clip, so that whatever the tail does after the step comes from its spring.
        _hero.Animator.Speed = 0;
        Seconds(1);
        _hero.Transform.LocalPosition = new Vector3(0.2f, 0, 0);
        Player.Frames(1);
        // W is the cosine of half the angle, and its sign carries no meaning, hence Abs. The range
        // up to 0.998 asks for a swing of at least about 7 degrees; 0.9999 below allows less than
        // 2 once settled.
        Assert.InRange(Math.Abs(tail.LocalRotation.W), 0.9f, 0.998f);
        Seconds(3);
        Assert.InRange(Math.Abs(tail.LocalRotation.W), 0.9999f, 1.0001f);
    }

    [Theory]
    [InlineData("CanCan")]
    [InlineData("Kick")]
    [InlineData("Lunge")]
    [InlineData("March")]
    [InlineData("Squat")]
    public void A_raised_knee_stays_below_the_skirt(string dance)
    {
        var clip = Assets.Get<Model>("Dances")!.Clip(dance)!;
        var animator = Make("HeroModel_09_2").Get<Animator>()!;
        (animator.Controller, animator.Speed) = (AnimatorController.Of([clip]), 0);
        // With speed 0 the pose comes only from the normalized time, so the dance is checked in 32
        // even steps from 0 to 31/32.
        for (var step = 0; step < 32; step++)
        {
            animator.Play(clip.Name, normalizedTime: step / 32f);
            Player.Frames(1);
            foreach (var side in (string[])["_L", "_R"])
            {
                // The front of the skirt falls from the waist, where its bone turns, forwards to the hem.
                var (skirt, knee) = (animator.Transform.FindBelow("Skirt" + side)!, animator.Transform.FindBelow("LowerLeg" + side)!);
                var place = skirt.ToLocalPoint(knee.Position);
                // Signed distance of the knee from the skirt's front plane, measured in the skirt
                // bone's space; negative means behind it. A knee at Y -0.3 and Z 0.1 gives about
                // -0.144 + 0.088 = -0.056, which passes the required 0.02 of clearance.
                var before = Vector2.Dot(new Vector2(place.Y, place.Z), Vector2.Normalize(new Vector2(0.12f, 0.22f)));
                Assert.True(before < -0.02f, $"the knee{side} is {before:0.000} before the skirt at {step / 32f}");
            }
        }
    }

    [Fact]
    public void A_look_does_not_add_up_on_a_bone_that_no_clip_moves()
    {
        var (head, target) = (_hero.Transform.FindBelow("Head")!, new SceneObject("Target").Transform);
        target.LocalPosition = new Vector3(5, 1.4f, 5);
        // With the animator off, no clip puts the head back each frame. A look added to last
        // frame's result would keep growing over the three seconds.
        _hero.Animator.Enabled = false;
        _hero.SetLookAtTarget(target);
        Seconds(3);
        // The target stands 45 degrees to the side, so the head takes over only part of the turn.
        Assert.InRange(head.LocalAngles.Y, 24, 30);
    }

    /// <summary>
    /// The clip covers seconds 1 to 2 with its end included, so 2 blinks and 2.01 does not. Hero
    /// index 0 listens to track 1 and must ignore track 2.
    /// </summary>
    [Theory]
    [InlineData(2, "CharaRandomBlink1", true)]
    [InlineData(2.01f, "CharaRandomBlink1", false)]
    [InlineData(2, "CharaRandomBlink2", false)]
    public void A_hero_blinks_only_inside_a_clip_of_the_own_track(float time, string track, bool blinks)
    {
        Player.Frames(1);
        var blink = _hero.RandomBlinkController;
        var motion = new SceneObject("Motion").Add<TimelinePlayer>();
        // Both ends of the interval are 0.5, which takes the chance out of the waiting time, and a
        // length of 0 keeps the eyes shut for a single update.
        var clip = new RandomBlinkSettingPlayableAsset { Start = 1, Duration = 1, IntervalSec = new Vector2(0.5f), OneTimeLengthSec = 0 };
        motion.Asset = new TimelineAsset { Tracks = [new RandomBlinkSettingsTrack { Name = track, Clips = [clip] }] };
        new HeroTracks(motion, null, null).SetupRandomBlinkTracks([new(charaIndex: 0, heroInfoId: 1, null, _hero, isNormal: true)]);
        var weights = Enumerable.Range(0, 50).Select(_ =>
        {
            blink.UpdateAtLate(time);
            return Face.GetWeight((int)Shape.blend_fc_blink_Eye);
        }).ToList();
        // Exactly one of the 50 updates may show shut eyes, or none outside the clip, and the last
        // must show them open.
        Assert.Equal((blinks ? 1 : 0, 0), (weights.Count(weight => weight == 100), weights[^1]));
    }

    /// <summary>
    /// Weights are held within 0 to 1: 1.5 still gives colour 1, the start, and -0.5 gives colour
    /// 8, the end. Stage colours run the other way, so the test hands them 1 - weight and expects
    /// the same colour.
    /// </summary>
    [Theory]
    [InlineData(1, 1)]
    [InlineData(1.5f, 1)]
    [InlineData(-0.5f, 8)]
    public void Directional_colours_start_at_weight_1_and_stage_colours_at_0(float weight, int expected)
    {
        var (colors, material) = Palette(force: true);
        var color = colors.GetDLightColor(expected)!;
        Assert.Equal(color.bgColor.ToHex(), colors.SetClipValue(3, 1, -1, 8, weight).ToHex());
        Assert.Equal(color.bgColor.ToHex(), material.Color.ToHex());
        Assert.Equal(color.bgColor.ToHex(), colors.ChangeStageLightColor([3], 1, 8, 1 - weight).ToHex());
        // The rim set does not paint the test material but the hero's own, hence the check on
        // _RimLightColor.
        colors.SetClipValue(colors.GetRimMaterialSetIndex(), 1, 0, 8, weight);
        Assert.Equal(color.rimColor.ToHex(), _hero.CharaMaterials![1]!.GetColor("_RimLightColor").ToHex());
        colors.ChangeAllDlightColor();
        Assert.Equal(colors.GetDefaultCharaColorData()!.rimColor, _hero.CharaMaterials[1]!.GetColor("_RimLightColor"));
    }

    /// <summary>
    /// Each case spoils one condition: no forced change, a start of 0, an end without a record, or
    /// an unknown palette. The third counts even though weight 1 would show only the start colour.
    /// The result is black and the material keeps its white.
    /// </summary>
    [Theory]
    [InlineData(false, 1, -1, "CID_DirectionalLight")]
    [InlineData(true, 0, -1, "CID_DirectionalLight")]
    [InlineData(true, 1, 77, "CID_DirectionalLight")]
    [InlineData(true, 1, -1, "NoSuchPalette")]
    public void Nothing_is_painted_before_the_music_or_without_a_record(bool force, int start, int end, string palette)
    {
        var (colors, material) = Palette(force, palette);
        Assert.Equal((Color.Black, Color.White), (colors.SetClipValue(3, start, -1, end, 1), material.Color));
    }

    [Fact]
    public void Controls_drive_a_blend_shape_face_and_its_other_parts_follow()
    {
        var script = _hero.Get<facialBehavaiourForBS>()!;
        var (sync, tongue) = (_hero.Object.Add<facialSync>(), new SceneObject("Tongue").Add<SkinnedMesh>());
        (script.Enabled, tongue.Mesh, sync.face, sync.tongue) = (true, Face.Mesh, Face, tongue);
        // Waits for shut eyes first, so that the zero below proves that moving a control ends the
        // blink.
        Until(() => Face.GetWeight((int)Shape.blend_fc_blink_Eye) == 100, "its own blink");
        script.sayCheese!.LocalPosition = new Vector3(0, 0.5f, 0);
        Player.Frames(1);
        Assert.Equal((50, 0), (Face.GetWeight((int)Shape.blend_fc_smile01_Mouth), Face.GetWeight((int)Shape.blend_fc_blink_Eye)));
        // Z selects the shape, here the U, and X is its weight. Reading it from the tongue shows
        // that facialSync copied it from the face.
        script.setFacial!.LocalPosition = new Vector3(70, 0, 2);
        Player.Frames(1);
        Assert.Equal(70, tongue.GetWeight((int)Shape.blend_fc_voice_U));
    }

    [Fact]
    public void An_atlas_face_shows_the_chosen_cell_and_blinks_at_rest()
    {
        var script = _hero.Object.Add<facialBehavaiour>();
        (script.SkinRenderer, script.setFacial) = (Face, new SceneObject("Control").Transform);
        Until(() => Cell() == (0, 2), "a blink");
        // Y picks the column and Z the row, both cut down to whole numbers: 3.7 gives 3, where
        // rounding would give 4.
        script.setFacial.LocalPosition = new Vector3(0, 3.7f, 2.2f);
        Seconds(0.5);
        Assert.Equal((3, 2), Cell());

        (int, int) Cell() => (Face.SharedMaterials[0].GetInt("_FacialUOffset"), Face.SharedMaterials[0].GetInt("_FacialVOffset"));
    }

    [Fact]
    public void A_special_face_replaces_the_normal_one_only_at_full_weight()
    {
        var (link, special) = (_hero.Object.Add<facialLink>(), new SceneObject("fc_unique01"));
        (link.mesh, link.uniqueFace) = (Face, [new() { unique_face = special, Link_Unique_Parts = facialLink.PARTS._Eye, UseUnique_mesh = true }]);
        // 99 follows 100 to show that the normal face also comes back.
        foreach (var weight in (int[])[100, 99])
        {
            Face.SetWeight((int)Shape.blend_fc_unique01_Eye, weight);
            Player.Frames(2);
            Assert.Equal((weight == 100, weight != 100), (special.ActiveSelf, Face.Object.ActiveSelf));
        }
    }

    [Fact]
    public void Cloth_gives_way_to_springs_far_from_the_camera_and_shadows_follow_the_feet()
    {
        var camera = new SceneObject("Camera") { Tag = "MainCamera" }.Add<Camera>();
        var cloth = _hero.Object.GetInChildren<ClothBehavaiour>()!;
        // One distance on either side of the limit of 20: springs beyond it, cloth within it,
        // never both.
        foreach (var distance in (int[])[21, 19])
        {
            camera.Transform.LocalPosition = new Vector3(0, 0, distance);
            Player.Frames(2);
            Assert.Equal((distance > 20, distance < 20), (cloth.springs[0].Enabled, cloth.cloth.Enabled));
        }

        var foot = _hero.Object.GetInChildren<feetShadowBehavaiour>()!;
        // Near 1 while the foot is on the ground; the jump started below must shrink it to under
        // half.
        Assert.InRange(foot.scale, 0.95f, 1);
        _hero.ChangeReaction(2, 0, instant: true);
        Until(() => foot.scale < 0.5f, "the jump");
        var shadow = _hero.Object.GetInChildren<shadowBehavaiour>()!;
        var middle = (shadow.FootA!.Position + shadow.FootB!.Position) / 2;
        // The comparer adds up both differences, so size and position together may be off by less
        // than 0.001.
        Assert.Equal((0.7f, middle.X), (shadow.Transform.LocalScale.X, shadow.Transform.Position.X), (a, b) => MathF.Abs(a.Item1 - b.Item1) + MathF.Abs(a.Item2 - b.Item2) < 0.001f);
    }

    [Fact]
    public void A_traced_camera_keeps_the_view_of_one_that_looks_at_the_hero()
    {
        var rig = MakeFrom(_ => """
            <Rig position="0 0 5"><Camera fieldOfView="33"/><LookAtLate/>
              <Copy position="1 2 3"><Camera/><CameraTracer _controlTarget="." _traceTarget=".."/></Copy>
            </Rig>
            """);
        // The hero is no part of the template's text, so the target can be set only once the rig
        // is made.
        rig.Get<LookAtLate>()!.target = _hero.Transform;
        Player.Frames(2);
        var copy = rig.Find("Copy")!.Get<Camera>()!;
        // The copy starts elsewhere with settings of its own, so it must have taken the rig's
        // field of view and position. From Z 5 a look at the hero at the origin points to -1 along
        // Z.
        Assert.Equal((33, rig.Transform.Position, -1), (copy.FieldOfView, copy.Transform.Position, MathF.Round(copy.Transform.Forward.Z, 3)));
    }

    private static SceneObject Make(string template) => Assets.Get<SceneTemplate>(template)!.Instantiate();

    /// <summary>Makes a template from its text, which may name a material by the key it is given. Loaded assets outlive a test, so each key is new.</summary>
    private SceneObject MakeFrom(Func<string, string> template)
    {
        var (folder, key) = (Directory.CreateDirectory(Path.Combine(Folder, "stage")).FullName, $"Stage{Guid.NewGuid():N}");
        File.WriteAllText(Path.Combine(folder, key + ".material.xml"), "<Material Shader=\"Solid\"/>");
        File.WriteAllText(Path.Combine(folder, key + ".template.xml"), template(key));
        // The folder is known to Assets only while the template is made, which keeps these files
        // out of later lookups.
        Assets.AddFolder(folder);
        var made = Make(key);
        Assets.RemoveFolder(folder);
        return made;
    }

    private (ColorIndexController Colors, Material Material) Palette(bool force, string palette = "CID_DirectionalLight")
    {
        // The same material sits on the renderer and in set 3, so a test can paint through the set
        // and read the colour back from the renderer.
        var lights = MakeFrom(material => $"""
            <Lights><ShapeRenderer sharedMaterial="{material}"/><ColorIndexController _forceColorChange="{(force ? "true" : "false")}"><_colorSettings>
              <Set name="DLight" materialSetId="1"/><Set name="RimColor" materialSetId="2"/><Set materialSetId="3" paramName="_Color" materials="{material}"/>
            </_colorSettings></ColorIndexController></Lights>
            """);
        var colors = lights.Get<ColorIndexController>()!;
        colors.CharacterControllers = [(0, _hero)];
        colors.Initialize("CID_StageLight", palette);
        // Initialize does not finish at once. The flag has to rise even for an unknown palette, or
        // the test that names one would end here.
        Until(() => colors.isInitialized, "the palettes");
        return (colors, lights.Get<ShapeRenderer>()!.SharedMaterial!);
    }
}
