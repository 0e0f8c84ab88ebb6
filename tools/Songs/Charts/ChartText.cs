using System.Globalization;
using Tempolane.Songs.Score;

namespace Tempolane.Songs.Charts;

/// <summary>A song's charts as they stand in its .chart file.</summary>
public sealed class ChartText
{
    /// <summary>The section in which the fever burns.</summary>
    public string Fever { get; set; } = "";

    public double LaneSpeed { get; set; } = 2;
    public List<(string Section, LaneMove[] Moves)> Lanes { get; } = [];

    /// <summary>The backdrop from each section on, and the number of the pattern that wipes it in; 0 fades.</summary>
    public List<(string Section, string Picture, int Pattern)> Pictures { get; } = [];

    public List<ChartNotes> Charts { get; } = [];

    public static ChartText Read(string path, SongScore score)
    {
        var chart = new ChartText();
        TextBlocks.Read(path, head => chart.ReadHead(head, score) is { } block ? words => block(words[0], string.Join(' ', words[1..])) : null);
        return chart;
    }

    private Action<string, string>? ReadHead(string[] words, SongScore score)
    {
        switch (words[0])
        {
            case "fever":
                Fever = score.Section(words[1]).Name;
                return null;
            case "lanes":
                LaneSpeed = double.Parse(words[2], CultureInfo.InvariantCulture);
                return (section, moves) => Lanes.Add((score.Section(section).Name, LaneMove.Parse(moves)));
            case "pictures":
                return (section, picture) => Pictures.Add(picture.Split(' ') is [var key, "wipe", var pattern]
                    ? (score.Section(section).Name, key, int.Parse(pattern, CultureInfo.InvariantCulture))
                    : (score.Section(section).Name, picture, 0));
            case "chart":
                var chart = new ChartNotes(Enum.Parse<Difficulty>(words[1], true), int.Parse(words[3], CultureInfo.InvariantCulture), score.BeatsPerBar);
                chart.AssetName = words is [.., "as", var name] ? name : chart.AssetName;
                Charts.Add(chart);
                return (section, notes) => chart.Add(score.Section(section), notes);
            default:
                throw new FormatException($"\"{words[0]}\" begins no line of a chart");
        }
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
public sealed class ChartNotes(Difficulty difficulty, int level, int beatsPerBar)
{
    private readonly Dictionary<string, double> _written = [];

    public Difficulty Difficulty => difficulty;
    public int Level => level;

    /// <summary>Under which the live finds a chart that is no difficulty of its song, such as the tutorial's.</summary>
    public string? AssetName { get; set; }

    public List<ChartNote> Notes { get; } = [];

    /// <summary>Lines of one section follow each other.</summary>
    public void Add(Section section, string text)
    {
        var start = _written.GetValueOrDefault(section.Name);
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

        _written[section.Name] = start + beats;
    }
}
