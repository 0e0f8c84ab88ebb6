using System.Numerics;
using Tempolane.Engine;

namespace Lod;

/// <summary>Lets its object bob up and down and turn steadily.</summary>
public sealed class KinematicFloater : Component, IPaced
{
    [FromScene(Optional = true)] private CurveType m_CurveType;
    [FromScene(Optional = true)] private float m_Frequency = 1;
    [FromScene(Optional = true)] private float m_Amplitude = 1;

    /// <summary>Degrees a second.</summary>
    [FromScene(Optional = true)] private Vector3 m_AngularVelocity;

    /// <summary>Holds the object at the start of its curve.</summary>
    [FromScene(Optional = true)] private bool m_UseMusicTime;

    private Vector3 basePos;
    private Vector3 baseRot;
    private double _held;

    public enum CurveType { Sin, PerlinNoise }

    /// <summary>It floats at its own speed, or stands still at 0.</summary>
    public float Speed { get; set; } = 1;

    protected override void OnFirstFrame() => (basePos, baseRot) = (Transform.LocalPosition, Transform.LocalAngles);

    protected override void OnUpdate()
    {
        _held += (1 - Speed) * GameTime.Delta;
        var time = m_UseMusicTime ? 0 : (float)(GameTime.Now - _held);
        var offset = m_CurveType switch
        {
            CurveType.Sin => float.SinPi(time * m_Frequency),
            CurveType.PerlinNoise => Noise(time * m_Frequency),
            _ => 0,
        };
        Transform.LocalPosition = basePos + Vector3.UnitY * (m_Amplitude * offset);
        Transform.LocalAngles = baseRot + m_AngularVelocity * time;
    }

    /// <summary>Gradient noise along a line, from 0 to 1.</summary>
    private static float Noise(float x)
    {
        var cell = (int)MathF.Floor(x);
        var t = x - cell;
        return 0.5f + float.Lerp(Slope(cell) * t, Slope(cell + 1) * (t - 1), t * t * t * (t * (t * 6 - 15) + 10));

        static float Slope(int corner)
        {
            var hash = (uint)corner * 2654435761u;
            return ((hash ^ (hash >> 15)) * 2246822519u >> 16) / 32767.5f - 1;
        }
    }
}
