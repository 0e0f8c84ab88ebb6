/*
 * Builds the named textures for the monitors, side screens and wipes, and holds the helpers that
 * other picture classes borrow: Draw for one canvas, Sheet for a grid of cells and Scatter for
 * repeatable random places. All yields each picture lazily, so it is drawn only when the caller
 * reaches it. The names matter, since the looks in SongScreens refer to MonitorGlow, MonitorRays,
 * MonitorFrames and MonitorGrid by them.
 */
using static Tempolane.Pictures.Canvas;
using static Tempolane.Pictures.Monitors.Motifs;

namespace Tempolane.Pictures.Monitors;

/// <summary>The textures of the monitor graphics, the side screens and the wipes.</summary>
internal static class MonitorPictures
{
    private static readonly Tone Light = new(White), Dark = new("#000000");

    public static IEnumerable<(string, Canvas)> All()
    {
        // The sixteen cells index Motifs.All directly: a shorter table would throw, and a
        // seventeenth motif would be left out.
        yield return ("MonitorShapes", Sheet(4, 4, (c, cell) => Motifs.All[cell].Draw(c)));
        foreach (var (name, draw) in Motifs.All.Where(motif => motif.Name is not ("Moon" or "Cloud" or "Plane" or "Gear" or "Chevron")))
        {
            yield return ("Monitor" + name, Sheet(1, 1, (c, _) => draw(c), shown: name is "Rays" or "StarLine" or "Hexagon" ? 2.4 : 1.2));
        }

        // Cells 0 to 7 hold the burst and 8 to 15 the bars. SongScreens.BurstLook plays frames 8
        // to 15, so the halves must keep their order.
        yield return ("MonitorFrames", Sheet(4, 4, (c, cell) => (cell < 8 ? Burst : (Action<Canvas, int>)Bars)(c, cell % 8)));
        yield return ("MonitorBars", Sheet(4, 2, Bars));
        yield return ("MonitorCat", Sheet(4, 2, Cat));
        foreach (var (name, draw) in Emblems.All)
        {
            // The clip ends one unit inside the cell's edge, 53 from its centre, so nothing spills
            // into the next frame. Dividing by 8.0 avoids integer division, which would make each
            // t 0.
            yield return ("Emblem" + name, Sheet(4, 2, (c, frame) => c.Inside("M -52 -52 H 52 V 52 H -52 Z", () => draw(c, frame / 8.0))));
        }

        yield return ("MonitorGlow", Draw(128, 64, c => c.Ellipse(64, 32, 84, 52, c.Glow(Light, Light))));
        yield return ("MonitorFade", Draw(16, 64, c => c.Fill(c.Fade(Light, Light, fromOpacity: 0))));
        // 432 / 16 is 27 gaps, so 28 lines reach both side edges. Horizontal lines beyond 160 fall
        // outside the canvas.
        yield return ("MonitorGrid", Draw(432, 160, c => c.Line(string.Concat(Enumerable.Range(0, 28).Select(i => $"M {i * 16} 0 V 160 M 0 {i * 16} H 432 ")), White, 1)));
        yield return ("MonitorWave", Draw(128, 128, c => c.Path("M 0 64 Q 32 40 64 64 T 128 64 V 126 H 0 Z", c.Fade(Light, Light, toOpacity: 0))));
        yield return ("SideStars", Draw(256, 256, c => Scatter(34, 1, (x, y, size) => Shapes.Star(c, 10 + x * 236, 10 + y * 170, 2 + size * size * 8, Tone.White, 4, 0.3))));
        yield return ("SideClouds", Draw(256, 256, c => Scatter(3, 5, (x, y, size) => c.At(50 + x * 156, 50 + y * 90, 0.6 + size * 0.4, () => Cloud(c, "#ffe9f4"), opacity: 0.75))));
        yield return ("SideMountains", Draw(256, 256, Mountains));
        yield return ("SideSkyNight", Draw(16, 128, c => c.Fill(c.Fade(new Tone("#1a1458"), new Tone("#9a52d8")))));
        yield return ("SideSkyDusk", Draw(16, 128, c => c.Fill(c.Fade(new Tone("#5a2a9a"), new Tone("#ffb070")))));
        yield return ("SideSkySea", Draw(16, 128, c => c.Fill(c.Fade(new Tone("#12306e"), new Tone("#4fe0d0")))));
        yield return ("LensDirt", Draw(320, 180, c => Scatter(60, 9, (x, y, size) => c.Circle(x * 320, y * 180, 4 + size * 14, c.Glow(Light, Light, 0.3, 0.06)))));
        // Blob centres lie from 24 to 104 and radii stay within 24, so the blobs stop at the
        // border and opposite edges match when the texture repeats.
        yield return ("FogNoise", Draw(128, 128, c =>
        {
            c.Fill("#606060");
            Scatter(30, 4, (x, y, size) => c.Circle(24 + x * 80, 24 + y * 80, 12 + size * 12, c.Glow(Light, Light, 0.6)));
        }));

        // Wipe patterns are found by their number. Their dark parts go first.
        yield return ("1", Draw(320, 180, c => c.Fill(c.Fade(Dark, Light, angle: 12))));
        yield return ("2", Draw(320, 180, Diamonds));
        yield return ("3", Draw(320, 180, c =>
        {
            // Runs from the largest star to the smallest, because each darker one must be painted
            // over the lighter ones. Nothing fills the canvas first, so the star of size 359.4 is
            // the background.
            for (var step = 64; step >= 0; step--)
            {
                Shapes.Star(c, 160, 90, 1 + step * 5.6, Dark.Mix(Light, step / 64.0), depth: 0.55);
            }
        }));
    }

    public static Canvas Draw(int width, int height, Action<Canvas> draw)
    {
        var canvas = new Canvas(width, height);
        draw(canvas);
        return canvas;
    }

    /// <summary>Calls back with three numbers from 0 to 1 each time.</summary>
    public static void Scatter(int count, int salt, Action<double, double, double> draw)
    {
        for (var i = 0; i < count; i++)
        {
            // Uses three salts per point. Two callers whose salts differ by 20 or 40 would share a
            // row of numbers, one's second being the other's first, for example.
            draw(Chance(i, salt), Chance(i, salt + 20), Chance(i, salt + 40));
        }
    }

    /// <summary>Cells count from the upper left corner, row by row.</summary>
    public static Canvas Sheet(int columns, int rows, Action<Canvas, int> draw, double shown = 1.2)
    {
        // Leaves 3 units on each side of a shape that keeps within 50 units of its origin.
        const int side = 106;
        var canvas = new Canvas(columns * side, rows * side, shown: shown);
        foreach (var cell in Enumerable.Range(0, columns * rows))
        {
            // The integer division gives the row: in four columns, cell 5 is column 1, row 1, with
            // its centre at 159, 159.
            canvas.At((cell % columns + 0.5) * side, (cell / columns + 0.5) * side, 1, () => draw(canvas, cell));
        }

        return canvas;
    }

    private static void Burst(Canvas c, int frame)
    {
        // Shoots out fast and then slows: the reach is about 18 in frame 0 and 46 in frame 7. The
        // opacity stays 1 up to frame 3 and ends at 0.3.
        var reach = 47 * (1 - Math.Pow(0.62, frame + 1));
        var opacity = Math.Min(1, 1.7 - frame / 5.0);
        Around(c, 14, () => c.Line($"M 0 {N(-reach * (0.35 + frame * 0.08))} V {N(-reach)}", White, 3.4, opacity));
        c.At(0, 0, 0.58, () => Around(c, 14, () => c.Circle(0, -reach, 3, White, opacity: opacity)), 13);
    }

    private static void Bars(Canvas c, int frame)
    {
        for (var bar = 0; bar < 5; bar++)
        {
            // Dividing whole numbers, frame / 4 * 5 is 0 or 5, so each half of the eight frames
            // has its own five random heights, which sink over four frames. A bar has 3 to 9
            // blocks.
            var height = 2 + (int)((0.35 + 0.65 * Chance(bar + frame / 4 * 5, 3)) * (8 - frame % 4 * 1.7));
            for (var block = 0; block < height; block++)
            {
                c.Box(-51 + bar * 21.2, 41 - block * 10, 17, 7.5, 2, White, opacity: 0.45 + block * 0.06);
            }
        }
    }

    /// <summary>Hops to one side in four frames, and to the other in the next four.</summary>
    private static void Cat(Canvas c, int frame)
    {
        // The hop is 0, 0.71, 1, 0.71 in each half, so the cat is upright on the ground whenever
        // the side changes.
        var (side, hop) = (frame < 4 ? 1 : -1, Math.Sin(frame % 4 * Math.PI / 4));
        c.At(0, 6 - hop * 8, 0.92, () =>
        {
            c.Line($"M {-side * 14} 34 Q {-side * 40} 34 {-side * 34} 14", Tone.Gold, 7);
            c.Line($"M -12 14 L -30 {N(8 - side * 14 * hop)} M 12 14 L 30 {N(8 + side * 14 * hop)} M -9 34 V 42 M 9 34 V 42", Tone.White, 10);
            c.Ellipse(0, 22, 19, 19, Tone.White);
            c.Path("M -26 -22 L -24 -44 L -7 -32 Z M 26 -22 L 24 -44 L 7 -32 Z", Tone.Gold, Tone.Gold, 4);
            c.Ellipse(0, -12, 30, 23, Tone.White);
            c.Line("M -17 -12 Q -12 -19 -7 -12 M 7 -12 Q 12 -19 17 -12 M -6 -5 Q -3 0 0 -5 Q 3 0 6 -5", Tone.Ink, 2.6);
            c.Line("M -23 -5 h 4 M 19 -5 h 4", "#ff9db0", 5);
            c.Line("M -13 10 Q 0 15 13 10", "#ff6f7d", 4);
        }, side * 11 * hop);
    }

    private static void Mountains(Canvas c)
    {
        c.Path("M 0 196 L 44 150 L 78 184 L 140 118 L 204 190 L 228 170 L 256 196 V 256 H 0 Z", "#4a3596");
        // The snow starts at the peak 140, 118 of the range above and follows its slopes, so the
        // two paths must be changed together.
        c.Path("M 140 118 L 162 143 L 148 139 L 139 150 L 130 139 L 119 141 Z", "#efe4ff");
        c.Path("M 0 220 Q 64 184 128 220 T 256 220 V 256 H 0 Z", "#221858");
        Scatter(16, 7, (x, y, _) => c.Circle(6 + x * 244, 240 + y * 12, 2, Tone.Gold));
    }

    private static void Diamonds(Canvas c)
    {
        c.Fill(Light);
        // Goes from large to small over all columns, since diamonds of 40.8 overlap at a spacing
        // of 40 and would cover a neighbour's darker middle. The column adds up to 0.42 to the
        // brightness, so the wipe runs from left to right.
        for (var step = 12; step > 0; step--)
        {
            for (var column = 0; column <= 8; column++)
            {
                var shapes = Enumerable.Range(0, 6).Select(row => Shapes.StarPath(column * 40, row * 40 - 10, step * 3.4, 2, 1));
                c.Path(string.Join(' ', shapes), Dark.Mix(Light, step / 12.0 * 0.55 + column / 8.0 * 0.42));
            }
        }
    }
}
