using static Tempolane.Pictures.Canvas;

namespace Tempolane.Pictures.Lettering;

/// <summary>What the game says loudest: judgements, combo, ranks' companions and its own name. A dark edge keeps every word readable over any scenery.</summary>
internal static class Words
{
    private const double Pen = 27;
    private const double Lean = 0.14;

    /// <summary>In the order in which the live counts the cells.</summary>
    private static readonly (string Word, Ink Ink)[] Grades =
    [
        ("PERFECT", Ink.Gold), ("GREAT", Ink.Mint), ("GOOD", Ink.Sky), ("MISS", Ink.Red), ("LUCKY", Ink.Ice), ("SAFE", Ink.Rose),
    ];

    public static IEnumerable<(string Name, Canvas Picture)> All()
    {
        yield return ("Logo", Logo.Draw());
        yield return ("GameIcon", Logo.DrawIcon());
        yield return ("GradeWords", GradeSheet());
        yield return ("ComboDigits", Digits(Ink.Paper));
        yield return ("ComboDigitsFever", Digits(Ink.Gold));
        yield return ("WordCombo", Alone("COMBO", 200, Ink.Paper));
        yield return ("WordFeverCombo", Alone("FEVER COMBO", 330, Ink.Gold));
        yield return ("WordLive", Alone("LIVE", 300, Ink.Cream));
        yield return ("WordLucky", Alone("LUCKY!", 360, Ink.Ice));
        yield return ("WordFullCombo", Alone("FULL COMBO", 1000, Ink.Gold));
        yield return ("WordAllPerfect", Alone("ALL PERFECT", 1100, Ink.Rainbow));
    }

    /// <summary>One line of text, its letters from 0 to 100 downwards.</summary>
    public static void Write(Canvas canvas, string path, Ink ink, double pen = Pen, double edge = 10)
    {
        canvas.At(0, 5, 1, () => canvas.Line(path, ink.Edge, pen + edge * 2));
        canvas.Line(path, ink.Edge, pen + edge * 2);
        canvas.Line(path, ink.Rim, pen + edge * 0.7);
        canvas.Line(path, ink.Sweep is { } tones ? canvas.Sweep(tones) : canvas.Fade(ink.Top, ink.Bottom), pen);
        canvas.At(0, -pen * 0.13, 1, () => canvas.Line(path, canvas.Fade(Tone.White, Tone.White, fromOpacity: 0.6, toOpacity: 0), pen * 0.5));
    }

    /// <summary>A word that fills its own picture.</summary>
    private static Canvas Alone(string word, int width, Ink ink)
    {
        const double margin = Pen / 2 + 13;
        var (path, length) = Alphabet.Line(word, Pen + 9, Lean);
        var scale = width / (length + 100 * Lean + margin * 2);
        var canvas = new Canvas(width, (int)Math.Ceiling((104 + margin * 2) * scale));
        canvas.At(margin * scale, margin * scale, scale, () => Write(canvas, path, ink));
        return canvas;
    }

    /// <summary>Four by four cells, each four times as wide as high.</summary>
    private static Canvas GradeSheet()
    {
        const int width = 320;
        const int height = 80;
        var canvas = new Canvas(width * 4, height * 4);
        foreach (var (place, (word, ink)) in Grades.Index())
        {
            var (path, length) = Alphabet.Line(word, Pen + 8, Lean);
            const double scale = 0.43;
            var x = place % 4 * width + (width - (length + 100 * Lean) * scale) / 2;
            canvas.At(x, place / 4 * height + (height - 104 * scale) / 2, scale, () => Write(canvas, path, ink, edge: 13));
        }

        return canvas;
    }

    /// <summary>Ten cells in a row.</summary>
    private static Canvas Digits(Ink ink)
    {
        const int width = 88;
        const int height = 120;
        var canvas = new Canvas(width * 10, height);
        for (var digit = 0; digit < 10; digit++)
        {
            var (path, length) = Alphabet.Line(digit.ToString(System.Globalization.CultureInfo.InvariantCulture), 0, Lean);
            const double scale = 0.74;
            canvas.At(digit * width + (width - (length + 100 * Lean) * scale) / 2, (height - 104 * scale) / 2, scale, () => Write(canvas, path, ink, edge: 11));
        }

        return canvas;
    }
}

/// <summary>The colours of a word: its letters from top to bottom, the light rim, and the dark edge.</summary>
internal sealed record Ink(Tone Top, Tone Bottom, Tone Rim, Tone Edge)
{
    /// <summary>Colours from left to right, in place of those from top to bottom.</summary>
    public Tone[]? Sweep { get; private init; }

    private static readonly Tone Night = new("#170b38");

    public static readonly Ink Paper = new(new("#ffffff"), new("#d9cfff"), new("#7d6bd6"), Night);
    public static readonly Ink Cream = new(new("#ffffff"), new("#ffe6c4"), new("#ff9a7a"), Night);
    public static readonly Ink Gold = new(new("#fff3a8"), new("#ffa11f"), new("#fffbe6"), new("#4a1a12"));
    public static readonly Ink Mint = new(new("#c9ffe6"), new("#1fc48d"), new("#f2fff9"), new("#07332f"));
    public static readonly Ink Sky = new(new("#d4efff"), new("#3f8fef"), new("#f4faff"), new("#0c1f52"));
    public static readonly Ink Red = new(new("#ff9d9d"), new("#d81f3e"), new("#ffe9e9"), new("#33051c"));
    public static readonly Ink Ice = new(new("#ffffff"), new("#8fe3ff"), new("#ffffff"), new("#0c2f52"));
    public static readonly Ink Rose = new(new("#ffe1f2"), new("#ff73b7"), new("#fff5fb"), new("#430f38"));
    public static readonly Ink Rainbow = new(new("#fff6a0"), new("#ff5fae"), new("#ffffff"), new("#2c0f5e"))
    {
        Sweep = [new("#ffd84a"), new("#ff8a5a"), new("#ff5fa8"), new("#b06bff"), new("#4fb4ff"), new("#3fe0b4")],
    };
}
