/*
 * Sums the clips' colours by weight and shows the result on one hero's spot light of the chosen
 * type. The track's own controller goes to the mixer first, and the bound object serves only when
 * there is none. NonReflect writes the sum as well, so a sum still at its initial zero reaches the
 * light as a clear colour.
 */
using Tempolane.Engine;
using static Vay.CharacterSpotLightController;

namespace Vay.Timeline;

/// <summary>Colours one hero's cone or foot light; between clips it is clear.</summary>
public sealed class CharaSpotLightColorTrack : TimelineTrack
{
    public int CharacterIndex = -1;
    public LightType TrackType;

    /// <summary>Takes the place of the bound one.</summary>
    public CharacterSpotLightController? SpotLightController { get; set; }

    public override Type Binds => typeof(CharacterSpotLightController);

    public override TimelineBehaviour CreateMixer(TimelinePlayer player) => new CharaSpotLightColorMixerBehaviour(TrackType, CharacterIndex) { Controller = SpotLightController };
}

public sealed class CharaSpotLightColorClip : BlendingClip
{
    public Color LightColor;
}

public sealed class CharaSpotLightColorMixerBehaviour(LightType trackType, int characterIndex)
    : BaseMixerBehaviour<CharacterSpotLightController, VectorSum, CharaSpotLightColorClip>(WeightTest.AboveEpsilon)
{
    public CharacterSpotLightController? Controller { get; set; }

    /// <summary>
    /// The first controller found is kept, so a later binding is not read while one is set.
    /// </summary>
    protected override void OnProcess(TimelineNode node, object? bound) => base.OnProcess(node, Controller ??= bound as CharacterSpotLightController);

    /// <summary>
    /// Alpha is weighted too: a lone clip at 0.5 gives half its alpha.
    /// </summary>
    protected override void CalcClip(CharaSpotLightColorClip clip, int inputIndex, float weight) => Sum.Value += clip.LightColor.ToVector() * weight;

    protected override void Reflect() => Bind.ShowSpotLight(trackType, characterIndex, new Color(Sum.Value));

    protected override void NonReflect() => Reflect();
}
