/*
 * Keeps requests in two lists, waiting and processing, and moves them along by their State.
 * Enqueue appends to the first; each Tick delivers or updates what runs, then starts what fits.
 * Requests do not remove themselves: a cancelled one stays listed until a pass meets it. The lists
 * have no lock, so calls must not overlap between threads.
 */
using R3;

namespace Gpf;

/// <summary>Runs requests in their order, a few at a time, and looks after them once a frame.</summary>
/// <param name="maxConcurrentRequestsNum">How many run at once; 0 for all.</param>
public class AsyncRequestHandler(int maxConcurrentRequestsNum) : ITickable
{
    private readonly List<IAsyncRequest> _waitingRequests = [];
    private readonly List<IAsyncRequest> _processingRequests = [];

    public int MaxConcurrentRequestsNum { get; set; } = maxConcurrentRequestsNum;

    public bool IsEmpty => _waitingRequests.Count == 0 && _processingRequests.Count == 0;

    /// <summary>The stream gives one response and must be subscribed before the next tick.</summary>
    public Observable<TResponse> Enqueue<TParam, TResponse>(AsyncRequestBase<TParam, TResponse> request)
        where TParam : class
        where TResponse : class
    {
        _waitingRequests.Add(request);
        return request.SetupObservable();
    }

    public void Tick()
    {
        // Finished requests go first, so that their places can be filled in the same tick.
        HandleProcessingRequests();
        HandleWaitingRequests();
    }

    public void AbortAllRequests()
    {
        // Walks a snapshot, which stays valid if an abort leads to a change of the lists.
        foreach (var request in _waitingRequests.Concat(_processingRequests).ToArray())
        {
            request.Abort();
        }

        _waitingRequests.Clear();
        _processingRequests.Clear();
    }

    public void HandleProcessingRequests()
    {
        // The index moves only past requests that stay; after a removal the next one has slid into
        // place i.
        for (var i = 0; i < _processingRequests.Count;)
        {
            var request = _processingRequests[i];
            switch (request.State)
            {
                case AsyncRequestState.Canceled:
                    _processingRequests.RemoveAt(i);
                    break;
                case AsyncRequestState.Done:
                    // Removed before PostDone runs the subscriber's code, so the request is not
                    // delivered again if that code throws or calls back into this handler.
                    _processingRequests.RemoveAt(i);
                    request.PostDone();
                    break;
                case AsyncRequestState.Processing:
                    // A request that becomes Done in here keeps its place until the next pass,
                    // which delivers it.
                    request.UpdateInProcessing();
                    i++;
                    break;
                default:
                    i++;
                    break;
            }
        }
    }

    public void HandleWaitingRequests()
    {
        // With a limit of 3 and 2 running, one request starts; at 0 or below, the loop empties the
        // waiting list. Dropped requests use up no place.
        while (_waitingRequests.Count > 0 && (MaxConcurrentRequestsNum <= 0 || _processingRequests.Count < MaxConcurrentRequestsNum))
        {
            var request = _waitingRequests[0];
            _waitingRequests.RemoveAt(0);

            // Nobody listens, or nobody does any more.
            if (request.State == AsyncRequestState.Waiting)
            {
                _processingRequests.Add(request);
                request.StartProcess();
            }
        }
    }
}
