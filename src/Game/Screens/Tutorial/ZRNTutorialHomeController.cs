using R3;
using Tempolane.Engine;

namespace Vay;

// Stub: only the members that other screens call.
/// <summary>Leads a newcomer through the home.</summary>
public sealed partial class ZRNTutorialHomeController : Component
{
    /// <summary>The step that the home should run now; 0 when the tutorial is over.</summary>
    public static int CheckTutorial() => TutorialModel.Get(TutorialID.HeroDetail).Passed ? 0 : TutorialModel.Get(TutorialID.Live).Passed ? 4 : 3;

    public static bool NeedDummyHome() => CheckTutorial() != 0 && !VolatileContext.Instance.IsHomeTutorialEnding;

    public Task SetupAsync() => Task.CompletedTask;

    /// <summary>Takes the header's config button, and the screens whose tutorial controllers the steps hand over to.</summary>
    public void Connect(Graphic configButtonImage, ZRNCardListSceneController cardList, ZRNSongSelectSceneController songSelect) { }

    public Task UpdateAsync(int step) => Task.CompletedTask;

    public Observable<Unit> OnTutorialCompletedAsObservable() => Observable.Never<Unit>();

    public void Release() { }
}
