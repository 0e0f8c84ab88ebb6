/*
 * Keeps a table as maps nested three deep, for rows that take three keys to tell apart.
 * TranslateFromTable goes down two levels with Map, which makes what is missing, and stores the
 * record under the third key. Readers must expect a missing key on each level.
 */
using ExcelAsset;
using Vay.Net;

namespace Vay;

/// <summary>A table with one record for three keys. Of rows with equal keys the first one counts.</summary>
public abstract class Master_Dic_Dic_Dic<TRecord, TTable, TRow, TKey1, TKey2, TKey3> : MasterBase<TRecord, TTable, TRow>
    where TRecord : MasterRecordBase<TRow>, new()
    where TTable : VayTableEABase<TRow>, new()
    where TRow : VayTableRecordBase, ITableRecord_CompositePrimaryKey3<TKey1, TKey2, TKey3>, new()
    where TKey1 : notnull
    where TKey2 : notnull
    where TKey3 : notnull
{
    public IReadOnlyDictionary<TKey1, IReadOnlyDictionary<TKey2, IReadOnlyDictionary<TKey3, TRecord>>> Records { get; private set; } = new Dictionary<TKey1, IReadOnlyDictionary<TKey2, IReadOnlyDictionary<TKey3, TRecord>>>();

    protected override void TranslateFromTable(TTable table, VayServerEndpoint endpoint, bool checkEndpoint)
    {
        var records = new Dictionary<TKey1, IReadOnlyDictionary<TKey2, IReadOnlyDictionary<TKey3, TRecord>>>();
        foreach (var row in Deployed(table, endpoint, checkEndpoint))
        {
            // Map casts what it finds back to Dictionary, so the inner levels must be made by Map
            // itself and not be another kind of read-only map.
            var inner = records.Map(row.Key1).Map(row.Key2);
            if (!inner.ContainsKey(row.Key3))
            {
                inner.Add(row.Key3, Translate(row));
            }
        }

        // Until this line readers still see the former maps, whole and unchanged.
        Records = records;
    }
}
