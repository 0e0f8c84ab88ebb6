/*
 * Draws headwear as stacked shapes on a canvas whose origin is the middle of the head, with up as
 * negative y. Each hat is painted from back to front, so the order of calls decides what hides
 * what. Details that must stop at the edge of a shape go through Inside with the same path string
 * that filled it. All hands out four of the hats as delegates, while Shako and FrogHat are not in
 * it and must be called by name.
 */
namespace Tempolane.Pictures.Figures;

/// <summary>Hats for avatars, drawn around the middle of the head. Each hides the crown of any hair.</summary>
internal static class Hats
{
    private static readonly Tone Straw = new("#f2c873");
    private static readonly Tone Coral = new("#ff7a66");
    private static readonly Tone Midnight = new("#3d35a0");
    private static readonly Tone Frog = new("#6cc46a");

    /// <summary>
    /// Whoever picks by index depends on this order, so a new hat disturbs least at the end. An
    /// entry takes only a canvas, which must already be moved to the head.
    /// </summary>
    public static readonly IReadOnlyList<Action<Canvas>> All = [SunHat, BobbleHat, TopHat, StarHat];

    /// <summary>
    /// The plume comes first because the body must cover its foot: the plume reaches down to -146,
    /// while the body's curved top stands at about -157 in the middle.
    /// </summary>
    public static void Shako(Canvas canvas)
    {
        var red = new Tone("#e0485a");
        canvas.Path("M -4 -146 C -32 -156 -26 -181 2 -180 C 30 -181 34 -156 6 -146 Z", canvas.Fade(Tone.White, new Tone("#ffc2cc")));
        canvas.Path("M -109 -58 C -112 -96 -106 -128 -101 -148 Q 0 -166 101 -148 C 106 -128 112 -96 109 -58 Q 0 -94 -109 -58 Z", canvas.Fade(red.Light, red.Dark, 20));
        canvas.Path("M -101 -148 Q 0 -166 101 -148 L 104 -134 Q 0 -152 -104 -134 Z", Tone.Gold);
        canvas.Path("M -110 -84 Q 0 -120 110 -84 L 109 -58 Q 0 -94 -109 -58 Z", Tone.White);
        canvas.Path("M -92 -66 Q 0 -96 92 -66 C 78 -34 -78 -34 -92 -66 Z", canvas.Fade(new Tone("#4a4380"), Tone.Night));
        canvas.Line("M -70 -60 Q 0 -78 70 -60", Tone.White, 4, 0.35);
        Shapes.Star(canvas, 0, -119, 24, Tone.Gold);
        Shapes.Star(canvas, 0, -119, 11, Tone.White);
    }

    public static void FrogHat(Canvas canvas)
    {
        // Eyes go before the dome, which hides what lies below about -144 at that distance from
        // the middle, so only their tops peep over it.
        foreach (var side in (int[])[-1, 1])
        {
            canvas.Circle(side * 54, -140, 34, canvas.Fade(Frog.Light, Frog));
            canvas.Circle(side * 54, -142, 23, Tone.White);
            canvas.Circle(side * 51, -139, 14, Tone.Night);
            // Not mirrored: the glint sits 5 left of each pupil's centre, at -56 and 46, as if one
            // light fell on both.
            canvas.Circle(side * 51 - 5, -145, 5, Tone.White);
        }

        const string dome = "M -110 -52 C -116 -110 -76 -151 0 -151 C 76 -151 116 -110 110 -52 Q 0 -92 -110 -52 Z";
        canvas.Path(dome, canvas.Fade(Frog.Light, Frog.Mix(Tone.Night, 0.12)));
        canvas.Line("M -34 -110 Q 0 -88 34 -110", Frog.Deep, 6);
        canvas.Ellipse(-66, -106, 13, 8, Coral, opacity: 0.6);
        canvas.Ellipse(66, -106, 13, 8, Coral, opacity: 0.6);
        canvas.Path("M -126 -48 Q 0 -104 126 -48 C 118 -30 104 -34 92 -38 Q 0 -74 -92 -38 C -104 -34 -118 -30 -126 -48 Z", canvas.Fade(Frog, Frog.Dark));
    }

    private static void SunHat(Canvas canvas)
    {
        canvas.Path("M -176 -62 C -150 -116 150 -116 176 -62 C 120 -24 64 -44 0 -44 C -64 -44 -120 -24 -176 -62 Z", canvas.Fade(Straw.Light, Straw.Dark));
        canvas.Line("M -160 -60 C -110 -40 -60 -58 0 -58 C 60 -58 110 -40 160 -60", Straw.Dark, 4, 0.5);
        const string crown = "M -108 -70 C -112 -130 -76 -169 0 -169 C 76 -169 112 -130 108 -70 Q 0 -52 -108 -70 Z";
        canvas.Path(crown, canvas.Fade(Straw.Light, Straw));
        canvas.Inside(crown, () =>
        {
            for (var y = -155; y < -100; y += 15)
            {
                canvas.Line($"M -112 {y + 18} Q 0 {y} 112 {y + 18}", Straw.Dark, 3, 0.35);
            }

            canvas.Path("M -120 -106 Q 0 -88 120 -106 L 120 -60 Q 0 -48 -120 -60 Z", canvas.Fade(Coral, Coral.Dark));
        });
        // Both loops of the bow start at the knot; flip mirrors the first, and the disc drawn
        // afterwards covers the place where they meet.
        foreach (var side in (int[])[-1, 1])
        {
            canvas.At(74, -82, 1, () => canvas.Path("M 0 0 C 10 -30 38 -30 36 -4 C 36 18 10 18 0 0 Z", Coral.Light, Coral.Dark, 3), flip: side < 0);
        }

        canvas.Circle(74, -82, 9, Coral.Dark);
    }

    private static void BobbleHat(Canvas canvas)
    {
        var (wool, band) = (new Tone("#3aa6b9"), new Tone("#fff1dc"));
        const string dome = "M -109 -70 C -112 -118 -72 -152 0 -152 C 72 -152 112 -118 109 -70 Z";
        canvas.Path(dome, canvas.Fade(wool.Light, wool.Dark));
        canvas.Inside(dome, () =>
        {
            // Five repeats from -110 to 110. Each zigzag is four strokes of 11 wide, 44 in all,
            // which equals the step, so neighbours join without a gap; change both together.
            for (var x = -110; x < 110; x += 44)
            {
                canvas.Path($"M {x} -104 l 11 -14 l 11 14 l 11 -14 l 11 14 l 0 12 l -11 -14 l -11 14 l -11 -14 l -11 14 Z", band);
                canvas.Circle(x + 22, -128, 4.5, band);
            }
        });
        canvas.Path("M -112 -84 Q 0 -108 112 -84 C 122 -70 120 -50 112 -42 Q 0 -70 -112 -42 C -120 -50 -122 -70 -112 -84 Z", canvas.Fade(band, band.Dark));
        for (var x = -96; x <= 96; x += 16)
        {
            // The ribs follow a parabola whose rise is 0 at 112 to either side, as 12544 is 112
            // squared: y is -89 in the middle and about -72 at 96. The decimal point matters,
            // since whole-number division would give 0 for each x here and leave the ribs level.
            var y = -66 - (1 - x * x / 12544.0) * 23;
            canvas.Line($"M {x} {Canvas.N(y - 9)} L {x} {Canvas.N(y + 13)}", wool.Dark, 3, 0.28);
        }

        // The darker shape is larger and lies 2 to the right and 2 below, so it shows as a rim of
        // about 5 on the right and 1 on the left.
        Shapes.Star(canvas, 0, -154, 28, band.Dark, 14, 0.82);
        Shapes.Star(canvas, -2, -156, 25, band, 14, 0.84);
    }

    private static void TopHat(Canvas canvas)
    {
        canvas.Path("M -109 -62 C -103 -100 -104 -138 -111 -166 Q 0 -184 111 -166 C 104 -138 103 -100 109 -62 Q 0 -40 -109 -62 Z", canvas.Fade(new Tone("#5a4a9a"), Tone.Night, 30));
        canvas.Path("M -84 -162 C -78 -134 -78 -104 -82 -80 L -66 -77 C -62 -104 -62 -134 -66 -165 Z", Tone.White, opacity: 0.14);
        canvas.Path("M -105 -112 Q 0 -92 105 -112 L 108 -68 Q 0 -48 -108 -68 Z", canvas.Fade(Coral, Coral.Dark));
        // The brim comes last here, unlike in SunHat and StarHat: its upturned sides lie over the
        // crown and the band.
        canvas.Path("M -140 -66 C -152 -96 -118 -92 -104 -74 Q 0 -56 104 -74 C 118 -92 152 -96 140 -66 C 112 -38 -112 -38 -140 -66 Z", canvas.Fade(new Tone("#4a3c86"), Tone.Night));
        canvas.Line("M -132 -66 C -100 -46 100 -46 132 -66", new Tone("#8a7fd0"), 4, 0.7);
        canvas.At(70, -94, 0.9, () =>
        {
            canvas.Path("M 0 6 C 10 -34 22 -70 52 -92 C 62 -60 44 -20 8 8 Z", canvas.Fade(new Tone("#ffe9a8"), Tone.Gold));
            canvas.Line("M 4 4 C 16 -30 30 -58 48 -82", Tone.Gold.Dark, 3);
            canvas.Circle(2, 8, 11, Tone.Gold, Tone.Gold.Dark, 3);
        });
    }

    private static void StarHat(Canvas canvas)
    {
        const string cone = "M -108 -66 C -98 -114 -56 -158 0 -174 C 38 -184 78 -180 98 -150 C 74 -158 66 -144 78 -120 C 88 -104 102 -90 108 -66 Q 0 -44 -108 -66 Z";
        canvas.Path("M -170 -56 C -140 -104 140 -104 170 -56 C 120 -28 -120 -28 -170 -56 Z", canvas.Fade(Midnight, Midnight.Deep));
        canvas.Path(cone, canvas.Fade(Midnight.Light, Midnight.Dark, 60));
        canvas.Inside(cone, () =>
        {
            canvas.Path("M 34 -190 C 44 -140 64 -96 130 -50 L 130 -190 Z", Midnight.Deep, opacity: 0.35);
            canvas.Path("M -130 -98 Q 0 -72 130 -98 L 130 -62 Q 0 -40 -130 -62 Z", Tone.Gold);
            Shapes.Star(canvas, -26, -122, 16, Tone.Gold);
            Shapes.Star(canvas, 26, -148, 11, Tone.White);
            Shapes.Star(canvas, 52, -112, 9, Tone.Gold);
            Shapes.Star(canvas, -66, -104, 8, Tone.White);
        });
        // Hangs from the folded tip near (98, -150), partly beyond the cone, so it is drawn
        // outside the clip that would cut it.
        Shapes.Star(canvas, 99, -142, 16, Tone.Gold);
        canvas.Line("M -160 -56 C -110 -36 110 -36 160 -56", Midnight.Light, 4, 0.6);
    }
}
