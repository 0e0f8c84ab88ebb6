using R3;

namespace Tempolane.Engine;

/// <summary>What a control reports to code: listeners and streams, called at once in the order in which they came.</summary>
public sealed class ControlEvent
{
    private readonly ControlEvent<Unit> _event = new();

    public void Add(Action listener) => _event.Add(listener, _ => listener(), null);

    public void Remove(Action listener) => _event.Remove((object)listener);

    /// <summary>Removes all listeners and ends the streams.</summary>
    public void Clear() => _event.Clear();

    public void Raise() => _event.Raise(Unit.Default);

    /// <summary>The handlers that the scene file names.</summary>
    internal SceneCall[] FileCalls { get => _event.FileCalls; set => _event.FileCalls = value; }

    public Observable<Unit> AsObservable() => _event.AsObservable();

    internal void End() => _event.End();
}

/// <summary>What a control reports together with a value.</summary>
public sealed class ControlEvent<T>
{
    // Replaced, never changed: a listener may add or remove others while it is called.
    private (object Key, Action<T> Call, Action? End)[] _listeners = [];
    private bool _hasEnded;

    public void Add(Action<T> listener) => Add(listener, listener, null);

    public void Remove(Action<T> listener) => Remove((object)listener);

    /// <summary>Removes all listeners and ends the streams.</summary>
    public void Clear() => _listeners = [];

    public void Raise(T value)
    {
        foreach (var (_, call, _) in _listeners)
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

    /// <summary>The events as a stream that ends with the control.</summary>
    public Observable<T> AsObservable() => Observable.Create<T, ControlEvent<T>>(this, static (observer, owner) =>
    {
        if (owner._hasEnded)
        {
            observer.OnCompleted();
            return Disposable.Empty;
        }

        owner.Add(observer, observer.OnNext, observer.OnCompleted);
        return Disposable.Create(() => owner.Remove((object)observer));
    });

    internal void Add(object key, Action<T> call, Action? end) => _listeners = [.. _listeners, (key, call, end)];

    /// <summary>The handlers that the scene file names.</summary>
    internal SceneCall[] FileCalls { get; set; } = [];

    internal void Remove(object key)
    {
        var at = Array.FindIndex(_listeners, entry => entry.Key.Equals(key));
        if (at >= 0)
        {
            _listeners = [.. _listeners[..at], .. _listeners[(at + 1)..]];
        }
    }

    internal void End()
    {
        _hasEnded = true;
        var listeners = _listeners;
        _listeners = [];
        foreach (var (_, _, end) in listeners)
        {
            end?.Invoke();
        }
    }
}
