/*
 * Pays four kinds of login bonus when the game asks for its assets on a day not yet paid: a daily
 * one with a choice of reward, serial runs, single or repeating ones, and one for Prime players.
 * OnAssetsUpdate drives it and marks the day, then Daily, Serial and Singles walk their tables,
 * send the rewards to the present box and describe them in the response. Between days the Bonuses
 * state remembers how far each bonus has got. Reserve changes the reward that Daily will send at
 * the next payment.
 */
using PBAApiLogboReserveReg;
using PBAApiPlayerAssetsUpdate;
using PBCommonLogbo;
using PBCommonObject;
using Vay;

namespace Tempolane.StandIn;

/// <summary>Sends the login bonuses to the present box, once a day, and keeps the choice of tomorrow's.</summary>
public sealed class LoginBonusEndpoints : EndpointGroup
{
    private const int PrimeMoney = 50;

    /// <summary>
    /// Stores the choice only if it names the day that Daily put down as next; any refusal leaves
    /// the earlier choice in place.
    /// </summary>
    public PBAApiLogboReserveRegResp Reserve(ServerPlayer player, PBAApiLogboReserveRegReq request)
    {
        var reservation = player.State<Bonuses>().Reservations.GetValueOrDefault(request.LogboReserveInfoId);
        // The order of the arms matters. The first also catches a missing reservation, because
        // null differs from the requested day, so Success guarantees that there is one to write
        // to. The second must come before the arm that accepts Prime.
        var result = request.ReserveRewardNo switch
        {
            _ when reservation?.ReserveDay != request.ReserveDay => LogboReserveRegResult.ErrLogboNoreceive,
            LogboReserveRewardNo.Prime when player.PrimeEndAt <= Now => LogboReserveRegResult.ErrNoPrime,
            LogboReserveRewardNo._1 or LogboReserveRewardNo._2 or LogboReserveRewardNo.Prime => LogboReserveRegResult.Success,
            _ => LogboReserveRegResult.ErrInvalid,
        };
        if (result == LogboReserveRegResult.Success)
        {
            reservation!.ReserveRewardNo = request.ReserveRewardNo;
        }

        return new() { LogboReserveRegResult = result };
    }

    /// <summary>
    /// The next midnight in the game's time zone, as Unix seconds. At 23:00 local time the
    /// remainder is 82800, so 3600 seconds are added; exactly at midnight the result is a full day
    /// later.
    /// </summary>
    internal static long NextDay(long now) => now + TimeSpan.SecondsPerDay - (now + ServerDateTime.AppTimeOffsetSeconds) % TimeSpan.SecondsPerDay;

    /// <summary>
    /// Leaves out choices whose time has run out and days that the table no longer has. Daily still
    /// pays an expired choice, so a player who stayed away keeps their place.
    /// </summary>
    internal IEnumerable<LogboReservePresentBoxInfo> Reservations(ServerPlayer player) => player.State<Bonuses>().Reservations.Values.Where(known => known.ReserveLimitDt > Now && IsKnown(known));

    internal PrimeLogboReward? PrimeBonus(ServerPlayer player) =>
        player.PrimeEndAt > Now ? new() { RewardCO = PresentBox.Reward(ComIdType.MoneyFree, 0, PrimeMoney), PrimeNextLogboDt = NextDay(Now) } : null;

    protected internal override void OnAssetsUpdate(ServerPlayer player, PBAApiPlayerAssetsUpdateResp response, Func<ReqPlayerAssetsUpdateType, bool> wants)
    {
        var (state, today) = (player.State<Bonuses>(), LoginEndpoints.DayOf(Now));
        // The wish is checked first, so that a request without login bonuses doesn't use up the
        // day. Any different day counts as new, also an earlier one after the clock went back.
        if (!wants(ReqPlayerAssetsUpdateType.LoginBoune) || state.LastDay == today)
        {
            return;
        }

        // Must be read before LastDay is overwritten. It is 0 at the very first login, and 1 when
        // the player was here yesterday.
        var daysAway = today - (state.LastDay ?? today);
        state.LastDay = today;
        // The three methods are lazy iterators, and adding them to the lists runs them. Without
        // that no present would be sent and no progress stored.
        response.LogboRewardInfo = new()
        {
            LogboReserveRewardList = { Daily(player, state) },
            LogboSerialRewardList = { Serial(player, state, daysAway) },
            LogboRewardList = { Singles(player, state, today) },
        };
        if (PrimeBonus(player) is { } prime)
        {
            player.State<PresentBox>().Add(prime.RewardCO, "Prime bonus", Now);
            response.PrimeLogboRewardInfo = new() { PrimeLogboReward = prime };
        }
    }

    /// <summary>The tables may have got fewer days since it was made.</summary>
    private bool IsKnown(LogboReservePresentBoxInfo reservation) =>
        Tables.Get<LogboReserveRewardMaster>().Records.GetValueOrDefault(reservation.LogboReserveInfoId)?.ContainsKey(reservation.ReserveDay) == true;

    /// <summary>
    /// Sends the reward of the reserved day, or of day 1 without a usable reservation, and reserves
    /// the following day.
    /// </summary>
    private IEnumerable<LogboReserveReward> Daily(ServerPlayer player, Bonuses state)
    {
        foreach (var (id, bonus) in Tables.Get<LogboReserveInfoMaster>().Records.Where(entry => Tables.IsOpen(entry.Value.DatetimeInfoId, Now)))
        {
            if (Tables.Get<LogboReserveRewardMaster>().Records.GetValueOrDefault(id) is not { } days)
            {
                continue;
            }

            var chosen = state.Reservations.GetValueOrDefault(id) is { } reserved && IsKnown(reserved) ? reserved : new() { ReserveDay = 1 };
            var day = days[chosen.ReserveDay];
            // A fresh start has no choice set and falls to the last arm, the first reward.
            var reward = chosen.ReserveRewardNo switch
            {
                LogboReserveRewardNo._2 => Send(player, day.RewardComIdType2, day.RewardComId2, day.RewardComCount2, day.RewardRecvLimitDay2),
                LogboReserveRewardNo.Prime => Send(player, day.RewardComIdTypePrime, day.RewardComIdPrime, day.RewardComCountPrime, day.RewardRecvLimitDayPrime),
                _ => Send(player, day.RewardComIdType1, day.RewardComId1, day.RewardComCount1, day.RewardRecvLimitDay1),
            };
            // Goes round after the last day: of 7 days, 3 leads to 4 and 7 leads back to 1. The
            // days must be numbered from 1 without gaps.
            var next = chosen.ReserveDay % days.Count + 1;
            // Replaces the old reservation, so a choice holds for one payment and then returns to
            // the first reward.
            state.Reservations[id] = new() { LogboReserveInfoId = id, ReserveDay = next, ReserveRewardNo = LogboReserveRewardNo._1, ReserveLimitDt = NextDay(Now) };
            yield return new() { LogboReserveInfoId = id, RewardCO = reward, ReserveDay = next, ReserveRewardNo = (int)LogboReserveRewardNo._1 };
        }
    }

    private IEnumerable<LogboSerialReward> Serial(ServerPlayer player, Bonuses state, long daysAway)
    {
        foreach (var (id, bonus) in Tables.Get<LogboSerialInfoMaster>().Records.Where(entry => Tables.IsOpen(entry.Value.DatetimeInfoId, Now)))
        {
            // A comeback run starts over after each long enough absence: with a value of 7, last
            // seen on day 100 and back on day 107. Other runs start once, since their entry in
            // Runs stays after the last day.
            var starts = bonus.LogboSerialType == LogboSerialType.Comeback ? daysAway >= bonus.LogboSerialValue : !state.Runs.ContainsKey(id);
            if (starts)
            {
                state.Runs[id] = (0, Now);
            }

            // Day is the last one received, so the next is looked up, and a run ends when the
            // table has no further row. An OpenDay of 0 sets no time limit; otherwise it counts
            // whole days from the start of the run.
            if (state.Runs.TryGetValue(id, out var run) && (bonus.OpenDay == 0 || Now < run.FirstAt + bonus.OpenDay * TimeSpan.SecondsPerDay)
                && Tables.Get<LogboSerialRewardMaster>().GetRecord(id, run.Day + 1) is { } day)
            {
                state.Runs[id] = (day.SerialDay, run.FirstAt);
                var reward = Send(player, day.RewardComIdType, day.RewardComId, day.RewardComCount, day.RewardRecvLimitDay);
                yield return new() { LogboSerialInfoId = id, RewardCO = reward, SerialDay = day.SerialDay, FirstReceiptDt = run.FirstAt };
            }
        }
    }

    private IEnumerable<LogboReward> Singles(ServerPlayer player, Bonuses state, long today)
    {
        foreach (var (id, bonus) in Tables.Get<LogboInfoMaster>().Records.Where(entry => Tables.IsOpen(entry.Value.DatetimeInfoId, Now)))
        {
            long? last = state.SingleDays.TryGetValue(id, out var day) ? day : null;
            if (last == null && bonus.RepeatDays > 0)
            {
                // The first days belong to the other bonuses.
                state.SingleDays[id] = today;
                continue;
            }

            // Without RepeatDays the bonus is paid once. With 7, a bonus first seen on day 100 is
            // due from day 107; the absolute difference also makes it due when the clock went back
            // that far.
            var isDue = last == null || (bonus.RepeatDays > 0 && Math.Abs(today - last.Value) >= bonus.RepeatDays);
            // A player without Prime isn't marked as paid, so the bonus stays due until they have
            // it.
            if (isDue && (bonus.LogboTargetType != LogboTargetType.Prime || player.PrimeEndAt > Now))
            {
                state.SingleDays[id] = today;
                yield return new() { LogboInfoId = id, RewardCO = Send(player, bonus.RewardComIdType, bonus.RewardComId, bonus.RewardComCount, bonus.RewardRecvLimitDay) };
            }
        }
    }

    private CommonObject Send(ServerPlayer player, ComIdType type, int id, int count, int days) =>
        player.State<PresentBox>().Add(PresentBox.Reward(type, id, count), "Login bonus", Now, days);

    [Kept("bonuses")]
    private sealed class Bonuses
    {
        public long? LastDay { get; set; }

        /// <summary>
        /// By bonus id, the day to be paid next and the reward chosen for it.
        /// </summary>
        public Dictionary<int, LogboReservePresentBoxInfo> Reservations { get; } = [];

        /// <summary>
        /// By bonus id, the last day received, 0 before the first, and the Unix time at which the
        /// run began.
        /// </summary>
        public Dictionary<int, (int Day, long FirstAt)> Runs { get; } = [];

        /// <summary>
        /// By bonus id, the day number of the last payment, or of the first sight for a repeating
        /// bonus.
        /// </summary>
        public Dictionary<int, long> SingleDays { get; } = [];
    }
}
