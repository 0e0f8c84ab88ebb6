using ExcelAsset;
using Tempolane.Engine;

namespace Vay;

/// <summary>Puts the cells of a table into its rows, alike for a file and for an update, and tells the log what does not fit.</summary>
/// <param name="text">All of the table: one date tells how the others are meant.</param>
/// <param name="tell">Gives the words for a row, a column and what is wrong there.</param>
internal sealed class TableFiller(string text, Func<int, string, string, string> tell)
{
    private readonly TableDates _dates = new(text);

    /// <summary>False for a cell for whose sake the game does without the row.</summary>
    public bool TryFill(VayTableRecordBase row, int number, string column, int index, ReadOnlySpan<char> cell)
    {
        if (row.TryFill(index, row.IsDate(index) ? ReadDate(cell.ToString(), number, column) : cell, out var slip))
        {
            return true;
        }

        Log.Error(tell(number, column, $"{slip}, so the game does without this row"));
        return false;
    }

    /// <summary>What has no date that can be read is there without a limit: better too long than gone.</summary>
    private string ReadDate(string cell, int number, string column)
    {
        if (_dates.Read(cell) is { } date)
        {
            return date;
        }

        Log.Error(tell(number, column, $"\"{cell}\" is no date, or could be two; write it like 2026-12-24 18:00:00. Until then there is no limit"));
        return column.Contains("End", StringComparison.OrdinalIgnoreCase) ? "3000-01-01" : "";
    }
}
