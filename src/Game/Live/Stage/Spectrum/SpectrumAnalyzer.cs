using Tempolane.Engine;
using Vay;

namespace MusicSync.Spectrum;

/// <summary>Reads the spectrum of what is heard, once a frame: of a bus of the mix, or of one emitter or all sound.</summary>
public sealed class SpectrumAnalyzer : Component
{
    private const int BusBins = 512;
    private const int BusSampleRate = 44100;

    [FromScene(Optional = true)] private int m_WindowSize = 1024;
    [FromScene(Optional = true)] private SoundEmitter? m_SpectrumAudio;
    [FromScene(Optional = true)] private bool m_UseAudioSource;
    [FromScene(Optional = true)] private Mixer m_CurrentMixer;

    private float[] m_RawSpectrum = [];
    private AudioBus? m_Analyzer;
    private AudioBus? _sourceAnalyzer;

    /// <summary>The names of the buses that can be analysed.</summary>
    public enum Mixer { SpectrumMixer, MusicMixer }

    public int SampleRate { get; private set; }

    public float FreqRes { get; private set; }

    public int windowSize => m_WindowSize;

    public int sampleRate => m_UseAudioSource ? AudioSystem.OutputSampleRate : BusSampleRate;

    /// <summary>Width of a bin in Hz.</summary>
    public float freqResolution => sampleRate / 2f / m_WindowSize;

    public bool useAudioSource => m_UseAudioSource;

    /// <summary>One level a bin; a sine at full scale gives 1.</summary>
    public float[] rawSpectrum => m_RawSpectrum;

    /// <summary>Before the meters, so that they read this frame's spectrum.</summary>
    protected override int UpdateOrder => -2;

    public int FreqToSampleIndex(float freq) => (int)FreqToFloatSampleIndex(freq);

    public float FreqToFloatSampleIndex(float freq) => freq / freqResolution;

    public float SampleIndexToFreq(int index) => freqResolution * index;

    protected override void OnFirstFrame()
    {
        m_Analyzer = AudioSystem.Current.Bus(m_CurrentMixer.ToString());
        m_WindowSize = BusBins;
        m_RawSpectrum = new float[m_WindowSize];
    }

    protected override void OnUpdate()
    {
        if (m_UseAudioSource)
        {
            (SampleRate, FreqRes) = (sampleRate, freqResolution);
            _sourceAnalyzer ??= AudioSystem.Current.Listen(playback => m_SpectrumAudio?.Plays(playback) ?? true);
        }

        (m_UseAudioSource ? _sourceAnalyzer : m_Analyzer)!.ReadSpectrum(m_RawSpectrum);
    }
}
