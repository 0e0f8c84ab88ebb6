/*
 * Carries out the flows behind the menu's buttons and the public calls that open the song select
 * and the draws. Most go through OpenScreenAsync, which runs inside GuardedAsync: it covers the
 * screen, clears what lies over the home, lets the home open the new screen and closes this menu.
 * The store and the auto live dialog take their own paths without that guard. Waits in CoverAsync
 * and for the tutorial dialog end with DestroyToken, so destroying the menu cancels them.
 */
using PBCommonSong;
using R3;
using Tempolane.Engine;
using static Vay.ZRNSongSelectSceneController;

namespace Vay;

// What the buttons do. A flow that opens a screen leaves the input guard up: that screen lowers it.
public sealed partial class ZRNOutgameGlobalMenuController
{
    private const string ToLiveCue = "V_Menu_Live";
    private const string ToHeroCue = "V_Menu_Hero";
    private const string ToCardCue = "V_Menu_Card";
    private const string ToGachaCue = "V_Menu_Gacha";
    private const string ToShopCue = "V_Menu_Shop00";
    private const string ToStoryCue = "V_Menu_Story00";

    private static bool AnySubScene => SceneSystem.Instance!.CurrentAllSubScenes.Count > 0;

    public void OpenSongSelect(ViewMode viewMode, OpenParam? openParam, SongConfigInfo? songConfigInfo) =>
        OpenSongSelectAsync(viewMode, openParam, songConfigInfo).Forget("Opening the song select");

    /// <summary>Coming back from a live, the screen is still covered and no transition is played.</summary>
    public Task OpenSongSelectAsync(ViewMode viewMode, OpenParam? openParam, SongConfigInfo? songConfigInfo) => OpenScreenAsync(
        SceneKeyDef.SongSelect, ToLiveCue, _toSongSelect,
        home => home.OpenSongSelectAsync(viewMode, openParam, songConfigInfo).Forget("Opening the song select"),
        withTransition: GameInstance.Instance.Alive() is not { ReturnSongSelect: true });

    public void OpenGacha(int gachaId) => OpenGachaAsync(gachaId).Forget("Opening the draws");

    private static void PlayVoice(string cue) => SoundManager.Instance.Alive()?.PlayByCueId(cue);

    /// <summary>
    /// StoreOpener holds the input guard itself, so this flow needs no GuardedAsync. The voice
    /// waits for the store to have opened, unlike in OpenScreenAsync, where it plays first.
    /// </summary>
    private static async Task OpenShop()
    {
        if (await StoreOpener.OpenAsync(StoreOpener.CoinsPage) != null)
        {
            PlayVoice(ToShopCue);
        }
    }

    /// <summary>Runs a flow behind both touch blocks. A flow that fails gives the screen back to the player.</summary>
    private static async Task GuardedAsync(Func<Task> flow)
    {
        var guard = GlobalCanvasManager.Instance!.InputGuard;
        guard.Activate();
        // This block ends with the method, whatever the outcome. The guard activated above has no
        // such scope and is lowered here only on failure.
        using var block = GlobalCanvasManager.OverallGuardAutoScope();
        try
        {
            await flow();
        }
        catch (Exception failure) when (failure is not OperationCanceledException)
        {
            TransitionManager.Abort();
            guard.Deactivate();
            Toast.Show(MasterManager.GetText("TXT_UI@GlobalMenu_OpenFailed"));
            // Rethrown so that the caller's Forget still receives the failure after the player has
            // been told.
            throw;
        }
    }

    private Task OpenHeroListAsync() => OpenScreenAsync(SceneKeyDef.HeroList, ToHeroCue, _toHeroList, home => home.OpenHeroList());

    private Task OpenMemberListAsync() => OpenScreenAsync(SceneKeyDef.CardList, ToCardCue, _toMemberList, home => home.OpenCardList());

    private Task OpenGachaAsync(int gachaId) => OpenScreenAsync(SceneKeyDef.Gacha, ToGachaCue, _toGacha, home => home.OpenGacha(gachaId));

    private Task OpenStoryListAsync() => OpenScreenAsync(SceneKeyDef.StoryList, ToStoryCue, _toStory, home => home.OpenStory());

    /// <summary>
    /// MenuState also reads Home when there is no home controller, so the controller is checked
    /// separately before the press is ignored.
    /// </summary>
    private Task OpenHomeAsync() =>
        !AnySubScene && HomeMenuController.IsAlive() && MenuState == ZRNGrandMenuEnum.Home ? Task.CompletedTask : GuardedAsync(() => CoverAsync(_toHome, capture: true));

    /// <summary>
    /// A screen whose scene is already loaded is left alone: the check comes before the guard, so
    /// nothing is covered, closed or blocked.
    /// </summary>
    private Task OpenScreenAsync(string sceneKey, string cue, UIButton? button, Action<ZRNHomeMenuController> open, bool withTransition = true) =>
        SceneSystem.Instance!.IsSubSceneExist(sceneKey) ? Task.CompletedTask : GuardedAsync(async () =>
        {
            PlayVoice(cue);
            SceneUtils.TryGetHomeMenuScene(out var home);
            // Set while the sub scenes are closed and unloaded, and reset in the finally block, so
            // a failed or cancelled cover can't leave the home ignoring the event for good.
            home?.SceneBackEventIgnored = true;
            try
            {
                if (withTransition)
                {
                    await CoverAsync(button, capture: AnySubScene);
                }

                // The news or a screen that leads here, such as the event's, would lie over the one that opens.
                home?.CloseSubScreens();
                // Asked again because the count may have changed during the cover and
                // CloseSubScreens.
                if (AnySubScene)
                {
                    await SceneSystem.Instance!.UnloadAllSubScenesAsync();
                }
            }
            finally
            {
                home?.SceneBackEventIgnored = false;
            }

            // The home may be missing or may have been destroyed during the waits. Then no screen
            // is opened and the menu only closes.
            if (home.IsAlive())
            {
                open(home);
                // The state is read straight after open returns, so the home must change MenuState
                // before its first real wait. A mismatch throws, and GuardedAsync then aborts the
                // transition and lowers the guard.
                if (HomeScreens.MenuSceneKeys[(int)home.MenuState] != sceneKey)
                {
                    throw new InvalidOperationException($"The screen \"{sceneKey}\" is missing, for a reason that the log has named");
                }
            }

            Close();
        });

    /// <summary>Covers the screen with the logo transition, which grows out of the pressed button.</summary>
    private async Task CoverAsync(UIButton? button, bool capture)
    {
        // Without a logo transition the flow goes on uncovered instead of failing.
        if (TransitionManager.FindTransition<LogoTransition>() is not { } logo)
        {
            return;
        }

        var screen = capture ? ZRNUIScreenCapture.Instance : null;
        if (screen != null)
        {
            await screen.CaptureAsObservable().FirstAsync(DestroyToken);
        }

        // Assigned without a capture too, so that null replaces a picture left by an earlier
        // cover.
        logo.SpecBeforeSceneRT = screen?.CaptureRT;
        // The buttons are optional in the scene, so the menu's own position stands in for a
        // missing one.
        logo.SetLogoPosition((button?.Transform ?? Transform).Position);
        // Waits for the transition's stream to complete. LastOrDefaultAsync also accepts a stream
        // that ends without a value.
        await TransitionManager.OutAsync(logo)!.LastOrDefaultAsync(cancellationToken: DestroyToken);
    }

    private async Task OnOpenAutoLiveDialogAsync()
    {
        // Only a server keeps replays, so offline a run could never start.
        if (NoServerNotice.Refuses())
        {
            return;
        }

        var tutorial = TutorialModel.Get(TutorialID.AutoLive);
        if (!tutorial.Passed)
        {
            await TutorialHelper.ShowHowToDialog(Object, tutorial, canCloseReachedLastPage: true).AwaitClosedAsync(DestroyToken);
            // If Pass yields false, the flow stops before the configuration opens.
            if (!await tutorial.Pass())
            {
                return;
            }
        }

        if (AutoLiveManager.Instance.Alive() is { } autoLive && autoLive.IsPlayableAutoLive())
        {
            await autoLive.OpenAutoLiveConfig();
            return;
        }

        // Reached when the manager is missing or says that auto live can't be played now.
        NewDialogManager.I.OpenCommonDialog(CommonDialogSize.VerySmall, this).SetButton1(
            MasterManager.GetText(AppConst.Text.TitleConfirm), MasterManager.GetText("TXT_UI@AutoLive_Pop06_Desc01"), MasterManager.GetText("TXT_UI@General_CloseButton"));
    }
}
