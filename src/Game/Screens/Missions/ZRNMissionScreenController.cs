/*
 * Controls the life of the mission panel through _screenState. Initialize must run first; Open
 * then goes through Opening to Opened, loading the missions before the panel appears. Close starts
 * the closing animation, and OnCloseAnimFinished empties the list and hides the panel. Hiding it
 * triggers OnDisable, where ResetState returns to Closed. A failed opening takes the same way
 * back, so the panel can be opened again.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>The mission panel inside the home: opening, closing and tabs.</summary>
public sealed partial class ZRNMissionScreenController : Component, PlatformEvent.IBackKeyHandler
{
    private const int TabTypeMax = 3;
    private const int UpdateSignVisibleHeight = 5;

    [FromScene] private Animator _anim;
    [FromScene] private UIButton _closeButton;
    [FromScene] private UIButton _receiveAllButton;
    [FromScene] private ListScroller _scroller;
    /// <summary>
    /// Must be in the order of TabType, which is used as the index.
    /// </summary>
    [FromScene] private ZRNMissionScreenTab[] _tabs;
    [FromScene] private SceneObject _emptySign;
    [FromScene(Optional = true)] private SystemSe _changeTabSe = SystemSe.Tap;

    private MissionModel.TabType _currentTab;
    private ScreenState _screenState;
    private Action<bool>? _updateHomemenuNotice;

    public enum ScreenState { Closed, Opening, Opened, Closing }

    public Action? OnClosed { get; set; }

    internal ListScroller Scroller => _scroller;

    private static InputGuard GlobalGuard => GlobalCanvasManager.Instance!.InputGuard;

    /// <summary>
    /// A running request holds the guard, so a refresh can't start on top of it.
    /// </summary>
    private bool CanRefresh => _screenState == ScreenState.Opened && !GlobalGuard.IsActive && !NewDialogManager.I.AnyShowingDialog;

    public void Initialize(Action<bool>? onNoticeChanged)
    {
        _updateHomemenuNotice = onNoticeChanged;
        _screenState = ScreenState.Closed;
        // The heights come first, because the padding below and the scroller's sizing both read
        // them.
        _cellHeights = [.. Enum.GetValues<CellType>().Select(type => TemplateOf(type).Rect.Height)];
        // Pushes the update sign above the top edge, leaving 5 units of it in view: a height of
        // 100 gives a padding of -95.
        _scroller.Padding = _scroller.Padding with { W = UpdateSignVisibleHeight - (int)_cellHeights[(int)CellType.UpdateSign] };
        _receiveAllButton.OnAcceptedClickAsObservable().Subscribe(_ => ReceiveAll()).AddTo(this);
        _closeButton.OnAcceptedClickAsObservable().Subscribe(_ => Close(isForce: false)).AddTo(this);
        foreach (var tab in _tabs)
        {
            tab.Setup(_scroller, _changeTabSe, SetCurrentTab);
        }

        _scroller.Delegate = this;

        // A new day takes missions away and brings others while the list is open.
        When(() => CanRefresh && HasExpiredRow(), () => RefreshAsync().Forget("Refreshing the missions"));
    }

    /// <summary>Opens on a <see cref="MissionModel.TabType"/>; -1 keeps the tab.</summary>
    public void Open(int tabType = -1)
    {
        if (_screenState == ScreenState.Closed)
        {
            OpenAsync(tabType).Forget("Opening the missions");
        }
    }

    public void Close(bool isForce)
    {
        // Force skips the check of the state, but an inactive panel is left alone, as no animation
        // could finish there and release the guard.
        if (!Object.IsActive || (_screenState != ScreenState.Opened && !isForce))
        {
            return;
        }

        _screenState = ScreenState.Closing;
        ListedMissions.ForEach(mission => mission.DownNewFlag());
        _anim.Play("Close_L_Mission");
        // Held across the animation, so a using block won't do; OnCloseAnimFinished has to release
        // it.
        GlobalGuard.Activate();
    }

    public void OnCloseAnimFinished()
    {
        try
        {
            // Clears the rows, so the reload leaves the scroller without cells.
            CreateMissionList_DownNewFlag();
            _scroller.ReloadData();
            // Collects the missions from the models, as the rows are already empty. A notice
            // remains for cleared missions and for new ones that had no row.
            _updateHomemenuNotice?.Invoke(CheckHomeMenuNotice());
            OnClosed?.Invoke();
        }
        finally
        {
            // In the finally block, so a callback that throws can't leave the panel open with
            // input blocked.
            Object.SetActive(false);
            GlobalGuard.Deactivate();
        }
    }

    public bool CheckHomeMenuNotice(List<MissionModel>? missions = null) =>
        (missions ?? CreateMissionList_CollectViewableMissions()).Exists(mission => mission.IsNew || mission.IsCleared);

    public void OnPressBackKey()
    {
        // The handler is already registered during Opening, when the key must not close anything.
        if (_screenState == ScreenState.Opened)
        {
            EventSystemUtility.ClickIfUsable(_closeButton);
        }
    }

    protected override void OnUpdate()
    {
        if (CanRefresh && Input.WentDown(Key.F5))
        {
            RefreshAsync().Forget("Refreshing the missions");
        }
    }

    protected override void OnDisable() => ResetState();

    [Sample("MissionScreen")]
    private static async Task Sample(Preview preview) => (await preview.HomeAsync()).OpenMissionScreen(preview.Get("tab", 0));

    private async Task OpenAsync(int tabType)
    {
        _screenState = ScreenState.Opening;
        PlatformEvent.PushBackKeyHandler(this);
        using var guard = GlobalGuard.Auto();
        try
        {
            await UpdateMissionList();
            DestroyToken.ThrowIfCancellationRequested();
            Object.SetActive(true);
            // The rows must exist before InitIsOn, which reloads the scroller for the chosen tab.
            // With -1 no tab reloads, so the reload below is the one that counts.
            CreateMissionList();
            _scroller.ReloadData(_scroller.NormalizedScrollPosition);
            Array.ForEach(_tabs, tab => tab.InitIsOn(tabType));
            _anim.Play("Open_L_Mission");
            _screenState = ScreenState.Opened;
        }
        finally
        {
            // Still Opening means that something above threw. The panel may never have been
            // active, in which case OnDisable doesn't run, so the state is reset by hand.
            if (_screenState == ScreenState.Opening)
            {
                Object.SetActive(false);
                ResetState();
            }
        }
    }

    /// <summary>
    /// Looks at the current tab's rows only; missions in collapsed categories don't set off a
    /// refresh.
    /// </summary>
    private bool HasExpiredRow()
    {
        foreach (var row in Rows)
        {
            if (row.model is { IsExpired: true })
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>
    /// Changes what Rows returns but doesn't redraw; the tab reloads the scroller right after this
    /// call.
    /// </summary>
    private void SetCurrentTab(MissionModel.TabType tab)
    {
        ClearBannerIds();
        _currentTab = tab;
    }

    private void ResetState()
    {
        PlatformEvent.RemoveBackKeyHandler(this);
        _screenState = ScreenState.Closed;
    }
}
