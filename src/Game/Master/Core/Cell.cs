using System.Globalization;
using Tempolane.Engine;

namespace Vay;

/// <summary>
/// One value of a table on its way from text into a row. An empty cell is 0, false or the empty text. What does not fit is a
/// <see cref="FormatException"/> that says why.
/// </summary>
internal readonly ref struct Cell(ReadOnlySpan<char> text)
{
    private readonly ReadOnlySpan<char> _text = text;

    public string ToText() => _text.IsEmpty ? "" : _text.ToString();

    public int ToInt() => _text.IsEmpty ? 0 : int.TryParse(_text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var value) ? value : throw IsNo("whole number");

    public long ToLong() => _text.IsEmpty ? 0 : long.TryParse(_text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var value) ? value : throw IsNo("whole number");

    public double ToDouble() => _text.IsEmpty ? 0 : double.TryParse(_text, NumberStyles.Float, CultureInfo.InvariantCulture, out var value) ? value : throw IsNo("number");

    /// <summary>Spreadsheets write TRUE, people write 1.</summary>
    public bool ToBool() => _text switch
    {
        "" or "0" => false,
        "1" => true,
        _ => bool.TryParse(_text, out var value) ? value : throw IsNo("true or false"),
    };

    /// <summary>Takes the name of a value, which reads well in a table, and its number, which other programs write.</summary>
    public T ToEnum<T>() where T : struct, Enum => _text.IsEmpty ? default : EnumText.TryParse<T>(_text, out var value, ignoreCase: true) ? value : throw IsNoneOf(typeof(T));

    /// <summary>For columns whose type is known only at run time.</summary>
    public object To(Type type) => type switch
    {
        _ when type == typeof(string) => ToText(),
        _ when type == typeof(int) => ToInt(),
        _ when type == typeof(long) => ToLong(),
        _ when type == typeof(double) => ToDouble(),
        _ when type == typeof(bool) => ToBool(),
        _ when _text.IsEmpty => Activator.CreateInstance(type)!,
        _ => Enum.TryParse(type, _text, ignoreCase: true, out var value) ? value : throw IsNoneOf(type),
    };

    private FormatException IsNo(string what) => new($"\"{_text}\" is no {what}");

    /// <summary>Of a long list only those are told that begin most alike.</summary>
    private FormatException IsNoneOf(Type kind)
    {
        const int mostNames = 12;
        var (text, names) = (_text.ToString(), Enum.GetNames(kind));
        return new($"\"{text}\" is none of " + (names.Length <= mostNames ? string.Join(", ", names)
            : $"{names.Length} names such as {string.Join(", ", names.OrderByDescending(name => name.AsSpan().CommonPrefixLength(text)).Take(mostNames / 2))}"));
    }
}
