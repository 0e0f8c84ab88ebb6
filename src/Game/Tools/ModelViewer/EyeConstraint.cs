using Tempolane.Engine;

namespace Vay;

/// <summary>Takes the place of another object after the animation of every frame.</summary>
public sealed class EyeConstraint : Component
{
    [FromScene(Optional = true)] public Transform? Source;

    protected override void OnLateUpdate()
    {
        if (Source.IsAlive())
        {
            (Transform.Position, Transform.Rotation) = (Source.Position, Source.Rotation);
        }
    }
}
