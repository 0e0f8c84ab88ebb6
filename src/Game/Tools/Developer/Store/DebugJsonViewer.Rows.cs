/*
 * Walks a JSON value recursively and appends rich text to _rows, which ShowRows later cuts into
 * pages and empties. The members of an object go through RenderMember, which picks a form by kind:
 * a nested object in brackets, an array as a button or as its expanded elements, anything else as
 * heading and text. The flags carry the layout down: isInline drops the line breaks between
 * members, and isInObject the one that ends an inline object.
 */
using System.Globalization;
using System.Text.Json;
using Tempolane.Engine;

namespace Vay;

// Turns JSON into rows of rich text.
public sealed partial class DebugJsonViewer
{
    /// <summary>A whole number under a label that names a time of day is shown as a date.</summary>
    public static string TranslateDateTime(string value, string label) =>
        !long.TryParse(value, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? value
        : label.Contains("時刻", StringComparison.Ordinal) ? ServerDateTime.ToLocalDateTimeStringDayMonthYearHourMinute(number)
        : number.ToString(CultureInfo.InvariantCulture);

    /// <summary>
    /// JsonElement.ToString gives an empty string for null, which would look the same as an empty
    /// value.
    /// </summary>
    private static string TextOf(JsonElement value) => value.ValueKind == JsonValueKind.Null ? "null" : value.ToString();

    private void Render(JsonElement token, bool isInline, bool isInObject, bool expandsArrays)
    {
        var rowEnd = isInline ? "" : "\n";
        if (token.ValueKind == JsonValueKind.Array)
        {
            foreach (var (index, element) in token.EnumerateArray().Index())
            {
                _rows.Append(CultureInfo.InvariantCulture, $"array index {index + 1} {rowEnd}");
                Render(element, isInline, isInObject, expandsArrays);
            }
        }
        else if (token.ValueKind == JsonValueKind.Object)
        {
            foreach (var member in token.EnumerateObject())
            {
                RenderMember(member.Name, member.Value, rowEnd, expandsArrays);
            }

            // Ends the row of an array's element; a nested object gets its break after the closing
            // bracket instead.
            _rows.Append(isInline && !isInObject ? "\n" : "");
        }
        else
        {
            _rows.Append("value = ").Append(RichText.Literal(TextOf(token))).Append(" / ");
        }
    }

    private void RenderMember(string key, JsonElement value, string rowEnd, bool expandsArrays)
    {
        var label = _translate.GetValueOrDefault(key);
        var heading = $"<color=cyan>{label ?? RichText.Literal(key)}</color>";
        switch (value.ValueKind)
        {
            case JsonValueKind.Object:
                _rows.Append(heading).Append("[ ");
                Render(value, isInline: true, isInObject: true, expandsArrays);
                _rows.Append(" ]\n");
                break;
            case JsonValueKind.Array when expandsArrays:
                RenderElements(value);
                break;
            case JsonValueKind.Array:
                AddArrayButton(key, value);
                break;
            default:
                // Masking goes by the exact key, before any formatting. Without a caption the
                // value stays as it is; with one, a whole number is parsed and may become a date.
                var text = key is "token" or "deviceId" ? "********" : label == null ? TextOf(value) : TranslateDateTime(TextOf(value), label);
                // Breaks inside a value become blanks, because ShowRows counts rows by splitting
                // at the line breaks.
                _rows.Append(heading).Append(" : ").Append(RichText.Literal(text.ReplaceLineEndings(" "))).Append(' ').Append(rowEnd);
                break;
        }
    }

    private void RenderElements(JsonElement array)
    {
        foreach (var element in array.EnumerateArray())
        {
            // A flat object takes one row. Plain elements share a row: [1, 2] gives value = 1 /
            // value = 2 / and no break.
            Render(element, isInline: true, isInObject: false, expandsArrays: true);
        }
    }
}
