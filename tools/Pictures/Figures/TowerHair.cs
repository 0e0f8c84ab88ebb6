/*
 * Draws a tower of four rolls of hair with a gold ornament and stars on top, and holds the look of
 * the hero who wears it. The rolls come first in Rise, or they would cover the ornaments.
 */
namespace Tempolane.Pictures.Figures;

/// <summary>Hair piled up like candyfloss at sunset. It comes in these colours only, and no hat fits on it.</summary>
internal static class TowerHair
{
    private static readonly Tone Lilac = new("#b98af0");

    /// <summary>
    /// Lilac must stay above this line, as static fields are set in written order. The copy made by
    /// "with" leaves the hero in the list as it was.
    /// </summary>
    public static readonly Hero Look = Hero.All[1] with { Hair = Lilac, Streak = new("#f0c4ff"), Style = HairStyle.Waves, Skin = new("#ffe0cc") };

    public static void Rise(Canvas canvas)
    {
        (double X, double Y, double Wide, double High, Tone Tone)[] rolls =
        [
            (0, -100, 114, 37, Lilac), (5, -126, 92, 31, new("#f08fd6")), (-4, -148, 66, 24, new("#ff9f9a")), (5, -165, 38, 17, new("#ffd27a")),
        ];
        // The list runs from the widest roll at the bottom to the smallest on top; going backwards
        // lets each lower roll overlap the one above.
        foreach (var (x, y, wide, high, tone) in rolls.Reverse())
        {
            canvas.Ellipse(x, y, wide, high, canvas.Fade(tone.Light, tone.Mix(new Tone("#7a4ab8"), 0.18)));
            canvas.Line($"M {Canvas.N(x - wide * 0.72)} {Canvas.N(y - high * 0.1)} Q {Canvas.N(x)} {Canvas.N(y + high * 0.75)} {Canvas.N(x + wide * 0.76)} {Canvas.N(y - high * 0.2)}", tone.Dark, 4, 0.4);
            canvas.Line($"M {Canvas.N(x - wide * 0.5)} {Canvas.N(y - high * 0.52)} Q {Canvas.N(x - wide * 0.1)} {Canvas.N(y - high * 0.86)} {Canvas.N(x + wide * 0.24)} {Canvas.N(y - high * 0.74)}", Tone.White, 6, 0.55);
        }

        canvas.At(66, -118, 1, () => canvas.Path("M 8 -25 C -20 -20 -22 18 6 24 C -34 36 -46 -30 8 -25 Z", Tone.Gold, Tone.Gold.Dark, 2.5), 12);
        Shapes.Star(canvas, -60, -102, 15, Tone.Gold);
        Shapes.Star(canvas, -26, -138, 10, Tone.White);
        Shapes.Star(canvas, 24, -158, 7, Tone.White);
        Shapes.Star(canvas, 10, -104, 8, Tone.White);
    }
}
