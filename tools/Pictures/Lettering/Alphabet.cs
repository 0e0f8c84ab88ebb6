/*
 * Turns text into one long path of pen strokes, which the caller draws with its own pen and
 * colours. Line looks up each character in Letters, lets Move shift and lean its strokes, then
 * advances by the letter's width, the gap and any kerning with the next letter. The tables are
 * only read, so the result depends on the arguments alone. A character without an entry, such as
 * J, Q or Z, makes Line throw a KeyNotFoundException.
 */
using System.Globalization;
using static Tempolane.Pictures.Canvas;

namespace Tempolane.Pictures.Lettering;

/// <summary>The game's own letters, each drawn as the path of a broad pen. A capital stands between 0 and 100, downwards; every command is absolute and ends in points.</summary>
internal static class Alphabet
{
    private static readonly Dictionary<char, (double Width, string Strokes)> Letters = new()
    {
        [' '] = (22, ""),
        ['A'] = (80, "M 0 100 L 40 0 L 80 100 M 16 68 L 64 68"),
        ['B'] = (66, "M 0 48 L 36 48 C 68 48 68 0 34 0 L 0 0 L 0 100 L 38 100 C 76 100 76 48 36 48"),
        ['C'] = (70, "M 70 18 C 44 -16 0 2 0 50 C 0 98 44 116 70 82"),
        ['D'] = (72, "M 0 0 L 0 100 L 26 100 C 87 100 87 0 26 0 Z"),
        ['E'] = (56, "M 56 0 L 0 0 L 0 100 L 56 100 M 0 50 L 46 50"),
        ['F'] = (54, "M 54 0 L 0 0 L 0 100 M 0 52 L 44 52"),
        ['G'] = (72, "M 70 16 C 44 -16 0 2 0 50 C 0 100 50 114 72 84 L 72 56 L 46 56"),
        ['H'] = (66, "M 0 0 L 0 100 M 66 0 L 66 100 M 0 50 L 66 50"),
        ['I'] = (0, "M 0 0 L 0 100"),
        ['K'] = (64, "M 0 0 L 0 100 M 60 0 L 2 58 M 24 38 L 64 100"),
        ['L'] = (52, "M 0 0 L 0 100 L 52 100"),
        ['M'] = (90, "M 0 100 L 6 0 L 45 64 L 84 0 L 90 100"),
        ['N'] = (68, "M 0 100 L 0 0 L 68 100 L 68 0"),
        ['O'] = (80, "M 40 0 C 93 0 93 100 40 100 C -13 100 -13 0 40 0 Z"),
        ['P'] = (66, "M 0 100 L 0 0 L 34 0 C 77 0 77 62 34 62 L 0 62"),
        ['R'] = (68, "M 0 100 L 0 0 L 34 0 C 76 0 76 58 34 58 L 0 58 M 36 58 L 68 100"),
        ['S'] = (62, "M 60 14 C 42 -10 2 -6 2 26 C 2 60 62 40 62 74 C 62 108 16 110 0 84"),
        ['T'] = (70, "M 0 0 L 70 0 M 35 0 L 35 100"),
        ['U'] = (70, "M 0 0 L 0 60 C 0 113 70 113 70 60 L 70 0"),
        ['V'] = (78, "M 0 0 L 39 100 L 78 0"),
        ['W'] = (104, "M 0 0 L 25 100 L 52 30 L 79 100 L 104 0"),
        ['X'] = (68, "M 0 0 L 68 100 M 68 0 L 0 100"),
        ['Y'] = (72, "M 0 0 L 36 54 L 72 0 M 36 54 L 36 100"),
        ['!'] = (0, "M 0 0 L 0 60 M 0 99 L 0 100"),
        ['0'] = (62, "M 31 0 C 72 0 72 100 31 100 C -10 100 -10 0 31 0 Z"),
        ['1'] = (62, "M 12 20 L 38 0 L 38 100"),
        ['2'] = (62, "M 3 24 C 6 -8 62 -10 60 28 C 58 56 20 70 3 100 L 62 100"),
        ['3'] = (62, "M 5 10 C 26 -8 60 0 56 26 C 54 44 36 47 24 47 C 44 47 62 54 60 76 C 57 108 16 108 2 84"),
        ['4'] = (62, "M 46 100 L 46 0 L 0 70 L 64 70"),
        ['5'] = (62, "M 56 0 L 12 0 L 8 46 C 30 30 62 40 60 70 C 58 106 14 108 2 84"),
        ['6'] = (62, "M 52 4 C 24 4 3 36 3 68 C 3 110 60 110 60 68 C 60 30 10 32 4 62"),
        ['7'] = (62, "M 2 0 L 61 0 L 24 100"),
        ['8'] = (62, "M 31 47 C -1 46 -1 0 31 0 C 63 0 63 46 31 47 C -8 49 -8 100 31 100 C 70 100 70 49 31 47 Z"),
        ['9'] = (62, "M 10 96 C 38 96 59 64 59 32 C 59 -10 2 -10 2 32 C 2 70 52 68 58 38"),

        // Small letters stand on the same line and reach up to 36.
        ['a'] = (58, "M 58 68 C 58 25 0 25 0 68 C 0 111 58 111 58 68 M 58 38 L 58 100"),
        ['e'] = (58, "M 4 68 L 58 68 C 56 25 0 25 0 68 C 0 110 42 110 55 86"),
        ['l'] = (0, "M 0 -4 L 0 100"),
        ['m'] = (86, "M 0 100 L 0 38 M 0 66 C 2 27 43 27 43 64 L 43 100 M 43 64 C 45 27 86 27 86 64 L 86 100"),
        ['n'] = (54, "M 0 100 L 0 38 M 0 66 C 2 26 54 26 54 64 L 54 100"),
        ['o'] = (60, "M 30 36 C 70 36 70 100 30 100 C -10 100 -10 36 30 36 Z"),
        ['p'] = (58, "M 0 38 L 0 136 M 0 68 C 0 25 58 25 58 68 C 58 111 0 111 0 68"),
    };

    /// <summary>Pairs that would leave a hole between them.</summary>
    private static readonly Dictionary<string, double> Kerning = new() { ["Te"] = -20, ["FE"] = -2, ["LL"] = -2, ["RF"] = -2, ["LU"] = -4, ["CK"] = -4, ["KY"] = -8, ["SA"] = -6, ["AF"] = -4, ["AL"] = -4, ["LP"] = -2, ["VE"] = -8, ["EV"] = -6, ["AT"] = -18 };

    /// <summary>The strokes of a line that begins at 0, leaning by a share of the height, and how far it reaches.</summary>
    /// <param name="gap">Between the strokes of two letters.</param>
    public static (string Path, double Width) Line(string text, double gap, double lean = 0)
    {
        var (path, x) = ("", 0.0);
        foreach (var (place, letter) in text.Index())
        {
            var (width, strokes) = Letters[letter];
            path += Move(strokes, x, lean);
            var kerning = place + 1 < text.Length ? Kerning.GetValueOrDefault(text.Substring(place, 2)) : 0;
            // The last letter adds its width alone. "Temp" with a gap of 36 goes 70 + 36 - 20 =
            // 86, then 180, then 302, and ends at 360. The lean isn't counted: callers who lean
            // add 100 times its share themselves.
            x += width + (place + 1 < text.Length ? gap + kerning : 0);
        }

        return (path.Trim(), x);
    }

    private static string Move(string strokes, double x, double lean)
    {
        // Dropping empty entries matters for the space character, whose strokes are "": it would
        // otherwise give one empty part, and parts[i][0] would throw.
        var parts = strokes.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var moved = "";
        for (var i = 0; i < parts.Length; i++)
        {
            if (char.IsLetter(parts[i][0]))
            {
                moved += parts[i] + " ";
                continue;
            }

            // Reads x, then steps i on to read y. The lean pivots on the line at 100: with 0.14, a
            // point at 0 moves 14 to the right, one at 100 stays, and the tail of p at 136 moves
            // about 5 to the left.
            var (left, down) = (Number(parts[i]), Number(parts[++i]));
            moved += $"{N(x + left + (100 - down) * lean)} {N(down)} ";
        }

        return moved;

        static double Number(string part) => double.Parse(part, CultureInfo.InvariantCulture);
    }
}
