/*
 * Paints a cave from back to front: glow, king, hanging stones, pairs of eyes, the floor and a
 * child with a lantern. The figures are public and take how far eyes are open or how far a step
 * has gone, so another scene can move them; the cover passes fixed values.
 */
using static Tempolane.Pictures.Canvas;

namespace Tempolane.Pictures.Scenes;

/// <summary>Somebody small tiptoes past somebody very large, who has one eye open already.</summary>
internal static class MountainKingJacket
{
    private static readonly Tone Rock = new("#0a2a2c"), Amber = new("#ffc04d"), Moss = new("#1f6a58");

    public static Canvas Draw()
    {
        var canvas = new Canvas(512, 512);
        canvas.Fill(canvas.Fade(new Tone("#06181f"), new Tone("#2f8a6a")));
        canvas.Circle(256, 250, 260, canvas.Glow(new Tone("#ffb347"), new Tone("#2f8a6a"), 0.75));
        canvas.At(256, 300, 1.55, () => King(canvas, 1, 0.25));
        Stones(canvas, 512, 1);
        for (var i = 0; i < 6; i++)
        {
            // Even pairs go down the left side at x 30, 62 and 94, odd ones down the right at 468,
            // 440 and 412, each 32 lower than the last.
            var left = i % 2 == 0;
            Eyes(canvas, left ? 30 + i * 16 : 482 - i * 14, 250 + i * 32, 6 + i % 3, 1);
        }

        canvas.Path("M 0 452 C 90 424 150 462 256 446 C 360 430 420 460 512 436 V 512 H 0 Z", new Tone("#05161a"));
        canvas.At(112, 450, 1.25, () => Sneaker(canvas, 0.5));
        return canvas;
    }

    /// <summary>A mountain with a crown; his eyes open from 0 to 1.</summary>
    public static void King(Canvas c, double left, double right)
    {
        c.Path("M -150 150 C -146 30 -110 -20 -66 -34 C -66 -104 66 -104 66 -34 C 110 -20 146 30 150 150 Z", c.Fade(Moss, Rock));
        c.Path("M -62 -62 L -74 -132 L -38 -100 L 0 -150 L 38 -100 L 74 -132 L 62 -62 Q 0 -84 -62 -62 Z", c.Fade(new Tone("#ffe08a"), new Tone("#d98a2b")));
        foreach (var (x, tone) in new[] { (-38.0, "#ff5f6b"), (0, "#5fe0ff"), (38, "#ff5f6b") })
        {
            c.Circle(x, -90 + Math.Abs(x) * 0.12, 7, new Tone(tone));
        }

        // A shut eye keeps a slit: open at 0 gives half heights of 3 for the eye and 2 for the
        // pupil, 1 gives 17 and 11. The cover's 0.25 comes to 6.5 for the eye.
        foreach (var (x, open) in new[] { (-28.0, left), (28, right) })
        {
            c.Ellipse(x, -34, 17, 3 + 14 * open, Amber);
            c.Ellipse(x + 3, -34, 5, 2 + 9 * open, new Tone("#2a1208"));
            c.Line($"M {N(x - 22)} {N(-52 - 4 * open)} Q {N(x)} {N(-62 - 6 * open)} {N(x + 22)} {N(-50 - 4 * open)}", Rock, 9);
        }

        c.Ellipse(0, -10, 17, 22, new Tone("#3f8f78"));
        c.Path("M -70 8 Q -40 28 0 20 Q 40 28 70 8 L 52 70 L 36 44 L 22 108 L 4 58 L -14 118 L -30 52 L -48 80 Z", new Tone("#bfe0c8"));
    }

    /// <summary>Stones hang from the ceiling.</summary>
    public static void Stones(Canvas c, double width, double size)
    {
        // Size has to be above zero, or i * 44 * size would never reach width. At width 512 and
        // size 1, i ends at 11, so twelve stones hang.
        for (var i = 0; i * 44 * size < width; i++)
        {
            // The sine gives uneven lengths, between 46 and 104 at size 1, that come out the same
            // on each call.
            var length = (46 + 58 * Math.Abs(Math.Sin(i * 2.3 + 1))) * size;
            c.Path($"M {N(i * 44 * size - 8)} -4 h {N(60 * size)} L {N((i * 44 + 24) * size)} {N(length)} Z", new Tone(i % 2 == 0 ? "#06181c" : "#0b2428"));
        }
    }

    public static void Eyes(Canvas c, double x, double y, double size, double open)
    {
        foreach (var side in new[] { -1, 1 })
        {
            // Unlike the king's, these eyes vanish at 0, as their whole height is multiplied by
            // open.
            c.Ellipse(x + side * size * 1.3, y, size, size * open, new Tone("#ffe27a"));
            c.Circle(x + side * size * 1.3 + 1, y, size * 0.4 * open, Rock);
        }
    }

    /// <summary>A child with a lantern on the tips of its toes; one step is 1 long.</summary>
    public static void Sneaker(Canvas c, double step)
    {
        // At a step of 0.25 each foot is 11 further out, at 0.75 the legs cross, and at 0.5, as on
        // the cover, they are back under the body.
        var swing = Math.Sin(step * Math.Tau) * 11;
        c.Circle(36, -44, 46, c.Glow(Amber, Amber, 0.9));
        c.Line($"M -4 -26 L {N(-4 - swing)} -2 l 9 -3 M 4 -26 L {N(4 + swing)} -2 l 9 -3", new Tone("#2a1540"), 6);
        c.Path("M -17 -22 L -9 -62 H 9 L 17 -22 Z", new Tone("#d9403f"));
        c.Circle(0, -74, 14, new Tone("#ffd9b8"));
        c.Path("M -17 -76 Q -2 -100 16 -80 L -30 -96 Z", new Tone("#d9403f"));
        c.Line("M 6 -52 L 34 -58 V -50", new Tone("#ffd9b8"), 5);
        Shapes.Lantern(c, 35, -40, 9, Amber);
    }
}
