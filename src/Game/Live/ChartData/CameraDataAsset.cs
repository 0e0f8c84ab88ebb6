namespace Vay;

/// <summary>The lanes of a chart and what the stage does at set times of the song.</summary>
public class CameraDataAsset : IStoredRecord
{
    /// <summary>Music second of the change of costumes in the fever; -1 for none.</summary>
    public float costumeChangeSecond = -1;

    public List<DepthEnableSetting> depthEnableSettings = [];
    public FeverSetting feverSetting = new();
    public LaneSetting laneSetting = new();

    /// <summary>In time order; the last one only ends the lane before it.</summary>
    public List<LaneData> lanes = [];

    public List<ScreenCharaCameraSetting> screenCharaCameraSettings = [];
    public List<FadeSetting> fadeSettings = [];
    public List<LiveScreenTransitionModel> flatModelList = [];
    public List<LiveScreenMovieModel> movieModelList = [];

    public float FeverStartTime => feverSetting.feverStartTime;

    public float FeverEndTime => feverSetting.feverEndTime;

    /// <summary>Measures every curved lane once, so that a position during the song is a look-up.</summary>
    public void CacheBezierCurveAnalysisData() => Cache(lanes);

    public void Store(RecordStream stream)
    {
        stream.Field(ref costumeChangeSecond);
        stream.List(depthEnableSettings);
        stream.Record(ref feverSetting);
        stream.Record(ref laneSetting);
        stream.List(lanes);
        stream.List(screenCharaCameraSettings);
        stream.List(fadeSettings);
        stream.List(flatModelList);
        stream.List(movieModelList);
    }

    private static void Cache(List<LaneData> lanes)
    {
        foreach (var lane in lanes)
        {
            if (lane.type == LaneData.Type.Preset)
            {
                if (lane.PresetParams_PresetAsset is { } preset)
                {
                    Cache(preset.lanes);
                }
            }
            else if (lane.primitiveType == LaneData.PrimitiveType.BezierCurve)
            {
                lane.BezierCurveAnalysisDataCache = LaneData.CreateBezierCurveAnalysisData(lane.BezierCurveParams_Points);
            }
        }
    }
}
