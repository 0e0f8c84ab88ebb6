using ExcelAsset;
using PBCommonObject;

namespace Vay;

/// <summary>The player levels. They count up from 1 without a gap.</summary>
[Table("PlayerExpTable")]
public sealed partial class PlayerExpMaster : Master_Dic<PlayerExpMasterRecord, PlayerExpTableEA, PlayerExpTableRecord, int>;

/// <summary>What a player level takes and gives.</summary>
[TableRecord]
public sealed partial class PlayerExpMasterRecord
{
    [Key] public int PlayerLevel { get; private set; }

    /// <summary>Experience since the first level at which this one is reached.</summary>
    public long PlayerExp { get; private set; }

    public ComIdType RewardComIdType { get; private set; }
    public int RewardComId { get; private set; }
    public int RewardComCount { get; private set; }
    public ComIdType PrimeRewardComIdType { get; private set; }
    public int PrimeRewardComId { get; private set; }
    public int PrimeRewardComCount { get; private set; }
}
