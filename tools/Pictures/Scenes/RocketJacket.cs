/*
 * Paints a striped rocket climbing over a pink sky full of sprinkles. Draw goes from back to
 * front: sky, sprinkles, doughnut, trail, rocket and clouds. Rocket draws round its own origin and
 * is placed by At, while Trail uses fixed canvas units, so the two have to be moved together.
 * Draw's scatter comes from a Random with a fixed seed, and Doughnut computes its own, so it looks
 * the same for any caller.
 */
using static Tempolane.Pictures.Canvas;

namespace Tempolane.Pictures.Scenes;

/// <summary>The cover of "Sugar Rocket": a striped sweet on its way past a doughnut.</summary>
internal static class RocketJacket
{
    /// <summary>
    /// The list must not be empty: Draw picks an entry by a random index, and Doughnut takes the
    /// remainder by its length.
    /// </summary>
    public static readonly string[] Sprinkles = ["#ffe27a", "#7af0d8", "#ff8fb8", "#fffaf2", "#8fc7ff"];

    public static Canvas Draw()
    {
        var canvas = new Canvas(512, 512);
        canvas.Fill(canvas.Fade(new Tone("#3b1d8f"), new Tone("#ff7fb4"), 105));
        canvas.Circle(190, 330, 300, canvas.Glow(new Tone("#ffd1e6"), new Tone("#ff9ccb"), 0.75));
        var random = new Random(12);
        for (var i = 0; i < 46; i++)
        {
            // The arguments are evaluated before At can run the lambda, so a sprinkle takes its x,
            // y and angle from random first and its colour last. Another order of draws would
            // change the whole scatter.
            canvas.At(random.Next(512), random.Next(430), 1, () => canvas.Box(-9, -3.5, 18, 7, 3.5, new Tone(Sprinkles[random.Next(Sprinkles.Length)]), opacity: 0.9), random.Next(180));
        }

        Doughnut(canvas, 96, 118, 76);
        Trail(canvas);
        // The tail of the rocket, 0, 76 in its own units, lands at about 230, 295 after the scale
        // and the turn. That is where the trail starts, near 234, 296, and the rocket covers the
        // joint.
        canvas.At(292, 216, 1.32, () => Rocket(canvas), 38);
        Clouds(canvas);
        return canvas;
    }

    public static void Doughnut(Canvas canvas, double x, double y, double radius)
    {
        // The rings are strokes without a fill, so the hole shows the sky. The strokes reach from
        // 0.35 to 1.01, 0.38 to 0.98 and 0.45 to 0.91 of the radius.
        canvas.Circle(x, y + 5, radius * 0.68, "none", new Tone("#a8622f"), radius * 0.66);
        canvas.Circle(x, y, radius * 0.68, "none", new Tone("#f0b06a"), radius * 0.6);
        canvas.Circle(x, y - 4, radius * 0.68, "none", new Tone("#7a3fc0"), radius * 0.46);
        for (var i = 0; i < 14; i++)
        {
            var angle = i * 2.4;
            // Distances run from 0.55 to 0.79 of the radius, so the sprinkles stay on the icing,
            // whose shift of -4 they share.
            var away = radius * (0.55 + 0.08 * (i % 4));
            canvas.At(x + Math.Cos(angle) * away, y - 4 + Math.Sin(angle) * away, 1, () => canvas.Box(-6, -2.2, 12, 4.4, 2.2, new Tone(Sprinkles[i % Sprinkles.Length])), i * 47);
        }
    }

    private static void Trail(Canvas canvas)
    {
        foreach (var (width, tone, opacity) in new (int, string, double)[] { (92, "#ff9a4d", 0.55), (60, "#ffe27a", 0.8), (26, "#fffaf2", 0.95) })
        {
            // The widest flame goes first and the narrower ones on top. All three end in the point
            // 24, 548, below the canvas.
            canvas.Path($"M {N(234 - width * 0.42)} {N(296 - width * 0.32)} Q {N(140 - width * 0.4)} {N(410 - width * 0.3)} 24 548 Q {N(180 + width * 0.4)} {N(430 + width * 0.3)} {N(234 + width * 0.42)} {N(296 + width * 0.32)} Z", new Tone(tone), opacity: opacity);
        }
    }

    /// <summary>Nose up, about 240 units long.</summary>
    public static void Rocket(Canvas canvas)
    {
        const string body = "M 0 -118 C 46 -78 52 -10 40 62 L -40 62 C -52 -10 -46 -78 0 -118 Z";
        foreach (var side in (int[])[-1, 1])
        {
            canvas.Path($"M {side * 38} 6 L {side * 80} 66 L {side * 72} 92 L {side * 34} 62 Z", new Tone("#e8a55c"), new Tone("#9a5a2a"), 5);
            canvas.Line($"M {side * 50} 34 L {side * 66} 82 M {side * 44} 58 L {side * 74} 54", new Tone("#b87336"), 4);
        }

        canvas.Path(body, Tone.White);
        // The stripes reach to 70 on both sides, wider than the body, and the clip trims them. The
        // outline follows outside the clip, so the stripes can't cover it.
        canvas.Inside(body, () =>
        {
            for (var i = -4; i < 4; i++)
            {
                canvas.Path($"M -70 {i * 46 + 30} C -20 {i * 46 + 34} 20 {i * 46 - 6} 70 {i * 46 - 18} L 70 {i * 46 + 6} C 20 {i * 46 + 18} -20 {i * 46 + 58} -70 {i * 46 + 54} Z", new Tone("#ff4f8b"));
            }

            canvas.Path("M 14 -130 C 70 -70 70 20 56 80 L 24 80 C 36 10 36 -60 14 -130 Z", Tone.Night, opacity: 0.14);
        });
        canvas.Path(body, "none", new Tone("#8a1f5a"), 6);
        canvas.Circle(0, -8, 27, new Tone("#ffcf5c"), new Tone("#8a1f5a"), 5);
        canvas.Circle(0, -8, 18, canvas.Fade(new Tone("#bff7ff"), new Tone("#3f8fd9")));
        canvas.Ellipse(-6, -15, 6, 4, Tone.White);
        canvas.Circle(0, -122, 21, new Tone("#d9163f"), new Tone("#7a0f2f"), 5);
        canvas.Ellipse(-7, -129, 6, 4, Tone.White, opacity: 0.9);
        canvas.Line("M 4 -142 Q 10 -166 30 -170", new Tone("#3f8f4f"), 6);
        canvas.Box(-34, 60, 68, 16, 7, new Tone("#7af0d8"), new Tone("#8a1f5a"), 5);
    }

    private static void Clouds(Canvas canvas)
    {
        foreach (var (lift, tone) in new (int, string)[] { (0, "#ff9ccb"), (34, "#ffc3df"), (66, "#fff0f6") })
        {
            for (var i = 0; i < 8; i++)
            {
                // Rows with more lift lie lower, further right and in front. Radii run from 52 to
                // 68 and centres are 78 apart, so neighbours overlap without gaps.
                canvas.Circle(i * 78 - 20 + lift, 476 + lift * 0.8 + Math.Sin(i * 2.1 + lift) * 14, 52 + i * 7 % 19, new Tone(tone));
            }
        }
    }
}
