using System.Numerics;

namespace Tempolane.Engine;

/// <summary>Where particles begin, and which way they fly.</summary>
public enum ParticleShape
{
    /// <summary>From the middle along +Z.</summary>
    Point,

    /// <summary>From a sphere in every direction.</summary>
    Sphere,

    /// <summary>From a disc along +Z, spreading by the angle.</summary>
    Cone,

    /// <summary>From a circle outwards in the XY plane.</summary>
    Circle,

    /// <summary>From anywhere in a box along +Z.</summary>
    Box,
}

/// <summary>How a particle is turned.</summary>
public enum ParticleFacing { Camera, Velocity, Object }

/// <summary>What happens when everything has ended, also in the systems below.</summary>
public enum ParticleStopAction { None, Deactivate, Destroy }

/// <summary>So many particles at once, at a time after the start.</summary>
[SceneData]
public sealed class ParticleBurst
{
    [FromScene(Optional = true)] public float Time { get; set; }

    [FromScene(Optional = true)] public int Count { get; set; } = 10;
}

public sealed partial class ParticleSystem
{
    /// <summary>Seconds for which particles are born; a looping system then starts over.</summary>
    [FromScene(Optional = true)] public float Duration { get; set; } = 5;

    [FromScene(Optional = true)] public bool Loop { get; set; } = true;

    [FromScene(Optional = true)] public float Delay { get; set; }

    /// <summary>Plays by itself whenever it is switched on.</summary>
    [FromScene(Optional = true)] public bool PlayOnEnable { get; set; } = true;

    [FromScene(Optional = true)] public ParticleStopAction StopAction { get; set; }

    /// <summary>Particles stay where they are when the object moves.</summary>
    [FromScene(Optional = true)] public bool InWorld { get; set; }

    /// <summary>Runs on real time instead of game time.</summary>
    [FromScene(Optional = true)] public bool RealTime { get; set; }

    [FromScene(Optional = true)] public float Speed { get; set; } = 1;

    [FromScene(Optional = true)] public int MaxParticles { get; set; } = 1000;

    /// <summary>The switch for new particles; those that live go on.</summary>
    [FromScene(Optional = true)] public bool Emission { get; set; } = true;

    /// <summary>Particles per second.</summary>
    [FromScene(Optional = true)] public float Rate { get; set; } = 10;

    /// <summary>Particles for each unit that the object moves.</summary>
    [FromScene(Optional = true)] public float RateOverDistance { get; set; }

    [FromScene(Optional = true)] public List<ParticleBurst> Bursts { get; set; } = [];

    [FromScene(Optional = true)] public ParticleShape Shape { get; set; } = ParticleShape.Cone;

    [FromScene(Optional = true)] public float Radius { get; set; } = 1;

    /// <summary>Half the opening of a cone in degrees.</summary>
    [FromScene(Optional = true)] public float Angle { get; set; } = 25;

    [FromScene(Optional = true)] public Vector3 Box { get; set; } = Vector3.One;

    // Each of these is picked for a particle between its two numbers.
    [FromScene(Optional = true)] public Vector2 Lifetime { get; set; } = new(1, 1);

    [FromScene(Optional = true)] public Vector2 StartSpeed { get; set; } = new(1, 1);

    [FromScene(Optional = true)] public Vector2 StartSize { get; set; } = new(0.2f, 0.2f);

    /// <summary>Degrees.</summary>
    [FromScene(Optional = true)] public Vector2 StartRotation { get; set; }

    /// <summary>Degrees per second.</summary>
    [FromScene(Optional = true)] public Vector2 Spin { get; set; }

    public ParticleColor StartColors { get; set; } = new(Color.White);

    [FromScene(Optional = true)]
    public Color StartColor
    {
        get => StartColors.First;
        set => StartColors = new ParticleColor(value, StartColors.Second);
    }

    /// <summary>When set, each particle has a colour between this and <see cref="StartColor"/>.</summary>
    [FromScene(Optional = true)]
    public Color? OtherColor
    {
        get => StartColors.Second;
        set => StartColors = new ParticleColor(StartColors.First, value);
    }

    /// <summary>Multiplied with the start colour over a particle's life.</summary>
    [FromScene(Optional = true)] public Gradient? ColorOverLife { get; set; }

    [FromScene(Optional = true)] public Curve? SizeOverLife { get; set; }

    /// <summary>How strongly the world's gravity pulls; negative lets them rise.</summary>
    [FromScene(Optional = true)] public float Gravity { get; set; }

    /// <summary>How strongly the air slows them: at 1 a third of the speed is left after a second, at 3 a twentieth.</summary>
    [FromScene(Optional = true)] public float Drag { get; set; }

    [FromScene(Optional = true)] public ParticleFacing Facing { get; set; }

    /// <summary>For particles along their velocity: length for each unit of speed.</summary>
    [FromScene(Optional = true)] public float Stretch { get; set; } = 0.1f;

    /// <summary>Columns and rows of a picture with several cells; each particle runs through them in its life.</summary>
    [FromScene(Optional = true)] public Vector2 Cells { get; set; } = Vector2.One;

    /// <summary>A number for a burst that looks the same each time; 0 picks again.</summary>
    [FromScene(Optional = true)] public int Seed { get; set; }
}
