/*
 * Forms the room of a multiplayer live in one or more attempts. An attempt asks the game server
 * for a matching server, joins there, waits for the push that names the live server, and enters
 * the room on it. The push handlers report through _matchingJoinState and _hasRoomNews, which the
 * waiting code watches, so both are reset before a join is sent. StartLiveMatchingAsync turns the
 * result of an attempt into a repeat, a question to the player or the way back to the
 * initialization scene.
 */
using MSJoin;
using PBAApiMatchingPrep;
using PBCommon;
using Tempolane.Engine;
using Vay.Network;

namespace Vay;

public sealed partial class GameInstance
{
    /// <summary>
    /// MsJoinAsync sends these two numbers to the matching server as LiveMode, so they belong to
    /// the protocol and cannot be renumbered on this side alone.
    /// </summary>
    private const int StageOf2D = 1;
    private const int StageOf3D = 3;
    /// <summary>
    /// Counted from the accepted join, not from the start of the attempt.
    /// </summary>
    private const int LongestMatchingSeconds = 60;

    /// <summary>The refusals that are shown here, from 2 on; 0 is tried again.</summary>
    private static readonly string[] PrepErrors = ["ErrNotOpen", "ErrBpShort", "ErrMoneyShort", "ErrAutoLiveBp"];

    /// <summary>
    /// The refusals of a join from 2 to 10, in the order of their numbers. ShowRefusalAsync picks
    /// the name at result minus 2, so an entry inserted in the middle would shift the messages
    /// behind it.
    /// </summary>
    private static readonly string[] JoinErrors =
    [
        "ErrSongDtSpan", "ErrSongNoOpen", "ErrDeckPositionError", "ErrDeckCardNotHave", "ErrDeckCardDuplicate",
        "ErrCostumeNoHero", "ErrCostumeNotHave", "ErrLiveGroupParam", "ErrLiveGroupPlayer",
    ];

    /// <summary>
    /// Goes from None to JoinRequest when a join begins, then to JoinRequestFailed, JoinPushSuccess
    /// or JoinPushFailed, and back to None when the attempt ends. The push handlers change it only
    /// while it is JoinRequest.
    /// </summary>
    private MatchingJoinState _matchingJoinState;

    /// <summary>The server has told how the matching went, maybe before it answered the request to join.</summary>
    private bool _hasRoomNews;

    /// <summary>Forms the room of a multiplayer live. True when the live can be entered; every failure has been shown by then.</summary>
    public async Task<bool> StartLiveMatchingAsync(int consumeBoost, bool isBuyBoostPoint, bool isAutoLive, CancellationToken cancellationToken)
    {
        // Counts the silent repeats, not the attempts: with 2, the third FailedRetry is the one
        // that is shown to the player. A rematch that the player confirms neither uses up nor
        // refills the count.
        for (var retries = _matchingRetryCount; ;)
        {
            switch (await StartLiveMatchingInternalAsync(consumeBoost, isBuyBoostPoint, isAutoLive, cancellationToken))
            {
                case MatchingResult.Success:
                    return true;
                case MatchingResult.FailedRetry when retries > 0:
                    retries--;
                    break;
                case MatchingResult.FailedRetry or MatchingResult.FailedResetGame:
                    await OpenMatchingErrorDialogAsync(cancellationToken, "TXT_GEN@MatchingPrepResult_ErrInvalid");
                    OpenMatchingErrorToInitializationSceneAsync().Forget("Starting over after a failed matching");
                    return false;
                case MatchingResult.FailedReMatching when await OpenMatchingRetryConfirmDialogAsync(cancellationToken):
                    break;
                // A declined rematch also ends here. OpenMatchingRetryConfirmDialogAsync has then
                // already started the way to the initialization scene.
                default:
                    return false;
            }
        }
    }

    /// <summary>One attempt.</summary>
    public async Task<MatchingResult> StartLiveMatchingInternalAsync(int consumeBoost, bool isBuyBoostPoint, bool isAutoLive, CancellationToken cancellationToken)
    {
        _matchingJoinState = MatchingJoinState.None;
        try
        {
            // Both closings are awaited first, so that the attempt does not begin on a connection
            // left from an earlier one.
            await LiveWebSocket.I.Close("Start Matching", reconnected: false);
            await MatchingWebSocket.I.Close("Start Matching", reconnected: false);
            var context = VolatileContext.Instance;
            var liveGroupId = context.LiveGroupId;
            var result = await GsMatchingPrepAsync(liveGroupId, consumeBoost, isBuyBoostPoint, isAutoLive, cancellationToken);
            if (result == MatchingResult.Success)
            {
                result = await MsJoinAsync(liveGroupId, cancellationToken);
            }

            if (result != MatchingResult.Success)
            {
                return result;
            }

            // A lost connection or a silent server counts as a matching that found nobody.
            var limit = GameTime.RealNow + LongestMatchingSeconds;
            // While a push handler closes the matching socket, the state is still JoinRequest
            // though the socket is no longer active. _hasRoomNews tells this apart from a lost
            // connection. It also lifts the time limit, so a push that comes at second 59 may
            // finish its work after second 60.
            await Wait.Until(
                () => _matchingJoinState != MatchingJoinState.JoinRequest || (!_hasRoomNews && (!MatchingWebSocket.I.IsActive || GameTime.RealNow > limit)), cancellationToken);
            if (_matchingJoinState != MatchingJoinState.JoinPushSuccess)
            {
                return MatchingResult.FailedReMatching;
            }

            // Waited without the token, so that a cancellation at this point comes out as
            // FailedResetGame and not as an exception.
            await Wait.Frame(CancellationToken.None);
            if (cancellationToken.IsCancellationRequested)
            {
                return MatchingResult.FailedResetGame;
            }

            // Emptied before the room is entered, as the players of an earlier live would
            // otherwise remain in the context.
            context.PlayerIds = new long[5];
            context.LivePlayers.Clear();
            return Ingame.IngameControllerBase.IsOfflinePlay ? MatchingResult.Success : await EnterLiveRoomAsync();
        }
        finally
        {
            // Who gave up waiting must not be moved into a room later.
            UnregisterMatchingRoomJoinPushEvents();
            // Unregistering cannot stop a push handler that is already waiting for its socket to
            // close. It finds None afterwards and returns before it sets up the live socket.
            _matchingJoinState = MatchingJoinState.None;
        }
    }

    /// <summary>Asks for a matching server, which also spends or buys boost points.</summary>
    public async Task<MatchingResult> GsMatchingPrepAsync(long liveGroupId, int consumeBoost, bool isBuyBoostPoint, bool isAutoLive, CancellationToken cancellationToken)
    {
        // Offline no request is sent, so the costs and the matching socket stay as they are.
        if (DebugSettingsAsset.IsOffline)
        {
            return MatchingResult.Success;
        }

        var liveType = VolatileContext.Instance.isSoloMode ? LiveType.Solo : LiveType.Normal;
        var request = new PBAApiMatchingPrepReq
        {
            LiveType = liveType,
            LiveGroupId = liveGroupId,
            IsBuyBoostPoint = isBuyBoostPoint,
            UseBoostPoint = consumeBoost,
            IsAutoLive = isAutoLive,
        };
        // The numbers match the results handled below: 2 to 5 have a name in PrepErrors, and 0 is
        // tried again.
        var result = await GameHttp.I.Send(request, [2, 3, 4, 5, 0]);
        if (cancellationToken.IsCancellationRequested || !result.Succeeded)
        {
            return MatchingResult.FailedResetGame;
        }

        var answer = result.Resp;
        switch (answer.MatchingPrepResult)
        {
            case MatchingPrepResult.ErrInvalid:
                return MatchingResult.FailedRetry;
            case MatchingPrepResult.Success:
                TakeOverCosts(answer, isBuyBoostPoint);
                // Header and address must be in place before MsJoinAsync sends its request through
                // this socket.
                MatchingWebSocket.I.ReqHeader.PlayerId = PlayerController.PlayerId;
                MatchingWebSocket.I.ReqHeader.LiveType = liveType;
                MatchingWebSocket.I.Setup(new MatchingWebSocketSetting { Uri = answer.MatchingServerUrl });
                return MatchingResult.Success;
            default:
                await ShowRefusalAsync("MatchingPrepResult", PrepErrors, (int)answer.MatchingPrepResult, cancellationToken);
                return MatchingResult.FailedResetGame;
        }
    }

    /// <summary>Joins the matching server with song, deck and costumes.</summary>
    public async Task<MatchingResult> MsJoinAsync(long liveGroupId, CancellationToken cancellationToken)
    {
        // Both fields are set before the handlers are registered: a handler goes on only in the
        // state JoinRequest, and news from an earlier attempt must not count for this one.
        _matchingJoinState = MatchingJoinState.JoinRequest;
        _hasRoomNews = false;
        var context = VolatileContext.Instance;
        var request = new MSWSJoinReq
        {
            SongInfoId = context.SelectedSongInfoId,
            VocalIndex = context.SelectedVocalIndex,
            IsAutoSong = context.IsAutoSelectSong,
            LiveGroupId = liveGroupId,
            LiveMode = context.Is2DMode ? StageOf2D : StageOf3D,
        };
        // Select counts places from 0 but deck positions begin at 1, so the first card goes out as
        // position 1.
        request.DeckPositionInfoList.Add(DeckDataModel.Get().GetDeck().Select((id, place) => new PBCommonDeck.DeckPositionInfo
        {
            DeckPosition = place + 1,
            CardInfoId = id,
            Index = CardModel.Get(id).cardImageVoiceIndex,
        }));
        request.LiveCostumeInfoList.Add(MasterManager.SongStageMaster.CreateCostumeInfoIds(context.SelectedSongInfoId));

        // Before the request, so that a push that comes early is not lost.
        RegisterMatchingRoomJoinPushEvents();
        var result = await MatchingWebSocket.I.Send(request, [2, 3, 4, 5, 6, 7, 8, 9, 10, 0]);
        // A missing answer counts as ErrInvalid.
        var joined = result.Resp?.JoinResult ?? JoinResult.ErrInvalid;
        var isSent = !cancellationToken.IsCancellationRequested && result.Succeeded;
        // A push shows that the server took the join, even if its answer was cut off when the
        // handler closed the socket. A failure push gives Success here too; the wait in
        // StartLiveMatchingInternalAsync then finds JoinPushFailed and makes it FailedReMatching.
        if ((isSent && joined == JoinResult.Success) || (_hasRoomNews && !cancellationToken.IsCancellationRequested))
        {
            return MatchingResult.Success;
        }

        if (isSent && joined != JoinResult.ErrInvalid)
        {
            await ShowRefusalAsync("MatchingJoinResult", JoinErrors, (int)joined, cancellationToken);
        }

        UnregisterMatchingRoomJoinPushEvents();
        _matchingJoinState = MatchingJoinState.JoinRequestFailed;
        // Only ErrInvalid after a completed request leads to another try. A named refusal, a
        // failed request or a cancellation ends in FailedResetGame.
        return isSent && joined == JoinResult.ErrInvalid ? MatchingResult.FailedRetry : MatchingResult.FailedResetGame;
    }

    /// <summary>
    /// The server's values are assigned as they stand, not subtracted from the local ones. Money
    /// and item count change only when boost points were bought, the auto song values in both
    /// cases.
    /// </summary>
    private static void TakeOverCosts(PBAApiMatchingPrepResp answer, bool isBuyBoostPoint)
    {
        if (isBuyBoostPoint)
        {
            var player = PlayerInfoModel.Get();
            player.MoneyFree = answer.MoneyFree;
            player.MoneyStore = answer.MoneyStore;
            if (answer.ItemInfo != null && ItemModel.Get(answer.ItemInfo.ItemInfoId) is { IsEmpty: false } item)
            {
                item.count = answer.ItemInfo.ItemCount;
            }
        }

        PlayerController.Player.PlayerInfoUseCase.AutoSongDayCount = answer.AutoSongDayCount;
        PlayerController.Player.PlayerInfoUseCase.AutoSongNextRecoveryDt = TimeUtils.GetAppDtoFromUnixTime(answer.AutoSongNextRecoveryDt);
    }

    /// <summary>
    /// Registers the handlers and puts the own id in the first of five seats before sending, as
    /// other members may be pushed before the answer comes. On success the handlers stay
    /// registered; on failure they are removed and FailedRetry lets the caller repeat the whole
    /// attempt.
    /// </summary>
    private async Task<MatchingResult> EnterLiveRoomAsync()
    {
        RegisterSocketPushEvents();
        PlayerIds = [PlayerController.PlayerId, 0, 0, 0, 0];
        var entry = await LiveWebSocket.I.Send(new LSRoomEntry.LSWSRoomEntryReq());
        if (!entry.Succeeded)
        {
            UnregisterSocketPushEvents();
            return MatchingResult.FailedRetry;
        }

        RoomEntryResp = entry.Resp;
        return MatchingResult.Success;
    }

    private Task ShowRefusalAsync(string kind, string[] names, int result, CancellationToken cancellationToken)
    {
        // For the prep, 3 gives index 1 and so the text of ErrBpShort. A number below 2 or beyond
        // the table opens no dialog, and the caller goes on at once.
        var at = result - 2;
        return at >= 0 && at < names.Length ? OpenMatchingErrorDialogAsync(cancellationToken, $"TXT_GEN@{kind}_{names[at]}") : Task.CompletedTask;
    }

    /// <summary>
    /// Completes when the dialog has closed, so what the caller does next waits for the player.
    /// </summary>
    private static async Task OpenMatchingErrorDialogAsync(CancellationToken cancellationToken, string messageTextId)
    {
        var dialog = NewDialogManager.I.OpenEmergencyDialog().SetButton1("", MasterManager.GetText(messageTextId), MasterManager.GetText("TXT_GEN@Error_ToReset"));
        await dialog.AwaitClosedAsync(cancellationToken);
    }

    private static async Task<bool> OpenMatchingRetryConfirmDialogAsync(CancellationToken cancellationToken)
    {
        var dialog = NewDialogManager.I.OpenEmergencyDialog().SetButton2(
            "", MasterManager.GetText("TXT_GEN@MatchingPushFail_ReMatching"), MasterManager.GetText("TXT_GEN@Error_ToReset"), MasterManager.GetText("TXT_GEN@Error_Retry"));
        if (await dialog.AwaitSelectedAsync(cancellationToken) == ButtonKind.Ok)
        {
            return true;
        }

        // An answer other than Ok starts the way back right here, so the caller has nothing left
        // to do but return false.
        GotoInitializeScene(isCacheClear: false);
        return false;
    }

    /// <summary>
    /// StartLiveMatchingAsync does not await this. The two frames give it time to return false
    /// before the scene is left. A running auto live is restarted instead of going to the
    /// initialization scene.
    /// </summary>
    private static async Task OpenMatchingErrorToInitializationSceneAsync()
    {
        await Wait.Frames(2);
        if (AutoLiveManager.IsAutoLivePlaying)
        {
            RestartAutoLive();
        }
        else
        {
            GotoInitializeScene(isCacheClear: false);
        }
    }
}
