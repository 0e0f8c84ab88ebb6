namespace Vay;

// Stub: only the members that other screens call.
/// <summary>The draws.</summary>
public sealed partial class ZRNGachaSceneController : GrandMenuPlaceholder
{
    public Action? OnStartPerformance { get; set; }

    public Action? OnEndedPerformance { get; set; }

    public void Open(int gachaId) => Open(immediate: false);
}
