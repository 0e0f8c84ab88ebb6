/*
 * Lowers a sound after each kick and lets it return within 0.2 seconds, changing it in place. The
 * kicks are sample positions; the caller's list is sorted here, because the loop walks it once
 * alongside the samples.
 */
using Tempolane.Songs.Synth;

namespace Tempolane.Songs.Mix;

/// <summary>A line makes room for the kick, which is what lets a full mix breathe.</summary>
public static class Ducking
{
    public static void Apply(Sound sound, List<int> kicks, double amount)
    {
        if (amount <= 0)
        {
            return;
        }

        var fall = Sound.Rate * 0.012;
        var rise = Sound.Rate * 0.2;
        kicks.Sort();
        var next = 0;
        var since = double.MaxValue;
        for (var i = 0; i < sound.Length; i++, since++)
        {
            if (next < kicks.Count && i >= kicks[next])
            {
                since = 0;
                next++;
            }

            if (since < rise)
            {
                var share = since < fall ? since / fall : 1 - (since - fall) / (rise - fall);
                // Share runs to 1 and back, smoothed at both ends: an amount of 0.4 gives a gain
                // of 0.8 at half share and 0.6 at the bottom.
                var gain = (float)(1 - amount * share * share * (3 - 2 * share));
                sound.Left[i] *= gain;
                sound.Right[i] *= gain;
            }
        }
    }
}
