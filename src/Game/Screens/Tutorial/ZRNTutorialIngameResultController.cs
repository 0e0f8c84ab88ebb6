using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>Explains the result of the tutorial live, and leads home. That of the first real live is the player's to leave, like any other.</summary>
public sealed class ZRNTutorialIngameResultController : TutorialScript
{
    /// <summary>The result's own button. The tutorial leads on by itself, and to another place.</summary>
    [FromScene] private SceneObject _wayOut;

    public static bool CheckTutorial() => !TutorialModel.Get(TutorialID.Ingame).Passed;

    public Task SetupAsync() => CreateNavigatorAsync();

    /// <summary>Does nothing after an ordinary live.</summary>
    public async Task RunIfDueAsync()
    {
        if (!_isSetupped && VolatileContext.Instance is { IsFirstDRD: true, IsIngameTutorial: true } or { IsFirstDRD: true, IsIngameTutorialRetry: true })
        {
            _wayOut.SetActive(false);
            await SetupAsync();
            _wayOut.SetActive(!_isSetupped);
            await UpdateAsync();
        }
    }

    public async Task UpdateAsync()
    {
        if (!_isSetupped || !VolatileContext.Instance.IsFirstDRD)
        {
            return;
        }

        using (Guard.Auto())
        {
            await Pause(2000);
        }

        var isRepeated = ZRNTutorialHomeController.CheckTutorial() == ZRNTutorialHomeController.NoStep;
        await SayAsync(TutorialMessageWindowPosition.CenterBottom, isRepeated ? "TXT_UI@TutorialText_1_Again" : "TXT_UI@TutorialText_1", "TXT_UI@TutorialText_2", "TXT_UI@TutorialText_3");

        // One more press after the last message must not reach the result's own way out.
        using (Guard.Auto())
        {
            await Pause(2000);
            await TransitionManager.FadeOut(null, Color.Black).LastOrDefaultAsync(cancellationToken: Token);
        }

        GameInstance.Instance!.GotoHomeMenuScene(NeedCheckDownload: false, isTutorialEnd: true);
    }
}
