namespace Vay;

// Stub: only the members that other screens call.
/// <summary>The list of heroes.</summary>
public sealed partial class ZRNHeroListSceneController : GrandMenuPlaceholder
{
    public Func<Task>? OnPreGoToStorySceneAsync { get; set; }

    public void Rebuild(HomeMenu.EntryParam entryParam, ZRNHeroInformationSceneController information) { }
}
