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
                var wanted = style.PerSecond * PlaceSeconds((double)bar / PerBeat) * barLength * energy;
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
        _accents[place] + (_accents.IsQuick(place) ? style.Wave[beat % style.Wave.Length] * 0.35 + place % PerBeat * 0.1 : 0);

    /// <summary>Places between two notes: more than usual where the tempo would make them too quick for the difficulty.</summary>
    private int Grid(int beat, Style style) => Enumerable.Range(Finest(style), PerBeat)
        .First(grid => grid == PerBeat || (PerBeat % grid == 0 && grid * PlaceSeconds(beat) >= ChartCheck.Gap(style.Difficulty)));

    private int Finest(Style style) => (PerBeat + style.Steps - 1) / style.Steps;

    /// <summary>The seconds that a place takes.</summary>
    private double PlaceSeconds(double beat) => 60 / score.Tempo.At(beat) / PerBeat;

    /// <summary>The places that last at least this long.</summary>
    private int PlacesOf(double seconds, int place) => (int)Math.Ceiling(seconds / PlaceSeconds((double)place / PerBeat));
}
