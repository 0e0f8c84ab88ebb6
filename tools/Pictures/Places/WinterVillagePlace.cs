/*
 * Makes a snowbound village from a skyline, four props and a floor that Art gives to PlaceArt.
 * Skyline starts with Aurora, then sets mountains, hills, firs, houses and Belfry in front of it,
 * and ends with a low bank of snow over their feet. The props repeat that habit, closing with snow
 * where it should lie on top. Aurora draws nothing unless brush.IsLight is true, and the firs take
 * random numbers from the brush in a fixed order.
 */
using static Tempolane.Pictures.Places.PlaceParts;

namespace Tempolane.Pictures.Places;

/// <summary>A village under deep snow: steep white roofs, a belfry with an onion dome, firs, and northern lights.</summary>
internal static class WinterVillagePlace
{
    private static readonly Tone Snow = new("#a8c4f0"), Wall = new("#34487e"), Green = new("#1c4a68"), Lamp = new("#ffd080"), Red = new("#a02c48");

    public static PlaceArt Art => new("WinterVillage", Skyline, [Cottage, FirTree, SnowLamp, b => Moon(b, new("#eef4ff"), new("#b0c8f0"))], Floor);

    private static void Belfry(PlaceBrush brush, double x, double foot, double size) => brush.At(x, foot, size, () =>
    {
        House(brush, 0, 0, 120, 58, Roof.Steep, Wall.Light, Snow, Lamp, 24, 1);
        brush.Solid("M -24 0 V -146 H 24 V 0 Z", Wall.Light, Wall);
        // The arch is 26 wide, twice its radius of 13, so the top is a true half circle. The bell
        // follows so that it stands out against the lit opening.
        brush.Lamp("M -13 -104 v -18 a 13 13 0 0 1 26 0 v 18 Z", Lamp, 0.4);
        brush.Solid("M -6 -104 q 0 -15 6 -15 q 6 0 6 15 Z", Red);
        brush.Box(-30, -152, 60, 9, Snow, 4);
        brush.Solid("M -22 -150 C -48 -176 -22 -200 0 -226 C 22 -200 48 -176 22 -150 Z", Red);
        // The snow on the dome ends at the same tip, 0, -226, and keeps to the left side, so it
        // has to be redrawn with the dome.
        brush.Mark("M -20 -168 C -34 -184 -12 -204 0 -226 C 6 -206 -8 -186 -8 -168 Z", Snow, 0.8);
        brush.Line("M 0 -224 V -250 M -8 -241 H 8", Lamp.Dark, 4);
    });

    private static void Aurora(PlaceBrush brush)
    {
        Tone[] tones = [new("#4af0b8"), new("#5ac8ff"), new("#a88aff")];
        for (var i = 0; i < 64 && brush.IsLight; i++)
        {
            // Over 64 strips way makes one full turn, and the sines use whole multiples of it, so
            // the outline at the right edge joins up with the left.
            var (x, way) = (i * 30.0, i * Math.Tau / 64);
            var (top, foot) = (16 + 20 * Math.Sin(way * 3), 126 + 26 * Math.Sin(way * 2 + 1) + 9 * Math.Sin(way * 9));
            brush.Glow(x, foot, 54, tones[0], 0.16);
            // Strips are 31 wide at a step of 30, and the overlap of 1 hides the seams. The tone
            // changes every eight strips, so strip 8 takes the second and strip 24 the first
            // again.
            brush.At(0, 0, 1, () => brush.Lamp($"M {x} {top} h 31 V {foot} h -31 Z", tones[i / 8 % 3].Mix(new("#000000"), 0.86 + 0.04 * Math.Sin(i * 1.7)), 0));
        }
    }

    private static void Skyline(PlaceBrush brush)
    {
        Aurora(brush);
        foreach (var (x, height, width) in new[] { (190, 150, 420), (560, 116, 360), (1250, 160, 440), (1660, 124, 400) })
        {
            brush.Solid($"M {x - width / 2} 288 L {x} {288 - height} L {x + width / 2} 288 Z", new("#4a66a8"));
            // The cap's corners lie on the slopes: at 0.68 of the height half the width left is
            // 0.5 * 0.32 = 0.16. For 150 by 420 they are 67.2 either side at y 186.
            brush.Solid($"M {x - width * 0.16} {288 - height * 0.68} L {x} {288 - height} L {x + width * 0.16} {288 - height * 0.68} L {x + width * 0.07} {288 - height * 0.73} L {x} {288 - height * 0.63} L {x - width * 0.07} {288 - height * 0.75} Z", Snow);
        }

        Hills(brush, new("#6a8ac8"), new("#8aa8e0"), 34, 18, 5);
        for (var i = 0; i < 26; i++)
        {
            // Each fir takes two random values, position and then height; another draw in between
            // would change all the firs after it.
            Fir(brush, 20 + i * 74 + brush.Next(-16.0, 16), 276, brush.Next(40.0, 84), Green.Mix(new("#4a66a8"), 0.3), Snow);
        }

        for (var i = 0; i < 17; i++)
        {
            // Heights run from 32 to 53 without chance: house 1 gets 32 + 37 % 22 = 47 and house 2
            // gets 32 + 74 % 22 = 40.
            House(brush, 60 + i * 113, 286, 78, 32 + i * 37 % 22, Roof.Steep, Wall, Snow, Lamp, 18, 1);
        }

        Belfry(brush, 930, 290, 1);
        Hills(brush, new("#9ab8ec"), new("#7a98d0"), 6, 9, 2);
    }

    private static void Cottage(PlaceBrush brush)
    {
        // The chimney goes before the house so that the roof can cover its lower end.
        brush.Box(248, 96, 30, 90, Wall.Light);
        brush.Box(242, 88, 42, 16, Snow, 7);
        House(brush, 192, 384, 220, 118, Roof.Steep, Wall, Snow, Lamp, 46, 1);
        brush.Solid("M 150 384 V 330 a 22 22 0 0 1 44 0 V 384 Z", Red);
        Garland(brush, 84, 268, 300, 268, 9, 9, 6, Green, Lamp, new("#ff8a9a"), new("#8affd0"));
        // The drift is last, as it buries the foot of the wall and the door.
        brush.Solid("M 20 384 Q 100 358 192 374 Q 300 356 364 384 Z", Snow);
    }

    private static void FirTree(PlaceBrush brush)
    {
        Fir(brush, 192, 384, 356, Green, Snow);
        Tone[] tones = [Lamp, new("#ff8a9a"), new("#8affd0")];
        for (var i = 0; i < 14; i++)
        {
            // Lamps climb 18 at a time while their swing shrinks from 92 to 20.5, following the
            // tree's taper. The angle is in radians: lamp 2 has sin 4.8, about -1, times 81, so it
            // hangs near 111, 294.
            brush.LampBall(192 + Math.Sin(i * 2.4) * (92 - i * 5.5), 330 - i * 18, 7, tones[i % 3], 0.3, 34);
        }
    }

    private static void SnowLamp(PlaceBrush brush)
    {
        brush.Box(185, 150, 14, 234, Wall.Light);
        brush.Glow(192, 112, 150, Lamp, 0.65);
        brush.Lamp("M 162 152 L 154 84 H 230 L 222 152 Z", Lamp, 0.42);
        // The frame repeats the corners of the glass, so the two paths must change together.
        brush.Line("M 162 152 L 154 84 M 222 152 L 230 84 M 158 152 H 226", Wall.Light, 6);
        brush.Solid("M 138 86 Q 192 16 246 86 Q 220 96 192 88 Q 160 98 138 86 Z", Snow);
        brush.Solid("M 140 384 Q 192 346 244 384 Z", Snow);
    }

    /// <summary>
    /// Each mound goes out along a raised curve and back along a lower one by the same length, 48
    /// to 100 as pick grows, so it ends where it began. Values of pick below 0.3 give darker
    /// patches.
    /// </summary>
    private static void Floor(Canvas canvas) => PlaceParts.Floor(canvas, new("#3a5290"), 26, 5, (_, _, pick) =>
        canvas.Path($"M 0 0 q {24 + pick * 26:0} -17 {48 + pick * 52:0} 0 q {-24 - pick * 26:0} 9 {-48 - pick * 52:0} 0 Z", new Tone("#3a5290").Mix(pick < 0.3 ? Wall : Snow, 0.26)));
}
