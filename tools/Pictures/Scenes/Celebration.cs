using static Tempolane.Pictures.Canvas;

namespace Tempolane.Pictures.Scenes;

/// <summary>What flies and shines around the result of a live.</summary>
internal static class Celebration
{
    private static readonly string[] Rainbow = ["#ff7aa8", "#ffb08a", "#ffe27a", "#8ff0c8", "#7fdcff", "#b89cff"];

    public static IEnumerable<(string Name, Canvas Picture)> All()
    {
        yield return ("ConfettiSlip", Slip());
        yield return ("ConfettiStar", Star());
        yield return ("ResultRays", Rays(16, _ => Tone.White, 0.75));
        yield return ("ResultRaysRainbow", Rays(24, beam => new Tone(Rainbow[beam % Rainbow.Length]), 0.95));
    }

    /// <summary>White, as particles bring their own colour.</summary>
    private static Canvas Slip()
    {
        var canvas = new Canvas(32, 32);
        canvas.Path("M 9 3 L 24 5 L 22 29 L 8 26 Z", Tone.White);
        canvas.Path("M 9 3 L 24 5 L 23 16 L 8.5 14 Z", new Tone("#ffffff"));
        canvas.Path("M 8.5 14 L 23 16 L 22 29 L 8 26 Z", new Tone("#8a7fb8"), opacity: 0.45);
        return canvas;
    }

    private static Canvas Star()
    {
        var canvas = new Canvas(40, 40);
        Shapes.Star(canvas, 20, 21, 18, Tone.White);
        return canvas;
    }

    /// <summary>Beams from the middle that fade outwards, by turns broad and narrow.</summary>
    private static Canvas Rays(int count, Func<int, Tone> toneOf, double opacity)
    {
        const int size = 512;
        const double half = size / 2.0;
        var canvas = new Canvas(size, size);
        for (var beam = 0; beam < count; beam++)
        {
            var width = half * Math.Tan(Math.PI / count * (beam % 2 == 0 ? 0.62 : 0.34));

            // Within its own bounds a beam begins at the middle of its lower edge.
            var light = canvas.Beam(toneOf(beam), opacity);
            canvas.At(half, half, 1, () => canvas.Path($"M 0 0 L {N(-width)} {N(-half)} L {N(width)} {N(-half)} Z", light), angle: 360.0 * beam / count);
        }

        return canvas;
    }
}
