/*
 * Dresses a parade leader in fixed tones, without reading a Hero. Coat and Hip work in the
 * figure's coordinates, Sleeve from the shoulder, Leg from the hip and Baton around its own
 * origin, so the caller places the canvas to suit each. Hip and Leg hand over to one shared
 * Legwear, and Leg then paints stripe and boot on top.
 */
namespace Tempolane.Pictures.Figures;

/// <summary>What leads a parade: a coat with gold braid, white trousers and a staff.</summary>
internal static class ParadeWear
{
    private static readonly Tone Red = new("#d63f55");
    /// <summary>
    /// Skirt stays 0 and HasPattern false, so Hip draws trousers and Leg adds no pattern line.
    /// </summary>
    private static readonly Legwear Trousers = new(new("#f4f0fa"), new("#3a2f5c"), 128, 20);

    public static void Coat(Canvas canvas)
    {
        const string coat = "M -62 136 C -40 124 40 124 62 136 C 74 190 70 250 84 316 Q 0 330 -84 316 C -70 250 -74 190 -62 136 Z";
        canvas.Path(coat, canvas.Fade(Red.Light, Red.Mix(Tone.Night, 0.12)));
        canvas.Inside(coat, () =>
        {
            canvas.Path("M 30 120 C 60 180 44 260 66 340 L 110 340 L 110 120 Z", Red.Dark, opacity: 0.4);
            canvas.Box(-100, 270, 200, 18, 0, Tone.White);
            canvas.Ellipse(0, 134, 66, 20, Tone.Night, opacity: 0.22);
        });
        canvas.Path("M -30 142 L 30 142 L 24 262 L -24 262 Z", Tone.White);
        foreach (var y in (int[])[166, 194, 222, 250])
        {
            canvas.Line($"M -42 {y - 5} Q 0 {y + 9} 42 {y - 5}", Tone.Gold, 7);
            canvas.Circle(-42, y - 5, 7, Tone.Gold.Light);
            canvas.Circle(42, y - 5, 7, Tone.Gold.Light);
        }

        canvas.Box(-15, 266, 30, 26, 6, Tone.Gold, Tone.Gold.Dark, 3);
        canvas.Line("M -82 313 Q 0 327 82 313", Tone.Gold, 7);
        canvas.Path("M -34 124 Q 0 144 34 124 L 36 144 Q 0 164 -36 144 Z", Tone.Gold);
    }

    public static void Sleeve(Canvas canvas)
    {
        // The glove goes first and is slightly larger than Outfit.Hand, 19.5 against 17; the
        // sleeve then covers its top.
        canvas.Circle(52, 112, 19.5, canvas.Fade(Tone.White, new Tone("#d8d0ea")));
        canvas.Path("M -8 -14 C 26 -16 44 26 70 96 C 60 112 44 114 32 104 C 14 72 2 50 -6 36 Z", canvas.Fade(Red, Red.Dark));
        canvas.Line("M 32 90 L 62 79", Tone.Gold, 7);
        canvas.Line("M 37 102 L 67 91", Tone.White, 9);
        // The fringe precedes the epaulette, which covers its upper ends.
        foreach (var x in (int[])[-4, 6, 16, 26])
        {
            canvas.Line($"M {x} -4 L {x + 3} 14", Tone.Gold.Dark, 6);
        }

        canvas.Path("M -12 -8 C -8 -24 24 -24 34 -4 C 24 4 0 4 -12 -8 Z", canvas.Fade(Tone.Gold.Light, Tone.Gold));
    }

    public static void Hip(Canvas canvas) => Trousers.Hip(canvas);

    public static void Leg(Canvas canvas)
    {
        Trousers.Leg(canvas);
        canvas.Line("M 16 10 L 15 92", Red, 7);
        // The boot starts at 88 and hides the lower end of the stripe, the trouser hem at 128 and
        // the top of the shoe at 132.
        canvas.Path("M -25 88 Q 0 80 26 88 L 23 142 L -22 142 Z", canvas.Fade(Trousers.Shoe.Light, Trousers.Shoe));
        canvas.Line("M -24 91 Q 0 83 25 91", Tone.Gold, 6);
    }

    /// <summary>Points to the ground beside a hanging arm, and up from a raised one.</summary>
    public static void Baton(Canvas canvas) => canvas.At(0, 0, 1, () =>
    {
        // Drawn upright, then turned by 128 degrees: the head at (0, -98) ends near (77, 60), to
        // the right and below.
        canvas.Line("M 0 34 L 0 -86", Tone.White, 10);
        canvas.Line("M 0 22 L 0 12 M 0 -14 L 0 -24 M 0 -50 L 0 -60", Red, 10);
        canvas.Circle(0, -98, 19, canvas.Fade(Tone.Gold.Light, Tone.Gold.Dark));
        canvas.Ellipse(-7, -105, 6, 4, Tone.White, opacity: 0.8);
        canvas.Circle(0, 38, 8, Tone.Gold);
    }, 128);
}
