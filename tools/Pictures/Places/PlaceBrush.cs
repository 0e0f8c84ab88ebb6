using System.Text;
using static Tempolane.Pictures.Canvas;

namespace Tempolane.Pictures.Places;

/// <summary>
/// Draws a place twice: as it is by day's end, and the light that it can give. In the second pass everything solid is black, so that
/// what stands in front hides the lamps behind it. The live adds the lights to the picture as the combo grows.
/// </summary>
internal sealed class PlaceBrush(Canvas canvas, bool isLight, int seed)
{
    private static readonly Tone Black = new("#000000");
    private readonly Random _random = new(seed);

    /// <summary>The second pass: what is drawn now is light.</summary>
    public bool IsLight => isLight;

    public double Next(double from, double to) => from + _random.NextDouble() * (to - from);

    public int Next(int from, int to) => _random.Next(from, to + 1);

    /// <summary>Something that hides what is behind it.</summary>
    public void Solid(string path, Tone tone, double opacity = 1) => canvas.Path(path, isLight ? Black : tone, opacity: opacity);

    public void Solid(string path, Tone top, Tone foot) => canvas.Path(path, isLight ? Black : canvas.Fade(top, foot));

    public void Box(double x, double y, double width, double height, Tone tone, double round = 0) =>
        canvas.Box(x, y, width, height, round, isLight ? Black : tone);

    public void Ball(double x, double y, double radius, Tone tone) => Ball(x, y, radius, radius, tone);

    public void Ball(double x, double y, double radiusX, double radiusY, Tone tone) => canvas.Ellipse(x, y, radiusX, radiusY, isLight ? Black : tone);

    public void Line(string path, Tone tone, double thickness, double opacity = 1) => canvas.Line(path, isLight ? Black : tone, thickness, opacity);

    /// <summary>Paint without light of its own: patterns and seams on something solid.</summary>
    public void Mark(string path, Tone tone, double opacity = 1)
    {
        if (!isLight)
        {
            canvas.Path(path, tone, opacity: opacity);
        }
    }

    public void Seam(string path, Tone tone, double thickness, double opacity = 1)
    {
        if (!isLight)
        {
            canvas.Line(path, tone, thickness, opacity);
        }
    }

    /// <summary>Something that can shine: dull until it is lit.</summary>
    /// <param name="path">Its outline.</param>
    /// <param name="tone">Its colour when it is lit.</param>
    /// <param name="dull">How much of that is seen before.</param>
    public void Lamp(string path, Tone tone, double dull = 0.3) => canvas.Path(path, isLight ? tone.Mix(Black, dull) : Black.Mix(tone, dull));

    public void LampLine(string path, Tone tone, double thickness, double dull = 0.3) =>
        canvas.Line(path, isLight ? tone.Mix(Black, dull) : Black.Mix(tone, dull), thickness);

    public void LampBall(double x, double y, double radius, Tone tone, double dull = 0.3, double glow = 0)
    {
        canvas.Circle(x, y, radius, isLight ? tone.Mix(Black, dull) : Black.Mix(tone, dull));
        Glow(x, y, glow, tone);
    }

    /// <summary>A ray that is lost in the air: full at the foot of its path, gone at the top, or along another angle.</summary>
    public void Ray(string path, Tone tone, double dull = 0, double angle = 90) =>
        canvas.Path(path, isLight ? canvas.Fade(Black, tone, angle) : dull > 0 ? canvas.Fade(tone, tone, angle, 0, dull) : "none");

    /// <summary>Light in the air around a lamp.</summary>
    public void Glow(double x, double y, double radius, Tone tone, double strength = 0.4)
    {
        if (isLight && radius > 0)
        {
            canvas.Circle(x, y, radius, canvas.Glow(tone, tone, strength));
        }
    }

    /// <summary>Rows of windows; somebody is awake behind a share of them from the start.</summary>
    public void Windows(double x, double y, int columns, int rows, double stepX, double stepY, double width, double height, Tone tone, double share = 0.75, double awake = 0.14)
    {
        var (lit, dull) = (new StringBuilder(), new StringBuilder());
        for (var i = 0; i < columns * rows; i++)
        {
            var pick = _random.NextDouble();
            if (pick < share)
            {
                (pick < share * awake ? lit : dull).Append($"M{N(x + i % columns * stepX)} {N(y + i / columns * stepY)}h{N(width)}v{N(height)}h{N(-width)}z");
            }
        }

        if (lit.Length > 0)
        {
            Lamp(lit.ToString(), tone, 0.7);
        }

        if (dull.Length > 0)
        {
            Lamp(dull.ToString(), tone, 0.14);
        }
    }

    /// <summary>Draws with its own origin, size and angle in degrees.</summary>
    public void At(double x, double y, double scale, Action draw, double angle = 0, bool flip = false) => canvas.At(x, y, scale, draw, angle, flip: flip);
}
