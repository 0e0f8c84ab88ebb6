using System.Numerics;
using Tempolane.Engine;

namespace Vay;

/// <summary>Fixes objects to planes.</summary>
public sealed class ARAnchorManager : Component
{
    /// <summary>The anchor is the plane's sibling, so that hiding the plane leaves it shown. Simulated planes never move.</summary>
    public Transform AttachAnchor(ARPlane plane, Vector3 position, Quaternion rotation)
    {
        var anchor = new SceneObject("Anchor", plane.Transform.Parent).Transform;
        (anchor.Position, anchor.Rotation) = (position, rotation);
        return anchor;
    }
}
