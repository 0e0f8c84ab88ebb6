/*
 * Holds the shapes that MonitorPictures puts together on one sheet and, for some, on pictures of
 * their own. Around and Chance are the shared tools: the first repeats a drawing in a ring, the
 * second gives the fixed random numbers behind Scatter and the videos. Gear, Fish, Cloud and Plane
 * take their colour as an argument, so that other pictures can use them in colour. All of it is
 * static and keeps no changing state.
 */
using static Tempolane.Pictures.Canvas;

namespace Tempolane.Pictures.Monitors;

/// <summary>White shapes for the monitors to tint, each within 50 units of its origin. None of them looks like a note.</summary>
internal static class Motifs
{
    public const string White = "#ffffff";

    /// <summary>In the order of the sheet's cells.</summary>
    public static readonly (string Name, Action<Canvas> Draw)[] All =
    [
        ("Star", c => c.Path(Shapes.StarPath(0, 3, 42, 5, 0.5), White, White, 8)),
        ("Sparkle", c => c.Path("M 0 -48 Q 5 -5 48 0 Q 5 5 0 48 Q -5 5 -48 0 Q -5 -5 0 -48 Z", White)),
        ("Heart", c => c.Path("M 0 42 C -70 -4 -36 -60 0 -22 C 36 -60 70 -4 0 42 Z", White)),
        ("Quaver", Quaver),
        ("Lantern", Lantern),
        ("Plane", c => Plane(c)),
        ("Gear", c => Gear(c, White)),
        ("Rays", Rays),
        ("Diamond", c => c.Line("M 0 -44 L 44 0 L 0 44 L -44 0 Z", White, 5)),
        ("Chevron", c => c.Path("M -34 -44 L -4 -44 L 36 0 L -4 44 L -34 44 L 6 0 Z", White)),
        ("Moon", c => c.Path("M 14 -44 A 45 45 0 1 0 44 16 A 36 36 0 0 1 14 -44 Z", White)),
        ("Fish", c => Fish(c, White)),
        ("Flower", c => Around(c, 5, () => c.Path("M 0 -6 C -30 -26 -16 -48 -5 -47 L 0 -40 L 5 -47 C 16 -48 30 -26 0 -6 Z", White))),
        ("StarLine", c => c.Line(Shapes.StarPath(0, 0, 46, 5, 0.55), White, 3.5)),
        ("Hexagon", c => c.Line(Shapes.StarPath(0, 0, 46, 3, 1), White, 3.5)),
        ("Cloud", c => Cloud(c, White)),
    ];

    /// <summary>
    /// Runs the same drawing count times, turned about the origin, so draw it pointing up and away
    /// from the centre. A count of 5 gives 0, 72, 144, 216 and 288 degrees; 0 draws nothing.
    /// </summary>
    public static void Around(Canvas c, int count, Action draw)
    {
        for (var i = 0; i < count; i++)
        {
            c.At(0, 0, 1, draw, i * 360.0 / count);
        }
    }

    /// <summary>
    /// The ring's line covers radii 26.5 to 37.5 and so hides the feet of the teeth at 34 and the
    /// ends of the spokes at 28. The fill may be a colour string or a Tone.
    /// </summary>
    public static void Gear(Canvas c, object fill, int teeth = 10)
    {
        Around(c, teeth, () => c.Path("M -8 -34 L -5 -48 L 5 -48 L 8 -34 Z", fill));
        Around(c, 5, () => c.Line("M 0 0 L 0 -28", fill, 6));
        c.Circle(0, 0, 32, "none", fill, 11);
    }

    /// <summary>
    /// The eye's arc ends 0.1 beside its start, because an arc in SVG with equal ends is not drawn
    /// at all.
    /// </summary>
    public static void Fish(Canvas c, object fill) => c.Path("M 46 0 Q 12 -38 -24 -5 L -46 -22 Q -38 0 -46 22 L -24 5 Q 12 38 46 0 Z M 28 -8 a 4 4 0 1 0 0.1 0 Z", fill);

    public static void Cloud(Canvas c, object fill) => c.Path("M -32 22 A 16 16 0 0 1 -30 -10 A 23 23 0 0 1 14 -16 A 15 15 0 0 1 34 -4 A 13 13 0 0 1 34 22 Z", fill);

    public static void Plane(Canvas c, string shade = "#b8b8c8")
    {
        // The shaded fold goes first, so that the white wings lie over it along their common edge.
        c.Path("M 47 -22 L -12 16 L -12 38 Z", shade);
        c.Path("M 47 -22 L -47 -4 L -20 10 Z M 47 -22 L -12 16 L 18 34 Z", White);
    }

    /// <summary>A number from 0 to 1 that is always the same for the same arguments.</summary>
    public static double Chance(int index, int salt)
    {
        // Keeps only the digits after the point of a large sine. Floor, unlike % 1, also suits
        // negative values: -3.2 gives 0.8. Changing a factor moves everything that is scattered in
        // these pictures.
        var value = Math.Sin(index * 127.1 + salt * 311.7) * 43758.5453;
        return value - Math.Floor(value);
    }

    private static void Quaver(Canvas c)
    {
        c.Ellipse(-24, 30, 16, 12, White);
        c.Ellipse(22, 20, 16, 12, White);
        c.Path("M -15 30 V -32 L 38 -44 V 20 H 31 V -26 L -8 -17 V 30 Z", White);
    }

    private static void Lantern(Canvas c)
    {
        c.Ellipse(0, -2, 32, 35, White);
        c.Box(-14, -44, 28, 9, 3, "#909090");
        c.Box(-14, 31, 28, 8, 3, "#909090");
        c.Line("M 0 39 V 47", White, 3);
        foreach (var y in (int[])[-20, -3, 14])
        {
            // Shortens the ribs towards the ends of the round body: at -3 a rib spans 30 to each
            // side, at -20 and 14 only 25.75.
            c.Line($"M {N(Math.Abs(y + 3) / 4.0 - 30)} {y} Q 0 {y + 7} {N(30 - Math.Abs(y + 3) / 4.0)} {y}", "#b0b0b0", 2);
        }
    }

    private static void Rays(Canvas c)
    {
        // Twelve wedges of 0.26 radians, about 15 degrees, stand 30 degrees apart, so rays and
        // gaps are about equally wide. They reach 60, beyond the circle of 49, so the circle forms
        // the outer edge.
        var rays = Enumerable.Range(0, 12).Select(i => i * Math.PI / 6)
            .Select(a => $"M 0 0 L {N(60 * Math.Cos(a))} {N(60 * Math.Sin(a))} L {N(60 * Math.Cos(a + 0.26))} {N(60 * Math.Sin(a + 0.26))} Z");
        c.Inside(string.Join(' ', rays), () => c.Circle(0, 0, 49, c.Glow(new Tone(White), new Tone(White))));
    }
}
