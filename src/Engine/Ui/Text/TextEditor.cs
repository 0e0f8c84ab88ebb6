namespace Tempolane.Engine;

/// <summary>A text being written: caret, selection and what keys do to them. It knows no screen. Places count UTF-16 units.</summary>
internal sealed class TextEditor
{
    public string Text { get; private set; } = "";

    public int Caret { get; private set; }

    /// <summary>Where the selection began; equal to the caret when nothing is selected.</summary>
    public int Anchor { get; private set; }

    /// <summary>Most UTF-16 units; 0 is no limit.</summary>
    public int MaxLength { get; set; }

    public bool Multiline { get; set; }

    /// <summary>Which characters may be written; all when absent.</summary>
    public Func<char, bool>? Allows { get; set; }

    public int SelectionStart => Math.Min(Caret, Anchor);

    public int SelectionEnd => Math.Max(Caret, Anchor);

    public bool HasSelection => Caret != Anchor;

    public string Selected => Text[SelectionStart..SelectionEnd];

    public void Set(string text)
    {
        Text = Cut(Clean(text), MaxLength);
        Caret = Anchor = Text.Length;
    }

    public void Insert(string text)
    {
        text = Clean(text);
        var kept = Text.Remove(SelectionStart, SelectionEnd - SelectionStart);
        var start = SelectionStart;
        text = MaxLength > 0 ? Cut(text, Math.Max(0, MaxLength - kept.Length), none: true) : text;
        Text = kept.Insert(start, text);
        Caret = Anchor = start + text.Length;
    }

    public void Delete(bool backwards)
    {
        if (!HasSelection)
        {
            Anchor = Step(Caret, backwards ? -1 : 1);
        }

        var start = SelectionStart;
        Text = Text.Remove(start, SelectionEnd - start);
        Caret = Anchor = start;
    }

    public void MoveBy(int characters, bool select)
    {
        if (HasSelection && !select)
        {
            MoveTo(characters < 0 ? SelectionStart : SelectionEnd, select);
            return;
        }

        MoveTo(Step(Caret, characters), select);
    }

    public void MoveTo(int place, bool select)
    {
        Caret = Math.Clamp(place, 0, Text.Length);
        if (!select)
        {
            Anchor = Caret;
        }
    }

    public void SelectAll()
    {
        Anchor = 0;
        Caret = Text.Length;
    }

    // Characters outside the first plane are two units that must not be torn apart.
    private int Step(int place, int by)
    {
        place = Math.Clamp(place + by, 0, Text.Length);
        return place > 0 && place < Text.Length && char.IsLowSurrogate(Text[place]) && char.IsHighSurrogate(Text[place - 1]) ? place + by : place;
    }

    private static string Cut(string text, int length, bool none = false)
    {
        if ((length == 0 && !none) || text.Length <= length)
        {
            return text;
        }

        return length > 0 && char.IsHighSurrogate(text[length - 1]) ? text[..(length - 1)] : text[..length];
    }

    private string Clean(string text)
    {
        text = text.Replace("\r\n", "\n").Replace('\r', '\n').Replace('\t', ' ');
        if (!Multiline)
        {
            text = text.Replace('\n', ' ');
        }

        return text.Any(IsBad) ? string.Concat(text.Where(character => !IsBad(character))) : text;
    }

    private bool IsBad(char character) => (char.IsControl(character) && character != '\n') || (Allows != null && !Allows(character));
}
