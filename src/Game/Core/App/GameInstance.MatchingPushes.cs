/*
 * Receives the pushes of the matching and the live server and passes their news to the code that
 * forms the room. A room push moves the player from one socket to the other: the handler raises
 * _hasRoomNews, closes the matching socket, sets up the live socket and last sets
 * _matchingJoinState, for which StartLiveMatchingInternalAsync waits. The pushes of the live room
 * then fill in its players and state. Registering removes the handlers first, so a repeated call
 * does not make a push arrive twice.
 */
using LSCommon;
using MSRoomJoin;
using Tempolane.Engine;
using Vay.Network;

namespace Vay;

// What the matching and the live server tell while a room is formed.
public sealed partial class GameInstance
{
    public void RegisterMatchingRoomJoinPushEvents()
    {
        UnregisterMatchingRoomJoinPushEvents();
        MatchingWebSocket.I.OnMSWSRoomJoinPush += OnMSWSRoomJoinPush;
        MatchingWebSocket.I.OnMSWSRoomJoinFailPush += OnMSWSRoomJoinFailPush;
    }

    /// <summary>
    /// Removing a handler that is not attached does nothing, so this can be called repeatedly, as
    /// happens when a push handler and then the end of the attempt both call it.
    /// </summary>
    public void UnregisterMatchingRoomJoinPushEvents()
    {
        if (MatchingWebSocket.Exists)
        {
            MatchingWebSocket.I.OnMSWSRoomJoinPush -= OnMSWSRoomJoinPush;
            MatchingWebSocket.I.OnMSWSRoomJoinFailPush -= OnMSWSRoomJoinFailPush;
        }
    }

    /// <summary>Listens to the live room until the live scene takes over.</summary>
    public void RegisterSocketPushEvents()
    {
        UnregisterSocketPushEvents();
        if (LiveWebSocket.Exists)
        {
            LiveWebSocket.I.OnLSWSMemberAddPush += OnRoomMemberAdd;
            LiveWebSocket.I.OnLSWSRoomEntryLoadEndPush += OnRoomEntryLoadEnd;
            LiveWebSocket.I.OnLSWSRoomEntryClosePush += OnRoomEntryClose;
        }
    }

    public void UnregisterSocketPushEvents()
    {
        if (LiveWebSocket.Exists)
        {
            LiveWebSocket.I.OnLSWSMemberAddPush -= OnRoomMemberAdd;
            LiveWebSocket.I.OnLSWSRoomEntryLoadEndPush -= OnRoomEntryLoadEnd;
            LiveWebSocket.I.OnLSWSRoomEntryClosePush -= OnRoomEntryClose;
        }
    }

    /// <summary>
    /// Works on the seats that EnterLiveRoomAsync has laid out, with the own id first and four
    /// zeros behind it.
    /// </summary>
    public void ApplyPlayerId(PBLivePlayer player) => Ingame.LiveRoomPlayers.Seat(player, PlayerIds);

    private void OnRoomMemberAdd(LSMemberAdd.LSWSMemberAddPush push)
    {
        foreach (var player in push.AddPBLivePlayerList)
        {
            ApplyPlayerId(player);
        }
    }

    private void OnRoomEntryLoadEnd(LSRoomEntryLoadEnd.LSWSRoomEntryLoadEndPush push) => IsReceiveRoomEntryLoaded = true;

    private void OnRoomEntryClose(LSRoomEntryClose.LSWSRoomEntryClosePush push) => VolatileContext.Instance.CostumeChangePlayerId = push.CostumeChangePlayerId;

    private void OnMSWSRoomJoinPush(MSWSRoomJoinPush push) => OnMSWSRoomJoinPushAsync(push).Forget("Entering the live room");

    private void OnMSWSRoomJoinFailPush(MSWSRoomJoinFailPush push) => OnMSWSRoomJoinFailPushAsync().Forget("Leaving the matching server");

    private async Task OnMSWSRoomJoinPushAsync(MSWSRoomJoinPush push)
    {
        // The closing cuts off an answer that is still on its way.
        _hasRoomNews = true;
        // The flag is raised and the handlers are removed before the first await. If the socket
        // went inactive before the flag was up, the waiting code would take it for a lost
        // connection.
        UnregisterMatchingRoomJoinPushEvents();
        await MatchingWebSocket.I.Close("End matching.", reconnected: false);
        if (_matchingJoinState != MatchingJoinState.JoinRequest)
        {
            // Whoever asked gave up during the farewell.
            return;
        }

        // Player, room and address must be set before EnterLiveRoomAsync sends its request through
        // this socket.
        LiveWebSocket.I.ReqHeader.PlayerId = PlayerController.PlayerId;
        LiveWebSocket.I.ReqHeader.RoomId = push.RoomId;
        LiveWebSocket.I.Setup(new LiveWebSocketSetting { Uri = push.LiveServerUrl });
        var context = VolatileContext.Instance;
        // The server's song and vocal index replace the player's own choice, and GotoLiveAsync
        // later loads what stands here.
        context.SelectedSongInfoId = push.SongInfoId;
        context.SelectedVocalIndex = push.VocalIndex;
        context.LiveRoomId = push.RoomId;
        // Comes last because it releases the waiting attempt, which enters the room with the
        // values set above.
        _matchingJoinState = MatchingJoinState.JoinPushSuccess;
    }

    private async Task OnMSWSRoomJoinFailPushAsync()
    {
        _hasRoomNews = true;
        UnregisterMatchingRoomJoinPushEvents();
        await MatchingWebSocket.I.Close("RoomJoin failed.", reconnected: false);
        // An attempt that was given up has set the state to None, and it stays so. Otherwise the
        // failure becomes FailedReMatching, and the player is asked whether to try again.
        if (_matchingJoinState == MatchingJoinState.JoinRequest)
        {
            _matchingJoinState = MatchingJoinState.JoinPushFailed;
        }
    }
}
