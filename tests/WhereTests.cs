/*
 * Keeps docs/where.md true: each table row names a file and members, and the test fails for a file
 * that doesn't exist or a member that its file doesn't declare. Row and Name read the table,
 * FindGone checks one row.
 */
using System.Text.RegularExpressions;
using Xunit;

namespace Tempolane.Tests;

/// <summary>docs/where.md names files and members; whoever moves one moves it there too.</summary>
public partial class WhereTests
{
    [Fact]
    public void Every_place_that_the_newcomers_page_names_exists()
    {
        var root = FindRoot();
        var rows = Row().Matches(File.ReadAllText(Path.Combine(root, "docs/where.md")));

        var gone = rows.SelectMany(row => FindGone(root, row.Groups["file"].Value, Name().Matches(row.Groups["members"].Value).Select(name => name.Groups[1].Value)));

        // Without this, a table whose layout no longer matches Row would give no rows and pass.
        Assert.NotEmpty(rows);
        Assert.Equal([], gone);
    }

    private static IEnumerable<string> FindGone(string root, string file, IEnumerable<string> members)
    {
        var path = Path.Combine(root, file);
        if (!File.Exists(path))
        {
            return [file];
        }

        // Only a declaration counts: a call would outlive the member that moved to another file.
        var code = File.ReadAllText(path);
        // The name must stand on a line that opens with an access modifier and before any equals
        // sign, so a call in an initialiser doesn't count.
        return members.Where(member => !Regex.IsMatch(code, $@"^\s*(public|internal|protected|private)\b[^=\n]*\b{member}\b", RegexOptions.Multiline)).Select(member => $"{file}: {member}");
    }

    internal static string FindRoot()
    {
        var folder = AppContext.BaseDirectory;
        while (!File.Exists(Path.Combine(folder, "docs/where.md")))
        {
            // GetDirectoryName gives null above the drive's root, which ends the search.
            folder = Path.GetDirectoryName(folder) ?? throw new FileNotFoundException("docs/where.md lies in no folder above the tests");
        }

        return folder;
    }

    [GeneratedRegex(@"^\| [^|]+\? \| `(?<file>[^`]+)` \| (?<members>[^|]*)\|", RegexOptions.Multiline)]
    private static partial Regex Row();

    [GeneratedRegex("`([^`]+)`")]
    private static partial Regex Name();
}
