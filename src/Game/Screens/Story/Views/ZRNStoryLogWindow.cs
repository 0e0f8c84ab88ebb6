/*
 * Collects the episode's log entries and shows them in a scrolling list. AddLog only appends to
 * _logs; Show activates the window, makes it the list's delegate and reloads, and the scroller
 * then asks it for the row count, heights and cells.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>Lists what has been said so far in the episode.</summary>
public sealed class ZRNStoryLogWindow : Component, IListScrollerDelegate, PlatformEvent.IBackKeyHandler
{
    private readonly List<LogData> _logs = [];

    [FromScene] private ScrollView _scrollView;
    [FromScene] private ZRNStoryLogCellView _cellTemplate;
    [FromScene] private ZRNStoryTextManager _textManager;
    [FromScene] private UIButton _closeButton;

    public bool IsShowing => Object.ActiveSelf;

    public void ClearLog() => _logs.Clear();

    public void AddLog(LogData log) => _logs.Add(log);

    /// <summary>Opens at the newest entry.</summary>
    public void Show()
    {
        Object.SetActive(true);
        _scrollView.ListScrollerDelegate = this;
        // The delegate has to be set before this, because the reload gets its rows from it.
        _scrollView.ListScroller.ReloadData(scrollPositionFactor: 1);
        GlobalCanvasManager.Instance.Alive()?.InputGuard.Deactivate();
    }

    public void Hide() => Object.SetActive(false);

    /// <summary>
    /// Goes through the close button, so the back key and a press on the button reach the same
    /// listeners.
    /// </summary>
    public void OnPressBackKey() => EventSystem.Click(_closeButton.Object);

    public int GetNumberOfCells(ListScroller scroller) => _logs.Count;

    /// <summary>
    /// The template's height counts for each row, however long its text is.
    /// </summary>
    public float GetCellViewSize(ListScroller scroller, int dataIndex) => _cellTemplate.Rect.Height;

    public ListScrollerCellView GetCellView(ListScroller scroller, int dataIndex, int cellIndex)
    {
        var cell = scroller.GetCellViewCast<ZRNStoryLogCellView>(_cellTemplate)!;
        cell.Set(_logs[dataIndex], _textManager);
        return cell;
    }

    protected override void OnWake() => _closeButton.OnAcceptedClickAsObservable().Subscribe().AddTo(this);

    /// <summary>
    /// Tied to enabling, so Show and Hide also add and remove the back key handler.
    /// </summary>
    protected override void OnEnable() => PlatformEvent.PushBackKeyHandler(this);

    protected override void OnDisable() => PlatformEvent.RemoveBackKeyHandler(this);

    /// <summary>A message, a monologue or a choice that was made.</summary>
    public sealed class LogData
    {
        /// <summary>
        /// Zero stands for no hero; the cell then hides the icon.
        /// </summary>
        public int heroId;
        /// <summary>
        /// When empty, the cell hides the name and centres the text.
        /// </summary>
        public string talkerNameTextId = "";
        public string textId = "";
        public bool isMonologue;
        public bool isChoice;
    }
}
