using R3;
using Tempolane.Engine;
using ButtonDisableFlag = Vay.ZRNHomeMenuController.ButtonDisableFlag;

namespace Vay;

/// <summary>
/// The strip above the menu screens: the player's status, or a title with a back button.
/// It turns that button and the back key into one event for the screen that asked for it last.
/// </summary>
public sealed partial class ZRNOutgameHeaderController : Component, ISharedControls
{
    [FromScene] private UIButton _levelDetailButton;
    [FromScene] private SceneObject _levelDetailRoot;
    [FromScene] private UIButton _storePurchaseButton;
    [FromScene] private UIButton _storeBBButon;
    [FromScene] private List<UIButton> _gachaStoreButton = [];
    [FromScene] private UIButton _configButton;
    [FromScene] private UIButton _backButton;
    [FromScene] private Transform _backButtonArrow;
    private readonly List<BackSubscriber> _onBackButtonClickedAsObservables = [];
    private ButtonDisableFlag _screenLocks;

    /// <summary>Called when a store that was opened from the status block closes.</summary>
    public Action? OnStoreCloseAction;

    public bool IsBackButtonShowing => _backButton.Object.IsActive;

    public Graphic ConfigButtonImage => _configButton.Get<Graphic>()!;

    public Graphic BackButtonImage => _backButton.Get<Graphic>()!;

    /// <summary>Where a tutorial places its arrow to point at the back button.</summary>
    public Transform BackButtonArrow => _backButtonArrow;

    /// <summary>What the home locks, whatever the screen in front of it allows.</summary>
    internal ButtonDisableFlag HomeLocks
    {
        get;
        set
        {
            field = value;
            ShowLocks();
        }
    }

    /// <summary>For the screen in front.</summary>
    public void SetBackButtonInteractable(bool isInteractable)
    {
        LockForScreen(ButtonDisableFlag.HeaderBack, !isInteractable);
        ShowLocks();
    }

    /// <summary>For the screen in front. The buttons that sell coins also follow the period in which purchases are open.</summary>
    public void SetButtonsInteractable(bool level, bool boost, bool bitMoney, bool config)
    {
        LockForScreen(ButtonDisableFlag.HeaderLevel, !level);
        LockForScreen(ButtonDisableFlag.HeaderBoost, !boost);
        LockForScreen(ButtonDisableFlag.HeaderBitMoney, !bitMoney);
        LockForScreen(ButtonDisableFlag.HeaderConfig, !config);
        ShowLocks();
    }

    /// <summary>Only the newest stream that still has a subscriber hears Back. Dispose the subscription when the screen closes.</summary>
    public Observable<Unit> PushOnBackButtonClickedAsObservable()
    {
        DropUnsubscribed();
        var subscriber = new BackSubscriber();
        _onBackButtonClickedAsObservables.Add(subscriber);
        return subscriber.Stream;
    }

    public void OnPressBackKeyMethod() => EventSystemUtility.ClickIfUsable(_backButton);

    protected override void OnFirstFrame()
    {
        _levelDetailRoot.SetActive(false);
        _levelDetailButton.OnAcceptedClickAsObservable().Subscribe(_ => _levelDetailRoot.SetActive(!_levelDetailRoot.ActiveSelf)).AddTo(this);
        _storePurchaseButton.OnAcceptedClickAsObservable(autoGuard: true).Subscribe(_ => OpenStoreFromStatus(StoreOpener.CoinsPage)).AddTo(this);
        _storeBBButon.OnAcceptedClickAsObservable(autoGuard: true).Subscribe(_ => OpenStoreFromStatus(StoreOpener.BoostPage)).AddTo(this);
        foreach (var button in _gachaStoreButton)
        {
            button.OnAcceptedClickAsObservable(autoGuard: true).Subscribe(_ => StoreOpener.OpenAsync(StoreOpener.CoinsPage).Forget("Opening the store")).AddTo(this);
        }

        _configButton.OnAcceptedClickAsObservable().Subscribe(_ => OpenConfigAsync().Forget("Opening the settings")).AddTo(this);
        _backButton.OnAcceptedClickAsObservable().Subscribe(_ => OnBackButton()).AddTo(this);
        FollowScenes();
        Follow(static () => Status.Now, UpdateViewState);
        Follow(static () => StorePeriod.IsOpen, _ => ShowLocks());
    }

    protected override void OnDestroy()
    {
        _onBackButtonClickedAsObservables.ForEach(subscriber => subscriber.Dispose());
        _onBackButtonClickedAsObservables.Clear();
    }

    private static async Task OpenConfigAsync()
    {
        if (!TutorialModel.Get(TutorialID.HeroDetail).Passed)
        {
            return;
        }

        // The settings screen lowers the guard when it has opened.
        var guard = GlobalCanvasManager.Instance!.InputGuard;
        guard.Activate();
        ZRNHeroInformationMedalView.Instance.Alive()?.HeroNameBarActive(false);
        var scenes = SceneSystem.Instance!;
        if (await scenes.LoadSubSceneAsync<Gpf.SceneBase>(SceneKeyDef.Config, new Gpf.SceneEntryParamBase(), scenes.CurrentMainScene) == null)
        {
            ZRNHeroInformationMedalView.Instance.Alive()?.HeroNameBarActive(true);
            guard.Deactivate();
        }
    }

    private void LockForScreen(ButtonDisableFlag button, bool isLocked) => _screenLocks = isLocked ? _screenLocks | button : _screenLocks & ~button;

    private void ShowLocks()
    {
        var isSelling = StorePeriod.IsOpen ?? true;
        _backButton.Interactable = IsUsable(ButtonDisableFlag.HeaderBack);
        _levelDetailButton.Interactable = IsUsable(ButtonDisableFlag.HeaderLevel);
        _storeBBButon.Interactable = IsUsable(ButtonDisableFlag.HeaderBoost);
        _storePurchaseButton.Interactable = isSelling && IsUsable(ButtonDisableFlag.HeaderBitMoney);
        _configButton.Interactable = IsUsable(ButtonDisableFlag.HeaderConfig);
        _gachaStoreButton.ForEach(button => button.Interactable = isSelling);
        if (!_levelDetailButton.Interactable)
        {
            _levelDetailRoot.SetActive(false);
        }

        bool IsUsable(ButtonDisableFlag button) => ((_screenLocks | HomeLocks) & button) == 0;
    }

    private void OpenStoreFromStatus(int page)
    {
        if (ZRNTutorialHomeController.CheckTutorial() != 0)
        {
            GlobalCanvasManager.Instance!.InputGuard.Deactivate();
            return;
        }

        StoreOpener.OpenAsync(page, OnStoreCloseAction).Forget("Opening the store");
    }

    private void OnBackButton()
    {
        DropUnsubscribed();
        _onBackButtonClickedAsObservables.LastOrDefault()?.Notify();
    }

    private void DropUnsubscribed() => _onBackButtonClickedAsObservables.RemoveAll(subscriber => !subscriber.HasObservers);

    /// <summary>A subject that knows whether anybody listens.</summary>
    private sealed class BackSubscriber : IDisposable
    {
        private readonly Subject<Unit> _subject = new();
        private int _count;

        public bool HasObservers => _count > 0;

        public Observable<Unit> Stream => _subject.Do(onSubscribe: () => _count++, onDispose: () => _count--);

        public void Notify() => _subject.OnNext(Unit.Default);

        public void Dispose() => _subject.Dispose();
    }
}
