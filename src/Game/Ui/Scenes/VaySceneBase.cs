using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>The base of every scene controller of the game.</summary>
public abstract class VaySceneBase : Gpf.SceneBase
{
    /// <summary>The state of a screen that animates its opening and closing.</summary>
    public enum SceneState
    {
        Invalid,
        Opening,
        Opened,
        Closing,
        Closed,
    }

    /// <summary>The screen has taken one of its ways out.</summary>
    protected bool IsLeaving { get; private set; }

    public override void OnBeforeUnload()
    {
        base.OnBeforeUnload();
        if (SceneInstance is not { } scene)
        {
            return;
        }

        // No camera of a scene that goes away may hold on to a render texture.
        foreach (var camera in Gpf.SceneQueries.GetAllComponents<Camera>(scene, includeInactive: true))
        {
            camera.Target = null;
        }
    }

    /// <summary>
    /// Removes the transition that covers the screen and lowers the input guard: at once, or, when there is a callback,
    /// just before it runs at the end of the transition.
    /// </summary>
    protected void Uncover(float seconds = 0.5f, Action? onUncovered = null)
    {
        if (TransitionManager.LastTransition is FadeTransition fade)
        {
            fade.Duration = seconds;
        }

        if (onUncovered == null)
        {
            LowerGuard();
        }

        (TransitionManager.InAsync() ?? Observable.Return(Unit.Default)).Where(_ => onUncovered != null).Subscribe(_ =>
        {
            LowerGuard();
            onUncovered!();
        }).AddTo(this);
    }

    /// <summary>Fades the screen to a colour, then goes on, unless the screen is gone by then.</summary>
    protected void Cover(float seconds, Color color, Action onCovered) => TransitionManager.FadeOut(seconds, color).Subscribe(_ => onCovered()).AddTo(this);

    /// <summary>True only for the first call, so that a screen takes one way out. Raises the input guard, which the next screen lowers.</summary>
    /// <param name="raiseGuard">False for a sub-scene that only closes: nobody would lower the guard after it.</param>
    protected bool TryLeave(bool raiseGuard = true)
    {
        if (IsLeaving)
        {
            return false;
        }

        IsLeaving = true;
        if (raiseGuard)
        {
            GlobalCanvasManager.Instance.Alive()?.InputGuard.Activate();
        }

        return true;
    }

    private static void LowerGuard() => GlobalCanvasManager.Instance.Alive()?.InputGuard.Deactivate();
}
