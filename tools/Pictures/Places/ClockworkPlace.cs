/*
 * Paints a machine town: a wide skyline, four objects laid out around x 192, and a floor of
 * riveted plates, all handed out through Art. Gear only builds path text, which Wheel fills and
 * decorates and ClockMoon uses as a rim. ClockTower calls Dial for its clock face and serves both
 * the distant towers and the single large one. The code holds no state besides its colours, and
 * the order of calls decides what stands in front.
 */
using static Tempolane.Pictures.Places.PlaceParts;

namespace Tempolane.Pictures.Places;

/// <summary>A town that is one machine: wheels as high as houses, chimneys, and towers whose dials light up.</summary>
internal static class ClockworkPlace
{
    private static readonly Tone Brass = new("#b8742e"), Iron = new("#5a2c28"), Brick = new("#74342c"), Lamp = new("#ffd27a"), Soot = new("#341820");

    public static PlaceArt Art => new("Clockwork", Skyline, [Tower, Works, GasLamp, ClockMoon], Floor);

    /// <summary>
    /// Returns a closed outline centred on x, y, starting near the top and going clockwise. The
    /// radius reaches the tips of the teeth, and the valleys lie at 0.84 of it.
    /// </summary>
    public static string Gear(double x, double y, double radius, int teeth)
    {
        var corners = Enumerable.Range(0, teeth * 4).Select(i =>
        {
            // A tooth takes four corners, two outside and two inside, and the 0.2 shifts narrow
            // its tip. With 18 teeth a quarter step is 5 degrees: the first tip spans 1 to 4
            // degrees and the valley 10 to 15.
            var (turn, reach) = ((i + (i % 4 == 0 ? 0.2 : i % 4 == 1 ? -0.2 : 0)) * Math.Tau / teeth / 4, i % 4 < 2 ? radius : radius * 0.84);
            return $"{Canvas.N(x + Math.Sin(turn) * reach)} {Canvas.N(y - Math.Cos(turn) * reach)}";
        });
        return $"M {string.Join(" L ", corners)} Z";
    }

    private static void Wheel(PlaceBrush brush, double x, double y, double radius, int teeth, Tone tone)
    {
        brush.Solid(Gear(x, y, radius, teeth), tone);
        // The ring is made of two half circles, because an SVG arc that ends where it starts draws
        // nothing.
        brush.Seam($"M {x - radius * 0.62} {y} a {radius * 0.62} {radius * 0.62} 0 1 0 {radius * 1.24} 0 a {radius * 0.62} {radius * 0.62} 0 1 0 {-radius * 1.24} 0", tone.Deep, radius * 0.1);
        for (var i = 0; i < 6; i++)
        {
            brush.At(x, y, 1, () => brush.Seam($"M 0 {-radius * 0.6} V 0", tone.Deep, radius * 0.1), i * 60);
        }
    }

    private static void Dial(PlaceBrush brush, double x, double y, double radius)
    {
        // The larger brass ball goes first and shows as a rim 0.16 of the radius wide around the
        // lit face.
        brush.Ball(x, y, radius * 1.16, Brass);
        brush.LampBall(x, y, radius, Lamp, 0.4, radius * 3);
        for (var i = 0; i < 12; i++)
        {
            brush.At(x, y, 1, () => brush.Line($"M 0 {-radius * 0.86} V {-radius * 0.72}", Soot, radius * 0.07), i * 30);
        }

        // The hands are fixed: the short one points just before two, the long one just before
        // twelve.
        brush.Line($"M {x} {y} L {x + radius * 0.44} {y - radius * 0.3} M {x} {y} L {x - radius * 0.2} {y - radius * 0.68}", Soot, radius * 0.11);
    }

    /// <summary>
    /// All measures are multiples of size, counted up from foot. The rod ends 4.8 sizes above the
    /// foot, so the tower of size 76 on y 384 reaches y 19; beyond size 80 it would pass y 0.
    /// </summary>
    private static void ClockTower(PlaceBrush brush, double x, double foot, double size)
    {
        brush.Solid($"M {x - size * 0.5} {foot} V {foot - size * 3.2} H {x + size * 0.5} V {foot} Z", Brick, Soot);
        brush.Box(x - size * 0.64, foot - size * 3.3, size * 1.28, size * 0.14, Brass);
        brush.Solid($"M {x - size * 0.6} {foot - size * 3.28} L {x} {foot - size * 4.5} L {x + size * 0.6} {foot - size * 3.28} Z", Iron);
        brush.Line($"M {x} {foot - size * 4.4} v {-size * 0.4}", Brass, size * 0.07);
        Dial(brush, x, foot - size * 2.66, size * 0.36);
        brush.Windows(x - size * 0.28, foot - size * 1.9, 2, 4, size * 0.34, size * 0.42, size * 0.2, size * 0.28, Lamp, 1);
    }

    private static void Skyline(PlaceBrush brush)
    {
        Hills(brush, new("#8a4430"), new("#a85a34"), 46, 20, 4);
        foreach (var (x, y, radius, teeth) in new[] { (250, 226, 92, 18), (700, 252, 74, 15), (1230, 236, 104, 20), (1380, 262, 56, 12), (1700, 240, 80, 16) })
        {
            // The wheels reach below y 288, where the town stands, and the rows and towers painted
            // afterwards come in front of them.
            Wheel(brush, x, y, radius, teeth, Iron.Mix(Brass, 0.28));
        }

        foreach (var (x, height) in new[] { (80, 150), (126, 120), (560, 160), (1090, 150), (1560, 170), (1604, 136) })
        {
            brush.Solid($"M {x - 11} 288 L {x - 8} {288 - height} H {x + 8} L {x + 11} 288 Z", Iron);
            brush.Box(x - 11, 284 - height, 22, 9, Brass);
            for (var i = 0; i < 4; i++)
            {
                // The smoke drifts right and up in steps of 17, growing wider while its opacity
                // falls from 0.34 to 0.16.
                brush.Solid(Cloud(x + 12 + i * 17, 276 - height - i * 17, 34 + i * 17), new("#a8644a"), 0.34 - i * 0.06);
            }
        }

        Town(brush, Roof.Gable, Brick, Soot, Lamp, 36, 76, 88);
        ClockTower(brush, 930, 290, 56);
        ClockTower(brush, 410, 290, 40);
        ClockTower(brush, 1480, 290, 44);
        Town(brush, Roof.Flat, new("#4a2226"), Soot, Lamp, 12, 32, 120);
    }

    private static void Tower(PlaceBrush brush) => ClockTower(brush, 192, 384, 76);

    private static void Works(PlaceBrush brush)
    {
        brush.Solid("M 268 230 L 273 70 H 305 L 310 230 Z", Iron);
        brush.Box(264, 60, 50, 14, Brass);
        House(brush, 170, 384, 250, 130, Roof.Gable, Brick, Soot, Lamp, 42, 1);
        Wheel(brush, 170, 214, 62, 14, Brass);
        // The two centres are about 108 apart and the radii add up to 104, so the wheels sit rim
        // to rim without overlapping.
        Wheel(brush, 262, 270, 42, 11, Brass.Dark);
    }

    private static void GasLamp(PlaceBrush brush)
    {
        brush.Solid("M 164 384 L 182 352 V 160 H 202 V 352 L 220 384 Z", Iron);
        brush.Line("M 150 186 H 234", Brass, 8);
        brush.Glow(192, 112, 150, Lamp, 0.6);
        brush.Lamp("M 164 152 L 148 82 H 236 L 220 152 Z", Lamp, 0.4);
        // The bars follow the glass so that they stay dark against its light, and the cap then
        // covers their upper ends.
        brush.Line("M 164 152 L 148 82 M 220 152 L 236 82 M 192 152 V 82", Iron, 6);
        brush.Solid("M 138 84 L 192 44 L 246 84 Z", Brass);
    }

    private static void ClockMoon(PlaceBrush brush)
    {
        brush.Solid(Gear(192, 192, 158, 22), new("#a86428"));
        // The gear's valleys lie about 133 from the centre, so a band of some 11 units stays
        // visible between this face and the teeth.
        brush.Ball(192, 192, 122, new("#ffe2a0"));
        for (var i = 0; i < 12; i++)
        {
            // Marks 0, 3, 6 and 9 are thicker, which picks out the quarter hours.
            brush.At(192, 192, 1, () => brush.Line("M 0 -106 V -90", new("#7a3a24"), i % 3 == 0 ? 11 : 6), i * 30);
        }

        brush.Line("M 192 192 L 244 152 M 192 192 L 168 108", new("#7a3a24"), 11);
    }

    private static void Floor(Canvas canvas)
    {
        canvas.Fill(new Tone("#38191c"));
        for (var i = 0; i < 16; i++)
        {
            var (x, y) = (i % 4 * 64, i / 4 * 64);
            // Multiplying by 5 and taking the rest by 7 scatters the shades without chance, from
            // 0.08 to 0.38 brass. Plates 60 wide on a pitch of 64 leave seams of 4.
            canvas.Box(x + 2, y + 2, 60, 60, 4, new Tone("#38191c").Mix(Brass, 0.08 + i * 5 % 7 * 0.05));
            // Closing a rivet with z returns to its first corner, so the next move counts from
            // there and the four land 44 apart, 6 units inside the plate's edges.
            canvas.Path($"M {x + 8} {y + 8} h 4 v 4 h -4 z m 44 0 h 4 v 4 h -4 z m 0 44 h 4 v 4 h -4 z m -44 0 h 4 v 4 h -4 z", Brass, opacity: 0.55);
        }
    }
}
