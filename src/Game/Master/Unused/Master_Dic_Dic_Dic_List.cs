/*
 * Turns the rows of a table into lists of records, found through three nested dictionaries. The
 * rows must have a fourth key, but it plays no part in the grouping.
 */
using ExcelAsset;
using Vay.Net;

namespace Vay;

/// <summary>A table with a list of records for three keys.</summary>
public abstract class Master_Dic_Dic_Dic_List<TRecord, TTable, TRow, TKey1, TKey2, TKey3, TKey4> : MasterBase<TRecord, TTable, TRow>
    where TRecord : MasterRecordBase<TRow>, new()
    where TTable : VayTableEABase<TRow>, new()
    where TRow : VayTableRecordBase, ITableRecord_CompositePrimaryKey4<TKey1, TKey2, TKey3, TKey4>, new()
    where TKey1 : notnull
    where TKey2 : notnull
    where TKey3 : notnull
    where TKey4 : notnull
{
    public IReadOnlyDictionary<TKey1, IReadOnlyDictionary<TKey2, IReadOnlyDictionary<TKey3, IReadOnlyList<TRecord>>>> Records { get; private set; } = new Dictionary<TKey1, IReadOnlyDictionary<TKey2, IReadOnlyDictionary<TKey3, IReadOnlyList<TRecord>>>>();

    protected override void TranslateFromTable(TTable table, VayServerEndpoint endpoint, bool checkEndpoint)
    {
        var records = new Dictionary<TKey1, IReadOnlyDictionary<TKey2, IReadOnlyDictionary<TKey3, IReadOnlyList<TRecord>>>>();
        foreach (var row in Deployed(table, endpoint, checkEndpoint))
        {
            // Rows (1, 2, 3, 1) and (1, 2, 3, 2) both end up in the list under 1, 2, 3, in the
            // order in which Deployed yields them. Rows with four equal keys are kept too.
            records.Map(row.Key1).Map(row.Key2).List(row.Key3).Add(Translate(row));
        }

        Records = records;
    }
}
