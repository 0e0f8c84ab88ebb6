/*
 * Lists the player's past events or score rankings, depending on the chosen tab. A tab change sets
 * _currentEventType and starts EventUpdate, which refills the list of that type and binds it to
 * the scroller. The events come from the server, or from the local store when offline, and are
 * kept for a while; score rankings are put together from master data on each change. Both end up
 * as EventInfo entries, so the same row class can show them.
 */
using PBAApiEventRankingPastList;
using PBCommonEvent;
using Tempolane.Engine;

namespace Vay;

// The card's second view: the player's ranks in past events.
public sealed partial class ZRNProfileRootView
{
    /// <summary>
    /// The rank of a score ranking without an entry for the player. In hundredths of a percent it
    /// is 100%, the bottom of the scale.
    /// </summary>
    private const int UnrankedScore = 10000;

    [FromScene] private ListScroller _pastEventScroller;
    [FromScene] private ZRNPastEventListCall _profileRankinCall;
    [FromScene] private Transform _rankingDialogParent;
    [FromScene] private ZRNConfigSegmentedControl _eventTypeTab;
    [FromScene] private SceneObject _noHistory;

    private List<EventInfo> _eventInfoList = [];
    private List<EventInfo> _rankingEventInfoList = [];
    private PastEventType _currentEventType;
    /// <summary>
    /// When the event list goes stale. Score rankings do not use it.
    /// </summary>
    private DateTimeOffset _cacheTime;
    private bool _cacheFlg;

    public enum PastEventType { Nomal, ScoreRanking }

    public Action? PastEventOnClosed { get; set; }
    /// <summary>
    /// Also used by the rows for how long a fetched event progress counts as fresh.
    /// </summary>
    internal static TimeSpan CacheSpan => TimeSpan.FromMinutes(5);

    private static void OnCellViewInstantiate(ListScroller scroller, ListScrollerCellView row) => (row as ZRNPastEventListCall)?.Init();

    private static EventInfo ScoreRankingEntry(ScoreRankingMasterRecord record)
    {
        var model = ScoreRankingEventModel.Get(record.ScoreRankingId);
        var data = ZRNPastEventListCall.ScoreDataOf(record.ScoreRankingId);
        // An open period wins over counting. An event still in its Prev period skips the
        // InAggregate test and becomes Finish.
        var status = model.Period == EventModel.PeriodType.Open ? EventRankingStatus.Open
            : model.Period != EventModel.PeriodType.Prev && model.InAggregate ? EventRankingStatus.Aggregate : EventRankingStatus.Finish;
        return new(record.ScoreRankingId, data?.Rank ?? UnrankedScore, data?.Score ?? 0, record.HistoryBannerInfoId, status);
    }

    private static List<EventInfo> ReadStoredEvents()
    {
        var document = ServerDataSave.GetDocument("EventPast");
        // Without a stored list, the known events are shown with rank 0, which the rows present as
        // not attended.
        return document.TryGetProperty("eventRankingPastDataList", out _)
            ? NewestFirst(document.Items("eventRankingPastDataList").Select(past =>
                new EventInfo(past.Int("eventId"), past.Int("eventRank"), past.Int("eventPoint"), past.Int("profileLabelId"), EventRankingStatus.Finish)))
            : [.. EventModel.GetAll().Keys.Select(id => new EventInfo(id, 0, 0, 0, EventRankingStatus.Finish))];
    }

    /// <summary>
    /// Takes the higher id as the newer event; no date is compared.
    /// </summary>
    private static List<EventInfo> NewestFirst(IEnumerable<EventInfo> entries) => [.. entries.OrderByDescending(entry => entry.ID)];

    private void InitRankingHistory()
    {
        _pastEventScroller.CellViewInstantiated = OnCellViewInstantiate;
        ZRNConfigUiUtil.InitializeSegmentedControl(_eventTypeTab, 0, (int index) =>
        {
            // The tab index is cast straight to the enum, so the order of the tabs must match the
            // order of its members.
            _currentEventType = (PastEventType)index;
            EventUpdate().Forget("Loading the ranking history");
        });
    }

    private async Task EventUpdate()
    {
        if (_currentEventType != PastEventType.Nomal)
        {
            await PastEventRankingAsync();
        }
        else if (!_cacheFlg || _cacheTime < ServerDateTime.UtcNow)
        {
            // False after a failed request, so the next visit to the tab asks again without
            // waiting for the time to pass.
            _cacheFlg = await PastEventRankingAsync();
            _cacheTime = ServerDateTime.UtcNow + CacheSpan;
        }

        // Read after the await, so if the tab was changed meanwhile the list of the present tab is
        // shown. The local copy keeps rows that are bound later in step with these entries, even
        // after another change.
        var type = _currentEventType;
        var entries = type == PastEventType.Nomal ? _eventInfoList : _rankingEventInfoList;
        _noHistory.SetActive(entries.Count == 0);
        _pastEventScroller.Bind(entries, _profileRankinCall, (row, entry) =>
        {
            row.Setup(entry.ID, entry.Rank, entry.Point, entry.ProfileLabelId, entry.EventRankingStatus, _rankingDialogParent, _playerId, type);
            row.OnClosed = PastEventOnClosed;
        });
    }

    private async Task<bool> PastEventRankingAsync()
    {
        if (_currentEventType == PastEventType.Nomal)
        {
            return await SendEventRankingPastList();
        }

        SetScoreRankingList();
        return true;
    }

    private async Task<bool> SendEventRankingPastList()
    {
        if (DebugSettingsAsset.IsOffline)
        {
            _eventInfoList = ReadStoredEvents();
            return true;
        }

        // Without a response the former list stays as it was and is shown again.
        if (await SocialApi.SendAsync(this, _inputGuard, new PBAApiEventRankingPastListReq { TargetPlayerId = _playerId }) is not { } response)
        {
            return false;
        }

        _eventInfoList = NewestFirst(response.EventRankingPastDataList.Select(past =>
            new EventInfo(past.EventId, past.EventRank, past.EventPoint, past.ProfileLabelId, past.EventRankingStatus)));
        return true;
    }

    /// <summary>
    /// Leaves out rankings whose StartPrevDt has not been reached yet.
    /// </summary>
    private void SetScoreRankingList() => _rankingEventInfoList = NewestFirst(MasterManager.ScoreRankingMaster.Records.Values
        .Where(record => ServerDateTime.AppNow >= ScoreRankingEventModel.Get(record.ScoreRankingId).StartPrevDt).Select(ScoreRankingEntry));

    public sealed record EventInfo(int ID, int Rank, int Point, int ProfileLabelId, EventRankingStatus EventRankingStatus);
}
