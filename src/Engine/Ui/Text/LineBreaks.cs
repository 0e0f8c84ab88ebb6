using System.Text;

namespace Tempolane.Engine;

/// <summary>Where a line may end: after spaces and hyphens, and between emojis and the characters of scripts without spaces.</summary>
internal static class LineBreaks
{
    private const string NeverFirst = "、。，．・：；？！ー」』）］｝】〉》ぁぃぅぇぉっゃゅょァィゥェォッャュョ々〜～…!?,.:;)]}";
    private const string NeverLast = "「『（［｛【〈《([{";

    /// <summary>Whether a line may begin with this character of the text.</summary>
    public static bool IsAllowedAt(ReadOnlySpan<TextCharacter> text, int first) => IsAllowed(text[first - 1].Code, text[first].Code) && !IsLeadingHyphen(text[..first]);

    public static bool IsAllowed(int before, int after)
    {
        if (after is ' ' or '\n' or '\t' || (before == '-' && after == '-'))
        {
            return false;
        }

        if (before is ' ' or '\t' or '-' or 0x3000 or 0x200B)
        {
            return true;
        }

        return (IsWide(before) || IsWide(after)) && !Has(NeverFirst, after) && !Has(NeverLast, before);
    }

    /// <summary>The hyphens of "--data" and "-5" belong to what follows.</summary>
    private static bool IsLeadingHyphen(ReadOnlySpan<TextCharacter> text) =>
        text[^1].Code == '-' && !(text.Length > 1 && Rune.TryCreate(text[^2].Code, out var before) && Rune.IsLetterOrDigit(before));

    private static bool IsWide(int code) => code is >= 0x2E80 and < 0xE000 or >= 0xF900 and < 0xFB00 or >= 0xFE30 and < 0xFE50 or >= 0xFF00 and < 0xFFF0 or >= 0x1F300;

    private static bool Has(string characters, int code) => code < 0x10000 && characters.Contains((char)code);
}
