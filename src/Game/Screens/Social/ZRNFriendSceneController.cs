namespace Vay;

// Stub: only the members that other screens call.
/// <summary>The hub of follows, replays and invitations.</summary>
public sealed partial class ZRNFriendSceneController : UIMenuControllerBase
{
    public void CloseScene() => BackToPreviousScene(dontpop: false, changeInputGuard: false);
}
