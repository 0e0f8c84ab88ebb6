/*
 * Wires the buttons of the Other tab and decides which of them can be used or seen. Initialize
 * must run once before the tab is used: it subscribes the clicks, then sets the buttons' state
 * from the team, the offline setting and the stored inquiry number. That state is computed only
 * there, so a later change of team or number does not reach the buttons. The reset writes the
 * defaults itself and leaves redrawing to whoever subscribes to OnDecideResetObservable.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>Help, upkeep and the account.</summary>
public sealed partial class ZRNConfigOtherView : Component
{
    private const string ConfirmTitle = "TXT_UI@General_Title_Confirm";
    private const string EmptyInquireId = "0000-0000-0000-0000";
    private const int InquiryPeriodId = 700001;
    private const string RecoveryUrl = "DATA_RECOVERY_INQUIRY_URL";

    [FromScene] private UIButton _downloadCache;
    [FromScene] private UIButton _reset;
    [FromScene] private UIButton _clearCache;
    [FromScene] private UIButton _takeover;
    [FromScene] private UIButton _help;
    [FromScene] private UIButton _terms;
    [FromScene] private UIButton _inquiry;
    [FromScene] private UIButton _restoreData;
    [FromScene] private UIButton _credit;
    [FromScene] private UIButton _liveTutorial;
    [FromScene] private ZRNConfigTakeoverDialogsController _takeoverDialogs;
    [FromScene] private ZRNConfigInquiryDialog _inquiryDialog;
    [FromScene] private SceneObject _refundSupport;
    [FromScene] private UIButton _RMinquiry;
    [FromScene] private UITextPro _inquireIdText;

    /// <summary>Says why an account cannot be moved offline.</summary>
    [FromScene] private SceneObject _accountHint;

    /// <summary>The maker's support page; empty hides its button.</summary>
    [FromScene(Optional = true)] private string _supportUrl = "";
    private readonly Subject<Unit> _onDecideResetSubject = new();
    /// <summary>
    /// True while the tutorial question is open, so that a second click cannot open another.
    /// </summary>
    private bool _isAskingForTutorial;

    /// <summary>All settings were reset.</summary>
    public Observable<Unit> OnDecideResetObservable => _onDecideResetSubject;

    public static void DoCacheClear() => GameInstance.GotoInitializeScene(isCacheClear: true);

    public void Initialize()
    {
        OnClick(_downloadCache, () => DownloadAllAsync().Forget("Downloading everything"));
        // The action runs from the confirmation dialog that this call attaches to the button, not
        // from the click itself.
        ZRNConfigUiUtil.InitializeCommonDialogButton(_reset, Object, ConfirmTitle, "TXT_UI@Setting_SettingReset_Desc02", () =>
        {
            ConfigDataModel.Get().SetDefaultAll();
            // Comes after SetDefaultAll, because the subscribers read the configuration again and
            // would otherwise show the old values.
            _onDecideResetSubject.OnNext(Unit.Default);
        });
        ZRNConfigUiUtil.InitializeCommonDialogButton(_clearCache, Object, "TXT_UI@Setting_Other_ClearCache_Title", "TXT_UI@Setting_Other_ClearCache_Desc", DoCacheClear);
        OnClick(_takeover, _takeoverDialogs.BeginDialogFlow);
        OnClick(_liveTutorial, () => AskForTutorialAsync().Forget("Replaying the tutorial"));
        InitializePages();
        InitializeInquiryNumber();

        // False without a live TeamManager as well as for any other team type, so the buttons
        // below stay usable then.
        var isInRoom = TeamManager.I.Alive() is { TeamType: TeamType.Teamno };
        _downloadCache.Interactable = _clearCache.Interactable = _liveTutorial.Interactable = !isInRoom;

        // Offline a takeover would delete the local data and switch nothing.
        _takeover.Interactable = !isInRoom && !DebugSettingsAsset.IsOffline;
        _accountHint.SetActive(DebugSettingsAsset.IsOffline);
        // Holds until the server answers: DoPlatformSaveSetting later also shows the group for a
        // linked account on a device without sign-in.
        _PlatformSaveGroup.SetActive(!DebugSettingsAsset.IsOffline && OutsideServices.Current.HasSignIn);
        // Offline the request is never sent, so the group stays hidden and its button gets no
        // handler.
        if (!DebugSettingsAsset.IsOffline)
        {
            InitializePlatformSave();
        }
    }

    /// <summary>
    /// No reset can be announced after this; the subject lives exactly as long as the view.
    /// </summary>
    protected override void OnDestroy() => _onDecideResetSubject.Dispose();

    /// <summary>
    /// The subscription is tied to this view and ends with it. Calling Initialize twice would run
    /// each action twice per click.
    /// </summary>
    private void OnClick(UIButton button, Action action) => button.OnAcceptedClickAsObservable().Subscribe(_ => action()).AddTo(this);

    private void InitializePages()
    {
        var dialogs = NewDialogManager.I;
        OnClick(_help, () => LocalPages.Open("TXT_UI@Setting_Other_Help_Title", "HELP_URL", LocalPages.Help, Object));
        OnClick(_terms, () => LocalPages.Open("TXT_UI@Setting_Other_Terms_Title", "TERMS_OF_USE_URL", LocalPages.Terms, Object));
        OnClick(_credit, () => LocalPages.Open("TXT_UI@Setting_Other_Credit_Title", "CREDIT_URL", LocalPages.Credits, Object));
        // The question mark is added here, so _supportUrl must not bring a query of its own. An
        // empty address never gets this far by a click, as the button is hidden below.
        OnClick(_RMinquiry, () => dialogs.OpenWebViewDialogOrBrowser("", $"{_supportUrl}?{NewDialogManager.OpenBrowserUrlParam}", Object));
        OnClick(_inquiry, () => dialogs.OpenDialogOverlay(_inquiryDialog, Object));
        OnClick(_restoreData, () => dialogs.OpenWebViewDialogOrBrowser("TXT_UI@Setting_Other_Inquiry_Title", MasterManager.GetUrl(RecoveryUrl), Object));
        _RMinquiry.SetActive(_supportUrl.Length > 0);
        // Either one is enough: an address to write to, or a real number to show in the dialog.
        _inquiry.SetActive(LocalPages.HasAddress(ZRNConfigInquiryDialog.UrlId) || IsInquiryNumber(PlayerController.InquireId));
        // The page has no local copy to fall back on here, so without an address the button goes.
        _restoreData.SetActive(LocalPages.HasAddress(RecoveryUrl));
    }

    /// <summary>
    /// Spaces are dropped before the comparison, so an id of blanks only is refused like an empty
    /// one, and so is the all-zero number.
    /// </summary>
    private static bool IsInquiryNumber(string id) => id.Replace(" ", "") is not ("" or EmptyInquireId);

    private void InitializeInquiryNumber()
    {
        // A login document without the property gives an empty id, which hides the refund support
        // below.
        var id = ServerDataSave.GetDocument("PlayerLogin").TryGetProperty("inquireId", out var stored) ? stored.ToString() : "";
        // A missing record becomes Empty, so the period check gets that record's dates instead of
        // a null.
        var period = MasterManager.DatetimeInfoMaster.Records.GetValueOrDefault(InquiryPeriodId, DatetimeInfoMasterRecord.Empty);
        _refundSupport.SetActive(IsInquiryNumber(id) && TimeUtils.CheckPeriod(period.StartDt, period.EndDt));
        // The translated text must contain the all-zero number exactly, since that is what gets
        // replaced by the id. A translation without it would show no number.
        _inquireIdText.Text = MasterManager.GetText("TXT_UI@Setting_Other_Inquiry_Number").Replace(EmptyInquireId, id);
    }

    private async Task AskForTutorialAsync()
    {
        // The check and the set below have no await between them, so two clicks cannot both pass.
        if (_isAskingForTutorial)
        {
            return;
        }

        _isAskingForTutorial = true;
        var isWanted = await this.ConfirmAsync(ConfirmTitle, "TXT_UI@Setting_Other_IngameTutorial_Desc01", "TXT_UI@General_YesButton", "TXT_UI@General_NoButton");
        // Cleared for either answer, so that a player who said no can ask again.
        _isAskingForTutorial = false;
        if (isWanted)
        {
            GameInstance.Instance!.ToLiveTutorial(turnOffBootUpScreen: false, NeedBootDownload: false);
        }
    }
}
