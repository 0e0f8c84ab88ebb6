using Tempolane.Engine;

namespace Vay.Network;

/// <summary>
/// Where a client's requests wait for each other. One is on its way at a time: from its first attempt, through the question whether to try
/// again, until it is answered or given up.
/// </summary>
/// <param name="onBusy">Hears true when an attempt or the pause before it begins, false when an attempt has ended.</param>
/// <param name="hold">What is held while somebody waits for the server, also behind other requests. The player who is asked a question has it free.</param>
internal sealed class RequestLine(Action<bool> onBusy, Func<CancellationToken, IDisposable>? hold = null)
{
    private const int FramesBetweenLooks = 10;
    private const double SecondsBeforeRepeat = 1;

    /// <summary>No request is on its way. One that asks whether to be repeated still is.</summary>
    public bool IsFree { get; private set; } = true;

    /// <param name="name">For the log.</param>
    /// <param name="attempt">Sends the request; true the first time. The next request waits until this has ended.</param>
    /// <param name="asksToRepeat">False ends the request with this outcome.</param>
    /// <param name="waiter">Ends with who waits for the answer. Nobody is asked then, and nothing is sent any more.</param>
    public async Task<TOutcome> Send<TOutcome>(string name, Func<bool, Task<TOutcome>> attempt, Func<TOutcome, Task<bool>> asksToRepeat, CancellationToken waiter)
    {
        var hasLine = false;
        try
        {
            for (var isFirst = true; ; isFirst = false)
            {
                TOutcome outcome;
                using (hold?.Invoke(waiter))
                {
                    while (!hasLine && !IsFree)
                    {
                        await Wait.Frames(FramesBetweenLooks, waiter);
                    }

                    waiter.ThrowIfCancellationRequested();
                    (IsFree, hasLine) = (false, true);
                    outcome = await Try(attempt, isFirst, waiter);
                    waiter.ThrowIfCancellationRequested();
                }

                if (!await Asks(name, asksToRepeat, outcome))
                {
                    return outcome;
                }
            }
        }
        finally
        {
            IsFree |= hasLine;
        }
    }

    private async Task<TOutcome> Try<TOutcome>(Func<bool, Task<TOutcome>> attempt, bool isFirst, CancellationToken waiter)
    {
        onBusy(true);
        try
        {
            if (!isFirst)
            {
                await Wait.Seconds(SecondsBeforeRepeat, waiter);
            }

            return await attempt(isFirst);
        }
        finally
        {
            onBusy(false);
        }
    }

    private static async Task<bool> Asks<TOutcome>(string name, Func<TOutcome, Task<bool>> asksToRepeat, TOutcome outcome)
    {
        try
        {
            return await asksToRepeat(outcome);
        }
        catch (Exception failure)
        {
            // The line must come free whatever happens to the dialog.
            Log.Error($"Nobody could say whether to repeat {name}", failure);
            return false;
        }
    }
}
