using Tempolane.Engine;

namespace Vay;

/// <summary>Turns its object towards a target after everything has moved.</summary>
public sealed class LookAtLate : Component
{
    [FromScene(Optional = true)] public Transform? target;

    protected override void OnLateUpdate()
    {
        if (target.IsAlive())
        {
            Transform.LookAt(target.Position);
        }
    }
}
