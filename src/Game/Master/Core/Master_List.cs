/*
 * Keeps the records of a table in the order of its rows, with no lookup by key. An index into
 * Records is only a position: it can shift when rows are filtered out or an update arrives.
 */
using ExcelAsset;
using Vay.Net;

namespace Vay;

/// <summary>A table whose records are a plain list.</summary>
public abstract class Master_List<TRecord, TTable, TRow, TKey1> : MasterBase<TRecord, TTable, TRow>
    where TRecord : MasterRecordBase<TRow>, new()
    where TTable : VayTableEABase<TRow>, new()
    where TRow : VayTableRecordBase, ITableRecord_CompositePrimaryKey1<TKey1>, new()
    where TKey1 : notnull
{
    public IReadOnlyList<TRecord> Records { get; private set; } = new List<TRecord>();

    protected override void TranslateFromTable(TTable table, VayServerEndpoint endpoint, bool checkEndpoint)
    {
        var records = new List<TRecord>();
        foreach (var row in Deployed(table, endpoint, checkEndpoint))
        {
            // The key is not checked, so rows with equal keys all stay.
            records.Add(Translate(row));
        }

        Records = records;
    }
}
