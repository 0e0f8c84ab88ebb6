using System.Runtime.CompilerServices;
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>
/// One request of the asset loader. Await it for the asset or none, or subscribe: a subscriber hears the asset, or only the end.
/// Who asked for it ends it with <see cref="Release"/> or <see cref="CancelAndRelease"/>.
/// </summary>
public sealed class ResourceAssetHandle<T> : Observable<T>, IDisposable where T : class
{
    private readonly Task<T?> _loading;
    private readonly Func<T?> _finishNow;
    private readonly Action<T?> _release;
    private readonly Subject<T> _subject = new();
    private readonly Exception? _refusal;
    private T? _result;
    private bool _isReleasedByAsset;
    private bool _isReleased;

    internal ResourceAssetHandle(Task<T?> loading, Func<T?> finishNow, Action<T?> release, Exception? refusal = null)
    {
        _refusal = refusal;
        _finishNow = finishNow;
        _release = release;
        _loading = DeliverAsync(loading);
    }

    /// <summary>Called when the load has ended in any way. Not another task that awaits this one: of several only one would go on within the same frame.</summary>
    internal Action? Ended { get; set; }

    public bool IsCompleted { get; private set; }

    public bool IsCanceled { get; private set; }

    /// <summary>Why there is no asset.</summary>
    public Exception? LastError { get; private set; }

    public bool IsError => LastError != null;

    public T? Result => _result;

    /// <summary>The value will not be delivered any more.</summary>
    public void Cancel() => IsCanceled = true;

    public void Dispose() => Cancel();

    public void Release()
    {
        if (IsCompleted && !_isReleased)
        {
            _isReleased = true;
            HeldAssets.Remove(_result, Release);
            _release(_result);
        }
    }

    public void CancelAndRelease()
    {
        Cancel();
        Release();
    }

    /// <summary>The asset inside this very call, for those who cannot wait a frame.</summary>
    public T? WaitForCompletion()
    {
        if (!IsCompleted)
        {
            Complete(_finishNow());
        }

        return _result;
    }

    public TaskAwaiter<T?> GetAwaiter() => _loading.GetAwaiter();

    /// <summary>Lets a caller who keeps only the asset give it back by that.</summary>
    internal ResourceAssetHandle<T> AllowReleaseByAsset()
    {
        _isReleasedByAsset = true;
        return this;
    }

    protected override IDisposable SubscribeCore(Observer<T> observer)
    {
        if (IsCompleted)
        {
            observer.OnCompleted();
            return Disposable.Empty;
        }

        return _subject.Subscribe(observer.OnNext, observer.OnErrorResume, observer.OnCompleted);
    }

    private async Task<T?> DeliverAsync(Task<T?> loading)
    {
        try
        {
            Complete(await loading);
        }
        catch (Exception failure)
        {
            // Callers get no asset instead, and nobody may await this.
            Log.Error("A load failed", failure);
            Complete(null, failure);
        }

        Ended?.Invoke();
        return _result;
    }

    private void Complete(T? result, Exception? failure = null)
    {
        if (IsCompleted)
        {
            return;
        }

        IsCompleted = true;
        _result = result;
        if (result == null)
        {
            LastError = failure ?? _refusal ?? new FileNotFoundException("There is no such asset.");
        }
        else if (IsCanceled)
        {
            Release();
        }
        else
        {
            if (_isReleasedByAsset)
            {
                HeldAssets.Add(result, Release);
            }

            _subject.OnNext(result);
        }

        _subject.OnCompleted();
    }
}
