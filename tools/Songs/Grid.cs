/*
 * Works out from the score when each strong drum stroke should sound and looks in the sound for
 * the sharpest rise in level near that moment. Rise prepares one value a millisecond; Print
 * searches it around each stroke, collects the distances in milliseconds and writes their middle
 * and spread. With no stroke to compare, nothing is printed.
 */
using Tempolane.Songs.Score;
using Tempolane.Songs.Synth;

namespace Tempolane.Songs;

/// <summary>Holds a finished file against its score: are the drums heard where the beats are?</summary>
public static class Grid
{
    private const double SearchSeconds = 0.04;
    private const double FrameSeconds = 0.001;

    public static void Print(Sound sound, SongScore score, TextWriter to)
    {
        var offsets = new List<double>();
        var attack = Rise(sound);
        foreach (var section in score.Sections)
        {
            // The force limit holds for all four drums, as the or belongs to the pattern. Drums
            // struck together count as one stroke.
            foreach (var beat in section.Drums.Where(hit => hit.Drum is "snare" or "tin" or "kick" or "big" && hit.Velocity > 0.3).Select(hit => hit.Beat).Distinct())
            {
                var expected = score.Tempo.Seconds(score.Swung(section.StartBeat + beat));
                var from = (int)((expected - SearchSeconds) / FrameSeconds);
                var until = (int)((expected + SearchSeconds) / FrameSeconds);
                // A window that sticks out of the sound, as for a stroke in the first 40 ms, is
                // skipped.
                if (from < 0 || until >= attack.Length)
                {
                    continue;
                }

                var strongest = Enumerable.Range(from, until - from).MaxBy(frame => attack[frame]);
                // Positive means late: expected at 1.000 s and found in frame 1003 gives 3 ms.
                offsets.Add((strongest * FrameSeconds - expected) * 1000);
            }
        }

        if (offsets.Count > 0)
        {
            offsets.Sort();
            // Of 100 sorted offsets these are numbers 50, 5 and 95, counted from 0.
            to.WriteLine($"grid    {offsets.Count} strokes, off by {offsets[offsets.Count / 2]:0.0} ms in the middle; nine of ten between {offsets[offsets.Count / 20]:0.0} and {offsets[offsets.Count * 19 / 20]:0.0} ms");
        }
    }

    /// <summary>How much louder every millisecond is than the few before it.</summary>
    private static double[] Rise(Sound sound)
    {
        var levels = new double[(int)(sound.Seconds / FrameSeconds)];
        for (var i = 0; i < levels.Length; i++)
        {
            for (var s = (int)(i * FrameSeconds * Sound.Rate); s < (int)((i + 1) * FrameSeconds * Sound.Rate); s++)
            {
                // The step between neighbouring samples favours fast movement, so a stroke stands
                // out from a held bass.
                var edge = s > 0 ? sound.Left[s] - sound.Left[s - 1] : 0;
                levels[i] += edge * edge;
            }
        }

        var rise = new double[levels.Length];
        for (var i = 5; i < levels.Length; i++)
        {
            // The small addend keeps silence from dividing by zero and faint noise from looking
            // like a stroke.
            rise[i] = Math.Log((levels[i] + 1e-4) / (Enumerable.Range(1, 5).Average(back => levels[i - back]) + 1e-4));
        }

        return rise;
    }
}
