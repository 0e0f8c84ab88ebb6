/*
 * Draws a player of whom only hat, bow tie and gloves show, behind a marimba, as a still and as a
 * moving scene. Jacket and Play stack the same parts: Rays first, since it fills the whole canvas,
 * then a glow, Marimba, Player and the curtains. Play keeps no state: it works out the whole
 * picture from t, which runs from 0 to 1 over four beats. Player and Marimba draw around their own
 * origin and are placed with At.
 */
using static Tempolane.Pictures.Canvas;

namespace Tempolane.Pictures.Scenes;

/// <summary>Nobody has ever seen who plays: there are a hat, a bow tie, two gloves and a marimba.</summary>
internal static class Entertainer
{
    private static readonly Tone Cream = new("#fff0cf"), Teal = new("#13767a"), Cherry = new("#d8344a"), Ink = new("#2a1430");

    /// <summary>
    /// Eleven bars share these seven colours, so the eighth bar starts over with the first.
    /// </summary>
    private static readonly string[] Woods = ["#e8584f", "#f08a3c", "#f6b93b", "#7fbf5a", "#2fa39a", "#3f7fc8", "#7a5ac8"];

    public static Canvas Jacket()
    {
        var canvas = new Canvas(512, 512);
        Rays(canvas, 256, 250, 420, 0);
        canvas.Circle(256, 210, 176, canvas.Glow(Tone.White, Cream, 0.95));
        canvas.At(256, 408, 1.42, () => Marimba(canvas, -1));
        canvas.At(256, 232, 1.75, () => Player(canvas, 0.2, 0.9, 0));
        canvas.Path("M 0 0 H 120 C 116 120 84 220 0 262 Z", canvas.Fade(Cherry, new Tone("#8c1a38"), 0));
        canvas.Path("M 512 0 H 392 C 396 120 428 220 512 262 Z", canvas.Fade(new Tone("#8c1a38"), Cherry, 0));
        canvas.Line("M 0 262 C 84 220 116 120 120 0 M 512 262 C 428 220 396 120 392 0", Tone.Gold, 9);
        return canvas;
    }

    /// <summary>Four beats on the stage: the mallets go down in turn, and the hat follows.</summary>
    public static void Play(Canvas c, double t)
    {
        // 1 on the beat, then falling to 0 ever more slowly: at t = 0.125, halfway through the
        // first beat, it is 0.5 squared, or 0.25.
        var pulse = Math.Pow(1 - t * 4 % 1, 2);
        var beat = (int)(t * 4);
        // Over the four beats the rays turn by 22.5 degrees, exactly one step between two of them,
        // so the end looks like the start.
        Rays(c, 365, 150, 460, t * 22.5);
        c.Circle(365, 110, 120 + 18 * pulse, c.Glow(Tone.White, Cream, 0.9));
        // On its own beat a mallet is down at 0 and rises to 1 as the pulse fades; during the
        // other's beat it waits at 0.8.
        var left = beat % 2 == 0 ? 1 - pulse : 0.8;
        var right = beat % 2 == 1 ? 1 - pulse : 0.8;
        // The pulse is above 0.25 for the first half of a beat, and that is how long bar 3 or 6
        // stays lit. -1 matches no bar.
        c.At(365, 214, 1.02, () => Marimba(c, pulse > 0.25 ? (beat % 2 == 0 ? 3 : 6) : -1));
        c.At(365, 122, 0.92, () => Player(c, left, right, pulse), 4 * Math.Sin(t * Math.Tau * 2));
        foreach (var side in new[] { 0, 1 })
        {
            c.At(side * 730, 0, 1, () =>
            {
                // From the widest fold to the narrowest, as each covers part of the one before.
                // The shift of a fifth per fold lets the sway run through the curtain.
                for (var fold = 4; fold >= 0; fold--)
                {
                    c.Path($"M 0 0 H {fold * 32 + 26} C {N(fold * 32 + 22 + 6 * Math.Sin((t + fold / 5.0) * Math.Tau))} 100 {fold * 30 + 12} 190 {fold * 26 + 8} 270 H 0 Z", fold % 2 == 0 ? Cherry : new Tone("#a01f3e"));
                }
            }, flip: side == 1);
        }

        for (var lamp = 0; lamp < 15; lamp++)
        {
            // Every third lamp is lit, and the pattern moves one lamp to the left with each beat:
            // 0, 3, 6, then 2, 5, 8.
            var lit = (lamp + beat) % 3 == 0;
            c.Circle(22 + lamp * 49, 262, lit ? 30 : 16, c.Glow(Tone.White, Tone.Gold, lit ? 0.95 : 0.5));
            c.Circle(22 + lamp * 49, 264, 8, lit ? Tone.White : Tone.Gold);
        }
    }

    private static void Rays(Canvas c, double x, double y, double reach, double turned)
    {
        c.Fill(Teal);
        for (var ray = 0; ray < 16; ray++)
        {
            // A ray is a fifth as wide as it is long, about 11 degrees, so cream and teal take
            // nearly equal shares.
            c.At(x, y, 1, () => c.Path($"M 0 0 L {N(-reach * 0.1)} {N(-reach)} L {N(reach * 0.1)} {N(-reach)} Z", Cream, opacity: 0.85), ray * 22.5 + turned);
        }
    }

    /// <param name="c">The canvas.</param>
    /// <param name="left">How high the left mallet is, from 0 to 1.</param>
    /// <param name="right">The same for the right one.</param>
    /// <param name="hop">How far the hat has left the head that isn't there.</param>
    public static void Player(Canvas c, double left, double right, double hop)
    {
        c.At(0, -64 - 12 * hop, 1, () =>
        {
            c.Ellipse(0, 8, 66, 13, c.Fade(Cream, new Tone("#e0b870")), Ink, 4);
            c.Path("M -38 6 L -36 -28 Q 0 -38 36 -28 L 38 6 Q 0 16 -38 6 Z", c.Fade(Cream, new Tone("#e8c888")), Ink, 4);
            c.Path("M -38 4 L -37 -11 Q 0 -1 37 -11 L 38 4 Q 0 14 -38 4 Z", Cherry);
        }, -7);
        c.Path("M -2 -10 Q -20 -26 -34 -8 Q -24 -6 -2 -2 Q 24 -6 34 -8 Q 20 -26 2 -10 Z", Ink);
        c.Path("M 0 34 L -34 16 V 52 Z M 0 34 L 34 16 V 52 Z", Cherry, Ink, 3);
        c.Circle(0, 34, 8, new Tone("#ff8a8a"), Ink, 3);
        // One glove serves for both hands, mirrored for the left. Height 0 puts it at y 40, height
        // 1 at y 6.
        foreach (var (side, height) in new[] { (-1, left), (1, right) })
        {
            c.At(side * 88, 40 - 34 * height, 1, () =>
            {
                c.Line("M 8 4 L -34 46", new Tone("#8a5420"), 6);
                c.Circle(-38, 50, 12, Cherry, Ink, 3);
                c.Path("M -12 -8 Q -16 -26 0 -26 Q 18 -28 20 -8 Q 22 12 4 14 Q -14 14 -12 -8 Z", Tone.White, Ink, 4);
                c.Line("M 4 -18 V -8 M 12 -14 V -6", Ink, 3);
            }, flip: side < 0);
        }
    }

    /// <param name="c">The canvas.</param>
    /// <param name="struck">The bar that rings, if any.</param>
    private static void Marimba(Canvas c, int struck)
    {
        for (var bar = 0; bar < 11; bar++)
        {
            var (x, length) = (-150 + bar * 28, 76 - bar * 3.6);
            // The pipe comes before its bar, which hides the upper end.
            c.Box(x + 5, 8, 14, 66 - bar * 3.4, 7, c.Fade(new Tone("#ffe7a6"), new Tone("#b8803a")), Ink, 3);
            var wood = new Tone(Woods[bar % Woods.Length]);
            // Bars shrink from 76 to 40 around the same middle line; the struck one turns white
            // and sinks by 5.
            c.Box(x, -length / 2 + (bar == struck ? 5 : 0), 24, length, 8, bar == struck ? Tone.White : c.Fade(wood.Light, wood), Ink, 3.5);
        }

        c.Line("M -164 -18 L 164 -12 M -164 18 L 164 12", Cream, 4, 0.8);
    }
}
