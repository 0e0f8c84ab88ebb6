/*
 * Sends the two requests of one matching attempt and turns their answers into a MatchingResult.
 * GsMatchingPrepAsync must come first, because its answer names the server that MsJoinAsync then
 * talks to. FailedRetry lets StartLiveMatchingAsync try again, while FailedResetGame ends in a
 * restart. Both methods record in _hasToldWhy whether the player has already read a reason, so
 * that the caller does not show a second dialog.
 */
using MSJoin;
using PBAApiMatchingPrep;
using PBCommon;
using Tempolane.Engine;
using Vay.Network;
using MatchingJoinState = Vay.GameInstance.MatchingJoinState;
using MatchingResult = Vay.GameInstance.MatchingResult;

namespace Vay;

// What the servers are asked.
internal sealed partial class LiveMatching
{
    private const int StageOf2D = 1;
    private const int StageOf3D = 3;

    /// <summary>Asks for a matching server, which also spends or buys boost points.</summary>
    public async Task<MatchingResult> GsMatchingPrepAsync(long liveGroupId, int consumeBoost, bool isBuyBoostPoint, bool isAutoLive, CancellationToken cancellationToken)
    {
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
        // Sent without the caller's token: the server may already have charged the player, so the
        // answer is awaited and its costs taken over even if the caller gives up. Cancellation is
        // looked at only after that, on success. The numbers are those that PrepErrors names, 2 to
        // 5, and 0.
        var result = await GameHttp.I.Send(request, [2, 3, 4, 5, 0], CancellationToken.None);
        if (!result.Succeeded)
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
                MatchingWebSocket.I.ReqHeader.PlayerId = PlayerController.PlayerId;
                MatchingWebSocket.I.ReqHeader.LiveType = liveType;
                MatchingWebSocket.I.Setup(new MatchingWebSocketSetting { Uri = answer.MatchingServerUrl });
                return cancellationToken.IsCancellationRequested ? MatchingResult.FailedResetGame : MatchingResult.Success;
            default:
                // A result of 3 becomes index 1 in PrepErrors, "ErrBpShort". A number outside that
                // table gives false, and the caller then shows its general message.
                _hasToldWhy = await MatchingDialogs.ShowRefusalAsync("MatchingPrepResult", MatchingDialogs.PrepErrors, (int)answer.MatchingPrepResult, cancellationToken);
                return MatchingResult.FailedResetGame;
        }
    }

    /// <summary>Joins the matching server with song, deck and costumes.</summary>
    public async Task<MatchingResult> MsJoinAsync(long liveGroupId, CancellationToken cancellationToken)
    {
        // Set before the handlers are registered, because they change the state only while it is
        // JoinRequest; a push that came earlier would have no effect.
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
        // Places count from 0 here but from 1 in the request, so the first card of the deck is
        // sent as position 1.
        request.DeckPositionInfoList.Add(DeckDataModel.Get().GetDeck().Select((id, place) => new PBCommonDeck.DeckPositionInfo
        {
            DeckPosition = place + 1,
            CardInfoId = id,
            Index = CardModel.Get(id).cardImageVoiceIndex,
        }));
        request.LiveCostumeInfoList.Add(MasterManager.SongStageMaster.CreateCostumeInfoIds(context.SelectedSongInfoId));

        // Before the request, so that a push that comes early is not lost.
        RegisterMatchingRoomJoinPushEvents();
        var result = await MatchingWebSocket.I.Send(request, [2, 3, 4, 5, 6, 7, 8, 9, 10, 0], cancellationToken);
        // A missing answer counts as ErrInvalid, so that the checks below need no null case.
        var joined = result.Resp?.JoinResult ?? JoinResult.ErrInvalid;
        // A push closes the socket and can cut off the answer to this request, so news of the room
        // outweighs a failed send. Success here only means that the join went through: if the news
        // was bad, the caller finds JoinPushFailed in its wait.
        if ((result.Succeeded && joined == JoinResult.Success) || _hasRoomNews)
        {
            return MatchingResult.Success;
        }

        // ErrInvalid gets no dialog here because it is tried again silently; the caller speaks up
        // once the retries are used up.
        if (result.Succeeded && joined != JoinResult.ErrInvalid)
        {
            _hasToldWhy = await MatchingDialogs.ShowRefusalAsync("MatchingJoinResult", MatchingDialogs.JoinErrors, (int)joined, cancellationToken);
        }

        UnregisterMatchingRoomJoinPushEvents();
        _matchingJoinState = MatchingJoinState.JoinRequestFailed;
        // Only an ErrInvalid from a send that succeeded is worth another try. A failed send or a
        // named refusal leads to the restart.
        return result.Succeeded && joined == JoinResult.ErrInvalid ? MatchingResult.FailedRetry : MatchingResult.FailedResetGame;
    }

    private static void TakeOverCosts(PBAApiMatchingPrepResp answer, bool isBuyBoostPoint)
    {
        // The balances are the server's new totals and replace the local ones, so nothing is
        // subtracted here. An item is updated only if the answer names one and the player's model
        // of it is not empty.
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

        // Taken over with or without a purchase, unlike the balances above.
        PlayerController.Player.PlayerInfoUseCase.AutoSongDayCount = answer.AutoSongDayCount;
        PlayerController.Player.PlayerInfoUseCase.AutoSongNextRecoveryDt = TimeUtils.GetAppDtoFromUnixTime(answer.AutoSongNextRecoveryDt);
    }
}
