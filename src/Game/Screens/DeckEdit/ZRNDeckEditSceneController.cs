namespace Vay;

// Stub: only the members that other screens call.
/// <summary>Replaces one card of the deck.</summary>
public sealed partial class ZRNDeckEditSceneController : UIMenuControllerBase
{
    public void CloseScene() => BackToPreviousScene(dontpop: false, changeInputGuard: false);

    public Action? OnCloseAnimationFinish { get; set; }

    public void Initialize(int songId, int cardIndex, ZRNCardDetailSceneController.CantEditCard isCardEditNg) { }
}
