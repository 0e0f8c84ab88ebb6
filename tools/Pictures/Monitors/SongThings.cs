/*
 * Draws small emblems such as a starfish, a key or a torch as vector paths around the canvas
 * origin, with y growing downwards, so that a caller can move, turn and scale them as one. The
 * methods keep no state and can be called in any order; Torch is built on Flame, and several
 * others borrow a drawing from Shapes, Motifs or a jacket and fit it to this small scale. Inside a
 * method the order matters, because later shapes cover earlier ones and hide their joins.
 */
using Tempolane.Pictures.Scenes;
using static Tempolane.Pictures.Canvas;

namespace Tempolane.Pictures.Monitors;

/// <summary>Two small things from each song's world, which its screens throw about in the choruses. Each lies within 50 units of its origin.</summary>
internal static class SongThings
{
    private static readonly Tone Cream = new("#fff0cf"), Cherry = new("#e0304c"), Brass = new("#f2b84a"), Wood = new("#8a5420"), Ice = new("#dcecff");

    public static void Lantern(Canvas c) => Shapes.Lantern(c, 0, 0, 42, new Tone("#ff9a3c"), glow: 0);

    public static void Flame(Canvas c)
    {
        // The arc joins two points 56 apart with radius 28, so the base is an exact half circle
        // around (0, 18) and ends at y 46.
        c.Path("M 0 -46 C 8 -20 32 -8 28 18 A 28 28 0 0 1 -28 18 C -30 0 -14 -4 0 -46 Z", new Tone("#ff7a4a"));
        c.Path("M 2 -14 C 6 0 18 8 14 24 A 15 15 0 0 1 -14 24 C -14 10 -2 6 2 -14 Z", Tone.Gold);
    }

    public static void Starfish(Canvas c)
    {
        var coral = new Tone("#ff8a70");
        // The stroke has the fill's colour and adds half its width, 9 units, to the radius of 36,
        // so the arms reach about 45 from the centre at (0, 3).
        c.Path(Shapes.StarPath(0, 3, 36, 5, 0.42), coral, coral, 18);
        for (var arm = 0; arm < 5; arm++)
        {
            // Strokes 0.1 long and 6 wide show as spots, not lines. Turning by 72 degrees, a fifth
            // of a circle, puts one row of three on each arm.
            c.At(0, 3, 1, () => c.Line("M 0 -10 v 0.1 M 0 -22 v 0.1 M 0 -32 v 0.1", Cream, 6), arm * 72);
        }
    }

    public static void Shell(Canvas c)
    {
        var mint = new Tone("#9ff0dc");
        c.Path("M 0 40 L -44 0 Q -40 -40 0 -42 Q 40 -40 44 0 Z", mint, mint, 6);
        c.Line("M 0 36 L -32 -8 M 0 36 L -15 -28 M 0 36 V -34 M 0 36 L 15 -28 M 0 36 L 32 -8", new Tone("#1f8f86"), 4.5);
        // Comes last to cover the point at (0, 36) where the five ribs meet.
        c.Box(-13, 32, 26, 13, 5, mint);
    }

    public static void Plane(Canvas c) => Motifs.Plane(c, "#8fb8ff");

    public static void Comet(Canvas c)
    {
        c.Path("M 24 -24 L -48 20 L -30 30 L -44 46 L -8 36 Z", new Tone("#7ab8ff"), opacity: 0.85);
        c.Path(Shapes.StarPath(16, -14, 28, 5, 0.5), Tone.Gold, Tone.Gold, 6);
    }

    public static void Gear(Canvas c) => Motifs.Gear(c, Brass);

    public static void Key(Canvas c)
    {
        var violet = new Tone("#c9a0ff");
        c.Line("M 0 2 V 44", violet, 13);
        // Half the stroke, 5.5, is a little more than the 5 units between each ring and the middle
        // line, so the two rings touch there.
        c.Ellipse(-22, -18, 17, 20, "none", violet, 11);
        c.Ellipse(22, -18, 17, 20, "none", violet, 11);
    }

    /// <summary>
    /// The jacket's koi is far larger than these things, hence the scale of 0.36.
    /// </summary>
    public static void Koi(Canvas c) => c.At(4, -6, 0.36, () => MirrorballKoiJacket.Koi(c, new Tone("#ff6a2e")), 24);

    public static void Glint(Canvas c)
    {
        c.Path("M 0 -48 Q 6 -6 48 0 Q 6 6 0 48 Q -6 6 -48 0 Q -6 -6 0 -48 Z", new Tone("#8ff0ff"));
        c.Path(Shapes.StarPath(0, 0, 18, 2, 1), Tone.White);
    }

    public static void Umbrella(Canvas c)
    {
        var lilac = new Tone("#c4a4ff");
        c.Line("M 0 -44 V 34 Q 0 46 -11 44 Q -18 42 -17 33", Cream, 5.5);
        // Painted over the shaft, whose top at y -44 still shows as a tip because the canopy's
        // highest point is about y -36.5.
        c.Path("M -46 4 C -42 -50 42 -50 46 4 Q 34 -8 23 4 Q 11 -8 0 4 Q -11 -8 -23 4 Q -34 -8 -46 4 Z", lilac);
        c.Path("M -23 4 C -20 -20 -10 -36 0 -37 C 10 -36 20 -20 23 4 Q 11 -8 0 4 Q -11 -8 -23 4 Z", new Tone("#ffc6a4"));
    }

    public static void Drop(Canvas c)
    {
        c.Path("M 0 -44 C 12 -16 30 0 28 20 A 28 28 0 0 1 -28 20 C -30 0 -12 -16 0 -44 Z", new Tone("#9fc4ff"));
        c.Line("M -15 18 Q -14 32 -2 34", Tone.White, 6);
    }

    public static void Sweet(Canvas c)
    {
        var pink = new Tone("#ff7ab8");
        // The wrapper's inner points at x -20 and 20 end beneath the body, which reaches to 26 on
        // both sides.
        c.Path("M -20 0 L -48 -22 L -42 0 L -48 22 Z M 20 0 L 48 -22 L 42 0 L 48 22 Z", Cream, Cream, 4);
        c.Box(-26, -22, 52, 44, 20, pink);
        c.Line("M -12 -18 Q -2 0 -12 18 M 4 -20 Q 14 0 4 20", Cream, 7);
    }

    public static void Doughnut(Canvas c) => RocketJacket.Doughnut(c, 0, 0, 44);

    /// <summary>
    /// The inner step shrinks the jacket's picture and brings its point near (283, 240) to the
    /// origin, once the outer step has added its 2 units.
    /// </summary>
    public static void Bowl(Canvas c) => c.At(0, 2, 1, () => c.At(-85, -74, 0.3, () => NoodleCartJacket.Bowl(c)));

    public static void Chilli(Canvas c)
    {
        c.Path("M -20 -30 C 18 -34 44 0 38 44 C 26 22 -2 18 -20 2 C -34 -10 -32 -28 -20 -30 Z", new Tone("#ff5a34"));
        c.Line("M -22 -28 Q -26 -42 -38 -44", new Tone("#7fd060"), 9);
        c.Line("M -10 -20 Q 12 -14 22 6", new Tone("#ffb48a"), 5);
    }

    public static void Crown(Canvas c)
    {
        c.Path("M -40 34 L -46 -26 L -22 -2 L 0 -42 L 22 -2 L 46 -26 L 40 34 Z", Tone.Gold, Tone.Gold, 6);
        c.Line("M -34 24 H 34", Wood, 6);
        c.Path("M 0 -8 L 10 6 L 0 20 L -10 6 Z", new Tone("#3fc878"));
    }

    public static void Torch(Canvas c)
    {
        c.Path("M -14 10 H 14 L 7 48 H -7 Z", Wood);
        // The flame's base lands at 46 * 0.72 - 16, about y 17, and so overlaps the handle's top
        // at y 10.
        c.At(0, -16, 0.72, () => Flame(c));
    }

    public static void Fan(Canvas c)
    {
        for (var fold = 0; fold < 7; fold++)
        {
            // The lambda reads the shared loop variable, so At has to run it before the loop moves
            // on, or the colours would no longer alternate. The turns go from -63 to 63 degrees
            // around the pivot at (0, 36).
            c.At(0, 36, 1, () =>
            {
                c.Path("M 0 0 L -16 -70 Q 0 -82 16 -70 Z", fold % 2 == 0 ? Cherry : Tone.White);
                c.Line("M -12 -70 Q 0 -79 12 -70", Tone.White, 6);
            }, fold * 21 - 63);
        }

        c.Circle(0, 36, 7, Tone.Gold);
    }

    public static void Rose(Canvas c)
    {
        c.Path("M 0 14 Q 6 34 -4 48 M 2 30 Q 26 16 34 32 Q 18 42 2 34 Z", new Tone("#3f9f6a"), new Tone("#3f9f6a"), 5);
        // Neighbouring petals have centres about 30.6 apart, less than two radii of 16, so they
        // overlap into a closed ring.
        Motifs.Around(c, 5, () => c.Circle(0, -26, 16, Cherry));
        c.Line("M -12 -8 Q -14 -24 2 -22 Q 16 -18 10 -6 Q 2 2 -4 -8", Tone.White, 5);
    }

    public static void Bell(Canvas c)
    {
        c.Line("M 0 -44 V -30", Tone.Gold, 9);
        // The clapper goes under the bell, whose rim with its stroke ends at y 31, and only its
        // lower part down to y 44 shows.
        c.Circle(0, 34, 10, Tone.White);
        c.Path("M -40 28 C -24 16 -28 -32 0 -34 C 28 -32 24 16 40 28 Z", Tone.Gold, Tone.Gold, 6);
        c.Line("M -28 14 H 28", new Tone("#3a4fb8"), 7);
    }

    public static void Flake(Canvas c) => Motifs.Around(c, 6, () => c.Line("M 0 0 V -44 M 0 -26 L -12 -38 M 0 -26 L 12 -38", Ice, 6.5));

    public static void Boater(Canvas c)
    {
        c.Ellipse(0, 20, 48, 12, Cream);
        c.Path("M -30 18 L -28 -24 Q 0 -34 28 -24 L 30 18 Q 0 28 -30 18 Z", Cream);
        c.Path("M -30 16 L -29 -2 Q 0 8 29 -2 L 30 16 Q 0 26 -30 16 Z", Cherry);
    }

    public static void Tie(Canvas c)
    {
        c.Path("M 0 0 L -42 -26 V 26 Z M 0 0 L 42 -26 V 26 Z", Cherry, Cherry, 8);
        c.Box(-10, -13, 20, 26, 6, Cream);
    }
}
