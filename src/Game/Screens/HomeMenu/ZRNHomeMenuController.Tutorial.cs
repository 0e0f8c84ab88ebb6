using R3;
using Tempolane.Engine;
using static Vay.ZRNTutorialHomeController;

namespace Vay;

// The home's part in the first-play tutorial: every control is locked but the one that the step is about.
public sealed partial class ZRNHomeMenuController
{
    [FromScene] private ZRNTutorialHomeController _tutorialController;

    /// <summary>The tutorial's step when the home started; 0 when none runs.</summary>
    private int _isTutorial;
    private bool _isTutorialDummyHome;
    private bool _hasStartedLastMessage;

    public void TutorialButtonControll(int step)
    {
        if (step == NoStep)
        {
            return;
        }

        SetSubMenuButtonsInteractable(false);
        _mainMenu.SetButtonsInteractable(liveInteractable: step == SongSelectStep, othersInteractable: false);
        CommonUI.Communicate?.SetButtonsInteractable(false);
        _mainMenu.SetGachaInteractable(step == GachaStep);
        _mainMenu.SetMemberListInteractable(step == MemberStep);
        _mainMenu.SetHeroListInteractable(step == HeroStep && !DebugSettingsAsset.IsOffline);

        // Both the start-up chain and the tutorial's controller come here.
        if (step == HeroStep && DebugSettingsAsset.IsOffline && !_hasStartedLastMessage)
        {
            _hasStartedLastMessage = true;
            OfflineLastTutorialMessage().Forget("The tutorial's last messages");
        }
    }

    public void ContinueTutorial() => _tutorialController.UpdateAsync(ZRNTutorialHomeController.CheckTutorial()).Forget("The home's tutorial");

    private void TakeOverTutorialFlags()
    {
        var context = VolatileContext.Instance;
        if (context.IsFirstRMK)
        {
            TutorialModel.Get(TutorialID.Live).Pass().Forget("Saving the tutorial's progress");
            _isTutorial = HeroStep;
        }

        context.IsFirstDRD = context.IsFirstRMK = context.IsIngameTutorial = false;
    }

    private async Task SetupTutorialAsync()
    {
        await _tutorialController.SetupAsync();
        _cancellationToken.ThrowIfCancellationRequested();
        _tutorialController.Connect(CommonUI.OutgameHeader!.ConfigButtonImage, _cardListScene!, _songSelectScene!);
    }

    private void StartTutorial()
    {
        _tutorialController.UpdateAsync(_isTutorial).Forget("The home's tutorial");
        _tutorialController.OnTutorialCompletedAsObservable().Subscribe(_ =>
        {
            CheckAndOpenAnyInvites();
            OpenSubScenesAsync().Forget("The home's pop-ups");
        }).AddTo(this);
    }

    private async Task OfflineLastTutorialMessage()
    {
        GlobalGuard.Deactivate();
        var root = GlobalCanvasManager.Instance!.TutorialRoot.Object;
        await Wait.Until(() => root.GetInChildren<ZRNTutorialNavigator>() != null, _cancellationToken);
        var navigator = root.GetInChildren<ZRNTutorialNavigator>()!;
        navigator.TouchDetector.Object.SetActive(true);
        navigator.SetMessageWindowPosition(TutorialMessageWindowPosition.Center);
        await navigator.MessageWindow.Show("TXT_UI@TutorialText_22", _cancellationToken);
        await navigator.WaitTouchedAsync(_cancellationToken);
        await navigator.MessageWindow.Show("TXT_UI@TutorialText_23", _cancellationToken);
        await navigator.WaitTouchedAndHideAsync(_cancellationToken);
        navigator.TouchDetector.Object.SetActive(false);
        _cancellationToken.ThrowIfCancellationRequested();

        // Passed first: finishing reloads the home, which cancels this task.
        TutorialModel.Get(TutorialID.HeroDetail).Pass().Forget("Saving the tutorial's end");
        await TutorialHelper.FinishTutorialAsync(navigator, _cancellationToken);
    }
}
