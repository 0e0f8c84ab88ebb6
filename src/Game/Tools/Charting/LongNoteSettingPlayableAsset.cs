/*
 * Keeps the timeline clip of a judgement point and its data element in agreement. The cached beat,
 * second and length stand for the last agreed state, and UpdateClipParams passes them with the
 * clip and the element to a shared helper. OnCreated has to run before the first such update,
 * which CheckCalledOnCreated ensures. The element stores its length in seconds; beats are
 * calculated when needed.
 */
namespace Vay.ChartBuilder;

/// <summary>The clip of a judgement point inside a long note.</summary>
public class LongNoteSettingPlayableAsset : BuilderPlayableAsset<BuilderLongNoteSettingData>, ISnapableBeat
{
    private const float ShortestBeats = 0.0625f;

    private BuilderLongNoteSettingData _longNoteSettingData = new();
    private BuilderNoteData? _referenceLongNoteData;
    private double _cachedBeat;
    private double _cachedSecond;
    private double _cachedLengthSecond;
    private bool _calledOnCreated;

    public override BuilderLongNoteSettingData BuilderAssetData => _longNoteSettingData;

    /// <summary>The long note that the point was last found in.</summary>
    public BuilderNoteData? ReferenceLongNoteData => _referenceLongNoteData;

    /// <summary>
    /// An offset of 0 makes the caches equal to the element; any other makes all three differ. A
    /// judgementTime of 3 with offset -1 caches 2.
    /// </summary>
    public void InitCachedParams(float offset)
    {
        _cachedBeat = _longNoteSettingData.judgementBeat + offset;
        _cachedSecond = _longNoteSettingData.judgementTime + offset;
        _cachedLengthSecond = _longNoteSettingData.duration + offset;
    }

    /// <summary>Binds an element; the caches differ from it now, so the clip follows the element at the next update.</summary>
    public override void SetBuilderAssetData(BuilderLongNoteSettingData data)
    {
        _longNoteSettingData = data;
        InitCachedParams(-1);
    }

    /// <summary>
    /// Leaves no difference between caches and element, so it has to come before
    /// SetBuilderAssetData; afterwards it would wipe out the difference made there.
    /// </summary>
    public void OnCreated(TimelineClip clip)
    {
        InitCachedParams(0);
        _calledOnCreated = true;
    }

    public void CheckCalledOnCreated(TimelineClip clip)
    {
        if (!_calledOnCreated)
        {
            OnCreated(clip);
        }
    }

    public void SetReferenceLongNoteData(BuilderNoteData noteData) => _referenceLongNoteData = noteData;

    public void UpdateClip(TimelineClip clip)
    {
        // ChartTimeline assigns the notes again after all clips are updated, so a point outside
        // every long note ends with null.
        _referenceLongNoteData = null;
        CheckCalledOnCreated(clip);
        UpdateClipParams(clip);
    }

    public void UpdateClipParams(TimelineClip clip)
    {
        var data = _longNoteSettingData;
        // Both beat lengths are locals made for the helper's ref parameters. What it writes to
        // them is dropped; the length survives only through data.duration.
        var lengthBeat = Clock?.SecToBeat(data.duration) ?? 0;
        double cachedLengthBeat = Clock?.SecToBeat((float)_cachedLengthSecond) ?? 0;
        BuilderPlayableAssetUtils.UpdateClipParamsWithLength(
            clip,
            ref _cachedSecond, ref _cachedBeat, ref _cachedLengthSecond, ref cachedLengthBeat,
            ref data.judgementTime, ref data.judgementBeat, ref data.duration, ref lengthBeat,
            ShortestBeats);
    }

    /// <summary>Makes the clip one note value long: 4 a beat, 8 half a beat, 16 a quarter.</summary>
    public void ChangeDuration(int beat) => _longNoteSettingData.duration = Clock?.BeatToSec(1f / (beat / 4)) ?? 0;

    /// <summary>
    /// Needs the clock, as the length goes to beats and back. judgementTime is not touched here;
    /// ChartTimeline.SnapBeat runs an update afterwards.
    /// </summary>
    public void SnapBeat(int snapBeatInterval, int allowableBeat)
    {
        var length = Clock?.SecToBeat(_longNoteSettingData.duration) ?? 0;
        BuilderPlayableAssetUtils.SnapBeatWithLength(ref _longNoteSettingData.judgementBeat, ref length, snapBeatInterval, allowableBeat);
        _longNoteSettingData.duration = Clock?.BeatToSec(length) ?? 0;
    }
}
