using PBCommonMission;
using Tempolane.Engine;

namespace Vay;

/// <summary>What both kinds of mission have in common: a task, how far the player has come with it, and its reward.</summary>
public abstract partial class MissionBase<TModel> : ICachedModel<int>
    where TModel : MissionBase<TModel>, new()
{
    /// <summary>When the missions were last heard of, in Unix seconds.</summary>
    public static long LastUpdateTime { get; private set; }

    /// <summary>The server's clock may be behind: asked any earlier, it would still give the old missions.</summary>
    private const int ExpiryGraceSeconds = 5;

    static MissionBase() => Statics.OnReset(() => LastUpdateTime = 0);

    /// <summary>Place of the mission among those that the server gave more than once.</summary>
    public long SubId { get; set; }
    public long ClearLimitDate { get; set; }
    public MissionState State { get; set; }
    public long Count { get; set; }

    /// <summary>Cleared, and nobody has told the player yet.</summary>
    public bool IsClearNotice { get; set; }
    public bool IsNew { get; set; }

    public RewardModel Reward { get; private set; } = RewardModel.Empty;
    public BannerModel? Banner { get; private set; }
    public DatetimeInfoMasterRecord Period { get; private set; } = DatetimeInfoMasterRecord.Empty;

    public MissionType MissionType => Record.MissionType;
    public string TitleTextId => Record.TitleTextId;
    public string DescTextId => Record.DescTextId;
    public long TaskValue1 => Record.TaskValue1;
    public long TaskValue2 => Record.TaskValue2;
    public long TaskValue3 => Record.TaskValue3;

    /// <summary>The count at which the mission is cleared.</summary>
    public long ClearCount => Record.TaskClearValue;
    public bool IsViewCount => Record.IsViewCount;
    public int ViewGroup => Record.ViewGroup;
    public int ViewOrder => Record.ViewOrder;
    public bool IsEmpty => Record.MissionInfoId == 0;

    public bool IsCleared => State == MissionState.Clear;
    public bool IsReceived => State == MissionState.RewardGet;
    public bool IsRandom => MissionType == MissionType.RandDaily;
    public bool IsPrime => CheckIsPrime();
    public bool IsBanner => Record.BannerInfoId > 0;

    /// <summary>The server refuses to change the mission or to pay for it. Lists show it until it <see cref="IsExpired"/>.</summary>
    public bool IsOver => ClearLimitDate != 0 && ServerDateTime.UtcNowSeconds >= ClearLimitDate;

    /// <summary>The server has taken the mission away or replaced it by today's, or its event is over. A reward can still be received then.</summary>
    public bool IsExpired => (ClearLimitDate != 0 && ServerDateTime.UtcNowSeconds > ClearLimitDate + ExpiryGraceSeconds)
        || (MissionType == MissionType.Event && !IsCleared && !IsInPeriod);
    public bool IsInPeriod => TimeUtils.CheckPeriod(Period.StartDt, Period.EndDt);

    /// <summary>Whether lists show the mission. A secret one appears with its reward.</summary>
    public bool IsView => CheckIsView();

    public bool CheckIsPrime() => Record.MissionTask == MissionTask.LiveBpFullCountPrime;

    public bool CheckIsView() => Record.MissionViewType switch
    {
        MissionViewType.Open => State != MissionState.Inactive,
        MissionViewType.Secret => IsReceived,
        MissionViewType.Inactive => true,
        _ => false,
    };

    /// <summary>The mission in the form of the older table, whatever its own is.</summary>
    protected MissionInfoMasterRecord Record { get; private set; } = MissionInfoMasterRecord.Empty;

    public static TModel Get(int id) => Key1ModelCache<TModel>.Get(id);

    /// <summary>The missions that somebody has asked for so far, themselves and not a copy.</summary>
    public static Dictionary<int, TModel> GetAll() => Key1ModelCache<TModel>.Cache;

    public static void SetCurrentUpdateTime() => LastUpdateTime = ServerDateTime.UtcNowSeconds;

    /// <summary>Some mission counts this very task now.</summary>
    public static bool CheckCountingTask(MissionTask task, int value1, int value2, int value3) => GetAll().Values.Any(mission
        => mission.State == MissionState.Counting && mission.Record.MissionTask == task
            && mission.TaskValue1 == value1 && mission.TaskValue2 == value2 && mission.TaskValue3 == value3);

    public static void TranslateReceived(IEnumerable<MissionKeyInfo> received)
    {
        foreach (var key in received)
        {
            Get(key.MissionInfoId).State = MissionState.RewardGet;
        }
    }

    public static void DebugLog()
    {
    }

    public abstract void SetId(int id);

    /// <summary>The player has seen what is new.</summary>
    public void DownNewFlag() => IsClearNotice = IsNew = false;

    public bool IsLimitedTime() => TimeUtils.IsValid(Period.EndDt) && Period.EndDt != DatetimeInfoMasterRecord.NoEndDateTime;

    protected static bool IsEventOver(MissionType type, int datetimeInfoId) => type == MissionType.Event && !TimeUtils.CheckPeriod(
        MasterManager.DatetimeInfoMaster.GetStartDate(datetimeInfoId), MasterManager.DatetimeInfoMaster.GetEndDate(datetimeInfoId));

    protected void SetRecord(MissionInfoMasterRecord record)
    {
        Record = record;
        Reward = RewardModel.Create(record.RewardComIdType, record.RewardComId, record.RewardComCount);
        Banner = IsBanner ? BannerModel.Get(record.BannerInfoId) : null;
        Period = MasterManager.DatetimeInfoMaster.Records.GetValueOrDefault(record.DatetimeInfoId, DatetimeInfoMasterRecord.Empty);
    }

    protected void SetServerData(MissionInfo info)
    {
        SubId = info.MissionSubId;
        ClearLimitDate = info.ClearLimitDt;
        State = info.MissionState;
        Count = info.MissionCount;
        IsClearNotice = info.ClearNoticeFlg;
        IsNew = info.NewActiveFlg;
    }
}
