using Tempolane.Songs.Synth;

namespace Tempolane.Songs.Mix;

/// <summary>Brings a mix to its loudness: a gentle compressor holds it together, a limiter keeps it from clipping.</summary>
public static class Master
{
    /// <summary>Below full scale, as the Ogg coder adds a little to the peaks.</summary>
    public const double Ceiling = 0.79;

    /// <summary>Gives the gain of every sample, so that a stem can follow its mix.</summary>
    public static float[] Run(Sound mix, double lufs)
    {
        Filter.Apply(mix, FilterKind.High, 26);

        // Where the voices of a full band pile up.
        Filter.Bell(mix, 350, -2.5, 0.7);
        Filter.Bell(mix, 1100, -1.2, 0.8);

        // Clear words and strings, but no hissing cymbals.
        Filter.Shelf(mix, FilterKind.High, 2400, 3.8);
        Filter.Shelf(mix, FilterKind.High, 7800, -5.5);
        var gains = new float[mix.Length];
        Array.Fill(gains, 1);
        Times(mix, gains, Sound.FromDecibels(-17 - Loudness.Of(mix)));
        Multiply(mix, gains, Compress(mix));
        for (var pass = 0; pass < 2; pass++)
        {
            Times(mix, gains, Sound.FromDecibels(lufs - Loudness.Of(mix)));
            Multiply(mix, gains, Limit(mix));
        }

        return gains;
    }

    private static void Times(Sound mix, float[] gains, float gain)
    {
        mix.Scale(gain);
        for (var i = 0; i < gains.Length; i++)
        {
            gains[i] *= gain;
        }
    }

    private static void Multiply(Sound mix, float[] gains, float[] by)
    {
        for (var i = 0; i < gains.Length; i++)
        {
            gains[i] *= by[i];
            mix.Left[i] *= by[i];
            mix.Right[i] *= by[i];
        }
    }

    private static float[] Compress(Sound mix)
    {
        const double threshold = -15, ratio = 1.8, knee = 8;
        var attack = 1 - Math.Exp(-1 / (0.018 * Sound.Rate));
        var release = 1 - Math.Exp(-1 / (0.16 * Sound.Rate));
        var gains = new float[mix.Length];
        double power = 0, cut = 0;
        for (var i = 0; i < mix.Length; i++)
        {
            var now = Math.Max(mix.Left[i] * mix.Left[i], mix.Right[i] * mix.Right[i]);
            power += (now - power) * 0.0012;
            var over = 10 * Math.Log10(power + 1e-12) - threshold;
            var wanted = over < -knee / 2 ? 0
                : over < knee / 2 ? (over + knee / 2) * (over + knee / 2) / (2 * knee) * (1 - 1 / ratio)
                : over * (1 - 1 / ratio);
            cut += (wanted - cut) * (wanted > cut ? attack : release);
            gains[i] = Sound.FromDecibels(-cut);
        }

        return gains;
    }

    /// <summary>Looks ahead, so that the gain has come down before the peak arrives.</summary>
    private static float[] Limit(Sound mix)
    {
        const int ahead = 180;
        var wanted = new float[mix.Length];
        for (var i = 0; i < mix.Length; i++)
        {
            var peak = Math.Max(Math.Abs(mix.Left[i]), Math.Abs(mix.Right[i]));
            wanted[i] = peak > Ceiling ? (float)(Ceiling / peak) : 1;
        }

        var lowest = LowestAhead(wanted, ahead);
        var release = (float)(1 - Math.Exp(-1 / (0.07 * Sound.Rate)));
        var held = 1f;
        for (var i = 0; i < lowest.Length; i++)
        {
            held = lowest[i] < held ? lowest[i] : held + (lowest[i] - held) * release;
            lowest[i] = held;
        }

        // The mean over the way ahead turns the steps into slopes that end exactly at the peak.
        var gains = new float[mix.Length];
        var sum = (double)ahead;
        for (var i = 0; i < gains.Length; i++)
        {
            sum += lowest[i] - (i >= ahead ? lowest[i - ahead] : 1);
            gains[i] = (float)Math.Min(sum / ahead, 1);
        }

        return gains;
    }

    private static float[] LowestAhead(float[] values, int window)
    {
        var result = new float[values.Length];
        var waiting = new LinkedList<int>();
        for (var i = 0; i < values.Length + window; i++)
        {
            if (i < values.Length)
            {
                while (waiting.Last != null && values[waiting.Last.Value] >= values[i])
                {
                    waiting.RemoveLast();
                }

                waiting.AddLast(i);
            }

            var at = i - window;
            if (at >= 0)
            {
                while (waiting.First!.Value < at)
                {
                    waiting.RemoveFirst();
                }

                result[at] = values[waiting.First.Value];
            }
        }

        return result;
    }
}
