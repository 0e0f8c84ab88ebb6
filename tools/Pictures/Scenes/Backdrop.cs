/*
 * Paints what lies behind the hero of a card, and holds the tones that other scenes look up by
 * colour number. Draw works from back to front: fade, rays, glow, white dots, and last Motif,
 * which sets the emblems of the colour at both sides. Draw and Motif share one Random, seeded by
 * the caller, so the same size, colour, stars and seed repeat the same picture. One number more or
 * less taken from it moves everything that is placed afterwards.
 */
using static Tempolane.Pictures.Canvas;

namespace Tempolane.Pictures.Scenes;

/// <summary>The five colours of the festival, and the night that goes with each.</summary>
internal static class Backdrop
{
    /// <summary>Ember, Tide, Leaf, Spark, Dusk, and Aurora for all of them.</summary>
    public static readonly Tone[] Tones = [new("#8a7fb8"), new("#ff6b5a"), new("#3fa9e0"), new("#5fc26b"), new("#ffc43d"), new("#a06bf0"), new("#ff9ad5")];

    /// <summary>The richer the card, the more there is to see.</summary>
    public static void Draw(Canvas canvas, int color, int stars, int seed)
    {
        // The colour is an index into the seven tones, so it must be 0 to 6; any other number
        // throws.
        var (tone, random) = (Tones[color], new Random(seed));
        var (width, height) = (canvas.Width, canvas.Height);
        canvas.Fill(canvas.Fade(tone.Mix(Tone.Night, 0.72), tone.Mix(Tone.Night, stars > 3 ? 0.08 : 0.3)));
        if (stars > 2)
        {
            Rays(canvas, tone, stars > 3 ? 0.22 : 0.12);
        }

        canvas.Circle(width / 2.0, height * 0.42, width * (0.34 + stars * 0.03), canvas.Glow(tone.Light, tone, stars > 3 ? 0.95 : 0.6));
        if (stars > 3)
        {
            canvas.Circle(width / 2.0, height * 0.4, width * 0.36, tone.Mix(Tone.White, 0.72), opacity: 0.9);
        }

        for (var i = 0; i < 12 + stars * 8; i++)
        {
            // Each dot takes four numbers: x, y, radius and opacity. With 4 stars, 44 dots use up
            // 176 of them before Motif gets its first.
            canvas.Circle(random.NextDouble() * width, random.NextDouble() * height * 0.8, 1.5 + random.NextDouble() * 3.5, Tone.White, opacity: 0.3 + random.NextDouble() * 0.6);
        }

        Motif(canvas, color, stars, random);
    }

    private static void Rays(Canvas canvas, Tone tone, double opacity)
    {
        var (x, y, reach) = (canvas.Width / 2.0, canvas.Height * 0.42, canvas.Height * 1.1);
        for (var i = 0; i < 14; i++)
        {
            // A ray fills half of its step of 360 / 14 = 25.7 degrees, so rays and gaps are
            // equally wide.
            var (a, b) = (Math.PI * 2 * i / 14, Math.PI * 2 * (i + 0.5) / 14);
            canvas.Path($"M {N(x)} {N(y)} L {N(x + Math.Cos(a) * reach)} {N(y + Math.Sin(a) * reach)} L {N(x + Math.Cos(b) * reach)} {N(y + Math.Sin(b) * reach)} Z", tone.Light, opacity: opacity);
        }
    }

    private static void Motif(Canvas canvas, int color, int stars, Random random)
    {
        var tone = Tones[color];
        var (width, height) = (canvas.Width, canvas.Height);
        for (var i = 0; i < stars + 2; i++)
        {
            // Even turns go left, at 4 to 24 % of the width, odd ones right, at 76 to 96 %, which
            // leaves the middle to the hero. With 3 stars there are five emblems, three of them on
            // the left.
            var (x, y, size) = (width * (i % 2 == 0 ? 0.04 + random.NextDouble() * 0.2 : 0.76 + random.NextDouble() * 0.2), height * (0.08 + random.NextDouble() * 0.62), width * (0.07 + random.NextDouble() * 0.06));
            switch (color)
            {
                case 1:
                    Shapes.Lantern(canvas, x, y, size, tone);
                    break;
                case 2:
                    canvas.Circle(x, y, size, "none", tone.Light, size * 0.14, 0.8);
                    canvas.Line($"M {N(x - size * 0.5)} {N(y - size * 0.3)} Q {N(x - size * 0.3)} {N(y - size * 0.6)} {N(x)} {N(y - size * 0.64)}", Tone.White, size * 0.12, 0.8);
                    break;
                case 3:
                    canvas.At(x, y, size / 60, () => canvas.Path("M 0 60 C -50 20 -46 -40 0 -70 C 46 -40 50 20 0 60 Z M 0 56 L 0 -50", tone.Light, tone.Dark, 4, 0.85), angle: random.Next(-60, 60));
                    break;
                case 4:
                    canvas.At(x, y, size / 60, () => canvas.Path("M 14 -70 L -34 8 L -4 8 L -16 70 L 36 -16 L 4 -16 Z", tone.Light, opacity: 0.9), angle: random.Next(-20, 20));
                    break;
                // Colours 0, 5 and 6 end up here.
                default:
                    Shapes.Star(canvas, x, y, size, tone.Light, opacity: 0.85);
                    break;
            }
        }
    }
}
