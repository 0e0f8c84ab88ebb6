/*
 * Passes on what a player says or has changed to the others in the room. Chat and the four change
 * notices go through Relay, which finds the sender's room by connection and pushes there. Invite
 * and OnlineStatus look beyond the room: they search Members, which spans all rooms of this home
 * socket.
 */
using HSChat;
using HSPlayerAvatarChange;
using HSPlayerFrameItemChange;
using HSPlayerInviteTeam;
using HSPlayerNameChange;
using HSPlayerOnlineStatus;
using HSProfileLabelSetting;
using PBCommonChat;

namespace Tempolane.StandIn;

// Chat, invitations and profile changes.
public sealed partial class HomeEndpoints
{
    public HSWSChatResp Chat(Connection connection, HSWSChatReq request)
    {
        // Blank content is refused for text alone; other message types may come with an empty
        // ChatMsg and be identified by ChatMsgId.
        if (request.ChatMsgType == ChatMsgType.Text && string.IsNullOrWhiteSpace(request.ChatMsg))
        {
            return new() { ChatResult = ChatResult.ErrCharEmpty };
        }

        var chat = new ChatObject { PlayerId = connection.Player.Id, ChatMsgType = request.ChatMsgType, ChatMsg = request.ChatMsg, ChatMsgId = request.ChatMsgId };
        Relay(connection, new HSWSChatPush { ChatObjList = { chat } });
        return new() { ChatResult = ChatResult.Success };
    }

    /// <summary>
    /// Online means sitting in a room here: a player who is connected but has entered no room is
    /// reported offline, just like an unknown id.
    /// </summary>
    public HSWSPlayerOnlineStatusResp OnlineStatus(HSWSPlayerOnlineStatusReq request) => new()
    {
        PlayerOnlineStatusInfoList =
        {
            request.PlayerIdList.Select(id => new PlayerOnlineStatusInfo
            {
                PlayerId = id,
                PlayerOnlineStatus = Members.Any(member => member.Player.Id == id) ? PlayerOnlineStatus.PosOnline : PlayerOnlineStatus.PosOffline,
            }),
        },
    };

    public HSWSPlayerInviteTeamResp Invite(Connection connection, HSWSPlayerInviteTeamReq request)
    {
        // One answer covers three cases: no room, not its leader, or a number that is not the
        // leader's own room.
        if (MemberOf(connection) is not { IsLeader: true, Player: var host } leader || leader.Team.Number != request.TeamNo)
        {
            return new() { PlayerInviteTeamResult = PlayerInviteTeamResult.ErrNoLeader };
        }

        // Invited ids that are in no room, or whose player has the host in Blocks, are passed over
        // silently; the host gets Success all the same.
        foreach (var guest in Members.Where(member => request.InvitePlayerIdList.Contains(member.Player.Id) && !member.Player.Blocks.Contains(host.Id)))
        {
            guest.Connection.Push(new HSWSPlayerInviteTeamPush { TeamNo = request.TeamNo, PlayerId = host.Id, PlayerName = host.Name, AvatarInfo = host.Avatar });
        }

        return new() { PlayerInviteTeamResult = PlayerInviteTeamResult.Success };
    }

    /// <summary>
    /// The request is just a signal. The pushed value is read from connection.Player, so the change
    /// must be stored there before this call, or the room is shown the old one. The name, frame and
    /// label notices below work the same way.
    /// </summary>
    public HSWSPlayerAvatarChangeResp AvatarChanged(Connection connection, HSWSPlayerAvatarChangeReq request)
    {
        Relay(connection, new HSWSPlayerAvatarChangePush { PlayerId = connection.Player.Id, AvatarInfo = connection.Player.Avatar });
        return new() { PlayerAvatarChangeResult = PlayerAvatarChangeResult.Success };
    }

    public HSWSPlayerNameChangeResp NameChanged(Connection connection, HSWSPlayerNameChangeReq request)
    {
        Relay(connection, new HSWSPlayerNameChangePush { PlayerId = connection.Player.Id, PlayerName = connection.Player.Name });
        return new() { PlayerNameChangeResult = PlayerNameChangeResult.Success };
    }

    public HSWSPlayerFrameItemChangeResp FrameChanged(Connection connection, HSWSPlayerFrameItemChangeReq request)
    {
        Relay(connection, new HSWSPlayerFrameItemChangePush { PlayerId = connection.Player.Id, FrameItemInfoId = connection.Player.Favo.FrameItemInfoId });
        return new() { PlayerFrameItemChangeResult = PlayerFrameItemChangeResult.Success };
    }

    public HSWSProfileLabelSettingResp LabelsChanged(Connection connection, HSWSProfileLabelSettingReq request)
    {
        Relay(connection, new HSWSProfileLabelSettingPush { PlayerId = connection.Player.Id, ProfileLabelSettingInfoList = { connection.Player.ShownLabels } });
        return new() { ProfileLabelSettingResult = ProfileLabelSettingResult.Success };
    }

    /// <summary>
    /// Does nothing for a sender without a room, and the caller is not told.
    /// </summary>
    private void Relay(Connection sender, IMessage push) => MemberOf(sender)?.Team.Push(push);
}
