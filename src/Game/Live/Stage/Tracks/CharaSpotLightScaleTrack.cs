/*
 * Scales a hero's spot light to the weighted sum of its clips, or to a default size when there is
 * no clip. Each frame the mixer clears its sum, has OnClipFunc run the stored delegate over the
 * clips, and passes the outcome to the controller. The track gives new clips that same default.
 */
using System.Globalization;
using System.Numerics;
using Tempolane.Engine;
using Vay.SLAEditor;
using static Vay.CharacterSpotLightController;

namespace Vay.Timeline;

/// <summary>Scales one hero's cone or foot light.</summary>
public sealed class CharaSpotLightScaleTrack : SLACharaSpotBaseTrack<CharaSpotLightScaleMixer>
{
    /// <summary>A new clip starts at the size that the light has without one.</summary>
    public void OnCreateClip(CharaSpotLightScaleClip clip) => clip.behaviour.scale = CharaSpotLightScaleMixer.DefaultSize(TrackType);
}

[SceneData]
public sealed class CharaSpotLightScaleBehaviour
{
    public Vector3 scale;
}

public sealed class CharaSpotLightScaleClip : DisplayNameUpdateClip
{
    public CharaSpotLightScaleBehaviour behaviour = new();

    public override bool Blends => true;

    public override void DisplayNameUpdate(TimelineClip clip) =>
        clip.DisplayName = string.Create(CultureInfo.InvariantCulture, $"({behaviour.scale.X:0.00}, {behaviour.scale.Y:0.00}, {behaviour.scale.Z:0.00})");
}

public sealed class CharaSpotLightScaleMixer : SLACharaSpotLightMixerBase<CharaSpotLightScaleClip>
{
    /// <summary>
    /// Made once in the constructor, so that frames reuse one delegate.
    /// </summary>
    private readonly Action<CharaSpotLightScaleClip, float> _add;
    private Vector3 _sum;

    public CharaSpotLightScaleMixer() => _add = (clip, weight) => _sum += clip.behaviour.scale * weight;

    /// <summary>
    /// One number fills all three axes: Corne gives (1, 1, 1), another type (5, 5, 5).
    /// </summary>
    public static Vector3 DefaultSize(LightType type) => new(type == LightType.Corne ? 1 : 5);

    protected override void OnProcess(TimelineNode node, object? bound)
    {
        if (!IsProcessFrameInit(node, bound, out _))
        {
            return;
        }

        // The field outlives the frame, so without this the previous frame's scale would be added
        // in again.
        _sum = default;
        var hasClip = OnClipFunc(node, _add, out var isBlendClip);
        if (!isBlendClip)
        {
            Controller!.SpotLightScale(TrackType, CharacterIndex, hasClip ? _sum : DefaultSize(TrackType));
        }
    }
}
