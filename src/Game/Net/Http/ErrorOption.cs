namespace Vay.Network;

/// <summary>What a failure's dialog may need beside the codes.</summary>
public sealed class ErrorOption
{
    /// <summary>Unix seconds; 0 when the failure is no maintenance.</summary>
    public long MaintenanceEndDt { get; set; }

    /// <summary>Ends with who waits for the answer. Nobody else has to be asked.</summary>
    public CancellationToken Waiter { get; set; }

    public void Clear() => MaintenanceEndDt = 0;
}
