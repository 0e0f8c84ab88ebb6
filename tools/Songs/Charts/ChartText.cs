using System.Globalization;
using Tempolane.Engine;
using Tempolane.Songs.Score;

namespace Tempolane.Songs.Charts;

/// <summary>A song's charts as they stand in its .chart file.</summary>
public sealed class ChartText
{
    /// <summary>What the cues of all calls begin with.</summary>
    public const string CallCue = "V_Call_";

    private string _line = "";

    /// <summary>The section in which the fever burns.</summary>
    public string Fever { get; set; } = "";

    public double LaneSpeed { get; set; } = 2;
    public List<(string Section, LaneMove[] Moves)> Lanes { get; } = [];

    /// <summary>The backdrop from each section on, and the number of the pattern that wipes it in; 0 fades.</summary>
    public List<(string Section, string Picture, int Pattern)> Pictures { get; } = [];

    public List<ChartNotes> Charts { get; } = [];

    /// <summary>What heroes call out: at which beat, whose place on the stage (0 is the middle one, who stands in front), the cue, and file and line.</summary>
    public List<(double Beat, int[] Places, string Cue, string Line)> Calls { get; } = [];

    /// <summary>Colours that blend over the whole screen.</summary>
    public List<(double Beat, double End, Color From, Color To)> Fades { get; } = [];

    public static ChartText Read(string path, SongScore score)
    {
        var chart = new ChartText();
        TextBlocks.Read(path, head => chart.ReadHead(head, score) is { } block ? words => block(words[0], string.Join(' ', words[1..])) : null, line => chart._line = line);
        return chart;
    }

    /// <summary>The sections whose lane turns as some lane of the other song does. Everybody may go straight ahead.</summary>
    public IEnumerable<string> LanesLike(ChartText other) =>
        Lanes.Where(lane => lane.Moves.Any(move => move.Turn != 0) && other.Lanes.Any(old => old.Moves.SequenceEqual(lane.Moves))).Select(lane => lane.Section);

    private Action<string, string>? ReadHead(string[] words, SongScore score)
    {
        switch (words[0])
        {
            case "fever":
                Fever = score.Section(words[1]).Name;
                return null;
            case "lanes":
                LaneSpeed = TextBlocks.Number(words[2]);
                return (section, moves) => Lanes.Add((score.Section(section).Name, LaneMove.Parse(moves)));
            case "pictures":
                return (section, picture) => Pictures.Add(picture.Split(' ') is [var key, "wipe", var pattern]
                    ? (score.Section(section).Name, key, int.Parse(pattern, CultureInfo.InvariantCulture))
                    : (score.Section(section).Name, picture, 0));
            case "calls":
                return (moment, call) => AddCall(score.BeatOf(moment), call.Split(' '));
            case "fades":
                return (moment, fade) => AddFade(score, score.BeatOf(moment), fade.Split(' '));
            case "chart":
                var chart = new ChartNotes(TextBlocks.Word<Difficulty>(words[1]), score.BeatsPerBar);
                chart.AssetName = words is [.., "as", var name] ? name : chart.AssetName;
                Charts.Add(chart);
                return (section, notes) => chart.Add(score.Section(section.TrimStart(ChartNotes.OtherHand)), notes, section[0] == ChartNotes.OtherHand);
            default:
                throw new FormatException($"\"{words[0]}\" begins no line of a chart");
        }
    }

    private void AddCall(double beat, string[] words)
    {
        int[] places = words[0] switch
        {
            "front" => [0],
            "all" => [0, 1, 2, 3, 4],
            [>= '1' and <= '5'] => [words[0][0] - '1'],
            _ => throw new FormatException($"\"{words[0]}\" calls nothing; front, all and the places 1 to 5 do"),
        };
        Calls.Add((beat, places, CallCue + words[1], _line));
    }

    private void AddFade(SongScore score, double beat, string[] words)
    {
        var beats = TextBlocks.Number(words[0]);
        var (from, to) = (Colour(words[1]), Colour(words[2]));

        // Black that clears stays black on its way, and not grey.
        var fade = (Beat: beat, End: beat + beats, From: from ?? (to ?? default) with { A = 0 }, To: to ?? (from ?? default) with { A = 0 });
        Fades.Add(fade);
        if (score.Sections.FirstOrDefault(section => section.StartBeat >= beat && section.StartBeat <= fade.End && IsBright(Color.Lerp(fade.From, fade.To, (float)((section.StartBeat - beat) / beats)))) is { } hidden)
        {
            throw new FormatException($"a bright fade hides the first beat of {hidden.Name}: let it swell before that and be clear again");
        }

        static bool IsBright(Color color) => color is { R: > 0.5f, A: > 0 };

        static Color? Colour(string name) => name switch
        {
            "clear" => null,
            "black" => Color.Black,
            "white" => Color.White,
            ['#', ..] => Color.Parse(name),
            _ => throw new FormatException($"a fade knows clear, black, white and #RRGGBBAA, not {name}"),
        };
    }
}

/// <summary>The difficulties that have notes of their own.</summary>
public enum Difficulty
{
    Easy,
    Normal,
    Hard,
    VeryHard,
    Extra,
}

/// <summary>The notes of one difficulty.</summary>
public sealed class ChartNotes(Difficulty difficulty, int beatsPerBar)
{
    /// <summary>Begins a line whose notes the free hand plays while the other one holds.</summary>
    public const char OtherHand = '+';

    private readonly Dictionary<(string Section, bool ByOtherHand), double> _written = [];

    public Difficulty Difficulty => difficulty;

    /// <summary>Under which the live finds a chart that is no difficulty of its song, such as the tutorial's.</summary>
    public string? AssetName { get; set; }

    public List<ChartNote> Notes { get; } = [];

    /// <summary>Lines of one section follow each other.</summary>
    public void Add(Section section, string text, bool byOtherHand = false)
    {
        var start = _written.GetValueOrDefault((section.Name, byOtherHand));
        var signs = Notation.Read(text, beatsPerBar, out var beats);
        if (start + beats > section.Beats)
        {
            throw new FormatException($"section {section.Name} has {section.Beats} beats, the notes {start + beats}");
        }

        foreach (var sign in signs)
        {
            if (sign.Letter == '-' && Notes.Count > 0)
            {
                // A note of the line before is held on.
                Notes[^1] = Notes[^1].HeldOn(sign.Length);
            }
            else
            {
                Notes.Add(ChartNote.From(sign, section, start));
            }
        }

        _written[(section.Name, byOtherHand)] = start + beats;
    }
}
