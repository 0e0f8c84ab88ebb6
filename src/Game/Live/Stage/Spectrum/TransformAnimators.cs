using System.Numerics;
using Tempolane.Engine;

namespace MusicSync.Spectrum;

/// <summary>Moves an object with the music.</summary>
public sealed class PositionAnimator : AnimatorBase<Transform>
{
    [FromScene(Optional = true)] private Vector3 m_PositionInfluence;

    private Vector3 m_BasePos;

    protected override void ReadBase(Transform target) => m_BasePos = target.LocalPosition;

    protected override void Apply(Transform target) => target.LocalPosition = m_BasePos + m_PositionInfluence * currentValue;
}

/// <summary>Turns an object with the music.</summary>
public sealed class RotationAnimator : AnimatorBase<Transform>
{
    [FromScene(Optional = true)] private Vector3 m_RotationInfluence;

    private Vector3 m_BaseRot;

    protected override void ReadBase(Transform target) => m_BaseRot = target.LocalAngles;

    protected override void Apply(Transform target) => target.LocalAngles = m_BaseRot + m_RotationInfluence * currentValue;
}

/// <summary>Scales an object with the music.</summary>
public sealed class ScaleAnimator : AnimatorBase<Transform>
{
    [FromScene(Optional = true)] private Vector3 m_ScaleInfluence;

    private Vector3 m_BaseScl;

    /// <summary>Starts it at once, with the filters of another object unless it has a source already.</summary>
    public void Setup(SceneObject filterSource)
    {
        m_FilterSource ??= filterSource.Transform;
        OnFirstFrame();
    }

    protected override void ReadBase(Transform target) => m_BaseScl = target.LocalScale;

    protected override void Apply(Transform target) => target.LocalScale = m_BaseScl + m_ScaleInfluence * currentValue;
}

/// <summary>Moves, turns and scales an object with the music.</summary>
public class TransformAnimator : AnimatorBase<Transform>
{
    [FromScene(Optional = true)] private Vector3 m_PositionInfluence;
    [FromScene(Optional = true)] private Vector3 m_RotationInfluence;
    [FromScene(Optional = true)] private Vector3 m_ScaleInfluence;

    private Vector3 m_BasePos;
    private Vector3 m_BaseRot;
    private Vector3 m_BaseScl;

    protected override void ReadBase(Transform target) => (m_BasePos, m_BaseRot, m_BaseScl) = (target.LocalPosition, target.LocalAngles, target.LocalScale);

    protected override void Apply(Transform target)
    {
        target.LocalPosition = m_BasePos + m_PositionInfluence * currentValue;
        target.LocalAngles = m_BaseRot + m_RotationInfluence * currentValue;
        target.LocalScale = m_BaseScl + m_ScaleInfluence * currentValue;
    }
}

/// <summary>The same for a rectangle of the user interface.</summary>
public sealed class RectTransformAnimator : TransformAnimator, INeedsRect;
