using System.Numerics;
using Tempolane.Engine;

namespace Vay;

/// <summary>Swings a hero's cloth finely near the camera and with cheap springs far from it.</summary>
public sealed class ClothBehavaiour : Component
{
    [FromScene(Optional = true)] public List<SpringBone> springs = [];
    [FromScene] public ClothSpring cloth;

    /// <summary>The ball that the cloth stays out of.</summary>
    [FromScene(Optional = true)] public SceneObject? m_Sphere;
    [FromScene(Optional = true)] public bool m_DistantDisable;
    [FromScene(Optional = true)] public float m_DistanceToObject = 20;

    /// <summary>The camera is far away now.</summary>
    public bool m_DistantDisabled { get; private set; }

    protected override void OnLateUpdate()
    {
        if (!m_DistantDisable)
        {
            return;
        }

        if (Camera.Main is { } camera)
        {
            m_DistantDisabled = Vector3.DistanceSquared(camera.Transform.Position, Transform.Position) > m_DistanceToObject * m_DistanceToObject;
        }

        if (m_DistantDisabled != cloth.IsActiveAndEnabled)
        {
            return;
        }

        foreach (var spring in springs)
        {
            spring.Enabled = m_DistantDisabled;
        }

        cloth.Enabled = !m_DistantDisabled;
        m_Sphere?.SetActive(!m_DistantDisabled);
    }
}

/// <summary>Our cloth simulation: a spring chain that can stand beside a cheaper one on the same bone.</summary>
public sealed class ClothSpring : SpringBone;
