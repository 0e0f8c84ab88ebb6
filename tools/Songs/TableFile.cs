namespace Tempolane.Songs;

/// <summary>One of the game's tables without quoted cells, whose other rows stay as they are written.</summary>
public sealed class TableFile
{
    private readonly string _path;
    private readonly string[] _columns;

    public TableFile(string name)
    {
        _path = Path.Combine(Folders.Assets("tables"), name + ".csv");
        var lines = File.ReadAllLines(_path);
        _columns = lines[0].Split(',');
        Rows = lines[1..].Where(line => line.Length > 0).Select(Read).ToList();
    }

    public List<Dictionary<string, string>> Rows { get; }

    /// <summary>The first row whose first cells are these.</summary>
    public Dictionary<string, string>? Row(params string[] keys) => Rows.Find(row => IsOf(row, keys));

    /// <summary>Replaces a row of the same first cells, or adds it where the numbers in the first column say.</summary>
    public void Put(int keys, params object[] cells)
    {
        var row = Read(string.Join(',', cells));
        string[] key = [.. cells.Take(keys).Select(cell => $"{cell}")];
        var place = Rows.FindIndex(old => IsOf(old, key));
        if (place >= 0)
        {
            // Two branches that changed the same row leave both versions of it.
            Rows.RemoveAll(old => IsOf(old, key));
            Rows.Insert(place, row);
            return;
        }

        var next = Rows.FindIndex(old => int.Parse(old[_columns[0]]) > int.Parse(row[_columns[0]]));
        Rows.Insert(next < 0 ? Rows.Count : next, row);
    }

    public void Save() => File.WriteAllText(_path, string.Join('\n', Rows.Select(row => string.Join(',', _columns.Select(column => row[column]))).Prepend(string.Join(',', _columns))) + "\n");

    private bool IsOf(Dictionary<string, string> row, string[] keys) => keys.Select((key, i) => row[_columns[i]] == key).All(same => same);

    private Dictionary<string, string> Read(string line)
    {
        var cells = line.Split(',');
        return cells.Length == _columns.Length
            ? _columns.Zip(cells).ToDictionary(pair => pair.First, pair => pair.Second)
            : throw new FormatException($"{Path.GetFileName(_path)}: a row has {cells.Length} cells in place of {_columns.Length}: {line}");
    }
}
