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

    /// <summary>Scales curves and presets to their lanes, also those inside presets, where no author has done it.</summary>
    public void FitLanes()
    {
        CacheBezierCurveAnalysisData();
        lanes.ForEach(static lane => Fit(lane));
    }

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

    /// <summary>Returns the length that the lane has as a part of a preset.</summary>
    private static float Fit(LaneData lane)
    {
        if (lane.type == LaneData.Type.Preset)
        {
            lane.FitShape(lane.PresetParams_PresetAsset?.lanes.Sum(Fit) ?? 0);
        }
        else if (lane.primitiveType == LaneData.PrimitiveType.BezierCurve)
        {
            lane.FitShape(lane.BezierCurveAnalysisDataCache?.CurvesLength ?? 0);
            lane.BezierCurveParams_InEditMode = false;
        }

        return lane.Length;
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
