using System.Globalization;
using System.Text.Json;
using ExcelAsset;
using Vay.Net;

namespace Tempolane.StandIn;

/// <summary>The server's own copy of the tables in the assets folder. Each is read on first use.</summary>
public sealed class Tables(string assetFolder)
{
    private static readonly string[] Folders = ["tables", "texts"];

    private readonly Dictionary<Type, object> _loaded = [];
    private readonly Dictionary<string, (long Version, string Csv)> _published = [];

    /// <summary>The version of the whole set. Requests that name another one are refused until the game has updated.</summary>
    public long Version { get; private set; } = 1;

    /// <summary>A table that the game has too, as in <c>Get&lt;CardInfoMaster&gt;().Records</c>.</summary>
    public T Get<T>() where T : IMaster, new() => Cached(() =>
    {
        var master = new T();
        master.OverwriteWithJsonString(0, ToJson(master), VayServerEndpoint.Real);
        return master;
    });

    /// <summary>The rows of a table that only a server reads; empty if there is no such file.</summary>
    public IReadOnlyList<TRow> Rows<TRow>(string tableName) where TRow : VayTableRecordBase, new() => Cached(() => ReadRows(tableName).ConvertAll(cells =>
    {
        var row = new TRow();
        foreach (var (column, text) in cells.Where(cell => cell.Value != ""))
        {
            var field = typeof(TRow).GetField(column) ?? throw new InvalidDataException($"{tableName} has the unknown column {column}");
            field.SetValue(row, field.FieldType switch
            {
                { IsEnum: true } type => Enum.Parse(type, text),
                var type when type == typeof(bool) => new Cell(text).ToBool(),
                var type => Convert.ChangeType(text, type, CultureInfo.InvariantCulture),
            });
        }

        return row;
    }));

    /// <summary>A value of the table of common integers.</summary>
    public int Int(string id) => Get<CommonIntInfoMaster>().GetValue(id);

    /// <summary>Whether a period of the date table includes a time in Unix seconds.</summary>
    public bool IsOpen(int datetimeInfoId, long time) =>
        Get<DatetimeInfoMaster>().Records.TryGetValue(datetimeInfoId, out var period) && period.StartDt.ToUnixTimeSeconds() <= time && time < period.EndDt.ToUnixTimeSeconds();

    /// <summary>The current CSV text of a table; empty if there is no such file.</summary>
    public string Csv(string tableName)
    {
        if (_published.TryGetValue(tableName, out var table))
        {
            return table.Csv;
        }

        var path = Folders.Select(folder => Path.Combine(assetFolder, folder, tableName + ".csv")).FirstOrDefault(File.Exists);
        return path == null ? "" : File.ReadAllText(path);
    }

    /// <summary>
    /// Games keep tables under their versions, also from one run of this server to the next. So what is published in this run gets a
    /// higher version than before if anything has changed since, and the same one if not.
    /// </summary>
    /// <param name="changedAt">Unix seconds. Changes to the files count by themselves.</param>
    public void BeginVersions(long changedAt) => Version = Folders.SelectMany(folder => Directory.EnumerateFiles(Path.Combine(assetFolder, folder)))
        .Select(file => new DateTimeOffset(File.GetLastWriteTimeUtc(file)).ToUnixTimeSeconds()).Append(changedAt).Append(Version).Max();

    /// <summary>Replaces a table here and, through the master data update, in every game.</summary>
    public void Publish(string tableName, string csv)
    {
        _published[tableName] = (++Version, csv);
        _loaded.Clear();
    }

    /// <summary>0 for a table as it ships.</summary>
    internal long VersionOf(string tableName) => _published.GetValueOrDefault(tableName).Version;

    /// <summary>The table as the master data update sends it.</summary>
    internal string ToJson(IMaster master) => JsonSerializer.Serialize(new Dictionary<string, object> { [master.ListName] = ReadRows(master.TableEAName) });

    private T Cached<T>(Func<T> load) where T : notnull => (T)(_loaded.TryGetValue(typeof(T), out var table) ? table : _loaded[typeof(T)] = load());

    private List<Dictionary<string, string>> ReadRows(string tableName)
    {
        var lines = new List<List<string>>();
        var reader = new CsvReader(Csv(tableName));
        while (reader.NextLine())
        {
            lines.Add([]);
            while (reader.NextCell(out var cell))
            {
                lines[^1].Add(cell.ToString());
            }
        }

        return [.. lines.Skip(1).Select(cells => lines[0].Zip(cells).ToDictionary())
            .Where(row => !row.TryGetValue(nameof(VayTableRecordBase.deployKeys), out var environments) || environments.Split('/').Contains("R"))];
    }
}
