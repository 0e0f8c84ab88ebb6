/*
 * Decides where the player goes once the loading screen has closed: into the registration, back to
 * the rest of the opening, or home. GoOnAsync sorts out the players who are not registered, and
 * GoHomeAsync loads a registered player's data if that has not happened yet. Each way into the
 * registration passes an OnSceneCloseAction, which carries on with the next step when that scene
 * closes. A step that fails ends in an error dialog with a restart, unless a restart is already
 * under way.
 */
using R3;
using Tempolane.Engine;

namespace Vay.Initialize;

// Where the start leads: a newcomer into the registration, everybody else home.
public sealed partial class ZRNInitializeSceneController
{
    /// <summary>
    /// Covers two phases of a newcomer. GoOnAsync tells them apart through IsFirstProgress and
    /// passes the difference on as the accepted flag.
    /// </summary>
    private static bool IsUnregistered => PlayerController.IsFirstProgress() || PlayerController.IsFirstAndAcceptedProgress();

    /// <summary>The game was closed between the name and the end of the opening story.</summary>
    private static bool IsOpeningUnfinished => !TutorialModel.Get(TutorialID.Registlation).Passed && !TutorialModel.Get(TutorialID.Ingame).Passed;

    /// <summary>The steps of a registered player, for a screen that cannot go on without them. After a failure the game starts over.</summary>
    public static async Task<bool> LoadRegisteredPlayerAsync(Component screen)
    {
        // Taken before the steps run, so that the check after a failure asks about the run in
        // which they began.
        var restarted = GameInstance.Instance!.Run.Token;
        if (await InitializeNetworkForRegisteredPlayerAsync(screen.DestroyToken) is not { } error)
        {
            return true;
        }

        NetworkErrorHandling(error);
        await Wait.Frame(screen.DestroyToken);
        if (!restarted.IsCancellationRequested)
        {
            GameInstance.ShowErrorAndRestart(screen.Object);
        }

        return false;
    }

    /// <param name="isPrepared">The steps of a registered player have run already.</param>
    private async Task GoOnAsync(bool isPrepared)
    {
        var isNew = PlayerController.IsFirstProgress();
        // With SkipsRegistration a new player is prepared by the next branch, while one in the
        // accepted phase goes straight on to GoHomeAsync.
        if (IsUnregistered && !NewPlayer.SkipsRegistration)
        {
            await PlayerRegistrationProgressAsync(accepted: !isNew);
        }
        else if (isNew && !await NewPlayer.PrepareAsync())
        {
            await StopUnlessRestartedAsync("The new player could not be saved");
        }
        else
        {
            // A player whom PrepareAsync has just created has no models loaded, so isPrepared
            // counts only for somebody who was not new.
            await GoHomeAsync(isPrepared && !isNew);
        }
    }

    private async Task GoHomeAsync(bool isPrepared)
    {
        // The steps run only if isPrepared is false. They also fill TutorialModel, which
        // IsOpeningUnfinished reads in the next branch, so this check has to come first.
        if (!isPrepared && await InitializeNetworkForRegisteredPlayerAsync(LeaveToken) is { } error)
        {
            await StopUnlessRestartedAsync(error.Message);
        }
        else if (IsOpeningUnfinished && !NewPlayer.SkipsRegistration)
        {
            await ResumeAtAvatarAsync();
        }
        else
        {
            GotoHome();
        }
    }

    private static void GotoHome() => GameInstance.Instance!.GotoHomeMenuScene(NeedCheckDownload: true, isTutorialEnd: false);

    private Task<ZRNPlayerRegistrationController?> PlayerRegistrationProgressAsync(bool accepted)
    {
        // Belongings without a name are those of a player whose profile was lost: the repair names them.
        var isKnown = DebugSettingsAsset.IsOffline && ServerDataSave.ExistSaveDataByName("PlayerAsset");
        // A known player goes through GoHomeAsync with isPrepared false, because RestoreDocuments
        // runs among those steps. Anybody else continues with the opening.
        return OpenRegistrationAsync(new()
        {
            acceptedFlag = accepted,
            hideDownloadBar = true,
            OnSceneCloseAction = () => Go(isKnown ? () => GoHomeAsync(isPrepared: false) : () => GotoOpeningAsync(isRegistered: false)).Forget("The way out of the registration"),
        });
    }

    private async Task GotoOpeningAsync(bool isRegistered)
    {
        if (TransitionManager.LastTransition == null)
        {
            await CoverAsync(Color.Black);
        }

        GameInstance.Instance!.GotoTutorialScenario(this, isRegistered);
    }

    private async Task ResumeAtAvatarAsync()
    {
        // Null means that the registration did not open. OpenRegistrationAsync has dealt with that
        // already, so nothing is uncovered here.
        if (await OpenRegistrationAsync(new() { CheckTOU = false, OnSceneCloseAction = () => Go(() => GotoOpeningAsync(isRegistered: true)).Forget("The rest of the opening") }) is { } registration)
        {
            Uncover();
            registration.OpenAvatarEdit();
        }
    }

    private async Task<ZRNPlayerRegistrationController?> OpenRegistrationAsync(ZRNPlayerRegistrationSceneEntryParam entry)
    {
        // The order hides the change of scene: the white cover is complete before the boot screen
        // goes, and the registration loads behind it.
        await SplashScreenController.Stood.WaitAsync(LeaveToken);
        await CoverAsync(Color.White);
        GlobalCanvasManager.Instance!.SetBootUpScreenActive(false);
        var response = await SceneSystem.Instance!.LoadSubSceneAsync<ZRNPlayerRegistrationController>(SceneKeyDef.ZRNPlayerRegistration, entry, this);
        if (response == null)
        {
            await StopUnlessRestartedAsync("The registration did not open");
        }

        return response?.LoadedScene;
    }

    /// <summary>
    /// Blocks input from the beginning of the fade. The task ends with the fade, even if the fade
    /// gives no value.
    /// </summary>
    private Task<Unit> CoverAsync(Color color)
    {
        GlobalCanvasManager.Instance!.InputGuard.Activate();
        return TransitionManager.FadeOut(0.5f, color).LastOrDefaultAsync(cancellationToken: LeaveToken);
    }
}
