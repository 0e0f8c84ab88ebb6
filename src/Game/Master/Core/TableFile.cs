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
    private const string Ending = ".csv";

    /// <summary>The tables that could not be had since the last loading began: the player is told of them.</summary>
    public static ConcurrentQueue<string> Missing { get; } = new();

    /// <summary>Null for a table that is missing or cannot be read; the log then names it. A bad row is left out and named as well.</summary>
    public static TTable? Read<TTable, TRow>(string address)
        where TTable : VayTableEABase<TRow>, new()
        where TRow : VayTableRecordBase, new()
    {
        if (Assets.FindFile(address + Ending) is not { } path)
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
        var isDeployedEverywhere = IsDeployedEverywhere(columns);
        var rows = new List<TRow>();
        while (reader.NextLine())
        {
            var row = new TRow();
            if (isDeployedEverywhere)
            {
                row.deployKeys = VayTableRecordBase.Everywhere;
            }

            if (Fill(row, address, columns, ref reader))
            {
                rows.Add(row);
            }
        }

        return rows;
    }

    private static bool IsDeployedEverywhere(List<(string Name, int Index)> columns) => !columns.Exists(column => column.Name == nameof(VayTableRecordBase.deployKeys));

    private static List<(string Name, int Index)> ReadHeader(VayTableRecordBase row, string address, ref CsvReader reader)
    {
        if (!reader.NextLine())
        {
            throw new FormatException("it is empty");
        }

        var columns = new List<(string Name, int Index)>();
        while (reader.NextCell(out var cell))
        {
            var name = cell.ToString();
            var index = row.IndexOf(name);
            if (index < 0)
            {
                Log.Warning($"The table {address} has no use for its column \"{name}\"");
            }

            columns.Add((name, index));
        }

        return columns;
    }

    private static bool Fill(VayTableRecordBase row, string address, List<(string Name, int Index)> columns, ref CsvReader reader)
    {
        var line = reader.Line;
        var isGood = true;
        for (var i = 0; reader.NextCell(out var text); i++)
        {
            if (i >= columns.Count && !text.IsEmpty)
            {
                Log.Error($"The table {address} has more cells than columns in line {line}, from \"{text}\" on: a text with a comma stands in quotes");
                return isGood;
            }

            if (i >= columns.Count || !isGood)
            {
                continue;
            }

            try
            {
                row.Fill(columns[i].Index, new Cell(text));
            }
            catch (Exception failure) when (failure is FormatException or ArgumentException or OverflowException)
            {
                Log.Error($"The table {address} does without line {line}: \"{text}\" is nothing for {columns[i].Name}");
                isGood = false;
            }
        }

        return isGood;
    }
}
