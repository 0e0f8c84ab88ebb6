/*
 * Draws a frog's rainwear in separate pieces, each with its own origin and with y running
 * downwards. Each method only adds shapes to the canvas it is given, and later shapes cover
 * earlier ones, so the order of the calls within a method matters. The hip and the first layer of
 * the leg are left to a shared Legwear, over which the boot is drawn.
 */
namespace Tempolane.Pictures.Figures;

/// <summary>For somebody who likes puddles: a frog's raincoat, rubber boots and a leaf.</summary>
internal static class RainWear
{
    private static readonly Tone Green = new("#6cc46a");
    private static readonly Tone Belly = new("#e4f5b4");
    private static readonly Tone Boots = new("#ff7a66");
    /// <summary>
    /// Must stay below Boots: static fields are set in the order in which they are written, so
    /// higher up this would take a tone not yet made.
    /// </summary>
    private static readonly Legwear Shorts = new(new("#4a6bb0"), Boots, 60, 30);

    public static void Coat(Canvas canvas)
    {
        const string coat = "M -60 136 C -40 124 40 124 60 136 C 78 200 92 280 106 340 Q 0 362 -106 340 C -92 280 -78 200 -60 136 Z";
        canvas.Path(coat, canvas.Fade(Green.Light, Green.Mix(Tone.Night, 0.14)));
        // The shade on the right runs out to x 130 while the coat ends near 106, so the same
        // outline serves again to hold the shadows in.
        canvas.Inside(coat, () =>
        {
            canvas.Ellipse(0, 262, 58, 86, Belly);
            canvas.Path("M 44 120 C 70 190 66 280 84 370 L 130 370 L 130 120 Z", Green.Dark, opacity: 0.4);
            canvas.Ellipse(0, 134, 66, 20, Tone.Night, opacity: 0.22);
        });
        canvas.Line("M 0 160 L 0 348", Green.Dark, 4, 0.6);
        foreach (var y in (int[])[190, 236, 282])
        {
            canvas.Circle(0, y, 9, Boots, Boots.Dark, 2.5);
        }

        canvas.Line("M -104 338 Q 0 360 104 338", Green.Light, 8);
        canvas.Path("M -42 128 C -36 162 -12 172 0 158 C 12 172 36 162 42 128 Q 0 146 -42 128 Z", canvas.Fade(Green, Green.Dark));
    }

    public static void Sleeve(Canvas canvas)
    {
        canvas.Path("M -8 -14 C 28 -18 48 24 78 92 C 66 114 44 118 28 106 C 12 72 2 50 -6 36 Z", canvas.Fade(Green, Green.Dark));
        canvas.Line("M 33 103 L 72 89", Green.Light, 9);
    }

    public static void Hip(Canvas canvas) => Shorts.Hip(canvas);

    public static void Leg(Canvas canvas)
    {
        Shorts.Leg(canvas);
        canvas.Path("M -27 84 Q 0 76 27 84 L 25 134 C 30 150 50 156 50 176 L -26 176 Z", canvas.Fade(Boots.Light, Boots.Dark));
        canvas.Line("M -27 86 Q 0 78 27 86", Tone.White, 8);
        canvas.Line("M -26 176 L 49 176", Tone.White, 7);
        canvas.Line("M -14 104 L -15 136", Tone.White, 6, 0.5);
    }

    /// <summary>Shades the head from behind.</summary>
    public static void Leaf(Canvas canvas) => canvas.At(46, 190, 1, () =>
    {
        // The stalk ends at -160, within the blade, whose lower edge is near -129 there. Drawn
        // first, its end is hidden.
        canvas.Line("M 0 0 Q 12 -70 0 -160", Green.Dark, 11);
        canvas.Path("M 0 -190 L -14 -268 C -92 -286 -134 -226 -112 -172 C -82 -118 76 -112 110 -170 C 136 -224 88 -288 16 -268 Z", canvas.Fade(new Tone("#a4e08a"), new Tone("#3f9f6a")));
        canvas.Line("M 0 -190 L -86 -230 M 0 -190 L -80 -164 M 0 -190 L 6 -140 M 0 -190 L 82 -164 M 0 -190 L 88 -230 M 0 -190 L 48 -262", Belly, 5, 0.75);
        canvas.Circle(62, -206, 9, Tone.White, opacity: 0.85);
        canvas.Circle(84, -190, 5, Tone.White, opacity: 0.85);
    }, 20);
}
