using SkiaSharp;

namespace Tempolane.Engine;

/// <summary>
/// The colours of a picture, blurred beyond recognition and darkened, as the ground of a whole screen.
/// It melts from one picture's colours into the next one's.
/// </summary>
public sealed class ColorWash : IDisposable
{
    private const int Columns = 8;
    private const int Rows = 5;

    // Small enough to be painted anew in every frame of a change; the screen stretches it smoothly.
    private const int Width = 192;
    private const int Height = 108;
    private const float Saturation = 1.5f;
    private const float Brightness = 0.55f;
    private const float BrightestLight = 0.26f;
    private static readonly float[] Night = [0.07f, 0.045f, 0.17f];
    private readonly SKBitmap _grid = new(Columns, Rows, SKColorType.Rgba8888, SKAlphaType.Opaque);
    private readonly float[] _from = new float[Columns * Rows * 3];
    private readonly float[] _to = new float[Columns * Rows * 3];
    private readonly float[] _now = new float[Columns * Rows * 3];

    /// <summary>Takes the colours to melt into from a picture, starting from those that are shown.</summary>
    public void Take(Sprite picture)
    {
        _now.CopyTo(_from, 0);
        using var pixels = _grid.PeekPixels();
        picture.Texture.Image.ScalePixels(pixels, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        picture.Texture.ForgetPixels();
        for (var i = 0; i < Columns * Rows; i++)
        {
            var color = _grid.GetPixel(i % Columns, i / Columns);
            Grade(color.Red / 255f, color.Green / 255f, color.Blue / 255f, _to.AsSpan(i * 3, 3));
        }
    }

    /// <summary>Paints the ground. The caller owns it.</summary>
    /// <param name="progress">How far the colours have melted into the last picture's, 0 to 1.</param>
    public Sprite Paint(float progress)
    {
        for (var i = 0; i < _now.Length; i++)
        {
            _now[i] = _from[i] + (_to[i] - _from[i]) * progress;
        }

        for (var i = 0; i < Columns * Rows; i++)
        {
            _grid.SetPixel(i % Columns, i / Columns, new SKColor(ToByte(_now[i * 3]), ToByte(_now[i * 3 + 1]), ToByte(_now[i * 3 + 2])));
        }

        using var small = SKImage.FromBitmap(_grid);
        using var surface = SKSurface.Create(new SKImageInfo(Width, Height, SKColorType.Rgba8888, SKAlphaType.Opaque));
        surface.Canvas.DrawImage(small, new SKRect(0, 0, Width, Height), new SKSamplingOptions(SKCubicResampler.Mitchell));
        return new Sprite(nameof(ColorWash), new Texture(nameof(ColorWash), surface.Snapshot()), ownsTexture: true);
    }

    public void Dispose() => _grid.Dispose();

    private static byte ToByte(float value) => (byte)(Math.Clamp(value, 0, 1) * 255 + 0.5f);

    /// <summary>Stronger and darker, so that light text stays readable on any picture's colours.</summary>
    private static void Grade(float red, float green, float blue, Span<float> graded)
    {
        var light = red * 0.3f + green * 0.59f + blue * 0.11f;
        ReadOnlySpan<float> color = [red, green, blue];
        var dim = Brightness * MathF.Min(1, BrightestLight / MathF.Max(0.01f, light * Brightness));
        for (var i = 0; i < 3; i++)
        {
            graded[i] = Math.Clamp((light + (color[i] - light) * Saturation) * dim + Night[i], 0, 1);
        }
    }
}
