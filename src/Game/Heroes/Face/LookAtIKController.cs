/*
 * Copies six weights to the look-at solver on each update, so a changed field takes effect with
 * the next one. The solver is looked up on wake, or earlier if Solver or SetTarget needs it.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>Feeds the look-at solver of its object with weights that files and clips can set.</summary>
public sealed class LookAtIKController : Component
{
    [FromScene(Optional = true)] private float _weight = 1;
    [FromScene(Optional = true)] private float _headWeight = 0.6f;
    [FromScene(Optional = true)] private float _headWeightXY = 1;
    [FromScene(Optional = true)] private float _headWeightZ = 1;
    [FromScene(Optional = true)] private float _eyesWeight = 1;
    [FromScene(Optional = true)] private float _eyesWeightZ;
    private LookAtIK? _lookAtIK;

    public LookAtIK? Solver => _lookAtIK ??= Get<LookAtIK>();

    public void SetTarget(Transform? target) => Solver?.Target = target;

    protected override void OnWake() => _lookAtIK = Get<LookAtIK>();

    protected override void OnUpdate()
    {
        // Reads the field and not Solver, which would search the object again in each frame if it
        // has no solver.
        if (_lookAtIK is not { } solver)
        {
            return;
        }

        // Only the solver gets the clamped value: a field set to 1.2 keeps it.
        solver.Weight = Math.Clamp(_weight, 0, 1);
        solver.HeadWeight = Math.Clamp(_headWeight, 0, 1);
        solver.HeadWeightXY = Math.Clamp(_headWeightXY, 0, 1);
        solver.HeadWeightZ = Math.Clamp(_headWeightZ, 0, 1);
        solver.EyesWeight = Math.Clamp(_eyesWeight, 0, 1);
        solver.EyesWeightZ = Math.Clamp(_eyesWeightZ, 0, 1);
    }
}
