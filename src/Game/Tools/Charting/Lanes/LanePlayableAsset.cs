/*
 * Represents a lane segment as a timeline clip that marks only the segment's start; the length
 * comes from outside as a duration. UpdateClip reconciles the clip with the record and stores the
 * lane setting, and UpdateLaneSet then stores the segment's place in the chain. UpdateAsset and
 * the reshaping methods build on those stored values, so both calls should come first. The lane
 * set is the scene preview of the same record and is destroyed when the record is replaced.
 */
using System.Globalization;
using System.Numerics;
using Tempolane.Engine;

namespace Vay.ChartBuilder;

/// <summary>The clip at the start of one lane segment.</summary>
public partial class LanePlayableAsset : BuilderPlayableAsset<BuilderLaneData>, ISnapableBeat
{
    private const double InitialSeconds = 0.1;
    private const float ClipBeats = 0.25f;

    private BuilderLaneData _laneData = new();
    private double _cachedSecond;
    private double _cachedBeat;
    private TimelineClip? _cachedClip;

    /// <summary>
    /// Index and count stay at -1 until UpdateLaneSet gives the segment a place. Until then IsFirst
    /// and IsLast are both false, as -1 + 1 is 0 and not -1.
    /// </summary>
    public int MyIndex { get; private set; } = -1;
    public int AllCount { get; private set; } = -1;
    public float SegmentDuration { get; private set; }
    public Vector3 MyStartPosition { get; private set; }
    public BuilderLaneSetting LaneSetting { get; private set; } = new();
    public LaneSet? LaneSet { get; set; }

    public override BuilderLaneData BuilderAssetData => _laneData;
    public bool IsFirst => MyIndex == 0;
    public bool IsLast => MyIndex + 1 == AllCount;
    /// <summary>
    /// Falls back to the zero vector when there is no living lane set or it has no comp, so zero
    /// does not prove that the segment ends at the origin.
    /// </summary>
    public Vector3 MyEndPosition => LaneSet.Alive()?.LaneTypeComp?.MyEndPosition ?? default;

    public override TimelineBehaviour CreatePlayable(TimelinePlayer player) => new LanePlayableBehaviour();

    public override void InitCachedParams(float offset) => (_cachedSecond, _cachedBeat) = (_laneData.second + offset, _laneData.beat + offset);

    public override void SetBuilderAssetData(BuilderLaneData data)
    {
        // The lane set shows the former record.
        DestroyLaneSet();
        _laneData = data;
        LetDataWin();
    }

    public override void OnCreated(TimelineClip clip)
    {
        clip.Duration = InitialSeconds;
        base.OnCreated(clip);
    }

    public void UpdateClip(TimelineClip clip, BuilderLaneSetting laneSetting)
    {
        // Kept because UpdateLaneSet writes the segment's index onto the clip but is not given the
        // clip itself.
        _cachedClip = clip;
        CheckCalledOnCreated(clip);
        BuilderPlayableAssetUtils.UpdateClipParams(clip, ref _cachedSecond, ref _cachedBeat, ref _laneData.second, ref _laneData.beat);
        // Worked out anew from the beat at each update, so a clip resized by hand does not keep
        // its width.
        clip.Duration = BuilderClock.LengthToSec(_laneData.beat, ClipBeats);
        LaneSetting = laneSetting;
    }

    public void UpdateLaneSet(float duration, int allCount, int myIndex, Vector3 myStartPosition, LaneSetsContainer? laneSetsContainer, bool drawMovableArea)
    {
        (MyIndex, AllCount, SegmentDuration, MyStartPosition) = (myIndex, allCount, duration, myStartPosition);
        _cachedClip?.DisplayName = myIndex.ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>Without a new place in the chain there is nothing to store.</summary>
    public void UpdateLaneSet(LaneSetsContainer? laneSetsContainer, bool drawMovableArea) { }

    /// <summary>Shows the lane set while its start or its end lies in the window around the playhead.</summary>
    public void UpdateAsset(float currentTime)
    {
        // Both ranges are added to the current time, so an edge behind the playhead needs a
        // negative range. With a window from 8 to 15, a segment from 5 to 9 is shown because its
        // end lies inside.
        var (front, rear) = (currentTime + LaneSetting.visibleTimeRangeFront, currentTime + LaneSetting.visibleTimeRangeRear);
        LaneSet.Alive()?.Object.SetActive(_laneData.second.InRange(front, rear) || (_laneData.second + SegmentDuration).InRange(front, rear));
    }

    public void SnapBeat(int snapBeatInterval, int allowableBeat) => BuilderPlayableAssetUtils.SnapBeat(ref _laneData.beat, snapBeatInterval, allowableBeat);

    /// <summary>
    /// The preset arm has to stay first: a preset's record still holds some primitive type, which
    /// would otherwise pick the color.
    /// </summary>
    public Color GetBackGroundColor() => _laneData.primitiveType switch
    {
        _ when _laneData.type == LaneData.Type.Preset => Color.White,
        LaneData.PrimitiveType.Straight => new Color(1, 0, 0, 1),
        LaneData.PrimitiveType.Circle => new Color(0, 1, 0, 1),
        LaneData.PrimitiveType.BezierCurve => new Color(0, 0, 1, 1),
        _ => Color.Black,
    };

    public void DestroyLaneSet()
    {
        // The set may already have been destroyed in the scene, so only a living one is destroyed.
        LaneSet.Alive()?.Object.Destroy();
        LaneSet = null;
    }

    /// <summary>The lane set's focus callback. There is no editor window to select the clip in.</summary>
    public void FocusPlayableAsset() { }
}
