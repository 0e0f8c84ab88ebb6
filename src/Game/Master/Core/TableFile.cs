using System.Collections.Concurrent;
using ExcelAsset;
using Tempolane.Engine;

namespace Vay;

/// <summary>
/// Reads a table that ships with the game: one CSV file with the names of the columns in its first line. The order of
/// the columns does not matter, and one that is left out is empty in every row.
/// </summary>
internal static class TableFile
{
    /// <summary>The tables that could not be had since the last loading began: the player is told of them.</summary>
    public static ConcurrentQueue<string> Missing { get; } = new();

    public static string FileName(string address) => address + ".csv";

    /// <summary>Null for a table that is missing or cannot be read; the log then names it. A bad row is left out and named as well.</summary>
    public static TTable? Read<TTable, TRow>(string address)
        where TTable : VayTableEABase<TRow>, new()
        where TRow : VayTableRecordBase, new()
    {
        if (Assets.FindFile(FileName(address)) is not { } path)
        {
            Log.Error($"The table {address} is missing");
            Missing.Enqueue(address);
            return null;
        }

        try
        {
            var table = new TTable();
            table.Replace(Parse<TRow>(address, File.ReadAllText(path)));
            return table;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException or FormatException)
        {
            Log.Error($"The table {address} cannot be read: {failure.Message}");
            Missing.Enqueue(address);
            return null;
        }
    }

    internal static List<TRow> Parse<TRow>(string address, string text)
        where TRow : VayTableRecordBase, new()
    {
        var reader = new CsvReader(text);
        var columns = ReadHeader(new TRow(), address, ref reader);
        var filler = new TableFiller(text, (line, column, what) => TableFault.Of(address, line, column, what));
        var isDeployedEverywhere = IsDeployedEverywhere(columns);
        var rows = new List<TRow>();
        while (reader.NextLine())
        {
            var row = new TRow();
            if (isDeployedEverywhere)
            {
                row.deployKeys = VayTableRecordBase.Everywhere;
            }

            if (Fill(row, address, columns, filler, ref reader))
            {
                rows.Add(row);
            }
        }

        RequireKeys(new TRow(), rows.Select(static row => row.Keys));
        return rows;
    }

    /// <summary>Without the column of its first key a table would be a single row.</summary>
    internal static void RequireKeys(VayTableRecordBase empty, IEnumerable<object[]> keys)
    {
        var none = empty.Keys[0];
        if (keys.All(row => Equals(row[0], none)) && keys.Skip(1).Any())
        {
            throw new FormatException("no column holds the keys of its rows");
        }
    }

    private static bool IsDeployedEverywhere(List<Column> columns) => !columns.Exists(column => column.Name == nameof(VayTableRecordBase.deployKeys));

    private static List<Column> ReadHeader(VayTableRecordBase row, string address, ref CsvReader reader)
    {
        if (!reader.NextLine())
        {
            throw new FormatException("it is empty");
        }

        var columns = new List<Column>();
        while (reader.NextCell(out var cell))
        {
            var name = cell.Trim().ToString();
            columns.Add(new(name, row.IndexOf(name)));
        }

        // Spreadsheets keep empty columns behind the last one.
        var count = columns.FindLastIndex(static column => column.Name.Length > 0) + 1;
        columns.RemoveRange(count, columns.Count - count);
        if (columns.TrueForAll(static column => column.Index < 0))
        {
            throw new FormatException(columns is [{ Name: var all }] && all.AsSpan().ContainsAny(';', '\t')
                ? "commas must separate its cells, and points the decimals of its numbers"
                : "the first line must name its columns");
        }

        foreach (var twice in columns.Where(static column => column.Index >= 0).GroupBy(static column => column.Index).Where(static alike => alike.Count() > 1))
        {
            Log.Error(TableFault.Of(address, reader.Line, twice.First().Name, "two columns have this name, and only the last one counts"));
        }

        foreach (var unknown in columns.Where(static column => column.Index < 0))
        {
            Log.Warning(TableFault.Of(address, reader.Line, unknown.Name, "the game knows no such column"));
        }

        return columns;
    }

    /// <summary>False for a row that cannot be used, and for the empty rows that spreadsheets leave behind the others.</summary>
    private static bool Fill(VayTableRecordBase row, string address, List<Column> columns, TableFiller filler, ref CsvReader reader)
    {
        var line = reader.Line;
        var (isGood, isEmpty) = (true, true);
        var i = 0;
        for (; reader.NextCell(out var text); i++)
        {
            isEmpty &= text.IsEmpty;
            if (reader.HasLooseQuotes)
            {
                Log.Error(TableFault.Of(address, line, columns[Math.Min(i, columns.Count - 1)].Name, $"the quotes of {text} do not fit together; inside a text they are written twice"));
            }

            if (i >= columns.Count && !text.IsEmpty)
            {
                Log.Error(TableFault.Of(address, line, columns[^1].Name, $"\"{text}\" and what follows stand behind the last column; a text with a comma needs quotes"));
                return isGood;
            }

            if (i < columns.Count && isGood)
            {
                isGood = filler.TryFill(row, line, columns[i].Name, columns[i].Index, text);
            }
        }

        if (i < columns.Count && !isEmpty)
        {
            Log.Error(TableFault.Of(address, line, columns[i].Name, $"the row ends before this column: it has {i} cells in place of {columns.Count}"));
        }

        return isGood && !isEmpty;
    }

    private readonly record struct Column(string Name, int Index);
}
