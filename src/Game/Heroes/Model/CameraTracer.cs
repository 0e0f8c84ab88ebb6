/*
 * Copies the field of view of one camera to another and clears this object's local position and
 * rotation, each behind its own flag. A cleared local pose is the parent's pose, so the object
 * must hang directly below the traced camera.
 */
using System.Numerics;
using Tempolane.Engine;

namespace Vay;

/// <summary>Keeps a camera that is a child of another one on that camera's view.</summary>
public sealed class CameraTracer : Component
{
    [FromScene] private Camera _controlTarget;
    [FromScene] private Camera _traceTarget;
    [FromScene(Optional = true)] private bool _tracesFOV = true;
    [FromScene(Optional = true)] private bool _tracesTransform = true;

    protected override int UpdateOrder => 100;

    protected override void OnLateUpdate()
    {
        if (_tracesFOV)
        {
            _controlTarget.FieldOfView = _traceTarget.FieldOfView;
        }

        if (_tracesTransform)
        {
            (Transform.LocalPosition, Transform.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
        }
    }
}
