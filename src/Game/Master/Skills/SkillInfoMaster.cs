/*
 * Ties each skill id to its kind in SkillTypeMaster; the skill's numbers lie under the same id in
 * SkillParameterMaster.
 */
using ExcelAsset;

namespace Vay;

/// <summary>The skills of the cards.</summary>
[Table("SkillInfoTable")]
public sealed partial class SkillInfoMaster : Master_Dic<SkillInfoMasterRecord, SkillInfoTableEA, SkillInfoTableRecord, int>;

/// <summary>A skill.</summary>
[TableRecord]
public sealed partial class SkillInfoMasterRecord
{
    [Key, Column("skillInfoId")] public int Id { get; private set; }
    public int SkillTypeId { get; private set; }
}
