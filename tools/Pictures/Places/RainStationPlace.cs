/*
 * Draws one rainy place as a skyline, four props and a floor, which Art passes to PlaceArt as
 * methods to be run when it draws. Skyline works from the far clouds to the near houses, with the
 * viaduct and its train between two rows of town. ClockHouse is drawn round its own foot and used
 * twice, at size 1 in Skyline and at 1.4 as the Station prop. Shapes that belong together share
 * numbers by hand, so moving one often means moving its partner.
 */
using static Tempolane.Pictures.Places.PlaceParts;

namespace Tempolane.Pictures.Places;

/// <summary>A town in the rain: the last train crosses the viaduct, its windows lit, and the lamps blur in the wet air.</summary>
internal static class RainStationPlace
{
    private static readonly Tone Wall = new("#34406e"), Tiles = new("#1a2148"), Lamp = new("#ffdc9a"), Cool = new("#a8c4ff"), Stone = new("#46527e"), Train = new("#3a6ab0");

    public static PlaceArt Art => new("RainStation", Skyline, [Station, Shop, PlatformLamp, VeiledMoon], Floor);

    private static void Skyline(PlaceBrush brush)
    {
        foreach (var (x, y, width) in new[] { (150, 96, 170), (330, 120, 210), (660, 104, 190), (980, 124, 220), (1290, 98, 180), (1500, 122, 210), (1760, 106, 190) })
        {
            brush.Solid(Cloud(x, y, width), new("#3c4672"), 0.5);
        }

        for (var i = 0; i < 22; i++)
        {
            // Lights behind wet glass.
            var (x, y, size) = (brush.Next(30, 1890), brush.Next(110, 230), brush.Next(9.0, 24));
            // The three random values are taken before this test, so the sequence behind
            // brush.Next moves on equally whether IsLight is true or false, and later draws stay
            // the same in both cases.
            if (brush.IsLight)
            {
                brush.LampBall(x, y, size, (i % 3 == 0 ? Lamp : i % 3 == 1 ? Cool : new("#d890c8")).Mix(new("#000000"), 0.72), 0, size * 1.5);
            }
        }

        Town(brush, Roof.Flat, new("#3a4674"), new("#2a3460"), Cool, 70, 150, 92);
        // The viaduct has to come between the two towns: the flat roofs stand behind it and the
        // gabled houses in front of its piers.
        Viaduct(brush, 196);
        Town(brush, Roof.Gable, Wall, Tiles, Lamp, 22, 50, 88);
        ClockHouse(brush, 1130, 290, 1);
    }

    private static void Viaduct(PlaceBrush brush, double y)
    {
        brush.Box(0, y, PlaceArt.Width, 13, Stone);
        for (var x = 0; x < PlaceArt.Width; x += 80)
        {
            // Each bay is 80 wide with an opening from x + 9 to x + 71, exactly twice the radius
            // of 31. The arch springs at y + 44, so its crown is at y + 13, the underside of the
            // deck. The feet stay at 288 whatever y is.
            brush.Solid($"M {x} {y + 10} H {x + 80} V 288 H {x + 71} V {y + 44} A 31 31 0 0 0 {x + 9} {y + 44} V 288 H {x} Z", Stone, Tiles);
        }

        for (var i = 0; i < 5; i++)
        {
            var x = 330 + i * 116;
            // Cars are 112 long at a step of 116, which leaves gaps of 4. The last car, i == 4,
            // ends its roof at 86 and slopes down to a nose at y - 12.
            brush.Solid($"M {x} {y} V {y - 36} Q {x} {y - 42} {x + 6} {y - 42} H {x + (i == 4 ? 86 : 106)} Q {x + (i == 4 ? 108 : 112)} {y - 40} {x + 112} {y - (i == 4 ? 12 : 36)} V {y} Z", Train);
            brush.Mark($"M {x} {y - 12} h 112 v 5 h -112 z", new("#e0e6ff"), 0.7);
            // After z the pen is back at the window's corner, so each m 20 0 steps from there. The
            // fourth window ends at x + 83, before the nose starts to slope.
            brush.Lamp($"M {x + 8} {y - 34} h 15 v 16 h -15 z m 20 0 h 15 v 16 h -15 z m 20 0 h 15 v 16 h -15 z m 20 0 h 15 v 16 h -15 z", Lamp, 0.6);
        }

        // The headlamp belongs on the nose: the last car starts at 330 + 4 * 116 = 794 and ends at
        // 906. Changing the number or spacing of cars moves the nose but not this 904.
        brush.LampBall(904, y - 12, 5, Lamp, 0.7, 70);
    }

    private static void ClockHouse(PlaceBrush brush, double x, double foot, double size) => brush.At(x, foot, size, () =>
    {
        House(brush, 0, 0, 250, 66, Roof.Gable, Stone, Tiles, Lamp, 24, 1);
        House(brush, 0, 0, 62, 158, Roof.Steep, Stone.Light.Mix(Stone, 0.6), Tiles, Lamp, 24, 0.6);
        brush.Ball(0, -132, 23, Tiles);
        // A radius of 19 on the dark disc of 23 leaves a rim of 4, and the hands follow so that
        // they lie on the lit face.
        brush.LampBall(0, -132, 19, new("#fff0d0"), 0.5, 60);
        brush.Line("M 0 -132 V -145 M 0 -132 L 9 -126", Tiles, 3);
    });

    private static void Station(PlaceBrush brush) => ClockHouse(brush, 192, 386, 1.4);

    private static void Shop(PlaceBrush brush)
    {
        House(brush, 192, 384, 216, 250, Roof.Flat, Wall, Tiles, Cool, 42, 0.9);
        brush.Lamp("M 100 300 H 284 V 384 H 100 Z", Lamp, 0.26);
        for (var i = 0; i < 4; i++)
        {
            // Stripes are 50 wide at the top and 55 at the bottom, and each starts where the one
            // before ended: stripe 0 ends at 137 and stripe 1 starts at 82 + 55 = 137.
            brush.Solid($"M {82 + i * 55} 308 L {92 + i * 50} 270 h 50 L {137 + i * 55} 308 Q {110 + i * 55} 322 {82 + i * 55} 308 Z", i % 2 == 0 ? new("#8a4468") : new("#b0b4d8"));
        }
    }

    private static void PlatformLamp(PlaceBrush brush)
    {
        brush.Line("M 192 384 V 92 Q 192 56 236 56 Q 268 56 268 84", Stone.Light, 11);
        // The shade's curve peaks halfway between 62 and 108, at 85, where the pole's hook ends at
        // 84.
        brush.Solid("M 232 108 Q 268 62 304 108 Z", Stone.Light);
        brush.Glow(268, 124, 130, Lamp, 0.65);
        brush.LampBall(268, 112, 22, Lamp, 0.45);
        brush.Solid("M 100 214 Q 146 144 192 214 Z", new("#c05a78"));
        brush.Line("M 146 150 V 262 q 0 14 -12 12", new("#c8d0f0"), 5);
    }

    private static void VeiledMoon(PlaceBrush brush)
    {
        brush.Ball(192, 180, 92, new("#cdd8ff"));
        // The clouds follow the moon so that they cover its lower part.
        brush.Solid(Cloud(150, 262, 290), new("#4a5488"));
        brush.Solid(Cloud(262, 300, 210), new("#3c4674"));
    }

    private static void Floor(Canvas canvas)
    {
        canvas.Fill(new Tone("#161d40"));
        for (var i = 0; i < 36; i++)
        {
            // Six stones a row, with odd rows moved 21 to the left, about half a step, so the
            // joints do not line up. The mix takes seven values from 0.05 to 0.182.
            canvas.Box(i % 6 * 43 + 1 - (i / 6 % 2 * 21), i / 6 * 42.67 + 1, 40, 40, 10, new Tone("#161d40").Mix(Cool, 0.05 + i * 11 % 7 * 0.022));
        }

        foreach (var (x, y, size) in new[] { (70, 60, 34), (190, 150, 42), (90, 210, 30) })
        {
            canvas.Ellipse(x, y, size, size * 0.6, new Tone("#5a76b8"), opacity: 0.34);
            // Scaling both radii by 0.6 keeps the inner ring as flat as its puddle; the fill of
            // none leaves just the outline.
            canvas.Ellipse(x, y, size * 0.6, size * 0.36, "none", new Tone("#d8c8a8"), 2, 0.4);
        }
    }
}
