/*
 * Keeps a stack of menu pages, shows the newest one and turns scene keys into scene changes. On
 * start it loads the developer tools, clears what the previous screen left over the display, opens
 * the top page and lifts the input guard when the incoming transition reports. Pages call OpenPage
 * to go deeper and SceneTransition to leave, while the back key walks down the stack. The target
 * keys are set in the scene and only handed out here; the pages choose among them.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>A developer's way to any scene and into a live of any song. Shows one page at a time.</summary>
public sealed class BootMenuController : UIMenuControllerBase
{
    [FromScene] private Button _backButton;
    [FromScene(Optional = true)] private List<SceneObject> _menuPages = [];
    [FromScene] private SceneObject _topPage;
    [FromScene(Optional = true)] private string _directTransitionTarget = "";
    [FromScene(Optional = true)] private string _directInGameTarget = "";
    [FromScene(Optional = true)] private string _directInGameTarget_Prototype = "";
    [FromScene(Optional = true)] private string _directInGameTarget_Prototype_2 = "";
    [FromScene(Optional = true)] private string _directInGameTarget_Prototype_3 = "";
    [FromScene(Optional = true)] private string _directInGameTarget_IngameSample = "";
    [FromScene(Optional = true)] private string _directOutGameTarget = "";
    /// <summary>
    /// The top entry is the open page; those below it are hidden and form the way back.
    /// </summary>
    private readonly Stack<SceneObject> _pageHistory = new();

    public override string SceneKey => SceneKeyDef.BootMenu;

    public Button BackButton => _backButton;
    public IReadOnlyList<SceneObject> MenuPages => _menuPages;
    public SceneObject TopPage => _topPage;
    public string DirectTrantionTarget => _directTransitionTarget;
    public string DirectInGameTarget => _directInGameTarget;
    public string DirectInGameTarget_Prototype => _directInGameTarget_Prototype;
    public string DirectInGameTarget_Prototype_2 => _directInGameTarget_Prototype_2;
    public string DirectInGameTarget_Prototype_3 => _directInGameTarget_Prototype_3;
    public string DirectInGameTarget_IngameSample => _directInGameTarget_IngameSample;
    public string DirectOutGameTarget => _directOutGameTarget;

    public override void OnPressBackKey() => BackToPreviousPage();

    public void OpenPage(SceneObject page)
    {
        // Nothing is open yet when StartMe opens the first page, hence the Try.
        if (_pageHistory.TryPeek(out var open))
        {
            open.SetActive(false);
        }

        PushPage(page);
        page.SetActive(true);
    }

    /// <summary>
    /// Changes the history alone, as PopPage does; OpenPage and BackToPreviousPage switch the
    /// visibility to match.
    /// </summary>
    public void PushPage(SceneObject page) => _pageHistory.Push(page);

    public void PopPage() => _pageHistory.Pop();

    /// <summary>The first page stays.</summary>
    public void BackToPreviousPage()
    {
        // With two or more entries the second Peek still finds a page after the pop. From top page
        // and song list, the list is hidden and removed and the top page shown; from the top page
        // alone nothing happens.
        if (_pageHistory.Count > 1)
        {
            _pageHistory.Peek().SetActive(false);
            PopPage();
            _pageHistory.Peek().SetActive(true);
        }
    }

    /// <summary>A key that names no scene leaves the menu open and uncovered.</summary>
    public void SceneTransition(string sceneKey)
    {
        if (!SceneLoader.Exists(sceneKey))
        {
            Toast.Show($"There is no scene \"{sceneKey}\"");
            // Pages often call this behind FadeToWhite, and that white would otherwise go on
            // hiding the menu.
            Uncover();
            return;
        }

        if (sceneKey == SceneKeyDef.ZRNSplashScreen)
        {
            // The splash has no scene controller, and it lies below the global fade.
            TransitionManager.FadeIn(0, Color.White).Subscribe();
            new Preview(sceneKey).TemplateAsync<SplashScreenController>().Forget("Opening the splash screen");
            return;
        }

        SceneSystem.Instance!.ChangeMainScene<Gpf.SceneBase>(sceneKey, new VaySceneEntryParamBase());
    }

    /// <summary>
    /// Where InAsync returns null, an observable that fires at once takes its place, so the input
    /// guard is lifted in both cases.
    /// </summary>
    protected override void StartMe()
    {
        base.StartMe();
        DeveloperTools.Load();
        ClearOverlays();
        OpenPage(_topPage);
        (TransitionManager.InAsync() ?? Observable.Return(Unit.Default))
            .Subscribe(_ => GlobalCanvasManager.Instance.Alive()?.InputGuard?.Deactivate()).AddTo(this);
    }

    /// <summary>
    /// Checked on each update, so that changes made through PushPage or PopPage reach the button
    /// too.
    /// </summary>
    protected override void OnUpdate() => _backButton.Object.SetActive(_pageHistory.Count > 1);

    /// <summary>A developer may come from the middle of any screen, whose global overlays would stay.</summary>
    private static void ClearOverlays()
    {
        // The scale is global and outlives the screen that changed it, so a paused or slowed
        // screen would slow the menu as well.
        GameTime.Scale = 1;
        if (TransitionManager.LastTransition == null)
        {
            // A screen that was left while it faded out leaves a cover that no transition takes away.
            TransitionManager.FindTransition<FadeTransition>()?.Abort();
        }

        BgmManager.Instance?.StopBgm(unloadBank: false);
        GlobalCanvasManager.Instance.Alive()?.TutorialRoot.DestroyChildren();
        ZRNBackBootLoadingController.Instance?.Object.Destroy();
        GlobalCanvasManager.Instance.Alive()?.InputGuardBehindDialog.Deactivate();
        if (CommonUIManager.Instance is { } overlays)
        {
            overlays.RemoveOutgameHeader();
            overlays.RemoveStoreMenu();
            overlays.RemoveIDRoomHeader();
            overlays.RemoveCommunication();
        }
    }
}
