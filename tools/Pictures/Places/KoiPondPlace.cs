/*
 * Builds the pictures of one place: a strip of horizon, four cells and a ground tile.
 * PlaceArt.Draw runs the horizon and the cells twice with brushes of equal seed, first for the
 * colours and then for the light, where solid shapes turn black and cover the lamps drawn before
 * them. So the order of the calls is the order of depth, from back to front. Pagoda and Willow
 * take a foot point and a size, and serve both the horizon and the cells.
 */
using static Tempolane.Pictures.Places.PlaceParts;

namespace Tempolane.Pictures.Places;

/// <summary>A garden that dances: a pagoda and willows around a pond, beams of light, and a mirror ball in the moon's place.</summary>
internal static class KoiPondPlace
{
    private static readonly Tone Wall = new("#5a2a86"), Tiles = new("#1c1050"), Leaf = new("#1c6a80"), Pink = new("#ff7ac0"), Aqua = new("#7af0e4"), Lamp = new("#ffc0e0");

    /// <summary>
    /// The order of this list decides the cell and, through 20 + place, the seed of the brush, so
    /// moving MirrorBall would change its pattern.
    /// </summary>
    public static PlaceArt Art => new("KoiPond", Skyline, [PagodaHouse, WillowTree, Lotus, MirrorBall], Floor);

    private static void Pagoda(PlaceBrush brush, double x, double foot, double width, int floors)
    {
        // A floor loses 14% of the base width, so four floors are 1, 0.86, 0.72 and 0.58 wide and
        // get 5, 4, 3 and 2 windows. A ninth floor would have a negative width.
        for (var i = 0; i < floors; i++)
        {
            var size = width * (1 - i * 0.14);
            House(brush, x, foot - i * width * 0.5, size, width * 0.5, Roof.Curved, Wall, Tiles, Lamp, width * 0.17, 1);
            var eaves = foot - (i + 1) * width * 0.5;
            brush.LampLine($"M {x - size * 0.62} {eaves + 3} H {x + size * 0.62}", i % 2 == 0 ? Pink : Aqua, width * 0.035, 0.3);
        }

        brush.Line($"M {x} {foot - floors * width * 0.5} v {-width * 0.44}", Pink.Dark, width * 0.05);
    }

    private static void Willow(PlaceBrush brush, double x, double foot, double height)
    {
        brush.Line($"M {x} {foot} Q {x + height * 0.08} {foot - height * 0.5} {x} {foot - height * 0.75}", new("#3a1c50"), height * 0.07);
        for (var i = -5; i <= 5; i++)
        {
            var way = i * height * 0.105;
            brush.Line($"M {x} {foot - height * 0.76} C {x + way * 0.6} {foot - height * 1.04} {x + way} {foot - height * 0.8} {x + way * 1.06} {foot - height * (0.18 + Math.Abs(i % 3) * 0.07)}", i % 2 == 0 ? Leaf : Leaf.Dark, height * 0.045);
        }
    }

    private static void Skyline(PlaceBrush brush)
    {
        // With a dull share of 0 the first pass would paint these beams as black wedges, so they
        // are drawn for the light alone. They come before the hills, which then hide their feet.
        for (var i = 0; i < 14 && brush.IsLight; i++)
        {
            var x = 70 + i * 137;
            brush.Lamp($"M {x} 288 L {x + (i % 2 == 0 ? 150 : -190)} 0 h 54 Z", (i % 3 == 0 ? Pink : i % 3 == 1 ? Aqua : new("#a88aff")).Mix(new("#000000"), 0.82), 0);
        }

        Hills(brush, new("#4a2a8e"), new("#6a349a"), 54, 34, 2);
        Hills(brush, new("#301a6c"), new("#4a2484"), 26, 18, 4);
        Pagoda(brush, 960, 290, 116, 4);
        Pagoda(brush, 300, 288, 66, 3);
        Pagoda(brush, 1610, 288, 74, 3);
        brush.Line("M 500 284 Q 640 196 780 284", Pink.Mix(Wall, 0.5), 11);
        brush.Line("M 500 268 Q 640 176 780 268 M 540 252 v 20 M 590 232 v 20 M 640 224 v 20 M 690 232 v 20 M 740 252 v 20", Pink.Mix(Wall, 0.35), 4);
        foreach (var (x, height) in new[] { (110, 130), (446, 100), (850, 110), (1180, 140), (1400, 110), (1800, 130) })
        {
            Willow(brush, x, 290, height);
        }

        Garland(brush, 1020, 178, 1390, 190, 26, 9, 6, Tiles, Pink, Aqua, Lamp);
    }

    private static void PagodaHouse(PlaceBrush brush) => Pagoda(brush, 192, 386, 170, 3);

    private static void WillowTree(PlaceBrush brush) => Willow(brush, 192, 386, 350);

    private static void Lotus(PlaceBrush brush)
    {
        brush.Ball(192, 360, 130, 22, Leaf);
        brush.Glow(192, 300, 170, Pink, 0.6);
        foreach (var (turn, size) in new[] { (-62, 0.86), (62, 0.86), (-34, 1.0), (34, 1.0), (0, 1.1) })
        {
            brush.At(192, 356, size, () => brush.Lamp("M 0 0 Q -46 -60 0 -128 Q 46 -60 0 0 Z", turn == 0 ? Lamp : Pink, 0.38), turn);
        }
    }

    private static void MirrorBall(PlaceBrush brush)
    {
        brush.Line("M 192 0 V 70", new("#b8a8ff"), 5);
        Tone[] tones = [new("#b89aff"), new("#e6dcff"), new("#8a6af0"), new("#ff9ad8"), new("#8ae8f0"), new("#6a4ed0")];
        brush.Ball(192, 192, 130, new("#4a34a0"));
        for (var row = -5; row <= 5; row++)
        {
            // Half the chord of a circle of radius 126 at this height. Row 5 lies at 115 and gives
            // 51.5; a row at 138 would make the root NaN.
            var (y, half) = (row * 23.0, Math.Sqrt(126 * 126 - row * 23.0 * row * 23));
            for (var i = 0; i < 10; i++)
            {
                // Equal steps of angle seen from the side make the tiles narrower toward the rim.
                // In rows -5 and 5 the outermost is 2.5 wide, which less the gap of 2.4 is almost
                // nothing, so Max keeps it at 1.
                var (from, to) = (Math.Sin((i / 10.0 - 0.5) * Math.PI) * half, Math.Sin(((i + 1) / 10.0 - 0.5) * Math.PI) * half);
                brush.Box(192 + from + 1.2, 192 + y - 10, Math.Max(1, to - from - 2.4), 20, tones[brush.Next(0, 5)], 2);
            }
        }
    }

    private static void Floor(Canvas canvas) => PlaceParts.Floor(canvas, new("#0e2a50"), 30, 9, (_, _, pick) =>
    {
        if (pick < 0.3)
        {
            canvas.Path("M 0 0 L 17 -5 A 18 13 0 1 1 17 5 Z", new Tone("#1c5a6c"), opacity: 0.8);
        }
        else
        {
            canvas.Line($"M 0 0 q {10 + pick * 20:0} -6 {20 + pick * 40:0} 0", pick < 0.6 ? new Tone("#c85aa8") : new Tone("#3aa0b0"), 2.5, 0.38);
        }
    });
}
