/*
 * Times the reading of scene text and the making of objects from it. Measure builds a single note
 * first, before the repeated runs have warmed up the code, then takes medians for a large screen
 * and for a pool of copies. Build reads from memory, so no disk access counts.
 */
using System.Text;
using Tempolane.Engine;

namespace Tempolane.Benchmarks;

/// <summary>What scene files cost: building a screen of 300 objects, and filling the pools of a song with 570 copies of a note.</summary>
internal sealed class SceneTimes : IFigure
{
    private const int Pooled = 570;
    private const int Runs = 41;
    private const string Note = """
        <Note size="80">
          <Head size="60"><Plate color="#FF7A66" radius="30"/></Head>
          <Glow size="100"><Plate color="#FFFFFF80" radius="50"/></Glow>
          <Count size="50 30" active="false"><RichText text="3"/></Count>
        </Note>
        """;

    public IEnumerable<(string Name, double Value)> Measure()
    {
        Loop.Reset();
        yield return ("scene_first_build_ms", Milliseconds.Of(() => Build(Note)));
        // Note, Head, Glow and Count make four objects, times 75 is 300. The numbers, Note0 to
        // Note74, keep the siblings' names apart.
        var screen = "<Screen>" + string.Concat(Enumerable.Range(0, 75).Select(i => Note.Replace("<Note ", $"<Note{i} ").Replace("</Note>", $"</Note{i}>"))) + "</Screen>";
        yield return ("scene_build_ms", Milliseconds.Median(Runs, _ => Build(screen)));
        var note = Build(Note);
        yield return ("pool_copies_ms", Milliseconds.Median(Runs, _ => Fill(note)));
    }

    private static void Fill(SceneTemplate note)
    {
        var pool = new SceneObject("Pool", rect: true);
        for (var i = 0; i < Pooled; i++)
        {
            note.Instantiate(pool.Transform);
        }

        // Removing the pool is part of the timed work.
        pool.DestroyNow();
    }

    private static SceneTemplate Build(string text) => new("Measured", ParsedFile.Read(new MemoryStream(Encoding.UTF8.GetBytes(text)), "Measured"));
}
