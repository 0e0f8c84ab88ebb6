/*
 * Draws item icons, labels, profile frames and one story banner, and pairs each with its name in a
 * lazy iterator. The icons go through Draw, which moves the origin to the middle of a 160 by 160
 * canvas, so their methods work in coordinates from -80 to 80 and paint from back to front.
 * ProfileFrame and Story make canvases of their own size and count from the top left corner.
 */
using static Tempolane.Pictures.Canvas;

namespace Tempolane.Pictures.Scenes;

/// <summary>What players own, and the small marks beside it.</summary>
internal static class Items
{
    /// <summary>
    /// One profile frame is made per entry, and the position also picks the marks in ProfileFrame,
    /// so reordering changes more than colours. Names count from 1: the first entry becomes
    /// ProfileFrame_1.
    /// </summary>
    private static readonly string[] FrameTones = ["#b8845a", "#ffd25a", "#ff9ac0", "#4a5ac9", "#e0b050", "#6fd0c0", "#c98aff"];

    public static IEnumerable<(string Name, Canvas Picture)> All()
    {
        yield return ("Item_100", Draw(RiceBall));
        for (var color = 1; color <= 5; color++)
        {
            var tone = Backdrop.Tones[color];
            // The five colours give 1010, 1110, 1210, 1310 and 1410.
            yield return ($"Item_{1010 + 100 * (color - 1)}", Draw(canvas => Confetti(canvas, tone)));
        }

        yield return ("Item_LuckyCoin", Draw(canvas => Coin(canvas, new Tone("#ffd25a"), 4)));
        yield return ("Item_PaperCrane", Draw(Crane));
        yield return ("Item_30010", Draw(Ticket));
        yield return ("Item_Free", Draw(canvas => Gift(canvas, new Tone("#5fc9b0"))));
        yield return ("Item_Coin", Draw(canvas => Coin(canvas, new Tone("#c9d4ea"), 5)));
        yield return ("Item_CoinGold", Draw(canvas => Coin(canvas, new Tone("#ffc43d"), 5)));
        for (var i = 0; i < FrameTones.Length; i++)
        {
            yield return ($"ProfileFrame_{i + 1}", ProfileFrame(i));
        }

        yield return ("Brand_1", Draw(canvas => Needle(canvas)));
        yield return ("Brand_2", Draw(canvas => Shapes.Star(canvas, 0, 4, 64, Tone.Gold)));
        yield return ("Label_Playstyle", Draw(canvas => Hand(canvas)));
        yield return ("Label_Like", Draw(canvas => canvas.Path("M 0 56 C -80 0 -56 -56 -22 -50 C -10 -48 -4 -40 0 -30 C 4 -40 10 -48 22 -50 C 56 -56 80 0 0 56 Z", canvas.Fade(new Tone("#ff9ab0"), new Tone("#e0405f")), Tone.White, 5)));
        yield return ("Label_Secret", Draw(Keyhole));
        yield return ("Label_Other", Draw(Rosette));
        yield return ("Vocal_Original", Draw(Microphone));
        yield return ("Vocal_Fiddle", Draw(Fiddle));
        yield return ("Story_999", Story());
    }

    internal static Canvas Draw(Action<Canvas> draw)
    {
        var canvas = new Canvas(160, 160);
        canvas.At(80, 80, 1, () => draw(canvas));
        return canvas;
    }

    private static void RiceBall(Canvas canvas)
    {
        canvas.Path("M 0 -60 C 24 -60 66 24 60 42 C 56 56 -56 56 -60 42 C -66 24 -24 -60 0 -60 Z", canvas.Fade(Tone.White, new Tone("#e0dcec")), Tone.Ink, 5);
        canvas.Box(-24, 4, 48, 46, 6, new Tone("#24402f"));
        canvas.Circle(-22, -14, 5, Tone.Ink);
        canvas.Circle(22, -14, 5, Tone.Ink);
        canvas.Line("M -8 -8 Q 0 0 8 -8", Tone.Ink, 4);
    }

    private static void Confetti(Canvas canvas, Tone tone)
    {
        canvas.Path("M -46 -10 L 46 -10 L 34 62 L -34 62 Z", canvas.Fade(tone.Light, tone.Dark), Tone.White, 5);
        Shapes.Star(canvas, 0, 27, 20, Tone.White);
        // The fixed seed scatters the pieces the same way on each run. A piece takes x, y and
        // angle from it in that order, so an added or moved call to Next shifts all that follow.
        var random = new Random(3);
        Tone[] tones = [tone.Light, Tone.White, Tone.Gold];
        for (var i = 0; i < 16; i++)
        {
            // The upper bounds are exclusive: y runs from -66 to -17, above the cup's rim at -10.
            // The lambda reads the shared loop variable i, so the colours alternate only if At
            // runs it before i moves on.
            canvas.At(random.Next(-52, 52), random.Next(-66, -16), 1, () => canvas.Box(-7, -4, 14, 8, 2, tones[i % 3]), random.Next(360));
        }
    }

    internal static void Coin(Canvas canvas, Tone tone, int points)
    {
        // This darker disc sits 5 lower than the face, and the strip left showing reads as the
        // coin's thickness.
        canvas.Circle(0, 5, 60, tone.Deep);
        canvas.Circle(0, 0, 60, canvas.Fade(tone.Light, tone.Dark));
        canvas.Circle(0, 0, 47, "none", tone.Light, 4);
        Shapes.Star(canvas, 0, 2, 32, tone.Light, points, points == 4 ? 0.4 : 0.45);
    }

    private static void Crane(Canvas canvas)
    {
        // The folds meet at shared corners, such as -12, 14 in four of the five paths, so a corner
        // must move in all of them or a gap opens. Later folds cover earlier ones.
        canvas.Path("M -66 -20 L -12 14 L -24 40 Z", new Tone("#d9c8ff"));
        canvas.Path("M -12 14 L 30 -62 L 36 22 Z", Tone.White);
        canvas.Path("M -24 40 L -12 14 L 36 22 L 14 52 Z", new Tone("#a98cf0"));
        canvas.Path("M 36 22 L 62 -14 L 70 -6 L 52 4 L 14 52 Z", new Tone("#c9b3ff"));
        canvas.Path("M -12 14 L -30 -58 L 14 16 Z", new Tone("#eee4ff"));
    }

    private static void Ticket(Canvas canvas) => canvas.At(0, 0, 1, () =>
    {
        // Each short side has a gap of 24 bridged by an arc of radius 12, which makes a half
        // circle; sweep flag 0 bends both into the ticket as notches.
        canvas.Path("M -64 -34 L 64 -34 L 64 -12 A 12 12 0 0 0 64 12 L 64 34 L -64 34 L -64 12 A 12 12 0 0 0 -64 -12 Z", canvas.Fade(new Tone("#ffd98a"), new Tone("#ff8a5a")), Tone.White, 5);
        canvas.Line("M 30 -26 L 30 26", Tone.White, 4, 0.8);
        Shapes.Star(canvas, -18, 1, 23, Tone.White);
    }, -16);

    private static void Gift(Canvas canvas, Tone tone)
    {
        canvas.Box(-50, -16, 100, 72, 8, canvas.Fade(tone.Light, tone.Dark));
        canvas.Box(-58, -34, 116, 28, 8, tone);
        // The ribbon runs from -34, the top of the lid, down to 56, the bottom of the box, so it
        // has to come after both.
        canvas.Box(-10, -34, 20, 90, 0, Tone.Gold);
        canvas.Line("M 0 -36 C -46 -76 -46 -30 0 -36 C 46 -76 46 -30 0 -36", Tone.Gold, 8);
    }

    private static void Needle(Canvas canvas)
    {
        canvas.Circle(0, 0, 62, canvas.Fade(new Tone("#8fd0c0"), new Tone("#2f7f8a")), Tone.White, 5);
        canvas.Line("M -34 34 L 34 -34", Tone.White, 8);
        canvas.Line("M 34 -34 C 66 10 -10 -10 -6 38", Tone.Gold, 5);
    }

    private static void Hand(Canvas canvas)
    {
        canvas.Circle(0, 0, 62, canvas.Fade(new Tone("#9ac0ff"), new Tone("#3a5ac9")), Tone.White, 5);
        canvas.Line("M -6 36 L -6 -28 M 14 30 L 14 -12", Tone.White, 15);
        canvas.Circle(-6, -28, 18, "none", Tone.Gold, 5);
    }

    private static void Keyhole(Canvas canvas)
    {
        canvas.Circle(0, 0, 62, canvas.Fade(new Tone("#c79aff"), new Tone("#6a3ac0")), Tone.White, 5);
        canvas.Path("M -8 -2 L 8 -2 L 20 40 L -20 40 Z", Tone.Night);
        canvas.Circle(0, -14, 21, Tone.Night);
        Shapes.Star(canvas, 0, -14, 13, Tone.Gold);
    }

    private static void Rosette(Canvas canvas)
    {
        canvas.Circle(0, 0, 62, canvas.Fade(new Tone("#7fe0c0"), new Tone("#1f8f8a")), Tone.White, 5);
        canvas.Path("M -26 8 L -34 46 L -14 36 L -4 48 L 0 14 L 4 48 L 14 36 L 34 46 L 26 8 Z", new Tone("#ff7a66"));
        Shapes.Star(canvas, 0, -10, 37, Tone.White, 12, 0.82);
        Shapes.Star(canvas, 0, -9, 21, Tone.Gold);
    }

    private static void Microphone(Canvas canvas)
    {
        canvas.Line("M -38 50 L 14 -10", Tone.Ink, 22);
        canvas.Circle(24, -22, 34, canvas.Fade(Tone.White, new Tone("#9aa3c7")), Tone.Ink, 6);
        canvas.Line("M 2 -44 L 46 0 M 46 -44 L 2 0", new Tone("#5f688f"), 4);
    }

    private static void Fiddle(Canvas canvas)
    {
        canvas.At(-4, 8, 1, () =>
        {
            canvas.Line("M 0 -6 L 0 -62", Tone.Ink, 15);
            canvas.Circle(0, -64, 9, new Tone("#8a4a2c"), Tone.Ink, 5);
            canvas.Path(
                "M 0 -24 C 20 -24 30 -12 27 1 C 25 9 19 11 21 17 C 24 23 38 26 36 43 C 33 60 16 62 0 62 C -16 62 -33 60 -36 43 C -38 26 -24 23 -21 17 C -19 11 -25 9 -27 1 C -30 -12 -20 -24 0 -24 Z",
                canvas.Fade(new Tone("#ffb46a"), new Tone("#c9562f")), Tone.Ink, 6);
            canvas.Line("M -5 -58 L -5 46 M 5 -58 L 5 46", Tone.White, 2.5, 0.9);
            canvas.Line("M -17 14 C -22 22 -12 28 -17 36 M 17 14 C 22 22 12 28 17 36", Tone.Ink, 4);
            canvas.Box(-13, 32, 26, 6, 2, Tone.Ink);
        }, 34);
        // The bow stays outside the tilted block, so the fiddle's 34 degrees don't turn it. The
        // same line drawn twice, 10 wide and then 4, leaves a dark edge of 3 on each side.
        canvas.Line("M -58 -30 L 56 46", Tone.Ink, 10);
        canvas.Line("M -58 -30 L 56 46", Tone.White, 4);
    }

    private static Canvas ProfileFrame(int number)
    {
        var canvas = new Canvas(480, 280, shown: 0.55);
        var tone = new Tone(FrameTones[number]);
        canvas.Box(12, 12, 456, 256, 34, "none", canvas.Fade(tone.Light, tone.Dark), 16);
        canvas.Box(26, 26, 428, 228, 24, "none", Tone.White, 3, 0.8);
        for (var i = 0; i < 12; i++)
        {
            // Six marks go along the top and six along the bottom, at x 52 to 427 in steps of 75;
            // y 12 and 268 are the middle lines of the outer border.
            var (x, y) = i < 6 ? (52 + i * 75.0, 12.0) : (52 + (i - 6) * 75.0, 268.0);
            // Even positions carry stars and odd ones circles; the first alone asks for stars with
            // four points.
            if (number % 2 == 0)
            {
                Shapes.Star(canvas, x, y, 13, Tone.White, number == 0 ? 4 : 5);
            }
            else
            {
                canvas.Circle(x, y, 9, tone.Light, Tone.White, 3);
            }
        }

        return canvas;
    }

    private static Canvas Story()
    {
        var canvas = new Canvas(960, 320);
        Backdrop.Draw(canvas, 1, 4, 11);
        foreach (var hero in Figures.Hero.All.Take(5))
        {
            // The place comes from the id and not from the loop: ids 1 to 5 land at x 160 to 800,
            // so another id among the first five heroes would leave a gap.
            canvas.At(160 + (hero.Id - 1) * 160, 190, 0.72, () => Figures.Figure.Draw(canvas, hero, Figures.Mood.Smile));
        }

        return canvas;
    }
}
