/*
 * Moves a group of particle systems along with a long note and turns them on and off by their
 * particle limit. OnWake records the values each system was made with and silences them all. After
 * that UpdateAsset sets place and direction and passes the switch on to EmitParticles, which
 * scales from the recorded values, so repeated switching does not add up.
 */
using System.Numerics;
using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>Particles for a long note that can run along the lane. It is silent until it is told to emit.</summary>
public sealed class LaneEffect : Component
{
    [FromScene] private ParticleSystem _rootParticleSystem = null!;

    private readonly List<ParticleParamSet> _longNoteParticleSystems = [];
    private bool _isEmitting;
    private Vector3 _prePosition;

    public void EmitParticles(bool value, float lifetime, float scale)
    {
        // Lifetime and scale are taken over only when the switch changes, not while it stays on.
        if (value == _isEmitting)
        {
            return;
        }

        _isEmitting = value;
        foreach (var set in _longNoteParticleSystems)
        {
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
        // The limit is a squared distance, so steps under 0.00001 units keep the old rotation, as
        // they give no usable direction. The old position stays too, which lets tiny steps add up
        // until they count.
        if (Vector3.DistanceSquared(position, _prePosition) >= moved)
        {
            Transform.Rotation = Quaternion.Conjugate(Angles.Look(position - _prePosition, Vector3.UnitY));
            _prePosition = position;
        }

        EmitParticles(emits, lifetime, scale);
    }

    protected override void OnWake()
    {
        foreach (var system in _rootParticleSystem.Object.GetAllInChildren<ParticleSystem>(includeInactive: true))
        {
            _longNoteParticleSystems.Add(new ParticleParamSet(system, system.MaxParticles, system.RateOverDistance, system.Radius));
        }

        // Claims to be emitting so that the call below gets past its check for no change and
        // really sets the limits to 0.
        _isEmitting = true;
        EmitParticles(value: false, lifetime: 1, scale: 1);
    }

    /// <summary>A particle system and the values that it was made with.</summary>
    private readonly record struct ParticleParamSet(ParticleSystem particle, int defaultMaxParticles, float defaultRateOverDistance, float defaultShapeRadius);
}
