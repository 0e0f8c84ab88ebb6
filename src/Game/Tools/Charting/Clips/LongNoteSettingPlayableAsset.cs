/*
 * Keeps a judgement point's time, beat and duration in step with its clip. The data holds the
 * length in seconds only, so updating and snapping work out the beats for the shared helpers and
 * let the seconds carry the result. The caches tell the next update whether the data or the clip
 * was changed. The reference to the surrounding long note and the last preview time are merely
 * kept here for callers.
 */
using Tempolane.Engine;

namespace Vay.ChartBuilder;

/// <summary>The clip of a judgement point inside a long note.</summary>
public class LongNoteSettingPlayableAsset : BuilderPlayableAsset<BuilderLongNoteSettingData>, ISnapableBeat
{
    /// <summary>
    /// A shorter point is stretched to this by the next update, for instance one that snapping has
    /// reduced to nothing.
    /// </summary>
    private const float ShortestBeats = 0.0625f;

    private BuilderLongNoteSettingData _longNoteSettingData = new();
    private BuilderNoteData? _referenceLongNoteData;
    private double _cachedBeat;
    private double _cachedSecond;
    private double _cachedLengthSecond;
    private float _prevSecond = -1;
    private PreviewPlayState _prevPlayState;

    public override bool Blends => true;
    public override BuilderLongNoteSettingData BuilderAssetData => _longNoteSettingData;

    /// <summary>The long note that the point was last found in.</summary>
    public BuilderNoteData? ReferenceLongNoteData => _referenceLongNoteData;

    public (float Second, PreviewPlayState State) LastPreview => (_prevSecond, _prevPlayState);

    public override TimelineBehaviour CreatePlayable(TimelinePlayer player) => new LongNoteSettingPlayableBehaviour();

    public override void InitCachedParams(float offset)
    {
        _cachedBeat = _longNoteSettingData.judgementBeat + offset;
        _cachedSecond = _longNoteSettingData.judgementTime + offset;
        _cachedLengthSecond = _longNoteSettingData.duration + offset;
    }

    public override void SetBuilderAssetData(BuilderLongNoteSettingData data)
    {
        _longNoteSettingData = data;
        LetDataWin();
    }

    public void SetReferenceLongNoteData(BuilderNoteData noteData) => _referenceLongNoteData = noteData;

    public void UpdateClip(TimelineClip clip)
    {
        // Dropped at each update, so a point moved out of its long note does not keep the old one.
        // SetReferenceLongNoteData therefore has to be called after the update.
        _referenceLongNoteData = null;
        CheckCalledOnCreated(clip);
        UpdateClipParams(clip);
    }

    public void UpdateClipParams(TimelineClip clip)
    {
        var data = _longNoteSettingData;
        var lengthBeat = BuilderClock.LengthToBeat(data.judgementTime, data.duration);
        // Both lengths are converted at the same start, so they differ only if the duration itself
        // was changed. A move alone thus keeps the seconds, where a range note keeps its beats.
        double cachedLengthBeat = BuilderClock.LengthToBeat(data.judgementTime, (float)_cachedLengthSecond);
        BuilderPlayableAssetUtils.UpdateClipParamsWithLength(
            clip,
            ref _cachedSecond, ref _cachedBeat, ref _cachedLengthSecond, ref cachedLengthBeat,
            ref data.judgementTime, ref data.judgementBeat, ref data.duration, ref lengthBeat,
            ShortestBeats);
    }

    public void UpdateAsset(float currentTime, PreviewPlayState playState) => (_prevSecond, _prevPlayState) = (currentTime, playState);

    /// <summary>The preview makes no sound for judgement points.</summary>
    public void PlayLongNoteAdditionalHitSE() { }

    /// <summary>Makes the clip one note value long: 4 a beat, 8 half a beat, 16 a quarter.</summary>
    public void ChangeDuration(int beat) => _longNoteSettingData.duration = BuilderClock.LengthToSec(_longNoteSettingData.judgementBeat, 1f / (beat / 4));

    public void SnapBeat(int snapBeatInterval, int allowableBeat)
    {
        var data = _longNoteSettingData;
        // Taken before the snap, while time and beat still name the same start.
        var length = BuilderClock.LengthToBeat(data.judgementTime, data.duration);
        // On a grid of quarter beats with a wide enough tolerance, a start of 2.02 and a length of
        // 0.05 both end on beat 2, leaving length 0.
        BuilderPlayableAssetUtils.SnapBeatWithLength(ref data.judgementBeat, ref length, snapBeatInterval, allowableBeat);
        // Only beat and duration are written. The next update finds the changed beat and derives
        // the judgement time from it.
        data.duration = BuilderClock.LengthToSec(data.judgementBeat, length);
    }
}
