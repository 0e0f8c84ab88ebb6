using Tempolane.Engine;

namespace Vay;

public enum ARSessionState { None, CheckingAvailability, Unsupported, NeedsInstall, Ready }

/// <summary>The session of the simulated room. Tracking runs while the component is enabled.</summary>
public sealed class ARSession : Component
{
    /// <summary>What the availability check finds.</summary>
    [FromScene] public ARSessionState Availability { get; set; } = ARSessionState.Ready;

    /// <summary>Whether the simulated user agrees to an install.</summary>
    [FromScene] public bool AcceptsInstall { get; set; } = true;

    public ARSessionState State { get; private set; }

    public async Task CheckAvailability()
    {
        State = ARSessionState.CheckingAvailability;
        await Wait.Frame(DestroyToken);
        State = Availability;
    }

    public async Task Install()
    {
        await Wait.Frame(DestroyToken);
        State = AcceptsInstall ? ARSessionState.Ready : State;
    }
}
