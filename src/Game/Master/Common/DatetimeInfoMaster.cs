using ExcelAsset;

namespace Vay;

/// <summary>The periods in which songs, events, goods and everything else are there.</summary>
[Table("DatetimeInfoTable")]
public sealed partial class DatetimeInfoMaster : Master_Dic<DatetimeInfoMasterRecord, DatetimeInfoTableEA, DatetimeInfoTableRecord, int>
{
    /// <summary>The period of things that never end.</summary>
    public const int Id_Infinity = 100001;

    /// <summary>The period in which things can be bought.</summary>
    public const int Id_PurchaseStop = 111000;

    /// <summary>The smallest date for an id that is not in the table.</summary>
    public DateTimeOffset GetStartDate(int id) => Records.TryGetValue(id, out var record) ? record.StartDt : DateTimeOffset.MinValue;

    /// <summary>The smallest date for an id that is not in the table.</summary>
    public DateTimeOffset GetEndDate(int id) => Records.TryGetValue(id, out var record) ? record.EndDt : DateTimeOffset.MinValue;
}

/// <summary>From when until when something is there.</summary>
[TableRecord]
public sealed partial class DatetimeInfoMasterRecord
{
    /// <summary>The end of what has no end.</summary>
    public static DateTimeOffset NoEndDateTime { get; } = ParseToDateTime("3000-01-01 00:00:00");

    [Key, Column("datetimeInfoId")] public int Id { get; private set; }
    public DateTimeOffset StartDt { get; private set; }
    public DateTimeOffset EndDt { get; private set; }
}
