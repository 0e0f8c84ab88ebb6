using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>What the loaded chart says.</summary>
public sealed partial class ChartPlayer
{
    private ChartDataAsset? _loadedChartDataAsset;
    private CameraDataAsset? _loadedCameraDataAsset;

    public List<TrackData>? TrackData => _loadedChartDataAsset?.tracks;
    public List<PlayVoiceData>? PlayVoiceDatas => _loadedChartDataAsset?.playVoiceDatas;
    public List<DepthEnableSetting>? DepthEnableSettings => _loadedCameraDataAsset?.depthEnableSettings;
    public List<LaneData>? Lanes => _loadedCameraDataAsset?.lanes;
    public LaneSetting? LaneSetting => _loadedCameraDataAsset?.laneSetting;
    public List<ScreenCharaCameraSetting>? ScreenCharaCameraSettings => _loadedCameraDataAsset?.screenCharaCameraSettings;
    public List<FadeSetting>? FadeSettings => _loadedCameraDataAsset?.fadeSettings;

    /// <summary>0 for a chart without a fever.</summary>
    public float FeverStartTime => _loadedCameraDataAsset?.FeverStartTime ?? 0;

    public float FeverEndTime => _loadedCameraDataAsset?.FeverEndTime ?? 0;
    public float CostumeChangeSecond => FeverStartTime;

    /// <summary>The song begins with the heroes on the stage's screen.</summary>
    public bool CheckShouldCharaCameraStart => ScreenCharaCameraSettings is [var first, ..] && MathfUtils.Equal(first.startTime, 0);

    /// <summary>The part of the song that plays.</summary>
    public TempoCodeAsset.Part CurrentPart => _cues.CurrentPart;

    /// <summary>Chooses what heroes say, by how well the live goes.</summary>
    public static string CheckPlayChartVoice(PlayVoiceData playVoiceData, int inScore, float inJudgeSuccessRate, int debugForceCueIdListIndex = 0, int debugCueIdListIndex = 0) =>
        ChartCues.CheckPlayChartVoice(playVoiceData, inScore, inJudgeSuccessRate);
}
