using System.Numerics;

namespace Tempolane.Engine;

/// <summary>Draws a sprite in space, its front towards -Z. Equal sorting orders keep the order of the tree.</summary>
public sealed class SpriteRenderer : Renderer
{
    private static readonly Material Default = new("Sprite");

    [FromScene(Optional = true)] public Sprite? Sprite { get; set; }

    /// <summary>The point of the picture that lies on the object: (0, 0) is the lower left corner.</summary>
    [FromScene(Optional = true)] public Vector2 Pivot { get; set; } = new(0.5f);

    /// <summary>How many of the sprite's units make one unit of the world.</summary>
    [FromScene(Optional = true)] public float PixelsPerUnit { get; set; } = 100;

    [FromScene(Optional = true)] public bool FlipX { get; set; }

    [FromScene(Optional = true)] public bool FlipY { get; set; }

    protected override Material DefaultMaterial => Default;

    internal override void Prepare(GraphicsDevice device)
    {
        base.Prepare(device);
        Sprite?.Texture.Handle(device);
    }

    protected internal override void Collect(DrawList list)
    {
        if (Sprite is not { } sprite || sprite.Texture.IsDisposed || Color.A <= 0)
        {
            return;
        }

        var size = sprite.Size / PixelsPerUnit;
        var place = Matrix4x4.CreateScale(FlipX ? -size.X : size.X, FlipY ? -size.Y : size.Y, 1);
        place.Translation = new Vector3((new Vector2(0.5f) - Pivot) * size, 0);
        var world = place * Transform.ToWorld;
        if (!list.CanSee(world.Translation, DrawList.LongestAxis(world)))
        {
            return;
        }

        var texture = sprite.Texture;
        var region = sprite.Region;
        if (list.Camera is { OwnsPictures: true, IsOrthographic: true } camera)
        {
            var width = new Vector2(world.M11, world.M12).Length() * camera.Size.Height / (2 * camera.OrthographicSize);
            texture.ShowAt(width / region.Width);
        }

        var part = new Vector4(region.Left / texture.Width, 1 - region.Bottom / texture.Height, region.Width / texture.Width, region.Height / texture.Height);
        list.Add(Shapes.Quad, 0, Used, world, Color, part, texture, SortingOrder, Transform);
    }
}
