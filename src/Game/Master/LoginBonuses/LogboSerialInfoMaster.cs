using ExcelAsset;
using PBCommonLogbo;

namespace Vay;

/// <summary>Presents for several days in a row.</summary>
[Table("LogboSerialInfoTable")]
public sealed partial class LogboSerialInfoMaster : Master_Dic<LogboSerialInfoMasterRecord, LogboSerialInfoTableEA, LogboSerialInfoTableRecord, int>
{
    public LogboSerialInfoMasterRecord? GetRecord(int logboSerialInfoId) => Records.GetValueOrDefault(logboSerialInfoId);

    /// <summary>The smallest date for an id that is not in the table.</summary>
    public DateTimeOffset GetLogboSerialPlayStartDt(int id) => GetRecord(id)?.LogboSerialPlayStartDt ?? DateTimeOffset.MinValue;
}

/// <summary>A series of presents.</summary>
[TableRecord]
public sealed partial class LogboSerialInfoMasterRecord
{
    [Key] public int LogboSerialInfoId { get; private set; }
    public LogboSerialType LogboSerialType { get; private set; }
    public int LogboSerialValue { get; private set; }
    public DateTimeOffset LogboSerialPlayStartDt { get; private set; }
    public int DatetimeInfoId { get; private set; }

    /// <summary>Days from the first present on. 0 for as long as the period lasts.</summary>
    public int OpenDay { get; private set; }

    public string TitleTextId { get; private set; } = "";
    public string DescTextId { get; private set; } = "";
    public int BannerInfoId { get; private set; }
    public string BgImageAsset { get; private set; } = "";
}
