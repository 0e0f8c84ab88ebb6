using System.Numerics;
using Tempolane.Engine;

namespace Vay;

/// <summary>A blob shadow under one foot, which shrinks as the foot rises.</summary>
public sealed class feetShadowBehavaiour : Component
{
    [FromScene(Optional = true)] public Transform? ToeBase;

    /// <summary>How much of the shadow is gone, by the height of the toe.</summary>
    [FromScene(Optional = true)] public Curve Damping = Curve.From(Ease.Smooth);

    public Vector3 pos { get; private set; }

    public float scale { get; private set; }

    public void AttachToe(Transform toe) => ToeBase = toe;

    public void SetFSDamping() => Damping = Curve.From(Ease.Smooth);

    protected override void OnFirstFrame() => OnLateUpdate();

    protected override void OnLateUpdate()
    {
        if (ToeBase?.Position is not { } toe)
        {
            return;
        }

        Transform.Position = pos = toe with { Y = Transform.Position.Y };
        scale = Math.Clamp(1 - Damping.Evaluate(toe.Y - pos.Y), 0, 1);
        Transform.LocalScale = new Vector3(scale);
    }
}
