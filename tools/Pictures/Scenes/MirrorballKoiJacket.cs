/*
 * Paints the cover from back to front: beams, spots of light, rings on the water, the ball and the
 * two koi beside it. Koi, Ball and Spots are public and take a sway, a turn and a shift, so
 * another scene can move them; the cover passes fixed values or the default.
 */
using static Tempolane.Pictures.Canvas;

namespace Tempolane.Pictures.Scenes;

/// <summary>Two koi circle a mirror ball as if it were the moon in their pond.</summary>
internal static class MirrorballKoiJacket
{
    /// <summary>
    /// Serves both as the outline and as the clip for the coloured patches, so they end exactly at
    /// the body's edge.
    /// </summary>
    private const string Body = "M 0 -100 C 44 -92 46 -20 20 50 C 12 74 6 84 0 92 C -6 84 -12 74 -20 50 C -46 -20 -44 -92 0 -100 Z";

    private static readonly string[] Lights = ["#ff7ac8", "#6fe6ff", "#ffd45c", "#a88bff", "#ffffff"];

    public static Canvas Draw()
    {
        var canvas = new Canvas(512, 512);
        canvas.Fill(canvas.Fade(new Tone("#1a0f52"), new Tone("#0f7f8f")));
        for (var i = 0; i < 10; i++)
        {
            // Ten beams stand 36 degrees apart and the five lights repeat, so opposite beams, such
            // as 0 and 5, share a colour.
            canvas.At(256, 246, 1, () => canvas.Path("M 0 0 L -26 -460 H 26 Z", canvas.Fade(new Tone(Lights[i % 5]), new Tone(Lights[i % 5]), 90, 0.05, 0.5)), i * 36 + 12);
        }

        Spots(canvas, 512, 512, 46, 0);
        for (var i = 0; i < 3; i++)
        {
            canvas.Ellipse(256, 440, 130 + i * 70, 30 + i * 18, "none", new Tone("#9ff6ff"), 5, 0.5 - i * 0.13);
        }

        canvas.Line("M 256 -10 V 110", new Tone("#d9d2ff"), 5);
        Ball(canvas, 256, 236, 128, 0.1);
        canvas.At(104, 292, 1.25, () => Koi(canvas, new Tone("#ff6a3d")), 24);
        canvas.At(412, 214, 1.1, () => Koi(canvas, new Tone("#ffb531")), 204);
        Shapes.Star(canvas, 196, 160, 34, Tone.White, 4, 0.16);
        Shapes.Star(canvas, 330, 300, 20, Tone.White, 4, 0.16);
        return canvas;
    }

    /// <summary>Seen from above, with its head up.</summary>
    public static void Koi(Canvas canvas, Tone tone, double sway = 0)
    {
        foreach (var flip in (bool[])[false, true])
        {
            canvas.At(0, 0, 1, () => canvas.Path("M 28 -46 C 62 -44 86 -14 80 14 C 56 6 40 -8 30 -20 Z", new Tone("#ffe6d2"), new Tone("#e8926a"), 3), flip: flip);
        }

        // The tail swings about its root at 0, 80, by 16 degrees for a sway of 1; the body is
        // painted over the root afterwards.
        canvas.At(0, 80, 1, () => canvas.Path("M 0 0 C 26 12 56 46 48 78 C 24 62 10 54 0 38 C -10 54 -24 62 -48 78 C -56 46 -26 12 0 0 Z", new Tone("#fff1e4"), new Tone("#e8926a"), 3), 16 * sway);
        canvas.Path(Body, new Tone("#fffaf2"), new Tone("#d9784f"), 4);
        canvas.Inside(Body, () =>
        {
            canvas.Ellipse(2, -78, 24, 26, tone);
            canvas.Ellipse(-16, -14, 26, 30, tone);
            canvas.Ellipse(16, 36, 22, 26, tone);
        });
        canvas.Path("M 0 -40 C 7 -20 7 8 0 26 C -7 8 -7 -20 0 -40 Z", tone.Dark, opacity: 0.55);
        canvas.Circle(-19, -74, 5, Tone.Ink);
        canvas.Circle(19, -74, 5, Tone.Ink);
    }

    /// <param name="turn">How far the ball has turned, in tiles.</param>
    public static void Ball(Canvas canvas, double x, double y, double radius, double turn) => canvas.At(x, y, radius / 100, () =>
    {
        canvas.Circle(0, 0, 190, canvas.Glow(Tone.White, new Tone("#8f7bff"), 0.75));
        canvas.Circle(0, 0, 101, new Tone("#2b2470"));
        const int rows = 9, columns = 9;
        for (var row = 0; row < rows; row++)
        {
            // Starts at -1 because a partial turn shifts the tiles to the right and opens a gap at
            // the left edge.
            for (var column = -1; column < columns; column++)
            {
                var (top, bottom) = (Latitude(row + 0.06), Latitude(row + 0.94));
                var (left, right) = (Longitude(column + turn % 1 + 0.06), Longitude(column + turn % 1 + 0.94));
                // Longitude clamps tiles beyond the rim to no width, and these are dropped. With
                // turn at 0.1, column -1 ends at 0.04, which leaves a sliver of about 0.0001.
                if (right - left < 0.02)
                {
                    continue;
                }

                // Taking off the whole turns lets a colour travel with its tile: when turn goes
                // from 0.9 to 1, the tile in column 2 moves to column 3 and still gets 1002 % 9 =
                // 3. The 1000 keeps the remainder from going negative.
                var chance = Monitors.Motifs.Chance((int)(column - Math.Floor(turn) + 1000) % columns, row);
                // Chance has to stay below 1, or the index would run past the five lights.
                var tone = new Tone("#8d9be8").Mix(new Tone(Lights[(int)(chance * 5)]), 0.35 + 0.6 * chance);
                canvas.Path($"M {Corner(top, left)} L {Corner(top, right)} L {Corner(bottom, right)} L {Corner(bottom, left)} Z", tone);
            }
        }

        canvas.Ellipse(-36, -42, 26, 18, canvas.Glow(Tone.White, Tone.White, 0.9));

        double Latitude(double row) => Math.PI * (row / rows - 0.5);
        double Longitude(double column) => Math.Sin(Math.PI * (Math.Clamp(column / columns, 0, 1) - 0.5));
        string Corner(double latitude, double side) => $"{N(100 * Math.Cos(latitude) * side)} {N(100 * Math.Sin(latitude))}";
    });

    /// <summary>The ball's reflections wander over everything.</summary>
    public static void Spots(Canvas canvas, int width, int height, int count, double shift)
    {
        for (var i = 0; i < count; i++)
        {
            var (along, down, size) = ((Monitors.Motifs.Chance(i, 1) + shift) % 1, Monitors.Motifs.Chance(i, 2), Monitors.Motifs.Chance(i, 3));
            // Places run from 30 before the left edge to 30 past the right one. A spot reaches at
            // most 17 to each side, so it is out of sight when shift wraps it round.
            canvas.Ellipse(along * (width + 60) - 30, down * height, 7 + size * 10, 5 + size * 7, new Tone(Lights[i % 5]), opacity: 0.25 + size * 0.45);
        }
    }
}
