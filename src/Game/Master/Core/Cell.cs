using System.Globalization;
using Tempolane.Engine;

namespace Vay;

/// <summary>One value of a table on its way from text into a row. An empty cell is 0, false or the empty text.</summary>
internal readonly ref struct Cell(ReadOnlySpan<char> text)
{
    private readonly ReadOnlySpan<char> _text = text;

    public string ToText() => _text.IsEmpty ? "" : _text.ToString();

    public int ToInt() => _text.IsEmpty ? 0 : int.Parse(_text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture);

    public long ToLong() => _text.IsEmpty ? 0 : long.Parse(_text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture);

    public double ToDouble() => _text.IsEmpty ? 0 : double.Parse(_text, NumberStyles.Float, CultureInfo.InvariantCulture);

    /// <summary>Spreadsheets write TRUE, people write 1.</summary>
    public bool ToBool() => _text switch
    {
        "" or "0" => false,
        "1" => true,
        _ => bool.Parse(_text),
    };

    /// <summary>Takes the name of a value, which reads well in a table, and its number, which other programs write.</summary>
    public T ToEnum<T>() where T : struct, Enum => _text.IsEmpty ? default : EnumText.Parse<T>(_text);
}
