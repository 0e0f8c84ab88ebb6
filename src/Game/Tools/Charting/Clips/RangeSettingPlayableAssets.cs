/*
 * Holds the clips of stage settings that have a start and an end, each kept in seconds and in
 * beats. The generic base does the work through references to a record and to four of its fields;
 * the concrete clips supply those references and a minimum length in beats. UpdateClip passes the
 * clip, the record's times and the cached times to a shared helper, by reference so that it can
 * change them. SnapBeat works on the record's two beats alone.
 */
using Tempolane.Engine;

namespace Vay.ChartBuilder;

/// <summary>The clip of a stage setting that lasts from one moment to another.</summary>
public abstract class RangeSettingPlayableAsset<T>(float minLengthBeat) : BuilderPlayableAsset<T>, ISnapableBeat where T : new()
{
    private double _cachedStartSecond;
    private double _cachedEndSecond;
    private double _cachedStartBeat;
    private double _cachedEndBeat;

    public override T BuilderAssetData => Record;

    /// <summary>
    /// Returned by reference so that the base can replace the derived class's field itself. The
    /// four time references must lead into this same record. They are evaluated anew at each
    /// access, so they follow at once when SetBuilderAssetData swaps the record.
    /// </summary>
    protected abstract ref T Record { get; }
    protected abstract ref float StartSecond { get; }
    protected abstract ref float EndSecond { get; }
    protected abstract ref float StartBeat { get; }
    protected abstract ref float EndBeat { get; }

    public override TimelineBehaviour CreatePlayable(TimelinePlayer player) => new RangeSettingPlayableBehaviour();

    /// <summary>
    /// With an offset of 0 the caches equal the record. Any other offset puts all four out of step
    /// by the same amount, seconds and beats alike: a start of 2 with an offset of 1 is cached as
    /// 3.
    /// </summary>
    public override void InitCachedParams(float offset) =>
        (_cachedStartSecond, _cachedEndSecond, _cachedStartBeat, _cachedEndBeat) = (StartSecond + offset, EndSecond + offset, StartBeat + offset, EndBeat + offset);

    public override void SetBuilderAssetData(T data)
    {
        Record = data;
        LetDataWin();
    }

    public void UpdateClip(TimelineClip clip)
    {
        CheckCalledOnCreated(clip);
        // The arguments run second, beat, second, beat, while the tuple in InitCachedParams lists
        // both seconds first. The caches share one type, as do the record's fields, so a swapped
        // pair would still compile.
        BuilderPlayableAssetUtils.UpdateClipParams(
            clip,
            ref _cachedStartSecond, ref _cachedStartBeat, ref _cachedEndSecond, ref _cachedEndBeat,
            ref StartSecond, ref StartBeat, ref EndSecond, ref EndBeat,
            minLengthBeat);
    }

    /// <summary>
    /// Passes neither the seconds, the caches nor the minimum length, so the record's seconds stay
    /// as they were until a later UpdateClip.
    /// </summary>
    public void SnapBeat(int snapBeatInterval, int allowableBeat) => BuilderPlayableAssetUtils.SnapBeat(ref StartBeat, ref EndBeat, snapBeatInterval, allowableBeat);
}

public class DepthEnableSettingPlayableAsset() : RangeSettingPlayableAsset<BuilderDepthEnableSettingData>(minLengthBeat: 0.25f)
{
    private BuilderDepthEnableSettingData _depthEnableSettingData = new();

    protected override ref BuilderDepthEnableSettingData Record => ref _depthEnableSettingData;
    protected override ref float StartSecond => ref _depthEnableSettingData.startTime;
    protected override ref float EndSecond => ref _depthEnableSettingData.endTime;
    protected override ref float StartBeat => ref _depthEnableSettingData.startBeat;
    protected override ref float EndBeat => ref _depthEnableSettingData.endBeat;
}

/// <summary>
/// Passes a minimum of 0 beats, where the other clips here pass a quarter of a beat.
/// </summary>
public class FadeSettingPlayableAsset() : RangeSettingPlayableAsset<BuilderFadeSettingData>(minLengthBeat: 0)
{
    private BuilderFadeSettingData _fadeSettingData = new();

    protected override ref BuilderFadeSettingData Record => ref _fadeSettingData;
    protected override ref float StartSecond => ref _fadeSettingData.startTime;
    protected override ref float EndSecond => ref _fadeSettingData.endTime;
    protected override ref float StartBeat => ref _fadeSettingData.startBeat;
    protected override ref float EndBeat => ref _fadeSettingData.endBeat;
}

public class FeverSettingPlayableAsset() : RangeSettingPlayableAsset<BuilderFeverSettingData>(minLengthBeat: 0.25f)
{
    private BuilderFeverSettingData _feverSettingData = new();

    protected override ref BuilderFeverSettingData Record => ref _feverSettingData;
    protected override ref float StartSecond => ref _feverSettingData.feverStartTime;
    protected override ref float EndSecond => ref _feverSettingData.feverEndTime;
    protected override ref float StartBeat => ref _feverSettingData.feverStartBeat;
    protected override ref float EndBeat => ref _feverSettingData.feverEndBeat;
}

public class ScreenCharaCameraSettingPlayableAsset() : RangeSettingPlayableAsset<BuilderScreenCharaCameraSettingData>(minLengthBeat: 0.25f)
{
    private BuilderScreenCharaCameraSettingData _screenCharaCameraSettingData = new();

    protected override ref BuilderScreenCharaCameraSettingData Record => ref _screenCharaCameraSettingData;
    protected override ref float StartSecond => ref _screenCharaCameraSettingData.startTime;
    protected override ref float EndSecond => ref _screenCharaCameraSettingData.endTime;
    protected override ref float StartBeat => ref _screenCharaCameraSettingData.startBeat;
    protected override ref float EndBeat => ref _screenCharaCameraSettingData.endBeat;
}
