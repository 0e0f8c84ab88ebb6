/*
 * Yields named pictures for the interface: rank seals, colour signs, card frames, note patterns
 * and a mask in the shape of a lantern. All is the way in, and as an iterator it draws a picture
 * only when the caller asks for the next one. Each private method fills a canvas of its own and
 * returns it, and nothing is kept between calls. Rank and Attribute draw around the origin in
 * fixed units and let At scale them, so one set of numbers serves the large and the small size.
 */
using Tempolane.Pictures.Lettering;
using static Tempolane.Pictures.Canvas;

namespace Tempolane.Pictures.Scenes;

/// <summary>Marks of colour, rank and kind, and the frames of cards and profiles.</summary>
internal static class Badges
{
    private static readonly (string Letter, Ink Ink, string From, string To)[] Ranks =
    [
        ("D", Ink.Paper, "#8d96bd", "#4b5278"),
        ("C", Ink.Mint, "#5cc9b8", "#1d6f73"),
        ("B", Ink.Sky, "#6fa6ff", "#2a47a8"),
        ("A", Ink.Rose, "#ff9a7a", "#b8305c"),
        ("S", Ink.Gold, "#ffe07a", "#e0602a"),
    ];

    public static IEnumerable<(string Name, Canvas Picture)> All()
    {
        foreach (var (letter, ink, from, to) in Ranks)
        {
            yield return ($"Rank_{letter}", Rank(letter, ink, new Tone(from), new Tone(to), 240));
            yield return ($"RankSmall_{letter}", Rank(letter, ink, new Tone(from), new Tone(to), 72));
        }

        var none = new Canvas(160, 160);
        none.Circle(80, 80, 62, "none", new Tone("#8a7fb8"), 6, 0.6);
        none.Line("M 60 80 L 100 80", new Tone("#8a7fb8"), 8, 0.6);
        yield return ("TEX_SongSelect_Grade_None", none);

        // Tone 0 gets no sign and no frame, as the colours start at 1 here. The names end in the
        // colour number, so they follow the order of Backdrop.Tones.
        for (var color = 1; color <= 6; color++)
        {
            yield return ($"Attribute_{color}", Attribute(color, 96, true));
            yield return ($"AttributeSmall_{color}", Attribute(color, 48, false));
            yield return ($"CardFrame_{color}", Frame(color, 256, 256, 12));
            yield return ($"CardFrameLarge_{color}", Frame(color, 720, 960, 22));
        }

        for (var i = 0; i < 3; i++)
        {
            yield return ($"NotePattern_{i}", NotePattern(i));
        }

        yield return ("LevelLantern", LevelLantern());
    }

    /// <summary>Night with a hole in the shape of a lantern: the colour that lies behind shines through it, bright enough for dark digits.</summary>
    private static Canvas LevelLantern()
    {
        var canvas = new Canvas(320, 240);
        const string paper = "M 56 118 A 104 84 0 1 0 264 118 A 104 84 0 1 0 56 118 Z";
        // The rectangle runs clockwise and the ellipse against it, so the ellipse stays a hole
        // under the nonzero fill rule as well as under even-odd. Turn one of them round and
        // nonzero would fill it.
        canvas.Path($"M 0 0 H 320 V 240 H 0 Z {paper}", canvas.Glow(Tone.Night, Tone.Night, 0.05, 0.94));
        canvas.Path(paper, canvas.Glow(Tone.White, Tone.White, 0.5, 0));
        foreach (var rib in (int[])[-56, -28, 28, 56])
        {
            // Half the width of the ellipse at the height of the rib, so that each rib ends on the
            // outline. For 56 that is 104 * sqrt(1 - 0.444) = 77.5, from x 82.5 to 237.5. A rib
            // beyond 84 would give NaN.
            var half = 104 * Math.Sqrt(1 - rib * rib / (84.0 * 84));
            canvas.Line($"M {N(160 - half)} {118 + rib} Q 160 {118 + rib * 1.24} {N(160 + half)} {118 + rib}", Tone.Night, 2.5, 0.16);
        }

        canvas.Line("M 82 84 Q 96 58 124 48", Tone.White, 9, 0.6);
        canvas.Line("M 160 0 V 26 M 160 212 V 240", Tone.Gold, 5);
        // The caps cover the top and bottom of the paper, at y 34 and 202. They come after the
        // cord because its upper end, at 26, reaches 2 units into the first cap.
        canvas.Box(116, 24, 88, 18, 7, canvas.Fade(Tone.Ink, Tone.Night), Tone.Gold, 2.5);
        canvas.Box(116, 194, 88, 18, 7, canvas.Fade(Tone.Ink, Tone.Night), Tone.Gold, 2.5);
        return canvas;
    }

    /// <summary>A letter that is larger than its seal.</summary>
    private static Canvas Rank(string letter, Ink ink, Tone from, Tone to, int size)
    {
        var canvas = new Canvas(size, size);
        // The seal is laid out 160 units wide: size 240 scales it by 1.5, size 72 by 0.45.
        canvas.At(size / 2.0, size / 2.0, size / 160.0, () =>
        {
            canvas.Path(Shapes.StarPath(0, 0, 71, 16, 0.86), canvas.Fade(from, to), ink.Edge, 7);
            canvas.Circle(0, 0, 54, "none", Tone.White, 2.5, 0.55);
            canvas.Circle(0, 0, 47, canvas.Fade(to, from), opacity: 0.55);
            var (path, width) = Alphabet.Line(letter, 0);
            // 0.36 is half of the scale 0.72, which centres the letter whatever its width: one
            // that is 100 wide is drawn 72 wide and starts at -36. Change both numbers together.
            canvas.At(-width * 0.36, -37, 0.72, () => Words.Write(canvas, path, ink, 33, 11));
        });
        return canvas;
    }

    private static Canvas Attribute(int color, int size, bool hasRing)
    {
        var canvas = new Canvas(size, size);
        var tone = Backdrop.Tones[color];
        canvas.At(size / 2.0, size / 2.0, size / 96.0, () =>
        {
            // Radius 42 and half of the ring's 6 make 45, which stays within the 48 units from the
            // middle to the edge.
            canvas.Circle(0, 0, 42, canvas.Fade(tone.Light, tone.Dark), hasRing ? Tone.White : null, 6);
            switch (color)
            {
                case 1:
                    canvas.Path("M 0 -28 C 22 -8 24 10 12 22 C 10 8 4 4 2 -4 C -6 6 -8 12 -6 24 C -26 14 -18 -10 0 -28 Z", Tone.White);
                    break;
                case 2:
                    canvas.Path("M 0 -28 C 16 -6 20 4 20 10 A 20 18 0 0 1 -20 10 C -20 4 -16 -6 0 -28 Z", Tone.White);
                    break;
                case 3:
                    canvas.Path("M 22 -24 C 26 14 4 28 -20 20 C -26 -8 -4 -24 22 -24 Z", Tone.White);
                    canvas.Line("M -22 26 L 8 -8", tone.Dark, 4);
                    break;
                case 4:
                    canvas.Path("M 8 -30 L -18 4 L -2 4 L -8 30 L 18 -6 L 2 -6 Z", Tone.White);
                    break;
                case 5:
                    canvas.Path("M 12 -26 A 27 27 0 1 0 26 14 A 22 22 0 1 1 12 -26 Z", Tone.White);
                    break;
                // Colour 6, the last that All asks for.
                default:
                    Shapes.Star(canvas, 0, 2, 30, Tone.White);
                    break;
            }
        });
        return canvas;
    }

    private static Canvas Frame(int color, int width, int height, int thickness)
    {
        var canvas = new Canvas(width, height);
        var tone = Backdrop.Tones[color];
        // A stroke lies half on each side of its line, so an inset of half the thickness keeps it
        // on the canvas: 12 gives a box at 6 whose band covers 0 to 12.
        canvas.Box(thickness / 2.0, thickness / 2.0, width - thickness, height - thickness, thickness * 1.6, "none", canvas.Fade(tone.Light, tone.Dark), thickness);
        // The thin white line begins where the band ends: at thickness 12 its middle is at 13.2
        // and its width 2.4, so it covers 12 to 14.4.
        canvas.Box(thickness * 1.1, thickness * 1.1, width - thickness * 2.2, height - thickness * 2.2, thickness, "none", Tone.White, thickness * 0.2, 0.8);
        foreach (var (x, y) in new[] { (1, 1), (width - 1, 1), (1, height - 1), (width - 1, height - 1) })
        {
            // Clamp pulls the corner points inwards so that no star is cut off: at thickness 12
            // the middle is 15.6 from the edge and the radius 13.2. A frame narrower than 2.6
            // times its thickness would make Clamp throw.
            Shapes.Star(canvas, Math.Clamp(x, thickness * 1.3, width - thickness * 1.3), Math.Clamp(y, thickness * 1.3, height - thickness * 1.3), thickness * 1.1, Tone.Gold, 4, 0.4);
        }

        return canvas;
    }

    private static Canvas NotePattern(int number)
    {
        var canvas = new Canvas(160, 160);
        canvas.Circle(80, 80, 66, "none", Tone.White, 5, 0.5);
        switch (number)
        {
            case 0:
                Shapes.Lantern(canvas, 80, 80, 66, new Tone("#ff8a5a"));
                break;
            case 1:
                canvas.Circle(80, 80, 44, new Tone("#3a2f6b"), new Tone("#7fd8ff"), 14);
                canvas.Circle(80, 80, 16, Tone.White);
                break;
            default:
                canvas.Path($"M {N(80)} 34 L 120 58 L 120 102 L 80 126 L 40 102 L 40 58 Z", canvas.Fade(new Tone("#b8f5e0"), new Tone("#2fa58f")), Tone.White, 5);
                // Two opposite facets of the hexagon are made lighter, which gives it the look of
                // a cut gem.
                canvas.Path("M 80 34 L 80 80 L 40 58 Z M 80 80 L 120 102 L 80 126 Z", Tone.White, opacity: 0.3);
                break;
        }

        return canvas;
    }
}
