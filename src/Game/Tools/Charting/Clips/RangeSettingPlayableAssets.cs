using Tempolane.Engine;

namespace Vay.ChartBuilder;

/// <summary>The clip of a stage setting that lasts from one moment to another.</summary>
public abstract class RangeSettingPlayableAsset<T>(float minLengthBeat) : BuilderPlayableAsset<T>, ISnapableBeat where T : new()
{
    private T _data = new();
    private double _cachedStartSecond;
    private double _cachedEndSecond;
    private double _cachedStartBeat;
    private double _cachedEndBeat;

    public override T BuilderAssetData => _data;

    protected abstract ref float StartSecond { get; }
    protected abstract ref float EndSecond { get; }
    protected abstract ref float StartBeat { get; }
    protected abstract ref float EndBeat { get; }

    public override TimelineBehaviour CreatePlayable(TimelinePlayer player) => new RangeSettingPlayableBehaviour();

    public override void InitCachedParams(float offset) =>
        (_cachedStartSecond, _cachedEndSecond, _cachedStartBeat, _cachedEndBeat) = (StartSecond + offset, EndSecond + offset, StartBeat + offset, EndBeat + offset);

    public override void SetBuilderAssetData(T data)
    {
        _data = data;
        LetDataWin();
    }

    public void UpdateClip(TimelineClip clip)
    {
        CheckCalledOnCreated(clip);
        BuilderPlayableAssetUtils.UpdateClipParams(
            clip,
            ref _cachedStartSecond, ref _cachedStartBeat, ref _cachedEndSecond, ref _cachedEndBeat,
            ref StartSecond, ref StartBeat, ref EndSecond, ref EndBeat,
            minLengthBeat);
    }

    public void SnapBeat(int snapBeatInterval, int allowableBeat) => BuilderPlayableAssetUtils.SnapBeat(ref StartBeat, ref EndBeat, snapBeatInterval, allowableBeat);
}

public class DepthEnableSettingPlayableAsset() : RangeSettingPlayableAsset<BuilderDepthEnableSettingData>(minLengthBeat: 0.25f)
{
    protected override ref float StartSecond => ref BuilderAssetData.startTime;
    protected override ref float EndSecond => ref BuilderAssetData.endTime;
    protected override ref float StartBeat => ref BuilderAssetData.startBeat;
    protected override ref float EndBeat => ref BuilderAssetData.endBeat;
}

public class FadeSettingPlayableAsset() : RangeSettingPlayableAsset<BuilderFadeSettingData>(minLengthBeat: 0)
{
    protected override ref float StartSecond => ref BuilderAssetData.startTime;
    protected override ref float EndSecond => ref BuilderAssetData.endTime;
    protected override ref float StartBeat => ref BuilderAssetData.startBeat;
    protected override ref float EndBeat => ref BuilderAssetData.endBeat;
}

public class FeverSettingPlayableAsset() : RangeSettingPlayableAsset<BuilderFeverSettingData>(minLengthBeat: 0.25f)
{
    protected override ref float StartSecond => ref BuilderAssetData.feverStartTime;
    protected override ref float EndSecond => ref BuilderAssetData.feverEndTime;
    protected override ref float StartBeat => ref BuilderAssetData.feverStartBeat;
    protected override ref float EndBeat => ref BuilderAssetData.feverEndBeat;
}

public class ScreenCharaCameraSettingPlayableAsset() : RangeSettingPlayableAsset<BuilderScreenCharaCameraSettingData>(minLengthBeat: 0.25f)
{
    protected override ref float StartSecond => ref BuilderAssetData.startTime;
    protected override ref float EndSecond => ref BuilderAssetData.endTime;
    protected override ref float StartBeat => ref BuilderAssetData.startBeat;
    protected override ref float EndBeat => ref BuilderAssetData.endBeat;
}
