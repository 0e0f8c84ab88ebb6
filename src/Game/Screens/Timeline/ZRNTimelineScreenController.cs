using Tempolane.Engine;

namespace Vay;

// Stub: only the members that other screens call.
/// <summary>The players' message board, a panel of the home.</summary>
public sealed partial class ZRNTimelineScreenController : Component
{
    public Action? OnScreenClosed { get; set; }

    public void Init() { }

    public void Open() { }

    public void Close(bool isForce) { }
}
