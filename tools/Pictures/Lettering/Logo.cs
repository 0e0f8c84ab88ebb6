/*
 * Draws the game's logo and its icon, which share the lantern. Draw measures both halves of the
 * name, derives the scale at which they and the lantern fill the picture's width, then paints
 * ribbon, words and lantern from back to front. Inside that block positions are in the letters'
 * units.
 */
using static Tempolane.Pictures.Canvas;

namespace Tempolane.Pictures.Lettering;

/// <summary>The game's name: a lantern hangs in it, and the lane runs below with its notes.</summary>
internal static class Logo
{
    private const double Pen = 23;
    private const int Width = 1000;

    public static Canvas Draw()
    {
        var canvas = new Canvas(Width, 330);
        var ink = new Ink(new("#ffffff"), new("#ffd9c2"), new("#ff8a6b"), new("#1c0f45"));
        var (before, width) = Alphabet.Line("Temp", Pen + 13);
        var (after, rest) = Alphabet.Line("lane", Pen + 13);
        const double lantern = 84;
        const double margin = 30;
        // The halves are 360 and 278 wide, so the sum is 360 + 84 + 278 + 72 + 60 = 854 and the
        // scale about 1.17. The lantern's middle falls at 468, and "lane" runs from 546 to 824,
        // one margin short of the end.
        var scale = Width / (width + lantern + rest + (Pen + 13) * 2 + margin * 2);
        var left = margin;
        var (lanternAt, restAt) = (left + width + Pen + 13 + lantern / 2, left + width + lantern + (Pen + 13) * 2);

        canvas.At(0, 55, scale, () =>
        {
            Lane(canvas, left - 14, restAt + rest + 14);
            canvas.At(left, 0, 1, () => Words.Write(canvas, before, ink, Pen, 9));
            canvas.At(restAt, 0, 1, () => Words.Write(canvas, after, ink, Pen, 9));
            Lantern(canvas, lanternAt, 66);
        });
        return canvas;
    }

    /// <summary>The lantern alone, on a piece of the night: how desktops show the game.</summary>
    public static Canvas DrawIcon()
    {
        var canvas = new Canvas(256, 256);
        canvas.Box(6, 6, 244, 244, 58, canvas.Fade(new Tone("#5a3fb0"), new Tone("#1c0f45")), new Tone("#ff8a6b"), 6);
        canvas.At(128, 30, 1.75, () => Lantern(canvas, 0, 60));
        return canvas;
    }

    /// <summary>A ribbon of light that runs below the name, with the notes that come along it.</summary>
    private static void Lane(Canvas canvas, double from, double to)
    {
        var (third, end) = ((to - from) / 3, to);
        var ribbon = $"M {N(from)} 150 C {N(from + third)} 116 {N(from + third * 2)} 178 {N(end)} 126";
        canvas.Line(ribbon, new Tone("#1c0f45"), 27);
        canvas.Line(ribbon, canvas.Fade(new Tone("#7a4dff"), new Tone("#ff6f91"), 0), 14);
        canvas.Line(ribbon, Tone.White, 2.5, 0.7);
        foreach (var (share, y, tone) in new[] { (0.34, 137.5, "#7be0ff"), (0.62, 143.5, "#ffd36b"), (0.86, 139.0, "#6febbd") })
        {
            // The ribbon's control points lie at thirds, so x grows evenly along it. The heights
            // are typed in by hand: at 0.62 the ribbon is near 147.4 and the note at 143.5, so a
            // new curve needs new heights.
            var x = from + (to - from) * share;
            canvas.Circle(x, y, 14, new Tone("#1c0f45"));
            canvas.Circle(x, y, 10.5, new Tone(tone), Tone.White, 3);
        }
    }

    private static void Lantern(Canvas canvas, double x, double y)
    {
        var edge = new Tone("#1c0f45");
        canvas.Circle(x, y, 88, canvas.Glow(new Tone("#ffd36b"), new Tone("#ff8a5a"), 0.75));
        // The cord's heights ignore y. Its end at 22 hides behind the body, which begins at y -
        // 48, so a y well beyond 70 would open a gap.
        canvas.Line($"M {N(x)} -34 L {N(x)} 22", edge, 13);
        canvas.Line($"M {N(x)} -34 L {N(x)} 22", Tone.Gold, 4.5);
        canvas.Ellipse(x, y, 52, 48, edge);
        canvas.Ellipse(x, y, 43, 39, canvas.Fade(new Tone("#ffe08a"), new Tone("#ff5b45")), Tone.White, 3.5);
        foreach (var line in (int[])[-20, 0, 20])
        {
            // Half the rib's width, as on an ellipse: 40 in the middle, about 34.3 at 20 above or
            // below.
            var half = 40 * Math.Sqrt(1 - line * line / 1500.0);
            canvas.Line($"M {N(x - half)} {N(y + line)} Q {N(x)} {N(y + line + 6)} {N(x + half)} {N(y + line)}", new Tone("#d8402f"), 2.6, 0.55);
        }

        foreach (var top in (double[])[y - 46, y + 36])
        {
            canvas.Box(x - 21, top, 42, 12, 5, Tone.Gold, edge, 4);
        }

        // The beat inside.
        canvas.Ellipse(x - 7, y + 13, 9.5, 7.5, Tone.White);
        canvas.Line($"M {N(x + 1)} {N(y + 12)} L {N(x + 1)} {N(y - 19)} Q {N(x + 14)} {N(y - 13)} {N(x + 13)} {N(y - 1)}", Tone.White, 5);
    }
}
