/*
 * Crossfades spot light colours, positions and scales, and colour indices, where two clips of a
 * track overlapped. Each clip class carries the target to write to and creates its own behaviour.
 * The base behaviour calls CacheClear on entry, then Blend whenever it is processed with a bound
 * object of the right type. Blend takes its weights from the clip's two curves and writes the
 * result. Colour and position keep a remembered value between calls, scale does not.
 */
using System.Numerics;
using Tempolane.Engine;
using Vay.Timeline;
using static Vay.CharacterSpotLightController;

namespace Vay.SLAEditor;

public sealed class SpotLightColorBlendClip : BlendClip<CharaSpotLightColorClip>
{
    public LightType TrackType;
    public int CharacterIndex;

    /// <summary>For authoring only.</summary>
    public Curve? inCurve;
    public Curve? outCurve;

    public override TimelineBehaviour CreateBehaviour(TimelinePlayer player) => new SpotLightColorBlendBehaviour(this);
}

public sealed class SpotLightColorBlendBehaviour(SpotLightColorBlendClip blend)
    : BlendClipBehaviour<SpotLightColorBlendClip, CharaSpotLightColorClip, CharacterSpotLightController>(blend)
{
    private Color _cachedColor;

    protected override void CacheClear() => _cachedColor = default;

    protected override void Blend(CharacterSpotLightController bind, float progress)
    {
        var weights = WeightsAt(progress);
        // The weights come from two separate curves and are not normalized, so their sum need not
        // be 1.
        var color = Color.Clear.Plus(clip.prevClip.LightColor, weights.Out).Plus(clip.nextClip.LightColor, weights.In);
        // A colour that matches the last one shown is not sent again; the cache changes only
        // together with a call.
        if (!Mixing.IsSame(color.ToVector(), _cachedColor.ToVector()))
        {
            bind.ShowSpotLight(clip.TrackType, clip.CharacterIndex, _cachedColor = color);
        }
    }
}

public sealed class SpotLightPositionBlendClip : BlendClip<CharaLightPositionClip>
{
    public CharaLightPositionTrack.TrackType Type;

    public override TimelineBehaviour CreateBehaviour(TimelinePlayer player) => new SpotLightPositionBlendBehaviour(this);
}

public sealed class SpotLightPositionBlendBehaviour(SpotLightPositionBlendClip blend)
    : BlendClipBehaviour<SpotLightPositionBlendClip, CharaLightPositionClip, CharacterControllerBase>(blend)
{
    private CharacterControllerBase? prevController;
    private Vector3 prevPosition = Mixing.Nowhere;

    protected override void CacheClear() => prevPosition = Mixing.Nowhere;

    protected override void Blend(CharacterControllerBase bind, float progress)
    {
        // The remembered position belongs to one controller and must not be held against another.
        if (bind != prevController)
        {
            CacheClear();
            prevController = bind;
        }

        var weights = WeightsAt(progress);
        // With weights of 0.75 and 0.25, an x of 4 and one of 8 give 5.
        CharaLightPositionTrack.Write(bind, clip.Type, clip.prevClip.position * weights.Out + clip.nextClip.position * weights.In, ref prevPosition);
    }
}

public sealed class CharaSpotLightScaleBlendClip : BlendClip<CharaSpotLightScaleClip>
{
    public LightType Type;
    public int CharacterIndex = -1;

    public override TimelineBehaviour CreateBehaviour(TimelinePlayer player) => new CharaSpotLightScaleBlendBehaviour(this);
}

public sealed class CharaSpotLightScaleBlendBehaviour(CharaSpotLightScaleBlendClip blend)
    : BlendClipBehaviour<CharaSpotLightScaleBlendClip, CharaSpotLightScaleClip, CharacterSpotLightController>(blend)
{
    protected override void Blend(CharacterSpotLightController bind, float progress)
    {
        var weights = WeightsAt(progress);
        // Sent on every call, since no earlier scale is remembered here.
        bind.SpotLightScale(clip.Type, clip.CharacterIndex, clip.prevClip.behaviour.scale * weights.Out + clip.nextClip.behaviour.scale * weights.In);
    }
}

public sealed class ColorIndexBlendClip : BlendClip<ColorIndexControlClip>
{
    public int MaterialSetIndex = -1;
    public int CharacterIndex = -1;

    public override TimelineBehaviour CreateBehaviour(TimelinePlayer player) => new ColorIndexBlendBehaviour(this);
}

public sealed class ColorIndexBlendBehaviour(ColorIndexBlendClip blend) : BlendClipBehaviour<ColorIndexBlendClip, ColorIndexControlClip, ColorIndexController>(blend)
{
    /// <summary>
    /// Takes its set and character from the blend given to the constructor, while the colour
    /// indices are read from the current clip.
    /// </summary>
    private readonly ColorIndexWriter _writer = new(blend.MaterialSetIndex, blend.CharacterIndex);

    /// <summary>
    /// The default of -1 means no character; 0 already counts as one.
    /// </summary>
    public bool isCharacter => clip.CharacterIndex >= 0;

    public int EndColorIndex => clip.nextClip.ColorIndex;

    protected override void CacheClear() => _writer.Clear(forgetCharacter: false);

    /// <summary>
    /// Only the outgoing weight is handed over; the progress itself travels in the fade.
    /// </summary>
    protected override void Blend(ColorIndexController bind, float progress) =>
        _writer.Write(bind, new ColorIndexFade(clip.prevClip.ColorIndex, EndColorIndex, progress), WeightsAt(progress).Out);
}
