/*
 * Finds the rewards to choose from in two steps, first by the id that LogboReserveInfoMaster also
 * uses and then by day. One record holds all the rewards of that day side by side.
 */
using ExcelAsset;
using PBCommonObject;

namespace Vay;

/// <summary>What there is to choose from, by day.</summary>
[Table("LogboReserveRewardTable")]
public sealed partial class LogboReserveRewardMaster : Master_Dic_Dic<LogboReserveRewardMasterRecord, LogboReserveRewardTableEA, LogboReserveRewardTableRecord, int, int>
{
    /// <summary>
    /// GetRecord(7, 2) takes the days of id 7 and then day 2 among them. It gives null if either is
    /// missing.
    /// </summary>
    public LogboReserveRewardMasterRecord? GetRecord(int logboReserveInfoId, int reserveDay)
        => Records.TryGetValue(logboReserveInfoId, out var records) ? records.GetValueOrDefault(reserveDay) : null;
}

/// <summary>The choice for a day.</summary>
[TableRecord]
public sealed partial class LogboReserveRewardMasterRecord
{
    [Key] public int LogboReserveInfoId { get; private set; }
    [Key] public int ReserveDay { get; private set; }
    /// <summary>
    /// A reward is spread over four columns with the same ending: 1, 2 or Prime. Read the four with
    /// one ending together, since mixing them would pair an id with the type or count of another
    /// reward.
    /// </summary>
    public ComIdType RewardComIdType1 { get; private set; }
    public int RewardComId1 { get; private set; }
    public int RewardComCount1 { get; private set; }
    public int RewardRecvLimitDay1 { get; private set; }
    public ComIdType RewardComIdType2 { get; private set; }
    public int RewardComId2 { get; private set; }
    public int RewardComCount2 { get; private set; }
    public int RewardRecvLimitDay2 { get; private set; }
    public ComIdType RewardComIdTypePrime { get; private set; }
    public int RewardComIdPrime { get; private set; }
    public int RewardComCountPrime { get; private set; }
    public int RewardRecvLimitDayPrime { get; private set; }
}
