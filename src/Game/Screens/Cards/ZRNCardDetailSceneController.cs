namespace Vay;

// Stub: only the members that other screens call.
/// <summary>One card in full, and its growth.</summary>
public sealed partial class ZRNCardDetailSceneController : UIMenuControllerBase
{
    public enum CantEditCard { NONE, IN_RELOTTABLE, FROM_LETSPLAY, FROM_IDROOM }

    public Action<int>? OnBeforeSceneUnloadCallback { get; set; }

    public int CardId { get; private set; }

    public void Setup(int cardId, bool tutorialActive, CantEditCard isCardEditNg) => CardId = cardId;

    public void CloseScene() => BackToPreviousScene(dontpop: false, changeInputGuard: true);
}
