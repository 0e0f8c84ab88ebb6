namespace Vay;

// Stub: only the members that other screens call.
/// <summary>The list of the player's cards.</summary>
public sealed partial class ZRNCardListSceneController : GrandMenuPlaceholder
{
    public void Init() { }
}
