/*
 * Draws all particles of a ParticleSystem with a single DrawAtlas call. Draw finds the system on
 * first use, makes room in three arrays, lets the system's Describe fill them, and paints them
 * with the material's picture or a soft dot. The arrays are kept from one drawing to the next, and
 * the dot is shared by all instances.
 */
using SkiaSharp;

namespace Tempolane.Engine;

/// <summary>Draws the particles of a user interface. A <see cref="ParticleSystem"/> on an object with a rectangle adds it by itself.</summary>
public sealed class ParticleGraphic : Graphic
{
    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);
    private static SKImage? _dot;
    private ParticleSystem? _particles;
    /// <summary>
    /// The three arrays run in parallel: the same index gives a particle's cut of the picture, its
    /// place and its tint.
    /// </summary>
    private SKRect[] _cells = [];
    private SKRotationScaleMatrix[] _places = [];
    private SKColor[] _colors = [];

    public ParticleGraphic() => TakesTouches = false;

    internal void Changed() => Redraw();

    protected internal override void Draw(Painter painter)
    {
        _particles ??= Get<ParticleSystem>();
        if (_particles is not { ParticleCount: > 0 } particles)
        {
            return;
        }

        if (_cells.Length < particles.ParticleCount)
        {
            // Rounding up, as from 100 to 128, spares a new allocation each time a few particles
            // are added. DrawAtlas takes the arrays whole, so the entries past ParticleCount reach
            // it too.
            var size = (int)System.Numerics.BitOperations.RoundUpToPowerOf2((uint)particles.ParticleCount);
            (_cells, _places, _colors) = (new SKRect[size], new SKRotationScaleMatrix[size], new SKColor[size]);
        }

        var material = particles.SharedMaterial;
        var picture = material?.MainTexture?.Image ?? (_dot ??= MakeDot());
        particles.Describe(picture.Width, picture.Height, painter.Alpha, _cells, _places, _colors);
        var paint = painter.Paint;
        // White leaves the tints unchanged; the painter's opacity enters through Describe instead.
        paint.ColorF = new SKColorF(1, 1, 1);
        paint.BlendMode = material == null || material.GetFloat("_Additive") > 0.5f ? SKBlendMode.Plus : SKBlendMode.SrcOver;
        painter.Target.DrawAtlas(picture, _cells, _places, _colors, SKBlendMode.Modulate, Smooth, paint);
        // The paint belongs to the painter, so additive blending must not stay set for whatever is
        // drawn with it next.
        paint.BlendMode = SKBlendMode.SrcOver;
    }

    private static SKImage MakeDot()
    {
        const int size = 64;
        using var surface = SKSurface.Create(new SKImageInfo(size, size, SKColorType.Rgba8888, SKAlphaType.Premul));
        surface.Canvas.Clear();
        // The opacity falls from full at the centre to 80 of 255 at 16 pixels and to nothing at
        // 32. Clamp keeps the corners beyond that clear, and the white lets each particle's tint
        // show as it is.
        using var shader = SKShader.CreateRadialGradient(new SKPoint(size / 2, size / 2), size / 2, [SKColors.White, new SKColor(255, 255, 255, 80), SKColors.Transparent], [0, 0.5f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader };
        surface.Canvas.DrawPaint(paint);
        return surface.Snapshot();
    }
}
