/*
 * Groups the rows of a table under their first key, each group a list in table order. The second
 * key is not looked at, so rows that agree in both keys all stay.
 */
using ExcelAsset;
using Vay.Net;

namespace Vay;

/// <summary>A table with a list of records a key.</summary>
public abstract class Master_Dic_List<TRecord, TTable, TRow, TKey1, TKey2> : MasterBase<TRecord, TTable, TRow>
    where TRecord : MasterRecordBase<TRow>, new()
    where TTable : VayTableEABase<TRow>, new()
    where TRow : VayTableRecordBase, ITableRecord_CompositePrimaryKey2<TKey1, TKey2>, new()
    where TKey1 : notnull
    where TKey2 : notnull
{
    public IReadOnlyDictionary<TKey1, IReadOnlyList<TRecord>> Records { get; private set; } = new Dictionary<TKey1, IReadOnlyList<TRecord>>();

    protected override void TranslateFromTable(TTable table, VayServerEndpoint endpoint, bool checkEndpoint)
    {
        var records = new Dictionary<TKey1, IReadOnlyList<TRecord>>();
        foreach (var row in Deployed(table, endpoint, checkEndpoint))
        {
            // A key without rows has no entry at all, so readers must allow for a missing key as
            // well.
            records.List(row.Key1).Add(Translate(row));
        }

        Records = records;
    }
}
