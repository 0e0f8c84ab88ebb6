/*
 * Works out a contest's dates from its master record and turns the present time into a phase.
 * Dates before the contest are shifted from StartDt, later ones from EndDt. Nothing is stored:
 * Period, and Banner through it, ask ServerDateTime.AppNow on each read, so two reads in a row may
 * differ. GetCurrent hands the phase and id of the contests to EventDates to choose one, and
 * TakesTries builds on that.
 */
namespace Vay;

/// <summary>When a contest runs.</summary>
public sealed partial class ScoreRankingEventModel
{
    public DateTimeOffset StartPrevDt => StartDt.Shift(-(long)_scoreRankingEventRecord.PrevMin);
    public DateTimeOffset StartDt => _scoreRankingEventRecord.StartDt;
    public DateTimeOffset EndDt => _scoreRankingEventRecord.EndDt;
    public DateTimeOffset AggregatedDt => EndDt.Shift(_scoreRankingEventRecord.AggregatedMin);
    public DateTimeOffset RewardDistDt => EndDt.Shift(_scoreRankingEventRecord.RewardDistMin);
    public DateTimeOffset RewardRecvLimitDt => EndDt.Shift(_scoreRankingEventRecord.RewardRecvLimitMin);
    public DateTimeOffset EventEndDt => RewardDistDt;
    public DateTimeOffset PeriodEndDt => EndDt;

    /// <summary>The contest has ended and its places are being added up.</summary>
    public bool InAggregate => ServerDateTime.AppNow is var now && now > EndDt && now < AggregatedDt;

    /// <summary>
    /// Over stands for both sides of the contest: before StartPrevDt and from EndDt on. The start
    /// of a phase belongs to it, so at exactly StartDt the phase is no longer Prev.
    /// </summary>
    public EventModel.PeriodType Period
    {
        get
        {
            var now = ServerDateTime.AppNow;
            if (now < StartPrevDt || now >= EndDt)
            {
                return EventModel.PeriodType.Over;
            }

            if (now < StartDt)
            {
                return EventModel.PeriodType.Prev;
            }

            return now < EventEndDt ? EventModel.PeriodType.Open : EventModel.PeriodType.End;
        }
    }

    /// <summary>
    /// Since Over also covers the time before the announcement, the second case compares with
    /// StartPrevDt again and shows nothing then; after the end the same phase gives EndBanner.
    /// </summary>
    public BannerModel Banner => Period switch
    {
        EventModel.PeriodType.Open or EventModel.PeriodType.Prev => BannerModel.Get(_scoreRankingEventRecord.BannerInfoId),
        EventModel.PeriodType.Over when ServerDateTime.AppNow < StartPrevDt => BannerModel.Empty,
        _ => EndBanner,
    };

    public BannerModel EndBanner => BannerModel.Get(_scoreRankingEventRecord.HistoryBannerInfoId);

    public BannerModel RewardBanner => BannerModel.Get(_scoreRankingEventRecord.RewardBannerInfoId);

    /// <summary>Whether a try with this song would still count.</summary>
    public static bool TakesTries(int songInfoId) => GetCurrent() is { Period: EventModel.PeriodType.Open } current && current.SongInfo.Id == songInfoId;

    /// <summary>The contest that runs now; none without a server, which alone could compare the scores.</summary>
    public static ScoreRankingEventModel GetCurrent()
        => DebugSettingsAsset.IsOffline ? Empty : EventDates.PickCurrent(GetAll().Values, model => (model.Period, model.Id)) ?? Empty;
}
