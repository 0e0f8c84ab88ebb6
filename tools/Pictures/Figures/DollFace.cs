/*
 * Draws an avatar's face in three passes, Whites, Irises and Lines, so that the irises can take a
 * colour apart from the rest. A DollFace holds the proportions, and the letter given to Lines
 * picks the expression of eyes, brows, cheeks and mouth. Whites fills the outline from Opening,
 * Irises clips to it, and Eye inks its upper edge. Eyes places and mirrors both sides, so the code
 * for an eye works round the middle of a single one.
 */
namespace Tempolane.Pictures.Figures;

/// <summary>What tells one avatar's face from the next.</summary>
/// <param name="Width">Half the width of an eye.</param>
/// <param name="Height">Half its height.</param>
/// <param name="Tilt">Degrees by which the outer corners rise.</param>
/// <param name="Lid">How much of the eye its lid covers, 0 to 1.</param>
internal sealed record DollFace(double Width, double Height, double Tilt = 0, double Lid = 0, double Brow = 5, bool HasLashes = false, Mark Mark = Mark.None)
{
    /// <summary>
    /// The first five values go by position: width, height, tilt, lid and brow. So (20, 25, 2,
    /// 0.34, 7) has its lid a third shut under a thick brow.
    /// </summary>
    public static readonly IReadOnlyList<DollFace> All =
    [
        new(20, 27), new(21, 24, 9, HasLashes: true), new(20, 25, -8, Brow: 4), new(20, 25, 2, 0.34, 7),
        new(17, 23, Brow: 4, Mark: Mark.Freckles), new(21, 28, 3, HasLashes: true, Brow: 3.5), new(20, 23, 7, 0.12, 8.5, Mark: Mark.Plaster), new(23, 29, -3, Brow: 4),
        new(21, 21, 6, 0.1, Mark: Mark.Mole), new(20, 27, 2, Brow: 5.5), new(19, 30, HasLashes: true, Mark: Mark.Star), new(21, 24, 11, 0.08, 5, Mark: Mark.Fang),
        new(19, 26, -10, Brow: 4, Mark: Mark.Freckles), new(21, 22, 5, 0.38, 6.5), new(18, 25, Brow: 6, Mark: Mark.Stripes), new(22, 27, 4, HasLashes: true, Mark: Mark.Heart),
    ];

    private const double EyeX = 41;
    private const double EyeY = 27;
    private static readonly Tone Ink = new("#33224f");
    private static readonly Tone Lips = new("#8a2f3f");

    /// <summary>The whites of open eyes.</summary>
    public void Whites(Canvas canvas) => Eyes(canvas, _ => canvas.Path(Opening(), new Tone("#fffdfb")));

    /// <summary>The part that takes the colour of the eyes, or has one of its own.</summary>
    public void Irises(Canvas canvas, Tone? tone = null) => Eyes(canvas, _ => canvas.Inside(Opening(), () =>
    {
        // Without a tone the iris fades from grey to white, ready to be tinted; with one it fades
        // from the tone's deep to its light shade. The clip lets a lowered lid cover its top.
        canvas.Ellipse(0, 2, Width * 0.78, Height * 0.84, canvas.Fade(tone?.Deep ?? new Tone("#6f6884"), tone?.Light ?? new Tone("#ffffff")), tone?.Deep ?? new Tone("#5a5370"), 2.5);
        canvas.Ellipse(0, 1, Width * 0.36, Height * 0.44, new Tone("#2c2540"));
    }));

    /// <summary>Everything else that an expression is made of.</summary>
    public void Lines(Canvas canvas, char letter)
    {
        foreach (var side in (int[])[-1, 1])
        {
            canvas.Ellipse(side * 63, 58, letter is 'H' or 'G' ? 18 : 15, letter is 'H' or 'G' ? 10 : 8, new Tone("#ff6f7d"), opacity: letter is 'H' or 'G' ? 0.5 : 0.34);
        }

        DrawMark(canvas);
        Eyes(canvas, side => Eye(canvas, letter, side));
        foreach (var side in (int[])[-1, 1])
        {
            // Brows start from y 0 and are not turned with the eye, as BrowOf works out height and
            // tilt itself.
            canvas.At(side * EyeX, 0, 1, () => BrowOf(canvas, letter), flip: side < 0);
        }

        canvas.Line("M -3 51 Q 0 54 3 51", new Tone("#c2606a"), 3, 0.7);
        Mouth(canvas, letter);
    }

    private void Eyes(Canvas canvas, Action<int> draw)
    {
        foreach (var side in (int[])[-1, 1])
        {
            // The left eye is the right one mirrored, so its turn needs the other sign for both
            // outer corners to rise: a Tilt of 9 turns the right eye by -9 and the left by 9.
            canvas.At(side * EyeX, EyeY, 1, () => draw(side), -Tilt * side, flip: side < 0);
        }
    }

    /// <summary>An eye seen with its outer corner to the right.</summary>
    private string Opening()
    {
        // The lid moves the top edge from -Height at 0 to the middle at 0.5. With Height 25 and
        // Lid 0.34 it is -25 * 0.32 = -8, while the lower edge stays. The factors above 1 make up
        // for a curve falling short of its control points.
        var (w, h, top) = (Canvas.N(Width), Height, -Height * (1 - 2 * Lid));
        return $"M -{w} 3 C -{w} {Canvas.N(top * 1.15)} {w} {Canvas.N(top * 1.2)} {w} 1 C {w} {Canvas.N(h * 1.25)} -{w} {Canvas.N(h * 1.25)} -{w} 3 Z";
    }

    private void Eye(Canvas canvas, char letter, int side)
    {
        var w = Width;
        // H and D draw a shut eye as one arc, bowed up for H and down for D. Nothing here hides
        // whites or irises, so for a shut eye the caller has to leave those passes out.
        switch (letter)
        {
            case 'H':
                canvas.Line($"M {Canvas.N(-w)} 8 Q 0 {Canvas.N(-Height * 0.95)} {Canvas.N(w)} 8", Ink, 7);
                return;
            case 'D':
                canvas.Line($"M {Canvas.N(-w)} 4 Q 0 {Canvas.N(Height * 0.62)} {Canvas.N(w)} 3 L {Canvas.N(w + 5)} -1", Ink, 6.5);
                return;
        }

        var top = -Height * (1 - 2 * Lid);
        // These are the control points of the upper edge in Opening, which keeps the ink on the
        // rim; change both together.
        canvas.Line($"M {Canvas.N(-w)} 1 C {Canvas.N(-w)} {Canvas.N(top * 1.15)} {Canvas.N(w)} {Canvas.N(top * 1.2)} {Canvas.N(w)} 0 L {Canvas.N(w + 5)} -5", Ink, 7);
        if (HasLashes)
        {
            canvas.Line($"M {Canvas.N(w - 3)} {Canvas.N(top * 0.5)} L {Canvas.N(w + 7)} {Canvas.N(top * 0.5 - 7)}", Ink, 4.5);
        }

        canvas.Line($"M {Canvas.N(-w * 0.45)} {Canvas.N(Height * 0.9)} Q 0 {Canvas.N(Height)} {Canvas.N(w * 0.5)} {Canvas.N(Height * 0.86)}", Ink, 2.5, 0.55);

        // Light comes from one side, so the glints are not mirrored with the eye.
        var glint = letter == 'G' ? 8 : 6.2;
        // A glint sits at most 9 above the middle and slides down under a heavy lid: with Height
        // 22 and Lid 0.38, top is -5.28 and the round glint lies at about -2.2.
        if (letter == 'G')
        {
            Shapes.Star(canvas, -6 * side, Math.Max(-9, top * 0.4), 10.5, Tone.White, 4, 0.42);
        }
        else
        {
            canvas.Circle(-6 * side, Math.Max(-9, top * 0.42), glint, Tone.White);
        }

        canvas.Circle(6 * side, Height * 0.42, 3.2, Tone.White, opacity: 0.9);
        if (letter == 'S')
        {
            canvas.Ellipse(0, Height * 0.78, w * 0.5, 3.5, new Tone("#cdeaff"), opacity: 0.6);
        }
    }

    private void BrowOf(Canvas canvas, char letter)
    {
        // The brow keeps its distance from the eye whatever the size: Height 27 gives -15, Height
        // 30 gives -18.
        var y = EyeY - Height - 15;
        var data = letter switch
        {
            'S' => $"M -17 {Canvas.N(y - 4)} Q 0 {Canvas.N(y - 3)} 17 {Canvas.N(y + 8)}",
            'H' or 'G' => $"M -15 {Canvas.N(y - 4)} Q 2 {Canvas.N(y - 14)} 18 {Canvas.N(y - 3)}",
            _ => $"M -15 {Canvas.N(y + 2)} Q 2 {Canvas.N(y - 7 - Tilt * 0.3)} 18 {Canvas.N(y + 1 - Tilt * 0.5)}",
        };
        canvas.Line(data, Ink, Brow, 0.82);
    }

    private void Mouth(Canvas canvas, char letter)
    {
        switch (letter)
        {
            case 'H':
                canvas.Path("M -19 63 Q 0 67 19 63 C 19 90 -19 90 -19 63 Z", Lips);
                canvas.Path("M -12 79 Q 0 71 12 79 C 7 86 -7 86 -12 79 Z", new Tone("#ff8a8a"));
                break;
            case 'G':
                canvas.Path("M -23 61 Q 0 66 23 61 C 24 94 -24 94 -23 61 Z", Lips);
                canvas.Path("M -19 63 Q 0 67 19 63 L 17 70 Q 0 73 -17 70 Z", Tone.White);
                canvas.Path("M -13 83 Q 0 75 13 83 C 8 90 -8 90 -13 83 Z", new Tone("#ff8a8a"));
                break;
            case 'S':
                canvas.Line("M -10 74 Q -4 68 1 72 Q 6 76 11 72", Lips, 4.5);
                break;
            default:
                canvas.Line("M -14 66 Q 0 80 14 66", Lips, 4.8);
                break;
        }

        // Drawn after the mouth so that the tooth lies over the lip; the wavy mouth of S goes
        // without.
        if (Mark == Mark.Fang && letter is not 'S')
        {
            canvas.Path("M 5 69 L 13 67 L 10 76 Z", Tone.White);
        }
    }

    private void DrawMark(Canvas canvas)
    {
        // Fang has no case here, because the tooth hangs from the lip and Mouth draws it.
        switch (Mark)
        {
            case Mark.Freckles:
                foreach (var (x, y) in ((int, int)[])[(-70, 50), (-60, 55), (-51, 50), (70, 50), (60, 55), (51, 50)])
                {
                    canvas.Circle(x, y, 2.6, new Tone("#b5654a"), opacity: 0.75);
                }

                break;
            case Mark.Mole:
                canvas.Circle(-24, 58, 3, Ink);
                break;
            case Mark.Plaster:
                canvas.At(-62, 56, 1, () =>
                {
                    canvas.Box(-17, -6, 34, 12, 6, new Tone("#ffd9a8"), new Tone("#d99a6a"), 2);
                    canvas.Box(-5, -6, 10, 12, 1, new Tone("#fff1dc"));
                }, -18);
                break;
            case Mark.Star:
                Shapes.Star(canvas, 66, 56, 12, Tone.Gold);
                break;
            case Mark.Stripes:
                canvas.Line("M 54 54 L 74 50 M 55 63 L 75 59", new Tone("#ff7a66"), 5);
                break;
            case Mark.Heart:
                canvas.At(66, 57, 1, () => canvas.Path("M 0 9 C -16 -2 -9 -13 0 -5 C 9 -13 16 -2 0 9 Z", new Tone("#ff5f8f")));
                break;
        }
    }
}

/// <summary>The one thing that a face has beside eyes and mouth.</summary>
internal enum Mark { None, Freckles, Mole, Plaster, Star, Fang, Stripes, Heart }
