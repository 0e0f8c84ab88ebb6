using ExcelAsset;

namespace Vay;

/// <summary>The faces and gestures of the heroes.</summary>
[Table("ReactionInfoTable")]
public sealed partial class ReactionInfoMaster : Master_Dic_List<ReactionInfoMasterRecord, ReactionInfoTableEA, ReactionInfoTableRecord, int, int>;

/// <summary>A face or gesture and when it can come.</summary>
[TableRecord]
public sealed partial class ReactionInfoMasterRecord
{
    [Key] public int HeroInfoId { get; private set; }
    [Key] public int Number { get; private set; }
    public int ConditionId { get; private set; }
    public string FacialDataAsset { get; private set; } = "";

    /// <summary>A hero that the player must have met, or 0.</summary>
    public int HaveHeroId { get; private set; }
}
