/*
 * Keeps the tutorial's current step and passes work on to the tutorial controller.
 * TakeOverTutorialFlags runs early in the start-up and turns the flags left by the earlier scenes
 * into a step. TutorialButtonControll changes the step later and, offline, starts the closing
 * messages at HeroStep. Those messages end by finishing the tutorial.
 */
using Tempolane.Engine;
using static Vay.ZRNTutorialHomeController;

namespace Vay;

// The home's part in the first-play tutorial: every control is locked but the one that the step is about.
public sealed partial class ZRNHomeMenuController
{
    [FromScene] private ZRNTutorialHomeController _tutorialController;

    /// <summary>The tutorial's step; 0 when none runs.</summary>
    private int _isTutorial;
    private bool _isTutorialDummyHome;

    public void TutorialButtonControll(int step)
    {
        _isTutorial = step;
        if (step == HeroStep && DebugSettingsAsset.IsOffline)
        {
            OfflineLastTutorialMessage().Forget("The tutorial's last messages");
        }
    }

    public void ContinueTutorial() => _tutorialController.UpdateAsync(ZRNTutorialHomeController.CheckTutorial()).Forget("The home's tutorial");

    private void TakeOverTutorialFlags()
    {
        var context = VolatileContext.Instance;
        // This flag marks the live step as passed and moves straight to HeroStep, whatever step
        // StartMe had read.
        if (context.IsFirstRMK)
        {
            TutorialModel.Get(TutorialID.Live).Pass().Forget("Saving the tutorial's progress");
            _isTutorial = HeroStep;
        }

        // Cleared whether or not they were used, so the next home does not take them over again.
        context.IsFirstDRD = context.IsFirstRMK = context.IsIngameTutorial = false;
    }

    private async Task SetupTutorialAsync()
    {
        await _tutorialController.SetupAsync();
        DestroyToken.ThrowIfCancellationRequested();
        // Needs the outgame header, which SetupCommonUIs creates, so it must not run before that.
        _tutorialController.Connect(CommonUI.OutgameHeader!.ConfigButtonImage, _cardListScene, _songSelectScene);
    }

    private async Task OfflineLastTutorialMessage()
    {
        // While the global guard is active the player's touches are held off, and the waits below
        // would not end.
        GlobalGuard.Deactivate();
        var root = GlobalCanvasManager.Instance!.TutorialRoot.Object;
        // The navigator may not exist yet when the step changes, so its appearance is awaited
        // before it is used.
        await Wait.Until(() => root.GetInChildren<ZRNTutorialNavigator>() != null, DestroyToken);
        var navigator = root.GetInChildren<ZRNTutorialNavigator>()!;
        navigator.TouchDetector.Object.SetActive(true);
        navigator.SetMessageWindowPosition(TutorialMessageWindowPosition.Center);
        await navigator.MessageWindow.Show("TXT_UI@TutorialText_22", DestroyToken);
        await navigator.WaitTouchedAsync(DestroyToken);
        await navigator.MessageWindow.Show("TXT_UI@TutorialText_23", DestroyToken);
        await navigator.WaitTouchedAndHideAsync(DestroyToken);
        navigator.TouchDetector.Object.SetActive(false);
        DestroyToken.ThrowIfCancellationRequested();

        // Passed first: finishing reloads the home, which cancels this task.
        TutorialModel.Get(TutorialID.HeroDetail).Pass().Forget("Saving the tutorial's end");
        await TutorialHelper.FinishTutorialAsync(navigator, DestroyToken);
    }
}
