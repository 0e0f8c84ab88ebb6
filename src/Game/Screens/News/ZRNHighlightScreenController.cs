/*
 * Runs the news panel through the states Closed, Opening, Opened and Closing, which decide whether
 * a call to open or close, a tab change or the back key counts. Open and the toggles lead to
 * ShowTab, which confirms the tab's items as read, updates the marks, rebuilds _shown and reloads
 * the scroller. The scroller then asks back for the count, heights and cells of the rows.
 * Initialize must run before Open, because it makes this object the scroller's delegate.
 */
using PBCommonInformation;
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>The news panel of the home: three tabs of items, and one for the game's official timeline.</summary>
public sealed partial class ZRNHighlightScreenController : Component, PlatformEvent.IBackKeyHandler, IListScrollerDelegate
{
    [FromScene] private Toggle _gameToggle;
    [FromScene] private Toggle _eventToggle;
    [FromScene] private Toggle _otherToggle;
    [FromScene] private Toggle _twitterToggle;
    [FromScene] private SceneObject _gameToggleNew;
    [FromScene] private SceneObject _eventToggleNew;
    [FromScene] private SceneObject _otherToggleNew;
    [FromScene] private UIButton _closeButton;
    [FromScene] private UIButton _backgroundButton;
    [FromScene] private ListScroller _scroller;
    [FromScene] private SceneObject _empty;
    /// <summary>
    /// Only measures: it takes on the texts of one row after another and is not itself a row.
    /// </summary>
    [FromScene] private HighlightItem _highlightItemForHeightCalc;
    [FromScene] private HighlightItem _highlightItemTemplate;

    /// <summary>The open tab's items, built once per reload.</summary>
    private List<InformationData> _shown = [];
    private ScreenState _screenState;
    private bool _initialized;

    public enum ScreenState { Closed, Opening, Opened, Closing }

    public enum Tab { Game, Event, Other, Twitter }

    public Action? OnScreenClosed { get; set; }

    public bool IsGameTab => _gameToggle.IsOn;

    public bool IsEventTab => _eventToggle.IsOn;

    public bool IsOtherTab => _otherToggle.IsOn;

    public bool IsTwitterTab => _twitterToggle.IsOn;

    /// <summary>
    /// Invalid stands for the timeline tab here, while GetList takes it as all categories.
    /// </summary>
    public InfoCategory SelectedCategory => IsGameTab ? InfoCategory.Game : IsEventTab ? InfoCategory.Event : IsOtherTab ? InfoCategory.Other : InfoCategory.Invalid;

    /// <summary>
    /// The order must match Tab, because Open uses the tab's number as an index.
    /// </summary>
    private Toggle[] Toggles => [_gameToggle, _eventToggle, _otherToggle, _twitterToggle];

    public void Initialize()
    {
        if (_initialized)
        {
            return;
        }

        _initialized = true;
        _closeButton.OnAcceptedClickAsObservable().Merge(_backgroundButton.OnAcceptedClickAsObservable()).Subscribe(_ => Close(isForce: false)).AddTo(this);
        foreach (var toggle in Toggles)
        {
            // A tab change switches one toggle off and another on, and only the latter counts. The
            // state check ignores the switch that Open makes itself, which would otherwise play
            // the tap sound and show the tab twice.
            toggle.Values().Skip(1).Where(isOn => isOn && _screenState == ScreenState.Opened).Subscribe(_ =>
            {
                UIButton.PlaySE(SystemSe.Tap);
                ShowTab();
            }).AddTo(this);
        }

        _scroller.Delegate = this;
        InitializeTimeline();
    }

    public void Open(Tab tab)
    {
        if (_screenState != ScreenState.Closed)
        {
            return;
        }

        _screenState = ScreenState.Opening;
        Object.SetActive(true);
        Toggles[(int)tab].IsOn = true;
        // Called directly, since the toggle's handler does nothing while the state is Opening.
        ShowTab();
        _screenState = ScreenState.Opened;
    }

    /// <summary>
    /// With isForce the panel closes from any state, and OnScreenClosed is invoked even if it was
    /// closed already.
    /// </summary>
    public void Close(bool isForce)
    {
        if (_screenState != ScreenState.Opened && !isForce)
        {
            return;
        }

        // Set before the callback, so that a call to Open or an unforced Close from within it has
        // no effect.
        _screenState = ScreenState.Closing;
        OnScreenClosed?.Invoke();
        Object.SetActive(false);
        _screenState = ScreenState.Closed;
    }

    public void OnPressBackKey()
    {
        if (_screenState == ScreenState.Opened && _closeButton.CanAct)
        {
            EventSystemUtility.Click(_closeButton);
        }
    }

    public int GetNumberOfCells(ListScroller scroller) => _shown.Count;

    public float GetCellViewSize(ListScroller scroller, int dataIndex)
    {
        _highlightItemForHeightCalc.SetTexts(_shown[dataIndex]);
        return _highlightItemForHeightCalc.CalcHeight();
    }

    public ListScrollerCellView GetCellView(ListScroller scroller, int dataIndex, int cellIndex)
    {
        var cell = (HighlightItem)scroller.GetCellView(_highlightItemTemplate);
        cell.Setup(_shown[dataIndex]);
        return cell;
    }

    protected override void OnEnable() => PlatformEvent.PushBackKeyHandler(this);

    protected override void OnDisable()
    {
        PlatformEvent.RemoveBackKeyHandler(this);
        // Covers the object being disabled without Close; a state left at Opened would make the
        // next Open return at once.
        _screenState = ScreenState.Closed;
    }

    private void ShowTab()
    {
        // Without this check the timeline tab would pass Invalid to ConfirmNew, and the items of
        // all categories would lose their marks.
        if (!IsTwitterTab)
        {
            ConfirmNew(SelectedCategory);
        }

        _gameToggleNew.SetActive(ExistsNew(InfoCategory.Game));
        _eventToggleNew.SetActive(ExistsNew(InfoCategory.Event));
        _otherToggleNew.SetActive(ExistsNew(InfoCategory.Other));
        // Kept in a field so that count, heights and cells agree, even if an item's period ends
        // between the scroller's calls.
        _shown = IsTwitterTab ? [] : GetList(SelectedCategory);
        _empty.SetActive(!IsTwitterTab && _shown.Count == 0);
        _scroller.Object.SetActive(!IsTwitterTab);
        _scroller.ReloadData();
        ShowTimeline(IsTwitterTab);
    }
}
