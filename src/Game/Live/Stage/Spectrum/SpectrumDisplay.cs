/*
 * Turns the analyzer's latest bins into the points of a line and moves number labels along it. The
 * first frame collects the labels from the line's children, or disables the component when no line
 * is set. Each update then caps the top frequency, draws the points and places the labels by that
 * same top frequency.
 */
using System.Globalization;
using System.Numerics;
using Tempolane.Engine;

namespace MusicSync.Spectrum;

/// <summary>Draws a spectrum as a line with labelled frequencies, for tuning bands.</summary>
public sealed class SpectrumDisplay : Component
{
    private const float LabelStep = 0.1f;

    [FromScene(Optional = true)] private LineGraphic? m_LineRenderer;
    [FromScene] private SpectrumAnalyzer m_SpecAnalyzer;
    [FromScene(Optional = true)] private float m_MaxFreq = 10000;
    [FromScene(Optional = true)] private float m_Scale = 1000;
    [FromScene(Optional = true)] private bool m_Log;
    [FromScene(Optional = true)] private float m_LogScale = 20;
    [FromScene(Optional = true)] private float m_LogOffset = 10;

    private List<RichText> m_Texts = [];

    public float GetXFromIndex(float index) => (index / m_SpecAnalyzer.FreqToFloatSampleIndex(m_MaxFreq) - 0.5f) * m_LineRenderer!.Rect.Width;

    public float GetXFromFreq(float freq) => GetXFromIndex(m_SpecAnalyzer.FreqToFloatSampleIndex(freq));

    protected override void OnFirstFrame()
    {
        if (m_LineRenderer == null)
        {
            Log.Error("SpectrumDisplay: m_LineRenderer is null.");
            Enabled = false;
            return;
        }

        m_Texts = m_LineRenderer.Object.GetAllInChildren<RichText>();
    }

    protected override void OnUpdate()
    {
        m_MaxFreq = Math.Min(m_MaxFreq, m_SpecAnalyzer.sampleRate);
        var spectrum = m_SpecAnalyzer.rawSpectrum;
        // One point a bin up to the top frequency. The clamp keeps the loop inside the spectrum,
        // which is empty until the analyzer's first frame.
        Span<Vector2> points = stackalloc Vector2[Math.Clamp(m_SpecAnalyzer.FreqToSampleIndex(m_MaxFreq), 0, spectrum.Length)];
        for (var i = 0; i < points.Length; i++)
        {
            // The floor keeps the logarithm of a silent bin finite: about -103, which gives a
            // height of -1866 with the default offset and scale.
            var height = m_Log ? (MathF.Log(Math.Max(spectrum[i], float.Epsilon)) + m_LogOffset) * m_LogScale : spectrum[i] * m_Scale;
            points[i] = new Vector2(m_LineRenderer!.Rect.Width * ((float)i / points.Length - 0.5f), height);
        }

        m_LineRenderer!.SetPoints(points);
        Span<char> digits = stackalloc char[16];
        for (var i = 0; i < m_Texts.Count; i++)
        {
            // With a top of 10000 the first label reads 1000 and sits at (0.1 - 0.5) of the width,
            // left of the centre.
            var freq = m_MaxFreq * LabelStep * (i + 1);
            m_Texts[i].Transform.LocalPosition = m_Texts[i].Transform.LocalPosition with { X = GetXFromFreq(freq) };
            freq.TryFormat(digits, out var length, provider: CultureInfo.InvariantCulture);
            m_Texts[i].SetDynamic(digits[..length]);
        }
    }
}
