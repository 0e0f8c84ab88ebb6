/*
 * Builds a star and a glowing lantern out of canvas calls and SVG path text. Star only paints the
 * outline that StarPath returns, so the outline can be used without it. Lantern draws around 0, 0
 * in units of its own and leaves place and scale to the canvas.
 */
using static Tempolane.Pictures.Canvas;

namespace Tempolane.Pictures;

/// <summary>Small shapes that many pictures share.</summary>
internal static class Shapes
{
    public static void Star(Canvas canvas, double x, double y, double radius, object fill, int points = 5, double depth = 0.45, double opacity = 1)
        => canvas.Path(StarPath(x, y, radius, points, depth), fill, opacity: opacity);

    public static string StarPath(double x, double y, double radius, int points = 5, double depth = 0.45)
    {
        var corners = Enumerable.Range(0, points * 2).Select(i =>
        {
            // Even corners take the full radius and odd ones radius * depth; the quarter turn
            // taken off puts corner 0 at the top.
            var (angle, reach) = (Math.PI * i / points - Math.PI / 2, i % 2 == 0 ? radius : radius * depth);
            return $"{N(x + Math.Cos(angle) * reach)} {N(y + Math.Sin(angle) * reach)}";
        });
        return $"M {string.Join(" L ", corners)} Z";
    }

    /// <summary>A paper lantern that glows.</summary>
    public static void Lantern(Canvas canvas, double x, double y, double size, Tone tone, double glow = 0.55) => canvas.At(x, y, size / 100, () =>
    {
        canvas.Circle(0, 0, 150, canvas.Glow(tone.Light, tone, glow));
        canvas.Line("M 0 -110 L 0 -72", Tone.Ink, 4);
        canvas.Box(-26, -78, 52, 14, 5, Tone.Ink);
        canvas.Ellipse(0, 0, 58, 66, canvas.Fade(tone.Light, tone));
        foreach (var line in (int[])[-36, -12, 12, 36])
        {
            // The cosine narrows the ribs towards both ends: half-width 57 at 12, but 50 at 36.
            canvas.Line($"M {N(-58 * Math.Cos(line / 66.0))} {line} Q 0 {line + 7} {N(58 * Math.Cos(line / 66.0))} {line}", tone.Dark, 3, 0.5);
        }

        canvas.Box(-26, 62, 52, 14, 5, Tone.Ink);
        canvas.Line("M 0 76 L 0 112", tone.Dark, 5);
    });
}
