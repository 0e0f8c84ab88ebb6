/*
 * Shows the terms, measures the first download and fetches it, then invokes the entry's
 * OnSceneCloseAction. StartTermsAsync starts a background loader and shows the terms, or goes
 * straight to OfferDownloadAsync if they were accepted before. OfferDownloadAsync waits for the
 * sizes and either asks or moves on; ContentDownload does the fetching. _neededBytes, written by
 * DownloadSizeTextReplace, decides both the question and the storage warning.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

// The terms of use, and the download of the content that the tutorial needs.
public sealed partial class ZRNPlayerRegistrationController
{
    private const string Music = "BGM_Home";
    /// <summary>
    /// This and TermsUrl are keys for looking up an address, not addresses.
    /// </summary>
    private const string InquiryUrl = "INQUIRY_GAMETOP_URL";
    private const string TermsUrl = "TERMS_OF_USE_URL";

    [FromScene] private SceneObject _first;
    [FromScene] private RichText _termsText;
    [FromScene] private UIButton _showTermsOfUseButton;
    [FromScene] private UIButton _acceptButton;
    [FromScene] private UIButton _inquiryButton;
    [FromScene] private UIButton _takeoverButton;
    [FromScene] private UIButton _dataLinkButton;
    [FromScene] private ZRNConfigDataLinkDialogsController _dataLinkController;
    [FromScene] private ZRNConfigTakeoverDialogsController _takeoverDialogs;
    [FromScene] private SceneObject _waiting;
    [FromScene] private SceneObject _dlCheckWindow;
    [FromScene] private UITextPro _dLSizeText;
    [FromScene] private UIButton _dlDecceptButton;
    [FromScene] private UIButton _dlAcceptButton;
    [FromScene] private UIButton _dlCantAcceptButton;
    [FromScene] private SceneObject _dlDefaultRoot;
    [FromScene] private SceneObject _dlOutRoot;
    /// <summary>
    /// The tutorial's and the boot content's sizes together, in real bytes even when the window
    /// shows zeros.
    /// </summary>
    private long _neededBytes;

    /// <summary>
    /// Begins as the loader of an earlier visit, if one exists. The loader started below is handed
    /// this screen as Registar.
    /// </summary>
    public ZRNBackBootLoadingController? Loader { get; set; }

    public Task SavePlatformLoading(long playerId, string deviceId) => AccountSwitch.RunAsync(playerId, deviceId);

    /// <summary>Writes the sizes into the download window, and chooses its buttons by the free storage.</summary>
    public void DownloadSizeTextReplace(bool fixedSize, bool backBoot)
    {
        var context = VolatileContext.Instance;
        var (tutorial, boot) = backBoot ? (context.BackBootTutorialDownloadSize, context.BackBootTutorialBootDownloadSize) : (context.TutorialDownloadSize, context.TutorialBootDownloadSize);
        // Must come before the status check, which compares this field with the free storage.
        _neededBytes = tutorial + boot;
        var state = CheckStrageDownLoadStatus();
        _dlDefaultRoot.SetActive(state != StrageStatus.Out);
        _dlOutRoot.SetActive(state == StrageStatus.Out);
        // A fixed size affects only the numbers shown; the buttons and the message still follow
        // the real sizes.
        var (a, b) = fixedSize ? (0, 0) : (DownloadSize.Shown(tutorial), DownloadSize.Shown(boot));
        // The total adds the two shown values rather than converting the sum of bytes, so the line
        // always adds up: 3 and 4 give 7.
        _dLSizeText.Text = TextFormat.Of(state switch
        {
            StrageStatus.Safe => "TXT_UI@CreateAccount_Desc14_android",
            StrageStatus.Notice => "TXT_UI@CreateAccount_Desc15_android",
            _ => "TXT_UI@CreateAccount_Desc16_android",
        }, a, b, a + b);
    }

    private static void saveAcceptFlag()
    {
        var account = SavedAccountInfoModel.Get();
        account.acceptFlag = true;
        // Once set, it stays set: accepting online later doesn't clear it.
        account.offlineAcceptFlag |= DebugSettingsAsset.IsOffline;
        SavedAccountInfoModel.SaveLocalData();
    }

    private static void OpenInquiry() => WebLinks.Open(MasterManager.GetUrl(InquiryUrl));

    private StrageStatus CheckStrageDownLoadStatus() => DownloadSize.StatusOf(_neededBytes, StorageUtils.GetFreeDiscSpace());

    private void OpenTermsOfUse() => LocalPages.Open("TXT_UI@Setting_Other_Terms_Title", TermsUrl, LocalPages.Terms, Object);

    private async Task StartTermsAsync()
    {
        _bGCanvas.SetActive(true);
        TransitionManager.FadeIn(null, Color.White).Subscribe();
        Loader = ZRNBackBootLoadingController.Instance;
        // Both conditions are needed: ContentDownload cleared the loader's flag, and the entry
        // says that the terms were accepted.
        if (Loader is { _waitCheckDownload: false } && _entry.acceptedFlag)
        {
            // The download was agreed to before a restart.
            await ContentDownload();
            return;
        }

        if (Loader != null)
        {
            // An earlier visit's loader reports its sizes to a screen that is gone.
            Loader.Object.Destroy();
        }

        WireTerms();
        // Fills the window and _neededBytes from the sizes known so far, before the loader has
        // measured.
        DownloadSizeTextReplace(fixedSize: false, backBoot: false);
        BgmManager.Instance.Alive()?.LoadBankAndPlayBgm(Music, Music, isStream: true, unloadBanks: true);
        var scenes = SceneSystem.Instance!;
        var loading = new ZRNBackLoadingSceneEntryParam { loadingLabels = [.. ResourceManager.Instance!.AllDownloadTargets], Registar = this, WaitCheckDownload = true, hideDownloadBar = true };
        // WaitAsync gives up only the waiting when this screen is destroyed; it doesn't stop the
        // load itself.
        await scenes.LoadSubSceneAsync<ZRNBackBootLoadingController>(SceneKeyDef.BackLoadingScene, loading, scenes.CurrentMainScene).WaitAsync(DestroyToken);
        if (_entry.acceptedFlag)
        {
            await OfferDownloadAsync();
        }
        else
        {
            _first.SetActive(true);
        }
    }

    private void WireTerms()
    {
        _termsText.Text = PageText.Read(LocalPages.Read(LocalPages.Terms)).Text;
        OnClick(_showTermsOfUseButton, OpenTermsOfUse);
        OnClick(_inquiryButton, OpenInquiry);
        OnClick(_takeoverButton, _takeoverDialogs.BeginDialogFlow);
        OnClick(_dataLinkButton, () => _dataLinkController.BeginDialogFlow(hasSaveData: false, ZRNConfigDataLinkDialogsController.Mode.LoadOnly, this));
        // Declining ends the game, in the usual set of buttons as well as in the one for too
        // little storage.
        OnClick(_dlDecceptButton, GameExit.Quit);
        OnClick(_dlCantAcceptButton, GameExit.Quit);
        OnClick(_dlAcceptButton, () => ContentDownload().Forget("The first download"));
        OnClick(_acceptButton, () =>
        {
            // Saved before the download is offered, so the acceptance is kept even if the player
            // quits there.
            saveAcceptFlag();
            OfferDownloadAsync().Forget("The first download");
        });
        // Buttons that could lead nowhere are hidden: the inquiry without an address, the takeover
        // when offline, and the data link also when no sign-in is available.
        _inquiryButton.SetActive(LocalPages.HasAddress(InquiryUrl));
        _takeoverButton.SetActive(!DebugSettingsAsset.IsOffline);
        _dataLinkButton.SetActive(!DebugSettingsAsset.IsOffline && OutsideServices.Current.HasSignIn);
    }

    /// <summary>With nothing to fetch, no download is announced.</summary>
    private async Task OfferDownloadAsync()
    {
        _first.SetActive(false);
        _waiting.SetActive(true);
        // Waits only while a living loader is still measuring; if the loader is missing or
        // destroyed, the wait ends at once.
        await Wait.While(() => Loader.Alive() is { IsMeasured: false }, DestroyToken);
        _waiting.SetActive(false);
        if (_neededBytes > 0)
        {
            _dlCheckWindow.SetActive(true);
        }
        else
        {
            await ContentDownload();
        }
    }

    private async Task ContentDownload()
    {
        _dlCheckWindow.SetActive(false);
        var scenes = SceneSystem.Instance!;
        // Offline, this step takes all download targets; online, only the tutorial's content.
        var entry = new VaySceneEntryParamBase { loadingLabels = DebugSettingsAsset.IsOffline ? [.. ResourceManager.Instance!.AllDownloadTargets] : ["Tutorial"] };
        // Without a loading scene there is no way on from here, so the game is restarted with an
        // error.
        if (await scenes.LoadSubSceneAsync<ZRNLoadingController>(SceneKeyDef.LoadingScene, entry, scenes.CurrentMainScene).WaitAsync(DestroyToken) is not { } loading)
        {
            GameInstance.ShowErrorAndRestart(Object);
            return;
        }

        var isFinished = false;
        // The load call returns once the loading scene is there, not when its work is done; the
        // scene's closing marks the end.
        loading.LoadedScene.OnSceneClosed = () => isFinished = true;
        await Wait.Until(() => isFinished, DestroyToken);
        // Tells the background loader that the player's consent is no longer awaited.
        // StartTermsAsync reads the same flag to skip the terms after a restart.
        Loader?._waitCheckDownload = false;
        await Wait.Frame(DestroyToken);
        _completed = true;
        _entry.OnSceneCloseAction?.Invoke();
    }
}
