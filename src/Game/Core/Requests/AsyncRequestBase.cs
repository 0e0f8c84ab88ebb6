/*
 * Carries one request from subscription to response. Subscribing makes it Waiting, StartProcess
 * makes it Processing, a subclass sets ResponseData and then Done, and PostDone hands the response
 * over. Ending the subscription earlier makes it Canceled and stops the work through
 * Dispose_Internal. The owner of the queue drives these calls and reads State to choose the next
 * one.
 */
using System.Diagnostics.CodeAnalysis;
using R3;

namespace Gpf;

/// <summary>A piece of work with one subscriber, who hears its response or, after unsubscribing, nothing.</summary>
[SuppressMessage("Design", "CA1001", Justification = "The subscriber owns the subscription.")]
public abstract class AsyncRequestBase<TParam, TResponse> : IAsyncRequest
    where TParam : class
    where TResponse : class
{
    private Observer<TResponse>? _observer;
    private AsyncRequestObservable? _myObservable;
    private AsyncRequestDisposable? _myDisposable;

    public virtual AsyncRequestState State { get; protected set; }

    public abstract TParam Parameters { get; set; }

    /// <summary>Set before the request reports that it is done.</summary>
    public TResponse? ResponseData { get; protected set; }

    public virtual void StartProcess()
    {
        State = AsyncRequestState.Processing;
        StartProcess_Internal();
    }

    public virtual void UpdateInProcessing() => UpdateInProcessing_Internal();

    public virtual void PostDone()
    {
        // The observer is cleared before it is called: completing ends the subscription, and
        // OnDisposed recognises a delivered request by Done without an observer. Otherwise it
        // would turn into Canceled and stop work that is over.
        var observer = _observer;
        _observer = null;
        // Without a response the stream completes empty.
        if (ResponseData != null)
        {
            observer?.OnNext(ResponseData);
        }

        observer?.OnCompleted();
    }

    public virtual void Abort()
    {
        // Both ways end in OnDisposed; a request that was never subscribed has no subscription to
        // dispose.
        if (_myDisposable != null)
        {
            _myDisposable.Dispose();
        }
        else
        {
            OnDisposed();
        }
    }

    public virtual Observable<TResponse> SetupObservable() => _myObservable = new AsyncRequestObservable(OnSubscribed);

    protected abstract void StartProcess_Internal();

    protected abstract void UpdateInProcessing_Internal();

    protected virtual void OnDisposed()
    {
        // A subscription also ends by itself, after the response was handed over.
        if (State == AsyncRequestState.Canceled || (State == AsyncRequestState.Done && _observer == null))
        {
            return;
        }

        State = AsyncRequestState.Canceled;
        Dispose_Internal();
        _observer = null;
    }

    /// <summary>Stops the work.</summary>
    protected abstract void Dispose_Internal();

    private AsyncRequestDisposable OnSubscribed(Observer<TResponse> observer)
    {
        _observer = observer;
        // Until this runs the state is not Waiting, and a handler that comes across the request
        // drops it.
        State = AsyncRequestState.Waiting;
        return _myDisposable = new AsyncRequestDisposable(OnDisposed);
    }

    private sealed class AsyncRequestObservable(Func<Observer<TResponse>, IDisposable> callbackFunc) : Observable<TResponse>
    {
        protected override IDisposable SubscribeCore(Observer<TResponse> observer) => callbackFunc(observer);
    }

    private sealed class AsyncRequestDisposable(Action callbackFunc) : IDisposable
    {
        public void Dispose() => callbackFunc();
    }
}
