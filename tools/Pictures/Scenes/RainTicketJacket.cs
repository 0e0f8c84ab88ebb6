/*
 * Paints a train window in the rain, with blurred town lights behind the glass and a ticket in
 * front. Draw layers the lights, the lower wall, the drops and the sill, and the ticket last. The
 * scatter comes from Chance, called with an item's index and a number for the trait: 1 to 3 for
 * the lights, 4 to 7 for the drops, so no two traits of an item ask for the same pair.
 */
using static Tempolane.Pictures.Canvas;

namespace Tempolane.Pictures.Scenes;

/// <summary>A ticket leans against the window of a train; behind the glass the town runs down in colours.</summary>
internal static class RainTicketJacket
{
    private static readonly string[] Lamps = ["#ffb86b", "#ff7d7d", "#7fd0ff", "#ffe3a3", "#b59cff"];

    public static Canvas Draw()
    {
        var canvas = new Canvas(512, 512);
        canvas.Fill(canvas.Fade(new Tone("#131a45"), new Tone("#4a4f8f")));
        Town(canvas, 512, 300, 34, 0);
        canvas.Path("M 0 372 H 512 V 512 H 0 Z", canvas.Fade(new Tone("#2b2a63"), new Tone("#161338")));
        for (var i = 0; i < 26; i++)
        {
            var x = 512 * Monitors.Motifs.Chance(i, 4);
            // For chances from 0 to 1 the drops end at y 340 at the lowest, above the sill at 366,
            // with sizes from 5 to 13 and tracks from 30 to 140.
            Drop(canvas, x, 340 * Monitors.Motifs.Chance(i, 5), 5 + 8 * Monitors.Motifs.Chance(i, 6), 30 + 110 * Monitors.Motifs.Chance(i, 7));
        }

        canvas.Box(-20, 366, 552, 18, 6, new Tone("#8d6a5a"));
        canvas.Ellipse(262, 404, 190, 16, Tone.Night, opacity: 0.5);
        canvas.At(256, 268, 1, () => Ticket(canvas), -9);
        return canvas;
    }

    public static void Town(Canvas canvas, int width, int height, int count, double shift)
    {
        for (var i = 0; i < count; i++)
        {
            var size = Monitors.Motifs.Chance(i, 1);
            // Lamps wrap round a strip that overhangs the picture by 80 on both sides. That is
            // more than a radius of 54, the largest for chances up to 1, so they leave and return
            // out of sight. With width 512, chance 0.9 and shift 0.3, the sum 1.2 wraps to 0.2 and
            // x is 0.2 * 672 - 80 = 54.4. The shift has to be 0 or more, because % keeps the sign.
            var x = (Monitors.Motifs.Chance(i, 2) + shift) % 1 * (width + 160) - 80;
            // The 5 is the length of Lamps: a shorter list would fail here, and a longer one would
            // have colours that never show.
            var lamp = new Tone(Lamps[i % 5]);
            canvas.Circle(x, height * (0.25 + 0.75 * Monitors.Motifs.Chance(i, 3)), 14 + 40 * size, canvas.Glow(lamp.Light, lamp, 0.85, 0.1), opacity: 0.85);
        }
    }

    /// <summary>A drop and the wet track that it leaves above it.</summary>
    public static void Drop(Canvas canvas, double x, double y, double size, double track)
    {
        // The track goes first, so the drop covers its lower end.
        canvas.Line($"M {N(x)} {N(y)} V {N(y - track)}", new Tone("#dff0ff"), size * 0.5, 0.16);
        canvas.Ellipse(x, y, size * 0.8, size, canvas.Fade(new Tone("#8fb4e8"), Tone.White), opacity: 0.85);
        canvas.Circle(x - size * 0.25, y - size * 0.3, size * 0.22, Tone.White);
    }

    public static void Ticket(Canvas canvas)
    {
        // The ticket is centred on 0, 0, so it turns about its middle. Sweep flag 0 makes the two
        // arcs bite into the paper; 1 would make them bulge.
        const string paper = "M -180 -92 H 180 V -22 A 22 22 0 0 0 180 22 V 92 H -180 V 22 A 22 22 0 0 0 -180 -22 Z";
        canvas.At(7, 10, 1, () => canvas.Path(paper, Tone.Night, opacity: 0.35));
        canvas.Path(paper, canvas.Fade(new Tone("#fff6df"), new Tone("#f2d9a8")), new Tone("#b98a5a"), 4);
        for (var i = 0; i < 9; i++)
        {
            canvas.Line($"M 92 {-78 + i * 19} v 8", new Tone("#b98a5a"), 4);
        }

        canvas.Box(-154, -68, 218, 22, 6, new Tone("#d9584f"));
        canvas.Box(-154, 50, 120, 10, 5, new Tone("#c9a878"));
        canvas.Box(-154, 68, 80, 8, 4, new Tone("#c9a878"));

        // A small train on its rails.
        canvas.Line("M -154 32 H 64", new Tone("#6a5a7a"), 4);
        canvas.Path("M -140 22 V -18 Q -140 -30 -128 -30 H 16 Q 48 -28 54 22 Z", new Tone("#3f5fae"));
        for (var i = 0; i < 5; i++)
        {
            canvas.Box(-128 + i * 32, -20, 22, 18, 4, new Tone("#ffe3a3"));
        }

        canvas.Circle(-110, 24, 8, Tone.Ink);
        canvas.Circle(-10, 24, 8, Tone.Ink);
        canvas.Circle(30, 24, 8, Tone.Ink);

        // The date has run in the rain.
        canvas.At(136, 4, 1, () =>
        {
            canvas.Circle(0, 0, 30, "none", new Tone("#7a5fc0"), 5, 0.75);
            canvas.Line("M -18 -4 H 18 M -12 9 H 12", new Tone("#7a5fc0"), 5, 0.75);
            canvas.Circle(10, 34, 17, canvas.Glow(new Tone("#7a5fc0"), new Tone("#7a5fc0"), 0.6));
        }, -14);
    }
}
