/*
 * Extends rows and their interfaces from two keys to three and four, each class building on the
 * one before. Concrete rows only override the single keys, and Keys gathers them.
 */
namespace ExcelAsset;

public interface ITableRecord_CompositePrimaryKey4<out TKey1, out TKey2, out TKey3, out TKey4> : ITableRecord_CompositePrimaryKey3<TKey1, TKey2, TKey3>
{
    TKey4 Key4 { get; }
}

/// <summary>A row with three key columns.</summary>
public abstract class VayTableRecord_CompositePrimaryKey3<TKey1, TKey2, TKey3>
    : VayTableRecord_CompositePrimaryKey2<TKey1, TKey2>, ITableRecord_CompositePrimaryKey3<TKey1, TKey2, TKey3>
{
    public abstract TKey3 Key3 { get; }
    /// <summary>
    /// Puts the new key behind those of the base, so the order is kept. Each read makes a new
    /// array.
    /// </summary>
    internal override object[] Keys => [.. base.Keys, Key3!];
}

/// <summary>A row with four key columns.</summary>
public abstract class VayTableRecord_CompositePrimaryKey4<TKey1, TKey2, TKey3, TKey4>
    : VayTableRecord_CompositePrimaryKey3<TKey1, TKey2, TKey3>, ITableRecord_CompositePrimaryKey4<TKey1, TKey2, TKey3, TKey4>
{
    public abstract TKey4 Key4 { get; }
    internal override object[] Keys => [.. base.Keys, Key4!];
}
