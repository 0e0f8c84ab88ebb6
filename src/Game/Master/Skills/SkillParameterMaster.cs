/*
 * Holds one row of numbers for each skill id, in three sets of columns that end in 1, 2 and 3. A
 * set belongs to the condition and ability with the same ending in the skill's
 * SkillTypeMasterRecord. The text methods of the record let that type decide which column of the
 * set is read, so a number means nothing without its type.
 */
using ExcelAsset;
using PBCommon;
using Vay.Ingame;

namespace Vay;

/// <summary>The numbers behind the skills.</summary>
[Table("SkillParameterTable")]
public sealed partial class SkillParameterMaster : Master_Dic<SkillParameterMasterRecord, SkillParameterTableEA, SkillParameterTableRecord, int>;

/// <summary>The numbers of a skill, for each of its pairs of condition and ability.</summary>
[TableRecord]
public sealed partial class SkillParameterMasterRecord
{
    [Key, Column("skillInfoId")] public int Id { get; private set; }
    /// <summary>
    /// The description reads it for scores and combos, and for condition types without a case of
    /// their own.
    /// </summary>
    public int ConditionParamInt1 { get; private set; }
    public float ConditionParamFloat1 { get; private set; }
    /// <summary>
    /// Read for SKILL_COND_NOTE; the number of entries also selects the sentence.
    /// </summary>
    public IReadOnlyList<NoteBonusType> ConditionParamNoteType1 { get; private set; } = [];
    /// <summary>
    /// Ids in AttributeColorMaster.
    /// </summary>
    public IReadOnlyList<int> ConditionParamAttributeColor1 { get; private set; } = [];
    public NoteControllerBase.Grade ConditionParamGrade1 { get; private set; }
    /// <summary>
    /// Flat amount, read for GETSCORE and ADDPOWER; the ratio abilities read the float instead.
    /// </summary>
    public int AbilityParamInt1 { get; private set; }
    public float AbilityParamFloat1 { get; private set; }
    public NoteControllerBase.Grade AbilityParamGrade1 { get; private set; }
    /// <summary>
    /// Key into NoteBorderMaster, read only for SKILL_ABILITY_REPLACEEVALUATIONBORDER.
    /// </summary>
    public int AbilityParamBorderId1 { get; private set; }
    public int ConditionParamInt2 { get; private set; }
    public float ConditionParamFloat2 { get; private set; }
    public IReadOnlyList<NoteBonusType> ConditionParamNoteType2 { get; private set; } = [];
    public IReadOnlyList<int> ConditionParamAttributeColor2 { get; private set; } = [];
    public NoteControllerBase.Grade ConditionParamGrade2 { get; private set; }
    public int AbilityParamInt2 { get; private set; }
    public float AbilityParamFloat2 { get; private set; }
    public NoteControllerBase.Grade AbilityParamGrade2 { get; private set; }
    public int AbilityParamBorderId2 { get; private set; }
    public int ConditionParamInt3 { get; private set; }
    public float ConditionParamFloat3 { get; private set; }
    public IReadOnlyList<NoteBonusType> ConditionParamNoteType3 { get; private set; } = [];
    public IReadOnlyList<int> ConditionParamAttributeColor3 { get; private set; } = [];
    public NoteControllerBase.Grade ConditionParamGrade3 { get; private set; }
    public int AbilityParamInt3 { get; private set; }
    public float AbilityParamFloat3 { get; private set; }
    public NoteControllerBase.Grade AbilityParamGrade3 { get; private set; }
    public int AbilityParamBorderId3 { get; private set; }

    /// <summary>Seconds of music.</summary>
    public float Duration { get; private set; }
}
