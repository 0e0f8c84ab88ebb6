/*
 * Decides from the stored player data whether the membership notice, the data-copy reminder or the
 * news is due, and shows it over the home. HomePopUps awaits the three in that order, so a task
 * that opens a dialog lasts until the player has dealt with it, and the next one starts only then.
 * The news is the exception: its task ends once they are open, and the caller waits for them to
 * close. Destroying the home cancels the waits.
 */
using Tempolane.Engine;
using NewsTab = Vay.ZRNHighlightScreenController.Tab;

namespace Vay;

/// <summary>The end of the pop-up chain: membership, data copy, news.</summary>
internal sealed class HomeReminders(VaySceneBase home, HomeNews news, PrimeNoticeDialog primeNoticeTemplate)
{
    private const int PrimeStorePage = 3;
    internal const int MostCountedDays = 365;

    public async Task ShowPrimeNoticeAsync()
    {
        var player = PlayerInfoModel.Get();
        if (player.isNeedPrimeMemberAlertRead == PrimeAlert.None)
        {
            return;
        }

        (player.isNeedPrimeMemberAlertRead, var notice) =
            PrimeAlert.Advance(player.isNeedPrimeMemberAlertRead, PlayerController.Player.PlayerInfoUseCase.IsPrime, player.PrimeEndDt, ServerDateTime.UtcNowSeconds);
        // Saved before the dialog opens, so the same notice isn't due again. With state 3, a
        // running membership and ten hours left, Advance gives state 1 and BeforeEnd; once the
        // membership is over, state 1 gives None and AfterEnd.
        PlayerInfoModel.SaveLocalData();
        if (notice == PrimeAlert.Notice.None)
        {
            return;
        }

        var dialog = NewDialogManager.I.OpenDialogOverlay(primeNoticeTemplate, home.Object);
        if (notice == PrimeAlert.Notice.AfterEnd)
        {
            dialog.AlreadyEndPrimeTime();
        }

        var answer = await dialog.AwaitSelectedAsync(home.DestroyToken);
        home.DestroyToken.ThrowIfCancellationRequested();
        if (answer is ButtonKind.Option1 or ButtonKind.Option2
            && await home.LoadOverAsync<ZRNStoreSceneController>(SceneKeyDef.Store, new StoreSceneEntryParam { page = PrimeStorePage }) is { } store)
        {
            // LoadOverAsync leaves the guard up after a successful load, so the store would take
            // no input without this.
            GlobalCanvasManager.Instance!.InputGuard.Deactivate();
            store.OnClickCloseButton = () => SceneSystem.Instance!.UnloadSubSceneAsync(store).Forget("Closing the store");
            await Wait.While(() => store.IsAlive(), home.DestroyToken);
        }
    }

    /// <summary>Once a game day, until the player has made a copy of their data.</summary>
    public async Task ShowUserdataAttentionAsync()
    {
        var lastViewed = TimeUtils.GetAppDtoFromUnixTime(PlayerInfoModel.Get().LastViewedUserdataAttentionDt);
        if (ZRNUserdataCreateDialog.LastCopyTime == 0
            && TimeUtils.GetAcrossDaysCountNotMidnight(lastViewed, TimeUtils.GetCurrentAppDto(), MostCountedDays) != 0
            && NewDialogManager.I.OpenUserdataAttentionDialog(home.Object) is { } dialog)
        {
            await home.ClosedAsync(dialog);
        }
    }

    public async Task AutoOpenNewsAsync()
    {
        var attribution = TutorialModel.Get(TutorialID.AdjustCheck);
        var isFirstTime = !attribution.Passed && AdjustManager.Exists;
        if (isFirstTime)
        {
            AdjustManager.Instance.requestTrackingAuthorization();
            AdjustManager.Instance.sendEvent(AdjustEventId.Tutorial);
            attribution.Pass().Forget("Saving the tutorial's end");
        }

        // Without the attribution service that step is never passed, and the news must open all the same.
        if (GameInstance.Instance!.IsHighLightAutoOpen)
        {
            // Cleared before the await, so that a later run doesn't open the news again. The first
            // time they open on the Game tab even with nothing new.
            GameInstance.Instance!.IsHighLightAutoOpen = false;
            await news.OpenHighLightScreenAsync(NewsTab.Game, isHighLightAutoOpen: !isFirstTime);
        }
    }
}
