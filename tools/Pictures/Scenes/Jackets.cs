/*
 * Builds the song covers and, for each, a copy at 0.375 (512 becomes 192) under the same name with
 * _S added. Covers returns a collection expression, so all the full covers are drawn as soon as
 * All is called, while the small copies are made as the caller reads on. Four covers are painted
 * here from background to foreground, and the rest come from classes of their own. Clock, Soldier
 * and Gear are public, so other scenes can draw them too.
 */
using static Tempolane.Pictures.Canvas;

namespace Tempolane.Pictures.Scenes;

/// <summary>The covers of the songs.</summary>
internal static class Jackets
{
    /// <summary>Each cover as large as a screen shows it, and small for lists.</summary>
    public static IEnumerable<(string Name, Canvas Picture)> All() => Covers().SelectMany(cover => new[] { cover, (cover.Name + "_S", cover.Picture.At(0.375)) });

    private static IEnumerable<(string Name, Canvas Picture)> Covers() =>
    [
        ("Jacket_100100", FirstLantern()),
        ("Jacket_100200", TidepoolRadio()),
        ("Jacket_100500", PaperComet()),
        ("Jacket_100900", ClockworkParade()),
        ("Jacket_101000", MirrorballKoiJacket.Draw()),
        ("Jacket_101100", RainTicketJacket.Draw()),
        ("Jacket_101200", RocketJacket.Draw()),
        ("Jacket_101300", NoodleCartJacket.Draw()),
        ("Jacket_101400", MountainKingJacket.Draw()),
        ("Jacket_101500", CanCanJacket.Draw()),
        ("Jacket_101600", MusicBox.Jacket()),
        ("Jacket_101700", Entertainer.Jacket()),
    ];

    private static Canvas FirstLantern()
    {
        var canvas = new Canvas(512, 512);
        canvas.Fill(canvas.Fade(new Tone("#2a1a5e"), new Tone("#e8584f")));
        canvas.Circle(256, 250, 250, canvas.Glow(new Tone("#ffd98a"), new Tone("#ff8a5a"), 0.8));
        for (var row = 0; row < 3; row++)
        {
            canvas.Line($"M -20 {60 + row * 46} Q 256 {190 + row * 60} 532 {40 + row * 60}", Tone.Night, 4, 0.8);
            for (var i = 0; i < 6; i++)
            {
                var share = (i + 0.6) / 6.2;
                // The lanterns follow the string by a sine and not by its curve, so both formulas
                // must change together. In the first row the string's middle is at (60 + 2 * 190 +
                // 40) / 4 = 120, and a lantern there would hang at 84 + 62 = 146.
                Shapes.Lantern(canvas, 532 * share, 84 + row * 50 + Math.Sin(share * Math.PI) * (62 + row * 6), 18 + row * 5, i % 2 == 0 ? new Tone("#ff7a5a") : new Tone("#ffc04d"));
            }
        }

        Shapes.Lantern(canvas, 256, 318, 118, new Tone("#ffb347"));
        canvas.Path("M 0 470 C 60 430 90 470 140 440 C 200 410 240 470 300 446 C 360 420 410 470 512 430 L 512 512 L 0 512 Z", Tone.Night);
        return canvas;
    }

    private static Canvas TidepoolRadio()
    {
        var canvas = new Canvas(512, 512);
        canvas.Fill(canvas.Fade(new Tone("#0f2a4f"), new Tone("#2aa5a0")));
        canvas.Circle(390, 110, 60, new Tone("#ffe9b8"));
        canvas.Circle(366, 96, 56, new Tone("#123a5e"));
        for (var i = 1; i < 6; i++)
        {
            // Radii grow from 106 to 290 while the opacity falls from 0.47 to 0.15; with i at 7 it
            // would drop below zero.
            canvas.Circle(256, 262, 60 + i * 46, "none", new Tone("#9ff0e0"), 5, 0.55 - i * 0.08);
        }

        canvas.Line("M 330 180 L 396 70", new Tone("#d9e4ea"), 8);
        canvas.Circle(398, 66, 11, new Tone("#ff7a6b"));
        canvas.Box(126, 178, 260, 168, 30, canvas.Fade(new Tone("#ff9a7a"), new Tone("#d9503f")));
        canvas.Circle(204, 262, 56, new Tone("#5a1f33"));
        for (var i = 0; i < 4; i++)
        {
            canvas.Circle(204, 262, 46 - i * 12, "none", new Tone("#ffd0b8"), 4, 0.8);
        }

        canvas.Box(282, 204, 82, 44, 10, new Tone("#ffe9b8"));
        canvas.Line("M 312 208 L 312 244", new Tone("#d9503f"), 5);
        canvas.Circle(300, 294, 17, new Tone("#ffe9b8"));
        canvas.Circle(346, 294, 17, new Tone("#ffe9b8"));
        foreach (var (y, tone) in new (int, string)[] { (370, "#1d7f8f"), (406, "#166a80"), (444, "#0f4f6b") })
        {
            // One pass is 112 wide, and t mirrors the control point so that its second half bends
            // the other way. Six passes make 672, from -40 to 632, well past the right edge at
            // 512.
            var wave = string.Concat(Enumerable.Range(0, 6).Select(i => $" q 28 {(i % 2 == 0 ? -26 : 26)} 56 0 t 56 0"));
            canvas.Path($"M -40 {y}{wave} L 640 520 L -40 520 Z", new Tone(tone));
        }

        Shapes.Star(canvas, 90, 448, 34, new Tone("#ffb84d"), depth: 0.55);
        return canvas;
    }

    private static Canvas PaperComet()
    {
        var canvas = new Canvas(512, 512);
        canvas.Fill(canvas.Fade(new Tone("#0d0b2b"), new Tone("#5a2a9a"), 120));
        var random = new Random(5);
        for (var i = 0; i < 70; i++)
        {
            canvas.Circle(random.Next(512), random.Next(512), 1 + random.NextDouble() * 2.6, Tone.White, opacity: 0.3 + random.NextDouble() * 0.7);
        }

        // The bands go from wide and faint to narrow and bright, each on top of the one before, so
        // the tail grows lighter towards its middle.
        foreach (var (width, tone, opacity) in new (int, string, double)[] { (150, "#ff5fa2", 0.35), (96, "#ff9a4d", 0.5), (48, "#ffe27a", 0.8) })
        {
            canvas.Path($"M 356 156 L {N(-40)} {N(430 - width * 0.5)} L {N(40)} {N(520 + width * 0.4)} Z", canvas.Fade(new Tone(tone), new Tone(tone), 140, opacity, 0));
        }

        canvas.At(352, 160, 1.25, () =>
        {
            canvas.Path("M 110 -84 L -104 -18 L -34 18 Z", Tone.White);
            canvas.Path("M 110 -84 L -34 18 L -22 82 L 8 36 Z", new Tone("#c9c2ee"));
            canvas.Path("M 110 -84 L 8 36 L 60 66 Z", new Tone("#f1ecff"));
            canvas.Path("M -34 18 L -22 82 L 8 36 Z", new Tone("#8f83c9"));
        });
        return canvas;
    }

    private static Canvas ClockworkParade()
    {
        var canvas = new Canvas(512, 512);
        canvas.Fill(canvas.Fade(new Tone("#4a1538"), new Tone("#d9853a")));
        Gear(canvas, 118, 132, 118, 12, new Tone("#7a2f4a"), 8);
        Gear(canvas, 420, 118, 92, 10, new Tone("#8f3b4a"), 0);
        Gear(canvas, 440, 392, 130, 14, new Tone("#6b2440"), 5);
        Clock(canvas);
        for (var i = 0; i < 7; i++)
        {
            // The lambda reads the loop variable i, so the uniforms alternate only if At runs it
            // at once.
            canvas.At(50 + i * 70, 470, 0.9, () => Soldier(canvas, i));
        }

        return canvas;
    }

    /// <summary>Its middle is at 256, 256.</summary>
    public static void Clock(Canvas canvas)
    {
        canvas.Circle(256, 256, 158, canvas.Fade(new Tone("#ffe9b8"), new Tone("#e8b25a")), new Tone("#5a2a1f"), 16);
        for (var i = 0; i < 12; i++)
        {
            // Steps of 30 degrees: sine for x and minus cosine for y start at the top and go
            // clockwise, so i = 3 is the mark at the right, from x 384 in to 362.
            var angle = Math.PI * i / 6;
            canvas.Line($"M {N(256 + Math.Sin(angle) * 128)} {N(256 - Math.Cos(angle) * 128)} L {N(256 + Math.Sin(angle) * (i % 3 == 0 ? 106 : 116))} {N(256 - Math.Cos(angle) * (i % 3 == 0 ? 106 : 116))}", new Tone("#5a2a1f"), i % 3 == 0 ? 11 : 6);
        }

        canvas.Line("M 256 256 L 318 196", new Tone("#b8233a"), 16);
        canvas.Line("M 256 256 L 214 158", new Tone("#b8233a"), 11);
        canvas.Circle(256, 256, 18, new Tone("#5a2a1f"));
    }

    /// <summary>A toy in one of two uniforms.</summary>
    public static void Soldier(Canvas canvas, int uniform)
    {
        canvas.Circle(0, -40, 15, new Tone("#ffd9b8"));
        canvas.Path("M -13 -48 L -11 -82 L 11 -82 L 13 -48 Z", new Tone("#2a1540"));
        canvas.Path("M -18 -24 L 18 -24 L 22 50 L -22 50 Z", uniform % 2 == 0 ? new Tone("#b8233a") : new Tone("#2f5f9a"));
        canvas.Line("M -14 -6 L 14 -6", Tone.Gold, 5);
    }

    /// <summary>
    /// Draws the gear around its own origin, so x, y and angle move and turn it as a whole. The
    /// teeth reach 1.16 times the radius: a gear of 118 takes up about 137.
    /// </summary>
    public static void Gear(Canvas canvas, double x, double y, double radius, int teeth, Tone tone, double angle) => canvas.At(x, y, 1, () =>
    {
        for (var i = 0; i < teeth; i++)
        {
            // A tooth starts at 0.76 of the radius, under the disc drawn afterwards, so no seam
            // shows. 360.0 keeps the fractions: 14 teeth need steps of 25.7 degrees, which whole
            // numbers would cut to 25.
            canvas.At(0, 0, 1, () => canvas.Box(-radius * 0.13, -radius * 1.16, radius * 0.26, radius * 0.4, 4, tone), 360.0 * i / teeth);
        }

        canvas.Circle(0, 0, radius, tone);
        canvas.Circle(0, 0, radius * 0.42, tone.Dark);
    }, angle);
}
