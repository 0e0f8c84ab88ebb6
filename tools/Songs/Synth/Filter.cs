/*
 * Splits a signal into lows, highs and a band around a frequency, one sample at a time. Set works
 * out the coefficients and must come before the first Run; Run carries two state values from
 * sample to sample. The static methods treat a whole Sound in place, with a new Filter for each
 * side so that left and right do not mix.
 */
namespace Tempolane.Songs.Synth;

public enum FilterKind
{
    None,
    Low,
    High,
    Band,
}

/// <summary>A state variable filter that stays calm while its frequency moves.</summary>
public struct Filter
{
    private float _a1, _a2, _a3, _k;
    private float _s1, _s2;

    /// <summary>
    /// Leaves _s1 and _s2 alone, so the frequency can be moved in the middle of a sound.
    /// </summary>
    public void Set(double hertz, double resonance)
    {
        // The tangent runs to infinity at half the sample rate, so the frequency stops at 0.46 of
        // it.
        var g = (float)Math.Tan(Math.PI * Math.Clamp(hertz, 15, Sound.Rate * 0.46) / Sound.Rate);
        _k = (float)(1 / Math.Max(resonance, 0.3));
        _a1 = 1 / (1 + g * (g + _k));
        _a2 = g * _a1;
        _a3 = g * _a2;
    }

    public float Run(float input, FilterKind kind)
    {
        var v3 = input - _s2;
        var band = _a1 * _s1 + _a2 * v3;
        var low = _s2 + _a2 * _s1 + _a3 * v3;
        _s1 = 2 * band - _s1;
        _s2 = 2 * low - _s2;
        // Scaling the band by _k gives it a gain of 1 at the set frequency, whatever the
        // resonance. The three outputs add up to the input.
        return kind switch
        {
            FilterKind.Low => low,
            FilterKind.High => input - _k * band - low,
            FilterKind.Band => _k * band,
            _ => input,
        };
    }

    /// <summary>A fixed filter over a whole sound.</summary>
    public static void Apply(Sound sound, FilterKind kind, double hertz, double resonance = 0.707)
    {
        foreach (var side in new[] { sound.Left, sound.Right })
        {
            var filter = new Filter();
            filter.Set(hertz, resonance);
            for (var i = 0; i < side.Length; i++)
            {
                side[i] = filter.Run(side[i], kind);
            }
        }
    }

    /// <summary>Raises or lowers what lies around a frequency.</summary>
    public static void Bell(Sound sound, double hertz, double decibels, double narrow)
    {
        // The signal itself stays and gain times the band is added: a factor of 2 adds the band
        // once, a factor of 0.5 takes half of it away.
        var gain = Sound.FromDecibels(decibels) - 1;
        foreach (var channel in new[] { sound.Left, sound.Right })
        {
            var filter = new Filter();
            filter.Set(hertz, narrow);
            for (var i = 0; i < channel.Length; i++)
            {
                channel[i] += gain * filter.Run(channel[i], FilterKind.Band);
            }
        }
    }

    /// <summary>A low pass that moves from one frequency to another between two samples, and fades in and out there.</summary>
    public static void Sweep(Sound sound, int start, int end, double fromHertz, double toHertz)
    {
        const int step = 32;
        var blend = Sound.Samples(0.01);
        foreach (var side in new[] { sound.Left, sound.Right })
        {
            var filter = new Filter();
            for (var i = start; i < end; i++)
            {
                if ((i - start) % step == 0)
                {
                    // Moves by equal ratios: halfway from 200 to 3200 lies 800. The first pass
                    // lands here too, so the filter is set before it runs.
                    filter.Set(fromHertz * Math.Pow(toHertz / fromHertz, (double)(i - start) / (end - start)), 1.1);
                }

                // Rises from 0 at the start and falls again towards the end, so the filtered
                // stretch joins its surroundings without a jump.
                var share = Math.Min(1f, (float)Math.Min(i - start, end - i) / blend);
                side[i] += (filter.Run(side[i], FilterKind.Low) - side[i]) * share;
            }
        }
    }

    /// <summary>Raises or lowers everything above (or below) a frequency.</summary>
    public static void Shelf(Sound sound, FilterKind side, double hertz, double decibels)
    {
        var gain = Sound.FromDecibels(decibels) - 1;
        foreach (var channel in new[] { sound.Left, sound.Right })
        {
            var filter = new Filter();
            filter.Set(hertz, 0.6);
            for (var i = 0; i < channel.Length; i++)
            {
                channel[i] += gain * filter.Run(channel[i], side);
            }
        }
    }
}
