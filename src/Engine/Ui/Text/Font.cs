using System.Text;
using SkiaSharp;

namespace Tempolane.Engine;

/// <summary>A typeface with everything that was ever asked about its glyphs. Only the main thread measures text.</summary>
public sealed class Font
{
    private const float MeasuredAt = 128;
    private readonly Glyph[] _common = new Glyph[0x250];
    private readonly Dictionary<int, Glyph> _others = [];
    private readonly Dictionary<string, Glyph?> _signs = [];
    private readonly Dictionary<float, SKFont> _sizes = [];
    private readonly Dictionary<(ushort Id, float Size), SKTextBlob> _single = [];
    private readonly SKFont _ruler;
    private SignShaper? _shaper;

    internal Font(string name, SKTypeface typeface)
    {
        Name = name;
        Typeface = typeface;
        _ruler = Make(MeasuredAt);
        _ruler.GetFontMetrics(out var metrics);
        Ascent = -metrics.Ascent / MeasuredAt;
        Descent = metrics.Descent / MeasuredAt;
    }

    /// <summary>A character as it is drawn: by this font, or by another one that knows it. Measures count in sizes.</summary>
    internal readonly record struct Glyph(Font? Font, ushort Id, float Advance);

    public string Name { get; }

    /// <summary>Height above the base line for a size of 1.</summary>
    public float Ascent { get; }

    /// <summary>Depth below the base line for a size of 1.</summary>
    public float Descent { get; }

    internal SKTypeface Typeface { get; }

    /// <summary>What <c>&lt;b&gt;</c> switches to.</summary>
    internal Font Bold { get => field ?? this; set; }

    internal Glyph Find(int character)
    {
        if (character < _common.Length)
        {
            ref var known = ref _common[character];
            if (known.Font == null)
            {
                known = Look(character);
            }

            return known;
        }

        if (!_others.TryGetValue(character, out var glyph))
        {
            _others[character] = glyph = Look(character);
        }

        return glyph;
    }

    /// <summary>Several characters that people see as one, such as a family or a flag; nothing when no font draws them as one.</summary>
    internal Glyph? FindSign(ReadOnlySpan<char> characters)
    {
        var known = _signs.GetAlternateLookup<ReadOnlySpan<char>>();
        if (!known.TryGetValue(characters, out var glyph))
        {
            known[characters] = glyph = LookForSign(characters);
        }

        return glyph;
    }

    internal SKFont At(float size)
    {
        if (!_sizes.TryGetValue(size, out var font))
        {
            _sizes[size] = font = Make(size);
        }

        return font;
    }

    /// <summary>One glyph, ready to be drawn: for texts that change so often that whole lines are not worth keeping.</summary>
    internal SKTextBlob Single(ushort id, float size)
    {
        if (!_single.TryGetValue((id, size), out var blob))
        {
            using var builder = new SKTextBlobBuilder();
            builder.AddRun([id], At(size), default);
            _single[(id, size)] = blob = builder.Build()!;
        }

        return blob;
    }

    private Glyph? LookForSign(ReadOnlySpan<char> characters)
    {
        Rune.DecodeFromUtf16(characters, out var first, out _);
        Rune.DecodeLastFromUtf16(characters, out var last, out _);
        var start = Find(first.Value);
        if (start == Find('?'))
        {
            return start;
        }

        return start.Font!.Join(characters) ?? Find(last.Value).Font!.Join(characters);
    }

    private Glyph? Join(ReadOnlySpan<char> characters) =>
        (_shaper ??= new SignShaper(Typeface)).FindGlyph(characters) is > 0 and var id ? Measure(id) : null;

    private Glyph Measure(ushort id)
    {
        Span<float> width = stackalloc float[1];
        _ruler.GetGlyphWidths([id], width, default);
        return new Glyph(this, id, width[0] / MeasuredAt);
    }

    private Glyph Look(int character)
    {
        var id = _ruler.GetGlyph(character);

        // Full-width signs such as "／" take their ordinary form: it fits the letters around them, and spares the home a Japanese font.
        if (id == 0 && character is >= '！' and <= '～')
        {
            return Find(character - '！' + '!');
        }

        if (id == 0 && character > ' ' && Fonts.FindFor(character, Typeface) is { } other && other != this)
        {
            return other.Find(character);
        }

        // The shape for what no font has is empty, and a name of emojis alone would look like none.
        if (id == 0 && character != '?' && IsMissed(character))
        {
            return Find('?');
        }

        return Measure(id);
    }

    /// <summary>Japanese stays blank without a font for it: screens add it to English labels, where question marks would only disturb.</summary>
    private static bool IsMissed(int character) =>
        character is not (>= '\u3000' and <= '\u9FFF') && Rune.TryCreate(character, out var rune) && (Rune.IsLetterOrDigit(rune) || Rune.IsSymbol(rune) || Rune.IsPunctuation(rune));

    private SKFont Make(float size) => new(Typeface, size) { Subpixel = true, Hinting = SKFontHinting.None, Edging = SKFontEdging.Antialias, LinearMetrics = true };
}
