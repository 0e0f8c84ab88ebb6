/*
 * Measures the song select with 500 added songs. WriteTables writes enlarged copies of five tables
 * to a temporary folder, and the game session is opened on that folder, which is deleted once the
 * scene is open. Then the wheel is turned over a run of frames, and the list is refreshed once
 * under each sort type.
 */
using System.Diagnostics;
using Tempolane.Engine;
using Vay;

namespace Tempolane.Benchmarks;

/// <summary>With 500 songs in the tables: frames a second while the wheel turns, and the slowest change of order.</summary>
internal sealed class SongWheelSpeed : IFigure
{
    private const int Songs = 500;
    private const int Frames = 300;
    private const string Original = "100100";
    private static readonly string[] Tables = ["SongInfoTable", "SongSoundTable", "SongStageTable", "SongChartTable", "SongChart2DTable"];

    public IEnumerable<(string Name, double Value)> Measure()
    {
        var tables = Directory.CreateTempSubdirectory("tables-");
        WriteTables(tables.FullName);
        using var game = new GameSession(tables.FullName);
        game.Open(SceneKeyDef.SongSelect);
        tables.Delete(recursive: true);
        var scene = Scene.All.First(loaded => loaded.Key == SceneKeyDef.SongSelect);
        var (screen, wheel) = (scene.Find<ZRNSongSelectSceneController>()!, scene.Find<WheelScroller>()!);
        // With fewer songs shown than were added, the figures would describe a shorter wheel.
        if (screen.ShownSongs.Count < Songs)
        {
            throw new InvalidOperationException("The added songs are not listed");
        }

        yield return ("song_wheel_fps", game.FrameRate(Frames, frame =>
        {
            // One step in six frames makes 50 turns in 300.
            if (frame % 6 == 0)
            {
                wheel.Turn(1);
            }
        }));
        yield return ("song_filter_ms", Enum.GetValues<SongSelectSortType>().Max(type =>
        {
            // The settings change before the watch starts, so only the refresh is timed; Max keeps
            // the slowest type.
            SongFilterModel.Get().SortType = type;
            SongFilterModel.Get().HeroFilter.Add(1);
            var watch = Stopwatch.StartNew();
            screen.UpdateSongListStatus();
            return watch.Elapsed.TotalMilliseconds;
        }));
    }

    /// <summary>Copies the first song's rows under new ids.</summary>
    private static void WriteTables(string folder)
    {
        foreach (var table in Tables)
        {
            var lines = File.ReadAllLines(Path.Combine(AssetFolder.Find(), "tables", table + ".csv"));
            var rows = lines.Where(line => line.StartsWith(Original, StringComparison.Ordinal)).Select(line => line[Original.Length..]).ToList();
            // The row keeps all that follows the id: with i = 3, "100100,x" becomes "200300,x".
            // The new ids run from 200000 to 249900.
            var copies = Enumerable.Range(0, Songs).SelectMany(i => rows.Select(row => FormattableString.Invariant($"{200000 + i * 100}{row}")));
            File.WriteAllLines(Path.Combine(folder, table + ".csv"), [.. lines, .. copies]);
        }
    }
}
