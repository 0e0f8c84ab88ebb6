using Tempolane.Engine;

namespace Vay;

// The roads between screens. None of them may end in front of a covered or blocked screen.
public sealed partial class GameInstance
{
    private CancellationTokenSource _journey = new();

    /// <summary>Goes a road. One that fails is told to the player, who then starts over; a restart ends all that are under way.</summary>
    private async Task RunTransition(string what, Func<CancellationToken, Task> road)
    {
        try
        {
            await road(_journey.Token);
        }
        catch (OperationCanceledException)
        {
        }
        catch (Exception failure)
        {
            Log.Error($"{what} failed", failure);
            ShowRoadBlocked(Object);
        }
    }

    /// <summary>Nobody is carried off into a screen that was chosen before the restart.</summary>
    private void EndJourneys()
    {
        var ended = _journey;
        _journey = new CancellationTokenSource();
        ended.Cancel();
        ended.Dispose();
    }

    /// <summary>Says that the game cannot go on from here, and starts over.</summary>
    internal static void ShowRoadBlocked(SceneObject? owner) =>
        ShowErrorDialog(owner, ApplicationCategory, DefaultMajor, 1, null, () => GotoInitializeScene(isCacheClear: false), null, okCloseDialog: true);

    private void ShowSceneMissing(string sceneKey) => ShowRoadBlocked(Object);

    /// <summary>The screen below goes on; the player only hears that nothing opened. The start tells of its own failures.</summary>
    private void ShowSubSceneMissing(string sceneKey)
    {
        if (SceneSystem.Instance.Alive()?.CurrentMainScene is not Initialize.ZRNInitializeSceneController)
        {
            ShowErrorDialog(Object, ApplicationCategory, DefaultMajor, 1, null, null, null, okCloseDialog: true);
        }
    }
}
