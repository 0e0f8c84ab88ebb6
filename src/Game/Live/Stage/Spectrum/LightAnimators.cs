/*
 * Adds the value of the spectrum chain to a light, either to its intensity or to its hue,
 * saturation and value. The base class calls ReadBase to store the resting state, and Apply in
 * each update writes that state plus the current value instead of building on what it wrote
 * before.
 */
using Tempolane.Engine;

namespace MusicSync.Spectrum;

/// <summary>Brightens a light with the music.</summary>
public sealed class LightIntensityAnimator : AnimatorBase<SceneLight>
{
    private float m_BaseIntensity;

    protected override void ReadBase(SceneLight target) => m_BaseIntensity = target.Intensity;

    protected override void Apply(SceneLight target) => target.Intensity = m_BaseIntensity + currentValue;
}

/// <summary>Shifts hue, saturation and value of a light with the music.</summary>
public sealed class LightColorAnimator : AnimatorBase<SceneLight>
{
    [FromScene(Optional = true)] private float m_InfluenceH;
    [FromScene(Optional = true)] private float m_InfluenceS;
    [FromScene(Optional = true)] private float m_InfluenceV;

    private float m_BaseH;
    private float m_BaseS;
    private float m_BaseV;

    protected override void ReadBase(SceneLight target) => (m_BaseH, m_BaseS, m_BaseV) = Hsv.From(target.Sun);

    /// <summary>
    /// Hue runs round the circle while the other two stop at their limits. The remainder keeps its
    /// sign, so a negative hue can reach Channel.
    /// </summary>
    protected override void Apply(SceneLight target) => target.Sun = new Hsv(
        (m_BaseH + currentValue * m_InfluenceH) % 1,
        Math.Clamp(m_BaseS + currentValue * m_InfluenceS, 0, 1),
        Math.Clamp(m_BaseV + currentValue * m_InfluenceV, 0, 1)).ToColor();

    /// <summary>Hue, saturation and value, each from 0 to 1.</summary>
    private readonly record struct Hsv(float H, float S, float V)
    {
        public static Hsv From(Color color)
        {
            var (r, g, b, _) = color;
            var value = Math.Max(r, Math.Max(g, b));
            var range = value - Math.Min(r, Math.Min(g, b));
            // Adding 6 keeps hues just below red positive: r 1, g 0, b 0.5 gives 5.5, a hue of
            // about 0.92.
            var sixths = range == 0 ? 0 : value == r ? (g - b) / range + 6 : value == g ? (b - r) / range + 2 : (r - g) / range + 4;
            return new(sixths % 6 / 6, value == 0 ? 0 : range / value, value);
        }

        public Color ToColor() => new(Channel(5), Channel(3), Channel(1));

        private float Channel(int offset)
        {
            // The added 6 absorbs a negative hue: -0.25 gives 3.5 for red, just as 0.75 does.
            var sixths = (offset + 6 + H * 6) % 6;
            return V * (1 - S * Math.Clamp(Math.Min(sixths, 4 - sixths), 0, 1));
        }
    }
}
