/*
 * Draws the same winter scene in two ways: Jacket is the still cover, 512 by 512, and Play is one
 * frame of a loop, laid out for 730 by 270, with t running from 0 to 1. Both paint sky and houses
 * first and snow last, and call the same helpers with their own sizes and positions. Nothing is
 * kept between frames: the movement is worked out from t alone.
 */
using static Tempolane.Pictures.Canvas;

namespace Tempolane.Pictures.Scenes;

/// <summary>A music box in a snowed-in square. A swallow dances on it, and the windows around light up.</summary>
internal static class MusicBox
{
    private static readonly Tone Lacquer = new("#c92f4b"), Brass = new("#f2b84b"), Ice = new("#dff1ff"), Window = new("#ffd479");

    public static Canvas Jacket()
    {
        var canvas = new Canvas(512, 512);
        canvas.Fill(canvas.Fade(new Tone("#0d1440"), new Tone("#4a6fd0")));
        // Houses numbers the windows from three times the house, so 3n + 1 is the second window of
        // each house, the only dark one.
        Houses(canvas, 512, 330, 1, i => i % 3 != 1);
        canvas.Circle(256, 236, 230, canvas.Glow(new Tone("#fff3cf"), new Tone("#8fb4ff"), 0.8));
        canvas.Path("M 0 420 C 90 384 170 424 256 404 C 350 384 430 424 512 398 V 512 H 0 Z", Ice);
        canvas.At(256, 352, 1.25, () => Box(canvas, 14));
        canvas.At(256, 176, 1.5, () => Swallow(canvas, 0.7), -12);
        Snow(canvas, 512, 512, 46, 0);
        return canvas;
    }

    /// <summary>The box plays for four beats; each of them lights another row of windows.</summary>
    public static void Play(Canvas c, double t)
    {
        var beat = (int)(t * 4);
        // Jumps to 1 on each beat and falls off towards 0: at t = 0.125, half way through the
        // first beat, it is 0.25.
        var pulse = Math.Pow(1 - t * 4 % 1, 2);
        c.Fill(c.Fade(new Tone("#0d1440"), new Tone("#4a6fd0")));
        // A house has four numbers in a row, so just one of its windows is dark, and which one
        // changes with the beat. At t = 1 the beat is 4, which gives the same windows as 0.
        Houses(c, 730, 196, 0.8, i => (i + beat) % 4 != 0);
        c.Path("M 0 226 C 150 204 260 232 365 218 C 480 204 600 232 730 212 V 270 H 0 Z", Ice);
        c.Circle(365, 120, 120 + 26 * pulse, c.Glow(new Tone("#fff3cf"), new Tone("#8fb4ff"), 0.75));
        c.At(365, 196, 0.78, () => Box(c, t * 90));
        for (var i = 0; i < 2; i++)
        {
            var side = i == 0 ? -1 : 1;
            // A full turn of sine and cosine brings both birds back to their places when the loop
            // ends. Adding i, one radian, keeps their wings out of step, and the flip makes the
            // right one face the box.
            c.At(365 + side * (220 + 46 * Math.Sin(t * Math.Tau)), 96 + 16 * Math.Cos(t * Math.Tau), 0.6, () => Swallow(c, Math.Abs(Math.Sin(t * 4 * Math.PI + i))), 10 * side, flip: i == 1);
        }

        c.At(365, 84 - 10 * pulse, 0.85, () => Swallow(c, 0.3 + 0.7 * pulse), -12);
        Snow(c, 730, 270, 60, t);
    }

    /// <param name="c">The canvas.</param>
    /// <param name="turned">How far the cylinder has turned, in degrees.</param>
    public static void Box(Canvas c, double turned)
    {
        c.Path("M -104 -14 C -104 -92 104 -92 104 -14 Z", c.Fade(new Tone("#8c1f3a"), Lacquer), new Tone("#5a1230"), 6);
        c.Path("M -82 -16 C -82 -74 82 -74 82 -16 Z", c.Fade(Window, new Tone("#ff9f6b")), opacity: 0.9);
        c.Box(-92, -34, 184, 30, 15, c.Fade(new Tone("#ffe7a6"), Brass), new Tone("#a8702a"), 3);
        for (var row = 0; row < 3; row++)
        {
            for (var pin = 0; pin < 12; pin++)
            {
                // The cosine shows the turning pin from the side. It moves 12 each way from the
                // middle line at -19, which with its own 2.6 stays inside the cylinder's half
                // height of 15.
                var height = Math.Cos((turned + row * 60 + pin * 47) * Math.PI / 180);
                c.Circle(-80 + pin * 14.5, -19 + 12 * height, 2.6, new Tone("#8a5420"));
            }
        }

        c.Box(-112, -10, 224, 88, 12, c.Fade(Lacquer, new Tone("#8c1f3a")), new Tone("#5a1230"), 6);
        for (var i = -3; i <= 3; i++)
        {
            c.At(i * 28, 34, 1, () =>
            {
                c.Path("M 0 -18 L 12 0 L 0 18 L -12 0 Z", i % 2 == 0 ? Tone.White : Window);
                c.Circle(0, 0, 4, Lacquer);
            });
        }

        c.Line("M -96 8 H 96 M -96 62 H 96", Brass, 4);
        c.At(116, 34, 1, () =>
        {
            c.Line("M 0 0 H 18 V -26", Brass, 7);
            c.Circle(18, -30, 8, Lacquer);
        }, turned);
    }

    /// <summary>Her wings go up from 0 to 1.</summary>
    public static void Swallow(Canvas c, double up)
    {
        var back = new Tone("#232a6e");
        c.Path("M -34 8 L -96 -8 L -58 12 L -98 34 L -30 20 Z", back);
        // The far wing goes before the body and the near one after it. Going from 0 to 1, up lifts
        // this tip from -34 to -96.
        c.Path($"M 4 0 C -14 {N(-30 - 46 * up)} -44 {N(-44 - 60 * up)} -76 {N(-34 - 62 * up)} C -46 {N(-18 - 26 * up)} -30 2 -14 12 Z", new Tone("#39439a"));
        c.Path("M -36 6 C -20 -14 24 -20 48 -4 C 62 -4 66 2 76 6 C 62 10 56 14 48 16 C 20 30 -18 26 -36 6 Z", back);
        c.Path("M -22 14 C 0 26 28 24 48 14 C 30 10 0 8 -22 14 Z", Tone.White);
        c.Path("M 40 12 C 46 18 58 14 60 8 L 48 4 Z", new Tone("#ff7a5a"));
        c.Path($"M 16 0 C 10 {N(-36 - 40 * up)} -8 {N(-62 - 56 * up)} -34 {N(-70 - 62 * up)} C -18 {N(-34 - 30 * up)} -12 -4 -4 10 Z", new Tone("#4a56b8"));
        c.Circle(52, 1, 3.4, Tone.White);
    }

    private static void Houses(Canvas c, double width, double ground, double size, Func<int, bool> isLit)
    {
        for (var i = 0; i * 86 * size < width; i++)
        {
            var height = (120 + 54 * Math.Abs(Math.Sin(i * 1.9 + 0.6))) * size;
            var (x, wall) = (i * 86 * size - 8, new Tone(i % 2 == 0 ? "#1b2158" : "#232a6a"));
            // The wall goes 120 below the ground line, so the snow painted over it can dip without
            // showing its foot.
            c.Box(x, ground - height, 80 * size, height + 120, 0, wall);
            c.Path($"M {N(x - 8 * size)} {N(ground - height + 4)} l {N(48 * size)} {N(-48 * size)} l {N(48 * size)} {N(48 * size)} Z", Ice);
            for (var window = 0; window < 4; window++)
            {
                var lit = isLit(i * 3 + window);
                // Whole division puts windows 0 and 1 in the upper row and 2 and 3 in the lower.
                c.Box(x + (14 + window % 2 * 32) * size, ground - height + (22 + window / 2 * 46) * size, 20 * size, 30 * size, 9 * size, lit ? Window : new Tone("#11163f"));
            }
        }
    }

    /// <summary>Every flake falls once through the picture in the time of the loop.</summary>
    public static void Snow(Canvas c, double width, double height, int flakes, double t)
    {
        // Starting from the same seed in each call gives a flake the same place and size in every
        // frame, so only t moves it.
        var random = new Random(7);
        for (var i = 0; i < flakes; i++)
        {
            var (x, y, size) = (random.NextDouble(), random.NextDouble(), random.NextDouble());
            // The remainder sends a flake back to the top: one at 0.8 is at 0.1 of the height when
            // t is 0.3, and t = 1 matches t = 0.
            c.Circle(x * width + 9 * Math.Sin((t + y) * Math.Tau), (y + t) % 1 * height, 1.6 + 3.4 * size, Tone.White, opacity: 0.5 + size * 0.45);
        }
    }
}
