using Tempolane.Engine;

namespace Vay;

/// <summary>When an event runs, and which one does now.</summary>
public sealed partial class EventModel
{
    private static EventModel? _current;
    private static long _currentAt;
    private static IReadOnlyDictionary<int, EventMasterRecord>? _currentOf;

    static EventModel() => Statics.OnReset(() => (_current, _currentAt, _currentOf) = (null, 0, null));

    private DatetimeInfoMasterRecord _dateRecord = DatetimeInfoMasterRecord.Empty;

    /// <summary>Where an event stands: it runs, it is announced, it has ended and still gives its rewards, or there is nothing of it.</summary>
    public enum PeriodType { Open, Prev, End, Over }

    public static bool InEvent => !GetCurrent().IsEmpty;

    public DateTimeOffset StartPrevDt => StartDt.Shift(-(long)_eventRecord.PrevMin);
    public DateTimeOffset StartDt => _dateRecord.StartDt;
    public DateTimeOffset EndDt => _dateRecord.EndDt;
    public DateTimeOffset AggregatedDt => EndDt.Shift(_eventRecord.AggregatedMin);
    public DateTimeOffset RewardDistDt => EndDt.Shift(_eventRecord.RewardDistMin);
    public DateTimeOffset RewardRecvLimitDt => EndDt.Shift(_eventRecord.RewardRecvLimitMin);
    public DateTimeOffset EnjoyDt => EndDt.Shift(_eventRecord.EnjoyMin);
    public DateTimeOffset EventEndDt => EnjoyDt;
    public DateTimeOffset PeriodEndDt => RewardRecvLimitDt;

    public PeriodType Period => PeriodAt(ServerDateTime.AppNow);

    /// <summary>Its points still count. After that the event stays open for a while, with its page and its stories.</summary>
    public bool IsRunning => Period == PeriodType.Open && ServerDateTime.AppNow < EndDt;

    /// <summary>Some cards earn more at present.</summary>
    public bool HasBonusCards => Period == PeriodType.Open && CardInfoList.Values.Any(bonus => bonus.Card.IsEventSlayer(this, out _));

    /// <summary>Some songs earn more at present.</summary>
    public bool HasBonusSongs => SongInfoList.Keys.Any(id => SongSelect.Utils.EventBounusSong(this, id, alltime: false));

    public BannerModel Banner => Period switch
    {
        PeriodType.Open => BannerModel.Get(_eventRecord.BannerInfoId),
        PeriodType.Prev => BannerModel.Get(_eventRecord.PrevBannerInfoId),
        PeriodType.Over when ServerDateTime.AppNow < StartPrevDt => BannerModel.Empty,
        _ => BannerModel.Get(_eventRecord.EndBannerInfoId),
    };

    public BannerModel EndBanner => BannerModel.Get(_eventRecord.HistoryBannerInfoId);

    /// <summary>The event that the game shows now, or the empty one. Found once a second, as whole lists of cards ask for it.</summary>
    public static EventModel GetCurrent()
    {
        var now = ServerDateTime.UtcNowSeconds;
        var events = MasterManager.EventMaster.Records;
        var isKnown = _current is not null && _currentAt == now && _currentOf == events
            && (_current.IsEmpty || Key1ModelCache<EventModel>.Find(_current.Id) == _current);
        if (!isKnown)
        {
            var date = ServerDateTime.AppNow;
            _current = EventDates.PickCurrent(events.Keys.Select(Get), model => (model.PeriodAt(date), model.Id)) ?? Empty;
            (_currentAt, _currentOf) = (now, events);
        }

        return _current!;
    }

    private PeriodType PeriodAt(DateTimeOffset now)
    {
        if (now < StartPrevDt || now >= RewardRecvLimitDt)
        {
            return PeriodType.Over;
        }

        if (now < StartDt)
        {
            return PeriodType.Prev;
        }

        return now < EnjoyDt ? PeriodType.Open : PeriodType.End;
    }
}
