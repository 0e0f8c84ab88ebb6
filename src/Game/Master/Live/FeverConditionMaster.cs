using ExcelAsset;

namespace Vay;

/// <summary>When fever starts, by number of players.</summary>
[Table("FeverConditionTable")]
public sealed partial class FeverConditionMaster : Master_Dic<FeverConditionMasterRecord, FeverConditionTableEA, FeverConditionTableRecord, int>;

/// <summary>How well how many players have to do for fever to start.</summary>
[TableRecord]
public sealed partial class FeverConditionMasterRecord
{
    [Key] public int PlayerNum { get; private set; }
    public int RequiredNum { get; private set; }

    /// <summary>Success from 0 to 1.</summary>
    public float Threshold { get; private set; }
}
