/*
 * Feeds a ListScroller with mission rows by acting as its delegate. Setup assigns the delegate and
 * the creation callback before it reloads, because the scroller gets its count, heights and cells
 * through them. GetCellView turns an index into an id through _missionIds, and the id into a
 * ViewModel, so the order of _missionIds is the order of the rows.
 */
using Tempolane.Engine;
using ViewModel = Vay.ZRNHeroInformationMissionListCell.ViewModel;

namespace Vay;

/// <summary>A list of hero missions. No table feeds it and no screen opens it yet: its four rows are fixed.</summary>
public sealed class ZRNHeroInformationMissionListView : Component, IListScrollerDelegate
{
    [FromScene] private ZRNHeroInformationMissionListCell _cellPrefab;
    [FromScene] private ListScroller _scroller;

    private readonly ViewModel[] _viewModels =
    [
        new() { MissionId = 1, ItemId = 1, ItemInfo = "1000", MissionDescription = "XXXX", TargetValue = 1, CurrentValue = 1, IsReleased = true },
        new() { MissionId = 2, ItemId = 1, ItemInfo = "既読", MissionDescription = "XXXX", TargetValue = 2, CurrentValue = 1, IsReleased = true },
        new() { MissionId = 3, ItemId = 1, ItemInfo = "未読", MissionDescription = "XXXX", TargetValue = 1, ReleaseConditionDescription = "XXXXクリアで解放" },
        new() { MissionId = 4, ItemId = 1, ItemInfo = "1000", MissionDescription = "XXXX", TargetValue = 1, CurrentValue = 1, IsReceived = true, IsReleased = true },
    ];

    private List<int> _missionIds = [];

    public Action<int>? OnClickReceiveButton { get; set; }

    public Action<int>? OnClickChallengeButton { get; set; }

    public void Setup()
    {
        // Each id needs a ViewModel with the same MissionId, since GetCellView looks it up with
        // First, which throws when nothing matches.
        _missionIds = [1, 2, 3, 4];
        _scroller.Delegate = this;
        _scroller.CellViewInstantiated = CellViewInstantiated;
        _scroller.ClearAll();
        _scroller.ReloadData();
    }

    /// <summary>
    /// Of the fixed rows only mission 1 qualifies: 2 stands at 1 of 2, 3 is neither reached nor
    /// released, and 4 is already received.
    /// </summary>
    public bool IsExsistRecievableItem() => _viewModels.Any(mission => mission is { CanReceive: true, IsReceived: false, IsReleased: true });

    public int GetNumberOfCells(ListScroller scroller) => _missionIds.Count;

    public float GetCellViewSize(ListScroller scroller, int dataIndex) => _cellPrefab.Rect.Height;

    public ListScrollerCellView GetCellView(ListScroller scroller, int dataIndex, int cellIndex)
    {
        var cell = (ZRNHeroInformationMissionListCell)scroller.GetCellView(_cellPrefab);
        // Filled on each request, so a cell handed out again for another index takes on that
        // index's mission.
        cell.Setup(_viewModels.First(mission => mission.MissionId == _missionIds[dataIndex]));
        return cell;
    }

    [Sample("HeroMissionList")]
    private static async Task Sample(Preview preview)
    {
        var list = await preview.TemplateAsync<ZRNHeroInformationMissionListView>();
        var reward = list.Object.GetInChildren<ZRNHeroInformationReceiveRewardView>(includeInactive: true)!;
        reward.Initialize();
        list.OnClickReceiveButton = _ => reward.Open();
        // Zip pairs rows and texts by position. ViewModel is a class, so the assignment changes
        // the list's own rows, and it must precede Setup for the cells to show it.
        foreach (var (mission, (info, text)) in list._viewModels.Zip(
        [
            ("1,000", "Sing a song with this hero"), ("Card", "Draw two cards of this hero"), ("Story", "Bring this hero to level 10"), ("1,000", "Read the first story"),
        ]))
        {
            (mission.ItemInfo, mission.MissionDescription) = (info, text);
        }

        list._viewModels[2].ReleaseConditionDescription = "Draw two cards of this hero first";
        list.Setup();
    }

    /// <summary>
    /// A cell takes the list's callbacks as they are at its creation. One assigned to the list
    /// later does not reach cells that already exist, so set both before Setup.
    /// </summary>
    private void CellViewInstantiated(ListScroller scroller, ListScrollerCellView view)
    {
        var cell = (ZRNHeroInformationMissionListCell)view;
        (cell.OnClickReceiveButton, cell.OnClickChallengeButton) = (OnClickReceiveButton, OnClickChallengeButton);
        cell.Initialize();
    }
}
