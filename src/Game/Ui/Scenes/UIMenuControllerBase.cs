using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>
/// The base of the menu screens: the scene's name as key, a place on the back-key stack while it exists,
/// and a shared history that lets a screen go back to the one before it.
/// </summary>
public abstract partial class UIMenuControllerBase : VaySceneBase, PlatformEvent.IBackKeyHandler
{
    private static readonly Stack<string> _mainSceneHistory = new();

    static UIMenuControllerBase() => Statics.OnReset(ResetHistory);

    public override string SceneKey => Object.Scene?.Key ?? "";

    public virtual void OnPressBackKey() => BackToPreviousScene(dontpop: false, changeInputGuard: false);

    internal static void ResetHistory() => _mainSceneHistory.Clear();

    protected static UIMenuControllerBase? GetLatestUIMenuController()
    {
        var system = SceneSystem.Instance.Alive();
        return system?.CurrentAllSubScenes.OfType<UIMenuControllerBase>().LastOrDefault() ?? system?.CurrentMainScene.Alive() as UIMenuControllerBase;
    }

    protected static string GetLatestUIMenuControllerSceneKey() => GetLatestUIMenuController()?.SceneKey ?? "";

    protected override void StartMe()
    {
        base.StartMe();
        _mainSceneHistory.Push(SceneKey);
    }

    protected override void OnWake()
    {
        base.OnWake();
        PlatformEvent.PushBackKeyHandler(this);
    }

    protected override void OnDestroy() => PlatformEvent.RemoveBackKeyHandler(this);

    /// <summary>Forgets a screen that was unloaded from outside, if it is the latest one.</summary>
    protected static void PopHistory(string sceneKey)
    {
        if (_mainSceneHistory.TryPeek(out var latest) && latest == sceneKey)
        {
            _mainSceneHistory.Pop();
        }
    }

    protected void ClearHistory() => ResetHistory();

    /// <summary>Unloads this screen when it is a sub-scene, otherwise changes the main scene to the one before.</summary>
    protected void BackToPreviousScene(bool dontpop, bool changeInputGuard)
    {
        if (!dontpop)
        {
            _mainSceneHistory.TryPop(out _);
        }

        var system = SceneSystem.Instance.Alive();
        if (system == null)
        {
            return;
        }

        if (system.IsSubSceneExist(SceneKey))
        {
            system.UnloadSubScene(system.GetExistingScene(SceneKey)).Subscribe(_ => Finish());
            return;
        }

        if (!_mainSceneHistory.TryPop(out var previous))
        {
            // With an empty history, going back leads to the home.
            if (SceneKey == SceneKeyDef.HomeMenu)
            {
                Finish();
                return;
            }

            previous = SceneKeyDef.HomeMenu;
        }

        system.ChangeMainScene<UIMenuControllerBase>(previous, new UIMenuEntryParamBase()).Subscribe(_ => Finish());

        void Finish()
        {
            if (changeInputGuard)
            {
                GlobalCanvasManager.Instance.Alive()?.InputGuard?.Deactivate();
            }
        }
    }
}
