using System.Globalization;
using Tempolane.Engine;
using Tempolane.Songs.Score;

namespace Tempolane.Songs.Shows;

/// <summary>Named lists of words, such as the lines of a section or the shots of the stage.</summary>
public sealed class WordTable(string name) : Dictionary<string, string[]>(StringComparer.Ordinal)
{
    public string[] Words(string key) => TryGetValue(key, out var words) && words.Length > 0 ? words : throw new FormatException($"{name} has no \"{key}\"");

    public float[] Numbers(string key) => [.. Words(key).Where(word => word != "|").Select(word => float.Parse(word, CultureInfo.InvariantCulture))];
}

/// <summary>A stretch of a section and the word that holds in it.</summary>
public readonly record struct Cue(ShowSection Section, string Word, double Start, double End)
{
    public double Duration => End - Start;
}

/// <summary>What the stage does in one section of a song. Times are seconds of the song.</summary>
public sealed record ShowSection(Section Music, WordTable Lines, Tempo Tempo)
{
    public double Start => Tempo.Seconds(Music.StartBeat);

    public double End => Tempo.Seconds(Music.StartBeat + Music.Beats);

    public double BeatsPerSecond => Tempo.At(Music.StartBeat) / 60;

    public bool Has(string line, string word) => Lines.GetValueOrDefault(line)?.Contains(word) == true;

    /// <summary>The words of a line share the section evenly.</summary>
    public IEnumerable<Cue> Cues(string line)
    {
        var words = Lines.Words(line);
        if (Music.Beats % words.Length != 0)
        {
            throw new FormatException($"the {words.Length} words of \"{line}\" do not share the {Music.Beats} beats of {Music.Name} in whole beats");
        }

        return words.Select((word, i) => new Cue(this, word, double.Lerp(Start, End, (double)i / words.Length), double.Lerp(Start, End, (i + 1.0) / words.Length)));
    }
}

/// <summary>A song's .show file, with the stage's vocabulary that it draws on.</summary>
public sealed class ShowText
{
    public const int Heroes = 5;

    /// <summary>The show goes on while the last chord fades.</summary>
    public const double TailSeconds = 8;

    private static readonly string[] OwnLines = ["lead", "effects", "screen"];
    private static readonly string[] KnownLines = [.. OwnLines, "formation", "dance", "faces", "sing", "shots", "colors", "lights", "beams", "wall", "crowd", "lane"];

    private readonly Dictionary<string, WordTable> _stage = [];
    private readonly Dictionary<string, int> _leads = [];
    private readonly ShowWords _words;

    public ShowText(string stagePath, string showPath, SongScore score)
    {
        Score = score;
        TextBlocks.Read(stagePath, head => words => (_stage[head[0]] = _stage.GetValueOrDefault(head[0]) ?? new WordTable("the list of " + head[0]))[words[0]] = words[1..]);
        _words = new ShowWords(_stage);
        TextBlocks.Read(showPath, ReadHead);
        if (!Sections.Select(section => section.Music).SequenceEqual(score.Sections))
        {
            throw new FormatException($"{Path.GetFileName(showPath)} must have the song's sections in their order");
        }
    }

    public SongScore Score { get; }

    public List<ShowSection> Sections { get; } = [];

    /// <summary>The film that runs in the sky behind the set, all through the song.</summary>
    public string? Film { get; private set; }

    public bool HasSinger => Score.Lines.ContainsKey(Mix.Mixer.Singer);

    /// <summary>The hero who leads the song. In another version it may be somebody else than hero 1, who then takes that place.</summary>
    public int Lead => _leads.GetValueOrDefault(Score.Name);

    public double Length => Sections[^1].End + TailSeconds;

    /// <summary>The hero who takes a part of the show, both counted from 0: where another hero leads, the two change places.</summary>
    public int HeroOf(int part) => part == 0 ? Lead : part == Lead ? 0 : part;

    public WordTable Stage(string list) => _stage[list];

    /// <summary>The cues of a line through the whole song; the last one lasts to the end of the show.</summary>
    public List<Cue> Cues(string line) => Cues(_ => line);

    public List<Cue> Cues(Func<ShowSection, string> line)
    {
        var cues = Sections.SelectMany(section => section.Cues(line(section))).ToList();
        cues[^1] = cues[^1] with { End = Length };
        return cues;
    }

    /// <summary>When the monitor shows this; "screen" is the one line that a section may leave out.</summary>
    public IEnumerable<Cue> ScreenCues(string word) => Sections.Where(section => section.Has("screen", word)).SelectMany(section => section.Cues("screen")).Where(cue => cue.Word == word);

    /// <summary>A section keeps the lines of the one before it that it does not write itself, apart from a few; "like" names another to take all from.</summary>
    private Action<string[]>? ReadHead(string[] head)
    {
        if (head is ["version", var version, "lead", var lead])
        {
            _leads.Add($"{Score.VersionOf ?? Score.Name}_{version}", int.Parse(lead, CultureInfo.InvariantCulture) - 1);
            return null;
        }

        if (head is ["film", var film])
        {
            Film = Folders.Film(film);
            return null;
        }

        return ReadSection(head);
    }

    private Action<string[]> ReadSection(string[] head)
    {
        var music = Score.Section(head is ["section", var name, ..] ? name : throw new FormatException("expected \"section NAME\""));
        var inherited = head is [_, _, "like", var other]
            ? Sections.Find(section => section.Music.Name == other)?.Lines ?? throw new FormatException($"no section \"{other}\" stands above")
            : Sections.LastOrDefault()?.Lines.Where(line => !OwnLines.Contains(line.Key)) ?? [];
        var lines = new WordTable("section " + music.Name);
        foreach (var (key, words) in inherited)
        {
            lines[key] = words;
        }

        Sections.Add(new ShowSection(music, lines, Score.Tempo));
        return words =>
        {
            lines[KnownLines.Contains(words[0]) ? words[0] : throw new FormatException($"\"{words[0]}\" is no line of a show")] = words[1..];
            Array.ForEach(words[1..], word => _words.Check(words[0], word));
        };
    }
}
