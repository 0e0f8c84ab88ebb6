/*
 * Shows one store category as rows of item cells and passes a click on an unpurchased item on to
 * ConfirmRewardList. SetupItemList filters and sorts the master records, switches the signs and
 * starts InstantiateItems, which builds the rows a frame later and ends in RefreshLayoutGroup.
 * Both waiting steps check afterwards that they are still wanted, because another category may
 * have been chosen meanwhile.
 */
using System.Globalization;
using PBCommonStore;
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>The goods of one category of the store, in rows.</summary>
public sealed partial class ZRNStoreMenuController : Component
{
    [FromScene(Optional = true)] private UITextPro? _titleText;
    [FromScene] private ScrollArea _scrollRect;
    [FromScene] private ZRNStoreItem _storeItemPrefab;
    [FromScene] private Transform _storeItemRowPrefab;
    [FromScene(Optional = true)] private int _storeItemColumnCount = 3;
    [FromScene] private Transform _itemRoot;
    [FromScene] private LayoutGroup _content;
    [FromScene] private SceneObject _primeTextPrefab;
    [FromScene(Optional = true)] private ZRNStoreSceneController? _storeMenu;
    [FromScene] private SceneObject _emptySign;

    /// <summary>Stands in the room that a single row leaves.</summary>
    [FromScene] private SceneObject _shopkeeper;

    private readonly Subject<Unit> _onClosedSubject = new();
    private readonly Dictionary<string, string> _purchaseGoodsNames = [];
    private List<StorePurchaseGoodsMasterRecord> _purchaseGoodsInfos = [];
    private int _currentCategory = (int)GoodsCategory.GoodsRm;
    /// <summary>
    /// Number of the latest InstantiateItems call; a call that finds a newer number after its wait
    /// gives up.
    /// </summary>
    private int _listing;

    public enum MenuState { Closed, Opening, Opened, Closing }

    private ItemModel Ticket => ItemModel.Get(_currentCategory == (int)GoodsCategory.GoodsFinal ? _storeMenu!.FinareTicketId : _storeMenu!.RareTicketId);

    public Observable<Unit> OnClosedAsObservable() => _onClosedSubject;

    public void Initialize() { }

    public void Open()
    {
        _titleText?.TextId = "TXT_UI@Shop";
        _scrollRect.VerticalPosition = 1;
    }

    /// <summary>
    /// Ticket depends on _currentCategory, so call this after SetupItemList to show the ticket of
    /// the new category.
    /// </summary>
    public void ShowTicketInHeader() => CommonUIManager.Instance?.OutgameHeader?.SetShopTicketInfo(true, Ticket);

    public void SetupItemList(int category)
    {
        _currentCategory = category;

        // The desktop has no way to pay with real money.
        _purchaseGoodsInfos = [.. MasterManager.StorePurchaseGoodsMaster.Records.Values.Where(goods => goods.GoodsCostType != GoodsCostType.Currency)];
        // Categories count from 1 and tab buttons from 0, so category 3 switches button 2. A
        // category without goods loses its button.
        for (var tab = GoodsCategory.GoodsRm; tab <= GoodsCategory.GoodsFinal; tab++)
        {
            _storeMenu?.SetActiveButton((int)tab - 1, _purchaseGoodsInfos.Exists(goods => goods.PurchaseCategory == tab));
        }

        _itemRoot.DestroyChildren();
        var listed = _purchaseGoodsInfos.Where(goods => (int)goods.PurchaseCategory == category).OrderByDescending(goods => goods.ViewOrder).ToList();
        _primeTextPrefab.SetActive(category == (int)GoodsCategory.GoodsPrime);
        _emptySign.SetActive(listed.Count == 0);
        // With three columns, one to three goods show the shopkeeper; none shows the empty sign
        // instead, and four need a second row.
        _shopkeeper.SetActive(listed.Count > 0 && listed.Count <= _storeItemColumnCount);
        InstantiateItems(listed, category).Forget("Listing the goods");
    }

    public async Task InstantiateItems(IReadOnlyList<StorePurchaseGoodsMasterRecord> goods, int category)
    {
        var listing = ++_listing;
        await Wait.Frame(DestroyToken);
        // Two calls within one frame take numbers 1 and 2; the first then sees 2 and stops, so the
        // rows are not built twice.
        if (listing != _listing)
        {
            return;
        }

        // Seven goods in three columns give rows of 3, 3 and 1. Chunk throws if the column count
        // is below 1.
        foreach (var records in goods.Chunk(_storeItemColumnCount))
        {
            var row = _storeItemRowPrefab.Copy(_itemRoot);
            foreach (var record in records)
            {
                var item = _storeItemPrefab.Copy(row);
                item.Setup(record.PurchaseGoodsId);
                var (clicks, isPurchased) = item.OnPurchaseButtonClickedAsObservable();
                clicks.Subscribe(_ => OnPurchaseButtonClicked(item.Id, isPurchased)).AddTo(item);
                // The indexer overwrites, so listing the same goods again does not fail on a
                // duplicate key.
                _purchaseGoodsNames[item.Id.ToString(CultureInfo.InvariantCulture)] = item.GetItemName();
            }
        }

        RefreshLayoutGroup(category);
    }

    /// <summary>Lays the rows out, then scrolls to where the player left this category.</summary>
    public void RefreshLayoutGroup(int category) => RestoreScrollAsync(category).Forget(Object.Path);

    public void OnPurchaseButtonClicked(int id, bool isPurchased)
    {
        // Purchased goods end the test before NoServerNotice is asked; an id without a master
        // record does nothing.
        if (!isPurchased && !NoServerNotice.Refuses() && MasterManager.StorePurchaseGoodsMaster.GetRecord(id) is { } record)
        {
            ConfirmRewardList(record);
        }
    }

    protected override void OnEnable() => _primeTextPrefab.SetActive(false);

    protected override void OnDestroy() => _onClosedSubject.Dispose();

    private async Task RestoreScrollAsync(int category)
    {
        await Wait.Frame(DestroyToken);
        LayoutPass.Rebuild(_content.Rect);
        await Wait.Frames(2, DestroyToken);
        // The player may have changed tab during these three frames; the old category's position
        // must not move the new list.
        if (category == _currentCategory)
        {
            _storeMenu?.RestoreScroll(category);
        }
    }
}
