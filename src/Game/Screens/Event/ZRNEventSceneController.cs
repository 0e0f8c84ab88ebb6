/*
 * Opens the event screen, connects the shared header and the hero to it, and leads back home.
 * Setup stores the model, which the hero's code also uses, and starts the top view and the opening
 * animation side by side. The header's back button runs through CloseSceneInternal, which first
 * returns from the stories to the points and only then calls CloseScene. CloseScene starts the
 * closing animation, and OnClosed makes the actual step back.
 */
using R3;
using Tempolane.Engine;
using Vay.ZRNAvatar;

namespace Vay;

/// <summary>The screen of an event: opening, closing and going back. Its content is the <see cref="ZRNEventTopView"/>.</summary>
public sealed partial class ZRNEventSceneController : UIMenuControllerBase
{
    [FromScene] private InputGuard _baseInputGuard;
    [FromScene] private ZRNEventTopView _topView;
    [FromScene] private Animator _animator;
    [FromScene] private UIImage _bgImag;

    private EventModel _model = null!;
    private Func<bool, Task>? _backHomeAction;

    private static CommonUIManager CommonUI => CommonUIManager.Instance!;

    private static InputGuard GlobalGuard => GlobalCanvasManager.Instance!.InputGuard;

    /// <summary>With <paramref name="rebuild"/> the player is back from a story: the screen opens at once, on the story panel.</summary>
    public void Setup(EventModel model, Func<Task>? onPreGoToStorySceneAsync, Func<bool, Task>? backHomeAction, bool rebuild)
    {
        (_model, _backHomeAction) = (model, backHomeAction);
        _character3DModel.Object.SetActive(model.IsHeroModelDisplayFlag);
        _hero3DImage.Object.SetActive(model.IsHeroModelDisplayFlag);
        // Not awaited, so the animation starts while the view is still loading; the back button
        // therefore checks IsSetupCompleted.
        _topView.Setup(model, onPreGoToStorySceneAsync, _baseInputGuard, rebuild).Forget("Setting up the event");
        if (!string.IsNullOrEmpty(model.BackgroundImageAsset))
        {
            _bgImag.LoadHidden(model.BackgroundImageAsset);
        }

        _animator.Play(rebuild ? "Shown" : "Open_L_Fade");
        if (rebuild)
        {
            // No opening animation is played in this case, so the step that lifts the input guard
            // is called directly.
            OnOpened();
        }
    }

    public void OnOpened() => GlobalGuard.Deactivate();

    public void CloseScene()
    {
        // Comes first, so that a refused leave neither refreshes the banner nor hides the hero.
        if (!TryLeave())
        {
            return;
        }

        // Runs alongside the closing animation; without an action the whole chain is skipped.
        _backHomeAction?.Invoke(true).Forget("Refreshing the event banner");
        _character3DModel.Object.SetActive(false);
        _animator.Play("Close_L_Fade");
    }

    public void OnClosed()
    {
        BackToPreviousScene(dontpop: false, changeInputGuard: false);
        GlobalGuard.Deactivate();
    }

    public override void OnPressBackKey() => OnPressBackKeyForOutgameHeader();

    protected override void StartMe()
    {
        base.StartMe();
        _baseInputGuard.Deactivate();
        CommonUI.CreateOutgameHeader().PushOnBackButtonClickedAsObservable().Subscribe(_ => CloseSceneInternal()).AddTo(this);
        // The pattern also fails while no model is set, so a tap before Setup does nothing.
        _hero3DImage.OnTappedAsObservable().Where(_ => _model is { IsHeroModelDisplayFlag: true }).Subscribe(_ => StartHeroTapAction()).AddTo(this);
        // The store can change what the player owns, so the header gets this screen's settings
        // back and the event data is reloaded.
        GuardedScenes.OnUnloaded(SceneKeyDef.Store).Subscribe(_ =>
        {
            CommonUI.OutgameHeader?.UpdateViewSetting(SceneKeyDef.Event);
            _topView.ReloadEventDataFromStore();
        }).AddTo(LeaveToken);
    }

    protected override void OnDestroy()
    {
        ZRNAvatarManager.Existing?.ReleaseAvatarPartsObjectsForUI();
        // The managers may already be gone at this point, so both are reached with null checks.
        CommonUIManager.Instance?.OutgameHeader?.SetShowStory(false);
        base.OnDestroy();
    }

    [Sample("ZRNEvent")]
    private static async Task Sample(Preview preview)
    {
        var model = EventModel.Get(preview.Get("event", EventModel.GetCurrent().Id));
        var rebuild = preview.Get("stories", false);
        var home = await preview.HomeAsync();
        // Marks the event as visited and its period message as shown, so the preview opens without
        // either dialog unless "first" is given.
        if (!preview.Get("first", false))
        {
            (PlayerInfoModel.Get().ShowedEventId, PlayerInfoModel.Get().IsShowEvocationEventDialog) = (model.Id, true);
        }

        await home.OpenEventAsync(model, rebuild);
    }

    private void CloseSceneInternal()
    {
        // Ignores the button until the top view is set up, and while another scene lies on top of
        // this one.
        if (!_topView.IsSetupCompleted || GetLatestUIMenuControllerSceneKey() != SceneKey)
        {
            return;
        }

        // From the stories the first press returns to the points, and a second one closes the
        // screen.
        if (!_topView.IsViewPointPanel)
        {
            _topView.UpdateViewStatePointPanel();
            return;
        }

        CommonUI.OutgameHeader?.SetActive(statusActive: true, titleActive: false, backButtonActive: false, globalMenuButtonActive: false, configButtonActive: true);
        CloseScene();
    }
}
