namespace Tempolane.Engine;

/// <summary>Comma-separated text as rows of named cells, for whoever changes some of them and writes it again.</summary>
public sealed class CsvTable(params string[] columns)
{
    private static readonly System.Buffers.SearchValues<char> NeedQuotes = System.Buffers.SearchValues.Create(",\"\r\n");

    public IReadOnlyList<string> Columns => columns;

    public List<Dictionary<string, string>> Rows { get; } = [];

    /// <summary>The first line names the columns. What a row lacks is empty, and what it has too much is left out. Spreadsheets leave empty rows behind the others.</summary>
    public static CsvTable Parse(string text)
    {
        var reader = new CsvReader(text);
        reader.NextLine();
        var table = new CsvTable([.. reader.RestOfLine().Select(static name => name.Trim())]);
        while (reader.NextLine())
        {
            if (reader.RestOfLine() is var cells && cells.Exists(static cell => cell.Length > 0))
            {
                table.Add([.. cells]);
            }
        }

        return table;
    }

    /// <summary>Adds a row with these cells, in the order of the columns, and returns it.</summary>
    public Dictionary<string, string> Add(params string[] cells)
    {
        var row = new Dictionary<string, string>();
        for (var i = 0; i < columns.Length; i++)
        {
            row[columns[i]] = cells.ElementAtOrDefault(i) ?? "";
        }

        Rows.Add(row);
        return row;
    }

    public override string ToString() => string.Concat(Rows.Select(row => columns.Select(column => row[column])).Prepend(columns).Select(cells => string.Join(',', cells.Select(Quoted)) + "\n"));

    private static string Quoted(string cell) => cell.AsSpan().ContainsAny(NeedQuotes) ? $"\"{cell.Replace("\"", "\"\"")}\"" : cell;
}
