using System.Numerics;
using SkiaSharp;

namespace Tempolane.Engine;

/// <summary>A picture for user interfaces: a whole texture or a part of one.</summary>
public sealed class Sprite : IDisposable
{
    private readonly bool _ownsTexture;

    /// <param name="region">Pixels of the texture from its upper left corner; the whole of it when not given.</param>
    /// <param name="density">Pixels per unit: drawings are kept finer than they are shown.</param>
    public Sprite(string name, Texture texture, SKRect? region = null, float density = 1, bool ownsTexture = false)
    {
        Name = name;
        Texture = texture;
        Region = region ?? new SKRect(0, 0, texture.Width, texture.Height);
        Density = density;
        Size = new Vector2(Region.Width, Region.Height) / density;
        _ownsTexture = ownsTexture;
    }

    /// <summary>The bare name of the asset.</summary>
    public string Name { get; }

    public Texture Texture { get; }

    public float Density { get; private set; }

    /// <summary>Size in units.</summary>
    public Vector2 Size { get; internal init; }

    internal SKRect Region { get; private set; }

    /// <summary>All of its texture.</summary>
    internal bool IsWhole => Region.Width == Texture.Width && Region.Height == Texture.Height;

    internal SKImage Image => Texture.GetImage(mipmaps: true);

    /// <summary>Reads a picture from outside; null when its bytes hold none, half of one, or one with more than <see cref="WebLimits.MostPixels"/>.</summary>
    public static Sprite? Decode(string name, byte[] bytes)
    {
        using var data = SKData.CreateCopy(bytes);
        using var codec = SKCodec.Create(data);
        if (codec == null || (long)codec.Info.Width * codec.Info.Height > WebLimits.MostPixels)
        {
            return null;
        }

        using var pixels = new SKBitmap(codec.Info.WithAlphaType(codec.Info.IsOpaque ? SKAlphaType.Opaque : SKAlphaType.Premul));
        if (codec.GetPixels(pixels.Info, pixels.GetPixels()) != SKCodecResult.Success)
        {
            return null;
        }

        // The image shares the pixels instead of copying them.
        pixels.SetImmutable();
        return new Sprite(name, new Texture(name, SKImage.FromBitmap(pixels)), ownsTexture: true);
    }

    /// <summary>Shows the same picture in other pixels.</summary>
    internal void Replace(SKImage image)
    {
        Texture.Replace(image);
        Region = new SKRect(0, 0, image.Width, image.Height);
        Density = image.Width / Size.X;
    }

    public void Dispose()
    {
        if (_ownsTexture)
        {
            Texture.Dispose();
        }
    }
}
