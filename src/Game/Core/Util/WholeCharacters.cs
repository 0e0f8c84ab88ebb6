using System.Globalization;

namespace Vay;

public static class WholeCharacters
{
    /// <summary>The start of a text, at most <paramref name="limit"/> UTF-16 units long and never ending inside a character.</summary>
    public static string Cut(string text, int limit)
    {
        var end = 0;
        while (end < text.Length && end + StringInfo.GetNextTextElementLength(text, end) is var next && next <= limit)
        {
            end = next;
        }

        return text[..end];
    }
}
