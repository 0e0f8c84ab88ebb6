/*
 * Keeps a table as a map from its key to one record. The base class calls TranslateFromTable both
 * for the shipped table and for updates, and Deployed picks the rows that count.
 */
using ExcelAsset;
using Vay.Net;

namespace Vay;

/// <summary>A table with one record a key. Of rows with equal keys the first one counts.</summary>
public abstract class Master_Dic<TRecord, TTable, TRow, TKey1> : MasterBase<TRecord, TTable, TRow>
    where TRecord : MasterRecordBase<TRow>, new()
    where TTable : VayTableEABase<TRow>, new()
    where TRow : VayTableRecordBase, ITableRecord_CompositePrimaryKey1<TKey1>, new()
    where TKey1 : notnull
{
    public IReadOnlyDictionary<TKey1, TRecord> Records { get; private set; } = new Dictionary<TKey1, TRecord>();

    protected override void TranslateFromTable(TTable table, VayServerEndpoint endpoint, bool checkEndpoint)
    {
        var records = new Dictionary<TKey1, TRecord>();
        foreach (var row in Deployed(table, endpoint, checkEndpoint))
        {
            // Checked before Translate, so a later row with the same key is not even converted.
            if (!records.ContainsKey(row.Key1))
            {
                records.Add(row.Key1, Translate(row));
            }
        }

        // Set only when the map is complete: if a row throws, the former records stay.
        Records = records;
    }
}
