/*
 * Keeps the tempo changes in rising order of beats and turns beats into tempos and seconds.
 */
namespace Tempolane.Songs.Score;

/// <summary>The tempos of a song, each from a beat on.</summary>
public sealed class Tempo
{
    public List<(double Beat, double PerMinute)> Changes { get; } = [];

    public double First => Changes[0].PerMinute;

    public void Add(double beat, double perMinute)
    {
        if (Changes.Count == 0 || Changes[^1].PerMinute != perMinute)
        {
            Changes.Add((beat, perMinute));
        }
    }

    /// <summary>
    /// FindLast gives zeros when no change is early enough, and First then steps in.
    /// </summary>
    public double At(double beat) => Changes.FindLast(change => change.Beat <= beat + 1e-9) is { PerMinute: > 0 } change ? change.PerMinute : First;

    /// <summary>
    /// Adds up each stretch at its own tempo: with 120 from beat 0 and 60 from beat 32, beat 40
    /// lies at 16 + 8 = 24 seconds.
    /// </summary>
    public double Seconds(double beat)
    {
        var seconds = 0.0;
        for (var i = 0; i < Changes.Count; i++)
        {
            var end = i + 1 < Changes.Count ? Math.Min(beat, Changes[i + 1].Beat) : beat;
            if (end <= Changes[i].Beat && i > 0)
            {
                break;
            }

            seconds += (end - Changes[i].Beat) * 60 / Changes[i].PerMinute;
        }

        return seconds;
    }
}
