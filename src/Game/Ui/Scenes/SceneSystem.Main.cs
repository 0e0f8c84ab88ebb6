using R3;
using Tempolane.Engine;

namespace Vay;

public sealed partial class SceneSystem
{
    private int _change;
    private bool _isStartingOver;

    /// <summary>Raised with the key of a main scene that failed to open, so that the player can be told.</summary>
    public static event Action<string>? MainSceneMissing;

    /// <summary>Runs while the scene of a key is read; the scene waits for it.</summary>
    public static Func<string, Task> PrepareAsync { get; set; } = static _ => Task.CompletedTask;

    /// <summary>The scene that a main-scene change leaves.</summary>
    private readonly record struct SceneExitData(string? key, Type? type, Gpf.SceneExitParamBase? param)
    {
        /// <summary>A live that starts again wants the same files once more.</summary>
        public bool NeedsAssetsFor(string destinationSceneKey) => key == destinationSceneKey && destinationSceneKey != TotallyResetMainSceneKey;
    }

    public async Task<Gpf.ChangeMainSceneResponse<T>?> ChangeMainSceneAsync<T>(string sceneKey, Gpf.SceneEntryParamBase? sceneEntryParam) where T : Gpf.SceneBase
    {
        var startsOver = sceneKey == TotallyResetMainSceneKey;
        if (_isStartingOver && !startsOver)
        {
            Log.Info($"The game starts over; the change to \"{sceneKey}\" is dropped");
            return null;
        }

        // When two changes overlap, the newer one wins, however far the older one has come.
        _isStartingOver = startsOver;
        var change = ++_change;
        Gpf.ChangeMainSceneResponse<T>? response = null;
        try
        {
            SceneExitData exit;
            bool unloadPublished;
            Task? loadingScreenDone;
            using (GlobalCanvasManager.OverallGuardAutoScope())
            {
                exit = await LeaveMainSceneAsync(sceneKey);
                (loadingScreenDone, unloadPublished) = await OpenLoadingSceneAsync(sceneKey, sceneEntryParam, exit, change);
            }

            if (loadingScreenDone != null)
            {
                await loadingScreenDone;
            }

            StopIfOvertaken(change);

            using (GlobalCanvasManager.OverallGuardAutoScope())
            {
                ResetBeforeDestination(sceneKey);
                response = await LoadDestinationAsync<T>(sceneKey, sceneEntryParam, exit, unloadPublished, change);
            }

            if (response != null)
            {
                Log.Info($"Opened the scene \"{sceneKey}\"");
            }
        }
        catch (OperationCanceledException)
        {
        }
        catch (Exception failure)
        {
            Log.Error($"The change to the scene \"{sceneKey}\" failed", failure);
        }

        if (change != _change)
        {
            return response;
        }

        _isStartingOver = false;
        if (startsOver)
        {
            GlobalCanvasManager.Instance.Alive()?.OverallGuard?.ForceDeactivate(backup: false);
        }

        if (response == null && !DestroyToken.IsCancellationRequested)
        {
            ReportMissing(sceneKey);
        }

        return response;
    }

    private void StopIfOvertaken(int change)
    {
        if (change != _change)
        {
            throw new OperationCanceledException("A newer change of the main scene is under way.");
        }
    }

    private async Task<SceneExitData> LeaveMainSceneAsync(string destinationSceneKey)
    {
        if (!CurrentMainScene.IsAlive())
        {
            return default;
        }

        var leaving = CurrentMainScene;
        leaving.EndStay();
        await UnloadSubScenesAsync(leaving.ChildrenScenes, destinationSceneKey);
        var exit = new SceneExitData(leaving.SceneKey, leaving.GetType(), leaving.ExitParam);
        BeforeUnload(leaving);
        return exit;
    }

    /// <summary>Gives a task that ends with the loading screen's work, or null when there is no loading scene.</summary>
    private async Task<(Task? Done, bool UnloadPublished)> OpenLoadingSceneAsync(string sceneKey, Gpf.SceneEntryParamBase? sceneEntryParam, SceneExitData exit, int change)
    {
        if (LoadingSceneKey.Length == 0)
        {
            return (null, false);
        }

        DestroyDialogs();
        var scene = await LoadAloneAsync(LoadingSceneKey, change, keepsAssets: exit.NeedsAssetsFor(sceneKey));
        if (scene == null)
        {
            // The old scene is still loaded and is unloaded when the destination arrives.
            return (null, false);
        }

        var published = PublishUnload(exit, sceneKey);
        var controller = FindController<Gpf.SceneBase>(scene, LoadingSceneKey);
        if (controller == null)
        {
            return (null, published);
        }

        // Listen before the loading screen starts: one that has nothing to load may be done at once.
        var done = Messages.Receive<Gpf.LoadingAssetsMessage>().FirstAsync(DestroyToken);
        CurrentMainScene = controller;
        controller.OnEntry(sceneEntryParam, scene, null);
        return (done, published);
    }

    private static void ResetBeforeDestination(string sceneKey)
    {
        DestroyDialogs();
        if (sceneKey == TotallyResetMainSceneKey)
        {
            PlatformEvent.ResetBySceneChange();
        }
    }

    private async Task<Gpf.ChangeMainSceneResponse<T>?> LoadDestinationAsync<T>(string sceneKey, Gpf.SceneEntryParamBase? sceneEntryParam, SceneExitData exit, bool unloadPublished, int change) where T : Gpf.SceneBase
    {
        var scene = await LoadAloneAsync(sceneKey, change, keepsAssets: exit.NeedsAssetsFor(sceneKey));
        if (!unloadPublished && scene != null)
        {
            PublishUnload(exit, sceneKey);
        }

        if (FindController<T>(scene, sceneKey) is not { } controller)
        {
            return null;
        }

        CurrentMainScene = controller;
        _isStartingOver = false;
        controller.OnEntry(sceneEntryParam, scene!, null);
        await Started(controller);
        StopIfOvertaken(change);
        if (controller.IsBroken)
        {
            return null;
        }

        Messages.Publish(new Gpf.SceneLoadedMessage(controller.SceneKey, controller.GetType()));
        Messages.Publish(new Gpf.MainSceneChangedMessage(exit.key ?? "", exit.type, exit.param, controller.SceneKey, controller.GetType()));
        return new Gpf.ChangeMainSceneResponse<T>(controller, exit.key ?? "", exit.type, exit.param);
    }

    /// <summary>Loads a scene in place of all others: the old ones are gone to the last hook before the new one wakes.</summary>
    private async Task<Scene?> LoadAloneAsync(string sceneKey, int change, bool keepsAssets)
    {
        var preparation = PrepareAsync(sceneKey);
        var scene = await SceneLoader.LoadAsync(sceneKey);
        await preparation;
        if (change != _change)
        {
            scene?.Unload();
            StopIfOvertaken(change);
        }

        if (scene == null)
        {
            return null;
        }

        // Sub-scenes that were opened under the loading screen go with it.
        foreach (var left in _currentAllSubScenes.AsEnumerable().Reverse().ToArray())
        {
            BeforeUnload(left);
        }

        _currentAllSubScenes.Clear();
        foreach (var old in Scene.All.Reverse().ToArray())
        {
            old.Unload();
        }

        if (!keepsAssets)
        {
            Assets.ReleaseUnused();
        }

        scene.Start();
        return scene;
    }

    private static bool PublishUnload(SceneExitData exit, string destinationSceneKey)
    {
        if (exit.type == null)
        {
            return false;
        }

        Messages.Publish(new Gpf.SceneUnloadedMessage(exit.key!, exit.type, exit.param, destinationSceneKey));
        return true;
    }

    private static void DestroyDialogs()
    {
        if (NewDialogManager.Exists)
        {
            NewDialogManager.I!.DestroyAll();
        }
    }

    /// <summary>A destination that did not open must not leave a covered or blocked screen behind.</summary>
    private static void ReportMissing(string sceneKey)
    {
        Log.Error($"The scene \"{sceneKey}\" did not open");
        GlobalCanvasManager.Instance.Alive()?.InputGuard?.Deactivate();
        MainSceneMissing?.Invoke(sceneKey);
    }
}
