using LSCommon;
using LSLiveIGBestPlayer;
using LSLiveIGFeverScore;
using LSLiveIGScoreShare;
using LSLiveIGSkillInvoke;
using LSRoomCostumeLoadEnd;
using LSRoomEntry;
using LSRoomEntryFinish;
using LSRoomEntryLoadEnd;
using LSRoomReconnect;
using R3;
using Tempolane.Engine;
using Vay.Network;

namespace Vay.Ingame;

// What the live server is told, and what happens when it does not answer.
public abstract partial class IngameControllerBase
{
    internal const int NetworkCategory = 5;
    internal const int LiveErrorMajor = 3000;
    internal const int ConnectionErrorMinor = 999;
    private const int LiveServer = 4;
    private const int ReconnectRequest = (int)LSWebSockMsgId.LswsRoomReconnectReq;
    private const int ErrorCodeNetworkError = 100;
    private const int MostReconnects = 5;

    private static readonly int[] HandledReconnectResults =
    [
        (int)RoomReconnectResult.ErrConnected, (int)RoomReconnectResult.ErrDisable, (int)RoomReconnectResult.ErrNoPlayer,
        (int)RoomReconnectResult.ErrNoRoom, (int)RoomReconnectResult.ErrPlayEnd, (int)RoomReconnectResult.ErrTimeout,
        (int)RoomReconnectResult.ErrInvalid,
    ];

    public static void SendScoreShare(int score, int comboCount, float noteSuccessRate)
    {
        // An inactive socket would drop the report, but an offline song must not allocate it.
        if (LiveWebSocket.Exists && LiveWebSocket.I.IsActive)
        {
            Report(new LSWSLiveIGScoreShareReq { Score = score, ComboCount = comboCount, NoteSuccessRate = noteSuccessRate });
        }
    }

    public static void SendLiveIGSkillInvoke() => ReportUnlessOffline(new LSWSLiveIGSkillInvokeReq());

    public static void SendLiveIGFeverScore(int score) => ReportUnlessOffline(new LSWSLiveIGFeverScoreReq { Score = score });

    public static void SendLiveIGBestPlayer(int score) => ReportUnlessOffline(new LSWSLiveIGBestPlayerReq { Score = score });

    public void SendRoomEntryReq() => SendUnlessOffline(async () =>
    {
        var answer = await LiveWebSocket.I.Send(new LSWSRoomEntryReq());
        if (answer.Succeeded)
        {
            OnRoomEntryResponse(answer.Resp);
            return;
        }

        var result = answer.Resp is { } response ? (int)response.RoomEntryResult : ErrorCodeNetworkError;
        Loop.Current.Post(() =>
        {
            TransitionManager.InAsync()?.Subscribe();
            ShowLiveError(1, $"3-1-{(int)answer.Code}-{result}");
        });
    }).Forget("Entering the live room");

    public Task SendRoomEntryLoadEnd() => SendUnlessOffline(() => LiveWebSocket.I.Send(new LSWSRoomEntryLoadEndReq()));

    public void SendRoomEntryFinish() => SendUnlessOffline(() =>
    {
        var context = VolatileContext.Instance;
        var request = new LSWSRoomEntryFinishReq { Difficulty = (int)context.SelectedDifficulty };
        request.RankBorderList.AddRange((context.RankBorderList ?? []).Select((border, i) =>
            new PBLiveRankBorder { ScoreRankId = i + 1, BorderScore = (int)MathF.Floor(border) }));
        return LiveWebSocket.I.Send(request);
    }).Forget("The chosen difficulty");

    public void SendRoomCostumeLoadEnd() => SendUnlessOffline(() => LiveWebSocket.I.Send(new LSWSRoomCostumeLoadEndReq())).Forget("The loaded costumes");

    private static void ReportUnlessOffline(ILiveReport report)
    {
        if (!IsOfflinePlay)
        {
            Report(report);
        }
    }

    /// <summary>The socket drops what is reported before a request has opened it.</summary>
    private static void Report(ILiveReport report)
    {
        if (LiveWebSocket.Exists)
        {
            LiveWebSocket.I.Send(report).Forget("A report of the live");
        }
    }

    private static Task SendUnlessOffline(Func<Task> send) => IsOfflinePlay ? Task.CompletedTask : send();

    private async Task OnDisconnect()
    {
        var context = VolatileContext.Instance;
        for (var attempt = 0; attempt <= MostReconnects; attempt++)
        {
            if (!IsReceivedRoomCostumeLoadEnd || context.IsLiveFinishPush)
            {
                continue;
            }

            var answer = await LiveWebSocket.I.Send(new LSWSRoomReconnectReq(), HandledReconnectResults);
            if (answer is { Succeeded: true, Resp.RoomReconnectResult: RoomReconnectResult.Success })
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
    private static Task<bool> OnFailedSend(ResultCode code, int srvNo, int reqNo, int commErrCode, int errCode) =>
        Task.FromResult(srvNo == LiveServer && reqNo != ReconnectRequest && code is (ResultCode.UnknownError or ResultCode.HttpError));

    private void ShowNetworkErrorDialog()
    {
        if (!AutoLiveManager.IsAutoLivePlaying)
        {
            _chartPlayer?.OnNetworkError();
        }

        Loop.Current.Post(() => ShowLiveError(ConnectionErrorMinor));
    }

    private void ShowLiveError(int minor, string? detail = null)
    {
        var isAutoLive = AutoLiveManager.IsAutoLivePlaying;
        GameInstance.ShowErrorDialog(
            this.Alive()?.Object, NetworkCategory, LiveErrorMajor, minor, detail == null ? null : [detail],
            isAutoLive ? RestartAutoLive : Restart, isAutoLive ? Restart : null, okCloseDialog: true);

        static void Restart() => GameInstance.GotoInitializeScene(isCacheClear: false);
    }

    private void RestartAutoLive() => RestartAutoLiveAsync().Forget("The next automatic live");

    private async Task RestartAutoLiveAsync()
    {
        AppConfig.ApplyTargetFrameRate(30);
        IsPaused = true;
        GlobalCanvasManager.Instance.Alive()?.InputGuard.Activate();
        await LiveWebSocket.I.Close("Ingame end.", reconnected: false);
        var (isStarted, isGoHome) = await AutoLiveManager.Instance!.RequestAndStartAutoLive();
        if (isGoHome && !isStarted)
        {
            GameInstance.Instance?.GotoHomeMenuScene(NeedCheckDownload: false, isTutorialEnd: true);
        }
    }
}
