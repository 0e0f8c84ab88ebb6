using System.Diagnostics.CodeAnalysis;

namespace Tempolane.Engine;

/// <summary>The liveness test for objects and components: null and destroyed count the same.</summary>
public static class Life
{
    public static bool IsAlive([NotNullWhen(true)] this Component? component) => component is { IsDestroyed: false };

    public static bool IsAlive([NotNullWhen(true)] this SceneObject? sceneObject) => sceneObject is { IsDestroyed: false };

    /// <summary>The component while it lives, otherwise none: for <c>?.</c> and <c>??</c> on references that may be stale.</summary>
    public static T? Alive<T>(this T? component) where T : Component => component.IsAlive() ? component : null;

    public static SceneObject? Alive(this SceneObject? sceneObject) => sceneObject.IsAlive() ? sceneObject : null;

    /// <summary>Ends the subscription (or anything disposable) with the component.</summary>
    public static T AddTo<T>(this T disposable, Component owner) where T : IDisposable
    {
        owner.Own(disposable);
        return disposable;
    }

    /// <summary>Ends the subscription (or anything disposable) with what the token stands for; at once when that is over.</summary>
    public static T AddTo<T>(this T disposable, CancellationToken end) where T : IDisposable
    {
        end.UnsafeRegister(static ended => ((IDisposable)ended!).Dispose(), disposable);
        return disposable;
    }
}
