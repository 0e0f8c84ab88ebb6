using R3;

namespace Tempolane.Engine;

/// <summary>What a control reports. Scene files bind it to a public method, code adds listeners or takes the stream.</summary>
public sealed class ControlEvent
{
    private readonly ControlEvent<Unit> _event = new();

    public void Add(Action listener) => _event.Add(listener, _ => listener());

    public void Remove(Action listener) => _event.Remove(listener);

    /// <summary>Cuts off everyone who listens, streams included.</summary>
    public void Clear() => _event.Clear();

    public void Raise() => _event.Raise(Unit.Default);

    /// <summary>What the scene file hung on it.</summary>
    internal SceneCall[] FileCalls { get => _event.FileCalls; set => _event.FileCalls = value; }

    public Observable<Unit> AsObservable() => _event.AsObservable();
}

/// <summary>What a control reports together with a value.</summary>
public sealed class ControlEvent<T>
{
    // Replaced, never changed: a listener may add or remove others while it is called.
    private (object Key, Action<T> Call)[] _listeners = [];

    public void Add(Action<T> listener) => Add(listener, listener);

    public void Remove(Action<T> listener) => Remove((object)listener);

    /// <summary>Cuts off everyone who listens, streams included.</summary>
    public void Clear() => _listeners = [];

    public void Raise(T value)
    {
        foreach (var (_, call) in _listeners)
        {
            try
            {
                call(value);
            }
            catch (OperationCanceledException)
            {
            }
            catch (Exception failure)
            {
                Log.Error("A control's listener failed", failure);
            }
        }

        foreach (var call in FileCalls)
        {
            call.Run(value);
        }
    }

    public Observable<T> AsObservable() => Observable.Create<T, ControlEvent<T>>(this, static (observer, owner) =>
    {
        Action<T> listener = observer.OnNext;
        owner.Add(listener);
        return Disposable.Create(() => owner.Remove(listener));
    });

    internal void Add(object key, Action<T> call) => _listeners = [.. _listeners, (key, call)];

    /// <summary>What the scene file hung on it.</summary>
    internal SceneCall[] FileCalls { get; set; } = [];

    internal void Remove(object key)
    {
        var at = Array.FindIndex(_listeners, entry => entry.Key.Equals(key));
        if (at >= 0)
        {
            _listeners = [.. _listeners[..at], .. _listeners[(at + 1)..]];
        }
    }
}
