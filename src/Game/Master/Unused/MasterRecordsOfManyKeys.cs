using ExcelAsset;

namespace Vay;

/// <summary>A record of a table with three key columns.</summary>
public abstract class MasterRecord_CompositePrimaryKey3<TRow, TKey1, TKey2, TKey3> : MasterRecord_CompositePrimaryKey2<TRow, TKey1, TKey2>
    where TRow : VayTableRecordBase, ITableRecord_CompositePrimaryKey3<TKey1, TKey2, TKey3>;

/// <summary>A record of a table with four key columns.</summary>
public abstract class MasterRecord_CompositePrimaryKey4<TRow, TKey1, TKey2, TKey3, TKey4> : MasterRecord_CompositePrimaryKey3<TRow, TKey1, TKey2, TKey3>
    where TRow : VayTableRecordBase, ITableRecord_CompositePrimaryKey4<TKey1, TKey2, TKey3, TKey4>;
