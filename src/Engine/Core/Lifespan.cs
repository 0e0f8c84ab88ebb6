using System.Diagnostics.CodeAnalysis;

namespace Tempolane.Engine;

/// <summary>
/// Something that begins and ends while its owner goes on: a stay in a room, one opening of a screen.
/// Dialogs, requests and waits take its token, and are over when it ends.
/// </summary>
[SuppressMessage("Design", "CA1001", Justification = "The token source has no timer and is only cancelled.")]
public sealed class Lifespan
{
    private CancellationTokenSource? _current;

    /// <summary>The present one's token; a cancelled one while there is none.</summary>
    public CancellationToken Token => _current?.Token ?? new CancellationToken(canceled: true);

    public bool IsRunning => _current != null;

    /// <summary>Begins anew, after the end of the previous one.</summary>
    public void Begin()
    {
        End();
        _current = new CancellationTokenSource();
    }

    public void End()
    {
        // It counts as over before anybody hears of it.
        var ended = _current;
        _current = null;
        try
        {
            ended?.Cancel();
        }
        catch (AggregateException failure)
        {
            Log.Error("Something failed while it was ended", failure);
        }
    }
}
