using System.Text.Json;
using ExcelAsset;
using Tempolane.Engine;
using Vay.Net;

namespace Tempolane.StandIn;

/// <summary>The server's own copy of the tables in the assets folder. Each is read on first use.</summary>
public sealed class Tables(string assetFolder)
{
    private static readonly string[] Folders = ["tables", "texts"];

    /// <summary>The tables that the game has too, by name.</summary>
    internal static readonly Dictionary<string, IMaster> OfTheGame = typeof(IMaster).Assembly.GetTypes()
        .Where(type => type.IsAssignableTo(typeof(IMaster)) && !type.IsAbstract)
        .Select(type => (IMaster)Activator.CreateInstance(type)!)
        .DistinctBy(master => master.TableEAName)
        .ToDictionary(master => master.TableEAName);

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

    /// <summary>The rows of a table that only a server reads; empty if there is no such file, or none that can be read.</summary>
    public IReadOnlyList<TRow> Rows<TRow>(string tableName) where TRow : VayTableRecordBase, new() => Cached<List<TRow>>(() =>
    {
        try
        {
            return Csv(tableName) is { Length: > 0 } csv ? TableFile.Parse<TRow>(tableName, csv) : [];
        }
        catch (FormatException failure)
        {
            Log.Error($"The table {tableName} cannot be read: {failure.Message}");
            return [];
        }
    });

    /// <summary>Whether there is such a thing to give and to have. For a song the count is the vocal, for a costume the costume id.</summary>
    public bool Has(ComIdType type, int id, int count = 0) => type switch
    {
        ComIdType.Card => Get<CardInfoMaster>().Records.TryGetValue(id, out var card) && Get<CardRarityMaster>().Records.ContainsKey(card.CardRarityId)
            && Get<CardParameterSetMaster>().Records.ContainsKey(card.CardParameterSetId),
        ComIdType.Item => Get<ItemInfoMaster>().Records.ContainsKey(id),
        ComIdType.Song => Get<SongInfoMaster>().Records.ContainsKey(id) && Get<SongStageMaster>().Records.ContainsKey(id) && Get<SongSoundMaster>().GetRecord(id, count) != null,
        ComIdType.AvatarParts => Get<AvPartsInfoMaster>().Records.ContainsKey(id),
        ComIdType.ProfLabel => Get<ProfileLabelInfoMaster>().Records.ContainsKey(id),
        ComIdType.HeroCostume => Get<CostumeInfoMaster>().GetCostumeInfo(id, count) != null,
        ComIdType.Story => Get<StoryInfoMaster>().Records.ContainsKey(id),
        _ => true,
    };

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

    /// <summary>The same for whoever changes it, without the rows that the game cannot use: the game names them when it starts.</summary>
    public CsvTable Read(string tableName)
    {
        var table = CsvTable.Parse(Csv(tableName));
        if (OfTheGame.TryGetValue(tableName, out var master))
        {
            var isReadable = table.Columns.Any(column => master.CreateRow().IndexOf(column) >= 0);
            table.Rows.RemoveAll(cells => master.CreateRow() is var row && !(isReadable && cells.All(cell => row.TryFill(row.IndexOf(cell.Key), cell.Value, out _))));
        }

        return table;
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
    internal string ToJson(IMaster master) => JsonSerializer.Serialize(new Dictionary<string, object> { [master.ListName] = Read(master.TableEAName).Rows.Where(IsDeployed) });

    /// <summary>What is made from the tables, until one of them changes.</summary>
    internal T Cached<T>(Func<T> load) where T : notnull => (T)(_loaded.TryGetValue(typeof(T), out var table) ? table : _loaded[typeof(T)] = load());

    private static bool IsDeployed(Dictionary<string, string> row) => !row.TryGetValue(nameof(VayTableRecordBase.deployKeys), out var environments) || environments.Split('/').Contains("R");
}
