using System.Globalization;
using System.Text;
using Tempolane.Engine;

namespace Tempolane.StandIn;

/// <summary>
/// A song that the game does not ship with: its rows come with the tables, its jacket and preview at the start, everything else
/// when it is played. To have one without writing one, it is a shipped song under another number and name.
/// </summary>
public static class AddedSong
{
    public const int Id = 109000;
    public const string Title = "Rain Ticket (Last Train)";

    /// <summary>What comes when the song is played.</summary>
    public const string PackageKey = "Song109000";

    /// <summary>What the list of songs shows and plays.</summary>
    public const string ListPackageKey = "AddedSongs";

    private const string Original = "101100";
    private const string PreviewBank = "SongSelect_Preview.bank.xml";
    private const int SortOrder = 13;

    private static readonly string Number = Id.ToString(CultureInfo.InvariantCulture);
    private static readonly string[] Tables =
        ["SongInfoTable", "SongSoundTable", "SongChartTable", "SongChart2DTable", "SongStageTable", "SongVocalStageTable", "ScoreRankBorderTable", "TextSongTable"];

    /// <summary>Files from which others are made, and which the game does not read.</summary>
    private static readonly string[] SourceEndings = [".song", ".chart", ".show", ".monitor"];

    public static void PublishAddedSong(this StandInServer server)
    {
        foreach (var table in Tables)
        {
            var rows = server.Tables.Read(table);
            foreach (var row in rows.Rows.FindAll(row => row.Values.Any(cell => cell.Contains(Original, StringComparison.Ordinal))))
            {
                var copy = rows.Add([.. row.Values.Select(Renumbered)]);
                if (copy.ContainsKey("sortOrder"))
                {
                    copy["sortOrder"] = SortOrder.ToString(CultureInfo.InvariantCulture);
                }

                if (copy.ContainsValue($"TXT_SONG@Title_{Number}") && copy.ContainsKey("textJa"))
                {
                    copy["textJa"] = Title;
                }
            }

            server.Tables.Publish(table, rows.ToString());
        }

        var previews = File.ReadAllText(Path.Combine(AssetFolder.Find(), "songs", PreviewBank));
        server.PublishPackage(ListPackageKey, "boot", [.. Files(isInList: true), (PreviewBank, Encoding.UTF8.GetBytes(WithCopies(previews)))]);
        server.PublishPackage(PackageKey, PackageKey, Files(isInList: false));
    }

    /// <summary>The files of one of the two packages.</summary>
    public static IEnumerable<(string Name, byte[] Bytes)> Files(bool isInList) => Directory.EnumerateFiles(AssetFolder.Find(), $"*{Original}*", SearchOption.AllDirectories)
        .Where(path => !SourceEndings.Contains(Path.GetExtension(path)) && IsInList(Path.GetFileName(path)) == isInList).Order(StringComparer.Ordinal).Select(Copy);

    private static string Renumbered(string text) => text.Replace(Original, Number, StringComparison.Ordinal);

    private static bool IsInList(string name) => name.StartsWith("Jacket_", StringComparison.Ordinal) || name.Contains("_Preview", StringComparison.Ordinal);

    private static (string Name, byte[] Bytes) Copy(string path) => (
        Renumbered(Path.GetFileName(path)),
        Path.GetExtension(path) is ".ogg" or VideoClip.Ending ? File.ReadAllBytes(path) : Encoding.UTF8.GetBytes(Renumbered(File.ReadAllText(path))));

    /// <summary>Each line that names the shipped song, once more for the added one.</summary>
    private static string WithCopies(string text) => string.Concat(text.Split('\n', StringSplitOptions.RemoveEmptyEntries)
        .Select(line => line.Contains(Original, StringComparison.Ordinal) ? $"{line}\n{Renumbered(line)}\n" : line + "\n"));
}
