/*
 * Prints a sound's peak, loudness, clipping, silence, bands and course as three lines of text.
 * Print gathers the numbers, with Loudness giving the weighted ones; Levels can also be asked
 * alone and runs Level once for each entry of Bands. The sound needs at least one sample, as Max
 * throws on none.
 */
using Tempolane.Songs.Mix;
using Tempolane.Songs.Synth;

namespace Tempolane.Songs;

/// <summary>Says in numbers what an ear would notice first.</summary>
public static class Measure
{
    private static readonly (string Name, double From, double To)[] Bands =
        [("sub", 20, 60), ("bass", 60, 200), ("low mid", 200, 600), ("mid", 600, 2000), ("presence", 2000, 6000), ("air", 6000, 16000)];

    public static void Print(Sound sound, TextWriter to)
    {
        var peak = Math.Max(sound.Left.Max(Math.Abs), sound.Right.Max(Math.Abs));
        // Counts samples of both sides, so a moment that clips left and right counts twice.
        var clipped = sound.Left.Concat(sound.Right).Count(sample => Math.Abs(sample) >= 0.999f);
        to.WriteLine($"seconds {sound.Seconds:0.00}  loudness {Loudness.Of(sound):0.0} LUFS  peak {Sound.ToDecibels(peak):0.0} dB  clipped {clipped}  longest silence {Silence(sound):0.00} s");
        to.WriteLine("bands   " + string.Join("  ", Levels(sound).Select(band => $"{band.Key} {band.Value:0.0}")));
        to.WriteLine("course  " + string.Join(' ', Loudness.Course(sound, 4).Select(value => $"{value:0}")));
    }

    /// <summary>How loud each band is, in decibels.</summary>
    public static Dictionary<string, double> Levels(Sound sound) => Bands.ToDictionary(band => band.Name, band => Level(sound, band.From, band.To));

    private static double Level(Sound sound, double from, double to)
    {
        var part = sound.Cut(0, sound.Length);
        // Running each filter twice doubles the steepness of the band's edges, so less of the
        // neighbouring bands leaks into the level.
        Filter.Apply(part, FilterKind.High, from);
        Filter.Apply(part, FilterKind.High, from);
        Filter.Apply(part, FilterKind.Low, to);
        Filter.Apply(part, FilterKind.Low, to);
        return Sound.ToDecibels(Math.Sqrt(part.Left.Average(sample => (double)sample * sample)));
    }

    private static double Silence(Sound sound)
    {
        int longest = 0, now = 0;
        for (var i = 0; i < sound.Length; i++)
        {
            // One sample at or above the limit, both sides added, ends the run; the longest run is
            // kept in samples and turned into seconds at the end.
            now = Math.Abs(sound.Left[i]) + Math.Abs(sound.Right[i]) < 0.002 ? now + 1 : 0;
            longest = Math.Max(longest, now);
        }

        return (double)longest / Sound.Rate;
    }
}
