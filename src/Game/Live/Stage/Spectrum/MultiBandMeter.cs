/*
 * Measures the loudness of frequency bands in each update, for the animators to read. OnUpdate has
 * every band sum its bins of the analyser's raw spectrum, and GetPower hands out the stored
 * result, plain or normalised, until the next update. GetRawSpectrumPower bypasses the bands and
 * reads one bin directly.
 */
using Tempolane.Engine;

namespace MusicSync.Spectrum;

/// <summary>Sums a spectrum into bands of frequencies.</summary>
public sealed class MultiBandMeter : Component
{
    [FromScene] private SpectrumAnalyzer m_SpectrumAnalyzer;
    [FromScene(Optional = true)] private Band[] m_Bands = [];

    public Band[] Bands => m_Bands;

    /// <summary>After the analyser, before the animators.</summary>
    protected override int UpdateOrder => -1;

    /// <summary>
    /// A band number past the end counts as silence.
    /// </summary>
    public float GetPower(int band, bool isNormalized) => band >= m_Bands.Length ? 0 : isNormalized ? m_Bands[band].normalizedPower : m_Bands[band].power;

    /// <summary>
    /// The index must not be negative; AnimatorBase passes its band -3 as bin 3.
    /// </summary>
    public float GetRawSpectrumPower(int index) => index < m_SpectrumAnalyzer.rawSpectrum.Length ? m_SpectrumAnalyzer.rawSpectrum[index] : 0;

    protected override void OnUpdate()
    {
        foreach (var band in m_Bands)
        {
            band.CalcPower(m_SpectrumAnalyzer);
        }
    }

    [SceneData]
    public sealed class Band
    {
        [FromScene(Optional = true)] private float m_MinFreq;
        [FromScene(Optional = true)] private float m_MaxFreq;

        private int m_MinFreqIndex = -1;
        private int m_MaxFreqIndex = -1;
        private float m_Power = float.Epsilon;
        private float m_MaxPower = 1;
        private float m_NormalizedPower = float.Epsilon;

        /// <summary>In Hz. The bins are fixed at the first use: later changes have no effect.</summary>
        public float minFreq { get => m_MinFreq; set => m_MinFreq = value; }

        public float maxFreq { get => m_MaxFreq; set => m_MaxFreq = value; }

        public float power => m_Power;

        /// <summary>The power as a share of the highest one so far, which starts at 1.</summary>
        public float normalizedPower => m_NormalizedPower;

        public void CalcPower(SpectrumAnalyzer analyzer)
        {
            var spectrum = analyzer.rawSpectrum;
            // Without a spectrum the last powers stay and the bins remain unfixed.
            if (spectrum.Length == 0)
            {
                return;
            }

            if (m_MinFreqIndex < 0)
            {
                m_MinFreqIndex = Math.Clamp(analyzer.FreqToSampleIndex(m_MinFreq), 0, spectrum.Length - 1);
                m_MaxFreqIndex = Math.Clamp(analyzer.FreqToSampleIndex(m_MaxFreq), 0, spectrum.Length - 1);
            }

            var sum = 0f;
            // Both ends count, so equal bounds still give one bin, and a minimum above the maximum
            // gives a sum of 0.
            for (var i = m_MinFreqIndex; i <= m_MaxFreqIndex; i++)
            {
                sum += spectrum[i];
            }

            m_Power = Math.Max(sum, float.Epsilon);
            // The peak never falls: sums of 0.5, 4 and 1 in turn give 0.5, 1 and 0.25.
            m_MaxPower = Math.Max(m_MaxPower, m_Power);
            m_NormalizedPower = m_Power / m_MaxPower;
        }
    }
}
