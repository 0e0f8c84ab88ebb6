using System.Collections.Concurrent;

namespace Tempolane.Engine;

/// <summary>Downloads, which go on beside the frames. A game that starts anew ends them first, so that none writes into the files of the next one.</summary>
public static class Transfers
{
    private static readonly ConcurrentDictionary<Task, CancellationTokenSource> Running = new();

    static Transfers() => Statics.OnReset(EndAll);

    /// <summary>One that has not ended yet.</summary>
    internal static Task? Pending => Running.IsEmpty ? null : Running.Keys.FirstOrDefault(static transfer => !transfer.IsCompleted);

    /// <summary>Runs a transfer on a background thread. It must heed the token that it is given.</summary>
    public static Task Run(Func<CancellationToken, Task> transfer, CancellationToken token)
    {
        var end = CancellationTokenSource.CreateLinkedTokenSource(token);

        // One that was given up before it began ends by itself too, after whatever it had to wait for.
        var running = Task.Run(() => transfer(end.Token), CancellationToken.None);
        Running[running] = end;
        running.ContinueWith(static done => Running.TryRemove(done, out _), TaskScheduler.Default);
        return running;
    }

    private static void EndAll()
    {
        var running = Running.ToArray();
        Array.ForEach(running, static transfer => transfer.Value.Cancel());
        Task.WhenAll(running.Select(static transfer => transfer.Key)).ContinueWith(static all => { _ = all.Exception; }, TaskScheduler.Default).Wait();
    }
}
