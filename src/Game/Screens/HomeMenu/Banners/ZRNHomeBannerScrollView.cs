/*
 * Feeds the banners to a ListScroller and, as its delegate, answers for their count, width and
 * cells. Init comes before UpdateData, since it sets the delegate and the pictures that the cells
 * draw on. Pictures are looked up by banner id in a dictionary that the manager fills and empties,
 * and RefreshPictures draws the active cells again after one arrives. Clicks, snaps and scrolling
 * go back through the callbacks given to Init.
 */
using Tempolane.Engine;

namespace Vay.HomeBanner;

/// <summary>The horizontal list of the rotating banners.</summary>
public sealed partial class ZRNHomeBannerScrollView : Component, IListScrollerDelegate
{
    [FromScene] private ListScroller _scroller;
    [FromScene] private ZRNHomeBannerItem _cellTemplate;

    private IReadOnlyList<InfoRotationData> _datas = [];
    private IReadOnlyDictionary<int, Sprite>? _idToSpriteDict;
    private Sprite? _defaultBannerSprite;
    private Action<int>? _onClickBanner;
    private float _cellWidth;

    public bool IsPointedAt => _scroller.ActiveCellViews.Any(static cell => ((ZRNHomeBannerItem)cell).IsPointedAt);

    public void Init(Sprite defaultSprite, IReadOnlyDictionary<int, Sprite> idToSprite, Action<int> onClickBanner, Action<int> onSnapped, Action onScrolling)
    {
        (_defaultBannerSprite, _idToSpriteDict, _onClickBanner) = (defaultSprite, idToSprite, onClickBanner);
        _cellWidth = _cellTemplate.Width;
        _scroller.Delegate = this;
        _scroller.ScrollerSnapped = (_, _, dataIndex) => onSnapped(dataIndex);
        _scroller.ScrollerScrolled = (_, _) => onScrolling();
    }

    public void UpdateData(IReadOnlyList<InfoRotationData> datas)
    {
        // Set before the reload, because the delegate methods read the count and the banners from
        // here.
        _datas = datas;
        _scroller.Loop = datas.Count > 1;
        _scroller.ReloadData();
    }

    public void GoToDataIndex(int index) => _scroller.JumpToDataIndex(index, ease: _scroller.SnapEase, seconds: _scroller.SnapSeconds);

    /// <summary>
    /// The manager asks this before it disposes of a picture, so that no active cell loses the one
    /// it shows.
    /// </summary>
    public bool IsShown(int bannerId) => _scroller.ActiveCellViews.Any(cell => _datas[cell.DataIndex].InfoRotationId == bannerId);

    public void RefreshPictures()
    {
        foreach (var cell in _scroller.ActiveCellViews)
        {
            Show((ZRNHomeBannerItem)cell, cell.DataIndex);
        }
    }

    public int GetNumberOfCells(ListScroller scroller) => _datas.Count;

    public float GetCellViewSize(ListScroller scroller, int dataIndex) => _cellWidth;

    public ListScrollerCellView GetCellView(ListScroller scroller, int dataIndex, int cellIndex)
    {
        var cell = (ZRNHomeBannerItem)scroller.GetCellView(_cellTemplate);
        cell.Init(_onClickBanner);
        Show(cell, dataIndex);
        return cell;
    }

    private void Show(ZRNHomeBannerItem cell, int dataIndex)
    {
        var id = _datas[dataIndex].InfoRotationId;
        // A banner whose picture has not arrived, or was dropped, gets the default one.
        cell.Setup(id, _idToSpriteDict?.GetValueOrDefault(id) ?? _defaultBannerSprite);
    }
}
