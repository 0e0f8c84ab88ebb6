using Tempolane.Engine;

namespace Tempolane.Songs;

/// <summary>One of the game's tables, for a tool that reads or changes some of its rows.</summary>
public sealed class TableFile
{
    private readonly string _path;
    private readonly CsvTable _table;

    public TableFile(string name)
    {
        _path = Path.Combine(Folders.Assets("tables"), name + ".csv");
        _table = CsvTable.Parse(File.ReadAllText(_path));
    }

    public List<Dictionary<string, string>> Rows => _table.Rows;

    /// <summary>The first row whose first cells are these.</summary>
    public Dictionary<string, string>? Row(params string[] keys) => Rows.Find(row => IsOf(row, keys));

    /// <summary>Replaces a row of the same first cells, or adds it where the numbers in the first column say.</summary>
    public void Put(int keys, params object[] cells)
    {
        string[] texts = [.. cells.Select(cell => $"{cell}")];
        var key = texts[..keys];
        var place = Rows.FindIndex(old => IsOf(old, key));

        // Two branches that changed the same row leave both versions of it.
        Rows.RemoveAll(old => IsOf(old, key));
        var number = _table.Columns[0];
        var next = place >= 0 ? place : Rows.FindIndex(old => int.Parse(old[number]) > int.Parse(texts[0]));
        var row = _table.Add(texts);
        Rows.RemoveAt(Rows.Count - 1);
        Rows.Insert(next < 0 ? Rows.Count : next, row);
    }

    public void Save() => File.WriteAllText(_path, _table.ToString());

    private bool IsOf(Dictionary<string, string> row, string[] keys) => keys.Select((key, i) => row[_table.Columns[i]] == key).All(same => same);
}
