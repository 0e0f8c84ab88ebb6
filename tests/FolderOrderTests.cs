/*
 * Holds the source text under src/Game against the folder order written in docs/architecture.md.
 * The tables of one section become Floors and Exceptions when the class is first used. Source
 * files become SourceFile records, whose patterns pull out declared types, members and used names
 * without compiling anything. One test compares the floor of a name's home with that of the file
 * using it; the other keeps two screen folders apart.
 */
using System.Text.RegularExpressions;
using Vay;
using Xunit;

namespace Tempolane.Tests;

/// <summary>docs/architecture.md orders the folders of the game and names the exceptions; whoever needs another one adds it there.</summary>
public partial class FolderOrderTests
{
    private const string Everywhere = "all";

    /// <summary>
    /// Static fields are set in the order they are written, so this must stand above Floors and
    /// Exceptions, which parse it. Single throws unless exactly one section has the heading. In
    /// Floors the row number is the floor: folders in one row share it, and a folder listed twice
    /// throws.
    /// </summary>
    private static readonly string Section =
        File.ReadAllText(Path.Combine(WhereTests.FindRoot(), "docs/architecture.md")).Split("\n## ").Single(section => section.StartsWith("The order of the folders", StringComparison.Ordinal));

    /// <summary>The place of each folder, from the bottom up.</summary>
    private static readonly Dictionary<string, int> Floors = FolderRow().Matches(Section)
        .SelectMany((row, floor) => Quoted(row.Groups["folders"]).Select(folder => (folder, floor))).ToDictionary();

    /// <summary>Names that a folder may use although they lie above it.</summary>
    private static readonly HashSet<(string Folder, string Name)> Exceptions =
        [.. ExceptionRow().Matches(Section).SelectMany(row => Quoted(row.Groups["names"]).Select(name => (row.Groups["folder"].Value.Trim('`'), name)))];

    [Fact]
    public void No_folder_names_a_class_of_a_folder_above_it()
    {
        var files = Directory.GetDirectories(Path.Combine(WhereTests.FindRoot(), "src/Game")).Where(folder => Path.GetFileName(folder) is not ("bin" or "obj")).SelectMany(FilesIn).ToList();

        var namespaces = files.SelectMany(file => file.Namespaces).ToHashSet();

        // Higher folders may add parts to a class; it belongs to the lowest one.
        var homes = files.SelectMany(file => file.Types.Select(type => (type, file.Folder))).GroupBy(type => type.type)
            .ToDictionary(type => type.Key, type => type.MinBy(place => Floors[place.Folder]).Folder);
        var members = files.GroupBy(file => file.Folder).ToDictionary(folder => folder.Key, folder => folder.SelectMany(file => file.Members).ToHashSet());

        // A name's first part decides: its home is the lowest folder that declares that type, and
        // names without a home are passed over. Floors is read by key, so a folder with types that
        // the table lacks throws instead of passing.
        var upward = files.SelectMany(file => file.NamesBeside(members[file.Folder], namespaces)
            .Where(name => homes.TryGetValue(name.Split('.')[0], out var home) && Floors[home] > Floors[file.Folder])
            .Select(name => (file.Path, file.Folder, Name: name))).ToList();

        Assert.Equal([], upward.Where(use => !Exceptions.Any(exception => Covers(exception, use.Folder, use.Name))).Select(use => $"{use.Path}: {use.Name}").Distinct());
        // An exception that no upward use needs any more fails too, so the table gathers no dead
        // rows.
        Assert.Equal([], Exceptions.Where(exception => !upward.Exists(use => Covers(exception, use.Folder, use.Name))));
    }

    [Fact]
    public void A_room_does_not_know_the_home_that_shows_it()
    {
        var home = FilesIn("Screens/HomeMenu").SelectMany(file => file.Types).Append(nameof(SceneUtils.TryGetHomeMenuScene)).ToHashSet();
        Assert.Equal([], FilesIn("Screens/Rooms").SelectMany(file => file.NamesBeside([], []).Where(name => name.Split('.').Any(home.Contains)).Select(name => $"{file.Path}: {name}")));
    }

    private static IEnumerable<SourceFile> FilesIn(string folder) =>
        Directory.GetFiles(Path.Combine(WhereTests.FindRoot(), "src/Game", folder), "*.cs", SearchOption.AllDirectories).Select(SourceFile.Read);

    /// <summary>
    /// The added dots make whole parts match: an exception for Song covers Song and Song.Title, but
    /// not SongList.
    /// </summary>
    private static bool Covers((string Folder, string Name) exception, string folder, string name) =>
        (exception.Folder == Everywhere || exception.Folder == folder) && $"{name}.".StartsWith($"{exception.Name}.", StringComparison.Ordinal);

    private static IEnumerable<string> Quoted(Group cell) => QuotedName().Matches(cell.Value).Select(name => name.Groups[1].Value);

    [GeneratedRegex(@"^\| (?<folders>`[^|]+) \| [^|]+ \|$", RegexOptions.Multiline)]
    private static partial Regex FolderRow();

    [GeneratedRegex(@"^\| (?<folder>[^|]+) \| (?<names>`[^|]+) \| [^|]+ \|$", RegexOptions.Multiline)]
    private static partial Regex ExceptionRow();

    [GeneratedRegex("`([^`]+)`")]
    private static partial Regex QuotedName();

    /// <summary>What a file declares and what it names. Texts, comments, enum values and namespaces are left out.</summary>
    private sealed partial record SourceFile(string Path, string Folder, string Code)
    {
        public IEnumerable<string> Namespaces => Namespace().Matches(Code).SelectMany(name => name.Groups[1].Value.Split('.'));

        public IEnumerable<string> Types => TopType().Matches(Code).Select(type => type.Groups[1].Value);

        public IEnumerable<string> Members => Member().Matches(Code).Select(member => member.Groups[1].Value);

        public static SourceFile Read(string path)
        {
            // The record's own Path hides the class of that name, hence System.IO.Path. Folder is
            // the first part only: Screens/Rooms/A.cs belongs to Screens.
            var local = System.IO.Path.GetRelativePath(System.IO.Path.Combine(WhereTests.FindRoot(), "src/Game"), path).Replace('\\', '/');
            return new(local, local.Split('/')[0], Noise().Replace(File.ReadAllText(path), ""));
        }

        /// <summary>Names that begin with a class, as far as can be told: one that is also a member of the same folder counts only where it declares something.</summary>
        public IEnumerable<string> NamesBeside(HashSet<string> members, HashSet<string> namespaces)
        {
            foreach (Match match in Name().Matches(Code))
            {
                var name = match.Groups[1].Value;
                // Strips leading namespaces: with Vay and Network known, Vay.Network.GameHttp
                // becomes Network.GameHttp and then GameHttp. The last part stays, since no dot
                // follows it.
                for (var dot = name.IndexOf('.'); dot > 0 && namespaces.Contains(name[..dot]); dot = name.IndexOf('.'))
                {
                    name = name[(dot + 1)..];
                }

                // If the folder has a member Song, Song.Play() may mean that member and is
                // dropped, while Song song declares something of that type and is kept.
                if (match.Groups["declares"].Success || !members.Contains(name.Split('.')[0]))
                {
                    yield return name;
                }
            }
        }

        /// <summary>
        /// Three quotes must be tried before one, or the start of a raw string would be taken for
        /// an empty text. Of an enum only the braces and their content go, so TopType still finds
        /// its name.
        /// </summary>
        [GeneratedRegex("""//.*|\"{3}[\s\S]*?\"{3}|"(?:\\.|[^"\\\n])*"|(?<=\benum \w+[^{;]*)\{[^}]*\}|^using [\w.]+;""", RegexOptions.Multiline)]
        private static partial Regex Noise();

        [GeneratedRegex(@"^namespace ([\w.]+);", RegexOptions.Multiline)]
        private static partial Regex Namespace();

        [GeneratedRegex(@"^(?:[a-z]+ )*(?:(?:class|struct|interface|enum|record) |delegate [^(]* )([A-Z]\w*)", RegexOptions.Multiline)]
        private static partial Regex TopType();

        /// <summary>
        /// The word before tells a declaration from a use: int Count { matches, new Count( does
        /// not.
        /// </summary>
        [GeneratedRegex(@"(?<!\b(?:new|as|is|not|and|or|return|throw|await|else|in))(?<=[\w>\])?]) ([A-Z]\w*)(?=\s*(?:[{;=(]|$))", RegexOptions.Multiline)]
        private static partial Regex Member();

        [GeneratedRegex(@"(?<![.\w]|namespace )([A-Z]\w*(?:\.[A-Z]\w*)*)(?<declares>(?=(?:<[^;{}()]*>)?(?:\[\])?\?? (?!(?:is|as|switch|with|and|or|in|when|where)\b)[A-Za-z_]))?")]
        private static partial Regex Name();
    }
}
