/*
 * Runs one visit to the gacha screen, from Open to OnClosed. Open starts what belongs to the visit
 * and ties it to LeaveToken, then builds the list a frame later through ListupGacha, which selects
 * an entry with SetGacha. The selected id in _currentGachaId is what the buttons, the dialogs, the
 * costume preview and the header's ticket count all work from. Scenes opened on top report back
 * through OnSubSceneUnloaded, which lowers the input guard and restores the header. Button
 * subscriptions are made once in OnFirstFrame and last as long as the component, not the visit.
 */
using PBCommonGacha;
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>The gacha screen of the grand menu: a list of the open gachas, and the page of the selected one.</summary>
public sealed partial class ZRNGachaSceneController : ZRNHomePartedSceneBase, PlatformEvent.IBackKeyHandler
{
    /// <summary>
    /// Stands for no selection. Unless a record has this id, passing it to Open or ListupGacha
    /// selects the first gacha, because the lookup fails.
    /// </summary>
    public const int NoSpecificGachaId = 0;

    [FromScene] private ZRNGachaListView _gachaListView;
    [FromScene] private ZRNGachaPromoVideo _promoVideo;
    [FromScene] private SceneObject _videoLoadingRoot;
    [FromScene] private Transform _promoContentRoot;
    [FromScene] private ZRNGachaPurchaseButtonManager _purhcaseButtonManager;
    [FromScene] private UIButton _gachaInfoButton;
    [FromScene] private GachaInfoDialog _gachaInfoDialog;
    [FromScene] private UIButton _policyButton;
    [FromScene] private UIButton _cardCostumeButton;
    [FromScene] private UIButton _possesionTicketButton;
    [FromScene] private ZRNTutorialGachaController _tutorialController;
    [FromScene] private SceneObject _safeAreaObject;
    [FromScene] private SceneObject _page;
    [FromScene] private SceneObject _noGachaSign;
    [FromScene] private SceneObject _endedSign;

    /// <summary>
    /// In display order, the highest ViewOrder first. The list view gets the same list, so an index
    /// means the same gacha in both.
    /// </summary>
    private List<int> _gachaIds = [];
    private int _currentGachaId;

    public Action? OnStartPerformance { get; set; }

    /// <summary>
    /// Runs when one of the screen's own sub scenes has closed, unless the tutorial controller
    /// reports isEndGacha. That includes the costume preview and the simple card details, not just
    /// the performance.
    /// </summary>
    public Action? OnEndedPerformance { get; set; }

    public int CurrentGachaId => _currentGachaId;

    private static InputGuard Guard => GlobalCanvasManager.Instance!.InputGuard;

    /// <summary>Whether a gacha that can be drawn only so often has been used up.</summary>
    public static bool CheckListupLimit(GachaModel model) => model.GachaType is GachaType.Normal or GachaType.Relot && model.CheckLotteryLimit(0);

    /// <summary>The gacha screen opens by <see cref="Open(int)"/> only.</summary>
    public override void Open(bool immediate) { }

    /// <summary>
    /// Begins a visit. If TryBegin refuses, nothing is subscribed or pushed, so a refused call
    /// leaves no second back key handler or message subscription behind.
    /// </summary>
    public void Open(int gachaId)
    {
        if (!TryBegin())
        {
            return;
        }

        _videoLoadingRoot.SetActive(false);
        Messages.Receive<Gpf.SceneUnloadedMessage>().Subscribe(OnSubSceneUnloaded).AddTo(LeaveToken);
        SetHeaderTicketInfo();
        PlatformEvent.PushBackKeyHandler(this);
        // Pairs with the push above: the handler goes when the visit ends, whichever way the
        // screen is left.
        Disposable.Create(() => PlatformEvent.RemoveBackKeyHandler(this)).AddTo(LeaveToken);
        ListupNextFrameAsync(gachaId).Forget("Listing the gachas");

        // Until the gacha tutorial is passed, its controller runs beside the listing; neither
        // waits for the other. It gets its reference to this screen before its setup starts.
        if (!TutorialModel.Get(TutorialID.Gacha).Passed)
        {
            _tutorialController.SceneController = this;
            _tutorialController.SetupAsync().Forget("The gacha tutorial");
        }
    }

    public void OnPressBackKey() => CommonUIManager.Instance?.OutgameHeader?.OnPressBackKeyMethod();

    /// <summary>Rebuilds the list and selects the given gacha, or the first if it is not listed.</summary>
    public void ListupGacha(int gachaId)
    {
        // A gacha is listed if it may be displayed and is not used up, or if it still has points
        // left. So one whose draws are exhausted stays listed while points remain.
        _gachaIds = [.. MasterManager.GachaInfoMaster.Records.Values
            .Where(record => GachaModel.Get(record.GachaInfoId) is var model && ((model.IsDisplayableInList() && !CheckListupLimit(model)) || GachaRules.HasPointsLeft(model)))
            .OrderByDescending(record => record.ViewOrder)
            .Select(record => record.GachaInfoId)];
        // IndexOf gives -1 for an id that is not listed, which becomes 0, the first entry. With an
        // empty list the index is 0 too, so it may be used only after the count check below.
        var index = Math.Max(_gachaIds.IndexOf(gachaId), 0);
        _gachaListView.Show(_gachaIds, index);
        // Cleared before selecting, so that with an empty list CurrentGachaId does not keep naming
        // a gacha that is no longer shown.
        _currentGachaId = NoSpecificGachaId;
        _noGachaSign.SetActive(_gachaIds.Count == 0);
        _page.SetActive(_gachaIds.Count > 0);
        if (_gachaIds.Count > 0)
        {
            SetGacha(_gachaIds[index]);
        }
    }

    /// <summary>The ticket of the selected gacha's lowest ticket cost. The name is a text id.</summary>
    public (bool show, int count, string assetName, string ticketName) GetHeaderDisplayTicketInfo()
    {
        // With ticket costs of 10 and 1, the cost of 1 is taken. Without a ticket cost MinBy
        // returns null, and the header is told to show no ticket.
        var ticket = GachaRules.CostsOf(_currentGachaId).Where(cost => cost.GachaCostType == GachaCostType.Ticket).MinBy(cost => cost.GachaCostNum);
        if (ticket == null)
        {
            return (false, 0, "", "");
        }

        var item = ItemModel.Get(ticket.GachaCostParam1);
        return (true, item.count, item.ImageAsset, GachaUtil.GetCostNameTextId(ticket));
    }

    /// <summary>
    /// Reads the selected gacha at the time of the call, so it must be called again after the
    /// selection or the ticket count changes.
    /// </summary>
    public void SetHeaderTicketInfo()
    {
        var (show, count, assetName, ticketName) = GetHeaderDisplayTicketInfo();
        CommonUIManager.Instance?.OutgameHeader?.SetGachaTicketInfo(show, count, assetName, ticketName);
    }

    protected override void OnFirstFrame()
    {
        _gachaListView.OnItemClickedAsObservable().Subscribe(SetGacha).AddTo(this);
        _purhcaseButtonManager.OnClickedAsObservable().Subscribe(OnPurchaseButtonClicked).AddTo(this);
        // The lambda reads _currentGachaId at the click, so this one subscription serves whichever
        // gacha is selected then.
        OnClick(_gachaInfoButton, () => OpenOwnDialog(_gachaInfoDialog).Setup(_currentGachaId));
        OnClick(_policyButton, () => LocalPages.Open("TXT_UI@UI_Gacha_PolicyDialog_Title", "OPERATION_POLICY_URL", LocalPages.DrawRules, Object));
        OnClick(_possesionTicketButton, () => NewDialogManager.I.OpenPossessionTicketDialog()?.EndWith(LeaveToken).Setup(PBCommonItem.ItemType.Gachaticket));
        OnClick(_cardCostumeButton, () => OpenCostumesAsync().Forget("Opening the costume preview"));

        void OnClick(UIButton button, Action action) => button.OnAcceptedClickAsObservable().Subscribe(_ => action()).AddTo(this);
    }

    protected override void OnClosed()
    {
        _gachaListView.Hide();
        ReleasePromoContent();
        _tutorialController.ReturnedHome = true;
    }

    protected override void OnDisable()
    {
        _promoVideo.ResetComponent();
        Selection.End();
    }

    /// <summary>
    /// The wait takes LeaveToken, which binds the delayed listing to the visit that asked for it.
    /// </summary>
    private async Task ListupNextFrameAsync(int gachaId)
    {
        await Wait.Frame(LeaveToken);
        ListupGacha(gachaId);
    }

    private void ShowHeader()
    {
        CommonUIManager.Instance?.OutgameHeader?.UpdateViewSetting(SceneKeyDef.Gacha);
        SetHeaderTicketInfo();
    }

    /// <summary>Opens a dialog that lies below the header, as a card's details are to cover it.</summary>
    private T OpenOwnDialog<T>(T template) where T : BaseDialog
    {
        var dialog = NewDialogManager.I.OpenDialog(template, _safeAreaObject.Transform).EndWith(LeaveToken);
        CommonUIManager.Instance?.OutgameHeader?.HideWhile(dialog);
        return dialog;
    }

    private void OnPurchaseButtonClicked(ZRNGachaPurchaseButton button)
    {
        // A click from a button of a gacha that is no longer selected is dropped. No dialog
        // follows, so the guard has to be lowered here.
        if (button.GachaId != _currentGachaId)
        {
            Guard.Deactivate();
            return;
        }

        _tutorialController.GachaStart = true;
        OpenPurchaseDialog(button.GachaId, button.CostInfo);
    }

    private async Task OpenCostumesAsync()
    {
        // Held until the preview has loaded, and released by the using even if loading throws.
        using var guard = Guard.Auto();
        await SceneSystem.Instance!.LoadOverMainSceneAsync<ZRNGachaCostumeSceneController>(SceneKeyDef.GachaCostume, new ZRNGachaCostumeSceneController.Param { GachaInfoId = _currentGachaId });
    }

    /// <summary>
    /// Handles the return from the performance, the costume preview, the simple card details and
    /// the store. Other scenes are ignored before the guard is touched.
    /// </summary>
    private void OnSubSceneUnloaded(Gpf.SceneUnloadedMessage message)
    {
        var key = message.UnloadedSceneKey;
        var isOwn = key == SceneKeyDef.GachaPerformance || key == SceneKeyDef.GachaCostume || key == SceneKeyDef.CardDetail_Simple;
        if (!isOwn && key != SceneKeyDef.Store)
        {
            return;
        }

        Guard.Deactivate();

        // The whole header is restored once no sub scene is left. If the store closes above
        // another sub scene, just the ticket count is refreshed, and the header keeps the settings
        // of the scene still open.
        if (SceneSystem.Instance!.CurrentAllSubScenes is [])
        {
            ShowHeader();
        }
        else if (!isOwn)
        {
            // The store sells tickets.
            SetHeaderTicketInfo();
        }

        // The store ends here. The steps below are for the screen's own three sub scenes.
        if (!isOwn)
        {
            return;
        }

        if (key == SceneKeyDef.GachaPerformance)
        {
            // Who still turns the cards with Enter has not chosen to draw again.
            KeyboardFocus.Set(_gachaInfoButton.Object);
        }

        UpdateCardInfo();
        // Either the tutorial goes on or the listener is told, not both.
        if (_tutorialController.isEndGacha)
        {
            _tutorialController.UpdateAsync().Forget("The gacha tutorial");
        }
        else
        {
            OnEndedPerformance?.Invoke();
        }
    }
}
