/*
 * Times table loading in an order that matters: the first load, a repeated one, a check of the
 * loaded tables, then a load from a copied folder with 100,000 more texts. Load runs the frame
 * loop itself until the task completes.
 */
using System.Diagnostics;
using R3;
using Tempolane.Engine;
using Vay;

namespace Tempolane.Benchmarks;

/// <summary>
/// How long the start waits for the tables: all that the game ships with, read for the first time in this program, and
/// then the same with 100,000 texts more.
/// </summary>
internal sealed class TablesTime : IFigure
{
    private const int ManyRows = 100_000;

    public IEnumerable<(string Name, double Value)> Measure()
    {
        Loop.Reset();
        Assets.AddFolder(AssetFolder.Find());
        new SceneObject("Masters").Add<MasterManager>();
        yield return ("tables_ms", Load());
        yield return ("tables_again_ms", Load());
        var watch = Stopwatch.StartNew();
        TableCheck.FindFaults(MasterManager.Instance!.MasterProperties);
        yield return ("tables_check_ms", watch.Elapsed.TotalMilliseconds);

        var folder = Directory.CreateTempSubdirectory("tables-");
        foreach (var table in Directory.GetFiles(AssetFolder.Find(), "*Table.csv", SearchOption.AllDirectories))
        {
            // The copies lie flat in one folder and File.Copy refuses an existing name, so table
            // names must be unique across subfolders.
            File.Copy(table, Path.Combine(folder.FullName, Path.GetFileName(table)));
        }

        File.AppendAllLines(
            Path.Combine(folder.FullName, "TextUiTable.csv"),
            Enumerable.Range(0, ManyRows).Select(i => $"TXT_UI@Benchmark_{i},\"Text {i}, as long as texts usually are\""));
        Assets.Reset();
        Assets.AddFolder(folder.FullName);
        yield return ("tables_100000_ms", Load());
        Assets.Reset();
        folder.Delete(recursive: true);
    }

    private static double Load()
    {
        var watch = Stopwatch.StartNew();
        var load = MasterManager.LoadMastersFromLocal().LastAsync();
        // Blocking on the task would stop the frames on this thread; Sleep(0) lets other threads
        // run between them.
        while (!load.IsCompleted)
        {
            Loop.Current.RunFrame(0.001);
            Thread.Sleep(0);
        }

        return watch.Elapsed.TotalMilliseconds;
    }
}
