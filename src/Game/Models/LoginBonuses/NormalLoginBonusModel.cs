/*
 * Holds, for each reserve id, the present that came today and the three to choose from for another
 * day. Two server messages fill the cached model: the login reward also marks it to be shown,
 * while the present box only brings the choice and its deadline. Both set the day first and then
 * call Refresh, which looks the presents up in the master data. ChangeReserveNo changes the choice
 * locally at once, sends it, and takes it back if the server declines.
 */
using PBAApiLogboReserveReg;
using PBCommonLogbo;
using Tempolane.Engine;
using Vay.Network;

namespace Vay;

/// <summary>A daily present that the player chooses a day ahead.</summary>
public sealed class NormalLoginBonusModel : LoginBonusModel, ICachedModel<int>
{
    private static NormalLoginBonusModel? _empty;

    public static NormalLoginBonusModel Empty => _empty ??= new NormalLoginBonusModel();

    public override LoginBonusType Type => LoginBonusType.Normal;
    public int Id { get; private set; }
    public bool IsEmpty => Id == 0;

    /// <summary>The day for which there is a choice.</summary>
    public int ReserveDay { get; private set; }

    /// <summary>What was chosen, a <see cref="LogboReserveRewardNo"/> as a number.</summary>
    public int ReserveNo { get; private set; }

    /// <summary>The choice: a first and a second present, and one for prime members.</summary>
    public RewardModel[] ReserveRewards { get; private set; } = [];
    public DateTimeOffset ReserveLimit { get; private set; }

    public static NormalLoginBonusModel Get(int logboReserveInfoId) => Key1ModelCache<NormalLoginBonusModel>.Get(logboReserveInfoId);

    public static List<NormalLoginBonusModel> GetList() => [.. Key1ModelCache<NormalLoginBonusModel>.Cache.Values];

    /// <summary>Today's present has come, and with it the choice for another day.</summary>
    public static NormalLoginBonusModel TranslateFromServerData(LogboReserveReward info)
    {
        var bonus = Get(info.LogboReserveInfoId);
        bonus.Reward = RewardModel.Create(info.RewardCO);
        bonus.NeedsShow = true;
        (bonus.ReserveDay, bonus.ReserveNo) = (info.ReserveDay, info.ReserveRewardNo);
        // Refresh looks the presents up by ReserveDay, so it must come after the new day is set;
        // before it, the choice would still show the earlier day's presents.
        bonus.Refresh();
        return bonus;
    }

    /// <summary>The choice as the present box knows it.</summary>
    public static NormalLoginBonusModel TranslateFromServerData(LogboReservePresentBoxInfo info)
    {
        var bonus = Get(info.LogboReserveInfoId);
        // This message carries no present for today, so one that has already come is kept and only
        // null is replaced. NeedsShow stays as it was.
        bonus.Reward ??= RewardModel.Empty;
        (bonus.ReserveDay, bonus.ReserveNo) = (info.ReserveDay, (int)info.ReserveRewardNo);
        bonus.ReserveLimit = TimeUtils.GetAppDtoFromUnixTime(info.ReserveLimitDt);
        bonus.Refresh();
        return bonus;
    }

    public void SetId(int logboReserveInfoId) => Id = logboReserveInfoId;

    public void Refresh()
    {
        // A day that the master data lacks gives the empty record, so there are three entries even
        // then: the two ordinary presents at 0 and 1, the prime one at 2.
        var day = MasterManager.LogboReserveRewardMaster.GetRecord(Id, ReserveDay) ?? LogboReserveRewardMasterRecord.Empty;
        ReserveRewards =
        [
            RewardModel.Create(day.RewardComIdType1, day.RewardComId1, day.RewardComCount1),
            RewardModel.Create(day.RewardComIdType2, day.RewardComId2, day.RewardComCount2),
            RewardModel.Create(day.RewardComIdTypePrime, day.RewardComIdPrime, day.RewardComCountPrime),
        ];
    }

    /// <summary>Counts at once; the server is told behind the scenes.</summary>
    public void ChangeReserveNo(int rewardNo)
    {
        if (rewardNo == ReserveNo)
        {
            return;
        }

        ChooseAsync(rewardNo).Forget("Choosing the next present");
    }

    private async Task ChooseAsync(int rewardNo)
    {
        var before = ReserveNo;
        ReserveNo = rewardNo;
        // Taken back only while this choice still stands. If the player goes from 1 to 2 and on to
        // 3 before the answer, a refusal of 2 finds 3 here and leaves it.
        if (!await LogboReserveRegReq(Id, ReserveDay, rewardNo) && ReserveNo == rewardNo)
        {
            ReserveNo = before;
        }
    }

    public async Task<bool> LogboReserveRegReq(int logboReserveInfoId, int reserveDay, int rewardNo)
    {
        var request = new PBAApiLogboReserveRegReq
        {
            LogboReserveInfoId = logboReserveInfoId,
            ReserveDay = reserveDay,
            ReserveRewardNo = (LogboReserveRewardNo)rewardNo,
        };
        var result = await GameHttp.I.Send(request, [(int)LogboReserveRegResult.ErrLimitdtOver]);
        // True only if the request went through and the server's own result is Success as well; a
        // null result gives false.
        return result is { Succeeded: true, Resp.LogboReserveRegResult: LogboReserveRegResult.Success };
    }
}
