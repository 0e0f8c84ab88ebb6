/*
 * Draws a square jacket with three dancers under a curtain, and lends Curtain and Dancer to other
 * scenes. Draw paints from back to front: sky, beams, floor, the two outer dancers, the larger one
 * in the middle, curtain and footlights. Dancer works around her hip, so the caller places and
 * scales her with At.
 */
using static Tempolane.Pictures.Canvas;

namespace Tempolane.Pictures.Scenes;

/// <summary>Three dancers, one leg each in the air.</summary>
internal static class CanCanJacket
{
    private static readonly (Tone Dress, Tone Frill, Tone Hair)[] Dancers =
    [
        (new("#2f8fd0"), new("#bfe8ff"), new("#3a1f2a")), (new("#e0356a"), new("#ffd0de"), new("#d9782f")),
        (new("#8a4fd0"), new("#e4d0ff"), new("#f0c060")), (new("#1fa58a"), new("#c8fff0"), new("#5a2a1f")),
    ];

    public static Canvas Draw()
    {
        var canvas = new Canvas(512, 512);
        canvas.Fill(canvas.Fade(new Tone("#ffcf6a"), new Tone("#f07a3a")));
        for (var i = 0; i < 12; i++)
        {
            // Twelve steps of 30 degrees make a full circle around a point below the edge of the
            // floor, which is painted next and hides the lower beams.
            canvas.At(256, 470, 1, () => canvas.Path("M 0 0 L -44 -620 H 44 Z", new Tone("#ffe9a8"), opacity: 0.35), i * 30 - 90);
        }

        canvas.Path("M 0 420 H 512 V 512 H 0 Z", canvas.Fade(new Tone("#8a3a24"), new Tone("#4a1a1f")));
        canvas.At(96, 336, 1.05, () => Dancer(canvas, 0, 0.92));
        canvas.At(416, 336, 1.05, () => Dancer(canvas, 2, 0.92));
        canvas.At(256, 330, 1.4, () => Dancer(canvas, 1, 1));
        Curtain(canvas, 512, 92);
        for (var i = 0; i < 7; i++)
        {
            canvas.Circle(40 + i * 72, 500, 40, canvas.Glow(new Tone("#fff3c0"), new Tone("#ffcf6a"), 0.9));
            canvas.Path($"M {18 + i * 72} 512 a 22 22 0 0 1 44 0 Z", new Tone("#5a1f2a"));
        }

        return canvas;
    }

    public static void Curtain(Canvas c, double width, double drop)
    {
        var red = new Tone("#b0162f");
        // The drop is also the width of one swag: 512 / 92 needs six, and the last hangs over the
        // right edge. It must be above 0, or the loop never ends. The lowest point is halfway
        // between 0.42 and 1.05, so 0.735 of the drop, or 68 units here.
        for (var i = 0; i * drop < width; i++)
        {
            c.Path($"M {N(i * drop)} 0 H {N((i + 1) * drop)} V {N(drop * 0.42)} Q {N((i + 0.5) * drop)} {N(drop * 1.05)} {N(i * drop)} {N(drop * 0.42)} Z", c.Fade(red.Dark, red));
            c.Line($"M {N(i * drop)} {N(drop * 0.42)} Q {N((i + 0.5) * drop)} {N(drop * 1.05)} {N((i + 1) * drop)} {N(drop * 0.42)}", Tone.Gold, drop * 0.07);
        }
    }

    /// <summary>Her hip is at the origin; the leg is down at 0 and beside her ear at 1.</summary>
    public static void Dancer(Canvas c, int who, double kick)
    {
        // Numbers from 4 on start over with the first dress; a negative one throws.
        var (dress, frill, hair) = Dancers[who % Dancers.Length];
        var (skin, stocking, shoe) = (new Tone("#ffd9b8"), new Tone("#2a1a3a"), new Tone("#ff3a4a"));
        c.Line("M -6 10 L -9 96", stocking, 15);
        c.Path("M -20 92 h 16 l 4 14 h -26 Z", shoe);

        // The skirt is thrown up on both sides: three rows of frills, the lightest inside.
        for (var row = 0; row < 3; row++)
        {
            for (var i = 0; i <= 10; i++)
            {
                // Eleven circles per row run from just above the hip on one side, below it, to
                // just above it on the other. The outer row comes first, so the lighter ones lie
                // on top.
                var angle = Math.PI * (-0.12 + 1.24 * i / 10);
                var far = 66 - row * 17;
                c.Circle(Math.Cos(angle) * far, 10 + Math.Sin(angle) * far * 0.72, 17 - row * 2, row == 0 ? dress : row == 1 ? frill : Tone.White);
            }
        }

        c.Path("M -17 8 L -22 -52 Q 0 -62 22 -52 L 17 8 Z", dress);
        c.Line("M -20 -46 L -60 -20 M 20 -46 L 58 -16", skin, 10);
        c.Circle(0, -80, 21, skin);
        c.Path("M -23 -78 Q -26 -108 0 -108 Q 26 -108 23 -78 Q 8 -98 -23 -78 Z", hair);
        c.Circle(0, -112, 10, hair);
        c.Line("M -9 -80 v 3 M 9 -80 v 3", Tone.Ink, 5);
        c.Path("M -8 -70 Q 0 -58 8 -70 Z", new Tone("#c0203a"));

        // In radians above the horizontal, with minus for y as it grows downwards. At 0 the foot
        // is at about (70, 84), at 1 at (30, -92), beside the head at y -80.
        var turn = -0.9 + 2.25 * kick;
        var (x, y) = (8 + Math.Cos(turn) * 100, 6 - Math.Sin(turn) * 100);
        c.Line($"M 8 6 L {N(x)} {N(y)}", stocking, 17);
        c.Line($"M {N(8 + Math.Cos(turn) * 42)} {N(6 - Math.Sin(turn) * 42)} L {N(8 + Math.Cos(turn) * 50)} {N(6 - Math.Sin(turn) * 50)}", shoe, 19);
        // The shoe is drawn for a leg that points straight down: there turn is -90 degrees and the
        // angle 360, so no rotation.
        c.At(x, y, 1, () => c.Path("M -9 -8 L 9 -8 L 12 14 L 30 18 L 30 26 L -9 24 Z", shoe), 270 - turn * 180 / Math.PI);
    }
}
