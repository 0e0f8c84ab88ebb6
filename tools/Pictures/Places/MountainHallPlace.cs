/*
 * Draws a cave hall as a strip of horizon, four cells and a ground tile, which PlaceArt collects.
 * Eyes and Crystal are the shared parts; they take a position and a size and scale everything from
 * it, so they fit the small horizon and the large cells alike. The horizon is layered from the far
 * ridge to the roof of the cave. In the light pass the later layers are black and cut into the
 * lamps behind them, so moving a call changes what shines as well as what is seen.
 */
using static Tempolane.Pictures.Places.PlaceParts;

namespace Tempolane.Pictures.Places;

/// <summary>The hall inside the mountain: pillars as thick as towers, crystals, fires, and eyes that open one pair after the other.</summary>
internal static class MountainHallPlace
{
    private static readonly Tone Rock = new("#14463e"), Deep = new("#061c1c"), Glow = new("#6affb0"), Fire = new("#ffb04a"), Eye = new("#ffe66a"), Gold = new("#c89038");

    public static PlaceArt Art => new("MountainHall", Skyline, [Pillar, Crystals, Brazier, Crown], Floor);

    private static void Eyes(PlaceBrush brush, double x, double y, double size)
    {
        foreach (var side in (int[])[-1, 1])
        {
            // The middle of an eye lies 1.3 sizes to the side and the eye is 2 sizes wide, which
            // leaves 0.6 of a size between the two. A pair thus takes 4.6 sizes in all.
            brush.Lamp($"M {x + side * size * 1.3 - size} {y} q {size} {-size * 1.1} {size * 2} 0 q {-size} {size * 1.1} {-size * 2} 0 Z", Eye, 0.12);
            // The slit is a Line and not a LampLine, so it stays black on the lit eye.
            brush.Line($"M {x + side * size * 1.3} {y - size * 0.35} v {size * 0.7}", Deep, size * 0.42);
        }
    }

    private static void Crystal(PlaceBrush brush, double x, double foot, double height, double lean, Tone tone)
    {
        // The tip is moved sideways by lean. Both faces share the edge from the foot to the tip,
        // and the left one is lighter, which gives the crystal its fold.
        var half = height * 0.15;
        brush.Glow(x + lean * 0.6, foot - height * 0.6, height * 0.9, tone, 0.4);
        brush.Lamp($"M {x - half} {foot} L {x + lean - half} {foot - height * 0.8} L {x + lean} {foot - height} L {x + lean * 0.5} {foot} Z", tone.Light, 0.4);
        brush.Lamp($"M {x + lean * 0.5} {foot} L {x + lean} {foot - height} L {x + lean + half} {foot - height * 0.76} L {x + half} {foot} Z", tone, 0.34);
    }

    private static void Skyline(PlaceBrush brush)
    {
        Hills(brush, new("#1c6654"), new("#2a8a64"), 56, 46, 1);
        // Throne has its origin at the middle of its foot, with negative y upward, so At sets it
        // on the ground. It reaches from 770 to 1150, between the pillars that end at 757 and
        // begin at 1163.
        brush.At(960, 288, 1, () => Throne(brush));
        foreach (var (x, width) in new[] { (150, 78), (420, 62), (680, 86), (1240, 86), (1500, 62), (1770, 78) })
        {
            brush.Solid($"M {x - width * 0.9} 0 Q {x - width * 0.36} 60 {x - width * 0.34} 150 Q {x - width * 0.4} 240 {x - width * 0.8} 288 H {x + width * 0.8} Q {x + width * 0.4} 240 {x + width * 0.34} 150 Q {x + width * 0.36} 60 {x + width * 0.9} 0 Z", Rock, Deep.Mix(Rock, 0.5));
            brush.LampLine($"M {x} 96 l -9 15 l 9 15 l 9 -15 Z M {x} 140 v 30 M {x - 9} 150 l 9 9 l 9 -9", Glow, 4, 0.24);
        }

        Hills(brush, Deep.Mix(Rock, 0.7), Deep, 22, 20, 3);
        for (var i = 0; i < 15; i++)
        {
            // The arguments are evaluated from left to right and take three random numbers for a
            // pair. Both passes must take them alike, or the lit eyes would miss the dull ones.
            // The literals with a decimal point choose the double overload; whole numbers would
            // choose the one that includes its upper end.
            Eyes(brush, 60 + i * 127 + brush.Next(-20.0, 20), 258 - brush.Next(0.0, 26), brush.Next(5.0, 9));
        }

        foreach (var (x, height, lean) in new[] { (290, 74, -9), (316, 52, 12), (560, 66, 10), (1100, 56, -8), (1380, 82, 9), (1352, 54, -14), (1650, 64, 8) })
        {
            Crystal(brush, x, 288, height, lean, Glow);
        }

        // The roof of the cave.
        var path = "M 0 0 V 30";
        for (var i = 0; i < 32; i++)
        {
            // A tooth is 60 wide and its tip hangs 20 to 77 below y = 30: for i = 1 it is 20 + 37
            // = 57, so the tip is at 87. After 32 teeth the path is at 1920 and again at 30, so
            // the ends of the strip meet.
            path += $" l 30 {20 + i * 37 % 58} L {(i + 1) * 60} 30";
        }

        brush.Solid(path + " V 0 Z", Deep);
    }

    private static void Throne(PlaceBrush brush)
    {
        brush.Solid("M -190 0 V -14 H -150 V -28 H -110 V -42 H 110 V -28 H 150 V -14 H 190 V 0 Z", Rock.Light.Mix(Rock, 0.6));
        brush.Solid("M -70 -40 L -78 -170 L -44 -140 L -26 -196 L 0 -152 L 26 -196 L 44 -140 L 78 -170 L 70 -40 Z", Deep);
        brush.Solid("M -64 -40 Q -74 -112 0 -118 Q 74 -112 64 -40 Z", new("#2a7a5c"));
        brush.Solid("M -40 -112 L -50 -150 L -24 -132 L 0 -160 L 24 -132 L 50 -150 L 40 -112 Z", Gold);
        Eyes(brush, 0, -84, 13);
        foreach (var x in (int[])[-168, 168])
        {
            brush.Box(x - 14, -44, 28, 44, Deep);
            brush.Lamp($"M {x - 15} -44 Q {x - 20} -70 {x} -92 Q {x + 20} -70 {x + 15} -44 Z", Fire, 0.4);
            brush.Glow(x, -66, 80, Fire, 0.55);
        }
    }

    private static void Pillar(PlaceBrush brush)
    {
        brush.Solid("M 84 0 Q 132 60 134 190 Q 124 330 70 384 H 314 Q 260 330 250 190 Q 252 60 300 0 Z", Rock, Deep);
        brush.LampLine("M 192 96 l -20 32 l 20 32 l 20 -32 Z M 192 190 v 64 M 172 210 l 20 20 l 20 -20 M 172 274 h 40", Glow, 8, 0.26);
        Eyes(brush, 112, 356, 9);
    }

    private static void Crystals(PlaceBrush brush)
    {
        Crystal(brush, 120, 384, 170, -34, Glow);
        Crystal(brush, 262, 384, 200, 38, new("#5ad8e0"));
        Crystal(brush, 192, 384, 290, 6, Glow);
        // The mound comes last because it covers the flat feet of the three crystals.
        brush.Solid("M 60 384 Q 110 330 190 350 Q 290 326 330 384 Z", Deep.Mix(Rock, 0.5));
    }

    private static void Brazier(PlaceBrush brush)
    {
        brush.Line("M 142 384 L 184 250 M 242 384 L 200 250 M 158 330 H 226", Gold.Dark, 12);
        brush.Solid("M 126 206 H 258 L 228 256 H 156 Z", Gold.Dark);
        brush.Glow(192, 150, 170, Fire, 0.6);
        brush.Lamp("M 138 206 Q 120 146 166 116 Q 170 84 192 56 Q 204 96 222 112 Q 264 146 246 206 Z", Fire, 0.34);
        brush.Lamp("M 164 206 Q 158 164 188 134 Q 228 164 220 206 Z", new("#fff0a8"), 0.5);
    }

    /// <summary>
    /// Nothing here is a lamp, so the crown is a plain black shape in the light pass.
    /// </summary>
    private static void Crown(PlaceBrush brush)
    {
        brush.Solid("M 70 270 L 44 120 L 118 186 L 192 76 L 266 186 L 340 120 L 314 270 Z", new("#f0b850"));
        brush.Solid("M 70 270 H 314 V 300 H 70 Z", Gold);
        foreach (var (x, tone) in new[] { (122, new Tone("#e05a6a")), (192, new Tone("#6ae8e0")), (262, new Tone("#e05a6a")) })
        {
            brush.Solid($"M {x} 206 l 17 24 l -17 24 l -17 -24 Z", tone);
        }
    }

    private static void Floor(Canvas canvas) => PlaceParts.Floor(canvas, new("#0a2a28"), 26, 8, (_, _, pick) =>
    {
        // One pick sets width, shade and crack together: a slab whose crack glows has a pick below
        // 0.24 and is therefore less than 24.8 wide at its first edge, and among the darker ones.
        canvas.Path($"M 0 0 l {20 + pick * 20:0} -9 l 17 15 l -9 21 l -30 3 Z", new Tone("#0a2a28").Mix(Rock.Light, 0.16 + pick * 0.16));
        canvas.Line("M 0 0 l 14 10 l 3 16", pick < 0.24 ? Glow : Deep, 2.4, 0.55);
    });
}
