/*
 * Draws the neck, torso, clothes and hanging sleeve of a figure from a hero's tones. Body fills
 * Torso, shades it and then calls Wear, which picks one set of details by the hero's Collar. Wear
 * relies on the torso being painted already and clips to the same path where a pattern would spill
 * over. Neck, Body and Skirt use the figure's own coordinates, whereas Hand and Sleeve start from
 * the shoulder, so their caller must move the canvas there first.
 */
namespace Tempolane.Pictures.Figures;

/// <summary>Neck and body, and what they wear.</summary>
internal static class Outfit
{
    /// <summary>
    /// Serves as both the fill and the clip for stripes, hem and knitting, so a change of shape
    /// moves them together. ParadeWear.Coat repeats its shoulder line in a string of its own and
    /// does not follow.
    /// </summary>
    public const string Torso = "M -62 136 C -40 124 40 124 62 136 C 74 190 68 250 72 300 L -72 300 C -68 250 -74 190 -62 136 Z";

    /// <summary>
    /// Does not look at HasSkirt; whether to draw it is left to the caller. The white hem goes
    /// last, over the ends of the pleats.
    /// </summary>
    public static void Skirt(Canvas canvas, Hero hero)
    {
        canvas.Path("M -71 256 L 71 256 L 108 338 Q 0 356 -108 338 Z", canvas.Fade(hero.Accent.Dark, hero.Accent));
        canvas.Line("M -34 266 L -48 342 M 0 266 L 0 346 M 34 266 L 48 342", hero.Accent.Dark, 5, 0.6);
        canvas.Line("M -106 339 Q 0 357 106 339", Tone.White, 9);
    }

    /// <summary>
    /// Reaches down to about 148 in the middle, past the torso's edge at 127, so a body painted
    /// afterwards overlaps it without a gap.
    /// </summary>
    public static void Neck(Canvas canvas, Tone skin)
        => canvas.Path("M -22 90 L -24 138 C -10 152 10 152 24 138 L 22 90 Z", skin.Mix(new Tone("#b8505a"), 0.32));

    /// <summary>What covers the chest.</summary>
    public static void Body(Canvas canvas, Hero hero)
    {
        canvas.Path(Torso, canvas.Fade(hero.Outfit.Light, hero.Outfit));
        canvas.Inside(Torso, () => canvas.Path("M 24 120 C 56 180 40 260 60 310 L 90 310 L 90 120 Z", hero.Outfit.Dark, opacity: 0.4));
        Wear(canvas, hero);
    }

    /// <summary>
    /// There is one case per Collar value and no default, so an unlisted value adds nothing and
    /// raises no error.
    /// </summary>
    public static void Wear(Canvas canvas, Hero hero)
    {
        var (main, accent) = (hero.Outfit, hero.Accent);
        switch (hero.Collar)
        {
            case Collar.Happi:
                canvas.Path("M -36 128 L -10 300 L 10 300 L 36 128 L 20 130 L 0 220 L -20 130 Z", accent);
                canvas.Path("M -71 262 L 71 262 L 72 286 L -72 286 Z", accent.Dark);
                for (var x = -60; x <= 60; x += 24)
                {
                    canvas.Circle(x, 274, 6, Tone.White, opacity: 0.9);
                }

                break;
            case Collar.Cape:
                // Reaches 124 to each side, far beyond the torso, so a clip to Torso would cut it
                // off.
                canvas.Path("M -30 122 C -92 130 -118 190 -124 250 C -80 268 -40 232 0 228 C 40 232 80 268 124 250 C 118 190 92 130 30 122 C 14 140 -14 140 -30 122 Z", canvas.Fade(main.Light, main.Dark));
                canvas.Line("M -122 244 C -80 260 -40 224 0 220 C 40 224 80 260 122 244", accent, 7);
                canvas.Circle(0, 146, 13, accent, Tone.Gold, 4);
                break;
            case Collar.Sailor:
                canvas.Path("M -54 130 L -60 190 L -14 196 L 0 226 L 14 196 L 60 190 L 54 130 L 26 126 L 0 170 L -26 126 Z", accent);
                canvas.Line("M -52 178 L -18 184 M 52 178 L 18 184", Tone.White, 4);
                canvas.Path("M 0 200 L -22 236 L 0 226 L 22 236 Z", hero.Eyes);
                break;
            case Collar.Overalls:
                // The cloth takes the hair's tones rather than outfit or accent, so a new hair
                // tone recolours the overalls too.
                canvas.Path("M -44 190 L 44 190 L 54 300 L -54 300 Z", hero.Hair.Dark);
                canvas.Line("M -40 194 L -34 132 M 40 194 L 34 132", hero.Hair.Dark, 15);
                canvas.Circle(-38, 200, 7, Tone.Gold);
                canvas.Circle(38, 200, 7, Tone.Gold);
                canvas.Box(-22, 222, 44, 34, 8, hero.Hair.Deep);
                break;
            case Collar.Apron:
                canvas.Path("M -40 164 L 40 164 L 60 300 L -60 300 Z", accent);
                canvas.Line("M -38 168 L -30 130 M 38 168 L 30 130", accent, 10);
                canvas.Line("M -20 214 Q 0 230 20 214", accent.Light, 6);
                break;
            case Collar.Hood:
                canvas.Path("M -60 130 C -70 172 -30 188 0 188 C 30 188 70 172 60 130 C 40 156 -40 156 -60 130 Z", main.Dark);
                canvas.Line("M -14 184 L -16 222 M 14 184 L 16 222", accent, 6);
                canvas.Path("M -40 248 L 40 248 L 48 284 L -48 284 Z", main.Dark, opacity: 0.8);
                break;
            case Collar.Stripes:
                canvas.Inside(Torso, () =>
                {
                    // Five bars, at 146 to 282. They are wider than the torso and rely on the
                    // clip; the neckline follows outside it.
                    for (var y = 146; y < 300; y += 34)
                    {
                        canvas.Box(-90, y, 180, 15, 0, accent);
                    }
                });
                canvas.Line("M -34 130 Q 0 154 34 130", main.Dark, 9);
                break;
            case Collar.Lapels:
                canvas.Path("M -26 128 L 0 214 L 26 128 Z", Tone.White);
                canvas.Path("M -40 126 L -8 214 L -44 196 L -52 140 Z M 40 126 L 8 214 L 44 196 L 52 140 Z", main.Dark);
                canvas.Path("M -6 150 L 6 150 L 10 196 L 0 208 L -10 196 Z", accent);
                canvas.Circle(0, 236, 6, accent);
                canvas.Circle(0, 264, 6, accent);
                break;
            case Collar.Zip:
                canvas.Path("M -40 126 C -30 150 30 150 40 126 L 46 146 C 30 170 -30 170 -46 146 Z", accent);
                canvas.Line("M 0 160 L 0 290", accent.Light, 6);
                canvas.Path("M -72 282 L 72 282 L 72 300 L -72 300 Z", accent);
                break;
            case Collar.Plain:
                canvas.Path("M -30 126 L 0 162 L 30 126 L 42 138 L 16 180 L 0 164 L -16 180 L -42 138 Z", accent);
                // Buttons at 190, 222 and 254; the next would be at 286, on the hem that begins at
                // 284.
                for (var y = 190; y < 280; y += 32)
                {
                    canvas.Circle(0, y, 5, accent);
                }

                canvas.Inside(Torso, () => canvas.Box(-90, 284, 180, 20, 0, accent));
                Shapes.Star(canvas, 36, 204, 15, Tone.Gold);
                break;
            case Collar.Knit:
                canvas.Path("M -34 128 L 0 190 L 34 128 L 22 126 L 0 164 L -22 126 Z", accent);
                canvas.Inside(Torso, () =>
                {
                    for (var y = 206; y < 300; y += 26)
                    {
                        // Eight strokes of 18 make 144, from -72 to 72, which is the torso's width
                        // at its foot; the clip trims the rows higher up.
                        canvas.Line($"M -72 {y} l 18 12 l 18 -12 l 18 12 l 18 -12 l 18 12 l 18 -12 l 18 12 l 18 -12", accent, 5, 0.8);
                    }
                });
                break;
            case Collar.Ruffle:
                for (var i = -3; i <= 3; i++)
                {
                    // The row sags as a parabola: y is 142 at the ends, where i is -3 or 3, and
                    // 142 + 9 * 1.4 = 154.6 in the middle. Comparing the remainder with 0 keeps
                    // the colours alternating for negative i, where it can be -1.
                    canvas.Circle(i * 14, 142 + (9 - i * i) * 1.4, 14, i % 2 == 0 ? Tone.White : accent.Light);
                }

                canvas.Line("M 0 180 L 0 290", accent, 5);
                for (var y = 190; y < 290; y += 26)
                {
                    canvas.Circle(0, y, 6, Tone.Gold);
                }

                break;
        }
    }

    /// <summary>Measured from the shoulder, like the sleeve.</summary>
    public static void Hand(Canvas canvas, Tone skin) => canvas.Circle(52, 112, 17, skin);

    /// <summary>
    /// The cloth reaches down to about 110 and the hand's circle begins at 95, so Hand has to be
    /// drawn first for the sleeve to lie over it.
    /// </summary>
    public static void Sleeve(Canvas canvas, Hero hero)
    {
        canvas.Path("M -8 -14 C 26 -16 44 26 70 96 C 60 112 44 114 32 104 C 14 72 2 50 -6 36 Z", canvas.Fade(hero.Outfit, hero.Outfit.Dark));
        canvas.Line("M 36 100 L 66 90", hero.Accent, 8);
    }
}
