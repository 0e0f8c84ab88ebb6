using ExcelAsset;

namespace Vay;

/// <summary>The kinds of skill.</summary>
[Table("SkillTypeTable")]
public sealed partial class SkillTypeMaster : Master_Dic<SkillTypeMasterRecord, SkillTypeTableEA, SkillTypeTableRecord, int>;

/// <summary>What a kind of skill can do, and when: up to three pairs of condition and ability.</summary>
[TableRecord]
public sealed partial class SkillTypeMasterRecord
{
    [Key, Column("skillTypeId")] public int Id { get; private set; }
    public string SkillNameTextId { get; private set; } = "";
    public string SkillDescriptionTextId { get; private set; } = "";
    public SkillConditionType SkillCondition1 { get; private set; }
    public SkillAbilityType SkillAbility1 { get; private set; }
    public SkillConditionType SkillCondition2 { get; private set; }
    public SkillAbilityType SkillAbility2 { get; private set; }
    public SkillConditionType SkillCondition3 { get; private set; }
    public SkillAbilityType SkillAbility3 { get; private set; }
}
