namespace Vay;

// Stub: only the members that other screens call.
/// <summary>Shows one login bonus.</summary>
public sealed partial class ZRNLoginBonusSceneController : UIMenuControllerBase
{
    public void Setup(LoginBonusModel model) { }
}
