using System.Runtime.CompilerServices;
using R3;

namespace Tempolane.Engine;

/// <summary>The handle of a load. It always completes, with the asset or with null.</summary>
public abstract class AssetHandle : IDisposable
{
    public abstract string Key { get; }

    public abstract bool IsDone { get; }

    /// <summary>The load ended without an asset. The log names what is missing.</summary>
    public abstract bool IsError { get; }

    /// <summary>Releases the asset. The caller of the load owns it; releasing twice is harmless.</summary>
    public abstract void Release();

    public void Dispose()
    {
        Release();
        GC.SuppressFinalize(this);
    }
}

/// <summary>A typed handle. Awaiting it gives the asset or null; a subscriber gets the asset, or only the completion.</summary>
public sealed class AssetHandle<T> : AssetHandle where T : class
{
    private readonly TaskCompletionSource<T?> _loaded = new();
    private readonly Action _release;
    private bool _released;

    internal AssetHandle(string key, Action release)
    {
        Key = key;
        _release = release;
    }

    public override string Key { get; }

    public override bool IsDone => _loaded.Task.IsCompleted;

    public override bool IsError => IsDone && Result == null;

    /// <summary>The asset once it is there.</summary>
    public T? Result => IsDone ? _loaded.Task.Result : null;

    public Task<T?> Task => _loaded.Task;

    public TaskAwaiter<T?> GetAwaiter() => _loaded.Task.GetAwaiter();

    /// <summary>The asset, read inside this call. It stays this handle's one use.</summary>
    public T? WaitForCompletion() => Assets.Get(typeof(T), Key) as T;

    public Observable<T> AsObservable() => Observable.Create<T>(observer =>
    {
        Deliver(observer).Forget();
        return Disposable.Empty;

        async Task Deliver(Observer<T> to)
        {
            if (await _loaded.Task is { } asset)
            {
                to.OnNext(asset);
            }

            to.OnCompleted();
        }
    });

    public override void Release()
    {
        if (!_released)
        {
            _released = true;
            _release();
        }
    }

    internal void Complete(T? asset) => _loaded.TrySetResult(asset);
}
