using Tempolane.Songs.Score;

namespace Tempolane.Songs.Charts;

/// <summary>What an ear would tap its foot to: how strongly every sixteenth of a song is felt, or every triplet where it moves in threes, and the melody above it.</summary>
public sealed class Accents
{
    private readonly string[] _leaders;
    private readonly double[] _strength;

    public Accents(SongScore score)
    {
        _leaders = score.Melody;
        PerBeat = InStep(score, 3) > InStep(score, 4) ? 3 : 4;
        _strength = new double[(int)(score.Beats * PerBeat)];
        Melody = new ScoreNote?[_strength.Length];
        Crash = new bool[_strength.Length];
        Rolls = new bool[_strength.Length];
        foreach (var section in score.Sections)
        {
            AddVoices(section);
            AddDrums(section);
        }

        for (var i = 0; i < _strength.Length; i++)
        {
            var inBar = i % (score.BeatsPerBar * PerBeat);
            _strength[i] += _strength[i] == 0 ? 0 : inBar == 0 ? 1.6 : inBar % PerBeat == 0 ? 0.9 : !IsQuick(inBar) ? 0.3 : 0;
        }
    }

    /// <summary>Into how many places the song divides its beats.</summary>
    public int PerBeat { get; }

    /// <summary>The note of the melody that begins there.</summary>
    public ScoreNote?[] Melody { get; }

    public bool[] Crash { get; }

    /// <summary>Beats that a drum roll fills.</summary>
    public bool[] Rolls { get; }

    public double this[int place] => _strength[place];

    /// <summary>Neither on a beat nor half-way to the next one.</summary>
    public bool IsQuick(int place) => place % PerBeat * 2 % PerBeat != 0;

    /// <summary>How many notes and strokes begin at one of so many equal parts of a beat.</summary>
    private static int InStep(SongScore score, int parts) => score.Sections.SelectMany(static section => section.Notes.Values.SelectMany(static notes => notes).Select(static note => note.Beat).Concat(section.Drums.Select(static hit => hit.Beat)))
        .Count(beat => Math.Abs(beat * parts - Math.Round(beat * parts)) < 0.01);

    private int Place(Section section, double beat) => (int)Math.Round((section.StartBeat + beat) * PerBeat);

    private void AddVoices(Section section)
    {
        var leader = _leaders.FirstOrDefault(name => section.Notes.GetValueOrDefault(name) is { Count: > 0 });
        foreach (var (name, notes) in section.Notes)
        {
            foreach (var note in notes)
            {
                var place = Place(section, note.Beat);
                if (place >= _strength.Length)
                {
                    continue;
                }

                if (name == leader)
                {
                    Melody[place] = note;
                }

                _strength[place] += name == leader ? 3 + Math.Min(note.Length, 2) * 0.5 : _leaders.Contains(name) ? 1 : 0.25;
            }
        }
    }

    private void AddDrums(Section section)
    {
        foreach (var strokes in section.Drums.GroupBy(hit => Place(section, hit.Beat)))
        {
            if (strokes.Key < _strength.Length)
            {
                _strength[strokes.Key] += strokes.Max(hit => hit.Velocity * Weight(hit.Drum));
                Crash[strokes.Key] |= strokes.Any(hit => hit.Drum == "crash");
            }
        }

        var loudest = section.Drums.Select(hit => hit.Velocity).DefaultIfEmpty().Max();
        var snares = section.Drums.Where(hit => hit.Drum is "snare" or "march" or "tin" or "tom1" or "tom2" or "tom3" && hit.Velocity > loudest * 0.7).Select(hit => Place(section, hit.Beat)).ToHashSet();
        for (var beat = 0; beat < section.Beats; beat++)
        {
            var place = Place(section, beat);
            Rolls[place] = Enumerable.Range(place, PerBeat).All(snares.Contains);
        }
    }

    private static double Weight(string drum) => drum switch
    {
        "crash" => 2.5,
        "snare" or "clap" or "march" or "tin" or "taiko" => 1.4,
        "kick" or "big" => 1.2,
        "tom1" or "tom2" or "tom3" => 0.9,
        "riser" => 0,
        _ => 0.35,
    };
}
