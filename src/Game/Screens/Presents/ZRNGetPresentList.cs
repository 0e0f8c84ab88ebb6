/*
 * Shows the waiting presents page by page and keeps the login bonuses and the prime bonus as the
 * last rows. SetData turns its input into reused row models, the base class puts the loaded pages
 * into _showingList, and the special rows are appended before the scroller reloads. When the base
 * loads a further page, the special rows are taken off the tail and put back behind it.
 * GetCellView and GetCellViewSize pick prefab and height for a row, and taps leave through the two
 * callbacks.
 */
using PBCommonLogbo;
using PBCommonPresentBox;
using Tempolane.Engine;

namespace Vay;

/// <summary>The waiting presents, followed by the reserved login bonuses and the prime bonus.</summary>
public sealed partial class ZRNGetPresentList : ZRNGetPresentListBase<PresentCellModel>
{
    /// <summary>
    /// Shared by the present rows and the login rows, so a model may change from one kind to the
    /// other between two calls of SetData.
    /// </summary>
    private readonly Stack<PresentCellModel> _recycleModels = new();
    private readonly List<PresentCellModel> _nextLoginModels = [];
    private readonly PresentCellModel _primeCellModel = new() { Type = PresentCellModel.CellType.Prime };

    [FromScene] private PresentItemCell _nextLoginBonusCellPrefab;
    [FromScene] private PresentItemCell _primeBonusCellPrefab;

    /// <summary>
    /// Number of rows at the tail of _showingList that are not presents. HideSpecialCells cuts off
    /// this many, so it has to match what ShowSpecialCells appends.
    /// </summary>
    private int _specialCellCount;
    private long _lastViewedPresentId;
    private float _heightNextLoginBonus;
    private float _heightPrimeBonus;

    public Action<long>? OnClickReceiveButton { get; set; }

    public Action<PresentItemCell>? OnClickChangeNextLoginBonusButton { get; set; }

    protected override string LimitSettingId => "PRESENT_BOX_LIST_VIEW_CNT_MAX";

    public override void Init(InputGuard asyncInputGuard)
    {
        // The base Init already calls the overridden Cleanup, so ResetModels runs before the
        // heights below are read.
        base.Init(asyncInputGuard);
        (_heightNextLoginBonus, _heightPrimeBonus, _specialCellCount) = (_nextLoginBonusCellPrefab.MainHeight, _primeBonusCellPrefab.MainHeight, 0);
    }

    public override void Cleanup()
    {
        base.Cleanup();
        ResetModels();
    }

    public override void SetEmpty()
    {
        base.SetEmpty();
        ResetModels();
    }

    /// <summary>A negative <paramref name="lastViewedPresentId"/> keeps the one given before.</summary>
    public void SetData(long lastViewedPresentId, List<PresentBoxInfo> presents, List<LogboReservePresentBoxInfo> logbos, PrimeLogboReward? prime, bool keepShowPosition)
    {
        if (lastViewedPresentId >= 0)
        {
            _lastViewedPresentId = lastViewedPresentId;
        }

        ListPoolUtils.ResizeDataList(_fullInfoList, _recycleModels, presents.Count);
        ListPoolUtils.ResizeDataList(_nextLoginModels, _recycleModels, logbos.Count);
        // Resetting comes before filling because GetCellView goes by which payload is non-null: a
        // model last used for a login bonus must not carry it into a present's row.
        ResetModels();
        foreach (var (model, present) in _fullInfoList.Zip(presents))
        {
            (model.Type, model.Present) = (PresentCellModel.CellType.Present, present);
        }

        foreach (var (model, logbo) in _nextLoginModels.Zip(logbos))
        {
            (model.Type, model.LogboReserve) = (PresentCellModel.CellType.NextLogin, logbo);
        }

        _primeCellModel.Prime = prime;
        // Two login bonuses and a prime bonus give 3; without the prime bonus it is 2.
        _specialCellCount = logbos.Count + (prime == null ? 0 : 1);
        SetDataAsync(keepShowPosition).Forget("Showing the presents");
    }

    /// <summary>
    /// Covers the loaded pages only and skips the special rows, which have no Present.
    /// </summary>
    public List<long> GetShowingPresentIds() => [.. _showingList.Where(row => row.Present != null).Select(row => row.Present!.PresentSeq)];

    public override float GetCellViewSize(ListScroller scroller, int dataIndex) => _showingList[dataIndex].Type switch
    {
        PresentCellModel.CellType.NextLogin => _heightNextLoginBonus,
        PresentCellModel.CellType.Prime => _heightPrimeBonus,
        _ => base.GetCellViewSize(scroller, dataIndex),
    };

    public override ListScrollerCellView GetCellView(ListScroller scroller, int dataIndex, int cellIndex)
    {
        var row = _showingList[dataIndex];
        var cell = (PresentItemCell)scroller.GetCellView(row.Present != null ? _itemCellPrefab : row.LogboReserve != null ? _nextLoginBonusCellPrefab : _primeBonusCellPrefab);
        if (row.Present != null)
        {
            cell.SetupPresent(row.Present, _lastViewedPresentId);
        }
        else if (row.LogboReserve != null)
        {
            cell.SetupNextLoginBonus(row.LogboReserve);
        }
        else
        {
            cell.SetupPrimeBonus(row.Prime!);
        }

        return cell;
    }

    protected override void OnCellViewInstantiate(ListScroller scroller, ListScrollerCellView cellView)
    {
        base.OnCellViewInstantiate(scroller, cellView);
        var cell = (PresentItemCell)cellView;
        if (cell.CellIdentifier == _itemCellPrefab.CellIdentifier)
        {
            // Attached once per cell view, not per row. The lambda reads the property at the tap,
            // so the callback may be set or changed after the cell was made.
            cell.OnClickAcceptButton = id => OnClickReceiveButton?.Invoke(id);
        }
        else if (cell.CellIdentifier == _nextLoginBonusCellPrefab.CellIdentifier)
        {
            cell.OnClickChangeNextLoginBonusButton = tapped => OnClickChangeNextLoginBonusButton?.Invoke(tapped);
        }
    }

    protected override void AddShowingDataInternal(int startShowIndex)
    {
        // With 200 presents and 3 special rows listed, the 3 are removed, the next page starts at
        // index 200, and the 3 follow it again. Without this the new presents would stand behind
        // the bonuses.
        HideSpecialCells();
        AddShowingData(startShowIndex);
        ShowSpecialCells();
    }

    private static void ResetModelInList(List<PresentCellModel> list) => list.ForEach(model => model.Reset());

    private void ResetModels()
    {
        ResetModelInList(_fullInfoList);
        ResetModelInList(_nextLoginModels);
        _primeCellModel.Reset();
    }

    private async Task SetDataAsync(bool keepShowPosition)
    {
        // The base is told not to reload, since the special rows are not in _showingList yet; the
        // one reload below then counts them too.
        await SetDataInternalAsync(keepShowPosition, reloadData: false);
        ShowSpecialCells();
        _scroller.ReloadData(_scrollPosition);
    }

    private void ShowSpecialCells()
    {
        _showingList.AddRange(_nextLoginModels);
        if (_primeCellModel.Prime != null)
        {
            _showingList.Add(_primeCellModel);
        }
    }

    private void HideSpecialCells() => _showingList.RemoveRange(_showingList.Count - _specialCellCount, _specialCellCount);
}
