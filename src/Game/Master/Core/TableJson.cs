using System.Text.Json;
using ExcelAsset;

namespace Vay;

/// <summary>Reads the update of a table: an object with the list of rows under the table's name.</summary>
internal static class TableJson
{
    /// <summary>
    /// Text that cannot be read is an <see cref="ArgumentException"/>, and the table then keeps its rows. So does one without a list.
    /// A row with a cell that does not fit is left out, as in a file.
    /// </summary>
    public static void Overwrite<TTable, TRow>(TTable table, string json)
        where TTable : VayTableEABase<TRow>
        where TRow : VayTableRecordBase, new()
    {
        try
        {
            using var document = JsonDocument.Parse(json);
            var root = document.RootElement;
            var filler = new TableFiller(json, (number, column, what) => $"The update of {table.ListName}, row {number}, {column}: {what}");
            var rows = root.TryGetProperty(table.ListName, out var list) ? list.EnumerateArray().Select((columns, i) => Read<TRow>(columns, i + 1, filler)).OfType<TRow>().ToList() : null;
            if (root.TryGetProperty(nameof(table.clientFlg), out var flag))
            {
                table.clientFlg = flag.GetInt32();
            }

            if (rows is not null)
            {
                table.Replace(rows);
            }
        }
        catch (Exception failure) when (failure is JsonException or FormatException or InvalidOperationException or OverflowException)
        {
            throw new ArgumentException($"The update of {table.ListName} cannot be read: {failure.Message}", failure);
        }
    }

    private static TRow? Read<TRow>(JsonElement columns, int number, TableFiller filler)
        where TRow : VayTableRecordBase, new()
    {
        var row = new TRow();
        return columns.EnumerateObject().All(column => filler.TryFill(row, number, column.Name, row.IndexOf(column.Name), TextOf(column.Value))) ? row : null;
    }

    private static string? TextOf(JsonElement value) => value.ValueKind switch
    {
        JsonValueKind.String => value.GetString(),
        JsonValueKind.Null => "",
        _ => value.GetRawText(),
    };
}
