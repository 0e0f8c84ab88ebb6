using Tempolane.Engine;

namespace Vay;

/// <summary>Sends the back key to whatever lies on top, unless the screen is blocked.</summary>
public sealed class PlatformEvent : Component
{
    private static PlatformEvent? instance;
    private readonly List<IBackKeyHandler> _backKeyHandlers = new(4);

    /// <summary>Something that the back key closes or leaves.</summary>
    public interface IBackKeyHandler
    {
        void OnPressBackKey();

        /// <summary>A newcomer may leave this by the back key, and close whatever opens over it.</summary>
        bool WorksForNewcomers => false;

        /// <summary>A newcomer who may not leave this is told so. A loading screen is no step to finish, and at the start it stands before it is known who plays.</summary>
        bool IsStepForNewcomers => true;
    }

    /// <summary>Puts a handler on top; one that is listed already keeps its place.</summary>
    public static void PushBackKeyHandler(IBackKeyHandler handler)
    {
        if (instance.IsAlive() && !instance._backKeyHandlers.Contains(handler))
        {
            instance._backKeyHandlers.Add(handler);
        }
    }

    public static void RemoveBackKeyHandler(IBackKeyHandler handler)
    {
        var handlers = instance.Alive()?._backKeyHandlers;
        if (handlers != null && handlers.LastIndexOf(handler) is >= 0 and var at)
        {
            handlers.RemoveAt(at);
        }
    }

    public static void ResetBySceneChange() => instance.Alive()?._backKeyHandlers.Clear();

    /// <summary>What a press of the back key does; the frame's input calls it.</summary>
    public void PressBackKey()
    {
        if (GlobalCanvasManager.Instance.Alive() is not { } canvases
            || canvases.OverallGuard.Alive() is { IsGuarding: true }
            || canvases.InputGuard.Alive() is { Object.IsActive: true }
            || MasterManager.Instance == null || MasterManager.TutorialPopupMaster?.Records == null
            || _backKeyHandlers.Count == 0)
        {
            return;
        }

        var topmost = FindTopmost();
        if (TutorialModel.Get((int)TutorialID.HeroDetail).Passed || _backKeyHandlers.Exists(static handler => handler.WorksForNewcomers))
        {
            topmost.OnPressBackKey();
        }
        else if (topmost.IsStepForNewcomers)
        {
            Toast.Show(MasterManager.GetText("TXT_UI@Tutorial_NotBack"), isAtTop: true);
        }
    }

    protected override void OnWake()
    {
        if (instance.IsAlive())
        {
            DestroyComponent();
            return;
        }

        instance = this;
        EventSystem.BackPressed += OnBackPressed;
    }

    /// <summary>What was shown last, or a dialog that lies over it: a screen may have opened by itself below one.</summary>
    private IBackKeyHandler FindTopmost()
    {
        return _backKeyHandlers.Where(handler => handler is BaseDialog || handler == _backKeyHandlers[^1]).Reverse().MaxBy(OrderOf)!;

        static int OrderOf(IBackKeyHandler shown) => shown is Component { Object.Transform: RectTransform { Canvas.Order: var order } } ? order : 0;
    }

    private void OnBackPressed()
    {
        if (IsActiveAndEnabled)
        {
            PressBackKey();
        }
    }

    protected override void OnDestroy()
    {
        EventSystem.BackPressed -= OnBackPressed;
        if (ReferenceEquals(instance, this))
        {
            instance = null;
        }
    }
}
