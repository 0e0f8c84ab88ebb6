/*
 * Keeps a table as a map of maps, for rows that only two keys together tell apart. Each load
 * builds new maps on both levels and then swaps the outer one in, so an update replaces the
 * records and does not merge with them.
 */
using ExcelAsset;
using Vay.Net;

namespace Vay;

/// <summary>A table with one record a pair of keys. Of rows with equal keys the first one counts.</summary>
public abstract class Master_Dic_Dic<TRecord, TTable, TRow, TKey1, TKey2> : MasterBase<TRecord, TTable, TRow>
    where TRecord : MasterRecordBase<TRow>, new()
    where TTable : VayTableEABase<TRow>, new()
    where TRow : VayTableRecordBase, ITableRecord_CompositePrimaryKey2<TKey1, TKey2>, new()
    where TKey1 : notnull
    where TKey2 : notnull
{
    public IReadOnlyDictionary<TKey1, IReadOnlyDictionary<TKey2, TRecord>> Records { get; private set; } = new Dictionary<TKey1, IReadOnlyDictionary<TKey2, TRecord>>();

    protected override void TranslateFromTable(TTable table, VayServerEndpoint endpoint, bool checkEndpoint)
    {
        var records = new Dictionary<TKey1, IReadOnlyDictionary<TKey2, TRecord>>();
        foreach (var row in Deployed(table, endpoint, checkEndpoint))
        {
            var inner = records.Map(row.Key1);
            // Rows with the keys (1, 5), (1, 6) and (1, 5) give one inner map under 1 with two
            // records; the third row is dropped.
            if (!inner.ContainsKey(row.Key2))
            {
                inner.Add(row.Key2, Translate(row));
            }
        }

        Records = records;
    }
}
