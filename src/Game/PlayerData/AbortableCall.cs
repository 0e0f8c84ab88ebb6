using R3;

namespace Vay;

/// <summary>A cold call with one answer, whose observer hears nothing at all once its owner is disposed.</summary>
internal static class AbortableCall
{
    public static Observable<T> Create<T>(Func<CancellationToken, ValueTask<T>> call, CancellationToken owner) => Observable.Create<T>(observer =>
    {
        if (owner.IsCancellationRequested)
        {
            return Disposable.Empty;
        }

        var running = Observable.FromAsync(call).Subscribe(observer.OnNext, observer.OnErrorResume, observer.OnCompleted);
        return Disposable.Combine(running, owner.Register(running.Dispose));
    });
}
