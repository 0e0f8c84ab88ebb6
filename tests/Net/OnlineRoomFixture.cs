/*
 * Gives room tests a server of their own and the steps that need a second person. The base calls
 * BeforeStart, which connects the session, and tests then play the device's side with taps and the
 * other side by sending messages through a SocketPlayer. ConfirmSongsWith makes this device the
 * host, while JoinRoom makes it the guest.
 */
using HSPlayerInviteTeam;
using Tempolane.StandIn;
using Vay;

namespace Tempolane.Tests.Net;

/// <summary>A <see cref="RoomFixture"/> with a stand-in server of its own.</summary>
public abstract class OnlineRoomFixture : RoomFixture
{
    private readonly OnlineSession _online = new();

    protected StandInServer Server => _online.Server;

    protected ServerPlayer Account => _online.Player;

    protected Connection OwnConnection => Server.Connections(SocketProtocol.Home).Single(connection => connection.Player == Account);

    /// <summary>
    /// The base goes first, so that whatever it still closes has its server until the end.
    /// </summary>
    public override void Dispose()
    {
        base.Dispose();
        _online.Dispose();
    }

    protected override void BeforeStart() => _online.Connect();

    /// <summary>Opens a room with this member, both choose a song, and the host confirms.</summary>
    /// <param name="steps">How far down the list the host's song is.</param>
    protected void ConfirmSongsWith(SocketPlayer member, int memberSong = 100100, int steps = 1)
    {
        // The room must exist before the member enters, because its number is read from Team.
        CreateRoom();
        Tap("InviteRoot/CloseButton");
        member.Send(new HSTeamEntry.HSWSTeamEntryReq { TeamNo = Team.IDTeamNo });
        member.Send(new HSTnSongSelect.HSWSTnSongSelectReq { SongInfoId = memberSong, VocalIndex = SongSoundMaster.DefaultVocalIndex });
        ChooseSong(steps);
        WaitForText("TXT_UI@IDRoom_HostConfirm_Title");
        TapText("TXT_UI@IDRoom_HostConfirm_Yes");
    }

    protected static void Invite(SocketPlayer host, int number) => host.Send(new HSWSPlayerInviteTeamReq { TeamNo = number, InvitePlayerIdList = { PlayerController.PlayerId } });

    /// <summary>
    /// The caller owns the returned host, whose disposal takes the host out of the room.
    /// </summary>
    protected SocketPlayer JoinRoom()
    {
        var host = new SocketPlayer(Server);
        Invite(host, host.OpenRoom());
        TapWhenReady("JoinButton");
        WaitFor(() => Team.IsSelfInIDRoom, "the room");
        return host;
    }

    protected void Dismiss(string message)
    {
        WaitForText(message);
        TapText("TXT_UI@General_CloseButton");
    }
}
