using HSTnSongSelect;
using PBCommonTeam;

namespace Tempolane.StandIn;

/// <summary>A room of the home server: an open square, or a private room with a number.</summary>
public sealed class Team(long id, int number, long leaderId)
{
    private const int SquareCapacity = 10;

    public long Id => id;

    /// <summary>Zero for a square.</summary>
    public int Number => number;

    public long LeaderId => leaderId;

    public bool IsPrivate => number != 0;

    public bool IsFull => Members.Count >= (IsPrivate ? LiveRoom.Capacity : SquareCapacity);

    public List<TeamMember> Members { get; } = [];

    public List<PlayGroup> Groups { get; } = [];

    /// <summary>The leader has been asked to confirm the chosen songs.</summary>
    public bool IsConfirming { get; set; }

    /// <summary>When the preparation for the drawn song ends; null while no song is drawn.</summary>
    public long? PrepareUntil { get; set; }

    public void Push(IMessage push) => Members.ForEach(member => member.Connection.Push(push));
}

/// <summary>A player's place in a room. It ends with the connection.</summary>
public sealed class TeamMember(Team team, Connection connection)
{
    public Team Team => team;

    public Connection Connection => connection;

    public ServerPlayer Player { get; } = connection.Player;

    public TeamPlayerStatus Status { get; set; }

    public HSWSTnSongSelectPush? Song { get; set; }

    public bool IsLeader => team.LeaderId == Player.Id;

    public PBTeamPlayer Describe() => new()
    {
        PlayerId = Player.Id,
        PlayerName = Player.Name,
        AvatarInfo = Player.Avatar,
        FavoInfo = Player.Favo,
        IsTeamLeader = IsLeader,
        TeamPlayerStatus = Status,
        ProfileLabelSettingInfoList = { Player.ShownLabels },
    };
}

/// <summary>Members of a room who gather for one song.</summary>
public sealed class PlayGroup(PBTeamRoomLiveGroup record)
{
    public PBTeamRoomLiveGroup Record => record;

    public int Index => record.LiveGroupIndex;

    public HashSet<long> Prepared { get; } = [];

    /// <summary>When the preparation ends; null while the offer is open.</summary>
    public long? PrepareUntil { get; set; }
}
