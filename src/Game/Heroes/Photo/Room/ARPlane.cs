using System.Numerics;
using Tempolane.Engine;

namespace Vay;

/// <summary>A level surface of the simulated room.</summary>
public sealed class ARPlane : Component
{
    [FromScene(Optional = true)] private LineRenderer? _outline;

    /// <summary>The corners around the centre, as X and Z.</summary>
    [FromScene] public Vector2[] Boundary { get; set; } = [];

    public int Id { get; internal set; }
    public Vector3 Center => Transform.Position;

    /// <summary>Where a ray meets the plane inside its boundary.</summary>
    public Vector3? Hit(Vector3 origin, Vector3 direction)
    {
        var distance = (Center.Y - origin.Y) / direction.Y;
        var point = origin + direction * distance;
        return float.IsFinite(distance) && distance > 0 && Contains(Transform.ToLocalPoint(point)) ? point : null;
    }

    protected override void OnWake() => _outline?.SetPoints([.. Boundary.Select(corner => new Vector3(corner.X, 0, corner.Y))]);

    private bool Contains(Vector3 point)
    {
        var isInside = false;
        for (var i = 0; i < Boundary.Length; i++)
        {
            var (a, b) = (Boundary[i], Boundary[(i + 1) % Boundary.Length]);
            isInside ^= a.Y > point.Z != b.Y > point.Z && point.X < a.X + (point.Z - a.Y) / (b.Y - a.Y) * (b.X - a.X);
        }

        return isInside;
    }
}
