/*
 * Moves a transform along straight segments between spiral points, around the position it had in
 * the first frame. Apply advances m_LerpTime by the music's value and, once that has reached 1,
 * StartNextSegment picks the next point. Start and end are both zero at first, so the object rests
 * at its base until the first segment is over.
 */
using System.Numerics;
using Tempolane.Engine;

namespace MusicSync.Spectrum;

/// <summary>Walks an object from point to point of a sunflower spiral, as fast as the music is loud.</summary>
public sealed class PhyllotaxisAnimator : AnimatorBase<Transform>
{
    [FromScene(Optional = true)] private float m_Degree;
    [FromScene(Optional = true)] private float m_Size;
    [FromScene(Optional = true)] private int m_StartNum;
    [FromScene(Optional = true)] private int m_Step = 1;
    [FromScene(Optional = true)] private int m_MaxIteration;
    [FromScene(Optional = true)] private bool m_Loop;
    [FromScene(Optional = true)] private bool m_Reverse;
    [FromScene(Optional = true)] private float m_Speed;
    [FromScene(Optional = true)] private PhyllotaxisScaleSubAnimator? m_ScaleAnimator;

    private Vector3 m_BasePos;
    private int m_CurrentNum;
    private bool m_bReverting;
    private int m_CurrentIteration;
    private Vector3 m_StartPos;
    private Vector3 m_EndPos;
    private float m_LerpTime;

    public static Vector2 CaclPhyllotaxisPosition(int n, float degree, float scale)
    {
        // Point n lies n * degree round and sqrt(n) * scale out: n 4, degree 90 and scale 2 give
        // (4, 0). A negative n falls on the centre.
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(n * degree));
        return new Vector2(cos, sin) * (MathF.Sqrt(Math.Max(n, 0)) * scale);
    }

    protected override void OnFirstFrame()
    {
        // Must run first, as it finds m_Target when none is given.
        base.OnFirstFrame();
        (m_CurrentNum, m_BasePos) = (m_StartNum, m_Target!.LocalPosition);
        m_ScaleAnimator ??= Get<PhyllotaxisScaleSubAnimator>();
    }

    protected override void Apply(Transform target)
    {
        if (m_LerpTime >= 1)
        {
            StartNextSegment();
        }

        m_LerpTime += currentValue * GameTime.Delta * m_Speed;
        target.LocalPosition = m_BasePos + Vector3.Lerp(m_StartPos, m_EndPos, Math.Clamp(m_LerpTime, 0, 1));
    }

    private void StartNextSegment()
    {
        // Begins where the last segment ended, so a changed scale causes no jump.
        m_StartPos = m_EndPos;
        m_CurrentNum += m_bReverting ? -m_Step : m_Step;
        // With start 0, step 1 and 3 iterations, a loop visits 1, 2, 0 and repeats; with m_Reverse
        // it goes 1, 2, 3, 2, 1, 0.
        if (++m_CurrentIteration >= m_MaxIteration && m_Loop)
        {
            m_bReverting ^= m_Reverse;
            m_CurrentNum = m_bReverting ? m_CurrentNum : m_StartNum;
            m_CurrentIteration = 0;
        }

        m_EndPos = new Vector3(CaclPhyllotaxisPosition(m_CurrentNum, m_Degree, m_Size * (1 + (m_ScaleAnimator?.currentValue ?? 0))), 0);
        m_LerpTime = 0;
    }
}

/// <summary>Only computes a value, by which the spiral widens.</summary>
public sealed class PhyllotaxisScaleSubAnimator : AnimatorBase<Transform>;
