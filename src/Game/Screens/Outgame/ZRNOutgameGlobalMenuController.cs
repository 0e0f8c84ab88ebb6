/*
 * Shows and hides the home's menu and connects its buttons to the flows in the other part of the
 * class. OnFirstFrame binds the buttons once and makes sure that a LogoTransition exists for those
 * flows to find. Open then sets the look from the home's MenuState, and a flow that has opened a
 * screen calls Close. Buttons marked optional may be absent from a scene, so code that touches
 * them has to allow for null.
 */
using System.Numerics;
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>The row of buttons on the home through which the player reaches the main features.</summary>
public sealed partial class ZRNOutgameGlobalMenuController : Component
{
    /// <summary>
    /// Belongs to this menu and is active only away from Home. The flows raise a different guard,
    /// that of GlobalCanvasManager.
    /// </summary>
    [FromScene] private InputGuard _inputGuard;
    [FromScene] private Image _homeImage;
    [FromScene(Optional = true)] private UIButton? _toHome;
    [FromScene(Optional = true)] private UIButton? _toHeroList;
    [FromScene(Optional = true)] private UIButton? _toSongSelect;
    [FromScene(Optional = true)] private UIButton? _autoPlay;
    [FromScene(Optional = true)] private UIButton? _toMemberList;
    [FromScene(Optional = true)] private UIButton? _toGacha;
    [FromScene(Optional = true)] private UIButton? _toShop;
    [FromScene(Optional = true)] private UIButton? _toStory;
    [FromScene] private SceneObject _heroNoticeIcon;
    [FromScene] private SceneObject _liveNoticeIcon;
    [FromScene] private SceneObject _memberNoticeIcon;
    [FromScene] private SceneObject _gachaNoticeIcon;
    [FromScene] private SceneObject _storyNoticeIcon;
    [FromScene] private LogoTransition _logoTransitionPrefab;
    /// <summary>
    /// Set only if this menu made the transition itself, so OnDestroy leaves one that was already
    /// there alone.
    /// </summary>
    private LogoTransition? _ownTransition;

    public ZRNHomeMenuController? HomeMenuController { get; set; }

    public bool IsShown => Object.ActiveSelf;

    /// <summary>
    /// Falls back to Home when the controller is unset or destroyed, so the menu then takes its
    /// home look.
    /// </summary>
    private ZRNGrandMenuEnum MenuState => HomeMenuController.Alive()?.MenuState ?? ZRNGrandMenuEnum.Home;

    /// <summary>
    /// OfType drops the buttons that the scene lacks, so callers need no null check.
    /// </summary>
    private IEnumerable<UIButton> ScreenButtons => new[] { _toHeroList, _toSongSelect, _toMemberList, _toGacha, _toStory }.OfType<UIButton>();

    public void Open()
    {
        Object.SetActive(true);
        ResetButtonScales();
        // Reads HomeMenuController through MenuState, so assign the controller before calling Open
        // from another screen.
        ChangeSelectStatus(MenuState);
        UpdateNoticeIcons();
    }

    public void Close()
    {
        Object.SetActive(false);
        ResetButtonScales();
    }

    /// <summary>
    /// Clears the five icons, and Open calls it, so an icon switched on earlier doesn't survive a
    /// reopening.
    /// </summary>
    public void UpdateNoticeIcons()
    {
        foreach (var icon in (SceneObject[])[_heroNoticeIcon, _liveNoticeIcon, _memberNoticeIcon, _gachaNoticeIcon, _storyNoticeIcon])
        {
            icon.SetActive(false);
        }
    }

    /// <summary>
    /// The song select follows its own flag and the other six follow the second one. The button to
    /// the home isn't touched.
    /// </summary>
    public void SetButtonsInteractable(bool liveInteractable, bool othersInteractable)
    {
        SetSongSelectInteractable(liveInteractable);
        foreach (var button in (UIButton?[])[_autoPlay, _toHeroList, _toMemberList, _toGacha, _toShop, _toStory])
        {
            button?.Interactable = othersInteractable;
        }

        ResetButtonScales();
    }

    public void SetSongSelectInteractable(bool Interactable) => _toSongSelect?.Interactable = Interactable;

    public void SetAutoPlayInteractable(bool Interactable) => _autoPlay?.Interactable = Interactable;

    public void SetHeroListInteractable(bool Interactable) => _toHeroList?.Interactable = Interactable;

    public void SetMemberListInteractable(bool Interactable) => _toMemberList?.Interactable = Interactable;

    public void SetGachaInteractable(bool Interactable) => _toGacha?.Interactable = Interactable;

    public void SetShopInteractable(bool Interactable) => _toShop?.Interactable = Interactable;

    public void SetStoryInteractable(bool Interactable) => _toStory?.Interactable = Interactable;

    /// <summary>For a screen that is open again without a press of its button: whoever comes home finds the focus there all the same.</summary>
    public void FocusWayTo(ZRNGrandMenuEnum screen)
    {
        // StoryList leads to the story button, and any other value to the hero list's. If that
        // button is absent, the focus stays where it is.
        if ((screen == ZRNGrandMenuEnum.StoryList ? _toStory : _toHeroList) is { } button)
        {
            KeyboardFocus.Set(button.Object);
        }
    }

    protected override void OnFirstFrame()
    {
        Bind(_toHome, OpenHomeAsync);
        Bind(_toHeroList, OpenHeroListAsync);
        Bind(_toSongSelect, () => OpenSongSelectAsync(ZRNSongSelectSceneController.ViewMode.Normal, null, null));
        Bind(_autoPlay, OnOpenAutoLiveDialogAsync);
        Bind(_toMemberList, OpenMemberListAsync);
        Bind(_toGacha, () => OpenGachaAsync(0));
        Bind(_toShop, OpenShop);
        Bind(_toStory, OpenStoryListAsync);
        // FindTransition is asked first so that an existing transition is reused. The copy goes on
        // the transition canvas, outside this menu's own object, which is why OnDestroy has to
        // remove it.
        if (GlobalCanvasManager.Instance.Alive() is { } canvases && TransitionManager.FindTransition<LogoTransition>() == null)
        {
            _ownTransition = _logoTransitionPrefab.Copy(canvases.TransitionCanvas.Transform);
        }
    }

    protected override void OnDestroy() => _ownTransition.Alive()?.Object.Destroy();

    /// <summary>
    /// A missing button is skipped. Forget takes the button's path as the label for a failed flow,
    /// and AddTo ends the subscription with this menu.
    /// </summary>
    private void Bind(UIButton? button, Func<Task> flow) => button?.OnAcceptedClickAsObservable().Subscribe(_ => flow().Forget(button.Object.Path)).AddTo(this);

    /// <summary>
    /// Away from Home, the guard, the home image and the button to the home all appear. On Home all
    /// three are off.
    /// </summary>
    private void ChangeSelectStatus(ZRNGrandMenuEnum status)
    {
        var isAway = status != ZRNGrandMenuEnum.Home;
        _inputGuard.Object.SetActive(isAway);
        _homeImage.Enabled = isAway;
        _toHome?.SetActive(isAway);
    }

    /// <summary>
    /// Open, Close and SetButtonsInteractable call this, so a button caught in the middle of a
    /// press animation doesn't keep its changed size.
    /// </summary>
    private void ResetButtonScales()
    {
        foreach (var button in ScreenButtons)
        {
            button.Transform.LocalScale = Vector3.One;
        }
    }
}
