namespace Tempolane.Songs.Charts;

/// <summary>Where the notes of a draft lie.</summary>
public sealed partial class ChartDraft
{
    /// <summary>
    /// Every bar follows the melody first, so that the same tune asks for the same hands; where it rests or sings less than
    /// the difficulty wants, the drums and the others join in.
    /// </summary>
    private IEnumerable<int> Choose(Style style)
    {
        const double mostOfTheTune = 1.4;
        var barLength = score.BeatsPerBar * PerBeat;
        foreach (var section in score.Sections)
        {
            var start = (int)(section.StartBeat * PerBeat);
            var length = (int)(section.Beats * PerBeat);
            var energy = Math.Clamp(Enumerable.Range(start, length).Average(place => _accents[place]) / 2.2, 0.7, 1.2);
            for (var bar = start; bar < start + length; bar += barLength)
            {
                var wanted = style.PerSecond * Sixteenth((double)bar / PerBeat) * barLength * energy;
                var places = Enumerable.Range(bar, barLength)
                    .Where(place => place % Grid(place / PerBeat, style) == 0 && _accents[place] > 0.2 && score.Tempo.Seconds((double)place / PerBeat) > 2)
                    .OrderByDescending(place => Felt(place, (place - start) / PerBeat, style))
                    .ToList();
                var tune = places.Where(place => _accents.Melody[place] != null).Take((int)Math.Round(wanted * mostOfTheTune)).ToList();
                foreach (var place in tune.Concat(places.Except(tune).Take((int)Math.Round(wanted) - tune.Count)))
                {
                    yield return place;
                }
            }
        }
    }

    /// <summary>Quick notes gather where the wave of four bars is high, instead of lying everywhere alike.</summary>
    private double Felt(int place, int beat, Style style) =>
        _accents[place] + (place % 2 == 1 ? style.Wave[beat % style.Wave.Length] * 0.35 + place % PerBeat * 0.1 : 0);

    /// <summary>Sixteenths between two notes: more than usual where the tempo would make them too quick for the difficulty.</summary>
    private int Grid(int beat, Style style)
    {
        var grid = style.Grid;
        while (grid < PerBeat && grid * Sixteenth(beat) < ChartCheck.Gap(style.Difficulty))
        {
            grid *= 2;
        }

        return grid;
    }

    private double Sixteenth(double beat) => 60 / score.Tempo.At(beat) / PerBeat;

    /// <summary>The sixteenths that last at least this long.</summary>
    private int Sixteenths(double seconds, int place) => (int)Math.Ceiling(seconds / Sixteenth((double)place / PerBeat));
}
