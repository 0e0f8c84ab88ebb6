using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>Opens a sub-scene over the main scene behind the input guard.</summary>
internal static class GuardedScenes
{
    public static void RaiseGuard() => GlobalCanvasManager.Instance.Alive()?.InputGuard.Activate();

    public static void LowerGuard() => GlobalCanvasManager.Instance.Alive()?.InputGuard.Deactivate();

    /// <summary>Leaves the guard up for the new screen to lower. When the scene is open already or does not load, the guard is down and the result null.</summary>
    public static async Task<T?> OpenAsync<T>(string sceneKey) where T : Gpf.SceneBase
    {
        var system = SceneSystem.Instance!;
        if (system.IsSubSceneExist(sceneKey))
        {
            return null;
        }

        RaiseGuard();
        T? scene = null;
        try
        {
            await system.LoadSubSceneAsync<T>(sceneKey, new UIMenuEntryParamBase(), system.CurrentMainScene);
            return scene = system.GetExistingScene(sceneKey) as T;
        }
        finally
        {
            if (scene == null)
            {
                LowerGuard();
            }
        }
    }

    public static Observable<Unit> OnUnloaded(string sceneKey) =>
        Messages.Receive<Gpf.SceneUnloadedMessage>().Where(message => message.UnloadedSceneKey == sceneKey).AsUnitObservable();

    /// <summary>Gives the header back to a screen whenever the store closes over it.</summary>
    public static IDisposable RestoreHeaderAfterStore(string sceneKey) =>
        OnUnloaded(SceneKeyDef.Store).Subscribe(_ => CommonUIManager.Instance.Alive()?.OutgameHeader?.UpdateViewSetting(sceneKey));

    /// <summary>Removes the transition that covers the screen, then lowers the guard.</summary>
    public static IDisposable Uncover() => (TransitionManager.InAsync() ?? Observable.ReturnUnit()).Subscribe(_ => LowerGuard());
}
