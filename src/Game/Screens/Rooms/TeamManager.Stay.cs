using HSTeamEntry;
using HSTfLiveGroupCreate;
using R3;
using Tempolane.Engine;
using Vay.Network;

namespace Vay;

// The player's way through rooms and groups. What is open or on its way for one of them ends with it, by whatever way.
public sealed partial class TeamManager
{
    /// <summary>The player is in a room that has not drawn its song yet: they may choose, invite and leave.</summary>
    public Lifespan Stay => field ??= new(this);

    /// <summary>Ends when the player is out of their group.</summary>
    public Lifespan Group => field ??= new(this);

    /// <summary>The news that the player's private room is gone, until a home has told them. A live or a story may lie before it.</summary>
    public string? EndOfRoom { get; set; }

    /// <summary>Forgets the room, and what is left to tell of an earlier one. The invitations stay.</summary>
    public void ResetTeamInfo()
    {
        EndOfRoom = null;
        Forget(GroupEnd.RoomLeft);
        RoomChanged.OnNext(Unit.Default);
    }

    /// <summary>The room is gone although the player has not left it.</summary>
    /// <param name="news">Told only about a private room: another square is as good.</param>
    public void LoseRoom(string news)
    {
        EndOfRoom = IsSelfInIDRoom ? news : EndOfRoom;
        Forget(GroupEnd.RoomLost);
        RoomChanged.OnNext(Unit.Default);
    }

    /// <summary>The player is back from a live, or from a story, and the room chooses again.</summary>
    public void ReturnToRoom()
    {
        Stay.Begin();
        HomeWebSocket.I.Send(new HSTnHomeBack.HSWSTnHomeBackReq()).Forget("Returning to the room");
    }

    /// <summary>Nobody chooses, invites or leaves any more.</summary>
    internal void EndStay() => Stay.End();

    private void SetTeam(HSWSTeamEntryResp entry, RoomRole role)
    {
        // The player's own group and the invitations to others end with the previous room.
        Forget(GroupEnd.RoomLeft);
        ClearInvitesLetsPlay();
        IDRoomSongSelectManager.I?.ResetInfos();
        (TeamType, TeamId, IDTeamNo, IDRole) = ((TeamType)entry.TeamType, entry.TeamId, entry.TeamNo, role);
        TeamPlayers.AddRange(entry.PbTeamPlayerList);
        LetsPlayInfos.AddRange(entry.PbTeamRoomLiveGroupList);
        PendingInvitesLetsPlay.AddRange(LetsPlayInfos.Select(group => new HSWSTfLiveGroupCreatePush
        {
            TeamId = TeamId,
            PlayerId = group.OwnerPlayerId,
            LiveGroupIndex = group.LiveGroupIndex,
            LiveType = group.LiveType,
            SongInfoId = group.SongInfoId,
            VocalIndex = group.VocalIndex,
        }));
        Stay.Begin();
        RoomChanged.OnNext(Unit.Default);
    }

    private void Forget(GroupEnd end)
    {
        (TeamType, TeamId, IDRole, IDTeamNo) = (TeamType.Invalid, 0, RoomRole.None, InvalidIDTeamNo);
        TeamPlayers.Clear();
        LetsPlayInfos.Clear();
        LeaveGroup(end);
        Stay.End();
    }

    private void JoinGroup(RoomRole role, int liveGroupIndex)
    {
        (LetsPlayRole, LetsPlayGroupIndex) = (role, liveGroupIndex);
        if (!Group.IsRunning)
        {
            Group.Begin();
        }
    }

    private void LeaveGroup(GroupEnd end)
    {
        (LetsPlayRole, LetsPlayGroupIndex) = (RoomRole.None, InvalidLetsPlayGroupIndex);
        if (Group.IsRunning)
        {
            Group.End();
            GroupEnded.OnNext(end);
        }
    }
}
