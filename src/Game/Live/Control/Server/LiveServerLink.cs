using LSCommon;
using LSLiveFinish;
using LSRoomCostumeLoadEnd;
using LSRoomEntry;
using LSRoomEntryFinish;
using LSRoomEntryLoadEnd;
using PBCommon;
using R3;
using Tempolane.Engine;
using Vay.Network;

namespace Vay.Ingame;

/// <summary>Tells the live server how far this player is: in the room, ready, at the end. Lives without a server send nothing.</summary>
/// <param name="onLost">Runs before the player hears that the server is lost.</param>
/// <param name="onLeaving">Runs before an automatic live gives way to the next one.</param>
internal sealed partial class LiveServerLink(Component live, Action onLost, Action onLeaving)
{
    private const int ErrorCodeNetworkError = 100;

    /// <summary>The server has this player's final score.</summary>
    public bool IsReceivedLiveFinish { get; set; }

    public void SendRoomEntryReq(Action<LSWSRoomEntryResp?> onResponse) => SendUnlessOffline(async () =>
    {
        var answer = await LiveWebSocket.I.Send(new LSWSRoomEntryReq());
        if (answer.Succeeded)
        {
            onResponse(answer.Resp);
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

    /// <param name="rankBorders">Scores from which the chart's ranks begin, ascending.</param>
    public void SendRoomEntryFinish(ChartPlayer.Difficulty difficulty, IReadOnlyList<float> rankBorders) => SendUnlessOffline(() =>
    {
        var request = new LSWSRoomEntryFinishReq { Difficulty = (int)difficulty };
        request.RankBorderList.AddRange(rankBorders.Select((border, i) =>
            new PBLiveRankBorder { ScoreRankId = i + 1, BorderScore = (int)MathF.Floor(border) }));
        return LiveWebSocket.I.Send(request);
    }).Forget("The chosen difficulty");

    public void SendRoomCostumeLoadEnd() => SendUnlessOffline(() => LiveWebSocket.I.Send(new LSWSRoomCostumeLoadEndReq())).Forget("The loaded costumes");

    public void SendFinishLive(
        int score, int maxCombo, int countPerfect, int countGreat, int countGood, int countMiss, FullComboState state,
        int secret, int skill, int totalComboCount, bool isEnablePlayData, bool isCostumeChange) => SendUnlessOffline(async () =>
    {
        VolatileContext.Instance.ResultScore = score;
        var room = LiveWebSocket.I.ReqHeader.RoomId;
        var answer = await SendUntilAnswered(new LSWSLiveFinishReq
        {
            Score = score,
            MaxCombo = maxCombo,
            PerfectCount = countPerfect,
            GreatCount = countGreat,
            GoodCount = countGood,
            MissCount = countMiss,
            FullComboState = state,
            SecretNoteCount = secret,
            SkillNoteCount = skill,
            ComboCountTotal = totalComboCount,
            IsEnablePlayData = isEnablePlayData,
            IsCostumeChangeLive = isCostumeChange,
        });
        IsReceivedLiveFinish |= answer.Succeeded;
        if (!answer.Succeeded)
        {
            TellLossOf(room);
        }
    }).Forget("The end of the live");

    /// <summary>Asks for the result, or leaves that to the result scene when something is still missing.</summary>
    public void SendLiveResultRequest(int versionNo) => SendUnlessOffline(async () =>
    {
        var room = LiveWebSocket.I.ReqHeader.RoomId;
        if (!IsReceivedLiveFinish || (!AutoLiveManager.IsAutoLivePlaying && ReplayDataManager.Instance.Alive()?.GetSeriarizedReplayData() is not { IsEmpty: false }))
        {
            VolatileContext.Instance.IsYetCreateResultData = true;
        }
        else if (!await LiveRewards.RequestAsync(versionNo))
        {
            TellLossOf(room);
        }
    }).Forget("The result of the live");

    private static Task SendUnlessOffline(Func<Task> send) => IngameControllerBase.IsOfflinePlay ? Task.CompletedTask : send();
}
