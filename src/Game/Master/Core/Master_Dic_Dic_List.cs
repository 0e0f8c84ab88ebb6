/*
 * Groups the rows of a table under two keys and keeps every row of a group, in table order. The
 * third key belongs to the row type but is not read here, so it neither sorts the list nor removes
 * duplicates.
 */
using ExcelAsset;
using Vay.Net;

namespace Vay;

/// <summary>A table with a list of records a pair of keys.</summary>
public abstract class Master_Dic_Dic_List<TRecord, TTable, TRow, TKey1, TKey2, TKey3> : MasterBase<TRecord, TTable, TRow>
    where TRecord : MasterRecordBase<TRow>, new()
    where TTable : VayTableEABase<TRow>, new()
    where TRow : VayTableRecordBase, ITableRecord_CompositePrimaryKey3<TKey1, TKey2, TKey3>, new()
    where TKey1 : notnull
    where TKey2 : notnull
    where TKey3 : notnull
{
    public IReadOnlyDictionary<TKey1, IReadOnlyDictionary<TKey2, IReadOnlyList<TRecord>>> Records { get; private set; } = new Dictionary<TKey1, IReadOnlyDictionary<TKey2, IReadOnlyList<TRecord>>>();

    protected override void TranslateFromTable(TTable table, VayServerEndpoint endpoint, bool checkEndpoint)
    {
        var records = new Dictionary<TKey1, IReadOnlyDictionary<TKey2, IReadOnlyList<TRecord>>>();
        foreach (var row in Deployed(table, endpoint, checkEndpoint))
        {
            // Map and List make their container on first use and the record follows at once, so a
            // finished load holds no empty lists.
            records.Map(row.Key1).List(row.Key2).Add(Translate(row));
        }

        Records = records;
    }
}
