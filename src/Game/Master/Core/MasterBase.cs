using ExcelAsset;
using R3;
using Vay.Net;

namespace Vay;

/// <summary>
/// One read-only table at run time. Rows are turned into records, kept by their keys in the shape that the derived
/// container gives them. A new set of records replaces the old one as a whole, so whoever holds a record or a
/// container keeps a snapshot that does not change.
/// </summary>
public abstract class MasterBase<TRecord, TTable, TRow> : IMaster
    where TRecord : MasterRecordBase<TRow>, new()
    where TTable : VayTableEABase<TRow>, new()
    where TRow : VayTableRecordBase, new()
{
    /// <summary>Every update is read into this one table: an update without rows repeats those of the last one.</summary>
    private TTable tableEAInstanceForJsonOverwrite = new();

    public abstract string TableEAName { get; }

    public string ListName => tableEAInstanceForJsonOverwrite.ListName;

    public long CurrentVersion { get; private set; }

    public VayTableRecordBase CreateRow() => new TRow();

    public void Init() => tableEAInstanceForJsonOverwrite = new TTable();

    /// <summary>Reads the table that ships with the game, on a worker thread. It always ends: a table that cannot be read stays as it was.</summary>
    public virtual Observable<Unit> LoadAssetAsync(VayServerEndpoint endpoint) => TableLoading.Start(this, endpoint);

    public virtual void OverwriteWithJsonString(long version, string json, VayServerEndpoint endpoint)
    {
        CurrentVersion = version;
        TableJson.Overwrite<TTable, TRow>(tableEAInstanceForJsonOverwrite, json);
        TranslateFromTable(tableEAInstanceForJsonOverwrite, endpoint, checkEndpoint: false);
    }

    public void Load(VayServerEndpoint endpoint)
    {
        if (TableFile.Read<TTable, TRow>(TableEAName) is not { } table)
        {
            return;
        }

        TranslateFromTable(table, endpoint, checkEndpoint: true);
        CurrentVersion = 0;
    }

    protected abstract void TranslateFromTable(TTable table, VayServerEndpoint endpoint, bool checkEndpoint);

    private protected static IReadOnlyList<TRow> Deployed(TTable table, VayServerEndpoint endpoint, bool checkEndpoint)
    {
        var rows = table.Records;
        if (!checkEndpoint)
        {
            return rows;
        }

        var deployed = new List<TRow>(rows.Count);
        for (var i = 0; i < rows.Count; i++)
        {
            if (rows[i].MatchesEndpoint(endpoint))
            {
                deployed.Add(rows[i]);
            }
        }

        return deployed;
    }

    private protected static TRecord Translate(TRow row)
    {
        var record = new TRecord();
        record.Setup(row);
        return record;
    }
}
