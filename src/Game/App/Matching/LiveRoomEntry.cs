using LSCommon;
using Vay.Network;

namespace Vay;

/// <summary>Enters the live room that a matching has formed, and listens to it until the live scene takes over.</summary>
internal sealed class LiveRoomEntry
{
    /// <summary>The players of the next multiplayer live.</summary>
    public long[] PlayerIds { get; set; } = new long[5];

    /// <summary>The live server's answer to the room entry, kept for the live scene.</summary>
    public LSRoomEntry.LSWSRoomEntryResp? Response { get; set; }

    /// <returns>Whether the server let the player in.</returns>
    public async Task<bool> EnterAsync()
    {
        Listen();
        PlayerIds = [PlayerController.PlayerId, 0, 0, 0, 0];
        var entry = await LiveWebSocket.I.Send(new LSRoomEntry.LSWSRoomEntryReq());
        if (!entry.Succeeded)
        {
            StopListening();
            return false;
        }

        Response = entry.Resp;
        return true;
    }

    /// <summary>Listens to the live room until the live scene takes over.</summary>
    public void Listen()
    {
        StopListening();
        if (LiveWebSocket.Exists)
        {
            LiveWebSocket.I.OnLSWSMemberAddPush += OnRoomMemberAdd;
            LiveWebSocket.I.OnLSWSRoomEntryClosePush += OnRoomEntryClose;
        }
    }

    public void StopListening()
    {
        if (LiveWebSocket.Exists)
        {
            LiveWebSocket.I.OnLSWSMemberAddPush -= OnRoomMemberAdd;
            LiveWebSocket.I.OnLSWSRoomEntryClosePush -= OnRoomEntryClose;
        }
    }

    public void Seat(PBLivePlayer player) => Ingame.LiveRoomPlayers.Seat(player, PlayerIds);

    private void OnRoomMemberAdd(LSMemberAdd.LSWSMemberAddPush push)
    {
        foreach (var player in push.AddPBLivePlayerList)
        {
            Seat(player);
        }
    }

    private void OnRoomEntryClose(LSRoomEntryClose.LSWSRoomEntryClosePush push) => VolatileContext.Instance.CostumeChangePlayerId = push.CostumeChangePlayerId;
}
