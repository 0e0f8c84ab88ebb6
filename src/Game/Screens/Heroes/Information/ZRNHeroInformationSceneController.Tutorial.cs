/*
 * Runs the closing messages once FinishMedalUse is set, and keeps the back button disabled
 * meanwhile. The first wait ends with the screen's own token; the later ones use
 * _cancellationTokenSource, which EndTutorial cancels when the screen unloads.
 */
using Tempolane.Engine;

namespace Vay;

// The last step of the tutorial, which follows the first medal use.
public sealed partial class ZRNHeroInformationSceneController
{
    private CancellationTokenSource? _cancellationTokenSource;

    public ZRNTutorialNavigator? Navigator { get; set; }

    public async Task StartTutorialIfNeeded()
    {
        // ReplaceHeroInfo sets the flag back to false, so after a change of hero this goes on
        // waiting.
        await Wait.Until(() => FinishMedalUse, DestroyToken);
        var tutorial = TutorialModel.Get(TutorialID.HeroDetail);
        Navigator = GlobalCanvasManager.Instance!.TutorialRoot.Object.GetInChildren<ZRNTutorialNavigator>(includeInactive: true);
        if (tutorial.Passed || Navigator is not { } navigator)
        {
            // The hero list disabled the back button before calling this method, so leaving early
            // has to give it back.
            SetHeaderUsable(true);
            return;
        }

        Header.SetBackButtonInteractable(false);
        var token = (_cancellationTokenSource = new CancellationTokenSource()).Token;
        await Wait.Frame(token);
        Header.SetBackButtonInteractable(false);
        navigator.TouchDetector.Object.SetActive(true);
        GuardedScenes.LowerGuard();
        await SayAsync(TutorialMessageWindowPosition.Top, "TXT_UI@TutorialText_19", "TXT_UI@TutorialText_20");

        // Sent before the second pair of messages and not awaited, so leaving during that pair
        // does not hold the pass back.
        tutorial.Pass().Forget("Passing the hero tutorial");
        navigator.TouchDetector.Object.SetActive(true);
        await SayAsync(TutorialMessageWindowPosition.Center, "TXT_UI@TutorialText_22", "TXT_UI@TutorialText_23");
        navigator.TouchDetector.Object.SetActive(false);
        await TutorialHelper.FinishTutorialAsync(navigator, token);

        async Task SayAsync(TutorialMessageWindowPosition position, string firstId, string secondId)
        {
            navigator.SetMessageWindowPosition(position);
            await navigator.MessageWindow.Show(firstId, token);
            await navigator.WaitTouchedAsync(token);
            await navigator.MessageWindow.Show(secondId, token);
            await navigator.WaitTouchedAndHideAsync(token);
        }
    }

    /// <summary>
    /// Does nothing if the messages never began, as the source is then null.
    /// </summary>
    private void EndTutorial()
    {
        _cancellationTokenSource?.Cancel();
        _cancellationTokenSource?.Dispose();
        _cancellationTokenSource = null;
    }
}
