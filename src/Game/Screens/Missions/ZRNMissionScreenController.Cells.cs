/*
 * Feeds the scroller with the current tab's rows. GetCellViewSize decides each row's cell type and
 * stores it on the row; GetCellView later reads it to pick the prefab and fill the cell. The two
 * banner sets make sure a banner is shown once among open missions and once among received ones.
 */
using Tempolane.Engine;

namespace Vay;

// The data source of the list.
public sealed partial class ZRNMissionScreenController : IListScrollerDelegate
{
    private readonly HashSet<int> _missionBannerIDs = [];
    private readonly HashSet<int> _clearMissionBannerIDs = [];

    [FromScene] private MissionItemUpdateSign _updateSignPrefab;
    [FromScene] private MissionItemTitle _titlePrefab;
    [FromScene] private MissionItemNormal _normalPrefab;
    [FromScene] private MissionItemWithBanner _withBannerPrefab;
    [FromScene] private MissionItemMessage _messagePrefab;

    /// <summary>
    /// Indexed by CellType. Initialize fills it before the scroller gets its delegate.
    /// </summary>
    private float[] _cellHeights = [];

    public int GetNumberOfCells(ListScroller scroller) => Rows.Count;

    public float GetCellViewSize(ListScroller scroller, int dataIndex)
    {
        // Each sizing pass hands the banners out again.
        if (dataIndex == 0)
        {
            ClearBannerIds();
        }

        var row = Rows[dataIndex];
        // CalcCellType adds to the banner sets, so it may run once per row and pass. A second call
        // would find the banner taken and turn the row into a normal one.
        row.cellType = CalcCellType(row);
        return _cellHeights[(int)row.cellType];
    }

    public ListScrollerCellView GetCellView(ListScroller scroller, int dataIndex, int cellIndex)
    {
        var row = Rows[dataIndex];
        var cell = scroller.GetCellView(TemplateOf(row.cellType));
        (cell as MissionItemUpdateSign)?.Setup(this);
        (cell as MissionItemTitle)?.Setup(_currentTab, row.nonRecordKey, row.nonRecordKey, GetShowInfo(_currentTab, row.nonRecordKey).isShow, ShowCellChange);
        (cell as MissionItem)?.Setup(row.model!, Receive, RelotteryRandom, row.cellType == CellType.Normal);
        (cell as MissionItemMessage)?.Setup(row.nonRecordKey);
        return cell;
    }

    /// <summary>
    /// The order of the cases matters. The update sign and the fixed messages also have the id 0
    /// and must be caught before Title. If two open missions share banner 7, Add succeeds for the
    /// first, and the second falls through to Normal. The id -1 reaches the last case.
    /// </summary>
    private CellType CalcCellType(MissionInfo row) => row switch
    {
        { nonRecordKey: (int)NonRecordKey.UpdateSign } => CellType.UpdateSign,
        { nonRecordKey: (int)NonRecordKey.AllCleared or (int)NonRecordKey.NoEvent } => CellType.MessageOnly,
        { model: { Banner: { } banner } mission } when (mission.IsReceived ? _clearMissionBannerIDs : _missionBannerIDs).Add(banner.Id) => CellType.WithBanner,
        { model: not null } => CellType.Normal,
        { ID: 0 } => CellType.Title,
        _ => CellType.MessageOnly,
    };

    private ListScrollerCellView TemplateOf(CellType type) => type switch
    {
        CellType.UpdateSign => _updateSignPrefab,
        CellType.Title => _titlePrefab,
        CellType.Normal => _normalPrefab,
        CellType.WithBanner => _withBannerPrefab,
        _ => _messagePrefab,
    };

    private void ClearBannerIds()
    {
        _missionBannerIDs.Clear();
        _clearMissionBannerIDs.Clear();
    }
}
