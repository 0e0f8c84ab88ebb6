/*
 * Fills a scrolling list with one cell per received reward. Init has to come before SetData,
 * because it makes this object the scroller's delegate and takes the row height from the prefab.
 * SetData then keeps the caller's list and reloads, and the scroller asks back here for count,
 * height and cells.
 */
using PBCommonObject;
using Tempolane.Engine;

namespace Vay;

/// <summary>Feeds a list with received rewards.</summary>
public sealed partial class ItemGetListController : Component, IListScrollerDelegate
{
    [FromScene] private ListScroller _scroller;
    [FromScene] private ItemGetItemCell _cellPrefab;
    private readonly RewardModel _rewardModel = new();
    private List<CommonObject>? _datas;
    private float _cellHeight;

    public bool IsInited { get; private set; }

    public void Init()
    {
        if (!IsInited)
        {
            _scroller.Delegate = this;
            _cellHeight = _cellPrefab.CellHeight;
            IsInited = true;
        }
    }

    public void SetData(List<CommonObject> datas)
    {
        _datas = datas;
        _scroller.ReloadData();
    }

    public int GetNumberOfCells(ListScroller scroller) => _datas?.Count ?? 0;

    public float GetCellViewSize(ListScroller scroller, int dataIndex) => _cellHeight;

    public ListScrollerCellView GetCellView(ListScroller scroller, int dataIndex, int cellIndex)
    {
        var cell = (ItemGetItemCell)scroller.GetCellView(_cellPrefab);
        // The one model is refilled for each row, so a cell must copy what it needs later.
        _rewardModel.SetId(_datas![dataIndex]);
        cell.SetItem(_rewardModel, isNewLine: false);
        return cell;
    }
}
