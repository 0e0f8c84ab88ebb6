namespace Vay;

// Stub: only the members that other screens call.
/// <summary>Everything about one hero.</summary>
public sealed partial class ZRNHeroInformationSceneController : UIMenuControllerBase
{
}
