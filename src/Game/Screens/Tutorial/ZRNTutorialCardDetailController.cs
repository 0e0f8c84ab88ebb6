/*
 * Runs the levelling lesson as one awaited sequence: messages, the lit level-up button, more
 * messages, the how-to dialog, then the arrow to the way back. UpdateAsync waits on fields that
 * only OnLevelupStarted and OnLevelupEnded change, so both must be called while its loop runs.
 * SceneController and BackButtonImage are needed by the end of the sequence.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>Explains levelling, and lets the player raise the card by at least four levels.</summary>
public sealed class ZRNTutorialCardDetailController : TutorialScript
{
    private const int LevelsToGain = 4;

    [FromScene] private Graphic _levelupButtonImage;
    private bool _levelupRunning;
    private int _levelupFinished;

    public bool TutorialActive { get; set; }

    public ZRNCardDetailSceneController? SceneController { get; set; }

    public Graphic? BackButtonImage { get; set; }

    /// <summary>Further levels would only cost the player items that are needed later.</summary>
    public bool HasEnoughLevels => _levelupFinished >= LevelsToGain;

    public async Task UpdateAsync()
    {
        await Pause(1000);

        // Power and skill stand in the middle, the button to hold down at the bottom.
        await SayAsync(TutorialMessageWindowPosition.CenterBottom, "TXT_UI@TutorialText_7", "TXT_UI@TutorialText_8");
        await SayAsync(TutorialMessageWindowPosition.Top, "TXT_UI@TutorialText_10", toHold: _levelupButtonImage.Get<Button>()!);
        Highlight(_levelupButtonImage.Rect);
        while (!HasEnoughLevels)
        {
            // The second condition matters when the last level starts and ends unseen between two
            // looks: OnLevelupStarted no longer raises the flag then, and this wait would hang.
            await Wait.Until(() => _levelupRunning || HasEnoughLevels, Token);
            Navigator!.HideMaskImmediate();
            await Wait.While(() => _levelupRunning, Token);
            Navigator.ShowMaskImmediate();
        }

        ClearHighlight();
        await SayAsync(TutorialMessageWindowPosition.CenterBottom, "TXT_UI@TutorialText_11", "TXT_UI@TutorialText_12");

        CatchTouches(false);
        var tutorial = TutorialModel.Get(TutorialID.CardDetail);
        await TutorialHelper.ShowHowToDialog(Object, tutorial, canCloseReachedLastPage: true).AwaitClosedAsync(Token);
        Token.ThrowIfCancellationRequested();
        tutorial.Pass().Forget("Recording the card tutorial");
        CardModel.Get(SceneController!.CardId).SendServerLevelUp().Forget("Saving the gained levels");
        await SayAsync(TutorialMessageWindowPosition.Center, "TXT_UI@TutorialText_29");
        Highlight(BackButtonImage!.Rect, Header.BackButtonArrow);
    }

    public void OnLevelupStarted() => _levelupRunning = !HasEnoughLevels;

    /// <summary>
    /// A gained level keeps the run going until the fourth, and an end without one stops it. After
    /// three gains and a failure the count is 3 and the mask returns; one more gain makes 4 and
    /// ends the loop.
    /// </summary>
    public void OnLevelupEnded(bool isLevelGained)
    {
        _levelupFinished += isLevelGained ? 1 : 0;
        _levelupRunning &= isLevelGained && !HasEnoughLevels;
    }
}
