using R3;
using Tempolane.Engine;
using Vay.Network;
using MatchingJoinState = Vay.GameInstance.MatchingJoinState;
using MatchingResult = Vay.GameInstance.MatchingResult;

namespace Vay;

/// <summary>Forms the room of a multiplayer live: asks for a matching server, joins it with song and deck, and enters the room that it names.</summary>
internal sealed partial class LiveMatching
{
    private const int _matchingRetryCount = 5;
    private const int LongestMatchingSeconds = 60;

    private MatchingJoinState _matchingJoinState;

    /// <summary>The server has told how the matching went, maybe before it answered the request to join.</summary>
    private bool _hasRoomNews;

    /// <summary>The player has read why the last attempt was refused.</summary>
    private bool _hasToldWhy;

    /// <summary>Nobody has been found yet. The members of a group have promised to play, so their wait can't be left.</summary>
    public bool CanStopWaiting => _matchingJoinState == MatchingJoinState.JoinRequest && !_hasRoomNews && VolatileContext.Instance.LiveGroupId == 0;

    /// <summary>The room that the last matching led into.</summary>
    public LiveRoomEntry Room { get; } = new();

    /// <summary>Forms the room of a multiplayer live. True when the live can be entered; every failure has been shown by then.</summary>
    public async Task<bool> StartLiveMatchingAsync(int consumeBoost, bool isBuyBoostPoint, bool isAutoLive, CancellationToken cancellationToken)
    {
        // Before anybody waits for this player: a room soon gives up who is away.
        await ContentCatalog.TakeAsync();
        var needs = LiveNeeds.OfChosenLive();
        if (ResourceManager.Content.SizeToDownload(needs.loadingLabels) > 0)
        {
            await ZRNLoadingController.FetchAsync(needs, cancellationToken);
            TransitionManager.InAsync()?.Subscribe();
        }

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
                    cancellationToken.ThrowIfCancellationRequested();
                    if (!_hasToldWhy)
                    {
                        await MatchingDialogs.OpenMatchingErrorDialogAsync(cancellationToken, "TXT_GEN@MatchingPrepResult_ErrInvalid");
                    }

                    MatchingDialogs.OpenMatchingErrorToInitializationSceneAsync().Forget("Starting over after a failed matching");
                    return false;
                case MatchingResult.FailedReMatching when await MatchingDialogs.OpenMatchingRetryConfirmDialogAsync(cancellationToken):
                    break;
                default:
                    return false;
            }
        }
    }

    /// <summary>Ends the wait as the server would when nobody came: the player looks again or goes back to the start.</summary>
    public void StopWaiting()
    {
        if (CanStopWaiting)
        {
            OnMSWSRoomJoinFailPushAsync().Forget("Leaving the matching server");
        }
    }

    /// <summary>One attempt.</summary>
    public async Task<MatchingResult> StartLiveMatchingInternalAsync(int consumeBoost, bool isBuyBoostPoint, bool isAutoLive, CancellationToken cancellationToken)
    {
        _matchingJoinState = MatchingJoinState.None;
        _hasToldWhy = false;
        try
        {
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
            await Wait.Until(
                () => _matchingJoinState != MatchingJoinState.JoinRequest || (!_hasRoomNews && (!MatchingWebSocket.I.IsActive || GameTime.RealNow > limit)), cancellationToken);
            if (_matchingJoinState != MatchingJoinState.JoinPushSuccess)
            {
                return MatchingResult.FailedReMatching;
            }

            await Wait.Frame(CancellationToken.None);
            if (cancellationToken.IsCancellationRequested)
            {
                return MatchingResult.FailedResetGame;
            }

            context.PlayerIds = new long[5];
            context.LivePlayers.Clear();
            return Ingame.IngameControllerBase.IsOfflinePlay || await Room.EnterAsync() ? MatchingResult.Success : MatchingResult.FailedRetry;
        }
        finally
        {
            // Who gave up waiting must not be moved into a room later.
            UnregisterMatchingRoomJoinPushEvents();
            _matchingJoinState = MatchingJoinState.None;
        }
    }
}
