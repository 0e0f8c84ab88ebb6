using Tempolane.Engine;

namespace Vay;

/// <summary>
/// Root of the developer's panels. Only the boot menu loads it, so a player's game never has it. F1 opens the debug menu and
/// F2 returns to the boot menu.
/// </summary>
public sealed class DeveloperTools : Component
{
    private static DeveloperTools? _instance;

    [FromScene] private DebugMenu _debugMenu;

    static DeveloperTools() => Statics.OnReset(() => (_instance, OpeningSample) = (null, Task.CompletedTask));

    /// <summary>The sample that the boot menu is opening. It takes several steps, and nothing may change the scene in between.</summary>
    public static Task OpeningSample { get; set; } = Task.CompletedTask;

    public static bool IsLoaded => _instance.IsAlive();

    public static DebugMenu? Menu => _instance.Alive()?._debugMenu;

    /// <summary>Puts the panels on the debug canvas, where they outlive all scenes.</summary>
    public static void Load()
    {
        if (!IsLoaded && GlobalCanvasManager.Instance.Alive() is { } canvases)
        {
            canvases.DebugCanvas.Object.SetActive(true);
            Assets.Get<SceneTemplate>("DeveloperLayout", canvases)?.Instantiate(canvases.DebugCanvas.Transform);
        }
    }

    /// <summary>Every component of a kind in the open scenes.</summary>
    public static List<T> FindAll<T>() where T : class => [.. Scene.All.SelectMany(scene => Gpf.SceneQueries.GetAllComponents<T>(scene, includeInactive: false))];

    protected override void OnWake() => _instance = this;

    protected override void OnUpdate()
    {
        if (Input.WentDown(Key.F1))
        {
            CloseOrOpenMenu();
        }
        else if (Input.WentDown(Key.F2))
        {
            CloseWindows();
            _debugMenu.BackToBootMenu();
        }
    }

    private void CloseOrOpenMenu()
    {
        if (!CloseWindows())
        {
            _debugMenu.ToggleActive();
        }
    }

    private bool CloseWindows()
    {
        var open = Object.GetAllInChildren<DeveloperWindow>();
        open.ForEach(window => window.OnPressBackKey());
        return open.Count > 0;
    }
}
