/*
 * Draws a hero's bare head and the face on it. Draw paints Head, with ears, skin and the shadow on
 * the forehead, and then Features, which holds all that depends on the mood. The two can be called
 * apart, but Features has to come second or the skin would cover it. Shade gives both their darker
 * skin tone.
 */
namespace Tempolane.Pictures.Figures;

/// <summary>The head without hair. Its middle is the origin of every figure; the chin lies at 108.</summary>
internal static class Face
{
    /// <summary>
    /// Serves as fill and as clip. The chin curve runs between ends at 106 with controls at 109, so
    /// it bottoms out at 106 / 4 + 109 * 3 / 4 = 108.25.
    /// </summary>
    private const string Shape = "M -90 -14 C -92 50 -56 92 -16 106 C -6 109 6 109 16 106 C 56 92 92 50 90 -14 C 88 -84 50 -112 0 -112 C -50 -112 -88 -84 -90 -14 Z";

    public static void Draw(Canvas canvas, Hero hero, Mood mood)
    {
        Head(canvas, hero);
        Features(canvas, hero, mood);
    }

    public static void Head(Canvas canvas, Hero hero)
    {
        // Ears go down before the head, which covers their inner halves.
        canvas.Ellipse(-90, 20, 15, 22, hero.Skin);
        canvas.Ellipse(90, 20, 15, 22, hero.Skin);
        canvas.Ellipse(-91, 22, 7, 12, Shade(hero), opacity: 0.6);
        canvas.Ellipse(91, 22, 7, 12, Shade(hero), opacity: 0.6);
        canvas.Path(Shape, hero.Skin);
        // The shadow is drawn wider than the head, out to x 100 and up to -120, and the clip trims
        // it to the outline.
        canvas.Inside(Shape, () => canvas.Path("M -100 -120 L 100 -120 L 100 -30 C 60 -4 20 -22 0 -10 C -30 -24 -60 -2 -100 -26 Z", Shade(hero), opacity: 0.55));
    }

    /// <summary>Everything that moves in a face.</summary>
    public static void Features(Canvas canvas, Hero hero, Mood mood)
    {
        canvas.Ellipse(-56, 56, 17, 9, new Tone("#ff7a6b"), opacity: 0.32);
        canvas.Ellipse(56, 56, 17, 9, new Tone("#ff7a6b"), opacity: 0.32);
        Eye(canvas, hero, -1, mood);
        Eye(canvas, hero, 1, mood);
        canvas.Line("M -3 48 Q 2 53 5 47", Shade(hero).Dark, 3, 0.7);
        Mouth(canvas, mood);
    }

    public static Tone Shade(Hero hero) => hero.Skin.Mix(new Tone("#b8505a"), 0.28);

    /// <summary>
    /// Drawn once with the outer corner to the right and mirrored for side -1. Brow and glints sit
    /// inside the same call, so they are scaled and mirrored too.
    /// </summary>
    private static void Eye(Canvas canvas, Hero hero, int side, Mood mood) => canvas.At(41 * side, 18, 1.14, () =>
    {
        var lash = hero.Hair.Mix(Tone.Night, 0.75);
        var brow = mood switch { Mood.Bold => "M -17 -27 L 15 -33", Mood.Calm => "M -16 -33 Q 0 -36 16 -30", _ => "M -17 -31 Q 0 -42 17 -32" };
        canvas.Line(brow, hero.Hair.Mix(Tone.Night, 0.35), 5);
        // A laugh shuts both eyes, a wink only the one on the right of the picture. The return
        // skips white and iris, but the brow is already drawn.
        if (mood == Mood.Laugh || (mood == Mood.Wink && side > 0))
        {
            canvas.Line("M -18 8 Q 0 -14 18 8", lash, 6);
            return;
        }

        const string white = "M -19 4 C -18 -17 14 -21 20 -1 C 20 19 -14 24 -19 4 Z";
        canvas.Path(white, Tone.White);
        canvas.Inside(white, () =>
        {
            canvas.Ellipse(1, 2, 14, 18, canvas.Fade(hero.Eyes.Deep, hero.Eyes.Light));
            canvas.Ellipse(1, 1, 6, 9, hero.Eyes.Mix(Tone.Night, 0.8));
            canvas.Path("M -24 -24 L 24 -24 L 24 -8 C 10 -14 -10 -13 -24 -4 Z", Tone.Night, opacity: 0.25);
        });
        canvas.Circle(-5, -5, 5, Tone.White);
        canvas.Circle(6, 9, 2.5, Tone.White, opacity: 0.8);
        canvas.Line(mood == Mood.Calm ? "M -21 0 C -12 -12 12 -14 22 -2 L 27 -4" : "M -21 3 C -17 -18 14 -22 21 -3 L 27 -7", lash, 6);
    }, flip: side < 0);

    private static void Mouth(Canvas canvas, Mood mood)
    {
        var line = new Tone("#8a2f3f");
        // A wink shares the open mouth of a laugh; a mood without a case gets the plain smile.
        switch (mood)
        {
            case Mood.Laugh or Mood.Wink:
                canvas.Path("M -19 66 Q 0 70 19 66 C 17 90 -17 90 -19 66 Z", line);
                canvas.Path("M -12 80 Q 0 72 12 80 C 8 88 -8 88 -12 80 Z", new Tone("#ff8a8a"));
                break;
            case Mood.Calm:
                canvas.Line("M -9 73 Q 0 77 9 73", line, 4);
                break;
            case Mood.Bold:
                canvas.Line("M -15 72 Q 4 80 17 68", line, 4.5);
                break;
            default:
                canvas.Line("M -14 69 Q 0 82 14 69", line, 4.5);
                break;
        }
    }
}
