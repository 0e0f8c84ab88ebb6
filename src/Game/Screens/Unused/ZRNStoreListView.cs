/*
 * Fills a list scroller with one banner for each GoodsCategory value and reports clicks as an
 * observable. Show collects the categories, makes the view the scroller's delegate and reloads,
 * after which the scroller gets count, height and cells from it by data index. A click goes from
 * the cell's button through its OnClicked callback to the view, which publishes the cell's
 * category.
 */
using PBCommonStore;
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>The store's categories as a list of banners.</summary>
public sealed class ZRNStoreListView : Component, IListScrollerDelegate
{
    [FromScene] private ScrollView _scrollView;
    [FromScene] private ZRNStoreListItemView _itemTemplate;
    [FromScene] private Sprite _itemBannerLoadingSprite;

    private readonly Subject<GoodsCategory> _onItemClickedSubject = new();
    private readonly List<GoodsCategory> _categories = [];
    private GoodsCategory _selectingCategory;

    public Observable<GoodsCategory> OnItemClickedAsObservable() => _onItemClickedSubject;

    public void Show(int openAtIndex)
    {
        _categories.AddRange(Enum.GetValues<GoodsCategory>());
        // Set before the reload, because the reload needs the delegate to learn what to show.
        _scrollView.ListScrollerDelegate = this;
        _scrollView.Reload();
    }

    public void Hide() { }

    public int GetNumberOfCells(ListScroller scroller) => _categories.Count;

    public float GetCellViewSize(ListScroller scroller, int dataIndex) => _itemTemplate.Rect.Height;

    public ListScrollerCellView GetCellView(ListScroller scroller, int dataIndex, int cellIndex)
    {
        var item = (ZRNStoreListItemView)scroller.GetCellView(_itemTemplate);
        item.Setup(_categories[dataIndex], _itemBannerLoadingSprite);
        // Assigned rather than added, so a cell that is set up again still reports a click once.
        item.OnClicked = OnItemClicked;
        return item;
    }

    protected override void OnDestroy() => _onItemClickedSubject.Dispose();

    [Sample("StoreCategoryList")]
    private static async Task Sample(Preview preview) => (await preview.TemplateAsync<ZRNStoreListView>()).Show(0);

    private void OnItemClicked(ZRNStoreListItemView item)
    {
        _selectingCategory = item.Category;
        _onItemClickedSubject.OnNext(_selectingCategory);
    }
}

/// <summary>One banner of <see cref="ZRNStoreListView"/>.</summary>
public sealed class ZRNStoreListItemView : ListScrollerCellView
{
    [FromScene] private UIButton _button;
    [FromScene] private UIImage _image;

    public GoodsCategory Category { get; private set; }

    public Action<ZRNStoreListItemView>? OnClicked { get; set; }

    public void Setup(GoodsCategory category, Sprite loadingImage) => (Category, _image.Sprite) = (category, loadingImage);

    /// <summary>
    /// OnClicked is read at the moment of the click, so the list can set or replace it long after
    /// this subscription.
    /// </summary>
    protected override void OnWake() => _button.OnAcceptedClickAsObservable().Subscribe(_ => OnClicked?.Invoke(this)).AddTo(this);
}
