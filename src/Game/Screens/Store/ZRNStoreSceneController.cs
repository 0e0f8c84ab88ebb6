namespace Vay;

// Stub: only the members that other screens call.
/// <summary>The store screen.</summary>
public sealed partial class ZRNStoreSceneController : UIMenuControllerBase
{
    public Action? OnClickCloseButton { get; set; }
}
