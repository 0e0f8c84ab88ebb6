/*
 * Runs the present window through Closed, Opening, Opened and Closing. Init wires the buttons and
 * child views once; Open then activates the object, which runs OnEnable, and starts loading.
 * OnGetPresentOpened has to follow the opening, since the close button and the back key do nothing
 * before it. Close records what was viewed, starts the closing animation and blocks input until
 * OnGetPresentClosed; OnDisable finally returns to Closed and empties the data. The history toggle
 * switches between the two lists.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>The present box inside the home: opening, closing and its two tabs.</summary>
public sealed partial class ZRNGetPresentController : Component, PlatformEvent.IBackKeyHandler
{
    private const string TextIdCloseButton = "TXT_UI@General_CloseButton";
    private const long InvalidPresentId = -1;

    private static readonly TimeSpan ClickInterval = TimeSpan.FromMilliseconds(500);

    [FromScene] private InputGuard _inputGuard;
    [FromScene] private SceneObject _getPresentRoot;
    [FromScene] private Animator _windowRootAnim;
    [FromScene] private UITextPro _dialogTitleText;
    [FromScene] private UITextPro _messageText;
    [FromScene] private UIButton _closePresentButton;
    [FromScene] private UIButton _getAllPresentButton;
    [FromScene] private Toggle _historySwitchToggle;
    [FromScene] private ZRNGetPresentList _presentList;
    [FromScene] private ZRNGetPresentHistoryList _historyList;
    [FromScene] private ZRNSelectNextLogboController _selectNextController;
    [FromScene] private SceneObject _emptySign;

    private ScreenState _screenState;

    public enum ScreenState { Closed, Opening, Opened, Closing }

    public Action? OnScreenClosed { get; set; }

    public void Init()
    {
        _inputGuard.Deactivate();
        _screenState = ScreenState.Closed;
        _historySwitchToggle.IsOn = false;
        _getAllPresentButton.SetActive(false);
        // Both buttons share one throttled stream, so a tap on one also holds off the other: a
        // close 200 ms after receiving all is dropped.
        _getAllPresentButton.OnAcceptedClickAsObservable().Select(_ => (Action)ReceivePresentAll)
            .Merge(_closePresentButton.OnAcceptedClickAsObservable().Select(_ => (Action)(() => Close(isForce: false))))
            .ThrottleFirst(ClickInterval).Subscribe(action => action()).AddTo(this);

        _selectNextController.Object.SetActive(false);
        _selectNextController.Init();
        _selectNextController.OnDecidedNextLoginBonus = OnDecidedNextLoginBonusItem;
        _presentList.Init(_inputGuard);
        _presentList.OnClickReceiveButton = ReceivePresentOne;
        _presentList.OnClickChangeNextLoginBonusButton = OnClickSelectNextLoginBonus;
        _historyList.Init(_inputGuard);
        _dialogTitleText.Text = TextFormat.Of("TXT_UI@Present_Title", _presentList.LimitShow);
        _messageText.Text = TextFormat.Of("TXT_UI@Present_desc01", _presentList.LimitShow);
    }

    public void Open()
    {
        // A call while the window is opening, open or closing is ignored, so the list is not
        // loaded twice.
        if (_screenState == ScreenState.Closed)
        {
            _screenState = ScreenState.Opening;
            Object.SetActive(true);
            SetupPresentListAsync().Forget("Loading the presents");
        }
    }

    public void Close(bool isForce)
    {
        // Force skips the state check for a failed load, which can end before the window is fully
        // open, but an inactive window is left alone in both cases.
        if (!Object.IsActive || (_screenState != ScreenState.Opened && !isForce))
        {
            return;
        }

        // With no present loaded the id is -1, and both the viewed id and the count stay
        // unchanged.
        if (_lastRegistedPresentId >= 0)
        {
            var player = PlayerInfoModel.Get();
            // Local data is written only when the id has changed.
            if (player.LastViewedPresentId != _lastRegistedPresentId)
            {
                player.LastViewedPresentId = _lastRegistedPresentId;
                PlayerInfoModel.SaveLocalData();
            }

            PlayerController.Player.PlayerInfoUseCase.PresentBoxCount = _presentInfos.Count;
        }

        _screenState = ScreenState.Closing;
        // Removed first, so that a toggle during the closing animation neither plays a sound nor
        // loads the history.
        _historySwitchToggle.Changed.Remove(OnHistoryVisibleChanged);
        _windowRootAnim.Play("Close_L_GetPresent");
        // Stays active until OnGetPresentClosed lifts it, so the closing must end in that call.
        _inputGuard.Activate();
    }

    public void OnGetPresentOpened() => _screenState = ScreenState.Opened;

    public void OnGetPresentClosed()
    {
        _inputGuard.Deactivate();
        // The root is hidden even if the callback throws; otherwise the window would stay on
        // screen.
        try
        {
            OnScreenClosed?.Invoke();
        }
        finally
        {
            _getPresentRoot.SetActive(false);
        }
    }

    public void OnSelectNextClosed()
    {
        _selectNextController.OnClosed();
        _selectNextController.Object.SetActive(false);
    }

    public void OnPressBackKey()
    {
        if (_screenState == ScreenState.Opened)
        {
            // Goes through the button, so the back key follows its usability and the shared click
            // interval.
            EventSystemUtility.ClickIfUsable(_closePresentButton);
        }
    }

    protected override void OnEnable()
    {
        _windowRootAnim.Play("Open_L_GetPresent");
        PlatformEvent.PushBackKeyHandler(this);
        // Added here and removed in both Close and OnDisable, so that the handler is in place once
        // per opening.
        _historySwitchToggle.Changed.Add(OnHistoryVisibleChanged);
    }

    protected override void OnDisable()
    {
        PlatformEvent.RemoveBackKeyHandler(this);
        _screenState = ScreenState.Closed;
        // Has to come before IsOn is reset below, or that change would play the tap sound.
        _historySwitchToggle.Changed.Remove(OnHistoryVisibleChanged);
        // When the object is being destroyed, its children may be gone already, so the rest is
        // left out.
        if (!this.IsAlive())
        {
            return;
        }

        _presentInfos.Clear();
        _historyInfos.Clear();
        _primeRewardInfo = null;
        // Called directly because the handler is no longer attached. The presents are cleared by
        // now, so the button for receiving all is hidden too.
        OnHistoryVisibleChangedInternal(isOn: false, playSe: false);
        DelayCleanupAsync().Forget("Emptying the present lists");
        _historySwitchToggle.IsOn = false;
        _selectNextController.Object.SetActive(false);
    }

    [Sample("PresentBox")]
    private static async Task Sample(Preview preview) => (await preview.HomeAsync()).Object.GetInChildren<ZRNGetPresentController>(includeInactive: true)!.Open();

    private void OnHistoryVisibleChanged(bool isOn) => OnHistoryVisibleChangedInternal(isOn, playSe: true);

    private void OnHistoryVisibleChangedInternal(bool isOn, bool playSe)
    {
        if (playSe)
        {
            UIButton.PlaySE(SystemSe.Tap);
        }

        _presentList.Object.SetActive(!isOn);
        _historyList.Object.SetActive(isOn);
        _getAllPresentButton.SetActive(!isOn && _presentInfos.Count > 0);
        _dialogTitleText.Text = MasterManager.GetText(isOn ? "TXT_UI@Present_GetHistory_Title" : "TXT_UI@Present_Title");
        // The history is fetched again at each switch to it, so it includes presents received a
        // moment ago.
        if (isOn)
        {
            SetupHistoryListAsync().Forget("Loading the received presents");
        }
    }

    private void OnClickSelectNextLoginBonus(PresentItemCell itemCell)
    {
        // Activated before Setup and the animation, because an inactive object does not play it.
        _selectNextController.Object.SetActive(true);
        _selectNextController.Setup(itemCell);
        _selectNextController.RootAnim.Play("Open_M_SelectNextRoot");
    }

    /// <summary>
    /// Only starts the closing animation; OnSelectNextClosed hides the object afterwards.
    /// </summary>
    private void OnDecidedNextLoginBonusItem() => _selectNextController.RootAnim.Play("Close_M_SelectNextRoot");

    private async Task DelayCleanupAsync()
    {
        // The window may be opened again during this frame. The state is then no longer Closed,
        // and the cleanup is skipped so that it does not empty lists in use.
        await Wait.Frame(DestroyToken);
        if (_screenState == ScreenState.Closed)
        {
            _presentList.Cleanup();
            _historyList.Cleanup();
        }
    }
}
