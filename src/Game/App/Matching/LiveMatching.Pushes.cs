/*
 * Turns the matching server's two pushes, room formed and room failed, into the _matchingJoinState
 * that StartLiveMatchingInternalAsync waits on. Both handlers set _hasRoomNews first, unsubscribe,
 * close the matching socket and only then write the state. They write it only while it is still
 * JoinRequest, because the attempt may have ended during the closing.
 */
using MSRoomJoin;
using Tempolane.Engine;
using Vay.Network;
using MatchingJoinState = Vay.GameInstance.MatchingJoinState;

namespace Vay;

// What the matching server tells while a room is formed.
internal sealed partial class LiveMatching
{
    public void RegisterMatchingRoomJoinPushEvents()
    {
        // Removing first keeps one subscription per handler, even when a retry registers again.
        UnregisterMatchingRoomJoinPushEvents();
        MatchingWebSocket.I.OnMSWSRoomJoinPush += OnMSWSRoomJoinPush;
        MatchingWebSocket.I.OnMSWSRoomJoinFailPush += OnMSWSRoomJoinFailPush;
    }

    /// <summary>
    /// May be called at any time and repeatedly, since removing a handler that is not subscribed
    /// does nothing.
    /// </summary>
    public void UnregisterMatchingRoomJoinPushEvents()
    {
        if (MatchingWebSocket.Exists)
        {
            MatchingWebSocket.I.OnMSWSRoomJoinPush -= OnMSWSRoomJoinPush;
            MatchingWebSocket.I.OnMSWSRoomJoinFailPush -= OnMSWSRoomJoinFailPush;
        }
    }

    private void OnMSWSRoomJoinPush(MSWSRoomJoinPush push) => OnMSWSRoomJoinPushAsync(push).Forget("Entering the live room");

    private void OnMSWSRoomJoinFailPush(MSWSRoomJoinFailPush push) => OnMSWSRoomJoinFailPushAsync().Forget("Leaving the matching server");

    private async Task OnMSWSRoomJoinPushAsync(MSWSRoomJoinPush push)
    {
        // The closing cuts off an answer that is still on its way.
        _hasRoomNews = true;
        UnregisterMatchingRoomJoinPushEvents();
        await MatchingWebSocket.I.Close("End matching.", reconnected: false);
        if (_matchingJoinState != MatchingJoinState.JoinRequest)
        {
            // Whoever asked gave up during the farewell.
            return;
        }

        LiveWebSocket.I.ReqHeader.PlayerId = PlayerController.PlayerId;
        LiveWebSocket.I.ReqHeader.RoomId = push.RoomId;
        LiveWebSocket.I.Setup(new LiveWebSocketSetting { Uri = push.LiveServerUrl });
        var context = VolatileContext.Instance;
        context.SelectedSongInfoId = push.SongInfoId;
        context.SelectedVocalIndex = push.VocalIndex;
        context.LiveRoomId = push.RoomId;
        // Must come last: the waiting attempt goes on to Room.EnterAsync once it sees this state,
        // and by then the live socket's header and address and the room's song must be in place.
        _matchingJoinState = MatchingJoinState.JoinPushSuccess;
    }

    private async Task OnMSWSRoomJoinFailPushAsync()
    {
        // From here on the waiting attempt ignores the closed socket and the time limit, and
        // CanStopWaiting turns false, so a second StopWaiting does nothing.
        _hasRoomNews = true;
        UnregisterMatchingRoomJoinPushEvents();
        await MatchingWebSocket.I.Close("RoomJoin failed.", reconnected: false);
        if (_matchingJoinState == MatchingJoinState.JoinRequest)
        {
            _matchingJoinState = MatchingJoinState.JoinPushFailed;
        }
    }
}
