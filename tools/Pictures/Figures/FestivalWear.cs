/*
 * Draws the pieces of a festival costume, one method for each part of the body, in fixed colours
 * that do not depend on a hero. Hip and Leg share the Trousers, so their cloth matches. The pieces
 * are separate so that a caller can layer them with limbs and head; within a piece, later shapes
 * cover earlier ones.
 */
namespace Tempolane.Pictures.Figures;

/// <summary>For those who carry the lanterns: a long coat with waves, rolled trousers and a twisted headband.</summary>
internal static class FestivalWear
{
    private static readonly Tone Indigo = new("#3553b8");
    private static readonly Tone Coral = new("#ff7a5c");
    private static readonly Legwear Trousers = new(new("#f4f0fa"), new("#c9985a"), 78, 27);

    public static void Coat(Canvas canvas)
    {
        const string coat = "M -62 136 C -40 124 40 124 62 136 C 76 190 78 260 90 326 Q 0 338 -90 326 C -78 260 -76 190 -62 136 Z";
        canvas.Path(coat, canvas.Fade(Indigo.Light, Indigo.Mix(Tone.Night, 0.1)));
        canvas.Inside(coat, () =>
        {
            canvas.Box(-100, 296, 200, 50, 0, Tone.White);
            // Seven discs stand 32 apart with radius 20, so neighbours overlap by 8 and leave no
            // gap. The clip cuts off what passes the coat's edge.
            for (var x = -96; x <= 96; x += 32)
            {
                canvas.Circle(x, 318, 20, Indigo);
                canvas.Circle(x, 318, 12, "none", Tone.White, 4);
            }

            canvas.Path("M 38 120 C 62 180 54 260 72 340 L 110 340 L 110 120 Z", Indigo.Deep, opacity: 0.35);
            canvas.Ellipse(0, 134, 66, 20, Tone.Night, opacity: 0.22);
        });
        canvas.Path("M -34 128 L -12 330 L 12 330 L 34 128 L 20 126 L 0 214 L -20 126 Z", Coral);
        canvas.Path("M -20 126 L 0 214 L 20 126 Q 0 142 -20 126 Z", Tone.White);
        // The sash covers the lapels at the waist, and its tails and knot follow so that they hang
        // in front.
        canvas.Path("M -76 238 Q 0 250 76 238 L 79 262 Q 0 274 -79 262 Z", canvas.Fade(Tone.Gold.Light, Tone.Gold));
        canvas.Path("M -10 250 L -28 300 L -8 296 L 0 258 L 8 296 L 28 300 L 10 250 Z", Tone.Gold.Dark);
        canvas.Circle(0, 253, 12, Tone.Gold, Tone.Gold.Dark, 3);
    }

    public static void Sleeve(Canvas canvas)
    {
        canvas.Path("M -8 -14 C 28 -18 48 22 78 78 C 70 102 44 112 20 106 C 8 72 2 50 -6 36 Z", canvas.Fade(Indigo, Indigo.Dark));
        canvas.Line("M 25 103 Q 52 100 74 82", Tone.White, 10);
    }

    public static void Hip(Canvas canvas) => Trousers.Hip(canvas);

    public static void Leg(Canvas canvas)
    {
        Trousers.Leg(canvas);
        canvas.Line("M -14 122 L 14 122 M -14 104 L 14 104", Indigo, 6);
    }

    public static void Headband(Canvas canvas)
    {
        canvas.Path("M 78 -62 L 118 -106 L 128 -78 Z M 82 -58 L 138 -62 L 124 -38 Z", canvas.Fade(Tone.White, new Tone("#cfc8e6")));
        canvas.Path("M -106 -42 Q 0 -92 106 -42 L 102 -66 Q 0 -118 -102 -66 Z", canvas.Fade(Tone.White, new Tone("#dcd6ee")));
        // Stops at 60, where the last stripe ends at x 67, just short of the knot that starts at
        // 68.
        for (var x = -84; x <= 60; x += 24)
        {
            // Keeps the stripes on the middle of the curved band. Its edges average -54 at x = 106
            // and rise by 25.5 on average towards the centre, and 11236 is 106 squared. So x = 0
            // gives -79.5 and x = -84 about -63.5. The decimal point matters, as whole-number
            // division would flatten the arc.
            var y = -54 - (1 - x * x / 11236.0) * 25.5;
            canvas.Line($"M {x - 6} {Canvas.N(y + 11)} L {x + 7} {Canvas.N(y - 9)}", Indigo, 7);
        }

        canvas.Ellipse(84, -62, 16, 14, Tone.White, new Tone("#a9a0c9"), 3);
    }
}
