using Tempolane.Engine;

namespace Vay;

// Stub: only the members that other screens call.
/// <summary>Leads a newcomer through the home.</summary>
public sealed partial class ZRNTutorialHomeController : Component
{
    /// <summary>The step that the home should run now; 0 when the tutorial is over.</summary>
    public static int CheckTutorial() => TutorialModel.Get(TutorialID.HeroDetail).Passed ? 0 : TutorialModel.Get(TutorialID.Live).Passed ? 4 : 3;
}
