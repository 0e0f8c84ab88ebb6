/*
 * Looks up the presents for single days by id. Each row carries its whole reward, unlike a series,
 * whose rewards lie in LogboSerialRewardMaster under a second key for the day.
 */
using ExcelAsset;
using PBCommonLogbo;
using PBCommonObject;

namespace Vay;

/// <summary>Presents for a day.</summary>
[Table("LogboInfoTable")]
public sealed partial class LogboInfoMaster : Master_Dic<LogboInfoMasterRecord, LogboInfoTableEA, LogboInfoTableRecord, int>
{
    /// <summary>
    /// Null for an id without a row, so callers have to check before they read the reward.
    /// </summary>
    public LogboInfoMasterRecord? GetRecord(int logboInfoId) => Records.GetValueOrDefault(logboInfoId);
}

/// <summary>A present for everyone who comes on a day.</summary>
[TableRecord]
public sealed partial class LogboInfoMasterRecord
{
    [Key] public int LogboInfoId { get; private set; }
    public LogboTargetType LogboTargetType { get; private set; }
    public int DatetimeInfoId { get; private set; }
    public int RepeatDays { get; private set; }
    public string TitleTextId { get; private set; } = "";
    public string MessageTextId { get; private set; } = "";
    /// <summary>
    /// Type, id and count describe one reward together, so pass them on as a set.
    /// </summary>
    public ComIdType RewardComIdType { get; private set; }
    public int RewardComId { get; private set; }
    public int RewardComCount { get; private set; }
    public int RewardRecvLimitDay { get; private set; }
    public bool IsClientView { get; private set; }
    public string BgImageAsset { get; private set; } = "";
}
