using Tempolane.Engine;

namespace Vay;

/// <summary>Opens the store over the current main scene, for the many screens that link to it.</summary>
public static class StoreOpener
{
    public const int CoinsPage = 1;
    public const int BoostPage = 4;

    /// <summary>Holds the input guard while the store loads. Yields none when it did not open; the scene system tells the player.</summary>
    public static async Task<ZRNStoreSceneController?> OpenAsync(int page, Action? onClosed = null)
    {
        using var guard = GlobalCanvasManager.Instance!.InputGuard.Auto();
        var scenes = SceneSystem.Instance!;
        var response = await scenes.LoadSubSceneAsync<ZRNStoreSceneController>(SceneKeyDef.Store, new StoreSceneEntryParam { page = page }, scenes.CurrentMainScene);
        var store = response?.LoadedScene;
        if (store.IsAlive() && onClosed != null)
        {
            store.OnClickCloseButton = onClosed;
        }

        return store;
    }
}
