using Tempolane.Engine;

namespace Vay;

// Transitions between screens. None of them may end with a covered or blocked screen.
public sealed partial class GameInstance
{
    private CancellationTokenSource _untilRestart = new();

    /// <summary>Cancelled by the next restart.</summary>
    internal CancellationToken RestartToken => _untilRestart.Token;

    /// <summary>Runs a screen transition. A failure is shown to the player and restarts the game; a restart cancels all running transitions.</summary>
    private async Task RunTransition(string what, Func<CancellationToken, Task> transition)
    {
        try
        {
            await transition(_untilRestart.Token);
        }
        catch (OperationCanceledException)
        {
        }
        catch (Exception failure)
        {
            Log.Error($"{what} failed", failure);
            ShowErrorAndRestart(Object);
        }
    }

    /// <summary>Cancels the transitions that were started before a restart.</summary>
    private void CancelTransitions()
    {
        var ended = _untilRestart;
        _untilRestart = new CancellationTokenSource();
        ended.Cancel();
        ended.Dispose();
    }

    /// <summary>Tells the player that the game cannot continue, and restarts it.</summary>
    internal static void ShowErrorAndRestart(SceneObject? owner) =>
        ErrorDialogs.ShowUnnamed(owner, () => GotoInitializeScene(isCacheClear: false));

    private void ShowSceneMissing(string sceneKey) => ShowErrorAndRestart(Object);

    /// <summary>The screen below stays usable; the player is only told that nothing opened. Start-up reports its own failures.</summary>
    private void ShowSubSceneMissing(string sceneKey)
    {
        if (SceneSystem.Instance.Alive()?.CurrentMainScene is not Initialize.ZRNInitializeSceneController)
        {
            ErrorDialogs.ShowUnnamed(Object, null);
        }
    }
}
