/*
 * Draws a street of eating houses as a strip of horizon, four cells and a ground tile for
 * PlaceArt. The horizon takes its variety from remainders of the loop counter, so heights, signs
 * and colours are the same on each run, while the windows come from the seeded brush. Sign serves
 * both the strip and the shop, Block belongs to the strip, and houses, lanterns and the moon come
 * from PlaceParts.
 */
using static Tempolane.Pictures.Places.PlaceParts;

namespace Tempolane.Pictures.Places;

/// <summary>A quarter that eats at midnight: narrow houses, signs above signs, cables, steam and red lanterns.</summary>
internal static class NoodleStreetPlace
{
    private static readonly Tone Wall = new("#123e52"), Dark = new("#0a2434"), Lamp = new("#ffc46a"), Red = new("#ff5a48"), Wood = new("#6a3a2a"), Teal = new("#4fe0d0"), Rose = new("#ff7ab0");

    public static PlaceArt Art => new("NoodleStreet", Skyline, [ShopHouse, Cart, LanternPole, b => Crescent(b, new("#ffe9b8"))], Floor);

    /// <summary>A sign that hangs upright, with strokes that only look like writing.</summary>
    private static void Sign(PlaceBrush brush, double x, double y, double width, double height, Tone tone)
    {
        brush.Glow(x + width / 2, y + height / 2, height * 0.9, tone, 0.35);
        brush.Lamp($"M {x} {y} h {width} v {height} h {-width} Z", tone, 0.3);
        // A stroke group takes a square as wide as the sign, and the cast drops the rest: 124 high
        // and 36 wide gives 3. A sign that is wider than high stays empty.
        for (var i = 0; i < (int)(height / width); i++)
        {
            var top = y + width * (i + 0.2);
            brush.Line($"M {x + width * 0.26} {top + width * 0.12} h {width * 0.48} M {x + width * 0.5} {top} v {width * 0.56} M {x + width * 0.3} {top + width * 0.4} h {width * 0.4}", Dark, width * 0.1);
        }
    }

    private static void Block(PlaceBrush brush, double x, double width, double height, int kind)
    {
        // The remainder is taken before the product, so the wall is mixed with 0, 0.25 or 0.5 of
        // the dark tone. The remainder by 2 picks the window colour, so the looks repeat after six
        // houses.
        House(brush, x, 288, width, height, Roof.Flat, Wall.Mix(Dark, kind % 3 * 0.25), Dark, kind % 2 == 0 ? Lamp : new("#a8e0d8"), 15, 0.8);
        if (kind % 3 == 0)
        {
            brush.Box(x - 13, 262 - height, 26, 20, Wood, 3);
            brush.Solid($"M {x - 17} {263 - height} L {x} {250 - height} L {x + 17} {263 - height} Z", Dark);
        }
    }

    private static void Skyline(PlaceBrush brush)
    {
        var x = 0.0;
        for (var i = 0; i < 20; i++, x += 96)
        {
            // Twenty steps of 96 fill the 1920 exactly. The houses are 97 wide so that neighbours
            // overlap by 1 and no slit of sky shows. Heights run from 116 to 205; house 2 gets 116
            // + 106 % 90 = 132.
            Block(brush, x + 48, 97, 116 + i * 53 % 90, i);
        }

        Tone[] signs = [Red, Teal, Lamp, Rose];
        for (var i = 0; i < 20; i++)
        {
            Sign(brush, 26 + i * 96 + i * 31 % 34, 130 + i * 47 % 60, 17, 54 + i * 13 % 24, signs[i * 3 % 4]);
        }

        for (var i = 0; i < 6; i++)
        {
            // Even spans fall from 150 to 168 and odd ones climb back, so an even number of spans
            // is needed for the cable to end at the height where it began.
            brush.Line($"M {i * 320} {150 + i % 2 * 18} q 160 46 320 {(i % 2 == 0 ? 18 : -18)}", Dark, 2.2);
            for (var at = 0; at < 5; at++)
            {
                Lantern(brush, i * 320 + 40 + at * 58, 196 + (at is 0 or 4 ? -9 : at == 2 ? 5 : 2), 10, Red);
            }
        }

        for (x = 0; x < PlaceArt.Width; x += 120)
        {
            brush.Box(x, 244, 120, 46, Dark);
            brush.Lamp($"M {x + 12} 256 h 96 v 34 h -96 Z", Lamp.Dark, 0.3);
            for (var i = 0; i < 5; i++)
            {
                // The cloth comes after the lit window and is black in the light pass, so it cuts
                // its scalloped edge into the light.
                brush.Solid($"M {x + 10 + i * 20} 246 h 19 v 19 q -9.500 4 -19 0 Z", new Tone("#a02c3a"));
            }
        }
    }

    private static void ShopHouse(PlaceBrush brush)
    {
        // Rooms of 46 give 4 columns and 4 rows. The lowest row begins at y = 267 and ends up
        // behind the wooden roof and the cloth that are drawn next.
        House(brush, 192, 384, 220, 324, Roof.Flat, Wall, Dark, Lamp, 46, 0.85);
        brush.Lamp("M 96 296 H 288 V 384 H 96 Z", Lamp.Dark, 0.3);
        brush.Solid("M 74 286 L 96 248 H 288 L 310 286 Z", Wood);
        for (var i = 0; i < 5; i++)
        {
            brush.Solid($"M {96 + i * 39} 286 h 37 v 36 q -18 7 -37 0 Z", new Tone(i % 2 == 0 ? "#a82a3a" : "#bc3a44"));
        }

        Sign(brush, 306, 92, 36, 124, Red);
        Sign(brush, 44, 132, 30, 92, Teal);
    }

    private static void Cart(PlaceBrush brush)
    {
        // The steam is drawn first, so the roof of the cart hides its lower part and it seems to
        // rise from behind.
        foreach (var x in (int[])[140, 192, 244])
        {
            brush.Line($"M {x} 200 c -26 -30 24 -54 0 -92 c -14 -26 12 -44 4 -64", new("#8ab0b4"), 9, 0.28);
        }

        brush.Box(70, 176, 10, 150, Wood);
        brush.Box(304, 176, 10, 150, Wood);
        brush.Lamp("M 80 206 H 304 V 286 H 80 Z", Lamp.Dark, 0.35);
        brush.Solid("M 42 186 L 82 132 H 302 L 342 186 Z", Wood);
        for (var i = 0; i < 5; i++)
        {
            brush.Solid($"M {78 + i * 46} 186 h 44 v 40 q -22 8 -44 0 Z", new Tone(i % 2 == 0 ? "#a82a3a" : "#bc3a44"));
        }

        brush.Box(58, 280, 268, 64, new("#8a4c30"), 8);
        // A wheel is made of two half arcs, because an SVG arc that ends where it starts draws
        // nothing.
        brush.Line("M 112 344 m -32 0 a 32 32 0 1 0 64 0 a 32 32 0 1 0 -64 0 M 272 344 m -32 0 a 32 32 0 1 0 64 0 a 32 32 0 1 0 -64 0 M 80 344 h 64 M 240 344 h 64 M 112 312 v 64 M 272 312 v 64", new("#c8844a"), 7);
        Lantern(brush, 54, 226, 25, Red);
        Lantern(brush, 330, 226, 25, Red);
    }

    private static void LanternPole(PlaceBrush brush)
    {
        brush.Box(185, 30, 13, 354, Wood);
        brush.Line("M 190 50 H 266 M 190 50 H 118", Wood, 9);
        // A lantern of size 36 is 76 high with its caps, so the 82 between the two on the right
        // leaves a gap of about 6.
        foreach (var (x, y) in new[] { (122, 104), (262, 104), (262, 186) })
        {
            Lantern(brush, x, y, 36, new("#ff9448"));
        }
    }

    private static void Floor(Canvas canvas)
    {
        canvas.Fill(new Tone("#0a202e"));
        for (var i = 0; i < 24; i++)
        {
            canvas.Box(i % 4 * 64 + 1 - (i / 4 % 2 * 32), i / 4 * 42.67 + 1, 61, 40, 7, new Tone("#0a202e").Mix(new("#5a8a94"), 0.08 + i * 7 % 5 * 0.04));
        }

        // These glows are not repeated across the edges, so they must lie wholly inside the tile:
        // the last one reaches down to 254 of 256.
        foreach (var (x, y, tone) in new[] { (70, 40, Red), (180, 120, Lamp), (60, 190, Teal), (200, 220, Red) })
        {
            canvas.Ellipse(x, y, 24, 34, canvas.Glow(tone, tone, 0.5));
        }
    }
}
