/*
 * Finds the present for one day of a series, first by the id that LogboSerialInfoMaster also uses
 * and then by day.
 */
using ExcelAsset;
using PBCommonObject;

namespace Vay;

/// <summary>What such a series brings, by day.</summary>
[Table("LogboSerialRewardTable")]
public sealed partial class LogboSerialRewardMaster : Master_Dic_Dic<LogboSerialRewardMasterRecord, LogboSerialRewardTableEA, LogboSerialRewardTableRecord, int, int>
{
    /// <summary>
    /// Null for an unknown series and also for a day without a row, so days may be left out of the
    /// table without an error here.
    /// </summary>
    public LogboSerialRewardMasterRecord? GetRecord(int logboSerialInfoId, int serialDay)
        => Records.TryGetValue(logboSerialInfoId, out var records) ? records.GetValueOrDefault(serialDay) : null;
}

/// <summary>The present of a day.</summary>
[TableRecord]
public sealed partial class LogboSerialRewardMasterRecord
{
    /// <summary>
    /// The outer key, with SerialDay inside it. The order must match the arguments of GetRecord, as
    /// both are int.
    /// </summary>
    [Key] public int LogboSerialInfoId { get; private set; }
    [Key] public int SerialDay { get; private set; }
    public ComIdType RewardComIdType { get; private set; }
    public int RewardComId { get; private set; }
    public int RewardComCount { get; private set; }
    public int RewardRecvLimitDay { get; private set; }
}
