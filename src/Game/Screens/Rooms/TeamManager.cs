using Vay.Network;

namespace Vay;

public enum TeamType
{
    Invalid,
    Free,
    Teamno,
}

/// <summary>The player's room on the home server.</summary>
public sealed partial class TeamManager : Singleton<TeamManager>
{
    public TeamType TeamType => TeamType.Invalid;

    public void ResetTeamInfo() { }

    public void ResetInvites() { }

    public Task<bool> HsTeamLeaveAsync(CancellationToken cancellationToken) => Task.FromResult(true);

    public void RegisterSocketPushEvents() { }

    public void UnregisterSocketPushEvents() { }
}

/// <summary>The songs that a room's members propose.</summary>
public sealed partial class IDRoomSongSelectManager : Singleton<IDRoomSongSelectManager>
{
    public void ResetInfos() { }

    public void RegisterSocketPushEvents() { }

    public void UnregisterSocketPushEvents() { }
}
