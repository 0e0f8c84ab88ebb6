/*
 * Shows what a live earned for an event and which missions it advanced, then reports through
 * OnClosed when the view goes away. The two public setters differ only in which stored result they
 * read; both pass it to Show, which picks the heading, starts the point progress if points were
 * earned, and fills the mission list from copied templates. Advanced filters, orders and thins out
 * the missions, and CategoryOf sorts them under titles. Closing normally goes through CloseView,
 * which ends a running progress first and leaves the hiding to ForceCloseView.
 */
using PBCommonMission;
using Tempolane.Engine;

namespace Vay;

/// <summary>The last view after a live with others: the event points it earned and the missions it advanced.</summary>
public sealed class ResultEventView : Component
{
    private const double FinishProgressSeconds = 1;

    /// <summary>
    /// The index is the number CategoryOf returns, so the order here and the numbers there must
    /// change together. It is also the order of the titles on screen.
    /// </summary>
    private static readonly ZRNMissionScreenController.NonRecordKey[] Categories =
    [
        ZRNMissionScreenController.NonRecordKey.EventName, ZRNMissionScreenController.NonRecordKey.Daily, ZRNMissionScreenController.NonRecordKey.Weekly,
        ZRNMissionScreenController.NonRecordKey.Main, ZRNMissionScreenController.NonRecordKey.Loop,
    ];

    [FromScene] private SceneObject _eventTitle;
    [FromScene] private SceneObject _missionTitile;
    [FromScene] private SceneObject _noMissions;
    [FromScene] private ResultEventProgress _eventProgress;
    [FromScene] private Transform _missionListRoot;
    [FromScene] private MissionItem _missionTemplate;
    [FromScene] private MissionItem _bannerMissionPregab;
    [FromScene] private MissionItemTitle _missionTitleTemplate;

    /// <summary>
    /// Set by the first CloseView and never reset, so repeated presses can't schedule a second
    /// close.
    /// </summary>
    private bool isClose;

    public Action? OnClosed { get; set; }

    public void SetEventData()
    {
        var result = VolatileContext.Instance.ResultInfo ?? new();
        Show(result.EventId, result.AddEventPoint, result.EventPoint, result.MissionInfoList);
    }

    public void SetScoreRankingEventData()
    {
        var result = VolatileContext.Instance.ScoreRankingResultInfo ?? new();
        Show(result.EventId, result.AddEventPoint, result.EventPoint, result.MissionInfoList);
    }

    /// <summary>Leaves a running progress a moment to show its end.</summary>
    public void CloseView()
    {
        if (isClose)
        {
            return;
        }

        isClose = true;
        // Must be read before SkipAnimation, which may end the progress and so hide that it was
        // still running.
        var isRunning = _eventProgress.Object.ActiveSelf && !_eventProgress.IsAnimationEnd;
        _eventProgress.SkipAnimation();
        After(isRunning ? FinishProgressSeconds : 0, ForceCloseView);
    }

    public void ForceCloseView()
    {
        // An inactive view has already been closed, so a delayed call that arrives after a direct
        // one does nothing and OnClosed isn't invoked twice.
        if (Object.ActiveSelf)
        {
            Object.SetActive(false);
            OnClosed?.Invoke();
        }
    }

    /// <summary>Those just cleared come first; a view group shows only its first mission.</summary>
    private static IEnumerable<MissionModel> Advanced(IEnumerable<MissionInfo> infos) =>
        infos.Select(info => (info.ClearNoticeFlg, Mission: MissionModel.Get(info.MissionInfoId)))
            .Where(entry => entry.Mission is { IsEmpty: false, IsView: true, IsViewCount: true, IsReceived: false })
            .OrderByDescending(entry => entry.ClearNoticeFlg).ThenBy(entry => entry.Mission.ViewOrder).Select(entry => entry.Mission)
            .DistinctBy(mission => (mission.ViewGroup, mission.ViewGroup == 0 ? mission.Id : 0));

    /// <summary>
    /// The tab decides first: a limited mission gets 0 whatever its type, while a permanent
    /// RandDaily gets 1 and lands under the Daily title. Any other combination gets -1, which Show
    /// drops.
    /// </summary>
    private static int CategoryOf(MissionModel mission) => (mission.InTab, mission.MissionType) switch
    {
        (MissionModel.TabType.Limited, _) => 0,
        (MissionModel.TabType.Permanent, MissionType.Daily or MissionType.RandDaily) => 1,
        (MissionModel.TabType.Permanent, MissionType.Weekly) => 2,
        (MissionModel.TabType.Permanent, MissionType.Main) => 3,
        (MissionModel.TabType.Permanent, MissionType.Loop) => 4,
        _ => -1,
    };

    private void Show(int eventId, int addPoint, int totalPoint, IEnumerable<MissionInfo> missions)
    {
        // Both are needed: event 7 with 0 added points counts as no points, so the mission title
        // replaces the event title and the progress stays hidden.
        var hasPoints = eventId != 0 && addPoint > 0;
        _eventTitle.SetActive(hasPoints);
        _missionTitile.SetActive(!hasPoints);
        _eventProgress.Object.SetActive(hasPoints);
        if (hasPoints)
        {
            _eventProgress.SetEventData(eventId, addPoint, totalPoint);
        }

        // GroupBy keeps the order from Advanced within a category, so only the categories
        // themselves need sorting. Missions with key -1 go before the count, so a list holding
        // nothing else still shows the "no missions" object.
        var categories = Advanced(missions).GroupBy(CategoryOf).Where(category => category.Key >= 0).OrderBy(category => category.Key).ToList();
        _noMissions.SetActive(categories.Count == 0);
        foreach (var category in categories)
        {
            _missionTitleTemplate.Copy(_missionListRoot).Setup(MissionModel.TabType.Permanent, (int)Categories[category.Key], 0, true, null);
            foreach (var mission in category)
            {
                (mission.IsBanner ? _bannerMissionPregab : _missionTemplate).Copy(_missionListRoot).SetupOnResult(mission);
            }
        }
    }
}
