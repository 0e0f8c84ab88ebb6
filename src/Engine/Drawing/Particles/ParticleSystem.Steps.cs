/*
 * Advances one system by a slice of time. Step first moves and ages the living particles, then
 * lets GiveBirth add those due from bursts, rate and distance, and ends the round once nothing is
 * emitted and nothing lives. Living particles fill the front of the array up to ParticleCount, in
 * no fixed order. Start must have set the clock, the debt of births and the random state before
 * the first step.
 */
using System.Numerics;

namespace Tempolane.Engine;

public sealed partial class ParticleSystem
{
    private struct Particle
    {
        /// <summary>
        /// Both are in the object's space, unless InWorld had them turned into world space at
        /// birth.
        /// </summary>
        public Vector3 Position, Velocity;
        public float Age, Life, Size, Rotation, Spin;
        public Vector4 Color;
    }

    /// <summary>How many units of a user interface one unit of the world is.</summary>
    private const float UnitsOfUi = 100;

    private static readonly Vector3 WorldGravity = new(0, -9.81f, 0);

    private Particle[] _particles = [];
    private float _time;
    /// <summary>
    /// Births due but not yet made; the fraction carries over, so Rate 10 with steps of 0.016 s
    /// adds 0.16 each and bears one on the seventh.
    /// </summary>
    private float _owed;
    private int _nextBurst;
    private Vector3 _lastPosition;
    private uint _random;

    private void Step(float seconds)
    {
        if (IsPaused || seconds <= 0)
        {
            return;
        }

        _graphic?.Changed();

        Move(seconds);
        if (IsEmitting)
        {
            GiveBirth(seconds);
        }

        if (!IsEmitting && ParticleCount == 0)
        {
            EndRound();
        }
    }

    private void Move(float seconds)
    {
        // A system that does not live in the world turns and shrinks with its object; gravity pulls down all the same.
        var pull = WorldGravity * (_graphic == null ? Gravity : Gravity * UnitsOfUi);
        if (!InWorld && Gravity != 0)
        {
            // Velocities are in the object's space here, so the pull is turned into it to point
            // down in the world.
            pull = Vector3.Transform(pull, Quaternion.Inverse(Transform.Rotation));
        }

        // The exponential makes two half steps slow a particle as much as one whole step.
        var keep = Drag > 0 ? MathF.Exp(-Drag * seconds) : 1;
        for (var i = 0; i < ParticleCount;)
        {
            ref var particle = ref _particles[i];
            particle.Age += seconds;
            if (particle.Age >= particle.Life)
            {
                // The last particle fills the gap, and i stays put so that it still gets its own
                // step.
                particle = _particles[--ParticleCount];
                continue;
            }

            particle.Velocity = (particle.Velocity + pull * seconds) * keep;
            particle.Position += particle.Velocity * seconds;
            particle.Rotation += particle.Spin * seconds;
            i++;
        }
    }

    private void GiveBirth(float seconds)
    {
        var before = _time;
        _time += seconds;
        if (_time <= 0)
        {
            return;
        }

        // Only time after the delay counts: going from -0.1 to 0.15 leaves 0.15 s of births.
        var born = Math.Min(seconds, _time);
        var ends = !Loop && _time >= Duration;
        if (ends)
        {
            // The last step counts up to Duration only: from 4.9 with Duration 5, that is 0.1 s.
            born = Math.Max(0, Duration - Math.Max(0, before));
        }

        if (Emission)
        {
            BurstUntil(Math.Min(_time, Duration));
            var position = Transform.Position;
            _owed += Rate * born + RateOverDistance * Vector3.Distance(position, _lastPosition);
            for (; _owed >= 1; _owed--)
            {
                Born(Next() * born);
            }
        }

        // Updated even with Emission off, so that distance covered meanwhile is not paid out in
        // births later.
        _lastPosition = Transform.Position;
        if (ends)
        {
            IsEmitting = false;
        }
        else if (_time >= Duration)
        {
            // The overshoot goes into the next round: 5.1 with Duration 5 becomes 0.1, and bursts
            // due by then fire at once.
            _time %= Math.Max(Duration, 0.001f);
            _nextBurst = 0;
            if (Emission)
            {
                BurstUntil(_time);
            }
        }
    }

    private void BurstUntil(float time)
    {
        // The walk stops at the first burst not yet due, so the list has to be in order of time.
        for (; _nextBurst < Bursts.Count && Bursts[_nextBurst].Time <= time; _nextBurst++)
        {
            for (var i = 0; i < Bursts[_nextBurst].Count; i++)
            {
                Born(0);
            }
        }
    }

    /// <param name="ago">Seconds since its birth, so that a slow frame does not make clumps.</param>
    private void Born(float ago)
    {
        if (ParticleCount >= MaxParticles)
        {
            return;
        }

        if (ParticleCount == _particles.Length)
        {
            Array.Resize(ref _particles, Math.Min(MaxParticles, Math.Max(32, _particles.Length * 2)));
        }

        var (position, direction) = Place();
        if (_graphic != null)
        {
            direction = new Vector3(direction.X, direction.Y + direction.Z, 0);
        }
        else if (InWorld)
        {
            position = Transform.ToWorldPoint(position);
            direction = Vector3.Transform(direction, Transform.Rotation);
        }

        var velocity = direction * Between(StartSpeed);
        var color = StartColors.Pick(Math.Clamp(_time / Math.Max(Duration, 0.001f), 0, 1), Next());
        _particles[ParticleCount++] = new Particle
        {
            Position = position + velocity * ago,
            Velocity = velocity,
            Age = ago,
            Life = Math.Max(0.001f, Between(Lifetime)),
            Size = Between(StartSize),
            Rotation = float.DegreesToRadians(Between(StartRotation)),
            Spin = float.DegreesToRadians(Between(Spin)),
            Color = color.ToVector(),
        };
    }

    private (Vector3 Position, Vector3 Direction) Place()
    {
        // Drawn for every shape, used or not; adding or removing a draw changes what a given Seed
        // produces.
        var (sin, cos) = MathF.SinCos(Next() * MathF.Tau);
        switch (Shape)
        {
            case ParticleShape.Sphere:
                var height = Next() * 2 - 1;
                // An even height gives even directions over the sphere, and the cube root below
                // spreads the positions evenly through its volume.
                var width = MathF.Sqrt(1 - height * height);
                var outwards = new Vector3(cos * width, height, sin * width);
                return (outwards * Radius * MathF.Cbrt(Next()), outwards);
            case ParticleShape.Cone:
                // The square root keeps the disc evenly filled: a draw of 0.25 lands at half the
                // radius, where the lean is half of Angle.
                var from = MathF.Sqrt(Next());
                var (lean, along) = MathF.SinCos(float.DegreesToRadians(Angle) * from);
                return (new Vector3(cos, sin, 0) * (from * Radius), new Vector3(cos * lean, sin * lean, along));
            case ParticleShape.Circle:
                return (new Vector3(cos, sin, 0) * Radius, new Vector3(cos, sin, 0));
            case ParticleShape.Box:
                return ((new Vector3(Next(), Next(), Next()) - new Vector3(0.5f)) * Box, Vector3.UnitZ);
            default:
                return (Vector3.Zero, Vector3.UnitZ);
        }
    }

    /// <summary>
    /// The state must not be 0, since the shifts in Next would then yield 0 forever.
    /// </summary>
    private void BeginRandom() => _random = Seed != 0 ? (uint)Seed : (uint)Chance.Shared.Next(1, int.MaxValue);

    private float Between(Vector2 range) => range.X + (range.Y - range.X) * Next();

    private float Next()
    {
        _random ^= _random << 13;
        _random ^= _random >> 17;
        _random ^= _random << 5;
        // The upper 24 bits over 2^24 give a number from 0 up to, but not including, 1.
        return (_random >> 8) / 16777216f;
    }
}
