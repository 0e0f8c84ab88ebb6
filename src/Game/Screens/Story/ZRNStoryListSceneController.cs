namespace Vay;

// Stub: only the members that other screens call.
/// <summary>The list of stories.</summary>
public sealed partial class ZRNStoryListSceneController : GrandMenuPlaceholder
{
    public Func<Task>? onPreGoToStorySceneAsync { get; set; }

    public void Init() { }

    public void Rebuild(HomeMenu.EntryParam entryParam) { }
}
