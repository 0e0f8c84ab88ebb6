/*
 * Holds a stereo buffer and the operations for mixing, cutting, looping and fading it. Positions
 * are sample indexes, which Samples derives from seconds. Add, AddAt, Scale and Fade change this
 * sound in place, while Cut and Wrap build a new one and leave the source alone.
 */
namespace Tempolane.Songs.Synth;

/// <summary>Stereo samples at 44.1 kHz.</summary>
public sealed class Sound(int length)
{
    public const int Rate = 44100;

    public float[] Left { get; } = new float[length];
    public float[] Right { get; } = new float[length];

    public int Length => Left.Length;

    public double Seconds => (double)Length / Rate;

    public static int Samples(double seconds) => (int)Math.Round(seconds * Rate);

    /// <summary>Adds another sound from a sample on; what hangs over the end is left out.</summary>
    public void Add(Sound other, int at = 0, float gain = 1)
    {
        // A negative position skips the start of the other sound: at -100, its sample 100 lands on
        // 0. Cut relies on this.
        var from = Math.Max(0, -at);
        var to = Math.Min(other.Length, Length - at);
        for (var i = from; i < to; i++)
        {
            Left[at + i] += other.Left[i] * gain;
            Right[at + i] += other.Right[i] * gain;
        }
    }

    /// <summary>Adds a sound at a place between left (-1) and right (1).</summary>
    public void AddAt(Sound other, int at, float gain, double pan)
    {
        // The nearer side keeps the full gain and only the far one drops: a pan of 0.5 gives half
        // on the left.
        var left = gain * (float)Math.Min(1, 1 - pan);
        var right = gain * (float)Math.Min(1, 1 + pan);
        for (var i = Math.Max(0, -at); i < other.Length && at + i < Length; i++)
        {
            Left[at + i] += other.Left[i] * left;
            Right[at + i] += other.Right[i] * right;
        }
    }

    public void Scale(float gain)
    {
        for (var i = 0; i < Length; i++)
        {
            Left[i] *= gain;
            Right[i] *= gain;
        }
    }

    public Sound Cut(int from, int length)
    {
        // Whatever the cut asks for beyond the end stays silent.
        var part = new Sound(length);
        part.Add(this, -from);
        return part;
    }

    /// <summary>Folds everything after the length back onto the beginning, so that a loop rings over its seam.</summary>
    public Sound Wrap(int length)
    {
        var loop = Cut(0, length);
        // With a length of 100, a sound of 250 adds samples 100 to 199 and then 200 to 249 at 0.
        // The length must be above zero, or the loop would not advance.
        for (var from = length; from < Length; from += length)
        {
            loop.Add(Cut(from, Math.Min(length, Length - from)));
        }

        return loop;
    }

    public void Fade(double inSeconds, double outSeconds)
    {
        var rise = Samples(inSeconds);
        var fall = Samples(outSeconds);
        for (var i = 0; i < Length; i++)
        {
            // Max avoids dividing by zero. Even with a time of 0, the first or last sample is
            // silent.
            var gain = Ease((double)i / Math.Max(rise, 1)) * Ease((double)(Length - 1 - i) / Math.Max(fall, 1));
            Left[i] *= gain;
            Right[i] *= gain;
        }

        static float Ease(double share)
        {
            share = Math.Min(share, 1);
            return (float)(share * share * (3 - 2 * share));
        }
    }

    public static float FromDecibels(double decibels) => (float)Math.Pow(10, decibels / 20);

    /// <summary>
    /// The floor turns silence into -180 instead of minus infinity.
    /// </summary>
    public static double ToDecibels(double gain) => 20 * Math.Log10(Math.Max(gain, 1e-9));
}
