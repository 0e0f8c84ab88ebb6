/*
 * Keeps each player's missions in a MissionLog and answers the calls that claim, change and read
 * them. MissionsOf is the centre: it drops missions of a past period, opens new ones and refreshes
 * mirrored totals, and the other methods call it before they touch a mission. Its dictionary is
 * new at each call, but the missions in it are the log's own objects. Writing to a mission
 * therefore changes the log, while adding or removing one must be done on the log itself.
 */
using PBAApiMissionRandomChange;
using PBAApiMissionRead;
using PBAApiMissionRewardGet;
using PBAApiPlayerAssetsUpdate;
using PBCommonMission;

namespace Tempolane.StandIn;

/// <summary>Opens, renews, changes and pays the missions of both mission tables.</summary>
public sealed partial class MissionEndpoints : EndpointGroup
{
    private Dictionary<int, MissionRule> Records => Tables.Cached(() => MissionRule.ReadAll(Tables));

    public PBAApiMissionRewardGetResp Claim(ServerPlayer player, PBAApiMissionRewardGetReq request)
    {
        var response = new PBAApiMissionRewardGetResp();
        var missions = MissionsOf(player);
        // Gives one result per requested id, in the same order. An id that isn't open counts as
        // not cleared, and one sent twice is paid once, because the second pass finds it in the
        // state RewardGet.
        foreach (var id in request.MissionKeyInfoList.Select(key => key.MissionInfoId))
        {
            var state = missions.GetValueOrDefault(id)?.MissionState;
            if (state != MissionState.Clear)
            {
                response.MissionRewardGetResultList.Add(state == MissionState.RewardGet ? MissionRewardGetResult.ErrDistributed : MissionRewardGetResult.ErrNotClear);
                continue;
            }

            var record = Records[id];
            missions[id].MissionState = MissionState.RewardGet;
            response.MissionRewardGetResultList.Add(MissionRewardGetResult.Success);
            response.RewardCOList.Add(record.Rewards.Select(player.Grant));
            if (record.MissionType == MissionType.Loop)
            {
                // With its entry gone, a loop mission is opened again by the next MissionsOf, with
                // a count of 0.
                player.State<MissionLog>().Missions.Remove(id);
            }
        }

        // Compared by reference, because a reopened loop mission has the same id as the old one.
        // The second MissionsOf call also opens missions that waited for one of these claims.
        var before = missions.Values.ToHashSet(ReferenceEqualityComparer.Instance);
        response.NewOpenMissionInfoList.Add(MissionsOf(player).Values.Where(mission => !before.Contains(mission)));
        return response;
    }

    public PBAApiMissionRandomChangeResp Change(ServerPlayer player, PBAApiMissionRandomChangeReq request)
    {
        // MissionsOf has to run before Changes is checked, since it sets the number back to 0 on a
        // new day.
        var (missions, log, id) = (MissionsOf(player), player.State<MissionLog>(), request.MissionKeyInfo?.MissionInfoId ?? 0);
        if (missions.GetValueOrDefault(id)?.MissionState != MissionState.Counting || Records[id].MissionType != MissionType.RandDaily)
        {
            return new() { MissionRandomChangeResult = MissionRandomChangeResult.ErrNotRandom };
        }

        if (log.Changes >= Tables.Int("MISSION_DAY_CHANGE_COUNT"))
        {
            return new() { MissionRandomChangeResult = MissionRandomChangeResult.ErrChangeCount };
        }

        // Both steps must come before the next MissionsOf: the higher number selects another
        // random mission, and the removal takes the old one off the list. Progress on the old one
        // is lost.
        log.Changes++;
        log.Missions.Remove(id);
        return new() { MissionRandomChangeResult = MissionRandomChangeResult.Success, MissionInfo = MissionsOf(player)[RandomMissionOf(log)], MissionChangeInfo = ChangesOf(log) };
    }

    public PBAApiMissionReadResp Read(ServerPlayer player, PBAApiMissionReadReq request)
    {
        // Unknown ids give null, which OfType drops, so they are skipped without an error.
        foreach (var mission in request.MissionKeyInfoList.Select(key => MissionsOf(player).GetValueOrDefault(key.MissionInfoId)).OfType<MissionInfo>())
        {
            mission.NewActiveFlg = mission.ClearNoticeFlg = false;
        }

        return new() { MissionReadResult = MissionReadResult.Success };
    }

    /// <summary>The player's open missions by id, brought up to date.</summary>
    public Dictionary<int, MissionInfo> MissionsOf(ServerPlayer player)
    {
        var log = player.State<MissionLog>();
        var today = LoginEndpoints.DayOf(Now);
        // Must come before the loop, because the choice of the random mission depends on both
        // values.
        if (log.Day != today)
        {
            (log.Day, log.Changes) = (today, 0);
        }

        foreach (var (id, record) in Records)
        {
            // A deadline that differs from the present one means that the period is over. A daily
            // mission's deadline moves at midnight, so yesterday's entry goes, paid or not, and
            // can open anew right below. Missions without a deadline have 0 on both sides and
            // stay.
            if (log.Missions.TryGetValue(id, out var old) && old.ClearLimitDt != DeadlineOf(record))
            {
                log.Missions.Remove(id);
            }

            if (!log.Missions.ContainsKey(id) && IsOpenFor(player, log, record))
            {
                log.Missions[id] = new() { MissionInfoId = id, MissionState = MissionState.Counting, NewActiveFlg = true, ClearLimitDt = DeadlineOf(record) };
            }

            // Runs after the opening, so a new mission for player level 10 is cleared at once for
            // a player of level 12.
            if (log.Missions.TryGetValue(id, out var mission) && TotalOf(player, record) is { } total)
            {
                SetCount(mission, total);
            }
        }

        // A row that is gone may come back.
        return log.Missions.Where(mission => Records.ContainsKey(mission.Key)).ToDictionary();
    }

    protected internal override void OnAssetsUpdate(ServerPlayer player, PBAApiPlayerAssetsUpdateResp response, Func<ReqPlayerAssetsUpdateType, bool> wants)
    {
        if (wants(ReqPlayerAssetsUpdateType.Mission))
        {
            response.PlayerMissionInfo = new() { PlayerId = player.Id, MissionInfoList = { MissionsOf(player).Values }, MissionChangeInfoList = { ChangesOf(player.State<MissionLog>()) } };
        }
    }

    private MissionChangeInfo ChangesOf(MissionLog log) => new() { MissionType = MissionType.RandDaily, TodayChageCount = log.Changes, TodayChageCountDt = Now };

    /// <summary>The random missions take turns, by day and with each change.</summary>
    private int RandomMissionOf(MissionLog log)
    {
        // Sorted by id so that the turn doesn't depend on the order of the table. With ids 11, 12
        // and 13 on day 100, 100 % 3 = 1 gives 12, and after one change 101 % 3 = 2 gives 13.
        var ids = Records.Values.Where(record => record.MissionType == MissionType.RandDaily).Select(record => record.MissionInfoId).Order().ToList();
        return ids[(int)((log.Day + log.Changes) % ids.Count)];
    }

    /// <summary>
    /// Decides only about opening; a mission already in the log isn't checked again. A mission that
    /// follows another waits until that one's reward is claimed, not just until it is cleared.
    /// </summary>
    private bool IsOpenFor(ServerPlayer player, MissionLog log, MissionRule record) =>
        Tables.IsOpen(record.DatetimeInfoId, Now)
        && (record.MissionType != MissionType.RandDaily || record.MissionInfoId == RandomMissionOf(log))
        && record.MissionOpenCond switch
        {
            MissionOpenCond.MissionClear => log.Missions.GetValueOrDefault((int)record.MissionOpenValue)?.MissionState == MissionState.RewardGet,
            MissionOpenCond.PlayerLevel => player.Level >= record.MissionOpenValue,
            _ => true,
        };

    /// <summary>
    /// Adding 3 makes Monday 0 and Sunday 6. On a Thursday the remainder is 3, so three days are
    /// added to Friday's midnight and the deadline is Monday's; on a Sunday nothing is added.
    /// </summary>
    private long DeadlineOf(MissionRule record) => record.MissionType switch
    {
        MissionType.Daily or MissionType.RandDaily or MissionType.EventDays => LoginBonusEndpoints.NextDay(Now),

        // Day 0 was a Thursday, and weeks end with Sunday.
        MissionType.Weekly => LoginBonusEndpoints.NextDay(Now) + (6 - (LoginEndpoints.DayOf(Now) + 3) % 7) * TimeSpan.SecondsPerDay,
        _ => 0,
    };

    [Kept("missionLog")]
    private sealed class MissionLog
    {
        /// <summary>
        /// By mission id, also for rows that the tables lack at present; MissionsOf filters those
        /// out.
        /// </summary>
        public Dictionary<int, MissionInfo> Missions { get; } = [];

        public long Day { get; set; }

        /// <summary>
        /// Random missions changed on Day.
        /// </summary>
        public int Changes { get; set; }
    }
}
