using System.Numerics;
using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>Draws the lane around the marker as a flat band that the notes stand on. It lies a little below them.</summary>
public sealed class LaneRibbon : Renderer
{
    private const float SecondsPerPiece = 0.06f;
    private static readonly Material Default = new("Unlit") { Cull = CullMode.None };
    private static readonly int ApronStrength = ShaderProperty.Id("_Apron");

    [FromScene(Optional = true)] public float Width { get; set; } = 0.4f;

    [FromScene(Optional = true)] public float Below { get; set; } = 0.03f;

    /// <summary>Seconds of the lane that are shown behind the marker and ahead of it, and over which its ends fade.</summary>
    [FromScene(Optional = true)] public float Behind { get; set; } = 0.8f;

    [FromScene(Optional = true)] public float Ahead { get; set; } = 4;

    [FromScene(Optional = true)] public float FadeBehind { get; set; } = 0.6f;

    [FromScene(Optional = true)] public float FadeAhead { get; set; } = 2;

    /// <summary>Share of its width that is left at the far end: narrowing makes it look deeper than it is.</summary>
    [FromScene(Optional = true)] public float FarWidth { get; set; } = 1;

    /// <summary>Width of the cloth that hangs from its near edge where a <see cref="LaneApron"/> lets it be seen.</summary>
    [FromScene(Optional = true)] public float Apron { get; set; }

    protected override Material DefaultMaterial => Default;

    protected override void Collect(DrawList list)
    {
        if (NoteMarker.Current.Alive() is not { Lane: { } lane } marker)
        {
            return;
        }

        var (start, end) = lane.Span;

        // Before its start the lane is continued straight back, or it would break off at the marker.
        var (laneStart, backwards) = (start, (lane.GetWorldPosition(start) - lane.GetWorldPosition(start + SecondsPerPiece)) / SecondsPerPiece);
        start = marker.Second - Behind;
        end = Math.Min(end, marker.Second + Ahead);
        if (end <= start)
        {
            return;
        }

        var (count, rows) = (2 + (int)((end - start) / SecondsPerPiece), Apron > 0 ? 3 : 2);

        // Folded up it costs no pixels, and as many points as ever.
        var apron = rows > 2 && SharedMaterial?.GetFloat(ApronStrength) > 0 ? Apron : 0;
        list.AddTriangles(SharedMaterial ?? Default, count * rows, (count - 1) * (rows - 1) * 6, lane.GetWorldPosition(end), out var vertices, out var indices, order: SortingOrder, place: Transform);
        for (var i = 0; i < count; i++)
        {
            // The inner points keep their places on the lane, or its bends would quiver.
            var second = i == 0 ? start : i == count - 1 ? end : Math.Min(end, (MathF.Floor(start / SecondsPerPiece) + i) * SecondsPerPiece);
            var side = Vector3.Cross(Vector3.UnitY, lane.GetDirection(Math.Max(second, laneStart)));
            var half = Width / 2 * float.Lerp(1, FarWidth, (second - marker.Second) / Ahead);
            side = side.LengthSquared() > 1e-8f ? Vector3.Normalize(side) : Vector3.Zero;
            var middle = lane.GetWorldPosition(Math.Max(second, laneStart)) + backwards * Math.Max(laneStart - second, 0) - Vector3.UnitY * Below;
            var alpha = Math.Clamp((second - marker.Second + Behind) / FadeBehind, 0, 1) * Math.Clamp((marker.Second + Ahead - second) / FadeAhead, 0, 1);
            var color = MeshVertex.Pack(Color.WithAlpha(Color.A * alpha));
            vertices[i * rows] = new MeshVertex(middle - side * half, Vector3.UnitY, new Vector2(0, second), color);
            vertices[i * rows + 1] = new MeshVertex(middle + side * half, Vector3.UnitY, new Vector2(1, second), color);
            if (rows > 2)
            {
                vertices[i * rows + 2] = new MeshVertex(middle + side * (half + apron), Vector3.UnitY, new Vector2(1 + apron / (2 * half), second), color);
            }
        }

        for (var i = 0; i < (count - 1) * (rows - 1); i++)
        {
            var (corner, at) = (i / (rows - 1) * rows + i % (rows - 1), i * 6);
            (indices[at], indices[at + 1], indices[at + 2]) = (corner, corner + rows, corner + rows + 1);
            (indices[at + 3], indices[at + 4], indices[at + 5]) = (corner, corner + rows + 1, corner + 1);
        }
    }
}
