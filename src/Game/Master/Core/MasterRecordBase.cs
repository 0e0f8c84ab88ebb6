using ExcelAsset;
using Vay.Utils;

namespace Vay;

/// <summary>Takes its values from a row, converted to what the game reckons with.</summary>
public abstract class MasterRecordBase<TRow> : IMasterRecord
    where TRow : VayTableRecordBase
{
    public void Setup(TRow row) => Translate(row);

    protected abstract void Translate(TRow row);

    /// <summary>Tables write times of the game's own zone, whatever offset stands behind them.</summary>
    protected static DateTimeOffset ParseToDateTime(string text) => TimeUtils.ParseToDateTime(text, 9);

    private protected static IReadOnlyList<int> ParseInts(string serial)
    {
        MasterUtils.TryDeserializeIntSerial(serial, ',', out var numbers);
        return numbers;
    }

    private protected static IReadOnlyList<T> ParseEnums<T>(string serial) where T : struct, Enum
    {
        MasterUtils.TryDeserializeEnumSerial<T>(serial, ',', out var values);
        return values;
    }
}

/// <summary>A record of a table with one key column.</summary>
public abstract class MasterRecord_CompositePrimaryKey1<TRow, TKey1> : MasterRecordBase<TRow>
    where TRow : VayTableRecordBase, ITableRecord_CompositePrimaryKey1<TKey1>;

/// <summary>A record of a table with two key columns.</summary>
public abstract class MasterRecord_CompositePrimaryKey2<TRow, TKey1, TKey2> : MasterRecord_CompositePrimaryKey1<TRow, TKey1>
    where TRow : VayTableRecordBase, ITableRecord_CompositePrimaryKey2<TKey1, TKey2>;
