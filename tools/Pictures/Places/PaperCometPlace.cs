/*
 * Draws a landscape of folded paper as a strip of horizon, four cells and a ground tile for
 * PlaceArt. The folds are made by splitting a shape along its crease and giving the two sides
 * different tones. Peak and Puff carry the horizon, and Puff also hides the feet of the castle and
 * fills the ground under the crane. Clouds are laid over what stands behind them, so they have to
 * be drawn later.
 */
using static Tempolane.Pictures.Places.PlaceParts;

namespace Tempolane.Pictures.Places;

/// <summary>A night folded from paper: creased peaks, cut-out clouds, stars on threads, and a plane that leaves a golden trail.</summary>
internal static class PaperCometPlace
{
    private static readonly Tone Light = new("#8e86d8"), Shade = new("#5a4ea6"), Deep = new("#342a78"), Gold = new("#ffcf6e"), White = new("#e6e2ff");

    public static PlaceArt Art => new("PaperComet", Skyline, [Castle, Crane, Star, Comet], Floor);

    private static void Skyline(PlaceBrush brush)
    {
        for (var i = 0; i < 15; i++)
        {
            // The y is a whole number and may be 120, while the size is a fraction below 15, since
            // the literals choose different overloads. The glow reaches at most 45 to the side, so
            // it stays between 15 and 1897 and is not cut where the ends of the strip meet.
            var (x, y, size) = (60 + i * 128.0, brush.Next(30, 120), brush.Next(8.0, 15));
            brush.Line($"M {x} 0 V {y}", Deep, 1.4);
            brush.Lamp(Shapes.StarPath(x, y + size, size), Gold, 0.3);
            brush.Glow(x, y + size, size * 3, Gold, 0.4);
        }

        foreach (var (x, height, width) in new[] { (150, 120, 190), (380, 170, 230), (640, 110, 180), (1180, 130, 200), (1440, 190, 250), (1700, 125, 200) })
        {
            Peak(brush, x, height, width);
        }

        foreach (var (x, foot, width, tone) in new[] { (260.0, 262, 300, Deep.Mix(Shade, 0.5)), (760, 250, 340, Deep.Mix(Shade, 0.6)), (1060, 268, 280, Deep.Mix(Shade, 0.4)), (1600, 258, 330, Deep.Mix(Shade, 0.55)) })
        {
            Puff(brush, x, foot, width, tone);
        }

        foreach (var (x, width) in new[] { (120, 260), (470, 330), (900, 300), (1290, 340), (1780, 270) })
        {
            Puff(brush, x, 290, width, Deep);
        }
    }

    private static void Peak(PlaceBrush brush, double x, double height, double width)
    {
        brush.Solid($"M {x - width / 2} 288 L {x} {288 - height} L {x + width * 0.16} 288 Z", Light.Mix(Deep, 0.35));
        // The dark side begins at 0.12 of the width while the light one runs on to 0.16, so they
        // overlap and leave no gap along the crease.
        brush.Solid($"M {x} {288 - height} L {x + width / 2} 288 H {x + width * 0.12} Z", Shade.Mix(Deep, 0.45));
        // The corners of the snow lie on the slopes: at 0.74 of the height the edge is 0.26 * 0.5
        // = 0.13 of the width from the middle. Change one number and the other must follow.
        brush.Solid($"M {x - width * 0.13} {288 - height * 0.74} L {x} {288 - height} L {x + width * 0.13} {288 - height * 0.74} L {x + width * 0.05} {288 - height * 0.66} L {x - width * 0.03} {288 - height * 0.76} Z", White.Mix(Deep, 0.25));
    }

    /// <summary>Two sheets of paper, the front one a little lower.</summary>
    private static void Puff(PlaceBrush brush, double x, double foot, double width, Tone tone)
    {
        // The outline goes first, so the back sheet covers its inner half and a rim of 1.5
        // remains, which is all that shines here. The front sheet ends 8 + 0.45 of the width to
        // the right, which stays inside the back sheet for widths above 160; the smallest used is
        // 260.
        brush.LampLine(Cloud(x, foot, width), new("#b8a8ff"), 3, 0.45);
        brush.Solid(Cloud(x, foot, width), tone.Light.Mix(tone, 0.5));
        brush.Solid(Cloud(x + 8, foot + 8, width * 0.9), tone);
    }

    private static void Castle(PlaceBrush brush)
    {
        // The tall tower is last because it stands in front. The values are whole numbers, so
        // width / 2 drops a half; even widths keep the towers symmetrical.
        foreach (var (x, width, height) in new[] { (110, 70, 150), (274, 70, 170), (192, 96, 224) })
        {
            brush.Solid($"M {x - width / 2} 384 V {384 - height} H {x} V 384 Z", Light.Mix(Deep, 0.25));
            brush.Solid($"M {x} 384 V {384 - height} H {x + width / 2} V 384 Z", Shade.Mix(Deep, 0.3));
            brush.Solid($"M {x - width * 0.62} {386 - height} L {x} {384 - height - width * 1.1} V {386 - height} Z", White.Mix(Deep, 0.2));
            brush.Solid($"M {x} {384 - height - width * 1.1} L {x + width * 0.62} {386 - height} H {x} Z", Light.Mix(Deep, 0.3));
            brush.Lamp($"M {x - 9} {430 - height} v -14 a 9 9 0 0 1 18 0 v 14 z M {x - 9} {482 - height} v -14 a 9 9 0 0 1 18 0 v 14 z", Gold);
        }

        Puff(brush, 192, 388, 330, Deep);
    }

    private static void Crane(PlaceBrush brush)
    {
        brush.Line("M 192 0 V 190", Deep, 2.5);
        brush.Solid("M 192 190 L 40 84 L 150 250 Z", White.Mix(Deep, 0.12));
        brush.Solid("M 192 190 L 340 70 L 236 250 Z", Light);
        brush.Solid("M 192 190 L 150 250 L 192 300 L 236 250 Z", Shade.Light);
        brush.Solid("M 150 250 L 56 226 L 34 248 L 74 242 L 192 300 Z", Light.Mix(Deep, 0.15));
        brush.Solid("M 236 250 L 352 196 L 192 300 Z", White.Mix(Deep, 0.3));
        Puff(brush, 192, 388, 260, Deep);
    }

    private static void Star(PlaceBrush brush)
    {
        brush.Box(187, 170, 10, 214, Light);
        brush.Glow(192, 128, 190, Gold, 0.55);
        brush.Lamp(Shapes.StarPath(192, 128, 74, 5, 0.5), Gold, 0.4);
        for (var i = 0; i < 5; i++)
        {
            // Five turns of 72 degrees make the full circle. A Seam is left out of the light pass,
            // so the lit star has no dark creases.
            brush.At(192, 128, 1, () => brush.Seam("M 0 0 V -70", new("#a86a3a"), 3, 0.6), i * 72);
        }
    }

    /// <summary>
    /// The trail is Solid like the plane, so its gold is paint and nothing here shines when the
    /// lights come up.
    /// </summary>
    private static void Comet(PlaceBrush brush)
    {
        brush.Solid("M 20 342 L 214 146 L 262 190 Z", new("#c89048"));
        brush.Solid("M 44 330 L 222 156 L 244 178 Z", Gold);
        brush.Solid("M 352 40 L 168 108 L 232 150 Z", White);
        brush.Solid("M 352 40 L 232 150 L 258 214 Z", new("#a79ae0"));
        brush.Solid("M 352 40 L 258 214 L 300 170 Z", White);
    }

    private static void Floor(Canvas canvas) => PlaceParts.Floor(canvas, new("#211a58"), 15, 3, (_, _, pick) =>
        canvas.Path(Cloud(0, 0, 60 + pick * 70), new Tone("#211a58").Mix(Shade, 0.25 + pick * 0.3), Light, 1.5, 0.6));
}
