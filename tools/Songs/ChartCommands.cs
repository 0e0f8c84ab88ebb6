using Tempolane.Songs.Charts;
using Tempolane.Songs.Score;
using Vay;

namespace Tempolane.Songs;

/// <summary>The commands that make charts.</summary>
public static class ChartCommands
{
    private static string Folder => Folders.Assets("charts");

    public static void Draft(string name)
    {
        var path = Path.Combine(Folder, name + ".chart");
        if (File.Exists(path))
        {
            throw new IOException($"{path} is there already; a draft would overwrite somebody's work.");
        }

        Directory.CreateDirectory(Folder);
        File.WriteAllText(path, new ChartDraft(ReadScore(name)).Write());
    }

    /// <summary>The songs that have charts, or had them when they were compiled: a lost file is missed by its name.</summary>
    public static string[] Songs =>
    [
        .. Directory.GetFiles(Folder, "*.chart").Select(path => Path.GetFileNameWithoutExtension(path))
            .Union(Directory.GetFiles(Folder, "Song_*_Tempo.tempo").Select(path => Path.GetFileName(path).Split('_')[1])).Order(StringComparer.Ordinal),
    ];

    /// <summary>Writes nothing for a song whose charts have a fault.</summary>
    /// <param name="names">None for all songs.</param>
    /// <param name="writesTables">Whether the game's tables take the counted levels, or must have them already.</param>
    public static bool Compile(string[] names, bool writesTables)
    {
        var refused = new List<string>();
        try
        {
            foreach (var name in names.Length > 0 ? names : Songs)
            {
                refused.AddRange(Compile(name, writesTables));
            }
        }
        finally
        {
            // At the end, where the aims of all songs do not scroll them away.
            refused.ForEach(Console.Error.WriteLine);
        }

        return refused.Count == 0;
    }

    private static List<string> Compile(string name, bool writesTables)
    {
        var (score, text) = Read(name);
        var tables = new ChartTables(score, text);
        var faults = Faults(name);
        if (faults.Count == 0 && writesTables)
        {
            tables.Write();
        }

        // What the tables say counts once the charts are good.
        List<string> differences = faults.Count > 0 && writesTables ? [] : [.. Differences(name)];
        if (differences.Count > 0)
        {
            faults.AddRange([.. differences, "  \"songs charts --tables\" writes the levels into the tables"]);
        }

        PrintAims(score, tables);
        if (faults.Count == 0)
        {
            Write(score, text);
        }

        return faults;
    }

    /// <summary>Everything for which the charts of a song are refused, whatever the game's tables say.</summary>
    public static List<string> Faults(string name)
    {
        var (score, text) = Read(name);
        var voices = File.ReadAllText(Path.Combine(Folders.Assets("sounds"), "voices.txt"));
        return
        [
            .. Missing(name, text),
            .. ScoreReader.VersionsOf(name).Prepend(score).SelectMany(version => text.Charts.SelectMany(new ChartCheck(version).Faults)),
            .. Songs.TakeWhile(other => other != name).Select(other => (other, same: string.Join(", ", text.LanesLike(Read(other).Text))))
                .Where(song => song.same.Length > 0).Select(song => $"{name}: its lane moves like one of {song.other} in {song.same}"),
            .. text.Calls.Where(call => !voices.Contains($"\nline {call.Cue} ", StringComparison.Ordinal)).Select(call => $"{call.Line}: heroes have no call \"{call.Cue}\""),
            .. new ChartTables(score, text).Faults(),
        ];
    }

    /// <summary>Only Extra may be left out of a song, and then nothing may be left of it: the game would go on playing its old notes.</summary>
    internal static IEnumerable<string> Missing(string name, ChartText text) => Enum.GetValues<Difficulty>()
        .Where(difficulty => !text.Charts.Exists(chart => chart.Difficulty == difficulty && chart.AssetName == null))
        .Select(difficulty => (difficulty, Notes: $"Song_{name}_{difficulty}.notes"))
        .Where(missing => missing.difficulty != Difficulty.Extra || File.Exists(Path.Combine(Folder, missing.Notes)))
        .Select(missing => $"{name}.chart: there is no \"chart {missing.difficulty}\"" + (missing.difficulty == Difficulty.Extra ? $"; if that is meant, delete {missing.Notes} and its rows of the tables" : ""));

    /// <summary>Where the game's tables say another level than the notes, or another key than the score of a version.</summary>
    public static IEnumerable<string> Differences(string name)
    {
        var (score, text) = Read(name);
        var vocals = new TableFile("SongSoundTable");
        return new ChartTables(score, text).Differences().Concat(ScoreReader.VersionsOf(name)
            .Where(version => vocals.Row(version.Name.Split('_'))?["modulation"] != (version.Transposed == 0 ? "" : $"{version.Transposed}"))
            .Select(version => $"{version.Name}: SongSoundTable does not say that it is transposed by {version.Transposed}"));
    }

    private static void PrintAims(SongScore score, ChartTables tables)
    {
        var (aims, phrasing) = (new ChartAims(score), new ChartPhrasing(score));
        foreach (var (chart, isPlus, level) in tables.Charts)
        {
            Console.WriteLine($"{score.Name} {chart.Difficulty}{(isPlus ? "Plus" : "")}: level {level:0.0}{(isPlus ? "" : $", {chart.Notes.Count} notes")}");
            var notes = chart.Notes.Where(note => !note.AdLib).OrderBy(note => note.Beat).ToList();
            foreach (var outside in isPlus ? phrasing.OutsidePlus(notes) : aims.Outside(chart, level).Concat(phrasing.Outside(notes)))
            {
                Console.WriteLine("  " + outside);
            }
        }
    }

    private static (SongScore Score, ChartText Text) Read(string name)
    {
        var score = ReadScore(name);
        return (score, ChartText.Read(Path.Combine(Folder, name + ".chart"), score));
    }

    private static void Write(SongScore score, ChartText text)
    {
        var compiler = new ChartCompiler(score, text);
        var song = Path.Combine(Folder, "Song_" + score.Name + "_");
        ChartFiles.Tempo.Write(song + "Tempo.tempo", compiler.Tempo());
        ChartFiles.Lanes.Write(song + "Lanes.lanes", compiler.Lanes());
        foreach (var chart in text.Charts)
        {
            var path = chart.AssetName == null ? song + chart.Difficulty : Path.Combine(Folder, chart.AssetName);
            ChartFiles.Notes.Write(path + ".notes", compiler.Notes(chart));
        }
    }

    private static SongScore ReadScore(string name) => ScoreReader.Read(Path.Combine(Folders.Songs, name + ".song"));
}
