/*
 * Builds the pictures for one place: a wide skyline, four upright props and a floor pattern. Art
 * hands these methods to a PlaceArt under one name, and Places.All reads Art and calls Draw on the
 * result. Hall is shared, since Skyline sets it small among the houses and MusicHall sets it at
 * full size, so a change to it shows in both. Within each method later shapes paint over earlier
 * ones, so the order of the calls decides what is hidden.
 */
using static Tempolane.Pictures.Places.PlaceParts;

namespace Tempolane.Pictures.Places;

/// <summary>Main street on a Saturday night: tall false fronts, a music hall with a fan of rays, and a paddle steamer at the quay.</summary>
internal static class RagtimeStreetPlace
{
    private static readonly Tone Cream = new("#c8b488"), Teal = new("#1f7a78"), Red = new("#a8343a"), Brick = new("#8a4a38"), Dark = new("#0c3038"), Lamp = new("#ffd98a");

    public static PlaceArt Art => new("RagtimeStreet", Skyline, [Saloon, MusicHall, Globes, Hat], Floor);

    private static void Skyline(PlaceBrush brush)
    {
        // Rays from behind the hall, as on the old posters.
        for (var i = -9; i <= 9; i++)
        {
            // Nineteen rays share one foot at 960, 300 and turn 9.4 degrees apart, so the outer
            // ones lie at 84.6 degrees either way, just above level.
            brush.At(960, 300, 1, () => brush.Ray("M 0 0 L -22 -280 H 22 Z", brush.IsLight ? new("#5a4626") : Cream, 0.6), i * 9.4);
        }

        Tone[] walls = [Brick, Teal, Cream.Dark, Red, Teal.Dark, new("#9a6a3c")];
        for (var i = 0; i < 20; i++)
        {
            // Fronts 96 wide at a step of 96 stand wall to wall from 0 to 1920. Stepping by 5
            // through six tones visits 0, 5, 4, 3, 2, 1, so neighbours differ. Heights run from 62
            // to 107: house 1 gets 62 + 41 = 103, house 2 gets 62 + 82 % 46 = 98.
            House(brush, 48 + i * 96, 288, 96, 62 + i * 41 % 46, Roof.Front, walls[i * 5 % 6].Mix(Dark, 0.35), Dark.Mix(walls[(i + 2) % 6], 0.4), Lamp, 21, 0.9);
        }

        foreach (var x in (int[])[300, 1330])
        {
            // The legs go first, so the tank, whose bottom is at 132, covers their tops at 130.
            brush.Line($"M {x - 20} 240 L {x - 15} 130 M {x + 20} 240 L {x + 15} 130 M {x - 19} 200 L {x + 17} 160", Dark, 5);
            brush.Box(x - 27, 84, 54, 48, Brick, 4);
            brush.Solid($"M {x - 33} 86 L {x} 56 L {x + 33} 86 Z", Dark);
        }

        brush.At(960, 290, 0.74, () => Hall(brush));
        brush.At(1640, 290, 1, () => Steamer(brush));
        // Each garland starts where the last one ended, so the x step and the 120 in the call must
        // change together.
        for (var x = 0; x < PlaceArt.Width; x += 120)
        {
            Garland(brush, x, 236, x + 120, 236, 10, 5, 4.5, Dark, Lamp, new("#ff9a8a"));
        }
    }

    private static void Steamer(PlaceBrush brush)
    {
        // Funnels come before the cabins because their feet at -92 have to vanish behind the upper
        // deck, which starts at -98.
        foreach (var x in (int[])[-40, -8])
        {
            brush.Solid($"M {x - 7} -92 L {x - 9} -176 H {x + 9} L {x + 7} -92 Z", Dark);
            brush.Solid($"M {x - 16} -186 L {x - 9} -172 H {x + 9} L {x + 16} -186 Z", Red);
        }

        brush.Box(-110, -98, 190, 36, Cream);
        brush.Box(-130, -60, 236, 40, Cream.Light);
        brush.Box(-136, -64, 250, 6, Red);
        brush.Box(-116, -102, 202, 6, Red);
        brush.Windows(-102, -90, 8, 1, 23, 20, 12, 18, Lamp, 1);
        brush.Windows(-120, -50, 10, 1, 23, 20, 12, 20, Lamp, 1);
        brush.Solid("M -160 -22 H 120 V 4 H -136 Z", Teal.Dark);
        // The wheel is two half arcs round 144, -22, as one arc cannot close a full circle. The
        // spokes in the next call use the same centre and stop about 2 short of the rim.
        brush.Solid("M 106 -22 a 38 38 0 1 0 76 0 a 38 38 0 1 0 -76 0 Z", Red);
        brush.Seam("M 144 -58 V 14 M 108 -22 H 180 M 119 -47 L 169 3 M 169 -47 L 119 3", Dark, 5);
    }

    /// <summary>The music hall, about 380 wide.</summary>
    private static void Hall(PlaceBrush brush)
    {
        // Nine beams from -80 to 80 degrees, drawn before the wall so that it and the cornice hide
        // the point they spring from.
        for (var i = -4; i <= 4; i++)
        {
            brush.At(0, -190, 1, () => brush.Lamp("M 0 0 L -17 -124 H 17 Z", i % 2 == 0 ? Lamp : new("#e85a50"), 0.4), i * 20);
        }

        brush.Solid("M -170 0 V -196 H 170 V 0 Z", Teal, Dark);
        brush.Box(-182, -206, 364, 15, Cream);
        brush.Windows(-148, -176, 6, 1, 53, 40, 32, 52, Lamp, 1);
        brush.Solid("M -188 -104 H 188 L 170 -60 H -170 Z", Red);
        for (var i = 0; i < 15; i++)
        {
            // The upper row of bulbs spans about -172 to 172 and the lower about -160 to 160,
            // because the awning narrows towards its bottom edge.
            brush.LampBall(-172 + i * 24.6, -98, 5.5, Lamp, 0.4, 20);
            brush.LampBall(-160 + i * 22.8, -66, 5.5, Lamp, 0.4, 20);
        }

        // Keys of a piano above the doors.
        brush.Lamp("M -100 0 V -52 H 100 V 0 Z", new("#fff0d0"), 0.4);
        for (var i = 0; i < 9; i++)
        {
            brush.Line($"M {-80 + i * 20} -52 V 0", Dark, 2);
            // Black keys sit on the lines between white ones. Leaving out 2 and 6 in each seven
            // gives the piano's groups of two and three: here 0, 1, then 3, 4, 5, then 7, 8.
            if (i % 7 is not 2 and not 6)
            {
                brush.Box(-85 + i * 20, -52, 10, 30, Dark);
            }
        }
    }

    private static void Saloon(PlaceBrush brush)
    {
        House(brush, 192, 384, 250, 236, Roof.Front, Brick, Teal, Lamp, 48, 1);
        brush.Lamp("M 84 306 H 300 V 384 H 84 Z", Lamp, 0.3);
        brush.Solid("M 46 292 L 70 258 H 314 L 338 292 Z", Red);
        brush.Box(50, 292, 9, 92, Cream);
        brush.Box(325, 292, 9, 92, Cream);
        brush.Solid("M 152 384 V 326 q 20 -15 39 0 V 384 Z M 193 384 V 326 q 20 -15 39 0 V 384 Z", Brick.Dark);
    }

    private static void MusicHall(PlaceBrush brush) => brush.At(192, 384, 1, () => Hall(brush));

    private static void Globes(PlaceBrush brush)
    {
        brush.Solid("M 158 384 L 182 346 V 120 H 202 V 346 L 226 384 Z", Teal);
        brush.Line("M 128 152 H 256 M 128 152 V 128 M 256 152 V 128", Teal, 10);
        foreach (var (x, y, size) in new[] { (128, 100, 29), (256, 100, 29), (192, 88, 34) })
        {
            // Adding size to y puts the tulips' anchors at 129 and 122, next to the arm tips at
            // 128 and the post top at 120.
            Tulip(brush, x, y + size, size, new("#ffe6b0"));
        }
    }

    private static void Hat(PlaceBrush brush)
    {
        brush.At(192, 192, 1, () =>
        {
            brush.Ball(0, 56, 160, 34, new("#f0dcb0"));
            brush.Solid("M -92 50 L -84 -66 Q 0 -96 84 -66 L 92 50 Q 0 78 -92 50 Z", new("#ffeec8"));
            // The band reuses the crown's lower edge and meets its slanting sides at 89 when y is
            // 6, so reshaping the crown means reshaping the band.
            brush.Solid("M -92 50 L -89 6 Q 0 32 89 6 L 92 50 Q 0 78 -92 50 Z", new("#d84a4a"));
        }, -9);
    }

    private static void Floor(Canvas canvas)
    {
        canvas.Fill(new Tone("#0e3438"));
        for (var i = 0; i < 32; i++)
        {
            // Every fifth slab is Cream. For those i * 7 % 5 is 0, so their mix stays at 0.2,
            // while Brick slabs get 0.25 to 0.4.
            var tone = new Tone("#0e3438").Mix(i % 5 == 0 ? Cream : Brick, 0.2 + i * 7 % 5 * 0.05);
            // Four columns of 64 and eight rows of 32 fill a 256 square; i / 4 is whole-number
            // division and gives the row. The margin of 2 on each side makes joints 4 wide.
            canvas.Box(i % 4 * 64 + 2, i / 4 * 32 + 2, 60, 28, 3, tone);
        }
    }
}
