/*
 * Turns the living particles into pictures in one of two ways: Collect adds quads to the draw list
 * for objects in the world, and Describe fills arrays of cells, places and colours for Skia. Both
 * walk the first ParticleCount entries of the particle array and ask Look for the size, colour and
 * picture cell that fit each particle's age.
 */
using System.Numerics;
using SkiaSharp;

namespace Tempolane.Engine;

public sealed partial class ParticleSystem
{
    protected internal override void Collect(DrawList list)
    {
        // Particles of a user interface are drawn by its canvas.
        if (ParticleCount == 0 || Object.HasRect)
        {
            return;
        }

        // With InWorld the positions are already in world space; otherwise they are in the
        // object's space and need its matrix.
        var world = InWorld ? Matrix4x4.Identity : Transform.ToWorld;
        var scale = DrawList.LongestAxis(Transform.ToWorld);
        var copies = list.AddMany(Shapes.Quad, 0, Used, ParticleCount, Transform.Position, order: SortingOrder, place: Transform);
        for (var i = 0; i < ParticleCount; i++)
        {
            ref readonly var particle = ref _particles[i];
            var (size, color, cell) = Look(in particle);
            size *= scale;
            var position = Vector3.Transform(particle.Position, world);
            Vector3 right, up;
            // A particle that hardly moves has no direction to normalize, so it faces the camera
            // instead.
            if (Facing == ParticleFacing.Velocity && Vector3.TransformNormal(particle.Velocity, world) is var way && way.LengthSquared() > 1e-8f)
            {
                // Speed lengthens the picture: size 0.2 at speed 5 with Stretch 0.1 gives 0.2 +
                // 0.5 = 0.7.
                up = Vector3.Normalize(way) * (size + way.Length() * Stretch);
                var side = Vector3.Cross(way, list.Eye - position);
                // Flying straight at the eye leaves no sideways direction, so the camera's right
                // stands in.
                right = side.LengthSquared() > 1e-12f ? Vector3.Normalize(side) * size : list.Right * size;
            }
            else
            {
                var (sin, cos) = MathF.SinCos(particle.Rotation);
                var (x, y) = Facing == ParticleFacing.Object ? (Transform.Right, Transform.Up) : (list.Right, list.Up);
                right = (x * cos + y * sin) * size;
                up = (y * cos - x * sin) * size;
            }

            copies[i] = new InstanceData(right, up, Vector3.Zero, position, color, cell);
        }
    }

    /// <summary>Writes the particles for Skia, whose y counts downwards; places beyond the last particle stay empty.</summary>
    internal void Describe(int pictureWidth, int pictureHeight, float alpha, SKRect[] cells, SKRotationScaleMatrix[] places, SKColor[] colors)
    {
        for (var i = 0; i < ParticleCount; i++)
        {
            ref readonly var particle = ref _particles[i];
            var (size, color, cell) = Look(in particle);
            var (width, height) = (cell.Z * pictureWidth, cell.W * pictureHeight);
            // Cells count y from the bottom: the upper left of 2 by 2 cells has y 0.5 and height
            // 0.5, so its top for Skia is 1 - 0.5 - 0.5 = 0.
            cells[i] = SKRect.Create(cell.X * pictureWidth, (1 - cell.Y - cell.W) * pictureHeight, width, height);
            places[i] = SKRotationScaleMatrix.Create(size / width, -particle.Rotation, particle.Position.X, -particle.Position.Y, width / 2, height / 2);
            colors[i] = new Color(color.X, color.Y, color.Z, color.W * alpha).ToSkia();
        }

        Array.Clear(places, ParticleCount, places.Length - ParticleCount);
        Array.Clear(colors, ParticleCount, colors.Length - ParticleCount);
    }

    private (float Size, Vector4 Color, Vector4 Cell) Look(in Particle particle)
    {
        var age = particle.Age / particle.Life;
        var size = particle.Size * (SizeOverLife?.Evaluate(age) ?? 1);
        var color = particle.Color * Color.ToVector();
        if (ColorOverLife?.Evaluate(age) is { } over)
        {
            color *= over.ToVector();
        }

        var cell = new Vector4(0, 0, 1, 1);
        if (Cells != Vector2.One)
        {
            var (columns, rows) = (Math.Max(1, (int)Cells.X), Math.Max(1, (int)Cells.Y));
            // The minimum holds the last cell once age reaches 1. With 4 columns and 2 rows, age
            // 0.6 gives cell 4, the first of the lower row.
            var at = Math.Min((int)(age * columns * rows), columns * rows - 1);
            // Cells are read like text, from the upper left.
            cell = new Vector4((float)(at % columns) / columns, 1 - (at / columns + 1f) / rows, 1f / columns, 1f / rows);
        }

        return (size, color, cell);
    }
}
