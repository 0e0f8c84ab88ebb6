using System.Text;
using System.Text.RegularExpressions;

namespace Vay;

public static partial class StringExtensions
{
    private const string KeptInAddresses = "!#&'()*+/:;=?[]-._~%@";

    /// <summary>Escapes what an address cannot hold and leaves its structure and its escapes alone.</summary>
    public static string EncodeURLWithoutRFC3986(this string s)
    {
        var address = new StringBuilder(s.Length);
        foreach (var rune in s.EnumerateRunes())
        {
            var text = rune.ToString();
            address.Append(rune.IsAscii && (char.IsAsciiLetterOrDigit((char)rune.Value) || KeptInAddresses.Contains((char)rune.Value)) ? text : Uri.EscapeDataString(text));
        }

        return address.ToString();
    }

    public static bool FastStartsWith(this string text, string value) => text.StartsWith(value, StringComparison.Ordinal);

    /// <summary>Cuts to a number of UTF-16 units between characters, never through one.</summary>
    public static string CutAtCharacter(this string text, int longest)
    {
        if (text.Length <= longest)
        {
            return text;
        }

        var end = 0;
        while (end + System.Globalization.StringInfo.GetNextTextElementLength(text, end) is var next && next <= longest)
        {
            end = next;
        }

        return text[..end];
    }

    public static bool FastEndsWith(this string text, string value) => text.EndsWith(value, StringComparison.Ordinal);

    /// <summary>"camelCaseName" as "Camel Case Name".</summary>
    public static string ToDisplayName(this string input)
    {
        var words = WordStart().Replace(input, " $0").Trim();
        return words.Length == 0 ? words : char.ToUpperInvariant(words[0]) + words[1..];
    }

    [GeneratedRegex("(?<!^)(?:[A-Z](?=[a-z])|(?<=[a-z])[A-Z])")]
    private static partial Regex WordStart();
}
