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
    public TeamType TeamType => TeamType.Invalid;

    public long TeamId => 0;

    public void ResetTeamInfo() { }

    public void ResetInvites() { }

    public bool IsTeamLeader(long playerId) => false;

    public void SetTeamPlayerStatus(long playerId, TeamPlayerStatus status) { }

    public Task<bool> HsTeamLeaveAsync(CancellationToken cancellationToken) => Task.FromResult(true);

    public void RegisterSocketPushEvents() { }

    public void UnregisterSocketPushEvents() { }
}
