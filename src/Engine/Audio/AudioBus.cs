namespace Tempolane.Engine;

/// <summary>Listens to some categories: the samples heard last, their loudness and their spectrum.</summary>
public sealed class AudioBus
{
    public const int CapturedSamples = 2048;
    public const float Silence = -96;

    private readonly AudioSystem _audio;
    private readonly HashSet<AudioCategory> _categories = [];
    private readonly float[] _samples = new float[CapturedSamples];
    private readonly Spectrum _spectrum = new();
    private long _capturedFrame = -1;

    internal AudioBus(AudioSystem audio, string name)
    {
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
            var sum = 0f;
            foreach (var sample in _samples)
            {
                sum += sample * sample;
            }
            return Math.Max(Silence, 10 * MathF.Log10((sum / CapturedSamples) + 1e-12f));
        }
    }

    /// <summary>Fills one level for each of equally wide bands, from silence to half of the sampling rate.</summary>
    public void ReadSpectrum(Span<float> levels) => _spectrum.Read(Samples, levels);

    internal void Listen(AudioCategory category) => _categories.Add(category);

    private void Capture()
    {
        if (_capturedFrame == _audio.FrameCount)
        {
            return;
        }
        _capturedFrame = _audio.FrameCount;
        Array.Clear(_samples);
        foreach (var playback in _audio.Playbacks)
        {
            if (playback.IsAudible && _categories.Contains(playback.Category))
            {
                Add(playback);
            }
        }
    }

    private void Add(Playback playback)
    {
        var data = playback.Data;
        var end = Math.Min(playback.HeardFrame, data.Decoded);
        var count = (int)Math.Min(CapturedSamples, end);
        var samples = data.Read(end - count, count);
        var scale = playback.Gain / (short.MaxValue * data.Channels);
        for (var i = 0; i < samples.Length; i++)
        {
            _samples[CapturedSamples - count + (i / data.Channels)] += samples[i] * scale;
        }
    }
}
