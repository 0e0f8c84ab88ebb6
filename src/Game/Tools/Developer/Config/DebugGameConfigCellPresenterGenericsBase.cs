/*
 * Joins one cell's widgets to a typed list of values. Init must run first: it builds the list,
 * shows the stored value and subscribes to the view's events. After that a button press goes
 * through Select, which wraps the index, and OnSelectedIndexChanged, which updates the text and
 * tells the owner. Priority and graphic level are optional extras, shown only if their callback is
 * given.
 */
namespace Vay;

/// <summary>A cell that steps through a fixed list of values and wraps around at its ends.</summary>
public abstract class DebugGameConfigCellPresenterGenericsBase<T> : DebugGameConfigCellPresenterBase
{
    /// <summary>
    /// The position is the level, 0 to 4, and the length bounds both the clamp and the wrap.
    /// </summary>
    private readonly string[] _graphicLevelNames = ["最軽量", "軽量", "標準/動作優先", "高画質", "最高画質"];
    private Action<T>? _onValueChanged;
    private Action<bool>? _onPriorityChanged;
    private Action<int, int>? _onLevelChanged;

    public List<T> ParamList { get; private set; } = [];

    /// <summary>Calls neither the value's nor the priority's callback, but the level's once.</summary>
    public void Init(
        DebugGameConfigCellView view, T value, string description, Action<T>? onValueChanged,
        bool isPriority, Action<bool>? onPriorityChanged, int level, int levelDataIndex, Action<int, int>? onLevelChanged)
    {
        (View, GraphicLevelDataIndex, ParamList) = (view, levelDataIndex, CreateParamList());
        // Init only ever adds handlers, so call it once for each presenter; a second call on the
        // same view would make one press step twice.
        view.Event_OnDownButtonClicked += OnDownButtonClicked;
        view.Event_OnUpButtonClicked += OnUpButtonClicked;
        view.SetDescriptionText(description);
        // A value outside the list gives -1 and is shown raw in brackets, as "(75)", because
        // GetTextFromValue may not cope with it.
        CurrentSelectedIndex = ParamList.IndexOf(value);
        view.SetValueText(CurrentSelectedIndex < 0 ? FormattableString.Invariant($"({value})") : GetTextFromValue(value));
        _onValueChanged = onValueChanged;
        if (onPriorityChanged != null)
        {
            // Runs before the callback is stored and the event is subscribed, so setting the
            // toggle cannot report a change to the owner.
            OnPriorityChanged(isPriority);
            view.Event_OnPriorityConfigToggleClicked += OnPriorityChanged;
            _onPriorityChanged = onPriorityChanged;
        }

        view.ShowPriorityToggle(onPriorityChanged != null);
        if (onLevelChanged != null)
        {
            (_onLevelChanged, CurrentGraphicLevelIndex) = (onLevelChanged, Math.Clamp(level, 0, _graphicLevelNames.Length - 1));
            // The callback is already stored, so the owner receives the clamped level: a stored 7
            // comes back as 4.
            OnLevelChanged(CurrentGraphicLevelIndex);
            view.Event_OnGraphicLevelButtonClicked += OnGraphicLevelButtonClicked;
        }

        view.ShowGraphicLevelButton(onLevelChanged != null);
    }

    /// <summary>
    /// Max treats "not in the list" as position 0, so down then gives -1 and wraps to the last
    /// value. Without it, -2 would skip that one.
    /// </summary>
    public override void OnDownButtonClicked() => Select(Math.Max(CurrentSelectedIndex, 0) - 1);

    public override void OnUpButtonClicked() => Select(CurrentSelectedIndex + 1);

    /// <summary>
    /// Needs a valid index; at -1 the lookup would throw. Select ensures this.
    /// </summary>
    public override void OnSelectedIndexChanged()
    {
        var value = ParamList[CurrentSelectedIndex];
        View.SetValueText(GetTextFromValue(value));
        _onValueChanged?.Invoke(value);
    }

    public override void OnPriorityChanged(bool isPriority)
    {
        View.SetPriorityConfigToggle(isPriority);
        _onPriorityChanged?.Invoke(isPriority);
    }

    /// <summary>
    /// The text comes from CurrentGraphicLevelIndex, not from the argument, so set that index
    /// before calling.
    /// </summary>
    public override void OnLevelChanged(int level)
    {
        _onLevelChanged?.Invoke(GraphicLevelDataIndex, level);
        View.SetGraphicLevelText(_graphicLevelNames[CurrentGraphicLevelIndex]);
    }

    public override void OnGraphicLevelButtonClicked()
    {
        CurrentGraphicLevelIndex = (CurrentGraphicLevelIndex + 1) % _graphicLevelNames.Length;
        OnLevelChanged(CurrentGraphicLevelIndex);
    }

    /// <summary>
    /// Init calls this once, before View is set, so an override must not use the view. The order is
    /// the order of stepping.
    /// </summary>
    protected abstract List<T> CreateParamList();

    protected abstract string GetTextFromValue(T value);

    private void Select(int index)
    {
        if (ParamList.Count > 0)
        {
            // Adding the count keeps the remainder from going negative: with 5 values, -1 becomes
            // 4 and 5 becomes 0.
            CurrentSelectedIndex = (index + ParamList.Count) % ParamList.Count;
            OnSelectedIndexChanged();
        }
    }
}
