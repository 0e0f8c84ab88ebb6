/*
 * Gives table rows typed access to their key columns. Each key adds one level: the class for two
 * keys derives from the one for one key, so it also serves wherever only Key1 is needed.
 */
namespace ExcelAsset;

public interface ITableRecord_CompositePrimaryKey1<out TKey1>
{
    TKey1 Key1 { get; }
}

public interface ITableRecord_CompositePrimaryKey2<out TKey1, out TKey2> : ITableRecord_CompositePrimaryKey1<TKey1>
{
    TKey2 Key2 { get; }
}

public interface ITableRecord_CompositePrimaryKey3<out TKey1, out TKey2, out TKey3> : ITableRecord_CompositePrimaryKey2<TKey1, TKey2>
{
    TKey3 Key3 { get; }
}

/// <summary>A row with one key column.</summary>
public abstract class VayTableRecord_CompositePrimaryKey1<TKey1> : VayTableRecordBase, ITableRecord_CompositePrimaryKey1<TKey1>
{
    public abstract TKey1 Key1 { get; }
    internal override object[] Keys => [Key1!];
}

/// <summary>A row with two key columns.</summary>
public abstract class VayTableRecord_CompositePrimaryKey2<TKey1, TKey2>
    : VayTableRecord_CompositePrimaryKey1<TKey1>, ITableRecord_CompositePrimaryKey2<TKey1, TKey2>
{
    public abstract TKey2 Key2 { get; }
    /// <summary>
    /// Key1 from the base comes first, so the array keeps column order: keys 7 and 2 give [7, 2].
    /// </summary>
    internal override object[] Keys => [.. base.Keys, Key2!];
}
