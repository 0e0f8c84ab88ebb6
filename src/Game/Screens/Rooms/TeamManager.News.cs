using PBCommonTeam;
using R3;

namespace Vay;

// What has happened in the player's room and their group. Whoever shows it reads the rest here, so nobody is known here who does.
public sealed partial class TeamManager
{
    /// <summary>Why the player is out of their group.</summary>
    public enum GroupEnd
    {
        /// <summary>The player has left it.</summary>
        Left,

        /// <summary>Its host has given it up.</summary>
        GivenUp,

        /// <summary>The player has left the room.</summary>
        RoomLeft,

        /// <summary>The room is gone.</summary>
        RoomLost,
    }

    /// <summary>The player is in another room, or in none.</summary>
    public Subject<Unit> RoomChanged { get; } = new();

    /// <summary>A member has arrived, changed or left: then they are no longer among <see cref="TeamPlayers"/>.</summary>
    public Subject<PBTeamPlayer> MemberChanged { get; } = new();

    /// <summary>The host has closed the room, and it is forgotten.</summary>
    public Subject<Unit> TeamBroken { get; } = new();

    /// <summary>Others see the group that the player has opened.</summary>
    public Subject<int> GroupCreated { get; } = new();

    /// <summary>The player wanted to open a group, and the room has one.</summary>
    public Subject<Unit> GroupExists { get; } = new();

    /// <summary>Nobody else can join the player's group, which prepares until this time.</summary>
    public Subject<(int Index, long LimitDt)> GroupOfferEnded { get; } = new();

    /// <summary>Everybody in the player's group is prepared.</summary>
    public Subject<Unit> GroupReady { get; } = new();

    public Subject<GroupEnd> GroupEnded { get; } = new();

    /// <summary>The player is in the room, or in the group with this index, to which they were invited.</summary>
    public Subject<(ZRNIDRoomInviteNotice.NoticeType Kind, int GroupIndex)> InviteAccepted { get; } = new();

    private void TellOf(long playerId)
    {
        if (FindPlayer(playerId) is { } member)
        {
            MemberChanged.OnNext(member);
        }
    }
}
