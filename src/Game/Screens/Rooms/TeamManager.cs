using PBCommonTeam;
using Vay.Network;

namespace Vay;

public enum TeamType
{
    Invalid,
    Free,
    Teamno,
}

/// <summary>The player's room on the home server. Without a server there is none.</summary>
public sealed partial class TeamManager : Singleton<TeamManager>
{
    /// <summary>The player's part in a private room or in a group that plays together.</summary>
    public enum RoomRole
    {
        None,
        Host,
        Member,
    }

    public TeamType TeamType => TeamType.Invalid;

    public long TeamId => 0;

    /// <summary>The private room's number, for others to find it.</summary>
    public int IDTeamNo => 0;

    public RoomRole LetsPlayRole => RoomRole.None;

    public void ResetTeamInfo() { }

    public void ResetInvites() { }

    public void SetTeamPlayerAvatar(long playerId, PBCommonAvatar.AvatarInfo info) { }

    public void ClearInvitesLetsPlay() { }

    public bool IsTeamLeader(long playerId) => false;

    public void SetTeamPlayerStatus(long playerId, TeamPlayerStatus status) { }

    public Task<bool> HsTeamLeaveAsync(CancellationToken cancellationToken) => Task.FromResult(true);

    /// <summary>Enters an open room; none when nothing answered.</summary>
    public Task<HSTeamEntry.HSWSTeamEntryResp?> HsFreeRoomEntryAsync(CancellationToken cancellationToken, bool showDialog) => Task.FromResult<HSTeamEntry.HSWSTeamEntryResp?>(null);

    public void RegisterSocketPushEvents() { }

    public void UnregisterSocketPushEvents() { }

    public IReadOnlyList<PBTeamPlayer> TeamPlayers => [];

    public bool IsPlayerInAnyLetsPlayGroup(long playerId) => false;

    public void SetAllTeamPlayersStatus(TeamPlayerStatus status) { }

    public int LetsPlayGroupIndex => -1;

    public Task<bool> HsLetsPlayGroupCreateAsync(int songId, int vocalIndex, CancellationToken cancellationToken) => Task.FromResult(false);

    public Task<bool> HsLetsPlayGroupPrepEndAsync(int liveGroupIndex, CancellationToken cancellationToken) => Task.FromResult(false);

    public Task<bool> HsLetsPlayGroupLeaveAsync(int liveGroupIndex, CancellationToken cancellationToken) => Task.FromResult(false);
}
