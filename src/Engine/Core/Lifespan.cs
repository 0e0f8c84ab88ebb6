using System.Diagnostics.CodeAnalysis;

namespace Tempolane.Engine;

/// <summary>
/// Something that begins and ends while its owner goes on: a stay in a room, one opening of a screen. The owner's destruction ends it too.
/// Dialogs, requests, waits and subscriptions take its token, and are over when it ends.
/// </summary>
[SuppressMessage("Design", "CA1001", Justification = "Its end disposes the token source.")]
public sealed class Lifespan(Component owner)
{
    private CancellationTokenSource? _source;

    /// <summary>The present one's token; a cancelled one while there is none.</summary>
    public CancellationToken Token { get; private set; } = new(canceled: true);

    public bool IsRunning => !Token.IsCancellationRequested;

    /// <summary>Begins anew, after the end of the previous one.</summary>
    public void Begin()
    {
        End();
        _source = CancellationTokenSource.CreateLinkedTokenSource(owner.DestroyToken);
        Token = _source.Token;
    }

    public void End()
    {
        using var ended = _source;
        _source = null;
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
