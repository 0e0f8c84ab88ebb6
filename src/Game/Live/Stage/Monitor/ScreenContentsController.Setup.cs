/*
 * Looks up the song and its stage, loads the jacket material and the timed entries, then builds
 * the handlers around one renderer and one render target. Initialize can run again: it loads
 * first, then releases the earlier handlers and target before it makes new ones. Last, it prepares
 * materials and graphics ahead of their first showing. Destroying the component releases the same
 * things.
 */
using Tempolane.Engine;
using Vay.BeatSync;

namespace Vay.Ingame;

// Loads what the song shows and makes the handlers. What cannot be loaded is left out.
public sealed partial class ScreenContentsController
{
    private RenderTarget? _renderTextureForSongInfoAndCharaCamera;
    private StageMonitorDataAsset? _dataAsset;

    public async Task Initialize(int songInfoId, int vocalIndex, Camera? screenCharaCamera, BackgroundPlayer? bgPlayer)
    {
        var song = MasterManager.SongInfoMaster.Records.GetValueOrDefault(songInfoId, SongInfoMasterRecord.Empty);
        // Looks up the song, then the vocal within it; a miss at either step gives Empty.
        var stage = MasterManager.SongVocalStageMaster.Records.GetValueOrDefault(songInfoId)?.GetValueOrDefault(vocalIndex) ?? SongVocalStageMasterRecord.Empty;
        var jacketMaterial = await Load<Material>(stage.ScreenJacketMT);
        _dataAsset = await Load<StageMonitorDataAsset>(stage.MonitorDataAsset);
        _mainDataList = _dataAsset?.mainDataList;
        bgPlayer?.SideScreenController?.Initialize(_dataAsset?.sideDataList ?? []);
        if (_dataAsset != null)
        {
            bgPlayer?.SideScreenController?.SetGround(_dataAsset.gl_JacketGridColor);
            _screenSongInfoController.SetGround(_dataAsset.gl_JacketGridColor);
        }

        // Must come before the new handlers. The old song handler's Dispose takes the target from
        // the page, and the page is shared, so a later call would remove the new picture.
        Release();
        // The song page and the singer's camera both draw into this one, each only while its
        // handler is active. The casts drop fractions: a factor of 0.5 on a width of 1281 gives
        // 640.
        var picture = _renderTextureForSongInfoAndCharaCamera =
            new RenderTarget("Monitor", (int)(ScreenScaleFactor * _screenRTBaseSize.X), (int)(ScreenScaleFactor * _screenRTBaseSize.Y));
        SongInfoHandler = new ScreenSongInfoHandler(_screenMeshRenderer, _screenSimpleSwicherMTIns, _screenSongInfoController, picture, ScreenScaleFactor);
        // Without a record the vocal name is empty, and the page then hides both vocal lines.
        await SongInfoHandler.Initialize(song, MasterManager.SongSoundMaster.GetRecord(songInfoId, vocalIndex)?.VocalNameTextId ?? "");

        CharaCameraHandler = new ScreenCharaCameraHandler(_screenMeshRenderer, _screenSimpleSwicherMTIns, screenCharaCamera, picture);
        CharaCameraHandler.Initialize();
        CharaCameraHandler.SetEmblem(_dataAsset?.emblem, _dataAsset?.gl_JacketGridColor ?? Color.Black);
        VideoHandler = new ScreenVideoHandler(_screenMeshRenderer, _screenSimpleSwicherMTIns, _videoPlayerController, stage.ScreenVideoAsset);
        VideoHandler.Initialize();
        GraphicsHandler = _screenMeshRenderer != null ? new ScreenGraphicsHandler(_screenMeshRenderer, _dataAsset?.useMaterialNameSets) { Ground = _dataAsset?.gl_JacketGridColor } : null;
        // The jacket handler writes a texture and a grid colour into its material, so it gets its
        // own instance and the loaded asset stays as it was.
        jacketMaterial = jacketMaterial != null ? new Material(jacketMaterial) : null;
        JacketHandler = new ScreenJacketHandler(_screenMeshRenderer, jacketMaterial);
        // The asset's own jacket wins if it has a name; null and empty both fall back to the
        // song's.
        var baseJacket = _dataAsset?.jacketImage is { Length: > 0 } own ? own : SongModel.Get(songInfoId).JacketImageAsset;
        await Task.WhenAll(
            GraphicsHandler?.Initialize() ?? Task.CompletedTask,
            JacketHandler.Initialize(baseJacket, _dataAsset?.gl_JacketGridColor ?? Color.Black, GetJacketDataList())).WaitAsync(DestroyToken);

        // The switcher has a program for each of its three pictures.
        foreach (var onSwitch in (string[])["_MOV_Val", "_ScreenCameraSwitch"])
        {
            // The switch is raised on a material made for this purpose, so the one prepared after
            // the loop is not altered.
            var trial = new Material(_screenSimpleSwicherMT);
            trial.SetFloat(onSwitch, 1);
            FrameDrawing.Prepare(trial);
        }

        FrameDrawing.Prepare(_screenSimpleSwicherMT);
        FrameDrawing.Prepare(jacketMaterial);
        foreach (var entry in Entries(ScreenContensCategory.Graphics).Where(entry => entry.graphicData != null))
        {
            GraphicsHandler?.Prepare(entry.graphicData!);
        }
    }

    public List<JacketData> GetJacketDataList() => [.. Entries(ScreenContensCategory.Jacket).Select(entry => entry.jacketData).OfType<JacketData>()];

    protected override void OnDestroy() => Release();

    private IEnumerable<MainMonitorData> Entries(ScreenContensCategory category) => _mainDataList?.Where(entry => entry.category == category) ?? [];

    private async Task<T?> Load<T>(string key) where T : class => key.Length == 0 ? null : await Assets.Load<T>(key, this).Task.WaitAsync(DestroyToken);

    private void Release()
    {
        // Counts through the enum's values, so a category numbered outside this range would not be
        // disposed. Before the first set-up there are no handlers and nothing happens.
        for (var category = ScreenContensCategory.SongInfo; category <= ScreenContensCategory.Jacket; category++)
        {
            GetContentHandlerFromCategory(category)?.Dispose();
        }

        // Goes last, after the song handler has detached the page's camera and the singer's camera
        // has been switched off.
        _renderTextureForSongInfoAndCharaCamera?.Dispose();
    }
}
