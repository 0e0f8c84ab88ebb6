using System.Numerics;
using System.Runtime.CompilerServices;
using SkiaSharp;
using Svg.Skia;

namespace Tempolane.Engine;

/// <summary>
/// Rasterises SVG files as finely as the window needs: a small window saves memory, a large one stays sharp.
/// When the window has grown, the loaded sprites are rasterised again in the background.
/// </summary>
public static class Drawings
{
    // Small drawings are icons that get enlarged; big ones are backgrounds, where finer pixels only cost memory.
    private const float FineUpTo = 1024;
    private const int RestingFrames = 20;
    private static readonly List<(Sprite Sprite, string Path, float Scale)> Loaded = [];
    private static float _wanted = 1;
    private static int _wantedSince;
    private static bool _isStale;
    private static Task _refresh = Task.CompletedTask;

    /// <summary>Pixels of the window per unit of a screen.</summary>
    internal static float Scale { get; private set; } = 1;

    /// <summary>Sets the size that drawings are read for. Call it before the first one loads, or as soon as the size is known better.</summary>
    public static void Expect(int width, int height)
    {
        Scale = _wanted = ScaleFor(width, height);
        _isStale = Loaded.Exists(static entry => entry.Scale < Scale);
    }

    /// <summary>Called once a frame with the window's size.</summary>
    internal static void Follow(int width, int height)
    {
        if (ScaleFor(width, height) is var wanted && wanted != _wanted)
        {
            (_wanted, _wantedSince) = (wanted, GameTime.Frame);
        }

        if (Scale != _wanted && GameTime.Frame - _wantedSince >= RestingFrames)
        {
            (Scale, _isStale) = (_wanted, true);
        }

        if (_isStale && _refresh.IsCompleted)
        {
            _isStale = false;
            (_refresh = RefreshAsync(Scale)).Forget("Sharpening the drawings");
        }
    }

    /// <summary>The drawing's pixels, and its size in units. Runs on any thread.</summary>
    internal static (SKImage Image, Vector2 Size) Rasterise(string path, float scale)
    {
        using var compiled = CompiledDrawings.Find(path);
        return compiled != null ? Rasterise(compiled, scale) : RasteriseSvg(path, scale);
    }

    // On its own, so that the library is only loaded for drawings that need it.
    [MethodImpl(MethodImplOptions.NoInlining)]
    private static (SKImage Image, Vector2 Size) RasteriseSvg(string path, float scale)
    {
        using var svg = new SKSvg();
        return Rasterise(svg.Load(path) ?? throw new InvalidDataException("this is no drawing"), scale);
    }

    internal static (SKImage Image, Vector2 Size) Rasterise(SKPicture picture, float scale)
    {
        var area = picture.CullRect;
        var density = Math.Min(Math.Clamp(FineUpTo / Math.Max(area.Width, area.Height), 1, 2) * scale, Math.Max(2, scale * 1.25f));
        var info = new SKImageInfo(Math.Max(1, (int)MathF.Round(area.Width * density)), Math.Max(1, (int)MathF.Round(area.Height * density)), SKColorType.Rgba8888, SKAlphaType.Premul);
        using var surface = SKSurface.Create(info) ?? throw new InvalidDataException($"a drawing of {info.Width} x {info.Height} pixels is too large");
        surface.Canvas.Scale(info.Width / area.Width, info.Height / area.Height);
        surface.Canvas.Translate(-area.Left, -area.Top);
        surface.Canvas.DrawPicture(picture);
        return (SpriteReader.NoteIfOpaque(surface.Snapshot()), new Vector2(area.Width, area.Height));
    }

    internal static void Track(Sprite sprite, string path, float scale)
    {
        Loaded.RemoveAll(entry => entry.Sprite.Texture.IsDisposed);
        Loaded.Add((sprite, path, scale));
        _isStale |= scale < Scale;
    }

    private static float ScaleFor(int width, int height) => Math.Clamp(Math.Max(width / Canvas.UsualScreen.X, height / Canvas.UsualScreen.Y), 0.5f, 2);

    private static async Task RefreshAsync(float scale)
    {
        foreach (var (sprite, path, _) in Loaded.FindAll(entry => entry.Scale < scale && !entry.Sprite.Texture.IsDisposed))
        {
            var (image, _) = await Task.Run(() => Rasterise(path, scale));
            var index = Loaded.FindIndex(entry => entry.Sprite == sprite);
            if (sprite.Texture.IsDisposed)
            {
                image.Dispose();
                continue;
            }

            Loaded[index] = (sprite, path, scale);
            sprite.Replace(image);
            sprite.Texture.ReadAgain = () => Rasterise(path, scale).Image;
            Canvas.RedrawAll();
        }
    }
}
