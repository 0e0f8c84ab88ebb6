/*
 * Paints a lantern festival as a skyline, four objects and a floor tile, gathered by Art. Skyline
 * builds up from the sky to the nearest roofs, placing Gate in the middle distance. Houses,
 * garlands, lanterns and the moon come from the shared PlaceParts helpers, so this code mostly
 * chooses positions, colours and order. Some sky details depend on whether the brush is painting
 * light, while the random numbers are taken either way.
 */
using static Tempolane.Pictures.Places.PlaceParts;

namespace Tempolane.Pictures.Places;

/// <summary>A festival on the hill: tiled roofs, a great gate, and lanterns that rise into the dusk.</summary>
internal static class FirstLanternPlace
{
    private static readonly Tone Red = new("#a8362e"), Wood = new("#4a1c30"), Tiles = new("#2c1238"), Lamp = new("#ffb45e"), Paper = new("#ff7a45");

    public static PlaceArt Art => new("FirstLantern", Skyline, [TeaHouse, Stall, Post, b => Moon(b, new("#ffdfa6"), new("#f0a060"))], Floor);

    /// <summary>
    /// The origin is the ground midway between the two pillars. The beams come after the pillars
    /// and cover their tops, and the lantern hangs below the crossbar.
    /// </summary>
    public static void Gate(PlaceBrush brush)
    {
        foreach (var x in (int[])[-82, 82])
        {
            brush.Solid($"M {x - 9} 0 L {x - 7} -150 H {x + 7} L {x + 9} 0 Z", Red);
        }

        brush.Box(-100, -122, 200, 12, Red);
        brush.Solid("M -132 -168 Q 0 -146 132 -168 L 126 -148 Q 0 -132 -126 -148 Z", Red.Light);
        brush.Solid("M -140 -180 Q 0 -156 140 -180 L 134 -166 Q 0 -144 -134 -166 Z", Tiles);
        Lantern(brush, 0, -82, 30, Paper, 0.5);
    }

    private static void Skyline(PlaceBrush brush)
    {
        for (var i = 0; i < 34; i++)
        {
            // Sky lanterns: they are there once they shine.
            var (x, y, size) = (brush.Next(20, 1900), brush.Next(14, 190), brush.Next(3.0, 8.0));
            // The three random numbers are taken before this test, so the brush has given out the
            // same amount in both cases and later uses of it do not shift.
            if (brush.IsLight)
            {
                brush.Glow(x, y, size * 3.4, Paper, 0.5);
                // The outline is 1.4 sizes wide at the top, 0.9 at the bottom and 2 sizes high,
                // centred on x.
                brush.Lamp($"M {x} {y} m {-size * 0.7:0.0} {-size:0.0} h {size * 1.4:0.0} l {-size * 0.25:0.0} {size * 2:0.0} h {-size * 0.9:0.0} Z", Lamp, 0.1);
            }
        }

        Hills(brush, new("#6a2a50"), new("#8a3850"), 74, 40, 1);
        Hills(brush, new("#4c1e46"), new("#6a2a4c"), 44, 26, 3);
        Town(brush, Roof.Curved, new("#5a2440"), Tiles, Lamp, 30, 62, 84);
        foreach (var (x, floors) in new[] { (420, 4), (1540, 3) })
        {
            for (var i = 0; i < floors; i++)
            {
                // Storeys go from the ground up, 40 apart and 11 narrower each time: 72, 61, 50
                // and 39 for the tower of four.
                House(brush, x, 262 - i * 40, 72 - i * 11, 34, Roof.Curved, new("#642640"), Tiles, Lamp, 13);
            }

            // The spire starts 22 above the foot of the storey that would come next, so it follows
            // the number of floors.
            brush.Line($"M {x} {262 - floors * 40 - 22} v -26", Tiles, 4);
        }

        brush.At(960, 288, 1.1, () => Gate(brush));
        foreach (var (from, to) in new[] { (560, 820), (1100, 1380), (60, 330) })
        {
            Garland(brush, from, 196, to, 190, 22, 9, 5, Tiles, Lamp, Paper);
        }

        Town(brush, Roof.Curved, new("#3a1634"), new("#220e30"), Lamp, 12, 30, 110);
    }

    private static void TeaHouse(PlaceBrush brush)
    {
        House(brush, 192, 384, 236, 120, Roof.Curved, new("#5c2238"), Tiles, Lamp, 40, 1);
        // The upper storey stands on y 226, above the lower walls' top at 264, and is painted
        // second so that it rises out of the lower roof.
        House(brush, 192, 226, 150, 62, Roof.Curved, new("#642640"), Tiles, Lamp, 32, 1);
        Lantern(brush, 70, 300, 18, Paper);
        Lantern(brush, 314, 300, 18, Paper);
    }

    private static void Stall(PlaceBrush brush)
    {
        brush.Box(84, 210, 9, 174, Wood);
        brush.Box(291, 210, 9, 174, Wood);
        brush.Lamp("M 92 246 H 292 V 322 H 92 Z", Lamp, 0.22);
        brush.Box(72, 318, 240, 66, new("#6a2a3c"), 5);
        for (var i = 0; i < 6; i++)
        {
            // The hem steps by 42 and the top by 36, so the stripes share edges while the awning
            // widens from 84 to 300 at the top to 66 to 318 below.
            brush.Solid($"M {66 + i * 42} 248 L {84 + i * 36} 190 H {120 + i * 36} L {108 + i * 42} 248 Q {87 + i * 42} 264 {66 + i * 42} 248 Z", i % 2 == 0 ? Red : new("#c89a84"));
        }

        Garland(brush, 78, 268, 306, 268, 8, 5, 8, Wood, Paper, Lamp);
    }

    private static void Post(PlaceBrush brush)
    {
        brush.Box(186, 96, 12, 288, Wood);
        brush.Solid("M 118 104 Q 192 88 266 104 V 114 Q 192 98 118 114 Z", Wood);
        Lantern(brush, 134, 164, 36, Paper);
        Lantern(brush, 250, 164, 36, Lamp);
    }

    private static void Floor(Canvas canvas)
    {
        canvas.Fill(new Tone("#3a1834"));
        for (var i = 0; i < 16; i++)
        {
            // Odd rows move left by half a pitch, 32, like bricks. The rest by 5 varies the shade
            // in fixed steps from 0.16 to 0.40.
            canvas.Box(i % 4 * 64 + 3 - (i / 4 % 2 * 32), i / 4 * 64 + 3, 58, 58, 9, new Tone("#3a1834").Mix(new("#8a4450"), 0.16 + i * 7 % 5 * 0.06));
            if (i % 4 == 0 && i / 4 % 2 == 1)
            {
                // In a shifted row the first stone starts at -29 and is cut by the left edge. This
                // draws it again 256 further right in the same shade, so the two halves match when
                // tiles lie side by side.
                canvas.Box(227, i / 4 * 64 + 3, 58, 58, 9, new Tone("#3a1834").Mix(new("#8a4450"), 0.16 + i * 7 % 5 * 0.06));
            }
        }
    }
}
