using System.Globalization;
using System.Text.Json;

namespace Vay;

/// <summary>
/// Reads documents by paths such as "profileInfo.favoInfo", whoever wrote them. Numbers may be quoted, and what is
/// missing reads as nothing.
/// </summary>
public static class DocumentReading
{
    /// <summary>The value at a path, or an undefined one.</summary>
    public static JsonElement At(this JsonElement element, string path)
    {
        foreach (var name in path.Split('.'))
        {
            if (element.ValueKind != JsonValueKind.Object || !element.TryGetProperty(name, out element))
            {
                return default;
            }
        }

        return element;
    }

    public static bool Has(this JsonElement element, string path) => element.At(path).ValueKind is not (JsonValueKind.Undefined or JsonValueKind.Null);

    /// <summary>The items of a list; none where there is no list.</summary>
    public static IEnumerable<JsonElement> Items(this JsonElement element, string path)
        => element.At(path) is { ValueKind: JsonValueKind.Array } list ? list.EnumerateArray() : [];

    public static IEnumerable<int> Ints(this JsonElement element, string path) => element.Items(path).Select(item => (int)ToLong(item));

    public static string Text(this JsonElement element, string path, string missing = "") => element.At(path) switch
    {
        { ValueKind: JsonValueKind.String } text => text.GetString()!,
        { ValueKind: JsonValueKind.Number } number => number.GetRawText(),
        _ => missing,
    };

    public static int Int(this JsonElement element, string path, int missing = 0) => (int)element.Long(path, missing);

    public static long Long(this JsonElement element, string path, long missing = 0) => element.Has(path) ? ToLong(element.At(path)) : missing;

    public static bool Bool(this JsonElement element, string path) => element.At(path).ValueKind == JsonValueKind.True;

    private static long ToLong(JsonElement value)
    {
        var text = value.ValueKind == JsonValueKind.String ? value.GetString() : value.GetRawText();
        return long.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var number) ? number : 0;
    }
}
