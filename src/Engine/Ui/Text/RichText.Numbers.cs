using System.Globalization;

namespace Tempolane.Engine;

/// <summary>Numbers that change often are shown without creating strings.</summary>
public partial class RichText
{
    private bool _isDynamic;

    /// <summary>Shows a number in a format such as "N0" or "D2", always with the same separators.</summary>
    public void SetNumber(long value, ReadOnlySpan<char> format = default)
    {
        Span<char> text = stackalloc char[64];
        if (value.TryFormat(text, out var length, format, CultureInfo.InvariantCulture))
        {
            SetDynamic(text[..length]);
        }
    }

    public void SetNumber(double value, ReadOnlySpan<char> format = default)
    {
        Span<char> text = stackalloc char[64];
        if (value.TryFormat(text, out var length, format, CultureInfo.InvariantCulture))
        {
            SetDynamic(text[..length]);
        }
    }

    /// <summary>For texts that change nearly every frame: nothing is allocated.</summary>
    public void SetDynamic(ReadOnlySpan<char> text)
    {
        _isDynamic = true;
        SetCharacters(text);
    }
}
