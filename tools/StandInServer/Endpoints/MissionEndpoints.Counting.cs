/*
 * Moves mission counts forward after lives, card level-ups and reports from the game itself. Each
 * source hands Advance a function from the old count to the new one; Advance applies it to the
 * running missions and returns copies of those that grew. Tasks that mirror a total, such as the
 * player's level, go another way: MissionsOf reads them through TotalOf. Both ways end in
 * SetCount, which decides when a mission is cleared.
 */
using Google.Protobuf;
using PBAApiCardLevelUp;
using PBAApiMissionCountUpdate;
using PBCommon;
using PBCommonMission;
using Vay;

namespace Tempolane.StandIn;

// What makes missions advance.
public sealed partial class MissionEndpoints
{
    /// <summary>Starts with what the made-up players have played, so that the home's gauge is not empty.</summary>
    [Kept("livesOfAllPlayers")] private long _livesOfAllPlayers = 1200;

    /// <summary>
    /// Takes reports only for tasks that CheckIsCountClient accepts. A mission advances if both its
    /// task and its first value match the request; the others get their old count back and so
    /// remain unchanged.
    /// </summary>
    public PBAApiMissionCountUpdateResp CountUpdate(ServerPlayer player, PBAApiMissionCountUpdateReq request) => ZRNMissionCountUp.CheckIsCountClient(request.MissionTask)
        ? new()
        {
            MissionCountUpdateResult = MissionCountUpdateResult.Success,
            MissionInfoList = { Advance(player, (record, count) => record.MissionTask == request.MissionTask && record.TaskValue1 == request.TaskValue1 ? count + request.UpdateMissionCount : count) },
        }

        : new() { MissionCountUpdateResult = MissionCountUpdateResult.ErrTask };

    /// <summary>Counts a finished live, alone or in a room, and returns the missions that changed.</summary>
    internal List<MissionInfo> Count(ServerPlayer player, PlayedLive live)
    {
        // Raised before Advance, whose call of MissionsOf copies the new total into the missions
        // that mirror it.
        _livesOfAllPlayers++;
        var isFullCombo = live.FullComboState != FullComboState.None;
        // For song tasks TaskValue1 is the song's id, so the true arms need a match. The full
        // combo condition covers both patterns of its arm. A best combo is kept rather than added:
        // 150 after 200 leaves 200, while the combo total grows by each live. The start time is
        // passed on so that a mission which closed during the live still counts it.
        return Advance(player, (record, count) => (record.MissionTask, IsItsSong: record.TaskValue1 == live.SongId) switch
        {
            (MissionTask.LiveCount, _) or (MissionTask.LiveSongCount, true) => count + 1,
            (MissionTask.LiveFullComboCount, _) or (MissionTask.LiveFullComboCountSong, true) when isFullCombo => count + 1,
            (MissionTask.LiveScoreRank, true) when live.ScoreRankId >= record.TaskValue2 => count + 1,
            (MissionTask.HeroLiveCount, _) when Tables.Get<SongStageMaster>().Records[live.SongId].Places.Any(place => place.HeroInfoId == record.TaskValue1) => count + 1,
            (MissionTask.LiveMaxComboCount, _) => Math.Max(count, live.MaxCombo),
            (MissionTask.LiveComboCountTotal, _) => count + live.ComboTotal,
            (MissionTask.BpUse, _) => count + live.BoostPoints,
            _ => count,
        }, live.BeganAt);
    }

    /// <summary>
    /// Reads the score rank and the boost points from the result, so both must be filled in before
    /// this runs.
    /// </summary>
    protected internal override void OnLiveFinished(FinishedLive live) => live.Result.MissionInfoList.Add(Count(
        live.Player, new(live.Room.SongId, live.Score.FullComboState, live.Score.MaxCombo, live.Score.ComboCountTotal, live.Result.UseBoostPoint, live.Result.ScoreRankId, live.Room.CreatedAt)));

    protected internal override void OnHandled(ServerPlayer player, IMessage request, IMessage response)
    {
        // One successful request counts once, however many levels it brought.
        if (response is PBAApiCardLevelUpResp { CardLevelUpResult: CardLevelUpResult.Success })
        {
            Advance(player, (record, count) => record.MissionTask == MissionTask.CardLevelUpCount ? count + 1 : count);
        }
    }

    /// <summary>The count of a task that mirrors a total; null for tasks that count deeds.</summary>
    private long? TotalOf(ServerPlayer player, MissionRule record) => record.MissionTask switch
    {
        MissionTask.PlayerLevel => player.Level,
        MissionTask.TotalLoginCount => player.Logins.TotalLoginCount,
        MissionTask.Follow => player.Follows.Count,
        MissionTask.AllPlayerLiveCount => _livesOfAllPlayers,
        _ => null,
    };

    /// <summary>Gives each mission that runs at this time, now unless told, its new count, and returns those that changed.</summary>
    private List<MissionInfo> Advance(ServerPlayer player, Func<MissionRule, long, long> next, long? time = null)
    {
        // MissionsOf runs first, so missions that have just opened are counted too. A closed
        // mission stays in the log, which is why the opening time is checked here again.
        var changed = new List<MissionInfo>();
        foreach (var (id, mission) in MissionsOf(player).Where(entry => entry.Value.MissionState == MissionState.Counting && Tables.IsOpen(Records[entry.Key].DatetimeInfoId, time ?? Now)))
        {
            var count = next(Records[id], mission.MissionCount);
            // A lower or equal count is ignored, so this path can't take progress away.
            if (count > mission.MissionCount)
            {
                SetCount(mission, count);
                // The copy keeps the returned state apart from later changes to the player's own
                // mission.
                changed.Add(mission.Clone());
            }
        }

        return changed;
    }

    /// <summary>
    /// Also called with totals for missions that are already cleared or paid. Their count is
    /// updated, but the check for Counting keeps them from becoming claimable again. With a clear
    /// value of 10, the step from 9 to 10 clears the mission.
    /// </summary>
    private void SetCount(MissionInfo mission, long count)
    {
        mission.MissionCount = count;
        if (mission.MissionState == MissionState.Counting && count >= Records[mission.MissionInfoId].TaskClearValue)
        {
            (mission.MissionState, mission.ClearNoticeFlg) = (MissionState.Clear, true);
        }
    }

    /// <summary>
    /// What Count needs to know of a live; BeganAt is the Unix time that picks the open missions.
    /// </summary>
    internal readonly record struct PlayedLive(int SongId, FullComboState FullComboState, long MaxCombo, long ComboTotal, int BoostPoints, int ScoreRankId, long BeganAt);
}
