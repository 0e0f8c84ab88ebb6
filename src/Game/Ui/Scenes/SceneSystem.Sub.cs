/*
 * Opens and closes sub-scenes, and supplies the controller search, start wait and child unloading
 * that main-scene changes use as well. A load reads the scene, starts it, finds its controller,
 * enters that in _currentAllSubScenes and waits for its start before it publishes and answers. An
 * unload works from the leaves of the tree upwards and takes a scene off the list before its
 * objects go. The public requests hold the overall guard while they run, and Guarded turns their
 * exceptions into null.
 */
using Tempolane.Engine;

namespace Vay;

public sealed partial class SceneSystem
{
    /// <summary>Raised with the key of a sub-scene that failed to open while the screen that asked for it still exists.</summary>
    public static event Action<string>? SubSceneMissing;

    public async Task<Gpf.LoadSubSceneResponse<T>?> LoadSubSceneAsync<T>(string sceneKey, Gpf.SceneEntryParamBase? sceneEntryParam, Gpf.SceneBase? parentScene) where T : Gpf.SceneBase
    {
        Gpf.LoadSubSceneResponse<T>? response;
        // Entered before the first await, so IsSubSceneDue is true as soon as the request is made.
        // Two overlapping loads of one key make two entries, and each load removes one.
        _openingSubScenes.Add(sceneKey);
        using (GlobalCanvasManager.OverallGuardAutoScope())
        {
            response = await TryLoadSubSceneAsync<T>(sceneKey, sceneEntryParam, parentScene);
        }

        // Reached after a failed load too, because Guarded returns null instead of throwing. A key
        // left behind would keep IsOpeningSubScene true.
        _openingSubScenes.Remove(sceneKey);

        // With the parent gone or this component destroyed, nobody waits for the screen any more,
        // so null is then returned without a report.
        if (response == null && parentScene.IsAlive() && !DestroyToken.IsCancellationRequested)
        {
            Log.Error($"The scene \"{sceneKey}\" did not open");
            SubSceneMissing?.Invoke(sceneKey);
        }

        return response;
    }

    /// <summary>Loads a sub-scene of the main scene. Null when it did not open.</summary>
    public async Task<T?> LoadOverMainSceneAsync<T>(string sceneKey, Gpf.SceneEntryParamBase sceneEntryParam) where T : Gpf.SceneBase =>
        (await LoadSubSceneAsync<T>(sceneKey, sceneEntryParam, CurrentMainScene))?.LoadedScene;

    private Task<Gpf.LoadSubSceneResponse<T>?> TryLoadSubSceneAsync<T>(string sceneKey, Gpf.SceneEntryParamBase? sceneEntryParam, Gpf.SceneBase? parentScene) where T : Gpf.SceneBase =>
        Guarded($"Loading the scene \"{sceneKey}\"", async () =>
        {
            if (!parentScene.IsAlive())
            {
                return null;
            }

            // Started before the load and awaited after it, so both run side by side and the scene
            // starts only when both are done.
            var preparation = PrepareAsync(sceneKey);
            var scene = await SceneLoader.LoadAsync(sceneKey);
            await preparation;
            // The parent may have been unloaded during the awaits, so it is tested a second time
            // before anything is attached to it.
            if (scene == null || !parentScene.IsAlive())
            {
                scene?.Unload();
                return null;
            }

            scene.Start();
            if (FindController<T>(scene, sceneKey) is not { } controller)
            {
                scene.Unload();
                return null;
            }

            // Listed before OnEntry, so lookups made from there already find the scene. The unload
            // of a broken controller below needs the entry too, since it skips scenes that are not
            // listed.
            _currentAllSubScenes.Add(controller);
            controller.OnEntry(sceneEntryParam, scene, parentScene);
            await Started(controller);
            if (controller.IsBroken)
            {
                await UnloadSubSceneRecursiveAsync(controller, parentScene.SceneKey);
                return null;
            }

            Log.Info($"Opened the sub-scene \"{sceneKey}\"");
            Messages.Publish(new Gpf.SceneLoadedMessage(controller.SceneKey, controller.GetType()));
            return new Gpf.LoadSubSceneResponse<T>(controller);
        });

    /// <summary>
    /// A scene that is not listed, null included, gives a response with an empty key; a null
    /// response means that the unload failed or was cancelled.
    /// </summary>
    public async Task<Gpf.UnloadSubSceneResponse?> UnloadSubSceneAsync<T>(T? subScene) where T : Gpf.SceneBase
    {
        using var block = GlobalCanvasManager.OverallGuardAutoScope();
        return await Guarded("Unloading a scene", async () =>
            !_currentAllSubScenes.Contains(subScene!)
                ? new Gpf.UnloadSubSceneResponse()
                : await UnloadSubSceneRecursiveAsync(subScene!, subScene!.ParentScene?.SceneKey ?? ""));
    }

    public async Task<Gpf.UnloadAllSubScenesResponse?> UnloadAllSubScenesAsync()
    {
        using var block = GlobalCanvasManager.OverallGuardAutoScope();
        return await Guarded("Unloading all scenes", async () =>
        {
            if (CurrentMainScene.IsAlive())
            {
                await UnloadSubScenesAsync(CurrentMainScene.ChildrenScenes, CurrentMainScene.SceneKey);
            }

            return new Gpf.UnloadAllSubScenesResponse();
        });
    }

    private Task UnloadSubScenesAsync(IReadOnlyList<Gpf.SceneBase> scenes, string destinationSceneKey)
    {
        // Started from the last to the first: a scene without children leaves the list before its start returns.
        var unloads = new List<Task>();
        // Counting down keeps the remaining indexes valid when a scene removes itself from its
        // parent during the call: of three, once index 2 is gone, 1 and 0 still fit.
        for (var i = scenes.Count - 1; i >= 0; i--)
        {
            unloads.Add(UnloadSubSceneRecursiveAsync(scenes[i], destinationSceneKey));
        }

        return Task.WhenAll(unloads);
    }

    private async Task<Gpf.UnloadSubSceneResponse> UnloadSubSceneRecursiveAsync(Gpf.SceneBase subScene, string destinationSceneKey)
    {
        if (subScene.ChildrenScenes.Count > 0)
        {
            await UnloadSubScenesAsync(subScene.ChildrenScenes, destinationSceneKey);
        }

        // Tested after the wait for the children, during which another request may have unloaded
        // this scene; the later one then gets the empty answer.
        if (!_currentAllSubScenes.Contains(subScene))
        {
            return new Gpf.UnloadSubSceneResponse();
        }

        // Read before the hook runs, so an ExitParam assigned only in OnBeforeUnload does not
        // reach the message or the response.
        var (key, type, exitParam) = (subScene.SceneKey, subScene.GetType(), subScene.ExitParam);
        BeforeUnload(subScene);
        _currentAllSubScenes.Remove(subScene);
        subScene.ParentScene?.RemoveChildScene(subScene);
        // For this frame the scene's objects still exist, but queries such as GetExistingScene no
        // longer find it.
        await Wait.Frame(DestroyToken);
        subScene.SceneInstance?.Unload();
        Assets.ReleaseUnused();
        Messages.Publish(new Gpf.SceneUnloadedMessage(key, type, exitParam, destinationSceneKey));
        return new Gpf.UnloadSubSceneResponse(key, type, exitParam);
    }

    /// <summary>The one controller of the requested class and key on the scene's root objects.</summary>
    private static T? FindController<T>(Scene? scene, string sceneKey) where T : Gpf.SceneBase
    {
        // A null scene counts as zero matches and takes the same error path. T may be a base
        // class, as when BackToPreviousScene asks for UIMenuControllerBase, so the key has to
        // single out the controller.
        var found = scene == null ? [] : Gpf.SceneQueries.GetRootComponents<T>(scene).Where(controller => controller.SceneKey == sceneKey).ToList();
        if (found.Count != 1)
        {
            Log.Error($"The scene \"{sceneKey}\" has {found.Count} controllers of the class {typeof(T).Name} on its root objects, not one");
            return null;
        }

        return found[0];
    }

    /// <summary>Waits until the scene has started, so that whoever opened it finds it ready.</summary>
    private Task Started(Gpf.SceneBase controller) =>
        Wait.Until(() => controller.HasStarted || !controller.IsAlive() || !controller.IsActiveAndEnabled, DestroyToken);

    /// <summary>
    /// Cancellation gives null silently, any other exception gives null and a log entry. The await
    /// must stay inside the try, as a task returned directly would carry its failure past the catch
    /// blocks.
    /// </summary>
    private static async Task<TResponse?> Guarded<TResponse>(string what, Func<Task<TResponse?>> work) where TResponse : class
    {
        try
        {
            return await work();
        }
        catch (OperationCanceledException)
        {
        }
        catch (Exception failure)
        {
            Log.Error(what + " failed", failure);
        }

        return null;
    }
}
