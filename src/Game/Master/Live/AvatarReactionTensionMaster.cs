using ExcelAsset;

namespace Vay;

/// <summary>How excited the avatars beside a live get.</summary>
[Table("AvatarReactionTensionTable")]
public sealed partial class AvatarReactionTensionMaster : Master_Dic_Dic<AvatarReactionTensionMasterRecord, AvatarReactionTensionTableEA, AvatarReactionTensionTableRecord, int, int>;

/// <summary>A step of excitement.</summary>
[TableRecord]
public sealed partial class AvatarReactionTensionMasterRecord
{
    /// <summary>1 for a live alone, 5 for any other.</summary>
    [Key] public int PlayerNum { get; private set; }

    [Key] public int Phase { get; private set; }

    /// <summary>Success from 0 to 1.</summary>
    public float Threshold { get; private set; }

    public ZRNAvatar.AnimationType AnimationType { get; private set; }
}
