/*
 * Joins a TextEditor, which holds the text and the selection, with a label, a caret and the
 * system's text input. Keyboard events arrive in OnKeyboardInput; edits run through Change, which
 * redraws and then reports, while mere moves of the caret call Show. Text that an input method
 * still composes is kept in _composed, outside the editor, and is merged only into the label.
 * Editing lasts as long as EventSystem.Keyboard is this object, with OnKeyboardGained and
 * OnKeyboardLost as its two ends.
 */
using System.Numerics;

namespace Tempolane.Engine;

public enum TextContent { Any, Digits, LettersAndDigits }

/// <summary>A line or more that the player writes: with input methods, pasting, a caret and limits.</summary>
public class TextField : ValueControl<string>, IPointerClick, IDrag, IKeyboardInput
{
    private readonly TextEditor _editor = new();
    /// <summary>
    /// Not part of Text and not reported by Changed until it arrives as typed text.
    /// </summary>
    private string _composed = "";
    private int _composedCaret;
    private TextCaret? _caret;
    /// <summary>
    /// How far the label has been slid from its own place: 0 or negative, and already contained in
    /// its AnchoredPosition.
    /// </summary>
    private float _shift;

    /// <summary>Shows the text. It lies inside a mask when the text may grow longer than the field.</summary>
    [FromScene]
    public RichText Label { get; set; }

    /// <summary>Shown while there is no text.</summary>
    [FromScene(Optional = true)]
    public SceneObject? Hint { get; set; }

    /// <summary>Shown while the player writes here.</summary>
    [FromScene(Optional = true)]
    public SceneObject? ShownEditing { get; set; }

    [FromScene(Optional = true)]
    public string Text
    {
        get => _editor.Text;
        set => Change(() => _editor.Set(value ?? ""), report: !IsLoading);
    }

    /// <summary>Most UTF-16 units; 0 is no limit.</summary>
    [FromScene(Optional = true)]
    public int MaxLength { get => _editor.MaxLength; set => _editor.MaxLength = value; }

    [FromScene(Optional = true)]
    public bool Multiline { get => _editor.Multiline; set => _editor.Multiline = value; }

    [FromScene(Optional = true)]
    public TextContent Content
    {
        get => _content;
        set
        {
            _content = value;
            _editor.Allows = value switch
            {
                TextContent.Digits => char.IsAsciiDigit,
                TextContent.LettersAndDigits => char.IsAsciiLetterOrDigit,
                _ => null,
            };
        }
    }

    /// <summary>The only field of a screen or dialog: what the player types belongs here, whatever was pressed before.</summary>
    [FromScene(Optional = true)]
    public bool TakesTyping { get; set; }

    private TextContent _content;

    /// <summary>The player begins to write.</summary>
    [FromScene(Optional = true)]
    public ControlEvent Began { get; } = new();

    /// <summary>The player has finished: by Return or by touching something else.</summary>
    [FromScene(Optional = true)]
    public ControlEvent<string> Ended { get; } = new();

    /// <summary>The player has pressed Return, where a press sends what was written. <see cref="Ended"/> came before.</summary>
    public ControlEvent Submitted { get; } = new();

    public bool IsEditing => EventSystem.Keyboard == Object;

    /// <summary>
    /// Serves pasting; copying and cutting write to GameWindow.Clipboard directly.
    /// </summary>
    internal static Func<string> ReadClipboard { get; set; } = static () => GameWindow.Clipboard;

    /// <summary>
    /// Counted in the label's text, where the composed part begins at the start of the selection.
    /// With that at 3 and the composing caret at 1 this is 4. Without a composition the start
    /// cancels out and the editor's caret remains.
    /// </summary>
    internal int CaretPlace => _editor.SelectionStart + (_composed.Length > 0 ? _composedCaret : _editor.Caret - _editor.SelectionStart);

    internal (int Start, int End) Marked => _composed.Length > 0 ? (_editor.SelectionStart, _editor.SelectionStart + _composed.Length) : (_editor.SelectionStart, _editor.SelectionEnd);

    internal bool IsComposing => _composed.Length > 0;

    protected override string Current => _editor.Text;

    public override void SetSilently(string value) => Change(() => _editor.Set(value ?? ""), report: false);

    public void BeginEditing() => EventSystem.Keyboard = Object;

    public void EndEditing()
    {
        if (IsEditing)
        {
            EventSystem.Keyboard = null;
        }
    }

    public virtual void OnPointerClick(PointerEvent pointer)
    {
        if (CanAct)
        {
            // The keyboard comes first, so that the Show in PutCaret finds IsEditing true and asks
            // for text input at the new caret.
            BeginEditing();
            PutCaret(pointer, select: false);
        }
    }

    public void OnDrag(PointerEvent pointer)
    {
        if (IsEditing)
        {
            PutCaret(pointer, select: true);
        }
    }

    public void OnKeyboardGained()
    {
        // Made at the first editing and used again later. It shares the label's parent, so the
        // same anchors, pivot and size lay it over the label.
        if (_caret == null)
        {
            _caret = new SceneObject("Caret", Label.Rect.Parent, rect: true).Add<TextCaret>();
            _caret.Rect.SiblingIndex = Label.Rect.SiblingIndex;
        }

        _caret.Field = this;
        _caret.Rect.AnchorMin = Label.Rect.AnchorMin;
        _caret.Rect.AnchorMax = Label.Rect.AnchorMax;
        _caret.Rect.Pivot = Label.Rect.Pivot;
        _caret.Rect.SizeDelta = Label.Rect.SizeDelta;
        _caret.Object.SetActive(true);
        ShownEditing.Alive()?.SetActive(true);
        Show();
        Began.Raise();
    }

    public void OnKeyboardLost()
    {
        // Dropped without being inserted, so Ended below carries the editor's text alone. Ended
        // comes last, when caret and text input are already off.
        _composed = "";
        _caret?.Object.SetActive(false);
        ShownEditing.Alive()?.SetActive(false);
        GameWindow.Current?.StopTextInput();
        Show();
        Ended.Raise(_editor.Text);
    }

    public bool OnKeyboardInput(in InputEvent input)
    {
        switch (input.Kind)
        {
            case InputKind.Text:
                // Copied to a local because a lambda cannot capture an in parameter.
                var typed = input.Text ?? "";
                // Emptied before the insertion, or Show would draw the composed text beside the
                // finished one.
                _composed = "";
                Change(() => _editor.Insert(typed), report: true);
                return true;
            case InputKind.Composition:
                _composed = input.Text ?? "";
                // CaretPlace relies on this lying within the composed text.
                _composedCaret = Math.Clamp(input.CompositionCaret, 0, _composed.Length);
                Show();
                return true;
            case InputKind.FocusLost when IsComposing:
                // No input method goes on with it in another window, and the next keys must not wait for its end.
                _composed = "";
                Show();
                return false;
            // These keys leave the field. When the focus is still here afterwards the answer is
            // false, and the key can go on to move it.
            case InputKind.KeyDown when !IsComposing && (input.Key == Key.Tab || (!Multiline && input.Key is Key.Up or Key.Down)):
                return !Leave();
            // Every other key counts as handled, even one that Press ignores, so that it does
            // nothing elsewhere while the player writes.
            case InputKind.KeyDown:
                Press(input.Key, input.Modifiers);
                return true;
            default:
                return false;
        }
    }

    protected override void OnWake()
    {
        Springy = false;
        base.OnWake();
        Label.Rich = false;
        Label.Wrap = Multiline;
        Show();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        if (TakesTyping)
        {
            KeyboardFocus.OfferTyping(this);
        }
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        // Withdrawn whatever TakesTyping says now, since it may have changed after the field was
        // enabled.
        KeyboardFocus.WithdrawTyping(this);
        EndEditing();
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        Began.End();
        Ended.End();
        Submitted.End();
    }

    /// <summary>True when the key shall move the focus on from here: who hears of the end may have moved it already.</summary>
    private bool Leave()
    {
        // The focus is put here before the editing ends: a listener of Ended may move it, and the
        // comparison below then notices.
        KeyboardFocus.Set(Object);
        KeyboardFocus.Show();
        EndEditing();
        return KeyboardFocus.Current == Object;
    }

    private void Press(Key key, KeyModifiers modifiers)
    {
        // While an input method composes, its keys are its own.
        if (IsComposing)
        {
            return;
        }

        var select = modifiers.HasFlag(KeyModifiers.Shift);
        // Any key with Control or Super goes to Command, so an unlisted one such as Control and
        // Left does nothing instead of moving the caret.
        if ((modifiers & (KeyModifiers.Control | KeyModifiers.Super)) != 0)
        {
            Command(key);
            return;
        }

        switch (key)
        {
            case Key.Escape:
                EndEditing();
                break;
            case Key.Return when Multiline:
                Change(() => _editor.Insert("\n"), report: true);
                break;
            case Key.Return:
                // The text stays in the editor, so listeners of Submitted can still read it from
                // Text.
                EndEditing();
                Submitted.Raise();
                break;
            case Key.Backspace:
                Change(() => _editor.Delete(backwards: true), report: true);
                break;
            case Key.Delete:
                Change(() => _editor.Delete(backwards: false), report: true);
                break;
            case Key.Left or Key.Right:
                _editor.MoveBy(key == Key.Left ? -1 : 1, select);
                Show();
                break;
            case Key.Home or Key.End:
                _editor.MoveTo(key == Key.Home ? 0 : _editor.Text.Length, select);
                Show();
                break;
        }
    }

    private void Command(Key key)
    {
        switch (key)
        {
            case Key.V:
                var pasted = ReadClipboard();
                Change(() => _editor.Insert(pasted), report: true);
                break;
            // Without a selection nothing happens, and the clipboard keeps what it has.
            case Key.C or Key.X when _editor.HasSelection:
                GameWindow.Clipboard = _editor.Selected;
                if (key == Key.X)
                {
                    Change(() => _editor.Delete(backwards: true), report: true);
                }

                break;
            case Key.A:
                _editor.SelectAll();
                Show();
                break;
        }
    }

    /// <summary>
    /// Runs an edit and shows the result before reporting, so listeners find the label up to date.
    /// An edit that leaves the text equal is redrawn but not reported.
    /// </summary>
    private void Change(Action edit, bool report)
    {
        var before = _editor.Text;
        edit();
        Show();
        if (report && before != _editor.Text)
        {
            Changed.Raise(_editor.Text);
        }
    }

    private void PutCaret(PointerEvent pointer, bool select)
    {
        // From the pointer to a character of the label, and from there to the position in the text
        // that the editor counts by.
        _editor.MoveTo(Label.SourceOf(Label.IndexAt(pointer.In(Label.Rect))), select);
        Show();
    }

    private void Show()
    {
        // Properties may be set before waking; OnWake calls this again.
        if (!HasWoken)
        {
            return;
        }

        var text = _editor.Text;
        // The composed text stands in for the selection: "hello" with 1 to 3 selected and "XY"
        // composed shows "hXYlo". The editor's own text stays as it was.
        Label.Text = _composed.Length == 0 ? text : text.Remove(_editor.SelectionStart, _editor.SelectionEnd - _editor.SelectionStart).Insert(_editor.SelectionStart, _composed);
        Hint.Alive()?.SetActive(Label.Text.Length == 0);
        // Needs the label's new text for measuring, and may move the label, so it comes before the
        // request that reads the caret's place.
        KeepCaretInView();
        _caret?.Restart();
        if (IsEditing)
        {
            RequestText();
        }
    }

    /// <summary>Asks the system for texts, written where the caret is.</summary>
    internal void RequestText()
    {
        var place = Label.Rect.ToWorldPoint(new Vector3(Label.PlaceOf(Label.CharacterAt(CaretPlace)), 0));
        GameWindow.Current?.StartTextInput(place.X, place.Y, 2, Label.Size);
    }

    // A line longer than the field slides under its window.
    private void KeepCaretInView()
    {
        if (Multiline)
        {
            return;
        }

        var area = Label.Rect.Area;
        var old = _shift;
        if (IsEditing)
        {
            // The caret's distance from the left edge of the window. In a field 100 wide, a caret
            // at 130 gives a shift of -30; moved back to 10 it is at -20, and the shift becomes
            // -10.
            var x = Label.PlaceOf(Label.CharacterAt(CaretPlace)).X - area.X + _shift;
            _shift += x < 0 ? -x : x > area.Width ? area.Width - x : 0;
            // After deleting, the text must not leave a gap on the right: 110 wide in a field of
            // 100, it may slide by 10 at most. Text that fits gets 0.
            _shift = Math.Clamp(_shift, Math.Min(0, area.Width - Label.PreferredWidth), 0);
        }
        else
        {
            _shift = 0;
        }

        if (old != _shift)
        {
            // Adds the difference alone, which keeps the position the label had from the scene.
            Label.Rect.AnchoredPosition += new Vector2(_shift - old, 0);
        }

        if (_caret != null)
        {
            _caret.Rect.AnchoredPosition = Label.Rect.AnchoredPosition;
        }
    }
}
