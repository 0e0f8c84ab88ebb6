using System.Numerics;
using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>How a place looks: its three pictures, the colours of its air, and what falls through it. One file a song in <c>assets/places</c>.</summary>
[SceneData]
public sealed class PlaceLook
{
    public const string Usual = "Place_Usual";

    /// <summary>The horizon, with the lights that go on before it in the lower half.</summary>
    public Texture? Skyline { get; set; }

    /// <summary>Two buildings, the lamp of the street, and what hangs in the sky.</summary>
    public Texture? Pieces { get; set; }

    public Texture? Floor { get; set; }

    /// <summary>The sky's height, its lower part, and the last light on the horizon.</summary>
    public Color Top { get; set; }

    public Color Low { get; set; }

    public Color Dusk { get; set; }

    /// <summary>What the lamps throw on the ground.</summary>
    public Color Light { get; set; }

    public Color Street { get; set; }

    public float Stars { get; set; } = 0.5f;

    /// <summary>How high the moon stands and how large it is, both as parts of its distance.</summary>
    public Vector2 Moon { get; set; } = new(0.2f, 0.17f);

    public Color Air { get; set; } = Color.Clear;

    /// <summary>How often a beat it falls from top to bottom (below 0 it rises), and how far it sways.</summary>
    public Vector2 AirMotion { get; set; } = new(0.1f, 0.2f);

    public Vector2 AirSize { get; set; } = Vector2.One;

    public static string KeyOf(int songId) => $"Place_{songId}";
}
