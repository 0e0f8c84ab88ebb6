namespace Vay;

// Stub: only the members that other screens call.
/// <summary>The screen of an event.</summary>
public sealed partial class ZRNEventSceneController : UIMenuControllerBase
{
    public void Setup(EventModel model, Func<Task> onPreGoToStorySceneAsync, Func<bool, Task> backHomeAction, bool rebuild) { }

    public void CloseScene() => BackToPreviousScene(dontpop: false, changeInputGuard: false);
}
