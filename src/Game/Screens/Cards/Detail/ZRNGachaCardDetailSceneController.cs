/*
 * Runs the screen for looking at a card and keeps the opener's exchange layer behind it meanwhile.
 * Setup fills the view and lowers that layer, and OnBeforeUnload raises it again before the
 * opener's callback runs. CloseScene starts the closing animation, and AnimatorEvent_Closed then
 * goes back to the previous scene.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>A card that the player may not own, to look at only. The lists of the gacha open it.</summary>
public sealed class ZRNGachaCardDetailSceneController : UIMenuControllerBase
{
    /// <summary>
    /// The two depths lie on either side of this screen's order of 70: 71 draws the exchange layer
    /// over it and 68 under it.
    /// </summary>
    public const int ExchageCameraDepthForward = 71;
    public const int ExchageCameraDepthBack = 68;

    [FromScene] private Animator _animator;
    [FromScene] private ZRNGachaCardDetailMainView _mainView;

    private int _cardId = 10000;

    public enum CantEditCard { NONE, IN_RELOTTABLE, FROM_LETSPLAY, FROM_IDROOM }

    public Action<int>? OnBeforeSceneUnloadCallback { get; set; }

    public CantEditCard IsCardEditNg { get; private set; }

    public int CardId => _cardId;

    /// <param name="tutorialActive">Has no effect.</param>
    public void Setup(int cardId, bool tutorialActive, CantEditCard isCardEditNg)
    {
        (_cardId, IsCardEditNg) = (cardId, isCardEditNg);
        ShowMainView();
        _mainView.Setup(cardId, isCardEditNg);
        SetExchangeDepth(ExchageCameraDepthBack);
    }

    public void ShowMainView() => _mainView.Object.SetActive(true);

    public void ShowEnhancementView() => _mainView.Object.SetActive(false);

    public void CloseScene()
    {
        // A refused leave plays nothing, so the screen stays open.
        if (TryLeave())
        {
            _animator.Play("Close_L_CardDetail");
        }
    }

    public void AnimatorEvent_Opened() => GuardedScenes.LowerGuard();

    /// <summary>
    /// The guard is left to BackToPreviousScene here, so no LowerGuard call follows.
    /// </summary>
    public void AnimatorEvent_Closed() => BackToPreviousScene(dontpop: false, changeInputGuard: true);

    public override void OnBeforeUnload()
    {
        // Must be paired with the lowering in Setup; without it the opener's layer would stay at
        // the back depth after this screen has gone.
        SetExchangeDepth(ExchageCameraDepthForward);
        base.OnBeforeUnload();
        OnBeforeSceneUnloadCallback?.Invoke(_cardId);
    }

    public override void OnPressBackKey()
    {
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
    }

    /// <summary>The opener's dialogs lie on this object, which has a camera or a canvas of its own. This screen has the order 70.</summary>
    private static void SetExchangeDepth(int depth)
    {
        // Looks through all scenes, since the layer belongs to the opener and not to this scene.
        // Scenes without such an object give null, which OfType drops.
        foreach (var layer in Scene.All.Select(scene => scene.FindObject("UIExchage")).OfType<SceneObject>())
        {
            // A missing component is skipped, so an object with only a camera or only a canvas is
            // handled by the same two lines.
            layer.Get<Camera>()?.Depth = depth;
            layer.Get<Canvas>()?.Order = depth;
        }
    }
}
