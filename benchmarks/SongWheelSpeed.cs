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
        var folder = Directory.CreateTempSubdirectory("tempolane-");
        DataFolder.Path = folder.CreateSubdirectory("data").FullName;
        Loop.Reset();
        Statics.Reset();
        var options = new LaunchOptions { Offscreen = true };
        using (var host = new GameHost(options))
        {
            // Of two files with one name, the one added first is used, and an earlier figure may have added the game's own.
            Assets.RemoveFolder(AssetFolder.Find());
            var tables = folder.CreateSubdirectory("tables").FullName;
            WriteTables(tables);
            Assets.AddFolder(tables);
            Vay.Program.Prepare(host.Window);
            using var preview = new PreviewRun(options);
            preview.Open(SceneKeyDef.SongSelect);
            var scene = Scene.All.First(loaded => loaded.Key == SceneKeyDef.SongSelect);
            var (screen, wheel) = (scene.Find<ZRNSongSelectSceneController>()!, scene.Find<WheelScroller>()!);
            if (screen.ShownSongs.Count < Songs)
            {
                throw new InvalidOperationException("The added songs are not listed");
            }

            LiveFrames.Run(host, 60);
            var watch = Stopwatch.StartNew();
            for (var frame = 0; frame < Frames; frame += 6)
            {
                wheel.Turn(1);
                LiveFrames.Run(host, 6);
            }

            yield return ("song_wheel_fps", Frames / watch.Elapsed.TotalSeconds);
            yield return ("song_filter_ms", Enum.GetValues<SongSelectSortType>().Max(type =>
            {
                SongFilterModel.Get().SortType = type;
                SongFilterModel.Get().HeroFilter.Add(1);
                watch.Restart();
                screen.UpdateSongListStatus();
                return watch.Elapsed.TotalMilliseconds;
            }));
            Assets.RemoveFolder(tables);
        }

        DataFolder.Flush();
        folder.Delete(recursive: true);
    }

    /// <summary>Copies the first song's rows under new ids.</summary>
    private static void WriteTables(string folder)
    {
        foreach (var table in Tables)
        {
            var lines = File.ReadAllLines(Path.Combine(AssetFolder.Find(), "tables", table + ".csv"));
            var rows = lines.Where(line => line.StartsWith(Original, StringComparison.Ordinal)).Select(line => line[Original.Length..]).ToList();
            var copies = Enumerable.Range(0, Songs).SelectMany(i => rows.Select(row => FormattableString.Invariant($"{200000 + i * 100}{row}")));
            File.WriteAllLines(Path.Combine(folder, table + ".csv"), [.. lines, .. copies]);
        }
    }
}
