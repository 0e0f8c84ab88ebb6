/*
 * Looks up the frame of a present to choose, its period and its texts, by id. The rewards are in
 * LogboReserveRewardMaster under the same id and a day.
 */
using ExcelAsset;

namespace Vay;

/// <summary>Presents that players choose a day ahead.</summary>
[Table("LogboReserveInfoTable")]
public sealed partial class LogboReserveInfoMaster : Master_Dic<LogboReserveInfoMasterRecord, LogboReserveInfoTableEA, LogboReserveInfoTableRecord, int>
{
    /// <summary>
    /// Null for an id without a row. Finding a row doesn't prove that it has rewards.
    /// </summary>
    public LogboReserveInfoMasterRecord? GetRecord(int logboReserveInfoId) => Records.GetValueOrDefault(logboReserveInfoId);
}

/// <summary>A present to choose.</summary>
[TableRecord]
public sealed partial class LogboReserveInfoMasterRecord
{
    [Key] public int LogboReserveInfoId { get; private set; }
    public int DatetimeInfoId { get; private set; }
    public string TitleTextId { get; private set; } = "";
    public string MessageTextId { get; private set; } = "";
}
