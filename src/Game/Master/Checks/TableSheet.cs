using ExcelAsset;
using Tempolane.Engine;

namespace Vay;

/// <summary>A table as it stands in its file: every cell as text, and the line of every row.</summary>
internal sealed class TableSheet
{
    private readonly List<Row> _rows = [];
    private readonly HashSet<object> _keys = [];

    /// <summary>Stays empty: it knows the columns. None for a table that only a server reads.</summary>
    private readonly VayTableRecordBase? _row;

    private TableSheet(string name, VayTableRecordBase? row) => (Name, _row) = (name, row);

    public string Name { get; }

    /// <summary>None for a table that is missing or damaged.</summary>
    public string[] Columns { get; private set; } = [];

    public IReadOnlyList<Row> Rows => _rows;

    /// <summary>Without rows for a table that is missing or damaged, and without those rows that the game cannot use: loading them has named them.</summary>
    public static TableSheet Read(IMaster master) => Read(master.TableEAName, master.CreateRow);

    /// <summary>A table that only a server reads: its rows have no keys here.</summary>
    public static TableSheet ReadForServer(string name) => Read(name, static () => null);

    private static TableSheet Read(string name, Func<VayTableRecordBase?> createRow)
    {
        var sheet = new TableSheet(name, createRow());
        if (Assets.FindFile(TableFile.FileName(sheet.Name)) is { } path)
        {
            try
            {
                sheet.Fill(createRow, new CsvReader(File.ReadAllText(path)));
            }
            catch (Exception failure) when (failure is IOException or UnauthorizedAccessException or FormatException)
            {
                sheet.Columns = [];
                sheet._rows.Clear();
            }
        }

        return sheet;
    }

    /// <summary>Whether a row has this value in its first key column.</summary>
    public bool Has(object key) => _keys.Contains(key);

    /// <summary>Whether the table can have this column, also where the file leaves it out.</summary>
    public bool CanHave(string column) => _row?.IndexOf(column) >= 0;

    /// <summary>The cell of a column, or the empty text without such a column.</summary>
    public string Cell(Row row, string column) => Array.IndexOf(Columns, column) is >= 0 and var index ? row.Cells[index] : "";

    private void Fill(Func<VayTableRecordBase?> createRow, CsvReader reader)
    {
        reader.NextLine();
        Columns = [.. reader.RestOfLine().Select(static name => name.Trim())];
        int[] places = [.. Columns.Select(column => _row?.IndexOf(column) ?? 0)];
        if (Array.TrueForAll(places, static place => place < 0))
        {
            throw new FormatException("the first line must name its columns");
        }

        while (reader.NextLine())
        {
            var line = reader.Line;
            var cells = reader.RestOfLine();
            if (cells.TrueForAll(static cell => cell.Length == 0))
            {
                continue;
            }

            cells.AddRange(Enumerable.Repeat("", Math.Max(0, Columns.Length - cells.Count)));
            if (createRow() is not { } row)
            {
                _rows.Add(new(line, cells, []));
            }
            else if (KeysOf(row, places, cells) is { } keys)
            {
                _rows.Add(new(line, cells, keys));
                _keys.Add(keys[0]);
            }
        }

        if (_row != null)
        {
            TableFile.RequireKeys(_row, _rows.Select(static row => row.Keys));
        }
    }

    private static object[]? KeysOf(VayTableRecordBase row, int[] places, List<string> cells)
    {
        for (var i = 0; i < places.Length; i++)
        {
            if (!row.TryFill(places[i], cells[i], out _))
            {
                return null;
            }
        }

        return row.Keys;
    }

    public sealed record Row(int Line, IReadOnlyList<string> Cells, object[] Keys);
}
