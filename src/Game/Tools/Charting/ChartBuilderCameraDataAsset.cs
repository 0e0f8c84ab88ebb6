/*
 * Keeps the author's version of a chart's stage data and exports it to a CameraDataAsset.
 * OutputAsset checks the target and the lane presets, then fills the target one group at a time.
 * Records are copied as the types that the live stores, so what only the author needs, such as
 * beats, stays behind.
 */
namespace Vay.ChartBuilder;

/// <summary>The lanes and stage settings of a chart as their author keeps them.</summary>
public class ChartBuilderCameraDataAsset
{
    public CameraDataAsset? outputTarget;
    public List<BuilderDepthEnableSettingData> depthEnableSettings = [];
    /// <summary>
    /// Only the first entry is output. An empty list writes a fresh FeverSetting, which replaces
    /// one from an earlier output.
    /// </summary>
    public List<BuilderFeverSettingData> feverSettings = [];
    public BuilderLaneSetting laneSetting = new();
    public List<BuilderLaneData> lanes = [];
    public List<BuilderScreenCharaCameraSettingData> screenCharaCameraSettings = [];
    public List<BuilderFadeSettingData> fadeSettings = [];
    public List<LiveScreenTransitionModel> flatModelList = [];
    public List<LiveScreenMovieModel> movieModelList = [];
    public float costumeChangeSecond = -1;

    /// <summary>Writes copies of everything, so that later edits leave the output alone.</summary>
    public void OutputAsset()
    {
        var target = outputTarget ?? throw new InvalidOperationException("The lanes have no asset to write to.");
        // Stands with the target check ahead of the first write, so a refused output leaves the
        // asset as it was.
        if (!lanes.TrueForAll(lane => LanePresetEditor.IsAcyclic(lane, [])))
        {
            throw new InvalidOperationException("A lane preset contains itself.");
        }

        target.costumeChangeSecond = costumeChangeSecond;
        OutputDepthEnableSettings(target);
        OutputFeverSettings(target);
        OutputLaneSetting(target);
        OutputLanes(target);
        OutputScreenCharaCameraSettings(target);
        OutputFadeSettings(target);
        OutputFlatModeSettings(target);
        OutputFlatModeMovieSettings(target);
    }

    private void OutputDepthEnableSettings(CameraDataAsset target) => Output(depthEnableSettings, target.depthEnableSettings);

    /// <summary>A song has one fever.</summary>
    private void OutputFeverSettings(CameraDataAsset target) =>
        target.feverSetting = feverSettings.Count > 0 ? RecordStream.Copy<FeverSetting>(feverSettings[0]) : new FeverSetting();

    private void OutputLaneSetting(CameraDataAsset target) => target.laneSetting = RecordStream.Copy<LaneSetting>(laneSetting);

    private void OutputLanes(CameraDataAsset target) => Output(lanes, target.lanes);

    private void OutputScreenCharaCameraSettings(CameraDataAsset target) => Output(screenCharaCameraSettings, target.screenCharaCameraSettings);

    private void OutputFadeSettings(CameraDataAsset target) => Output(fadeSettings, target.fadeSettings);

    private void OutputFlatModeSettings(CameraDataAsset target) => Output(flatModelList, target.flatModelList);

    private void OutputFlatModeMovieSettings(CameraDataAsset target) => Output(movieModelList, target.movieModelList);

    /// <summary>
    /// TSource may be the author's subclass or the stored type itself: BuilderLaneData comes out as
    /// LaneData, while a LiveScreenMovieModel is copied as its own type.
    /// </summary>
    private static void Output<TSource, TResult>(List<TSource> source, List<TResult> target)
        where TSource : TResult
        where TResult : IStoredRecord, new()
    {
        // Without this a repeated output would append: three lanes output twice would become six.
        target.Clear();
        target.AddRange(source.Select(record => RecordStream.Copy<TResult>(record)));
    }
}
