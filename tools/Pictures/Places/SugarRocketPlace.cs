/*
 * Makes a sweet-shop launch site from a skyline, four props and a floor, gathered by Art for
 * PlaceArt to draw. Cone is the shared part: Skyline plants a row of small ones with their scoops
 * tinted towards Violet, and ParfaitTower draws one large one with less of that tint. Rocket
 * stands on its own origin and is placed by Skyline, which then lays clouds over its foot.
 * CakeHouse and Floor work out shapes in code, where whole-number division and remainders shape
 * the result.
 */
using static Tempolane.Pictures.Places.PlaceParts;

namespace Tempolane.Pictures.Places;

/// <summary>A launch site made of sweets: a striped rocket, towers of ice cream, and clouds of sugar.</summary>
internal static class SugarRocketPlace
{
    private static readonly Tone Pink = new("#e0609e"), Cream = new("#e8b8d8"), Violet = new("#6a3ab0"), Mint = new("#6ac8c0"), Waffle = new("#b87848"), Lamp = new("#ffe08a"), Cloudy = new("#a8509c");

    public static PlaceArt Art => new("SugarRocket", Skyline, [ParfaitTower, CakeHouse, Cane, Doughnut], Floor);

    private static void Rocket(PlaceBrush brush)
    {
        brush.Line("M 62 0 V -196 M 88 0 V -196 M 62 -30 L 88 -60 L 62 -90 L 88 -120 L 62 -150 L 88 -180 M 62 -150 H 30 M 62 -80 H 30", Violet.Light, 4.5);
        // Fins come before the body so that it covers their inner edges.
        brush.Solid("M -30 -24 L -62 8 V -44 L -30 -90 Z M 30 -24 L 62 8 V -44 L 30 -90 Z", Waffle);
        brush.Solid("M -34 -18 Q -46 -130 0 -214 Q 46 -130 34 -18 Z", Cream);
        // The ends of the bands follow the body's curve, with a half width of 37 at -52, 33 at
        // -124 and 18 at -170, so a new body outline needs new bands.
        brush.Mark("M -37 -52 Q 0 -38 37 -52 L 38 -76 Q 0 -62 -38 -76 Z M -37 -100 Q 0 -86 37 -100 L 33 -124 Q 0 -112 -33 -124 Z M -27 -146 Q 0 -136 27 -146 L 18 -170 Q 0 -164 -18 -170 Z", Pink);
        brush.LampBall(0, -88, 13, Mint, 0.4, 34);
        brush.LampBall(0, -218, 11, new("#ff5a6e"), 0.6, 40);
        brush.Glow(0, 0, 120, Lamp, 0.6);
    }

    /// <summary>
    /// Every length is a multiple of size, measured up from foot. The cherry's top is 2.4 + 0.1 =
    /// 2.5 sizes up, so ParfaitTower at 148 reaches y 386 - 370 = 16. A size above about 154 would
    /// pass the top of the picture.
    /// </summary>
    private static void Cone(PlaceBrush brush, double x, double foot, double size, Tone scoop, Tone top)
    {
        brush.Solid($"M {x - size * 0.4} {foot - size * 1.5} L {x - size * 0.2} {foot} H {x + size * 0.2} L {x + size * 0.4} {foot - size * 1.5} Z", Waffle);
        brush.Windows(x - size * 0.2, foot - size * 1.3, 2, 3, size * 0.23, size * 0.36, size * 0.14, size * 0.2, Lamp, 1);
        // The lower scoop hides the cone's rim at 1.5 sizes, and the upper scoop then overlaps the
        // lower one.
        brush.Ball(x, foot - size * 1.62, size * 0.5, size * 0.36, scoop);
        brush.Ball(x, foot - size * 2.02, size * 0.4, size * 0.32, top);
        brush.LampBall(x, foot - size * 2.4, size * 0.1, new("#ff6a7a"), 0.5, size * 0.6);
    }

    private static void Skyline(PlaceBrush brush)
    {
        foreach (var (x, foot, width) in new[] { (220, 232, 380), (800, 214, 440), (1330, 226, 420), (1720, 230, 330) })
        {
            brush.Solid(Cloud(x, foot, width), Cloudy.Mix(Violet, 0.55));
        }

        Hills(brush, new("#8a48b0"), Cloudy, 44, 26, 2);
        foreach (var (x, size, scoop, top) in new[] { (140, 58, Mint, Cream), (330, 74, Pink, Mint), (560, 52, Cream, Pink), (1180, 62, Mint, Pink), (1460, 80, Cream, Violet.Light), (1640, 56, Pink, Cream), (1820, 64, Mint, Pink) })
        {
            Cone(brush, x, 288, size, scoop.Mix(Violet, 0.3), top.Mix(Violet, 0.3));
        }

        brush.At(900, 280, 1.12, () => Rocket(brush));
        // These clouds are drawn last because they have to hide the feet of the cones and the
        // rocket.
        foreach (var (x, width) in new[] { (80, 230), (330, 260), (620, 250), (900, 300), (1180, 260), (1500, 300), (1800, 250) })
        {
            brush.Solid(Cloud(x, 294, width * 0.9), Cloudy);
            brush.Solid(Cloud(x + 60, 300, width * 0.7), Pink.Mix(Violet, 0.45));
        }
    }

    private static void ParfaitTower(PlaceBrush brush) => Cone(brush, 192, 386, 148, Pink.Mix(Violet, 0.15), Mint.Mix(Violet, 0.15));

    private static void CakeHouse(PlaceBrush brush)
    {
        // Tiers go from bottom to top. Each is 86 high and reaches slightly below the next one's
        // top, 302 against 300 and 226 against 216, so no gap shows.
        foreach (var (y, half, tone) in new[] { (300, 130, Waffle), (216, 98, Cloudy), (140, 66, Waffle) })
        {
            brush.Box(192 - half, y, half * 2, 86, tone, 10);
            var path = $"M {192 - half - 6} {y + 4} Q 192 {y - 30} {192 + half + 6} {y + 4}";
            for (var x = half; x > -half; x -= 33)
            {
                // Each drip moves 33 left, matching the loop step. In C# the remainder keeps the
                // sign of x, so the control depth is 26 for even x, 36 for positive odd and 16 for
                // negative odd: with half at 66 the drips get 26, 36, 26, 16.
                path += $" q -4 {26 + (x % 2) * 10} -16.500 {24} q -13 0 -16.500 -22";
            }

            brush.Solid(path + " Z", Cream);
            // The column count is whole-number division, so part windows are dropped: 240 / 40 =
            // 6, 176 / 40 = 4 and 112 / 40 = 2.
            brush.Windows(192 - half + 20, y + 38, (half * 2 - 20) / 40, 1, 40, 40, 22, 30, Lamp, 1);
        }

        brush.LampBall(192, 122, 17, new("#ff5a6e"), 0.5, 70);
    }

    private static void Cane(PlaceBrush brush)
    {
        brush.Line("M 176 384 V 132 Q 176 76 226 76 Q 270 76 270 122", Cream, 25);
        for (var i = 0; i < 7; i++)
        {
            brush.Seam($"M 168 {364 - i * 38} L 184 {346 - i * 38}", Pink, 11);
        }

        brush.Glow(270, 168, 130, Lamp, 0.6);
        // The star's centre is 46 below the end of the cane at 122, equal to its size, so it seems
        // to hang from the hook.
        brush.Lamp(Shapes.StarPath(270, 168, 46, 5, 0.55), Lamp, 0.4);
    }

    private static void Doughnut(PlaceBrush brush)
    {
        // The inner circle runs the opposite way to the outer one, which keeps the hole empty
        // under the usual nonzero fill rule. The icing does the same, with a hole of 54 against 46
        // so that a ring of dough shows inside it.
        brush.Solid("M 50 192 a 142 142 0 1 0 284 0 a 142 142 0 1 0 -284 0 Z M 146 192 a 46 46 0 1 1 92 0 a 46 46 0 1 1 -92 0 Z", Waffle.Light);
        brush.Solid("M 66 186 a 126 122 0 1 0 252 0 a 126 122 0 1 0 -252 0 Z M 138 190 a 54 52 0 1 1 108 0 a 54 52 0 1 1 -108 0 Z", new("#9a6af0"));
        Tone[] tones = [Cream, Lamp, Mint, Pink];
        for (var i = 0; i < 20; i++)
        {
            // Twenty sprinkles at 18 degrees close the circle. Their distance cycles through 74,
            // 90 and 106, and their colour through four tones, so the pattern repeats after
            // twelve.
            brush.At(192, 190, 1, () => brush.Line($"M 0 {-74 - i % 3 * 16} l 7 -9", tones[i % 4], 7), i * 18);
        }
    }

    private static void Floor(Canvas canvas)
    {
        Tone[] tones = [Cream, Mint, Pink, Lamp];
        // The class name is needed, since a plain Floor here would mean this class's own method.
        // The callback draws at 0, 0 and uses x just to turn the sprinkle.
        PlaceParts.Floor(canvas, new("#4a2070"), 44, 6, (x, _, pick) =>
        {
            if (pick < 0.25)
            {
                canvas.Path(Cloud(0, 0, 70 + pick * 100), new Tone("#7a3a94"), opacity: 0.6);
            }
            else
            {
                // The cast applies to pick * 97 before the remainder: 0.3 gives 29, and 29 % 4 = 1
                // picks Mint.
                canvas.At(0, 0, 1, () => canvas.Line("M 0 0 h 9", tones[(int)(pick * 97) % 4], 4, 0.5), x * 3);
            }
        });
    }
}
