/*
 * Writes XML files that describe sound banks, each a Bank element holding its Cue elements.
 * WriteSong and WritePreviews choose names, categories and release values, build the elements with
 * Cue and pass them to Write, which replaces the bank's file in the folder. WritePreviews lists
 * the preview sounds found in the folder, so they must exist before it runs.
 */
using System.Globalization;
using System.Xml.Linq;
using Tempolane.Songs.Output;
using Tempolane.Songs.Score;

namespace Tempolane.Songs;

/// <summary>Lists finished songs in the sound banks that the game loads.</summary>
public static class BankFiles
{
    private const string PreviewBank = "SongSelect_Preview";

    /// <summary>The banks of one song: its music, and its singer alone. Music of the menus has one bank.</summary>
    public static void WriteSong(SongScore score, string folder)
    {
        // A score with a bank of its own is listed there under its bare name and gets neither the
        // "Song_" bank nor a voice bank.
        if (score.Bank is { } bank)
        {
            var cue = Cue(score.Name, bank.Category, loop: score.Loops, release: 0.5);
            if (score.Loops)
            {
                LoopFile.Mark(cue, score.Tempo.Seconds(score.Beats));
            }

            Write(folder, bank.Name, streamed: true, [cue]);
            return;
        }

        var name = "Song_" + score.Name;
        Write(folder, name, streamed: true, [Cue(name, "MUSIC_LIVE", release: 0.4)]);
        if (score.Lines.ContainsKey(Mix.Mixer.Singer))
        {
            Write(folder, name + "_Voice", streamed: true, [Cue(name + "_Voice", "V_CHARA_LIVE", release: 0.2)]);
        }
    }

    /// <summary>One bank holds the previews of all songs.</summary>
    public static void WritePreviews(string folder) =>
        Write(folder, PreviewBank, streamed: true, Directory.GetFiles(folder, "Song_*_Preview.ogg")
            .Order(StringComparer.Ordinal)
            .Select(path => Cue(Path.GetFileNameWithoutExtension(path), "MUSIC_SYS", release: 0.8)));

    /// <summary>
    /// The file is named without its extension and falls back to the cue's name; volume, release
    /// and loop are written only where they differ from the defaults.
    /// </summary>
    public static XElement Cue(string name, string category, double volume = 1, bool loop = false, double release = 0, string? file = null)
    {
        var cue = new XElement("Cue", new XAttribute("name", name), new XAttribute("file", (file ?? name) + ".ogg"), new XAttribute("category", category));
        AddUnless(cue, "volume", volume, 1);
        AddUnless(cue, "release", release, 0);
        if (loop)
        {
            cue.Add(new XAttribute("loop", true));
        }

        return cue;
    }

    public static void Write(string folder, string name, bool streamed, IEnumerable<XElement> cues)
    {
        // XElement skips null content, so a bank that is not streamed simply lacks the attribute.
        var bank = new XElement("Bank", new XAttribute("name", name), streamed ? new XAttribute("stream", true) : null, cues);
        File.WriteAllText(Path.Combine(folder, name + ".bank.xml"), bank + "\n");
    }

    private static void AddUnless(XElement cue, string name, double value, double usual)
    {
        // Exact comparison is enough, as a default arrives here uncalculated.
        if (value != usual)
        {
            cue.Add(new XAttribute(name, value.ToString(CultureInfo.InvariantCulture)));
        }
    }
}
