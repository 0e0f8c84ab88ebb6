/*
 * Runs the store scene: StartMe launches StartAsync, which fetches the purchase counts, chooses
 * the opening tab, raises the common canvas, and binds the header, tabs and page buttons. The
 * goods themselves are listed by _storeWindow, which calls back SetActiveButton and RestoreScroll.
 * Pages and categories count from 1, while _currentCategory and the tab list count from 0.
 * _scrollValues remembers one scroll position per tab between visits.
 */
using PBAApiPlayerAssets;
using PBCommonStore;
using R3;
using Tempolane.Engine;
using Vay.Network;

namespace Vay;

/// <summary>The store: six tabs of goods, over whatever screen opened it.</summary>
public sealed partial class ZRNStoreSceneController : UIMenuControllerBase
{
    public const int DefaultRareTicketId = 9000;
    public const int DefaultFinareTicketId = 3040;

    private const int NormalCanvasDepth = 70;
    private const int StoreCanvasDepth = 83;

    [FromScene(Optional = true)] public int RareTicketId = DefaultRareTicketId;
    [FromScene(Optional = true)] public int FinareTicketId = DefaultFinareTicketId;

    [FromScene] private List<Toggle> _categoryTabs = [];
    [FromScene] private ZRNStoreMenuController _storeWindow;
    [FromScene] private UIButton _actOnSettlementOfFundsButton;
    [FromScene] private UIButton _actOnSpecifiedCommercialTransactionButton;
    [FromScene] private ScrollBar _scrollBar;

    /// <summary>
    /// One entry per tab, 1 until that tab is first left. StartAsync fills it before any list is
    /// set up, because RestoreScroll reads it.
    /// </summary>
    private float[] _scrollValues = [];
    private int _currentCategory;

    public Action? OnClickCloseButton { get; set; }

    public async Task StartAsync()
    {
        _scrollValues = [.. _categoryTabs.Select(_ => 1f)];
        await UpdateStoreGoods();
        // The request may outlast the scene; this stops the set-up before it touches the canvas
        // and header.
        DestroyToken.ThrowIfCancellationRequested();
        // The category must be chosen before ShowTicketInHeader below, which picks its ticket by
        // category.
        ListupCategory();
        GlobalCanvasManager.Instance!.CommonCanvasDepthChange(StoreCanvasDepth);

        var header = CommonUIManager.Instance!.CreateOutgameHeader();
        header.UpdateViewSetting(SceneKeyDef.Store);
        _storeWindow.ShowTicketInHeader();
        header.PushOnBackButtonClickedAsObservable().Subscribe(_ => CloseScene()).AddTo(this);

        foreach (var (index, tab) in _categoryTabs.Index())
        {
            // Drops the event of the tab that turns off and of the tab already current, so a list
            // is rebuilt just for a real change.
            tab.Changed.AsObservable().Where(isOn => isOn && index != _currentCategory).Subscribe(_ => SwitchTab(index)).AddTo(this);
        }

        BindPage(_actOnSettlementOfFundsButton, "TXT_UI@Shop_Button01", "SETTLEMENT_OF_FUNDS_URL");
        BindPage(_actOnSpecifiedCommercialTransactionButton, "TXT_UI@Shop_Button02", "SPECIFIED_COMMERCIAL_TRANSACTION_URL");
    }

    /// <summary>Fetches how often the player has bought each goods.</summary>
    public async Task UpdateStoreGoods()
    {
        if (StorePeriod.IsOpen == false)
        {
            // The range ends before index GoodsPrime, which in categories counted from 1 includes
            // GoodsPrime itself.
            _categoryTabs[..(int)GoodsCategory.GoodsPrime].ForEach(tab => tab.Interactable = false);
        }

        var result = await GameHttp.I.Send(new PBAApiPlayerAssetsReq { ReqPlayerAssetsTypeList = { ReqPlayerAssetsType.Store } });
        // On failure the counts stay as they were, and StartAsync still goes on to open the store.
        if (result is not { Succeeded: true, Resp.PlayerStoreInfo: { } store })
        {
            return;
        }

        PurchaseGoodsModel.TranslateFromServerData(store);
        foreach (var goods in store.GoodsInfoMonthList)
        {
            PurchaseGoodsModel.Get(goods.GoodsId).MonthBuyCount = (int)goods.BuyCount;
        }

        foreach (var goods in store.PurchaseGoodsInfoMonthList)
        {
            PurchaseGoodsModel.Get(goods.PurchaseGoodsId).MonthBuyCount = (int)goods.BuyCount;
        }
    }

    public void ListupCategory()
    {
        var entry = EntryParam as StoreSceneEntryParam ?? new StoreSceneEntryParam();
        // With six tabs, page 0 becomes 1 and page 9 becomes 6. The corrected page is written into
        // the entry parameter itself.
        entry.page = Math.Clamp(entry.page, 1, _categoryTabs.Count);
        // These pages belong to the tabs that UpdateStoreGoods disables, so the store opens on
        // GoodsBb instead.
        if (StorePeriod.IsOpen == false && entry.page <= (int)GoodsCategory.GoodsPrime)
        {
            entry.page = (int)GoodsCategory.GoodsBb;
        }

        _currentCategory = entry.page - 1;
        _categoryTabs[_currentCategory].IsOn = true;

        // Who comes here unawares, pressing Enter, buys nothing.
        KeyboardFocus.Set(_categoryTabs[_currentCategory].Object);
        _storeWindow.SetupItemList(entry.page);
    }

    public void SetActiveButton(int index, bool active) => _categoryTabs[index].Object.SetActive(active);

    public void SaveScroll() => _scrollValues[_currentCategory] = _scrollBar.Value;

    /// <summary>
    /// Category 3 reads entry 2.
    /// </summary>
    public void RestoreScroll(int category) => _scrollBar.Value = _scrollValues[category - 1];

    public void CloseScene()
    {
        // When leaving is refused, canvas, header and scene all stay as they are.
        if (!TryLeave(raiseGuard: false))
        {
            return;
        }

        GlobalCanvasManager.Instance!.CommonCanvasDepthChange(NormalCanvasDepth);
        CommonUIManager.Instance!.OutgameHeader?.SetActive(false, false, false, false, false);
        BackToPreviousScene(dontpop: false, changeInputGuard: false);
        OnClickCloseButton?.Invoke();
    }

    public override void OnPressBackKey() => OnPressBackKeyForOutgameHeader();

    protected override void StartMe()
    {
        base.StartMe();
        StartAsync().Forget("Opening the store");
    }

    protected override void OnDestroy()
    {
        // Also covers a scene destroyed without CloseScene; after CloseScene it just sets the same
        // depth again.
        GlobalCanvasManager.Instance.Alive()?.CommonCanvasDepthChange(NormalCanvasDepth);
        base.OnDestroy();
    }

    [Sample("ZRNStore")]
    private static Task Sample(Preview preview) => preview.OverHomeAsync<ZRNStoreSceneController>(new StoreSceneEntryParam { page = preview.Get("page", 2) });

    private void SwitchTab(int index)
    {
        UIButton.PlaySE(SystemSe.Tap);
        // SaveScroll writes to the entry of _currentCategory, so it must run before the index
        // changes, or the old position would land on the new tab.
        SaveScroll();
        _currentCategory = index;
        _storeWindow.SetupItemList(index + 1);
        _storeWindow.ShowTicketInHeader();
    }

    private void BindPage(UIButton button, string titleId, string urlKey)
    {
        var url = MasterManager.GetUrl(urlKey);
        // An empty URL hides the button. The URL is looked up once, here, and the click handler
        // keeps it.
        button.SetActive(url.Length > 0);
        button.OnAcceptedClickAsObservable().Subscribe(_ => NewDialogManager.I.OpenWebViewDialogOrBrowser(titleId, url, Object)).AddTo(this);
    }
}
