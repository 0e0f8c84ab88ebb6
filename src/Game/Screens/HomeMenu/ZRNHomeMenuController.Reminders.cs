/*
 * Shows the membership notice, the reminder to copy the player's data and the news, and asks for a
 * store review. Each step first checks saved state or marks of this run and returns quietly when
 * nothing is due. The steps with a dialog or the store finish only when these are closed, so a
 * caller that awaits them can run them one after another.
 */
using PBCommonInformation;
using Tempolane.Engine;
using NewsTab = Vay.ZRNHighlightScreenController.Tab;

namespace Vay;

// The end of the pop-up chain: membership, data copy, news; and the request for a review.
public sealed partial class ZRNHomeMenuController
{
    private const int PrimeStorePage = 3;
    private const int MostCountedDays = 365;
    private const int ReviewGapDays = 7;

    [FromScene] private PrimeNoticeDialog _primeNoticeDialogTemplate;

    /// <summary>Fetches the news and opens them: on the given tab, or by themselves on the first tab that has something new.</summary>
    public async Task OpenHighLightScreenAsync(NewsTab tab, bool isHighLightAutoOpen)
    {
        if (DebugSettingsAsset.IsOffline)
        {
            return;
        }

        using (_inputGuard.Auto())
        {
            await _highlightScreen.SendAPI_InformationTable(_cancellationToken);
        }

        // The token may have been cancelled during the request; then nothing is opened.
        _cancellationToken.ThrowIfCancellationRequested();
        if (!isHighLightAutoOpen)
        {
            _highlightScreen.Open(tab);
            return;
        }

        // The order of this list is the precedence: with something new under Event and Other,
        // Event opens. With nothing new no tab opens.
        foreach (var (category, categoryTab) in ((InfoCategory, NewsTab)[])[(InfoCategory.Game, NewsTab.Game), (InfoCategory.Event, NewsTab.Event), (InfoCategory.Other, NewsTab.Other)])
        {
            if (_highlightScreen.ExistsNew(category))
            {
                _highlightScreen.Open(categoryTab);
                return;
            }
        }
    }

    private static void CheckStoreReviewManager() => RequestReviewAsync().Forget("Asking for a review");

    /// <summary>After a good moment, at most once a run and once in seven game days.</summary>
    private static async Task RequestReviewAsync()
    {
        var context = VolatileContext.Instance;
        if (DebugSettingsAsset.IsOffline)
        {
            // Offline the request counts as made, so the test below returns at once.
            context.IsStoreReviewManagerSended = true;
        }

        if (context.IsStoreReviewManagerSended || !(context.IsGetMaxRareFromGacha || context.IsGetSRank || context.IsFullCombo))
        {
            return;
        }

        var (player, now) = (PlayerController.Player.PlayerInfoUseCase, TimeUtils.GetCurrentAppDto());
        // Limits how far back the date lies before the days are counted: 30 days ago becomes 7
        // days ago, while 3 days ago stays and fails the test below.
        if (player.CheckStoreReviewDt < now.AddDays(-ReviewGapDays))
        {
            player.CheckStoreReviewDt = now.AddDays(-ReviewGapDays);
        }

        if (TimeUtils.GetAcrossDaysCountNotMidnight(player.CheckStoreReviewDt, now, MostCountedDays) >= ReviewGapDays)
        {
            // The date is saved and the marks are cleared before the request is awaited. A second
            // call meanwhile finds no good moment, and a request that fails still starts the seven
            // days.
            player.CheckStoreReviewDt = now;
            PlayerInfoModel.SaveLocalData();
            context.IsGetMaxRareFromGacha = context.IsGetSRank = context.IsFullCombo = false;
            await StoreReviewManager.RequestAsync();
            context.IsStoreReviewManagerSended = true;
        }
    }

    private async Task ShowPrimeNoticeAsync()
    {
        var player = PlayerInfoModel.Get();
        if (player.isNeedPrimeMemberAlertRead == PrimeAlert.None)
        {
            return;
        }

        (player.isNeedPrimeMemberAlertRead, var notice) =
            PrimeAlert.Advance(player.isNeedPrimeMemberAlertRead, PlayerController.Player.PlayerInfoUseCase.IsPrime, player.PrimeEndDt, ServerDateTime.UtcNowSeconds);
        // The advanced state is saved before the dialog opens, so it stays advanced even when the
        // wait for an answer is cancelled.
        PlayerInfoModel.SaveLocalData();
        if (notice == PrimeAlert.Notice.None)
        {
            return;
        }

        var dialog = NewDialogManager.I.OpenDialogOverlay(_primeNoticeDialogTemplate, Object);
        if (notice == PrimeAlert.Notice.AfterEnd)
        {
            dialog.AlreadyEndPrimeTime();
        }

        var answer = await dialog.AwaitSelectedAsync(_cancellationToken);
        _cancellationToken.ThrowIfCancellationRequested();
        // Option1 and Option2 both lead to the store. With another answer, or when the store does
        // not load, the notice is over.
        if (answer is ButtonKind.Option1 or ButtonKind.Option2
            && await LoadOverHomeAsync<ZRNStoreSceneController>(SceneKeyDef.Store, new StoreSceneEntryParam { page = PrimeStorePage }) is { } store)
        {
            GlobalGuard.Deactivate();
            store.OnClickCloseButton = () => Scenes.UnloadSubSceneAsync(store).Forget("Closing the store");
            // Ends once the close button's handler has unloaded the store, which keeps the caller
            // waiting while the player is in it.
            await Wait.While(() => store.IsAlive(), _cancellationToken);
        }
    }

    /// <summary>Once a game day, until the player has made a copy of their data.</summary>
    private async Task ShowUserdataAttentionAsync()
    {
        var lastViewed = TimeUtils.GetAppDtoFromUnixTime(PlayerInfoModel.Get().LastViewedUserdataAttentionDt);
        // The dialog is opened by the last condition, so only without a copy and when the last
        // view lies on another game day; on the same day the count is 0.
        if (ZRNUserdataCreateDialog.LastCopyTime == 0
            && TimeUtils.GetAcrossDaysCountNotMidnight(lastViewed, TimeUtils.GetCurrentAppDto(), MostCountedDays) != 0
            && NewDialogManager.I.OpenUserdataAttentionDialog(Object) is { } dialog)
        {
            await ClosedAsync(dialog);
        }
    }

    private async Task AutoOpenNewsAsync()
    {
        var attribution = TutorialModel.Get(TutorialID.AdjustCheck);
        // True until the step is passed, but only where the attribution service exists.
        var isFirstTime = !attribution.Passed && AdjustManager.Exists;
        if (isFirstTime)
        {
            AdjustManager.Instance.requestTrackingAuthorization();
            AdjustManager.Instance.sendEvent(AdjustEventId.Tutorial);
            attribution.Pass().Forget("Saving the tutorial's end");
        }

        // Without the attribution service that step is never passed, and the news must open all the same.
        if (Game.IsHighLightAutoOpen)
        {
            // Lowered before the wait, so the news open once for each time the mark is set, even
            // if fetching them fails.
            Game.IsHighLightAutoOpen = false;
            // On the first time the Game tab opens whether or not it has something new. Later the
            // argument is true, and the first tab with something new is chosen.
            await OpenHighLightScreenAsync(NewsTab.Game, isHighLightAutoOpen: !isFirstTime);
        }
    }
}
