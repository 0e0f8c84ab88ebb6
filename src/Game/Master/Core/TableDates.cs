using System.Globalization;
using System.Text.RegularExpressions;
using Vay.Utils;

namespace Vay;

/// <summary>
/// Reads the dates of one table, also as spreadsheets rewrite them: in the order of days, months and years that is usual where the
/// spreadsheet runs. A spreadsheet writes all dates of a file alike, so one with a day above 12 tells how the others are meant.
/// </summary>
internal sealed partial class TableDates(string table)
{
    private bool? _isDayFirst;
    private bool _hasLooked;

    /// <summary>The date in the tables' own form, or null for text that is none or could be two.</summary>
    public string? Read(string text)
    {
        if (text.Length == 0 || TimeUtils.IsValid(TimeUtils.ParseToDateTime(text, 0)))
        {
            return text;
        }

        if (Written().Match(text) is not { Success: true } written)
        {
            return null;
        }

        var (first, second, third) = (written.Groups[1].Value, written.Groups[3].Value, written.Groups[4].Value);
        var (year, month, day) = first.Length == 4 ? (first, second, third)
            : third.Length != 4 ? ("", "", "")
            : written.Groups[2].Value == "." || first == second || IsDayFirst(first, second) == true ? (third, second, first)
            : IsDayFirst(first, second) == false ? (third, first, second)
            : ("", "", "");
        return DateTime.TryParse($"{year}-{month}-{day} {written.Groups[5].Value}", CultureInfo.InvariantCulture, out var date)
            ? date.ToString(TimeUtils.DateTimeFormats[0], CultureInfo.InvariantCulture)
            : null;
    }

    private static bool? Tell(string first, string second) => (int.Parse(first, CultureInfo.InvariantCulture) > 12, int.Parse(second, CultureInfo.InvariantCulture) > 12) switch
    {
        (true, false) => true,
        (false, true) => false,
        _ => null,
    };

    private bool? IsDayFirst(string first, string second)
    {
        if (Tell(first, second) is { } told)
        {
            return told;
        }

        if (!_hasLooked)
        {
            _hasLooked = true;
            var orders = OpenOrder().Matches(table).Select(date => Tell(date.Groups[1].Value, date.Groups[2].Value)).OfType<bool>().Distinct().ToList();
            _isDayFirst = orders.Count == 1 ? orders[0] : null;
        }

        return _isDayFirst;
    }

    [GeneratedRegex(@"^(\d{1,4})([-/.])(\d{1,2})\2(\d{1,4})(?:[ T]+(\d{1,2}:\d\d(?::\d\d)?(?: ?[AaPp][Mm])?))?$")]
    private static partial Regex Written();

    [GeneratedRegex(@"\b(\d{1,2})[-/](\d{1,2})[-/]\d{4}\b")]
    private static partial Regex OpenOrder();
}
