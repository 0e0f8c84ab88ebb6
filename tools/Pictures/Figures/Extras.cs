/*
 * Draws the accessory named by hero.Extra on top of a finished head, in the head's own
 * coordinates. Draw picks one case, and a value without a case draws nothing. Inside a case the
 * order of calls is the layering, from back to front. Headphones needs only a canvas and a colour,
 * so it can also be drawn without a hero.
 */
using static Tempolane.Pictures.Canvas;

namespace Tempolane.Pictures.Figures;

/// <summary>The one thing that nobody else wears.</summary>
internal static class Extras
{
    public static void Draw(Canvas canvas, Hero hero)
    {
        var accent = hero.Accent;
        switch (hero.Extra)
        {
            case Extra.Goggles:
                // The strap comes first, so that the two lenses cover its middle.
                canvas.Line("M -98 -70 Q 0 -104 98 -70", Tone.Ink, 12);
                foreach (var x in (int[])[-32, 32])
                {
                    canvas.Circle(x, -86, 27, Tone.Gold, Tone.Ink, 6);
                    canvas.Circle(x, -86, 17, new Tone("#7fd8ff"));
                    canvas.Line($"M {x - 8} -90 L {x + 2} -98", Tone.White, 5);
                }

                break;
            case Extra.Stars:
                Shapes.Star(canvas, 66, -66, 24, Tone.Gold);
                Shapes.Star(canvas, 94, -34, 13, Tone.White);
                Shapes.Star(canvas, 34, -90, 11, accent);
                break;
            case Extra.Cap:
                canvas.Path("M -96 -64 C -110 -140 -60 -176 6 -172 C 72 -168 112 -130 96 -66 C 40 -92 -40 -92 -96 -64 Z", Tone.White);
                canvas.Path("M -98 -60 C -40 -92 40 -94 98 -62 L 94 -40 C 40 -68 -40 -66 -94 -38 Z", accent);
                canvas.Path("M -84 -44 C -40 -66 40 -68 84 -46 C 70 -22 -70 -20 -84 -44 Z", Tone.Night);
                canvas.Circle(0, -78, 13, Tone.Gold);
                break;
            case Extra.Sprout:
                // The stem starts at -124, below the top of the fringe at -132, so no gap shows
                // between hair and plant. Both leaves grow from its upper end.
                canvas.Line("M 0 -124 Q 4 -150 0 -166", new Tone("#4d7a2a"), 7);
                canvas.Path("M 0 -164 C -44 -196 -66 -170 -60 -150 C -36 -140 -12 -146 0 -164 Z", new Tone("#8fd14f"));
                canvas.Path("M 0 -164 C 40 -204 70 -182 66 -158 C 40 -144 14 -148 0 -164 Z", new Tone("#6fb53a"));
                break;
            case Extra.Headband:
                canvas.Path("M -100 -58 C -40 -96 50 -98 100 -66 L 98 -40 C 50 -72 -40 -68 -98 -32 Z", accent);
                canvas.Path("M 92 -58 L 140 -80 L 130 -50 L 146 -26 L 94 -44 Z", accent.Dark);
                break;
            case Extra.Glasses:
                // The lenses are centred on x 41, where Face puts the eyes, and have no fill, so
                // the eyes stay visible. Move them along with the eyes.
                foreach (var x in (int[])[-41, 41])
                {
                    canvas.Circle(x, 21, 31, "none", accent.Dark, 6);
                }

                // With radius 31 round 41 a lens spans 10 to 72, which is why the bridge ends at
                // 10 and the side arms start at 72.
                canvas.Line("M -10 18 Q 0 12 10 18 M -72 16 L -92 10 M 72 16 L 92 10", accent.Dark, 6);
                canvas.Line("M 24 8 L 36 -2 M -58 8 L -46 -2", Tone.White, 5, 0.8);
                break;
            case Extra.PostCap:
                // Takes the colours of the outfit, so a change of costume recolours the cap too.
                canvas.Path("M -92 -78 C -96 -150 -50 -166 0 -166 C 50 -166 96 -150 92 -78 C 40 -100 -40 -100 -92 -78 Z", hero.Outfit);
                canvas.Path("M -92 -80 C -40 -104 40 -104 92 -80 L 108 -50 C 50 -80 -50 -80 -108 -50 Z", hero.Outfit.Dark);
                canvas.Box(-20, -134, 40, 27, 5, accent);
                canvas.Line("M -19 -132 L 0 -118 L 19 -132", hero.Outfit.Dark, 4);
                break;
            case Extra.Headphones:
                Headphones(canvas, accent);
                break;
            case Extra.TopHat:
                // The hat is drawn upright round the middle of its brim, then set off centre and
                // turned as one piece.
                canvas.At(46, -128, 1, () =>
                {
                    canvas.Path("M -34 -66 L 34 -66 L 28 4 L -28 4 Z", Tone.Night);
                    canvas.Path("M -30 -22 L 30 -22 L 28 -2 L -28 -2 Z", accent);
                    canvas.Ellipse(0, 4, 52, 12, Tone.Night);
                    canvas.Ellipse(0, -66, 34, 7, Tone.Ink);
                }, angle: 16);
                break;
            case Extra.Bolt:
                canvas.Path("M 62 -90 L 96 -96 L 80 -62 L 104 -64 L 58 -6 L 68 -44 L 46 -42 Z", accent, Tone.Ink, 4);
                break;
        }
    }

    public static void Headphones(Canvas canvas, Tone accent)
    {
        canvas.Line("M -100 10 C -116 -90 -66 -146 0 -146 C 66 -146 116 -90 100 10", Tone.Ink, 15);
        // The narrow coloured line runs on the wide dark one, which stays visible as its border.
        canvas.Line("M -100 0 C -112 -88 -64 -140 0 -140 C 64 -140 112 -88 100 0", accent, 5);
        foreach (var x in (int[])[-104, 104])
        {
            // Each cup is centred on x: at 104 it spans 87 to 121 and hides the outer part of the
            // ear. The pad, 18 wide, sits in its middle.
            canvas.Box(x - 17, -8, 34, 62, 16, Tone.Ink);
            canvas.Box(x - 9, 4, 18, 38, 9, accent);
        }

    }
}
