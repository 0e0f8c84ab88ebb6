/*
 * Paints three still sea views with one method, Sea, which differ only in their colours and the
 * place of the moon. Everything is drawn inside one shift by Lowered, so heights count from a
 * horizon at 170 that lands at 224 in the picture. The order is the depth: sky, moon, headlands,
 * water, landmarks from Harbour, and the ripples over them.
 */
using Tempolane.Pictures.Places;
using static Tempolane.Pictures.Canvas;
using static Tempolane.Pictures.Monitors.MonitorPictures;

namespace Tempolane.Pictures.Monitors;

/// <summary>Backdrops that take the sky's place in a live. The horizon is high and the water dark, so that notes stand out.</summary>
internal static class Seascapes
{
    private const int Horizon = 170;

    /// <summary>Brings the horizon to where the stage's camera sees it.</summary>
    private const int Lowered = 54;

    /// <summary>
    /// Builds the whole array at once, so a call draws all three pictures even if only one is read.
    /// </summary>
    public static IEnumerable<(string, Canvas)> All() =>
    [
        ("BackdropSeaDusk", Sea(new("#3a2378"), new("#f08a78"), new("#ffd9a0"), 930, 150)),
        ("BackdropSeaNight", Sea(new("#0e1240"), new("#3c55b0"), new("#e8eeff"), 330, 96)),
        ("BackdropSeaGlow", Sea(new("#0b1c48"), new("#27b0ac"), new("#c8fff0"), 1010, 104)),
    ];

    private static Canvas Sea(Tone top, Tone low, Tone light, double moonX, double moonY) => Draw(1280, 720, c => c.At(0, Lowered, 1, () =>
    {
        // Starts at -Lowered to cover the strip that the shift would leave empty at the top.
        c.Box(0, -Lowered, 1280, Horizon + Lowered, 0, c.Fade(top, low));
        Scatter(70, 2, (x, y, size) => Shapes.Star(c, x * 1280, y * 180 - Lowered, 1.5 + size * size * 4, light, 4, 0.3, 0.8));
        c.Circle(moonX, moonY, 150, c.Glow(light, low, 0.55));
        c.Circle(moonX, moonY, 36, light);
        c.Path($"M 0 {Horizon} V 132 Q 70 104 150 146 Q 210 136 290 {Horizon} Z M 1060 {Horizon} Q 1150 128 1210 140 Q 1250 118 1280 122 V {Horizon} Z", top.Dark);
        c.Box(0, Horizon, 1280, 720 - Horizon, 0, c.Fade(top.Dark, new Tone("#090722")));
        // Lays the colour of the low sky on the water and lets it fade out 150 units below the
        // horizon.
        c.Box(0, Horizon, 1280, 150, 0, c.Fade(low, top, fromOpacity: 0.6, toOpacity: 0));
        Harbour(c, light);
        Scatter(170, 6, (x, y, size) => Ripple(x * 1280, y, size, low.Light, 0.22));
        // The path of moonlight: 70 wide at the horizon and wider as it comes nearer, since y is
        // both the nearness and part of the width.
        Scatter(70, 8, (x, y, size) => Ripple(moonX + (x - 0.5) * (70 + y * 190), y * 0.7, size, light, 0.6));

        void Ripple(double x, double near, double size, Tone tone, double opacity)
        {
            var half = (6 + size * 16) * (0.6 + near * 2.2);
            // Squaring the nearness crowds the ripples towards the horizon: 0.5 lies 139 below it,
            // 1 lies 544 below. Nearer ones are longer, thicker and fainter.
            c.Line($"M {N(x - half)} {N(Horizon + 4 + near * near * 540)} q {N(half)} {N(near * 7)} {N(half * 2)} 0", tone, 1.2 + near * 2.4, opacity * (1 - near * 0.75));
        }
    }));

    /// <summary>The landmarks of the song that these pictures belong to.</summary>
    private static void Harbour(Canvas canvas, Tone light)
    {
        var brush = new PlaceBrush(canvas, isLight: false, seed: 7);
        // Drawn before the lighthouse, so that the tower stands in front of its own light. The
        // small light on the mast goes on after the mast instead.
        canvas.Circle(1150, Horizon - 98, 54, canvas.Glow(light, light, 0.7));
        canvas.At(1150, Horizon + 6, 0.52, () => TidepoolPlace.Lighthouse(brush));
        canvas.At(172, Horizon + 4, 0.52, () => TidepoolPlace.Mast(brush));
        canvas.Circle(172, Horizon - 104, 5, light);
        foreach (var (x, size) in new[] { (420, 0.42), (770, 0.32), (850, 0.5) })
        {
            canvas.At(x, Horizon + 8, size, () => TidepoolPlace.SailBoat(brush));
        }
    }
}
