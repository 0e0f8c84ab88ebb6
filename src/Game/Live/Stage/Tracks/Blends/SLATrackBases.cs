using Tempolane.Engine;
using Vay.Timeline;
using static Vay.CharacterSpotLightController;

namespace Vay.SLAEditor;

/// <summary>A track that authoring tools create and remove.</summary>
public abstract class SLABaseTrack : TimelineTrack
{
    /// <summary>The tool is about to remove the track.</summary>
    public virtual void Destroy() { }
}

/// <summary>A clip that names itself after its values.</summary>
public abstract class DisplayNameUpdateClip : TimelineClip
{
    public abstract void DisplayNameUpdate(TimelineClip clip);
}

public abstract class SLACharaSpotLightMixerBase : TimelineBehaviour
{
    public CharacterSpotLightController? Controller { get; set; }

    public int CharacterIndex { get; set; } = -1;

    public LightType TrackType { get; set; }
}

public abstract class SLACharaSpotLightMixerBase<TClip> : SLACharaSpotLightMixerBase where TClip : TimelineClip
{
    /// <returns>Whether there are a controller and clips.</returns>
    protected bool IsProcessFrameInit(TimelineNode mixer, object? bound, out int inputCount)
    {
        inputCount = (Controller ??= bound as CharacterSpotLightController) == null ? 0 : mixer.InputCount;
        return inputCount > 0;
    }

    /// <returns>Whether the action was called.</returns>
    protected static bool OnClipFunc(TimelineNode mixer, Action<TClip, float> action, out bool isBlendClip)
    {
        var wasCalled = isBlendClip = false;
        foreach (var input in mixer.ActiveInputs)
        {
            if (input is { Weight: not 0, Clip: TClip clip })
            {
                action(clip, input.Weight);
                wasCalled = true;
            }
            else
            {
                isBlendClip |= input.Weight != 0;
            }
        }

        return wasCalled;
    }
}

/// <summary>A track for one spot light of one hero.</summary>
public abstract class SLACharaSpotBaseTrack<TMixer> : SLABaseTrack where TMixer : SLACharaSpotLightMixerBase, new()
{
    public LightType TrackType;
    public int CharacterIndex = -1;

    public CharacterSpotLightController? SpotLightController { get; set; }

    public override Type Binds => typeof(CharacterSpotLightController);

    public override TimelineBehaviour CreateMixer(TimelinePlayer player) => new TMixer { Controller = SpotLightController, TrackType = TrackType, CharacterIndex = CharacterIndex };
}
