/*
 * Turns the rows of a table into dictionaries nested four deep, so that a record is found by its
 * keys in order. TranslateFromTable takes the rows that Deployed lets through, and Translate from
 * the base class makes a record of each one that is kept.
 */
using ExcelAsset;
using Vay.Net;

namespace Vay;

/// <summary>A table with one record for four keys. Of rows with equal keys the first one counts.</summary>
public abstract class Master_Dic_Dic_Dic_Dic<TRecord, TTable, TRow, TKey1, TKey2, TKey3, TKey4> : MasterBase<TRecord, TTable, TRow>
    where TRecord : MasterRecordBase<TRow>, new()
    where TTable : VayTableEABase<TRow>, new()
    where TRow : VayTableRecordBase, ITableRecord_CompositePrimaryKey4<TKey1, TKey2, TKey3, TKey4>, new()
    where TKey1 : notnull
    where TKey2 : notnull
    where TKey3 : notnull
    where TKey4 : notnull
{
    public IReadOnlyDictionary<TKey1, IReadOnlyDictionary<TKey2, IReadOnlyDictionary<TKey3, IReadOnlyDictionary<TKey4, TRecord>>>> Records { get; private set; } = new Dictionary<TKey1, IReadOnlyDictionary<TKey2, IReadOnlyDictionary<TKey3, IReadOnlyDictionary<TKey4, TRecord>>>>();

    protected override void TranslateFromTable(TTable table, VayServerEndpoint endpoint, bool checkEndpoint)
    {
        var records = new Dictionary<TKey1, IReadOnlyDictionary<TKey2, IReadOnlyDictionary<TKey3, IReadOnlyDictionary<TKey4, TRecord>>>>();
        foreach (var row in Deployed(table, endpoint, checkEndpoint))
        {
            // Map gives the dictionary under a key and makes it on first use, so no level has to
            // be prepared.
            var inner = records.Map(row.Key1).Map(row.Key2).Map(row.Key3);
            if (!inner.ContainsKey(row.Key4))
            {
                // Of two rows with keys (1, 2, 3, 4) the second is skipped before it is
                // translated.
                inner.Add(row.Key4, Translate(row));
            }
        }

        // Assigned only when complete, so a failure halfway leaves the former records in place.
        Records = records;
    }
}
