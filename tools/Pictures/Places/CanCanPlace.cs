/*
 * Paints the pieces of one place: a wide skyline, four separate objects and a floor tile, bundled
 * by Art for whoever builds the scene. Skyline works from back to front, while Theatre, Cafe,
 * TwinLamp and Fan are laid out around x 192, the first three standing on y 384. Front draws the
 * theatre from its own foot, so Skyline can show it small and Theatre large, and Bulbs strings
 * lights for several of them. Nothing is kept between calls except the fixed colours.
 */
using static Tempolane.Pictures.Places.PlaceParts;

namespace Tempolane.Pictures.Places;

/// <summary>A boulevard under a raised curtain: tall slate roofs, a theatre full of bulbs, and a red windmill.</summary>
internal static class CanCanPlace
{
    private static readonly Tone Wall = new("#a8603c"), Slate = new("#4a2444"), Velvet = new("#8e142c"), Gold = new("#ffc860"), Rose = new("#ff7a94"), Dark = new("#3a1028");

    public static PlaceArt Art => new("CanCan", Skyline, [Theatre, Cafe, TwinLamp, Fan], Floor);

    /// <summary>
    /// Spaces the lamps evenly along a straight line with one on each end. Fifteen bulbs from -160
    /// to 160 stand 320 / 14, about 22.9, apart.
    /// </summary>
    private static void Bulbs(PlaceBrush brush, double fromX, double fromY, double toX, double toY, int count, double size)
    {
        for (var i = 0; i < count; i++)
        {
            // A single bulb sits at the start point; without this case 0 / 0.0 would give it no
            // valid position. The 1.0 keeps the division from rounding down to 0.
            var t = count == 1 ? 0 : i / (count - 1.0);
            brush.LampBall(fromX + (toX - fromX) * t, fromY + (toY - fromY) * t, size, Gold, 0.4, size * 3.4);
        }
    }

    /// <summary>
    /// The origin is the middle of the mill's foot, so the caller places and scales it by its
    /// ground point.
    /// </summary>
    private static void Mill(PlaceBrush brush)
    {
        brush.Solid("M -46 0 L -30 -112 H 30 L 46 0 Z", new("#b02838"), Dark);
        brush.Solid("M -36 -110 Q 0 -160 36 -110 Z", Slate);
        brush.Windows(-20, -90, 2, 3, 24, 28, 14, 17, Gold, 1);
        for (var i = 0; i < 4; i++)
        {
            brush.At(0, -118, 1, () =>
            {
                brush.Line("M 0 0 V -108", new("#e0b090"), 4);
                brush.Line("M 4 -30 H 22 V -104 H 4 M 4 -54 H 22 M 4 -79 H 22", new("#e0b090"), 3);
                // The offset of 24 degrees tilts the sails out of an upright cross. They come last
                // and so pass in front of the cap and windows.
                Bulbs(brush, 0, -24, 0, -106, 7, 3.4);
            }, i * 90 + 24);
        }
    }

    private static void Skyline(PlaceBrush brush)
    {
        Town(brush, Roof.Mansard, new("#c0704a"), new("#7a3a50"), Gold, 64, 108, 110);
        brush.Line("M 196 288 Q 236 180 246 40 M 296 288 Q 256 180 246 40 M 206 244 H 286 M 222 184 H 270 M 214 214 L 278 244 M 278 214 L 214 244", new("#8a4248"), 8);
        // Both ends are the same point because only one lamp is wanted, on the tip of the lattice
        // tower.
        Bulbs(brush, 246, 44, 246, 44, 1, 6);
        brush.At(1500, 290, 1.1, () => Mill(brush));
        brush.At(900, 288, 0.66, () => Front(brush));
        // The nearer row is mixed towards Dark, which sets it off from the town behind, and covers
        // the feet of the mill and theatre.
        Town(brush, Roof.Mansard, Wall.Mix(Dark, 0.35), Slate, Gold, 22, 46, 104);

        // The curtain is up: its hem frames the sky.
        for (var i = 0; i < 12; i++)
        {
            // Twelve folds of 160 span 1920 units. The control point at 92 pulls the hem down to y
            // 57, halfway between 22 and 92.
            brush.Solid($"M {i * 160} 0 H {i * 160 + 160} V 22 Q {i * 160 + 80} 92 {i * 160} 22 Z", Velvet, Dark.Mix(Velvet, 0.5));
            brush.LampLine($"M {i * 160} 22 Q {i * 160 + 80} 92 {i * 160 + 160} 22", Gold, 5, 0.5);
            brush.Seam($"M {i * 160 + 40} 0 Q {i * 160 + 52} 30 {i * 160 + 56} 46 M {i * 160 + 120} 0 Q {i * 160 + 108} 30 {i * 160 + 104} 46", Dark, 4, 0.5);
        }
    }

    /// <summary>The front of the theatre, about 380 wide.</summary>
    private static void Front(PlaceBrush brush)
    {
        brush.Solid("M -150 0 V -190 H 150 V 0 Z", Wall, Dark);
        brush.Solid("M -166 -190 H 166 L 140 -214 Q 0 -330 -140 -214 Z", Slate);
        brush.Lamp("M -52 -208 Q 0 -286 52 -208 Z", Rose, 0.34);
        for (var i = 0; i < 5; i++)
        {
            brush.Box(-146 + i * 66, -186, 14, 186, new("#d09068"));
            // Five pillars leave four gaps. The first pillar ends at -132, its window runs from
            // -126 to -86 and the next pillar begins at -80, so 6 units stay free on both sides.
            if (i < 4)
            {
                brush.Lamp($"M {-126 + i * 66} -92 v -56 a 20 20 0 0 1 40 0 v 56 Z", Gold, 0.28);
            }
        }

        brush.Solid("M -170 -84 H 170 L 156 -46 H -156 Z", Velvet);
        Bulbs(brush, -160, -78, 160, -78, 15, 5.5);
        Bulbs(brush, -150, -52, 150, -52, 14, 5.5);
        brush.Lamp("M -110 0 v -42 h 64 v 42 Z M -32 0 v -42 h 64 v 42 Z M 46 0 v -42 h 64 v 42 Z", Gold, 0.3);
        Bulbs(brush, -140, -216, 0, -276, 8, 5);
        Bulbs(brush, 0, -276, 140, -216, 8, 5);
    }

    private static void Theatre(PlaceBrush brush) => brush.At(192, 384, 1.1, () => Front(brush));

    private static void Cafe(PlaceBrush brush)
    {
        House(brush, 192, 384, 230, 240, Roof.Mansard, Wall, Slate, Gold, 46, 1);
        brush.Lamp("M 92 304 H 292 V 384 H 92 Z", Gold, 0.3);
        for (var i = 0; i < 6; i++)
        {
            // Stripes are 44 wide at the hem and 38 at the top, and both steps match the loop's,
            // so neighbours share an edge while the awning flares out.
            brush.Solid($"M {62 + i * 44} 312 L {80 + i * 38} 262 h 38 L {106 + i * 44} 312 Q {84 + i * 44} 328 {62 + i * 44} 312 Z", i % 2 == 0 ? Velvet : new("#d8a890"));
        }
    }

    private static void TwinLamp(PlaceBrush brush)
    {
        brush.Solid("M 160 384 L 184 340 V 90 H 200 V 340 L 224 384 Z", Dark.Light);
        brush.Line("M 192 190 C 130 200 118 170 124 142 M 192 190 C 254 200 266 170 260 142", Dark.Light, 9);
        foreach (var (x, y) in new[] { (124, 112), (260, 112), (192, 66) })
        {
            // The added 30 brings the side lamps to y 142, where the curved arms end; the small
            // box then covers the joint.
            Tulip(brush, x, y + 30, 32, new("#ffe0a0"));
            brush.Box(x - 17, y + 26, 34, 9, Gold.Dark, 3);
        }
    }

    private static void Fan(PlaceBrush brush)
    {
        for (var i = -4; i <= 4; i++)
        {
            // Nine folds open from -50.4 to 50.4 degrees around (192, 300). The colour test reads
            // i inside the lambda, so At must run it at once.
            brush.At(192, 300, 1, () => brush.Solid("M 0 0 L -24 -208 Q 0 -236 24 -208 Z", i % 2 == 0 ? new("#ffd890") : new("#f08a6a")), i * 12.6);
        }

        brush.Ball(192, 300, 17, Velvet);
    }

    private static void Floor(Canvas canvas)
    {
        canvas.Fill(new Tone("#4a1a26"));
        for (var i = 0; i < 8; i++)
        {
            // Diamonds 128 wide and 64 high stand in two columns and four rows, filling 256 by 256
            // and touching at their tips, so copies laid side by side join up.
            canvas.Path($"M {i % 2 * 128} {i / 2 * 64 + 32} l 64 -32 l 64 32 l -64 32 Z", new Tone("#4a1a26").Mix(Gold, 0.26));
        }
    }
}
