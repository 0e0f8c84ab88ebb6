namespace Tempolane.Engine;

/// <summary>
/// Listens to some categories: the samples heard last, their loudness and their spectrum. The player's volume settings
/// change none of it, or a stage would stand still for who plays softly.
/// </summary>
public sealed class AudioBus
{
    public const int CapturedSamples = 2048;
    public const float Silence = -96;

    private readonly AudioSystem _audio;
    private readonly HashSet<AudioCategory> _categories = [];
    private readonly float[] _samples = new float[CapturedSamples];
    private readonly Spectrum _spectrum = new();
    private readonly Func<Playback, bool>? _hears;
    private long _capturedFrame = -1;

    internal AudioBus(AudioSystem audio, string name, Func<Playback, bool>? hears = null)
    {
        _hears = hears;
        _audio = audio;
        Name = name;
    }

    public string Name { get; }

    /// <summary>The last samples up to the one that is heard in this frame, mixed to one channel.</summary>
    public ReadOnlySpan<float> Samples
    {
        get
        {
            Capture();
            return _samples;
        }
    }

    /// <summary>Decibels below full scale.</summary>
    public float Loudness
    {
        get
        {
            Capture();
            return Decibels(_samples);
        }
    }

    /// <summary>Fills one level for each of equally wide bands, from silence to half of the sampling rate.</summary>
    public void ReadSpectrum(Span<float> levels) => _spectrum.Read(Samples, levels);

    internal static float Decibels(ReadOnlySpan<float> samples)
    {
        var sum = 0f;
        foreach (var sample in samples)
        {
            sum += sample * sample;
        }
        return Math.Max(Silence, 10 * MathF.Log10((sum / samples.Length) + 1e-12f));
    }

    internal void Listen(AudioCategory category) => _categories.Add(category);

    private void Capture()
    {
        if (_capturedFrame == _audio.FrameCount)
        {
            return;
        }
        _capturedFrame = _audio.FrameCount;
        Array.Clear(_samples);

        // This runs in every frame of a song, and an enumerator of the list would be garbage.
        for (var i = 0; i < _audio.Playbacks.Count; i++)
        {
            var playback = _audio.Playbacks[i];
            if (playback.IsAudible && (_hears?.Invoke(playback) ?? _categories.Contains(playback.Category)))
            {
                playback.AddHeard(_samples, playback.OwnGain);
            }
        }
    }
}
