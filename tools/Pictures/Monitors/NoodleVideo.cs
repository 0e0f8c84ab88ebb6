/*
 * Draws one frame of a loop of four beats, with t from 0 to 1. The cart stays in the middle while
 * houses and lanterns slide left by one spacing, and the steam is drawn last, over the cart.
 */
using Tempolane.Pictures.Scenes;
using static Tempolane.Pictures.Canvas;

namespace Tempolane.Pictures.Monitors;

/// <summary>The noodle cart rolls through its alley, and its steam keeps the beat.</summary>
internal static class NoodleVideo
{
    public static void Draw(Canvas c, double t)
    {
        var beat = Math.Pow(1 - t * 4 % 1, 2);
        c.Fill(c.Fade(new Tone("#071a2e"), new Tone("#1d4a5c")));
        c.Circle(640, 46, 24, new Tone("#ffe9b8"));
        // Painted over the moon, nearly in the colour of the sky, it leaves a crescent.
        c.Circle(629, 41, 22, new Tone("#0a2034"));

        // Houses and lanterns come again after as much as they move by in a loop.
        for (var i = 0; i < 7; i++)
        {
            const int roof = 62;
            // Seven houses are enough: at t = 0 the first is at -10, and at t = 1 the seventh has
            // come to 720, still covering the right edge at 730.
            var x = (i - t) * 146 - 10;
            c.Path($"M {N(x)} 270 V {roof} L {N(x + 58)} {roof - 22} L {N(x + 116)} {roof} V 270 Z", new Tone("#0c2740"));
            c.Box(x + 22, roof + 26, 22, 28, 3, new Tone("#ffcf8a"), opacity: 0.4);
            c.Box(x + 70, roof + 26, 22, 28, 3, new Tone("#ffcf8a"), opacity: 0.25);
        }

        c.Line("M -10 34 Q 365 70 740 34", new Tone("#0a1626"), 3);
        for (var i = 0; i < 7; i++)
        {
            var x = (i - t) * 146 + 60;
            // Follows the sag of the line above, about 15 lower: 66 in the middle and 50 at the
            // sides.
            Shapes.Lantern(c, x, 66 - Math.Pow((x - 365) / 365, 2) * 16, 21 + 2 * beat, new Tone("#ff5a3d"));
        }

        c.Circle(365, 160, 190, c.Glow(new Tone("#ffb347"), new Tone("#ff7a3d"), 0.6 + 0.2 * beat));
        c.Box(0, 246, 730, 24, 0, new Tone("#0a1626"));
        // Puts the point 256, 484 of the cart's own drawing at 365, 246, the top of the street.
        // The scale 0.56 stands in all three arguments and must change in all of them.
        c.At(365 - 256 * 0.56, 246 - 484 * 0.56 + 2 * beat, 0.56, () =>
        {
            NoodleCartJacket.Cart(c, t * 180);
            c.At(0, -9 * beat, 1, () => NoodleCartJacket.Bowl(c, steams: false));
        });
        for (var i = 0; i < 4; i++)
        {
            // The four wisps are a quarter of a rise apart. Each is fully faded when it wraps to
            // the bottom.
            var rise = (t * 2 + i / 4.0) % 1;
            c.Line($"M {N(322 + i * 28)} {N(142 - rise * 60)} q 14 -13 0 -26 t 0 -26", Tone.White, 9 * (1 - rise) + 3, 0.5 * (1 - rise));
        }
    }
}
