using System.Numerics;
using Tempolane.Engine;

namespace Vay;

public readonly record struct ARRaycastHit(Vector3 Position, Quaternion Rotation, int PlaneId);

/// <summary>Casts rays against the tracked planes.</summary>
public sealed class ARRaycastManager : Component
{
    [FromScene] private ARPlaneManager _planes;

    /// <summary>Fills the list with the hits inside the planes' boundaries, the nearest first.</summary>
    public bool Raycast(Vector3 origin, Vector3 direction, List<ARRaycastHit> hits)
    {
        hits.Clear();
        foreach (var plane in _planes.Trackables)
        {
            if (plane.Hit(origin, direction) is { } point)
            {
                hits.Add(new ARRaycastHit(point, plane.Transform.Rotation, plane.Id));
            }
        }

        hits.Sort((a, b) => Vector3.Distance(origin, a.Position).CompareTo(Vector3.Distance(origin, b.Position)));
        return hits.Count > 0;
    }
}
