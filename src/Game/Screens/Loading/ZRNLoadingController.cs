/*
 * Fetches missing content behind a loading screen and then leaves it, either as the main scene
 * between two others or as a sub scene opened by FetchAsync. StartMe wires the buttons and starts
 * ProcessDownload, which, if there is a host, measures what is missing, asks for consent where the
 * entry wants it, downloads, and finishes in EndScene. Between scenes the end is told by a
 * message; beside a scene it is told through OnSceneClosed, so the opener must set that before the
 * work begins. OnUpdate meanwhile decides whether the waiting icon shows.
 */
using System.Globalization;
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>
/// Stands between two main scenes, and beside a scene that needs content. The game ships with its content:
/// without a host there is nothing to fetch, and the screen leaves at once.
/// </summary>
public sealed partial class ZRNLoadingController : ContentLoadingBase
{
    private const string OptionalDownloadError = "03-0001-0005";
    private const double _loadingIconShowThreshold = 3.0;
    private static bool _isLoadedInitializeCatalog;

    [FromScene] private SceneObject _loadingIconRoot;
    [FromScene] private ZRNFanArtView _fanArtView;
    [FromScene] private SceneObject _dlCheckWindow;
    [FromScene] private UITextPro _dLSizeText;
    [FromScene] private SceneObject _dlDefaultRoot;
    [FromScene] private SceneObject _dlOutRoot;
    [FromScene] private UIButton _dlDecceptButton;
    [FromScene] private UIButton _dlAcceptButton;
    [FromScene] private UIButton _dlCantAcceptButton;
    [FromScene] private SceneObject _appCloseWindow;
    [FromScene] private UIButton _appCloseDecceptButton;
    [FromScene] private UIButton _appCloseAcceptButton;
    private bool _acceptDownload;
    private bool _isDownload;
    private double _startSec;

    /// <summary>It stays so when a newer change of screens overtakes this one.</summary>
    private bool _isBetweenScenes;

    /// <summary>The transition that uncovered the screen; the same one covers it at the end.</summary>
    private Transition? _transitionIn;

    static ZRNLoadingController() => Statics.OnReset(() => _isLoadedInitializeCatalog = false);

    /// <summary>Set by whoever opened the screen beside a scene; called once when it has closed.</summary>
    public Action? OnSceneClosed { get; set; }

    protected override AudioFileInstaller? Installer => AudioFileInstaller.Instance.Alive();

    /// <summary>
    /// Kept in a static field, so a later loading screen sees what an earlier one stored, until the
    /// statics are reset.
    /// </summary>
    protected override bool IsCatalogLoaded { get => _isLoadedInitializeCatalog; set => _isLoadedInitializeCatalog = value; }

    /// <summary>Fetches content over the open scene, and returns when the loading screen has gone.</summary>
    public static async Task FetchAsync(VaySceneEntryParamBase needs, CancellationToken cancellationToken)
    {
        var isLoading = true;
        var scenes = SceneSystem.Instance!;
        var response = await scenes.LoadSubSceneAsync<ZRNLoadingController>(SceneKeyDef.LoadingScene, needs, scenes.CurrentMainScene).WaitAsync(cancellationToken);
        var loading = response?.LoadedScene ?? throw new InvalidOperationException("The loading screen did not open");
        // ProcessDownload in the sub scene waits for this callback before it starts, so the end
        // cannot come before somebody listens for it.
        loading.OnSceneClosed = () => isLoading = false;
        await Wait.Unless(() => !isLoading, cancellationToken);
        // EndScene has already asked to go back by now; the scene is unloaded here only if it
        // still exists.
        if (scenes.IsSubSceneExist(SceneKeyDef.LoadingScene))
        {
            await scenes.UnloadSubSceneAsync(loading).WaitAsync(cancellationToken);
        }
    }

    /// <summary>
    /// The || lets one press reach one button: the refusal of the download if that is usable,
    /// otherwise the refusal to quit, which leads back to the download window.
    /// </summary>
    public override void OnPressBackKey() => _ = EventSystemUtility.ClickIfUsable(_dlDecceptButton) || EventSystemUtility.ClickIfUsable(_appCloseDecceptButton);

    public void DownloadSizeTextReplace() => _dLSizeText.Text = MasterManager.GetText("TXT_UI@Loading_DownloadSize")
        .Replace("{TutorialDownloadSize}", DownloadSize.Shown(VolatileContext.Instance.TutorialDownloadSize).ToString(CultureInfo.InvariantCulture), StringComparison.Ordinal);

    protected override void StartMe()
    {
        _isBetweenScenes = IsMainScene;
        if (!_isBetweenScenes)
        {
            // Between two main scenes it is no place that a way back could lead to.
            base.StartMe();
        }

        _startSec = GameTime.Now;
        GlobalCanvasManager.Instance.Alive()?.InputGuard.Deactivate();
        // Both refusals, with enough storage or without, first open the question whether to quit.
        _dlDecceptButton.OnAcceptedClickAsObservable().Merge(_dlCantAcceptButton.OnAcceptedClickAsObservable()).Subscribe(_ => AskToClose(true)).AddTo(this);
        _appCloseDecceptButton.OnAcceptedClickAsObservable().Subscribe(_ => AskToClose(false)).AddTo(this);
        _appCloseAcceptButton.OnAcceptedClickAsObservable().Subscribe(_ => AppQuit()).AddTo(this);
        _dlAcceptButton.OnAcceptedClickAsObservable().Subscribe(_ => _acceptDownload = true).AddTo(this);
        ProcessDownload().Forget("Loading content");
    }

    protected override void OnUpdate()
    {
        // The icon is for waits that nothing else explains. With a start at 10.0 it appears from
        // 13.0 on, unless a download, an error dialog or the tips have taken its place.
        _loadingIconRoot.SetActive(!_isDownload && !_isErrorDialog && !_isShowTips && GameTime.Now >= _startSec + _loadingIconShowThreshold);
        UpdateTips();
    }

    /// <summary>
    /// The offline setting ignores the labels of the entry and takes all download targets.
    /// </summary>
    protected override IReadOnlyList<string> GetDownloadLabels() => DebugSettingsAsset.IsOffline ? ResourceManager.Instance!.AllDownloadTargets : Entry.loadingLabels;

    /// <summary>Sounds come with the content of the same name; at the first start all of them are measured.</summary>
    protected override bool Needs(AudioFileInfo file) =>
        (file.tutorialInstall && (Entry.firstBoot || Entry.loadingLabels.Contains("Tutorial"))) || (file.preInstall && (Entry.firstBoot || Entry.loadingLabels.Contains("boot")));

    /// <summary>Whom the home is open to may give up: it works without what is missing, and offers no song that needs it.</summary>
    protected override async Task<bool> ShowErrorDialog(string errorCode)
    {
        // An error can come before DownloadIfDueAsync has stored a transition; without one
        // EndScene would leave the screen uncovered.
        _transitionIn ??= TransitionManager.LastTransition;
        GlobalCanvasManager.Instance!.SetBootUpScreenActive(false);
        // The way home is offered only for a download error after the Ingame tutorial is passed;
        // other errors, and earlier players, get the base dialog.
        var triesAgain = await (errorCode == DownloadError && TutorialModel.Get(TutorialID.Ingame).Passed ? ShowErrorDialog(OptionalDownloadError, GoHome) : base.ShowErrorDialog(errorCode));
        // The three seconds before the icon start anew, so time spent in the dialog does not
        // count.
        _startSec = GameTime.Now;
        return triesAgain;
    }

    /// <summary>Stays open, since nobody sets <see cref="OnSceneClosed"/>.</summary>
    [Sample("LoadingScene")]
    private static async Task Sample(Preview preview)
    {
        var loading = await preview.OverAsync<ZRNLoadingController>(SceneSystem.Instance!.CurrentMainScene!, new VaySceneEntryParamBase());
        loading._fanArtView.Object.SetActive(true);
        loading._downloadingRoot.SetActive(true);
        loading.ViewTips(forceActive: false);
    }

    [Sample("DownloadWindow")]
    private static async Task AskSample(Preview preview)
    {
        var loading = await preview.OverAsync<ZRNLoadingController>(SceneSystem.Instance!.CurrentMainScene!, new VaySceneEntryParamBase(), SceneKeyDef.LoadingScene);
        loading._fanArtView.Object.SetActive(true);
        // 184 shifted by 20 bits is 184 × 1,048,576 = 192,937,984 bytes. It is set before the next
        // two calls because both read it.
        VolatileContext.Instance.TutorialDownloadSize = 184L << 20;
        loading.DownloadSizeTextReplace();
        loading.SetDLCheckWindowButton();
        loading._dlCheckWindow.SetActive(true);
    }

    private static void GoHome() => GameInstance.Instance!.GotoHomeMenuScene(NeedCheckDownload: false, isTutorialEnd: false);

    private async Task ProcessDownload()
    {
        await Wait.Frame(DestroyToken);
        if (!_isBetweenScenes)
        {
            // The opener gets hold of this scene only after it has loaded, so the callback may be
            // set later than StartMe runs.
            await Wait.Until(() => OnSceneClosed != null, DestroyToken);
        }

        if (ContentCatalog.HasHost)
        {
            await InsistAsync(DownloadIfDueAsync);
        }

        await EndScene();
    }

    private async Task DownloadIfDueAsync()
    {
        if (!await IsDownloadDueAsync())
        {
            return;
        }

        // Stays true from here on, which keeps the waiting icon hidden for the rest of this
        // screen's life.
        _isDownload = true;
        // When no transition has run yet, a fade is taken, so that EndScene has one to cover the
        // screen with.
        _transitionIn = TransitionManager.LastTransition ?? TransitionManager.FindTransition<FadeTransition>();
        GlobalCanvasManager.Instance!.SetBootUpScreenActive(false);
        // The fan art and the question come only after the uncovering has finished.
        await TransitionManager.InAsync()!.LastOrDefaultAsync(cancellationToken: DestroyToken);
        _fanArtView.Object.SetActive(true);
        if (Entry.needCheckDownload)
        {
            await ConfirmDownloadAsync();
        }

        _downloadingRoot.SetActive(!Entry.hideDownloadBar);
        ViewTips(forceActive: false);
        await Downloading(isBackground: false);
    }

    private async Task<bool> IsDownloadDueAsync()
    {
        await DownloadCatalog(needsNetwork: !DownloadCheck.IsDone);
        // With neither labels nor sounds to look for, nothing is measured and the stored download
        // size stays as it was.
        if (GetDownloadLabels().Count + GetDonloadAudioIds().Count == 0)
        {
            return false;
        }

        await MeasureAsync();
        if (MissingBytes > 0)
        {
            // The list may be older than what the host has now.
            await ContentCatalog.RefreshAsync().WaitAsync(DestroyToken);
            await MeasureAsync();
        }

        // Outside the offline setting this is the size for "boot" and "Tutorial" plus missing
        // sounds, whatever labels the entry names. The size text and the storage check read it, so
        // it must be set before ConfirmDownloadAsync.
        VolatileContext.Instance.TutorialDownloadSize = DebugSettingsAsset.IsOffline ? MissingBytes : await SizeOfAsync("boot", "Tutorial") + MissingAudioBytes;
        // At the first boot the answer is no even when bytes are missing; the size has been stored
        // by then all the same.
        return MissingBytes > 0 && !Entry.firstBoot;
    }

    private async Task ConfirmDownloadAsync()
    {
        // Goes before SetDLCheckWindowButton, which writes to the same text and must have the last
        // word when storage is short.
        DownloadSizeTextReplace();
        SetDLCheckWindowButton();
        _dlCheckWindow.SetActive(true);
        // The flag is not cleared afterwards, so if this method runs again on the same screen, the
        // consent already given still counts.
        await Wait.Until(() => _acceptDownload, DestroyToken);
        _dlCheckWindow.SetActive(false);
    }

    private static StrageStatus CheckStrageDownLoadStatus() => DownloadSize.StatusOf(VolatileContext.Instance.TutorialDownloadSize, StorageUtils.GetFreeDiscSpace());

    private void SetDLCheckWindowButton()
    {
        var isOut = CheckStrageDownLoadStatus() == StrageStatus.Out;
        if (isOut)
        {
            // Replaces the size text just written; with enough space that text remains.
            _dLSizeText.TextId = "TXT_UI@CreateAccount_Desc16_android";
        }

        _dlOutRoot.SetActive(isOut);
        _dlDefaultRoot.SetActive(!isOut);
    }

    private void AskToClose(bool isAsking)
    {
        // The two windows swap places: true shows the question whether to quit, false brings the
        // download window back.
        _dlCheckWindow.SetActive(!isAsking);
        _appCloseWindow.SetActive(isAsking);
    }

    private void AppQuit()
    {
        GameExit.Quit();
        TryLeave();
        Cover(0.3f, Color.Black, GameExit.Quit);
    }

    private async Task EndScene()
    {
        AllowSleep(true);
        // Null when no download was due and no error dialog came up; the screen was then never
        // uncovered and needs no covering.
        if (_transitionIn != null)
        {
            await TransitionManager.OutAsync(_transitionIn)!.LastOrDefaultAsync(cancellationToken: DestroyToken);
        }

        if (_isBetweenScenes)
        {
            // Here the screen does not go back or close itself; it only announces that loading is
            // done.
            Messages.Publish(new Gpf.LoadingAssetsMessage());
            return;
        }

        BackToPreviousScene(dontpop: false, changeInputGuard: false);
        // Not null here, because ProcessDownload waited for it. It comes after the step back, so
        // FetchAsync resumes once the closing has been requested.
        OnSceneClosed!();
    }
}
