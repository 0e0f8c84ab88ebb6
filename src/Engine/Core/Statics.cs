namespace Tempolane.Engine;

/// <summary>Puts static fields back to their initial values, so that no test sees what an earlier one left behind.</summary>
public static class Statics
{
    private static readonly System.Collections.Concurrent.ConcurrentQueue<Action> Resets = new();

    /// <summary>Registers a reset. Call it beside the field: <c>static Shop() => Statics.OnReset(() => _lastTab = 0);</c></summary>
    public static void OnReset(Action reset) => Resets.Enqueue(reset);

    /// <summary>Runs every registered reset. A class that was never used has registered none and needs none.</summary>
    public static void Reset()
    {
        foreach (var reset in Resets.ToArray())
        {
            reset();
        }
    }
}
