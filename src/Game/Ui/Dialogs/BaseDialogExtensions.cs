using Tempolane.Engine;

namespace Vay;

public static class BaseDialogExtensions
{
    /// <summary>Binds a dialog to an object: it closes as soon as that object is switched off.</summary>
    public static T SetDisableLifetimeParent<T>(this T dialog, SceneObject lifetimeParent) where T : BaseDialog
    {
        dialog.SetLifetimeParent(lifetimeParent, LifetimeMode.Disable);
        return dialog;
    }

    /// <summary>Binds a dialog to what it is about: it ends with that, unanswered.</summary>
    public static T EndWith<T>(this T dialog, CancellationToken subject) where T : BaseDialog
    {
        dialog.SetSubject(subject);
        return dialog;
    }

    public static T SetDisableLifetimeParent<T, U>(this T dialog, U lifetimeParent) where T : BaseDialog where U : Component =>
        dialog.SetDisableLifetimeParent(lifetimeParent.Object);
}

/// <summary>Calls back when its object is switched off or destroyed.</summary>
internal sealed class LifetimeWatch : Component
{
    private Action? _disabled;

    public static IDisposable On(SceneObject target, LifetimeMode mode, Action ended)
    {
        if (mode == LifetimeMode.Destroy)
        {
            var call = new Call(ended);
            target.Transform.Own(call);
            return R3.Disposable.Create(call.Forget);
        }

        var watch = target.GetOrAdd<LifetimeWatch>();
        watch._disabled += ended;
        return R3.Disposable.Create(() => watch._disabled -= ended);
    }

    protected override void OnDisable() => _disabled?.Invoke();

    private sealed class Call(Action ended) : IDisposable
    {
        private Action? _ended = ended;

        public void Forget() => _ended = null;

        public void Dispose()
        {
            var ended = _ended;
            _ended = null;
            ended?.Invoke();
        }
    }
}
