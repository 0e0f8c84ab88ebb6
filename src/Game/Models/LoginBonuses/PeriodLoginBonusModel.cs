/*
 * Models a series of presents, one cached model per series id. SetId loads what the master data
 * says of the series: texts, period, banner and the presents of all seven days. The server's
 * message then adds what belongs to the player: today's present, the day reached and when the
 * first one was received. A later message for the same series overwrites these in the same model
 * and marks it to be shown again.
 */
using PBCommonLogbo;

namespace Vay;

/// <summary>Presents for up to seven days, one after the other.</summary>
public sealed class PeriodLoginBonusModel : LoginBonusModel, ICachedModel<int>
{
    public static readonly int DayNum = 7;

    private static PeriodLoginBonusModel? _empty;
    private LogboSerialInfoMasterRecord _record = LogboSerialInfoMasterRecord.Empty;
    private DatetimeInfoMasterRecord _dateRecord = DatetimeInfoMasterRecord.Empty;

    public PeriodLoginBonusModel()
    {
    }

    public PeriodLoginBonusModel(int logboSerialInfoId) => SetId(logboSerialInfoId);

    /// <summary>
    /// Built through SetId with 0 and outside the cache, so GetList does not return it. Its
    /// DayRewards has seven entries, whereas a model without an id yet has none.
    /// </summary>
    public static PeriodLoginBonusModel Empty => _empty ??= new PeriodLoginBonusModel(0);

    public override LoginBonusType Type => LoginBonusType.Period;
    public int Id { get; private set; }
    public bool IsEmpty => Id == 0;
    public LogboSerialType PeriodType => _record.LogboSerialType;
    public string Title => MasterManager.GetText(_record.TitleTextId, this);
    public string Description => MasterManager.GetText(_record.DescTextId, this);
    public string BgImageAsset => _record.BgImageAsset;
    public BannerModel Banner { get; private set; } = BannerModel.Empty;

    /// <summary>Days from the first present on; 0 for as long as the period lasts.</summary>
    public int OpenDay => _record.OpenDay;
    public DateTimeOffset StartDt => _dateRecord.StartDt;
    public DateTimeOffset EndDt => _dateRecord.EndDt;

    /// <summary>When the player got the first present.</summary>
    public DateTimeOffset FirstDt { get; private set; }

    /// <summary>Today's day of the series, from 1 on.</summary>
    public int Day { get; private set; } = 1;
    public RewardModel[] DayRewards { get; private set; } = [];

    public static PeriodLoginBonusModel Get(int logboSerialInfoId) => Key1ModelCache<PeriodLoginBonusModel>.Get(logboSerialInfoId);

    public static List<PeriodLoginBonusModel> GetList() => [.. Key1ModelCache<PeriodLoginBonusModel>.Cache.Values];

    public static PeriodLoginBonusModel TranslateFromServerData(LogboSerialReward info)
    {
        var bonus = Get(info.LogboSerialInfoId);
        bonus.Reward = RewardModel.Create(info.RewardCO);
        bonus.NeedsShow = true;
        bonus.Day = info.SerialDay;
        bonus.FirstDt = ServerDateTime.ToAppDateTime(info.FirstReceiptDt);
        return bonus;
    }

    public void SetId(int logboSerialInfoId)
    {
        Id = logboSerialInfoId;
        // The record comes first, because the period and the banner are found by the ids in it. An
        // unknown series falls back to the empty records instead of null.
        _record = MasterManager.LogboSerialInfoMaster.GetRecord(logboSerialInfoId) ?? LogboSerialInfoMasterRecord.Empty;
        _dateRecord = MasterManager.DatetimeInfoMaster.Records.GetValueOrDefault(_record.DatetimeInfoId, DatetimeInfoMasterRecord.Empty);
        Banner = BannerModel.Get(_record.BannerInfoId);
        // Days count from 1 but the array from 0, so the present of day 3 is DayRewards[2]. A day
        // without a record still fills its place, which keeps later days from moving up.
        DayRewards = Enumerable.Range(1, DayNum)
            .Select(day => MasterManager.LogboSerialRewardMaster.GetRecord(logboSerialInfoId, day) ?? LogboSerialRewardMasterRecord.Empty)
            .Select(day => RewardModel.Create(day.RewardComIdType, day.RewardComId, day.RewardComCount))
            .ToArray();
    }
}
