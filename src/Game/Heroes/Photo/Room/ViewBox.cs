/*
 * Keeps a static list of the enabled boxes and finds the nearest one that a ray enters. Boxes join
 * and leave the list in OnEnable and OnDisable, and Raycast asks each one on a wanted layer for
 * its distance, measured in the box's own space.
 */
using System.Numerics;
using Tempolane.Engine;

namespace Vay;

/// <summary>A box that the view ray can meet.</summary>
public sealed class ViewBox : Component
{
    private static readonly List<ViewBox> Active = [];

    static ViewBox() => Statics.OnReset(Active.Clear);

    [FromScene] public Vector3 Center { get; set; }
    [FromScene] public Vector3 Size { get; set; } = Vector3.One;

    /// <summary>The nearest point at which a ray of unit direction enters a box on one of the layers.</summary>
    public static Vector3? Raycast(Vector3 origin, Vector3 direction, float length, int layerMask)
    {
        Vector3? hit = null;
        foreach (var box in Active)
        {
            // Layer 3 matches a mask whose bit 3 is set, such as 8. Each hit shortens the length,
            // so a later box counts only if it is no farther away.
            if ((layerMask >> box.Object.Layer & 1) != 0 && box.Distance(origin, direction) is { } distance && distance <= length)
            {
                (length, hit) = (distance, origin + direction * distance);
            }
        }

        return hit;
    }

    protected override void OnEnable() => Active.Add(this);

    protected override void OnDisable() => Active.Remove(this);

    private float? Distance(Vector3 origin, Vector3 direction)
    {
        var from = Transform.ToLocalPoint(origin);
        // The step is left unnormalised, so the result is still a world distance when the box is
        // scaled.
        var step = Transform.ToLocalPoint(origin + direction) - from;
        // Gives the distances to the two faces on each axis. From (0, 0, -3) along Z, a unit box
        // at the origin has 2.5 and 3.5 on Z; the zero steps on X and Y give infinities that do
        // not limit the ray.
        var (a, b) = ((Center - Size / 2 - from) / step, (Center + Size / 2 - from) / step);
        var (near, far) = (Vector3.Min(a, b), Vector3.Max(a, b));
        var enter = Math.Max(near.X, Math.Max(near.Y, near.Z));
        // The ray must have entered on all axes before it leaves on one. A negative entry, as when
        // the ray starts inside the box, counts as no hit.
        return enter >= 0 && enter <= Math.Min(far.X, Math.Min(far.Y, far.Z)) ? enter : null;
    }
}
