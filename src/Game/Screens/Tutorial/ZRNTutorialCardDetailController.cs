using Tempolane.Engine;

namespace Vay;

/// <summary>Explains levelling, and lets the player raise the card by at least four levels.</summary>
public sealed class ZRNTutorialCardDetailController : TutorialScript
{
    private const int LevelsToGain = 4;

    [FromScene] private Graphic _levelupButtonImage = null!;
    private bool _levelupRunning;
    private int _levelupFinished;

    public bool TutorialActive { get; set; }

    public ZRNCardDetailSceneController? SceneController { get; set; }

    public Graphic? BackButtonImage { get; set; }

    public async Task UpdateAsync()
    {
        await Pause(1000);
        await SayAsync(TutorialMessageWindowPosition.Center, "TXT_UI@TutorialText_7", "TXT_UI@TutorialText_8", "TXT_UI@TutorialText_10");
        await HighlightAsync(_levelupButtonImage.Rect);
        while (_levelupFinished < LevelsToGain)
        {
            Navigator!.ShowMaskImmediate();
            await Wait.Until(() => _levelupRunning || _levelupFinished >= LevelsToGain, Token);
            Navigator.HideMaskImmediate();
            await Wait.While(() => _levelupRunning, Token);
        }

        ClearHighlight();
        await SayAsync(TutorialMessageWindowPosition.Center, "TXT_UI@TutorialText_11", "TXT_UI@TutorialText_12");

        CatchTouches(false);
        var tutorial = TutorialModel.Get(TutorialID.CardDetail);
        await TutorialHelper.ShowHowToDialog(Object, tutorial, canCloseReachedLastPage: true).AwaitClosedAsync(Token);
        Token.ThrowIfCancellationRequested();
        tutorial.Pass().Forget("Recording the card tutorial");
        CardModel.Get(SceneController!.CardId).SendServerLevelUp().Forget("Saving the gained levels");
        await SayAsync(TutorialMessageWindowPosition.Center, "TXT_UI@TutorialText_29");
        await HighlightAsync(BackButtonImage!.Rect, Header.BackButtonArrow);
    }

    public void OnLevelupStarted() => _levelupRunning = _levelupFinished < LevelsToGain;

    public void OnLevelupEnded(bool isLevelGained)
    {
        if (!isLevelGained || ++_levelupFinished >= LevelsToGain)
        {
            _levelupRunning = false;
        }
    }
}
