using Tempolane.Engine;

namespace Vay.Network;

/// <summary>Base of every service that lives as one object of the start-up scene.</summary>
public abstract class Singleton<T> : Component where T : Singleton<T>
{
    private static T? _instance;

    /// <summary>The one instance; null before it wakes and after it is destroyed. Check <see cref="Exists"/> first if it may be absent.</summary>
    public static T I => _instance.Alive()!;

    public static bool Exists => _instance.IsAlive();

    protected virtual void OnSingletonCreated() { }

    protected virtual void OnSingletonDestroyed() { }

    protected override void OnWake()
    {
        if (Exists)
        {
            Object.Destroy();
            return;
        }

        _instance = (T)this;
        OnSingletonCreated();
    }

    protected override void OnDestroy()
    {
        if (_instance == this)
        {
            _instance = null;
            OnSingletonDestroyed();
        }
    }
}
