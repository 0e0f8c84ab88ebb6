using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>Decides by fixed priorities what the main monitor of the stage shows. So far it has the page about the song.</summary>
public sealed partial class ScreenContentsController : Component
{
    [FromScene(Optional = true)] private Renderer? _screenMeshRenderer;
    [FromScene] private IngameScreenSongInfoController _screenSongInfoController = null!;
    [FromScene] private Material _screenSimpleSwicherMT = null!;
    [FromScene(Optional = true)] private int _screenRTBaseWidth = 730;
    [FromScene(Optional = true)] private int _screenRTBaseHeight = 270;

    private readonly ScreenContentsPlayingState[] _playingStateHierarchies =
    [
        new(ScreenContensCategory.SongInfo),
        new(ScreenContensCategory.CharaCamera),
        new(ScreenContensCategory.Video, ScreenContensCategory.Graphics, ScreenContensCategory.Jacket),
    ];

    private RenderTarget? _renderTextureForSongInfoAndCharaCamera;

    /// <summary>Pixels a unit of the pages; counts from the next set-up on.</summary>
    [FromScene(Optional = true)] public float ScreenScaleFactor { get; set; } = 1;

    public IReadOnlyList<ScreenContentsPlayingState> PlayingStateHierarchies => _playingStateHierarchies;

    public ScreenSongInfoHandler? SongInfoHandler { get; private set; }

    public async Task Initialize(int songInfoId, int vocalIndex, Camera? screenCharaCamera)
    {
        ReleasePicture();
        if (GraphicsDevice.Current != null)
        {
            _renderTextureForSongInfoAndCharaCamera = new RenderTarget(
                "Monitor", Math.Max(1, (int)(ScreenScaleFactor * _screenRTBaseWidth)), Math.Max(1, (int)(ScreenScaleFactor * _screenRTBaseHeight)));
        }

        SongInfoHandler = new ScreenSongInfoHandler(
            _screenMeshRenderer, new Material(_screenSimpleSwicherMT), _screenSongInfoController, _renderTextureForSongInfoAndCharaCamera, ScreenScaleFactor);
        var song = MasterManager.SongInfoMaster.Records.GetValueOrDefault(songInfoId, SongInfoMasterRecord.Empty);
        await SongInfoHandler.Initialize(song, MasterManager.SongSoundMaster.GetRecord(songInfoId, vocalIndex)?.VocalNameTextId ?? "");
    }

    public void ActivateSongInfo_Songinfo()
    {
        ActivateContents(ScreenContensCategory.SongInfo);
        SongInfoHandler?.ChangeScreen_SongInfo();
    }

    public void ActivateSongInfo_CountDown()
    {
        ActivateContents(ScreenContensCategory.SongInfo);
        SongInfoHandler?.ChangeScreen_CountDown();
    }

    public void SetCountDownText(int count) => SongInfoHandler?.SetCountDownText(count);

    public void DeactivateSongInfo() => DeactivateContents(ScreenContensCategory.SongInfo);

    public void ActivateCharaCamera() => ActivateContents(ScreenContensCategory.CharaCamera);

    public void DeactivateCharaCamera() => DeactivateContents(ScreenContensCategory.CharaCamera);

    public void SetVideoTime(float second) { }

    public void PlayVideo() { }

    public void PauseVideo() { }

    public void UpdateByBeatSync(float musicSecond) { }

    public void SearchListIndex(float second) { }

    public void FroceChangeMonitorJacket(bool isFixed) { }

    protected override void OnWake()
    {
        if (_screenMeshRenderer.IsAlive())
        {
            _screenMeshRenderer.Enabled = false;
        }
    }

    protected override void OnDestroy()
    {
        SongInfoHandler?.Dispose();
        ReleasePicture();
    }

    private void ActivateContents(ScreenContensCategory category)
    {
        var (stopped, started, above) = (ScreenContensCategory.None, ScreenContensCategory.None, false);
        foreach (var level in _playingStateHierarchies)
        {
            if (level.ContainsCategory(category))
            {
                level.SetOrderedCategory(category, ref stopped);
                if (!above)
                {
                    level.PlayOrderedCategory(ref started);
                }
            }
            else if (above)
            {
                level.StopAnyway(clear: false, ref stopped);
            }

            above |= level.IsPlaying;
        }

        Switch(stopped, started);
    }

    private void DeactivateContents(ScreenContensCategory category)
    {
        var (stopped, started, above) = (ScreenContensCategory.None, ScreenContensCategory.None, false);
        foreach (var (place, level) in _playingStateHierarchies.Index())
        {
            if (level.ContainsCategory(category))
            {
                level.Stop(category, clear: true, ref stopped);
            }
            else if (place > 0 && !above)
            {
                level.PlayOrderedCategory(ref started);
            }

            above |= level.IsPlaying;
        }

        Switch(stopped, started);
    }

    private void Switch(ScreenContensCategory stopped, ScreenContensCategory started)
    {
        HandlerOf(stopped)?.Deactivate();
        HandlerOf(started)?.Activate();
    }

    private ScreenContentHandlerBase? HandlerOf(ScreenContensCategory category) => category == ScreenContensCategory.SongInfo ? SongInfoHandler : null;

    private void ReleasePicture()
    {
        _renderTextureForSongInfoAndCharaCamera?.Dispose();
        _renderTextureForSongInfoAndCharaCamera = null;
    }
}
