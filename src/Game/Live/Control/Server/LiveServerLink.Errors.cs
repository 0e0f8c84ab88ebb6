using Google.Protobuf;
using LSCommon;
using LSRoomReconnect;
using Tempolane.Engine;
using Vay.Network;

namespace Vay.Ingame;

// What happens when the server does not answer.
internal sealed partial class LiveServerLink
{
    internal const int NetworkCategory = 5;
    internal const int LiveErrorMajor = 3000;
    internal const int ConnectionErrorMinor = 999;
    private const int LiveServer = 4;
    private const int ReconnectRequest = (int)LSWebSockMsgId.LswsRoomReconnectReq;

    private const int MostReconnects = 5;

    private static readonly int[] HandledReconnectResults =
    [
        (int)RoomReconnectResult.ErrConnected, (int)RoomReconnectResult.ErrDisable, (int)RoomReconnectResult.ErrNoPlayer,
        (int)RoomReconnectResult.ErrNoRoom, (int)RoomReconnectResult.ErrPlayEnd, (int)RoomReconnectResult.ErrTimeout,
        (int)RoomReconnectResult.ErrInvalid,
    ];

    /// <summary>The player has been told that the server is lost, or has left the room.</summary>
    public static bool IsRoomLost => LiveWebSocket.I is not { ReqHeader.RoomId: not 0 };

    private bool _isLossTold;
    private Task _reconnection = Task.CompletedTask;

    /// <summary>
    /// Sends what a finished live depends on. Where the connection breaks before the answer, the room is entered again and asked once more,
    /// unless the player has left it: a repeated request would count for the next room.
    /// </summary>
    public static async Task<LiveResult<TResponse>> SendUntilAnswered<TResponse>(ILiveRequest<TResponse> request)
        where TResponse : class, IMessage<TResponse>, new()
    {
        var room = LiveWebSocket.I.ReqHeader.RoomId;
        for (var attempt = 0; ; attempt++)
        {
            var answer = await LiveWebSocket.I.Send(request);
            if (answer.Succeeded || answer.Code == ResultCode.ServerError || attempt == MostReconnects || !LiveWebSocket.Exists)
            {
                return answer;
            }

            await LiveWebSocket.I.Recovery;
            if (HasLeft(room))
            {
                return answer;
            }
        }
    }

    /// <summary>A connection that breaks while the room is entered again is met by the next request of the same series.</summary>
    public Task OnDisconnect() => _reconnection.IsCompleted ? _reconnection = ReconnectAsync() : _reconnection;

    private async Task ReconnectAsync()
    {
        var context = VolatileContext.Instance;

        // After the song a player needs the room only for an answer that is still due, and asks for that again.
        var isAnswerDue = !LiveWebSocket.I.IsEmpty;
        var room = LiveWebSocket.I.ReqHeader.RoomId;
        for (var attempt = 0; attempt <= MostReconnects && (!context.IsLiveFinishPush || (isAnswerDue && attempt == 0)); attempt++)
        {
            var answer = await LiveWebSocket.I.Send(new LSWSRoomReconnectReq(), HandledReconnectResults);
            if (answer is { Succeeded: true, Resp.RoomReconnectResult: RoomReconnectResult.Success } || HasLeft(room))
            {
                return;
            }
        }

        if (!context.IsLiveFinishPush)
        {
            ShowNetworkErrorDialog();
        }
    }

    /// <summary>Whether the socket sends again what it could not send.</summary>
    public static Task<bool> OnFailedSend(ResultCode code, int srvNo, int reqNo, int commErrCode, int errCode) =>
        Task.FromResult(srvNo == LiveServer && reqNo != ReconnectRequest && code is (ResultCode.UnknownError or ResultCode.HttpError));

    /// <summary>Says once that the server is lost: several requests may notice it, and the message ends this live and the stay in its room.</summary>
    public void ShowNetworkErrorDialog()
    {
        if (_isLossTold)
        {
            return;
        }

        _isLossTold = true;
        LiveWebSocket.I?.ReqHeader.RoomId = 0;
        if (!AutoLiveManager.IsAutoLivePlaying)
        {
            onLost();
        }

        // Nobody is waited for any more.
        LiveMatchingMenu.Find()?.SetCountDownTime(0, isTimerActive: false);
        Loop.Current.Post(() => ShowLiveError(ConnectionErrorMinor));
    }

    /// <summary>Whoever has left the room meanwhile misses nothing.</summary>
    private void TellLossOf(long room)
    {
        if (!HasLeft(room))
        {
            ShowNetworkErrorDialog();
        }
    }

    private static bool HasLeft(long room) => !LiveWebSocket.Exists || LiveWebSocket.I.ReqHeader.RoomId != room;

    private void ShowLiveError(int minor, string? detail = null)
    {
        var isAutoLive = AutoLiveManager.IsAutoLivePlaying;
        GameInstance.ShowErrorDialog(
            live.Alive()?.Object, NetworkCategory, LiveErrorMajor, minor, detail == null ? null : [detail],
            isAutoLive ? RestartAutoLive : Restart, isAutoLive ? Restart : null, okCloseDialog: true);

        static void Restart() => GameInstance.GotoInitializeScene(isCacheClear: false);
    }

    private void RestartAutoLive() => RestartAutoLiveAsync().Forget("The next automatic live");

    private async Task RestartAutoLiveAsync()
    {
        AppConfig.ApplyTargetFrameRate(30);
        onLeaving();
        GlobalCanvasManager.Instance.Alive()?.InputGuard.Activate();
        await LiveWebSocket.I.Close("Ingame end.", reconnected: false);
        var (isStarted, isGoHome) = await AutoLiveManager.Instance!.RequestAndStartAutoLive();
        if (isGoHome && !isStarted)
        {
            GameInstance.Instance?.GotoHomeMenuScene(NeedCheckDownload: false, isTutorialEnd: true);
        }
    }
}
