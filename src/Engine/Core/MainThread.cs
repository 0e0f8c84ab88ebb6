using System.Collections.Concurrent;

namespace Tempolane.Engine;

/// <summary>The synchronization context of the frame loop: runs posted work and resumes awaits on the main thread.</summary>
internal sealed class MainThread : SynchronizationContext
{
    private readonly ConcurrentQueue<(SendOrPostCallback Work, object? State)> _queue = new();
    private Thread? _thread;

    public bool IsHere => _thread == Thread.CurrentThread;

    public void Install()
    {
        _thread = Thread.CurrentThread;
        if (Current != this)
        {
            SetSynchronizationContext(this);
        }
    }

    public void Post(Action work) => _queue.Enqueue((static state => ((Action)state!)(), work));

    public override void Post(SendOrPostCallback work, object? state) => _queue.Enqueue((work, state));

    public override void Send(SendOrPostCallback work, object? state)
    {
        if (IsHere)
        {
            work(state);
            return;
        }

        using var done = new ManualResetEventSlim();
        _queue.Enqueue((_ =>
        {
            try
            {
                work(state);
            }
            finally
            {
                done.Set();
            }
        }, null));
        done.Wait();
    }

    public override SynchronizationContext CreateCopy() => this;

    /// <summary>Runs what is queued now; what that work posts in turn waits for the next frame.</summary>
    public void Drain()
    {
        for (var left = _queue.Count; left > 0 && _queue.TryDequeue(out var entry); left--)
        {
            try
            {
                entry.Work(entry.State);
            }
            catch (Exception failure)
            {
                Log.Error("Work on the main thread failed", failure);
            }
        }
    }
}
