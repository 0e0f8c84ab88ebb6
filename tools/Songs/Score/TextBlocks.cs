using System.Globalization;

namespace Tempolane.Songs.Score;

/// <summary>Reads heads at the margin with indented lines below them; "#" begins a remark. A fault is told with its file and line.</summary>
internal static class TextBlocks
{
    /// <summary>A comma for the decimals would make 1125 of 112,5.</summary>
    public static double Number(string text) =>
        double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? number : throw new FormatException($"\"{text}\" is no number such as -1.5");

    public static int WholeNumber(string text) =>
        int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var number) ? number : throw new FormatException($"\"{text}\" is no whole number");

    /// <summary>One of the words that a kind has, in any case.</summary>
    public static T Word<T>(string text)
        where T : struct, Enum =>
        Enum.TryParse<T>(text, ignoreCase: true, out var word) ? word : throw new FormatException($"\"{text}\" is none of {string.Join(", ", Enum.GetNames<T>())}");

    /// <param name="path">The text file.</param>
    /// <param name="readHead">Takes the words of a head and gives what takes the words of each line below it, or null if none belongs there.</param>
    /// <param name="follow">Hears file and line of what is read next, for faults that show only later.</param>
    public static void Read(string path, Func<string[], Action<string[]>?> readHead, Action<string>? follow = null)
    {
        Action<string[]>? block = null;
        var number = 0;
        foreach (var line in File.ReadLines(path))
        {
            number++;
            var text = line.Split(" # ")[0].TrimEnd();
            if (text.Length == 0 || text[0] == '#')
            {
                continue;
            }

            var place = $"{Path.GetFileName(path)}, line {number}";
            follow?.Invoke(place);
            try
            {
                var words = text.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
                if (!char.IsWhiteSpace(text[0]))
                {
                    block = readHead(words);
                }
                else
                {
                    (block ?? throw new FormatException("an indented line without a head above it"))(words);
                }
            }
            catch (Exception fault) when (IsSlip(fault))
            {
                throw At(place, fault);
            }
        }
    }

    /// <summary>Whether whoever wrote the text has to mend this.</summary>
    public static bool IsSlip(Exception fault) => fault is FormatException or IndexOutOfRangeException or ArgumentException;

    /// <summary>The fault with the place at which it is mended.</summary>
    public static FormatException At(string place, Exception fault) =>
        new($"{place}: {(fault is IndexOutOfRangeException or ArgumentOutOfRangeException ? "a word or a number is missing" : fault.Message)}", fault);
}
