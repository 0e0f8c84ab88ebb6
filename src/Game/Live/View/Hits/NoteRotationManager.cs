using System.Numerics;
using Tempolane.Engine;

namespace Vay;

/// <summary>Keeps its object upright while another one rolls.</summary>
public sealed class NoteRotationManager : Component
{
    [FromScene] public SceneObject NoteRotateParent;

    protected override void OnUpdate() => Transform.LocalAngles = new Vector3(0, 0, -Angles.FromRotation(NoteRotateParent.Transform.Rotation).Z);
}
