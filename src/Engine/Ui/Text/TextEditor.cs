using System.Globalization;

namespace Tempolane.Engine;

/// <summary>
/// A text being written: caret, selection and what keys do to them. It knows no screen. Places count UTF-16 units,
/// but the caret never stands inside what people see as one character: an emoji may consist of ten units.
/// </summary>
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

    /// <param name="direction">-1 or 1.</param>
    public void MoveBy(int direction, bool select)
    {
        if (HasSelection && !select)
        {
            MoveTo(direction < 0 ? SelectionStart : SelectionEnd, select);
            return;
        }

        MoveTo(Step(Caret, direction), select);
    }

    public void MoveTo(int place, bool select)
    {
        Caret = NearestEnd(Math.Clamp(place, 0, Text.Length));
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

    /// <summary>The end of the character on this side of a place.</summary>
    private int Step(int place, int direction)
    {
        if (direction > 0)
        {
            return place + StringInfo.GetNextTextElementLength(Text.AsSpan(place));
        }

        var start = 0;
        while (start + StringInfo.GetNextTextElementLength(Text.AsSpan(start)) is var end && end < place)
        {
            start = end;
        }

        return start;
    }

    private int NearestEnd(int place)
    {
        if (place == 0 || place == Text.Length)
        {
            return place;
        }

        var start = Step(place, -1);
        var end = Step(start, 1);
        return place - start < end - place ? start : end;
    }

    private static string Cut(string text, int length, bool none = false)
    {
        if ((length == 0 && !none) || text.Length <= length)
        {
            return text;
        }

        var end = 0;
        while (end + StringInfo.GetNextTextElementLength(text.AsSpan(end)) is var next && next <= length)
        {
            end = next;
        }

        return text[..end];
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
