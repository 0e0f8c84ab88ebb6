/*
 * Runs the card detail scene around _mainView. The opener calls Setup, which fills the view and
 * starts the tutorial if asked, while StartMe plays the opening animation and listens to the
 * header's back button. Closing goes from CloseScene through the closing animation to
 * AnimatorEvent_Closed, which returns to the previous scene. OnBeforeUnload ends any growth still
 * running.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>One card in full, and its growth.</summary>
public sealed class ZRNCardDetailSceneController : UIMenuControllerBase, PlatformEvent.IBackKeyHandler
{
    [FromScene] private Animator _animator;
    [FromScene] private ZRNCardDetailMainView _mainView;
    [FromScene] private ZRNTutorialCardDetailController _tutorialController;

    private int _cardId = 10000;

    /// <summary>Why the card may not grow.</summary>
    public enum CantEditCard { NONE, IN_RELOTTABLE, FROM_LETSPLAY, FROM_IDROOM }

    /// <summary>
    /// Receives the card's id as the last step of OnBeforeUnload, when growth has already been told
    /// to stop.
    /// </summary>
    public Action<int>? OnBeforeSceneUnloadCallback { get; set; }

    public CantEditCard IsCardEditNg { get; private set; }

    public int CardId => _cardId;

    /// <summary>A newcomer looks at drawn cards as they like; only the tutorial of this screen has to be finished.</summary>
    bool PlatformEvent.IBackKeyHandler.WorksForNewcomers => !_tutorialController.TutorialActive;

    public ZRNTutorialCardDetailController TutorialController => _tutorialController;

    public void Setup(int cardId, bool tutorialActive, CantEditCard isCardEditNg)
    {
        (_cardId, IsCardEditNg) = (cardId, isCardEditNg);
        ShowMainView();
        UpdateViewState();
        // Written when false too, because the main view and the back key rule read it whether or
        // not a tutorial runs.
        _tutorialController.TutorialActive = tutorialActive;
        _tutorialController.SceneController = this;
        if (tutorialActive)
        {
            // An async method runs at once up to its first await, so everything the tutorial reads
            // is set before UpdateAsync is called.
            _tutorialController.BackButtonImage = CommonUIManager.Instance!.CreateOutgameHeader().BackButtonImage;
            _tutorialController.UpdateAsync().Forget("The card detail's tutorial");
        }
    }

    /// <summary>
    /// Goes through the view's whole Setup, so the model is fetched by id again and the voices are
    /// reloaded.
    /// </summary>
    public void UpdateViewState() => _mainView.Setup(_cardId, IsCardEditNg);

    public void ShowMainView() => _mainView.Object.SetActive(true);

    public void ShowEnhancementView() => _mainView.Object.SetActive(false);

    public void CloseScene()
    {
        // When leaving is refused, no animation starts and the screen stays.
        if (TryLeave())
        {
            _animator.Play("Close_L_CardDetail");
        }
    }

    public void TutorialEndBack() => CloseScene();

    public void AnimatorEvent_Opened() => GuardedScenes.LowerGuard();

    /// <summary>
    /// The way back is told not to touch the input guard, so this method lowers it itself
    /// afterwards.
    /// </summary>
    public void AnimatorEvent_Closed()
    {
        BackToPreviousScene(dontpop: false, changeInputGuard: false);
        GuardedScenes.LowerGuard();
    }

    public override void OnBeforeUnload()
    {
        base.OnBeforeUnload();
        _mainView.StopGrowing();
        OnBeforeSceneUnloadCallback?.Invoke(_cardId);
    }

    public override void OnPressBackKey()
    {
        // An open zoomed picture takes the key first; the screen is left only when there is none.
        if (!_mainView.OnPressBackKeyMethod())
        {
            OnPressBackKeyForOutgameHeader();
        }
    }

    protected override void StartMe()
    {
        base.StartMe();
        _animator.Play("Open_L_CardDetail");
        CommonUIManager.Instance!.CreateOutgameHeader().PushOnBackButtonClickedAsObservable().Subscribe(_ => CloseScene()).AddTo(this);
        GuardedScenes.RestoreHeaderAfterStore(SceneKeyDef.CardDetail).AddTo(LeaveToken);
    }
}
