using Tempolane.Engine;

namespace Vay;

// Stub: only the members that other screens call.
/// <summary>The news, a panel of the home.</summary>
public sealed partial class ZRNHighlightScreenController : Component
{
    public enum Tab { Game, Event, Other, Twitter }

    public Action? OnScreenClosed { get; set; }

    public void Initialize() { }

    public Task<bool> SendAPI_InformationTable(CancellationToken cancellationToken) => Task.FromResult(false);

    public void Open(Tab tab) { }

    public void Close(bool isForce) { }
}
