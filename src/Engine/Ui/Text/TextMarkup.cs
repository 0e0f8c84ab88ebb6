/*
 * Tracks the style in force while TextLayout walks through a text and hands over each '<' of a
 * rich one. Begin must come first for every text, or open tags and the noparse state would carry
 * over from the one before. Take then either consumes a tag, which may change Style for the
 * characters that follow, or returns 0 and leaves the state as it was. Opening tags put the former
 * style on a stack, closing tags bring it back.
 */
using System.Globalization;

namespace Tempolane.Engine;

/// <summary>How a stretch of text looks.</summary>
internal struct TextStyle
{
    public Font Font;
    public float Size;
    public Color Color;

    /// <summary>The text named this colour itself; otherwise it follows the component's.</summary>
    public bool HasColor;
}

/// <summary>
/// Reads the tags inside a text: color, size, b, br, alpha, noparse. What is no known tag is text and shown as it stands.
/// </summary>
internal sealed class TextMarkup
{
    private readonly Stack<TextStyle> _outer = new();
    private bool _literal;
    /// <summary>
    /// Percentages and signed sizes count from this, not from the enclosing tag, so nested ones
    /// don't multiply.
    /// </summary>
    private float _baseSize;

    public TextStyle Style;

    public void Begin(Font font, float size, Color color)
    {
        _outer.Clear();
        _literal = false;
        _baseSize = size;
        Style = new TextStyle { Font = font, Size = size, Color = color };
    }

    /// <summary>Takes a tag at the start of the text. Returns its length; 0 when it is plain text. A line break is reported apart.</summary>
    public int Take(ReadOnlySpan<char> text, out bool lineBreak)
    {
        lineBreak = false;
        var end = text.IndexOf('>');
        // No '>' gives -1 and "<>" gives 1, so past this check tag[0] exists.
        if (end < 2 || end > 40)
        {
            return 0;
        }

        var tag = text[1..end];
        if (_literal)
        {
            if (!Is(tag, "/noparse"))
            {
                return 0;
            }

            _literal = false;
            return end + 1;
        }

        if (Is(tag, "noparse"))
        {
            _literal = true;
            return end + 1;
        }

        if (Is(tag, "br"))
        {
            lineBreak = true;
            return end + 1;
        }

        return (tag[0] == '/' ? Close(tag[1..]) : Open(tag)) ? end + 1 : 0;
    }

    private bool Close(ReadOnlySpan<char> name)
    {
        if (!(Is(name, "color") || Is(name, "size") || Is(name, "b") || Is(name, "alpha")))
        {
            return false;
        }

        // The latest opened tag is undone, whichever known name closes it. An empty stack yields a
        // style without a font: Style then stays, but the tag is still swallowed.
        _outer.TryPop(out var outer);
        if (outer.Font != null)
        {
            Style = outer;
        }

        return true;
    }

    private bool Open(ReadOnlySpan<char> tag)
    {
        var style = Style;
        var equals = tag.IndexOf('=');
        var name = equals < 0 ? tag : tag[..equals];
        var value = equals < 0 ? default : tag[(equals + 1)..].Trim("\"'");
        if (Is(name, "b"))
        {
            style.Font = style.Font.Bold;
        }
        else if (Is(name, "color") && Color.TryParse(value, out var color))
        {
            style.Color = color;
            style.HasColor = true;
        }
        else if (tag[0] == '#' && Color.TryParse(tag, out color))
        {
            style.Color = color;
            style.HasColor = true;
        }
        else if (Is(name, "alpha") && value.StartsWith("#") && int.TryParse(value[1..], NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var alpha))
        {
            // "#80" gives 128 / 255, about 0.5; red, green and blue stay those in force.
            style.Color = style.Color with { A = alpha / 255f };
            style.HasColor = true;
        }
        else if (Is(name, "size") && TrySize(value, out var size))
        {
            style.Size = size;
        }
        else
        {
            return false;
        }

        // Pushed only once the tag proved valid, so a rejected one leaves nothing to close.
        _outer.Push(Style);
        Style = style;
        return true;
    }

    private bool TrySize(ReadOnlySpan<char> value, out float size)
    {
        var percent = value.EndsWith("%");
        var signed = value.StartsWith("+") || value.StartsWith("-");
        if (!float.TryParse(percent ? value[..^1] : value, CultureInfo.InvariantCulture, out size))
        {
            return false;
        }

        // With a base of 32, "150%" gives 48, "+8" gives 40 and "20" stays 20. Percent wins over a
        // sign: "+50%" gives 16.
        size = percent ? _baseSize * size / 100 : signed ? _baseSize + size : size;
        size = Math.Clamp(size, 1, 400);
        return true;
    }

    private static bool Is(ReadOnlySpan<char> tag, string name) => tag.Equals(name, StringComparison.OrdinalIgnoreCase);
}
