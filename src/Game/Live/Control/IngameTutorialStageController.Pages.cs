/*
 * Shows the tutorial's opening pages during the matching state and ends that state once they are
 * read. SetupMatching starts the page loop without awaiting it; the loop reports back through
 * _tutorialOpeningDialogFinished, which UpdateMatching checks.
 */
using Tempolane.Engine;

namespace Vay.Ingame;

// The opening pages, which take the place of the wait for other players.
public sealed partial class IngameTutorialStageController
{
    private static readonly TutorialDialogDesign[] DRDTutorialDialogs = [TutorialDialogDesign.Tutorial01, TutorialDialogDesign.Tutorial02];
    private static readonly TutorialDialogDesign[] RMKTutorialDialogs = [TutorialDialogDesign.Tutorial03, TutorialDialogDesign.Tutorial04];

    [FromScene(Optional = true)] private TutorialDialogDesign[] _openingTutorialDialogs = [];
    private int _tutorialOpeningDialogProgress;
    /// <summary>
    /// Is not reset here, so a further SetupMatching on the same controller shows no pages again.
    /// </summary>
    private bool _tutorialOpeningDialogFinished;

    protected override void SetupMatching()
    {
        _uiController.ShowMatchingUI();
        if (!_tutorialOpeningDialogFinished)
        {
            OpenOpeningTutorialDialog().Forget("The tutorial's pages");
        }
    }

    protected override void UpdateMatching()
    {
        base.UpdateMatching();
        // The remaining time is only displayed; running out does not end the matching here.
        _matingTime -= GameTime.Delta;
        _uiController.SetMatchingCountDownText(_matingTime);
        if (_tutorialOpeningDialogFinished)
        {
            OnMatchingFinished();
        }
    }

    private async Task OpenOpeningTutorialDialog()
    {
        // The first chosen live is tested first and wins if both terms hold. An empty list
        // finishes at once.
        var pages = Terms.IsFirstChosenLive ? RMKTutorialDialogs : Terms.IsFirstLive ? DRDTutorialDialogs : _openingTutorialDialogs;
        while (_tutorialOpeningDialogProgress < pages.Length)
        {
            var dialog = await NewDialogManager.I.OpenTutorialDialog(pages[_tutorialOpeningDialogProgress], Object, DestroyToken);
            dialog?.Setup(_tutorialOpeningDialogProgress);

            // A page that cannot be shown is passed over.
            var answer = dialog == null ? ButtonKind.Ok : await dialog.AwaitSelectedAsync(DestroyToken);
            // Stops the loop when the stage was destroyed while a page was open, before another
            // page is opened.
            DestroyToken.ThrowIfCancellationRequested();
            // Ok goes one page on, another answer one back, but not below 0. With two pages, Ok,
            // back, Ok, Ok gives 1, 0, 1, 2, and 2 ends the loop.
            _tutorialOpeningDialogProgress = Math.Max(0, _tutorialOpeningDialogProgress + (answer == ButtonKind.Ok ? 1 : -1));
        }

        _tutorialOpeningDialogFinished = true;
    }
}
