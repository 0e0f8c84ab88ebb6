/*
 * Keeps the list of rooms and moves players in and out of them. Create opens a numbered room
 * without members, and Enter then puts players into it, or into a shared room when the number is
 * 0. Leave, a lost connection and a change of rooms all end in Remove, which also clears up groups
 * and leadership. Advance pushes a room's song choice and groups onward, on the tick and after a
 * departure. Other parts of the class reach a caller's room through MemberOf.
 */
using HSHealthCheck;
using HSMemberAdd;
using HSMemberDel;
using HSTeamBreak;
using HSTeamEntry;
using HSTeamLeave;
using PBAApiHomePrep;
using PBAApiTeamCreate;

namespace Tempolane.StandIn;

/// <summary>The home socket: who is in which room.</summary>
public sealed partial class HomeEndpoints : EndpointGroup
{
    private const int SmallestNumber = 10_000;
    private const int LargestNumber = 99_999;

    private readonly List<Team> _teams = [];
    private long _lastTeamId;

    /// <summary>Everybody who is in a room.</summary>
    public IEnumerable<TeamMember> Members => _teams.SelectMany(team => team.Members);

    public PBAApiHomePrepResp Prepare(PBAApiHomePrepReq request) =>
        new() { HomePrepResult = HomePrepResult.Success, HomeServerUrl = Server.SocketAddress(SocketProtocol.Home) };

    public PBAApiTeamCreateResp Create(ServerPlayer player, PBAApiTeamCreateReq request)
    {
        int number;
        do
        {
            // The upper bound of Next is exclusive, hence the + 1. Numbers start at 10,000, which
            // keeps 0 free for shared rooms.
            number = Server.Random.Next(SmallestNumber, LargestNumber + 1);
        }
        while (_teams.Exists(team => team.Number == number));

        return new() { TeamCreateResult = TeamCreateResult.Success, TeamNo = Open(number, player.Id).Number };
    }

    public HSWSHealthCheckResp HealthCheck(HSWSHealthCheckReq request) => new() { HealthCheckResult = HealthCheckResult.Success };

    /// <summary>Entering a room leaves the previous one.</summary>
    public HSWSTeamEntryResp Enter(Connection connection, HSWSTeamEntryReq request)
    {
        // Looked up by player, not by connection, so that a player who returns on a new connection
        // is still taken out of the old room.
        var former = Members.FirstOrDefault(member => member.Player == connection.Player);
        // A full private room is found on purpose, to be answered with ErrMemberFull. A full
        // shared room is skipped, so number 0 leads to one with space or to a new one.
        var team = _teams.Find(team => team.Number == request.TeamNo && (team.IsPrivate || !team.IsFull)) ?? (request.TeamNo == 0 ? Open(0, 0) : null);
        // 100,000 gives ErrTeamNo, while 5,000 passes the range and gives ErrNoExist. Entering
        // one's own private room again is refused here, because the Remove below would break it up
        // if its leader did so.
        var result = request.TeamNo is < 0 or > LargestNumber ? TeamEntryResult.ErrTeamNo
            : team == null ? TeamEntryResult.ErrNoExist
            : team.IsPrivate && team == former?.Team ? TeamEntryResult.ErrTeamNo
            : team.IsFull ? TeamEntryResult.ErrMemberFull
            : team.PrepareUntil != null ? TeamEntryResult.ErrLiveSpan
            : TeamEntryResult.Success;
        if (team == null || result != TeamEntryResult.Success)
        {
            return new() { TeamEntryResult = result };
        }

        // Comes after all checks, so a refused entry leaves the player in the former room.
        Remove(former);

        // Whoever comes has a song to choose before the leader is asked.
        team.IsConfirming = false;
        var member = new TeamMember(team, connection);
        // Pushed before the member is added: newcomers learn of themselves from the player list in
        // the response.
        team.Push(new HSWSMemberAddPush { TeamId = team.Id, AddPBTeamPlayerList = { member.Describe() } });
        team.Members.Add(member);
        // Members without a proposal have a null Song, which OfType leaves out.
        foreach (var song in team.Members.Select(other => other.Song).OfType<IMessage>())
        {
            connection.Push(song);
        }

        return new()
        {
            TeamEntryResult = result,
            TeamId = team.Id,
            TeamNo = team.Number,
            TeamType = team.IsPrivate ? PBCommonTeam.TeamType.Teamno : PBCommonTeam.TeamType.Free,
            PbTeamPlayerList = { team.Members.Select(other => other.Describe()) },
            PbTeamRoomLiveGroupList = { team.Groups.Where(group => group.PrepareUntil == null).Select(group => group.Record) },
        };
    }

    public HSWSTeamLeaveResp Leave(Connection connection, HSWSTeamLeaveReq request)
    {
        Remove(MemberOf(connection));
        return new() { TeamLeaveResult = TeamLeaveResult.Success };
    }

    /// <summary>
    /// Finds nobody if the player has since entered on another connection, so a late close does not
    /// undo that entry.
    /// </summary>
    protected internal override void OnDisconnected(Connection connection) => Remove(MemberOf(connection));

    /// <summary>
    /// Advance must not open or close rooms, since List.ForEach throws when its list is changed.
    /// </summary>
    protected internal override void OnTick() => _teams.ForEach(Advance);

    private Team Open(int number, long leaderId)
    {
        _teams.Add(new Team(++_lastTeamId, number, leaderId));
        return _teams[^1];
    }

    /// <summary>Null for a request that crossed the end of its room.</summary>
    private TeamMember? MemberOf(Connection connection) => Members.FirstOrDefault(member => member.Connection == connection);

    /// <summary>A private room breaks up when its leader goes.</summary>
    private void Remove(TeamMember? member)
    {
        if (member?.Team is not { } team)
        {
            return;
        }

        team.Members.Remove(member);
        if (member.IsLeader)
        {
            team.Push(new HSWSTeamBreakPush { TeamId = team.Id });
            _teams.Remove(team);
            return;
        }

        if (GroupOf(member) is { } group)
        {
            RemoveFromGroup(member, group);
        }

        team.Push(new HSWSMemberDelPush { TeamId = team.Id, DelPlayerIdList = { member.Player.Id } });
        // The departed may have been the last one missing: if two of three have proposed and the
        // third leaves, the confirmation starts now.
        Advance(team);
    }

    private void Advance(Team team)
    {
        AdvanceSongChoice(team);
        AdvanceGroups(team);
    }
}
