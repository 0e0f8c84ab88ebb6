/*
 * Draws one frame of a sky that loops in time and joins at its sides. Stars, comets and clouds get
 * their fixed places from Motifs.Chance, and t, from 0 to 1, moves them by whole cycles. Comets
 * and clouds go through OnBothEdges, which repeats them a picture's width to either side. The
 * order of drawing is the depth: stars, comets, then the cloud banks from far to near.
 */
namespace Tempolane.Pictures.Monitors;

/// <summary>The sky of a night flight: clouds drift past at three distances, and comets fall behind them. Left and right edge meet, so the sky can go on.</summary>
internal static class NightFlight
{
    public const int Width = 960, Height = 540, Frames = 96;
    public const double FrameRate = 12;

    public static void Draw(Canvas c, double t)
    {
        c.Fill(c.Fade(new Tone("#0c1448"), new Tone("#3a58c0")));
        for (var i = 0; i < 90; i++)
        {
            var size = Motifs.Chance(i, 13);
            // Two, three or four whole twinkles per loop, so a star ends as bright as it began;
            // its size also shifts the phase.
            var twinkle = 0.5 + 0.5 * Math.Sin((t * (2 + i % 3) + size) * Math.Tau);
            Shapes.Star(c, Width * Motifs.Chance(i, 11), 400 * Motifs.Chance(i, 12), 2 + 5 * size * (0.5 + 0.5 * twinkle), Tone.White, 4, 0.3);
        }

        for (var i = 0; i < 9; i++)
        {
            Comet(c, i, t);
        }

        Clouds(c, 432, 0.55, "#4a68c8", 1, t, 21);
        Clouds(c, 478, 0.8, "#6f8ee4", 2, t, 22);
        Clouds(c, 530, 1.1, "#a9c2ff", 3, t, 23);
    }

    private static void Comet(Canvas c, int number, double t)
    {
        // Each comet falls twice per loop, from 120 above the picture to 120 below it, while it
        // moves 500 to the left.
        var (fall, size) = ((t * 2 + Motifs.Chance(number, 31)) % 1, 0.6 + 0.8 * Motifs.Chance(number, 32));
        var (x, y) = (Width * Motifs.Chance(number, 33) - fall * 500, fall * 780 - 120);
        OnBothEdges(x, left =>
        {
            c.Line($"M {left:0.#} {y:0.#} l {240 * size:0.#} {-190 * size:0.#}", Tone.Gold, 4 * size, 0.35);
            c.Line($"M {left:0.#} {y:0.#} l {130 * size:0.#} {-103 * size:0.#}", Tone.White, 6 * size, 0.8);
            Shapes.Star(c, left, y, 20 * size, Tone.Gold, 5, 0.45);
        });
    }

    /// <summary>A bank of clouds that passes the whole sky a number of times.</summary>
    private static void Clouds(Canvas c, double height, double size, string tone, int rounds, double t, int seed)
    {
        const int clouds = 5;
        for (var i = 0; i < clouds; i++)
        {
            // Whole rounds bring each cloud back to its place at the end of the loop, so rounds
            // must stay an integer. The nearer banks make more rounds and so pass faster. The
            // random part is at most 0.6 of the spacing of 192, which keeps the clouds in order.
            var x = Width * ((i + 0.6 * Motifs.Chance(i, seed)) / clouds + t * rounds);
            OnBothEdges(x, left =>
            {
                for (var puff = 0; puff < 4; puff++)
                {
                    var radius = size * (34 + 30 * Motifs.Chance(i * 4 + puff, seed + 10));
                    c.Circle(left + (puff - 1.5) * 52 * size, height - radius * 0.4, radius, new Tone(tone));
                }

                c.Box(left - 120 * size, height, 240 * size, 300, 30 * size, new Tone(tone));
            });
        }
    }

    private static void OnBothEdges(double x, Action<double> draw)
    {
        // The remainder keeps the sign of x in C#, so Width is added and the remainder taken
        // again: -100 becomes 860, with copies at -100 and 1820. The copies show whatever crosses
        // an edge, as long as a shape is narrower than the picture.
        var inside = ((x % Width) + Width) % Width;
        draw(inside);
        draw(inside - Width);
        draw(inside + Width);
    }
}
