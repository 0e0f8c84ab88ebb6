using System.Text;

namespace Tempolane.Engine;

/// <summary>
/// Expands what lets shaders share code. "#pragma include Name" inserts the file Name.glinc of the same folder.
/// The lines between "#pragma each 01 02" and "#pragma end" are repeated for each word, which replaces "$".
/// </summary>
internal static class ShaderText
{
    private const int DeepestInclude = 8;

    public static string Read(string path, int depth = 0)
    {
        var text = new StringBuilder();
        var (repeats, start) = (Array.Empty<string>(), 0);
        foreach (var line in File.ReadLines(path))
        {
            switch (line.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            {
                case ["#pragma", "include", var name]:
                    var file = Path.Combine(Path.GetDirectoryName(path)!, Path.GetFileName(name) + ".glinc");
                    text.Append(depth < DeepestInclude ? Read(file, depth + 1) : throw new FormatException($"\"{name}\" includes itself"));
                    break;
                case ["#pragma", "each", .. var words]:
                    (repeats, start) = (words, text.Length);
                    break;
                case ["#pragma", "end"]:
                    var block = text.ToString(start, text.Length - start);
                    text.Length = start;
                    text.AppendJoin("", repeats.Select(word => block.Replace("$", word, StringComparison.Ordinal)));
                    break;
                default:
                    text.Append(line).Append('\n');
                    break;
            }
        }

        return text.ToString();
    }
}
