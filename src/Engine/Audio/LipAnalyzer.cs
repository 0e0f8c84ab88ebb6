namespace Tempolane.Engine;

/// <summary>
/// Estimates the mouth shape for what a player plays, whatever its volume. Each vowel has two formants that
/// stand out; the louder they are against the other vowels', the more of it there is.
/// </summary>
public sealed class LipAnalyzer(AudioPlayer player)
{
    public const int VowelCount = 5;
    private const int Samples = 1024;
    private const int Bands = 512;
    private const float OpenFrom = -30;
    private const float OpenAt = -12;

    // The two formants of a, i, u, e and o in a high voice, and the mouth shape of each.
    private static readonly (float Low, float High, MouthShape Mouth)[] Vowels =
    [
        (850, 1450, new(0.8f, 1, 0.2f)), (310, 2800, new(1, 0.2f, 0.8f)), (370, 1250, new(0.3f, 0.2f, 0.4f)),
        (560, 2300, new(0.9f, 0.5f, 0.6f)), (500, 900, new(0.4f, 0.7f, 0.1f)),
    ];

    private readonly float[] _samples = new float[Samples];
    private readonly float[] _levels = new float[Bands];
    private readonly float[] _weights = new float[VowelCount];
    private readonly Spectrum _spectrum = new();

    /// <summary>Decibels below which the mouth is shut.</summary>
    public float SilenceThreshold { get; set; } = -40;

    /// <summary>How much of a, i, u, e and o there is, each from 0 to 1.</summary>
    public ReadOnlySpan<float> VowelWeights => _weights;

    public MouthShape Mouth { get; private set; }

    /// <summary>Listens to what is heard in this frame.</summary>
    public void Update()
    {
        Array.Clear(_weights);
        Mouth = default;
        Array.Clear(_samples);
        if (player.Latest is not { IsAudible: true } playback)
        {
            return;
        }
        playback.AddHeard(_samples, volume: 1);
        var loudness = AudioBus.Decibels(_samples);
        if (loudness < SilenceThreshold)
        {
            return;
        }
        _spectrum.Read(_samples, _levels);
        Weigh(playback.Cue.SampleRate / 2f / Bands, Math.Clamp((loudness - OpenFrom) / (OpenAt - OpenFrom), 0.2f, 1));
    }

    private void Weigh(float bandWidth, float opening)
    {
        var sum = 0f;
        for (var i = 0; i < VowelCount; i++)
        {
            var strength = Loudest(Vowels[i].Low / bandWidth) * Loudest(Vowels[i].High / bandWidth);
            sum += _weights[i] = strength;
        }
        if (sum <= 0)
        {
            return;
        }
        for (var i = 0; i < VowelCount; i++)
        {
            _weights[i] *= opening / sum;
            Mouth += Vowels[i].Mouth * _weights[i];
        }
    }

    /// <summary>The highest level within a sixth of a tone's frequency.</summary>
    private float Loudest(float band)
    {
        var from = (int)(band * 5 / 6);
        var to = Math.Min(Bands - 1, (int)(band * 7 / 6));
        var loudest = 0f;
        for (var i = from; i <= to; i++)
        {
            loudest = Math.Max(loudest, _levels[i]);
        }
        return loudest;
    }
}

/// <summary>How wide and how high a mouth is open and how high its tongue lies, each from 0 to 1.</summary>
public readonly record struct MouthShape(float Width, float Height, float Tongue)
{
    public static MouthShape operator +(MouthShape a, MouthShape b) => new(a.Width + b.Width, a.Height + b.Height, a.Tongue + b.Tongue);

    public static MouthShape operator *(MouthShape shape, float weight) => new(shape.Width * weight, shape.Height * weight, shape.Tongue * weight);
}
