using Tempolane.Engine;

namespace Vay;

// Transitions between screens. None of them may end with a covered or blocked screen.
public sealed partial class GameInstance
{
    /// <summary>From one restart of the game to the next. Transitions end with it.</summary>
    internal Lifespan Run => field ??= new(this);

    /// <summary>Runs a screen transition. A failure is shown to the player and restarts the game; a restart cancels all running transitions.</summary>
    private async Task RunTransition(string what, Func<CancellationToken, Task> transition)
    {
        try
        {
            await transition(Run.Token);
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
