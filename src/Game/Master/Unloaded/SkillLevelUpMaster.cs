using ExcelAsset;

namespace Vay;

/// <summary>What it would take to raise the level of a skill. Nothing loads this table.</summary>
[Table("SkillLevelUpTable")]
public sealed partial class SkillLevelUpMaster : Master_Dic_Dic<SkillLevelUpMasterRecord, SkillLevelUpTableEA, SkillLevelUpTableRecord, int, int>;

/// <summary>The cost of the next level.</summary>
[TableRecord]
public sealed partial class SkillLevelUpMasterRecord
{
    [Key] public int SkillLevelUpId { get; private set; }
    [Key] public int SkillLevel { get; private set; }
    public int LvUpItemInfoId1 { get; private set; }
    public int LvUpItemCount1 { get; private set; }
    public int LvUpItemInfoId2 { get; private set; }
    public int LvUpItemCount2 { get; private set; }
    public int LvUpItemInfoId3 { get; private set; }
    public int LvUpItemCount3 { get; private set; }
}
