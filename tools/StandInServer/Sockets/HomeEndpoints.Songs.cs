/*
 * Leads a private room from song proposals to a live. The state lies in the Team (IsConfirming,
 * PrepareUntil) and in each member's Status and Song. Requests change that state, and
 * AdvanceSongChoice decides whether the next phase is due: it asks the leader once all have a
 * song, and hands the room to matching once all are prepared or time is up. It also runs from
 * Advance, so the deadline works without a request.
 */
using HSTnHomeBack;
using HSTnSongLivePrep;
using HSTnSongPrep;
using HSTnSongPrepCancel;
using HSTnSongSelect;
using HSTnSongSelectConfirm;
using PBCommonTeam;

namespace Tempolane.StandIn;

// A private room's way to a live: everybody proposes a song, the leader confirms, one song is drawn, everybody prepares.
public sealed partial class HomeEndpoints
{
    private const int RouletteSeconds = 12;
    /// <summary>
    /// Used for groups and private rooms alike. A private room gets the roulette time on top:
    /// confirmed at 1000, its limit is 1042.
    /// </summary>
    private const int PrepareSeconds = 30;

    public void BeginChoosing(Connection connection, HSWSTnSongPrepReq report) =>
        SetStatus(connection, TeamPlayerStatus.SongPrep)?.Push(new HSWSTnSongPrepPush
        {
            TeamId = report.ReqHeader.TeamId,
            PlayerId = connection.Player.Id,
            TeamPlayerStatus = TeamPlayerStatus.SongPrep,
        });

    /// <summary>
    /// Resets the status but not member.Song, so an earlier proposal still counts when
    /// AdvanceSongChoice looks for one from all members.
    /// </summary>
    public void StopChoosing(Connection connection, HSWSTnSongPrepCancelReq report) =>
        SetStatus(connection, TeamPlayerStatus.Normal)?.Push(new HSWSTnSongPrepCancelPush { TeamId = report.ReqHeader.TeamId, PlayerId = connection.Player.Id });

    public HSWSTnSongSelectResp Choose(Connection connection, HSWSTnSongSelectReq request)
    {
        if (MemberOf(connection) is not { Team: { IsPrivate: true, PrepareUntil: null } team } member)
        {
            return new() { TnSongSelectResult = TnSongSelectResult.ErrInvalid };
        }

        var (songId, vocal) = request.IsAutoSong ? member.Player.DrawVocal() : (request.SongInfoId, request.VocalIndex);
        // A drawn vocal passes through the same ownership check as a chosen one.
        if (!member.Player.Vocals.Contains((songId, vocal)))
        {
            return new() { TnSongSelectResult = TnSongSelectResult.ErrSongNoOpen };
        }

        member.Status = TeamPlayerStatus.SongSelect;
        // The proposal is stored as the very message that is pushed, because Enter replays it to
        // whoever comes later. Status has to be set first, as the message copies it.
        member.Song = new() { TeamId = team.Id, PlayerId = member.Player.Id, SongInfoId = songId, VocalIndex = vocal, IsAutoSong = request.IsAutoSong, TeamPlayerStatus = member.Status };
        team.Push(member.Song);
        AdvanceSongChoice(team);
        return new() { TnSongSelectResult = TnSongSelectResult.Success };
    }

    public HSWSTnSongSelectConfirmResp Confirm(Connection connection, HSWSTnSongSelectConfirmReq request)
    {
        if (MemberOf(connection) is not { IsLeader: true, Team: var team } leader)
        {
            return new() { TnSongSelectConfirmResult = TnSongSelectConfirmResult.ErrNoLeader };
        }

        if (!team.IsConfirming)
        {
            // Somebody has come in the meantime.
            return new();
        }

        team.IsConfirming = false;
        // Clearing the leader's song is what ends the question: with all songs still in place, the
        // next tick would ask again. The others keep theirs, so a new proposal by the leader is
        // enough to be asked once more.
        if (!request.IsConfirmOk)
        {
            (leader.Status, leader.Song) = (TeamPlayerStatus.Normal, null);
        }

        team.Push(new HSWSTnSongSelectConfirmPush { TeamId = team.Id, PlayerId = leader.Player.Id, TeamPlayerStatus = leader.Status, IsConfirmOk = request.IsConfirmOk });
        if (request.IsConfirmOk)
        {
            // Song cannot be null here: IsConfirming is set when all members have one, and Enter
            // clears it for a newcomer. The draw is by member, so a song proposed by two of three
            // has two chances in three.
            var drawn = team.Members[Server.Random.Next(team.Members.Count)].Song!;
            // From here on Choose refuses new proposals and Enter answers ErrLiveSpan.
            team.PrepareUntil = Now + RouletteSeconds + PrepareSeconds;
            team.Push(new HSWSTnSongSelectFinishPush
            {
                TeamId = team.Id,
                SongInfoId = drawn.SongInfoId,
                VocalIndex = drawn.VocalIndex,
                SongLivePrepLimitDt = team.PrepareUntil.Value,
            });
        }

        return new() { TnSongSelectConfirmResult = TnSongSelectConfirmResult.Success };
    }

    public void Prepared(Connection connection, HSWSTnSongLivePrepReq report)
    {
        if (MemberOf(connection) is { Team: { PrepareUntil: not null } team } member)
        {
            member.Status = TeamPlayerStatus.SongLivePrep;
            team.Push(new HSWSTnSongLivePrepPush { TeamId = team.Id, PlayerId = member.Player.Id, TeamPlayerStatus = member.Status });
            AdvanceSongChoice(team);
        }
    }

    public void BackHome(Connection connection, HSWSTnHomeBackReq report) =>
        SetStatus(connection, TeamPlayerStatus.Normal)?.Push(new HSWSTnHomeBackPush { TeamId = report.ReqHeader.TeamId, PlayerId = connection.Player.Id, FavoInfo = connection.Player.Favo });

    /// <summary>Returns the member's room, if there is one.</summary>
    private Team? SetStatus(Connection connection, TeamPlayerStatus status)
    {
        // Reports can arrive from a connection that has no room; then nothing is set and null
        // tells the caller to push nothing.
        var member = MemberOf(connection);
        member?.Status = status;
        return member?.Team;
    }

    private void AdvanceSongChoice(Team team)
    {
        // TrueForAll is true for an empty list, so without the count a room that nobody has
        // entered yet would start a confirmation.
        if (team is { PrepareUntil: null, IsConfirming: false, Members.Count: > 0 } && team.Members.TrueForAll(member => member.Song != null))
        {
            team.IsConfirming = true;
            team.Push(new HSWSTnSongSelectConfirmStartPush { TeamId = team.Id });
        }
        else if (team.PrepareUntil is { } limit && (Now > limit || team.Members.TrueForAll(member => member.Status == TeamPlayerStatus.SongLivePrep)))
        {
            // Deadline and songs must both go. A remaining deadline would launch the room again on
            // the next tick, and remaining songs would start a new confirmation.
            team.PrepareUntil = null;
            team.Members.ForEach(member => (member.Status, member.Song) = (TeamPlayerStatus.Live, null));
            var liveGroupId = Server.Group<MatchingEndpoints>().Expect(team.Members.Select(member => member.Player.Id));
            team.Push(new HSWSTnSongLivePrepFinishPush { TeamId = team.Id, LiveGroupId = liveGroupId });
        }
    }
}
