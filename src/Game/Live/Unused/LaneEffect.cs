/*
 * Drives the particle systems under one root, moving and turning them with a note and switching
 * their output. Waking records the values each system was made with and forces the silent state.
 * UpdateAsset then places the object and passes the emit flag on to EmitParticles, which scales
 * from the recorded values, so repeated scaling does not compound.
 */
using System.Numerics;
using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>Particles for a long note that can run along the lane. It is silent until it is told to emit.</summary>
public sealed class LaneEffect : Component
{
    [FromScene] private ParticleSystem _rootParticleSystem;

    private readonly List<ParticleParamSet> _longNoteParticleSystems = [];
    private bool _isEmitting;
    private Vector3 _prePosition;

    public void EmitParticles(bool value, float lifetime, float scale)
    {
        // Lifetime and scale are taken over only when the flag flips; a new scale during emission
        // has no effect.
        if (value == _isEmitting)
        {
            return;
        }

        _isEmitting = value;
        foreach (var set in _longNoteParticleSystems)
        {
            // Silence is a cap of zero particles; the system itself is not stopped.
            set.particle.MaxParticles = value ? set.defaultMaxParticles : 0;
            set.particle.Lifetime = new Vector2(lifetime);
            set.particle.RateOverDistance = set.defaultRateOverDistance * scale;
            set.particle.Radius = set.defaultShapeRadius * scale;
        }
    }

    public void UpdateAsset(Vector3 position, float scale, bool emits, float lifetime)
    {
        const float moved = 1e-10f;
        Transform.LocalScale = Vector3.One;
        Transform.Position = position;
        // A note at rest has no direction, and normalizing a zero vector gives NaN, so the last
        // rotation stays.
        if (Vector3.DistanceSquared(position, _prePosition) >= moved)
        {
            Transform.Rotation = TurnToForward(Vector3.Normalize(position - _prePosition));
            _prePosition = position;
        }

        EmitParticles(emits, lifetime, scale);
    }

    /// <summary>The shortest turn that carries a direction onto +Z.</summary>
    private static Quaternion TurnToForward(Vector3 direction)
    {
        // The cross product and 1 + cosine form the turn: +X gives (0, -1, 0) and 1, a quarter
        // turn about Y. Near -Z both vanish, so a half turn is given outright.
        var half = 1 + direction.Z;
        return half < 1e-6f
            ? Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.PI)
            : Quaternion.Normalize(new Quaternion(Vector3.Cross(direction, Vector3.UnitZ), half));
    }

    protected override void OnWake()
    {
        foreach (var system in _rootParticleSystem.Object.GetAllInChildren<ParticleSystem>(includeInactive: true))
        {
            _longNoteParticleSystems.Add(new ParticleParamSet(system, system.MaxParticles, system.RateOverDistance, system.Radius));
        }

        // Makes the call below see a change; otherwise it would return early.
        _isEmitting = true;
        EmitParticles(value: false, lifetime: 1, scale: 1);
    }

    /// <summary>A particle system and the values that it was made with.</summary>
    private readonly record struct ParticleParamSet(ParticleSystem particle, int defaultMaxParticles, float defaultRateOverDistance, float defaultShapeRadius);
}
