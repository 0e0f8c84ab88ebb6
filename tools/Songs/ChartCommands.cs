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

    /// <summary>Writes nothing for a song whose charts have a fault.</summary>
    public static bool Compile(string[] names)
    {
        var good = true;
        foreach (var name in names.Length > 0 ? names : [.. Directory.GetFiles(Folder, "*.chart").Select(Path.GetFileNameWithoutExtension).Order(StringComparer.Ordinal)!])
        {
            var score = ReadScore(name);
            var text = ChartText.Read(Path.Combine(Folder, name + ".chart"), score);
            var faults = text.Charts.SelectMany(new ChartCheck(score).Faults).ToList();
            faults.ForEach(Console.Error.WriteLine);
            good &= faults.Count == 0;
            if (faults.Count == 0)
            {
                Write(score, text);
            }
        }

        return good;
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
            Console.WriteLine($"{score.Name}    {chart.Difficulty,-12} {chart.Level,-6} {chart.Notes.Count} {chart.AssetName}");
        }
    }

    private static SongScore ReadScore(string name) => ScoreReader.Read(Path.Combine(Folders.Songs, name + ".song"));
}
