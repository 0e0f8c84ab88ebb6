using System.Numerics;
using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>
/// A flat picture that always faces the camera, drawn by a shader from a few numbers. All glyphs of one material are drawn
/// together, so whatever differs between them stands in the numbers and not in the material.
/// </summary>
public sealed class LaneGlyph : Renderer
{
    private static readonly Material Default = new("Glow");

    /// <summary>Width and height in units of the object.</summary>
    [FromScene(Optional = true)] public float Size { get; set; } = 1;

    /// <summary>Its height on the screen as a share of its width: below 1 it seems to lie on the lane.</summary>
    [FromScene(Optional = true)] public float Flatness { get; set; } = 1;

    /// <summary>Degrees clockwise, as the camera sees it.</summary>
    [FromScene(Optional = true)] public float Turn { get; set; }

    /// <summary>How far to the right of the object it stands, as the camera sees it, in its units. On a lane seen from the side, how far below it.</summary>
    [FromScene(Optional = true)] public float Shift { get; set; }

    /// <summary>Which picture of the material's sheet.</summary>
    [FromScene(Optional = true)] public float Cell { get; set; }

    /// <summary>What a shader does with the other three is its own business; the first one is mostly light.</summary>
    [FromScene(Optional = true)] public float Light { get; set; }

    [FromScene(Optional = true)] public float Amount { get; set; }

    [FromScene(Optional = true)] public float Extra { get; set; }

    protected override Material DefaultMaterial => Default;

    protected override void Collect(DrawList list)
    {
        var world = Transform.ToWorld;
        var scale = new Vector3(world.M11, world.M12, world.M13).Length();
        var size = Size * scale;
        var place = world.Translation + (LaneSideView.IsInUse ? -list.Up * Flatness : list.Right) * (Shift * scale);
        if (size <= 0 || Color.A <= 0 || !list.CanSee(place, size))
        {
            return;
        }

        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(Turn));
        var right = (list.Right * cos - list.Up * (sin * Flatness)) * size;
        var up = (list.Up * (cos * Flatness) + list.Right * sin) * size;
        list.AddMany(Shapes.Quad, 0, SharedMaterial ?? Default, 1, place, order: SortingOrder, place: Transform)[0] =
            new InstanceData(right, up, list.Forward * size, place, Color.ToVector(), new Vector4(Cell, Light, Amount, Extra));
    }
}
