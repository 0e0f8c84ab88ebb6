using R3;
using Tempolane.Engine;

namespace Vay;

public sealed class ZRNBackLoadingSceneEntryParam : UIMenuEntryParamBase
{
    /// <summary>The download waits until the registration's own has finished.</summary>
    public bool WaitCheckDownload;
    public ZRNPlayerRegistrationController? Registar;
}

/// <summary>Downloads the rest of the content behind the tutorial. It outlives scenes and removes itself when the tutorial ends.</summary>
public sealed class ZRNBackBootLoadingController : ContentLoadingBase
{
    private const double SecondsUntilRetry = 20;

    private static ZRNBackBootLoadingController? _instance;
    private static bool _isLoadedInitializeCatalog;

    static ZRNBackBootLoadingController() => Statics.OnReset(() => (_instance, _isLoadedInitializeCatalog) = (null, false));

    /// <summary>The running downloader, the object named "BackBootDownloader"; none without one.</summary>
    public static ZRNBackBootLoadingController? Instance => _instance.Alive();

    public override string SceneKey => SceneKeyDef.BackLoadingScene;

    public bool _waitCheckDownload { get; set; }

    public bool TutorialFinish { get; set; }

    /// <summary>Everything has arrived, or there was nothing to fetch.</summary>
    public bool DownloadFinish { get; set; }

    /// <summary>The sizes for the registration stand in the context.</summary>
    public bool IsMeasured { get; private set; }

    protected override AudioFileInstaller? Installer => AudioFileBackInstaller.Instance.Alive();

    protected override bool IsCatalogLoaded { get => _isLoadedInitializeCatalog; set => _isLoadedInitializeCatalog = value; }

    public override void OnPressBackKey() { }

    /// <summary>With nothing left to download no bar is shown.</summary>
    public void SetActiveDLBar(bool isActive) => _downloadingRoot.SetActive(isActive && !DownloadFinish);

    protected override void StartMe()
    {
        // It is no screen, so it stays out of the history of screens.
        _instance = this;
        Object.Keep();
        var entry = EntryParam as ZRNBackLoadingSceneEntryParam;
        entry?.Registar?.Loader = this;
        _waitCheckDownload = entry is { WaitCheckDownload: true };
        ProcessDownload().Forget("The background download");
    }

    protected override void OnDestroy()
    {
        TutorialFinish = DownloadFinish = true;
        base.OnDestroy();
    }

    protected override bool Needs(AudioFileInfo file) => file.preInstall || file.tutorialInstall;

    /// <summary>A dialog in the middle of a song would spoil it: the player is told only when they have to wait for the content.</summary>
    protected override async Task<bool> ShowDownloadErrorAsync()
    {
        if (!TutorialFinish)
        {
            var retry = GameTime.RealNow + SecondsUntilRetry;
            await Wait.Until(() => TutorialFinish || GameTime.RealNow >= retry, DestroyToken);
            return true;
        }

        var triesAgain = await base.ShowDownloadErrorAsync();

        // The dialog has uncovered the last screen of the tutorial, which is over.
        GlobalCanvasManager.Instance!.InputGuard.Activate();
        await TransitionManager.FadeOut(null, Color.White).LastOrDefaultAsync(cancellationToken: DestroyToken);
        return triesAgain;
    }

    /// <summary>The bar that a player sees who ends the tutorial before the download.</summary>
    [Sample("BackBootLoadingScene")]
    private static async Task Sample(Preview preview)
    {
        var loader = await preview.OverAsync<ZRNBackBootLoadingController>(SceneSystem.Instance!.CurrentMainScene!, new ZRNBackLoadingSceneEntryParam());
        loader.Cover(0, Color.White, static () => { });
        loader._downloadingRoot.SetActive(true);
        loader.ShowProgress(preview.Get("progress", 0.4f));
    }

    private async Task ProcessDownload()
    {
        if (ContentCatalog.HasHost && !DebugSettingsAsset.IsOffline)
        {
            await InsistAsync(GetDownLoadSize);
        }

        IsMeasured = true;
        if (MissingBytes > 0)
        {
            await Wait.While(() => _waitCheckDownload, DestroyToken);
            await MeasureAsync();
            await Downloading(isBackground: true);
        }

        DownloadFinish = true;
        await WaitTutorialEnd();
    }

    private async Task GetDownLoadSize()
    {
        await Wait.Frame(DestroyToken);
        await DownloadCatalog(needsNetwork: true);
        await MeasureAsync();
        var context = VolatileContext.Instance;
        var tutorialSounds = Installer?.TutorialDownloadSize ?? 0;
        context.BackBootTutorialDownloadSize = await SizeOfAsync("Tutorial") + tutorialSounds;
        context.BackBootTutorialBootDownloadSize = await SizeOfAsync("boot") + MissingAudioBytes - tutorialSounds;
        (EntryParam as ZRNBackLoadingSceneEntryParam)?.Registar.Alive()?.DownloadSizeTextReplace(fixedSize: false, backBoot: true);
    }

    private async Task WaitTutorialEnd()
    {
        AllowSleep(true);
        await Wait.Until(() => TutorialFinish, DestroyToken);
        Object.Destroy();
    }
}
