using System.Numerics;
using Tempolane.Engine;

namespace Vay;

/// <summary>Lifts its object by a random number of steps each time it is switched on.</summary>
public sealed class RandomPositionManager : Component
{
    private const int Steps = 10;
    private const float StepHeight = 20;

    /// <summary>0 to 2 choose a fixed origin; any other number keeps <see cref="originPos"/>.</summary>
    [FromScene(Optional = true)] public int positionType;
    [FromScene(Optional = true)] public Vector3 originPos;

    protected override void OnFirstFrame() => originPos = positionType switch
    {
        0 => new Vector3(0, -486, 0),
        1 => new Vector3(-374, 81, 0),
        2 => new Vector3(317, 527, 0),
        _ => originPos,
    };

    protected override void OnEnable() => Transform.LocalPosition = originPos + Vector3.UnitY * (StepHeight * Chance.Shared.Next(Steps));

    protected override void OnDisable() => Transform.LocalPosition = originPos;
}
