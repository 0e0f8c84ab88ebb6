/*
 * Turns a sound into the power of overlapping blocks and those into loudness. Both Of and Course
 * go through Blocks, which weighs each side with two filters in a row before it sums the squares.
 * Of then drops quiet blocks in two steps, while Course keeps each block, silent ones included.
 */
using Tempolane.Songs.Synth;

namespace Tempolane.Songs.Mix;

/// <summary>How loud people hear a sound: weighted by the ear, silence left out (ITU-R BS.1770).</summary>
public static class Loudness
{
    private const double BlockSeconds = 0.4;
    private const double Offset = -0.691;

    /// <summary>In LUFS over the whole sound.</summary>
    public static double Of(Sound sound)
    {
        var blocks = Blocks(sound, 0.1);
        var heard = blocks.Where(power => Level(power) > -70).ToList();
        if (heard.Count == 0)
        {
            return -70;
        }

        // The second gate hangs on the sound itself: a mean of -14 sets it at -24. Means are taken
        // of powers, not of decibels, and the loudest block lies above the gate, so the last
        // average is never empty.
        var gate = Level(heard.Average()) - 10;
        return Level(heard.Where(power => Level(power) > gate).Average());
    }

    /// <summary>The course of the loudness, one value a step.</summary>
    public static List<double> Course(Sound sound, double stepSeconds) => Blocks(sound, stepSeconds).ConvertAll(Level);

    /// <summary>
    /// The floor keeps the logarithm finite in silence, at about -120.7.
    /// </summary>
    private static double Level(double power) => Offset + 10 * Math.Log10(Math.Max(power, 1e-12));

    private static List<double> Blocks(Sound sound, double stepSeconds)
    {
        var (left, right) = (Weigh(sound.Left), Weigh(sound.Right));
        var step = Sound.Samples(stepSeconds);
        // A sound shorter than a block becomes one shorter block, and an empty one a single block
        // of power 0.
        var length = Math.Min(Sound.Samples(BlockSeconds), sound.Length);
        var blocks = new List<double>();
        for (var from = 0; from + length <= sound.Length; from += step)
        {
            double sum = 0;
            for (var i = from; i < from + length; i++)
            {
                sum += (double)left[i] * left[i] + (double)right[i] * right[i];
            }

            blocks.Add(sum / Math.Max(length, 1));
        }

        return blocks;
    }

    private static float[] Weigh(float[] samples)
    {
        // The head raises the treble, the ear hardly hears the lowest bass.
        var head = new Biquad(1.530841230, -2.650979995, 1.169079079, -1.663655113, 0.712595428);
        // Coefficients like these hold for one sample rate and have to change along with it. The
        // filters are made anew for each side because they carry state.
        var ear = new Biquad(1, -2, 1, -1.989169673, 0.989199035);
        return Array.ConvertAll(samples, sample => (float)ear.Run(head.Run(sample)));
    }

    private sealed class Biquad(double b0, double b1, double b2, double a1, double a2)
    {
        private double _s1, _s2;

        public double Run(double x)
        {
            var y = b0 * x + _s1;
            // Needs the old _s2, so it has to be set before _s2 is.
            _s1 = b1 * x - a1 * y + _s2;
            _s2 = b2 * x - a2 * y;
            return y;
        }
    }
}
