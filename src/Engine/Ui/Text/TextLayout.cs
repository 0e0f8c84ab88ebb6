using System.Globalization;
using System.Runtime.InteropServices;
using System.Text;

namespace Tempolane.Engine;

/// <summary>One shown character: what draws it and where it stands.</summary>
internal struct TextCharacter
{
    public int Code;

    /// <summary>Where it stands in the text with its tags.</summary>
    public int Source;
    public Font Font;
    public ushort Glyph;
    public float Size;
    public float Advance;
    public Color Color;
    public bool HasColor;

    /// <summary>Distance from the line's start.</summary>
    public float X;
    public int Line;

    public readonly bool IsSpace => Code is ' ' or '\n' or '\t' or 0x3000;
}

/// <summary>A line of a laid-out text, counted in shown characters.</summary>
public readonly record struct TextLine(int First, int Count, float Width, float Top, float Baseline, float Height);

/// <summary>Turns a text into characters once, and breaks them into lines for a width. Its memory is used again for the next text.</summary>
internal sealed class TextLayout
{
    /// <summary>No character before this one joins the one in front of it.</summary>
    private const char FirstJoining = '\u0300';

    /// <summary>The longest emojis have 15 units. Whoever piles up accents gets them one by one.</summary>
    private const int LongestSign = 20;

    private static readonly TextMarkup Markup = new();
    private readonly List<TextCharacter> _characters = [];
    private readonly List<TextLine> _lines = [];

    public ReadOnlySpan<TextCharacter> Characters => CollectionsMarshal.AsSpan(_characters);

    public ReadOnlySpan<TextLine> Lines => CollectionsMarshal.AsSpan(_lines);

    public int Count => _characters.Count;

    /// <summary>How often a text was read or broken into lines so far.</summary>
    public int Passes { get; private set; }

    /// <summary>Width of the longest line when none is broken.</summary>
    public float NaturalWidth { get; private set; }

    /// <summary>Width of the longest line as broken.</summary>
    public float Width { get; private set; }

    public float Height { get; private set; }

    /// <summary>How much smaller than asked for the text is set.</summary>
    public float Scale { get; private set; } = 1;

    public void Read(ReadOnlySpan<char> text, bool rich, Font font, float size, Color color, float spacing)
    {
        Passes++;
        _characters.Clear();
        Markup.Begin(font, size, color);
        var line = 0f;
        NaturalWidth = 0;
        for (var i = 0; i < text.Length;)
        {
            var at = i;
            if (rich && text[i] == '<' && Markup.Take(text[i..], out var lineBreak) is > 0 and var length)
            {
                i += length;
                if (lineBreak)
                {
                    Add('\n', at, 0);
                    line = 0;
                }

                continue;
            }

            Rune.DecodeFromUtf16(text[i..], out var rune, out var used);
            i += used;
            if (rune.Value == '\r')
            {
                continue;
            }

            Font.Glyph? sign = null;
            if (i < text.Length && text[i] >= FirstJoining && StringInfo.GetNextTextElementLength(text[at..]) is var whole && whole > used && whole <= LongestSign)
            {
                sign = Markup.Style.Font.FindSign(text.Slice(at, whole));
                i = sign == null ? i : at + whole;
            }

            line += Add(rune.Value, at, spacing, sign);
            if (rune.Value == '\n')
            {
                line = 0;
            }

            NaturalWidth = MathF.Max(NaturalWidth, line);
        }
    }

    /// <summary>Breaks the text into lines no wider than <paramref name="width"/>; infinity breaks only where the text says so.</summary>
    public void Break(float width, float lineSpacing, Font font, float size, float scale = 1)
    {
        Passes++;
        Scale = scale;
        _lines.Clear();
        Width = Height = 0;
        var characters = CollectionsMarshal.AsSpan(_characters);
        var indent = 0f;
        for (var start = 0; start < characters.Length;)
        {
            var isParagraph = start == 0 || characters[start - 1].Code == '\n';
            var x = isParagraph ? 0 : indent;
            indent = isParagraph ? MarkWidth(characters[start..]) * scale : indent;
            var end = FindLineEnd(characters, start, width - x, scale);
            AddLine(characters, start, end, x, lineSpacing, font, size);
            start = end;
        }

        if (characters.Length == 0 || characters[^1].Code == '\n')
        {
            AddLine(characters, characters.Length, characters.Length, 0, lineSpacing, font, size);
        }
    }

    /// <summary>Makes the lines about equally long without adding one, so that a centred text does not end with a single word.</summary>
    public void Balance(float width, float lineSpacing, Font font, float size)
    {
        const int steps = 6;
        var count = _lines.Count;
        if (count < 2 || !HasWrappedLine())
        {
            return;
        }

        var (low, high, scale) = (width / 2, width, Scale);
        for (var step = 0; step < steps; step++)
        {
            var middle = (low + high) / 2;
            Break(middle, lineSpacing, font, size, scale);
            (low, high) = _lines.Count > count || CutsWord() ? (middle, high) : (low, middle);
        }

        Break(high, lineSpacing, font, size, scale);
    }

    private bool HasWrappedLine()
    {
        foreach (var line in Lines)
        {
            if (line.First > 0 && _characters[line.First - 1].Code != '\n')
            {
                return true;
            }
        }

        return false;
    }

    private bool CutsWord()
    {
        var characters = CollectionsMarshal.AsSpan(_characters);
        foreach (var line in Lines)
        {
            if (line.First > 0 && line.Count > 0 && characters[line.First - 1].Code != '\n' && !LineBreaks.IsAllowedAt(characters, line.First))
            {
                return true;
            }
        }

        return false;
    }

    private float Add(int code, int source, float spacing, Font.Glyph? sign = null)
    {
        ref var style = ref Markup.Style;
        var glyph = sign ?? (code == '\n' ? new Font.Glyph(style.Font, 0, 0) : style.Font.Find(code == '\t' ? ' ' : code));
        var advance = code == '\n' ? 0 : glyph.Advance * style.Size * (code == '\t' ? 4 : 1) + spacing;
        _characters.Add(new TextCharacter
        {
            Code = code,
            Source = source,
            Font = glyph.Font!,
            Glyph = glyph.Id,
            Size = style.Size,
            Advance = advance,
            Color = style.Color,
            HasColor = style.HasColor,
        });
        return advance;
    }

    /// <summary>Width of a list item's mark, a bullet or a number with two spaces behind it. The item's further lines begin below its words.</summary>
    private static float MarkWidth(ReadOnlySpan<TextCharacter> paragraph)
    {
        var width = 0f;
        for (var i = 0; i + 2 < paragraph.Length; i++)
        {
            width += paragraph[i].Advance;
            if (paragraph[i].Code is '\u2022' or '.')
            {
                return paragraph[i + 1].Code == ' ' && paragraph[i + 2].Code == ' ' ? width + paragraph[i + 1].Advance + paragraph[i + 2].Advance : 0;
            }

            if (paragraph[i].Code is < '0' or > '9')
            {
                return 0;
            }
        }

        return 0;
    }

    private static int FindLineEnd(ReadOnlySpan<TextCharacter> characters, int start, float width, float scale)
    {
        var x = 0f;
        var lastBreak = -1;
        for (var i = start; i < characters.Length; i++)
        {
            ref readonly var character = ref characters[i];
            if (character.Code == '\n')
            {
                return i + 1;
            }

            x += character.Advance * scale;

            // Spaces may hang over the edge. A rounding error must not break a line that was measured to fit.
            if (x > width + 0.01f && !character.IsSpace && i > start)
            {
                return lastBreak > start ? lastBreak : i;
            }

            if (i + 1 < characters.Length && LineBreaks.IsAllowedAt(characters, i + 1))
            {
                lastBreak = i + 1;
            }
        }

        return characters.Length;
    }

    private void AddLine(Span<TextCharacter> characters, int start, int end, float x, float lineSpacing, Font font, float size)
    {
        var width = 0f;
        var ascent = end > start ? 0 : font.Ascent * size;
        var descent = end > start ? 0 : font.Descent * size;
        for (var i = start; i < end; i++)
        {
            ref var character = ref characters[i];
            character.X = x;
            character.Line = _lines.Count;
            x += character.Advance * Scale;
            if (!character.IsSpace)
            {
                width = x;
            }

            // Fallback fonts don't change the line height.
            ascent = MathF.Max(ascent, font.Ascent * character.Size);
            descent = MathF.Max(descent, font.Descent * character.Size);
        }

        var top = Height + (_lines.Count > 0 ? lineSpacing : 0);
        var height = (ascent + descent) * Scale;
        _lines.Add(new TextLine(start, end - start, width, top, top + ascent * Scale, height));
        Height = top + height;
        Width = MathF.Max(Width, width);
    }
}
