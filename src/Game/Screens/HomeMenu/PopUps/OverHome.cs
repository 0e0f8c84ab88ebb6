using Tempolane.Engine;

namespace Vay;

/// <summary>Screens and dialogs that lie over the home. Waiting for one ends with the home.</summary>
internal static class OverHome
{
    /// <summary>
    /// Raises the input guard and loads a sub-scene. The guard stays up for the scene or the caller to lower,
    /// unless the load fails: then it is lowered here and the result is null.
    /// </summary>
    public static async Task<T?> LoadOverAsync<T>(this VaySceneBase home, string sceneKey, Gpf.SceneEntryParamBase? entryParam = null) where T : Gpf.SceneBase
    {
        GlobalCanvasManager.Instance!.InputGuard.Activate();
        var response = await SceneSystem.Instance!.LoadSubSceneAsync<T>(sceneKey, entryParam ?? new UIMenuEntryParamBase(), home);
        home.DestroyToken.ThrowIfCancellationRequested();
        if (response == null)
        {
            GlobalCanvasManager.Instance!.InputGuard.Deactivate();
        }

        return response?.LoadedScene;
    }

    public static async Task ClosedAsync(this VaySceneBase home, BaseDialog dialog)
    {
        await dialog.AwaitClosedAsync(home.DestroyToken);
        home.DestroyToken.ThrowIfCancellationRequested();
    }
}
