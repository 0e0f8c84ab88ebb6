using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;

namespace Vay;

public static partial class StringExtensions
{
    /// <summary>The fillers of the Korean alphabet and the empty Braille pattern, which count as letters and signs.</summary>
    private static readonly int[] ShapelessLetters = [0x115F, 0x1160, 0x2800, 0x3164, 0xFFA0];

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

    /// <summary>Cuts to a number of UTF-16 units between characters. Only a first one that has too many marks to fit loses some of them.</summary>
    public static string CutAtCharacter(this string text, int longest)
    {
        if (text.Length <= longest)
        {
            return text;
        }

        var end = 0;
        while (end + StringInfo.GetNextTextElementLength(text, end) is var next && next <= longest)
        {
            end = next;
        }

        return text[..(end > 0 || longest <= 0 ? end : char.IsHighSurrogate(text[longest - 1]) ? longest - 1 : longest)];
    }

    /// <summary>Blanks in place of line breaks and other control characters.</summary>
    public static string InOneLine(this string text) =>
        text.Any(IsBreak) ? string.Concat(text.Select(static letter => IsBreak(letter) ? ' ' : letter)) : text;

    /// <summary>Nothing of the text can be seen: it holds at most blanks, marks without a letter, and characters without a shape.</summary>
    public static bool IsInvisible(this string text) => text.EnumerateRunes().All(static rune => ShapelessLetters.Contains(rune.Value) || Rune.GetUnicodeCategory(rune)
        is UnicodeCategory.Control or UnicodeCategory.Format or UnicodeCategory.SpaceSeparator or UnicodeCategory.LineSeparator or UnicodeCategory.ParagraphSeparator
        or UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark or UnicodeCategory.OtherNotAssigned or UnicodeCategory.PrivateUse);

    private static bool IsBreak(char letter) => char.IsControl(letter) || letter is '\u2028' or '\u2029';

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
