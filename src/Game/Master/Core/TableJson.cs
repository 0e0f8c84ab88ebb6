using System.Text.Json;
using ExcelAsset;

namespace Vay;

/// <summary>Reads the update of a table: an object with the list of rows under the table's name.</summary>
internal static class TableJson
{
    /// <summary>Text that cannot be read is an <see cref="ArgumentException"/>, and the table then keeps its rows. So does one without a list.</summary>
    public static void Overwrite<TTable, TRow>(TTable table, string json)
        where TTable : VayTableEABase<TRow>
        where TRow : VayTableRecordBase, new()
    {
        try
        {
            using var document = JsonDocument.Parse(json);
            var root = document.RootElement;
            var rows = root.TryGetProperty(table.ListName, out var list) ? list.EnumerateArray().Select(Read<TRow>).ToList() : null;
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

    private static TRow Read<TRow>(JsonElement columns)
        where TRow : VayTableRecordBase, new()
    {
        var row = new TRow();
        foreach (var column in columns.EnumerateObject())
        {
            if (row.IndexOf(column.Name) is var index and >= 0)
            {
                row.Fill(index, new Cell(TextOf(column.Value)));
            }
        }

        return row;
    }

    private static string? TextOf(JsonElement value) => value.ValueKind switch
    {
        JsonValueKind.String => value.GetString(),
        JsonValueKind.Null => "",
        _ => value.GetRawText(),
    };
}
