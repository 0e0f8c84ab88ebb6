namespace Vay;

// Stub: only the members that other screens call.
/// <summary>The staging of a draw.</summary>
public sealed partial class ZRNGachaPerformanceSceneController : UIMenuControllerBase
{
}
