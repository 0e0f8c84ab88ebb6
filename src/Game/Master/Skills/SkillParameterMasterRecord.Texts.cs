/*
 * Turns the raw numbers of a skill into the words that SkillInfoMaster.GetSkillDescriptionText
 * puts into its description. The caller passes the condition or ability type of a pair to the
 * method with the same number, which hands the columns of that pair to a shared switch. The switch
 * picks the column that the type uses and formats it as a number, a grade name, a list of names or
 * a timing description. Names come from MasterManager at each call, so its texts, colours and note
 * borders have to be available by then.
 */
using System.Globalization;
using ExcelAsset;
using PBCommon;
using Vay.Ingame;

namespace Vay;

/// <summary>The numbers of a skill in words, for its description.</summary>
public sealed partial class SkillParameterMasterRecord
{
    /// <summary>
    /// The type must be SkillCondition1 of the skill's own kind; a type from another pair would
    /// read a column that was not filled for it. The result is never null, and NONE gives an empty
    /// string.
    /// </summary>
    public string? GetSkillConditionParameterString1(SkillConditionType skillType)
        => GetSkillConditionParameterString(skillType, ConditionParamInt1, ConditionParamFloat1, ConditionParamNoteType1, ConditionParamAttributeColor1, ConditionParamGrade1);

    public string? GetSkillConditionParameterString2(SkillConditionType skillType)
        => GetSkillConditionParameterString(skillType, ConditionParamInt2, ConditionParamFloat2, ConditionParamNoteType2, ConditionParamAttributeColor2, ConditionParamGrade2);

    public string? GetSkillConditionParameterString3(SkillConditionType skillType)
        => GetSkillConditionParameterString(skillType, ConditionParamInt3, ConditionParamFloat3, ConditionParamNoteType3, ConditionParamAttributeColor3, ConditionParamGrade3);

    /// <summary>
    /// Expects SkillAbility1. Ratios are written with at most seven significant digits and a point
    /// in every culture, so 1.15 reads "1.15". An ability type without a case gives null, unlike a
    /// condition.
    /// </summary>
    public string? GetSkillAbilityParameterString1(SkillAbilityType skillType)
        => GetSkillAbilityParameterString(skillType, AbilityParamInt1, AbilityParamFloat1, AbilityParamGrade1, AbilityParamBorderId1);

    public string? GetSkillAbilityParameterString2(SkillAbilityType skillType)
        => GetSkillAbilityParameterString(skillType, AbilityParamInt2, AbilityParamFloat2, AbilityParamGrade2, AbilityParamBorderId2);

    public string? GetSkillAbilityParameterString3(SkillAbilityType skillType)
        => GetSkillAbilityParameterString(skillType, AbilityParamInt3, AbilityParamFloat3, AbilityParamGrade3, AbilityParamBorderId3);

    /// <summary>
    /// The evaluation case is a range over the enum's order, from SKILL_COND_EVALUATION (9) to
    /// SKILL_COND_END_EVALUATION_LESS (14), so a member inserted between them would be worded as a
    /// grade. Whatever no case names falls through to the integer, which is how the score and combo
    /// types get their number.
    /// </summary>
    public string GetSkillConditionParameterString(
        SkillConditionType skillType,
        int conditionParamInt,
        float conditionParamFloat,
        IReadOnlyList<NoteBonusType> conditionParamNoteType,
        IReadOnlyList<int> conditionParamAttributeColor,
        NoteControllerBase.Grade conditionParamGrade) => skillType switch
        {
            SkillConditionType.NONE or SkillConditionType.SKILL_COND_EVERY => "",
            SkillConditionType.SKILL_COND_NOTE => CreateNoteTypeParamString(conditionParamNoteType),
            SkillConditionType.SKILL_COND_SONGCOLOR => CreateAttributeParamString(conditionParamAttributeColor),
            >= SkillConditionType.SKILL_COND_EVALUATION and <= SkillConditionType.SKILL_COND_END_EVALUATION_LESS => CreateGradeParamString(conditionParamGrade),
            _ => conditionParamInt.ToString(CultureInfo.InvariantCulture),
        };

    /// <summary>Null for an ability without a number.</summary>
    public string? GetSkillAbilityParameterString(
        SkillAbilityType abilityType,
        int abilityParamInt,
        float abilityParamFloat,
        NoteControllerBase.Grade abilityParamGrade,
        int abilityParamBorderId) => abilityType switch
        {
            SkillAbilityType.SKILL_ABILITY_GETSCORE or SkillAbilityType.SKILL_ABILITY_ADDPOWER => abilityParamInt.ToString(CultureInfo.InvariantCulture),
            SkillAbilityType.SKILL_ABILITY_GETSCORE_RATIO
                or SkillAbilityType.SKILL_ABILITY_ADDSCORE_RATIO
                or SkillAbilityType.SKILL_ABILITY_ADDCOMBO_RATIO => abilityParamFloat.ToString("G7", CultureInfo.InvariantCulture),
            SkillAbilityType.SKILL_ABILITY_REPLACEEVALUATION => CreateGradeParamString(abilityParamGrade),
            SkillAbilityType.SKILL_ABILITY_REPLACEEVALUATIONBORDER => DescribeWindows(abilityParamBorderId),
            _ => null,
        };

    /// <summary>Names up to four kinds of note; the form of the sentence follows their number.</summary>
    public static string CreateNoteTypeParamString(IReadOnlyList<NoteBonusType> types)
        => Fill("NoteType", types.Count, 4, i => GetNoteTypeName(types[i]), "");

    /// <summary>Names up to five colours; the form of the sentence follows their number.</summary>
    public static string CreateAttributeParamString(IReadOnlyList<int> attributes)
        => Fill("Attribute", attributes.Count, 5, i => GetAttributeName(attributes[i]), null);

    /// <summary>
    /// A type without a case gives an empty string, the same value that Fill receives for unused
    /// note places.
    /// </summary>
    public static string GetNoteTypeName(NoteBonusType type) => type switch
    {
        NoteBonusType.Tap => MasterManager.GetText("TXT_GEN@NoteTypeName_01"),
        NoteBonusType.Long => MasterManager.GetText("TXT_GEN@NoteTypeName_02"),
        NoteBonusType.Flick => MasterManager.GetText("TXT_GEN@NoteTypeName_03"),
        NoteBonusType.Mash => MasterManager.GetText("TXT_GEN@NoteTypeName_04"),
        NoteBonusType.Same => MasterManager.GetText("TXT_GEN@NoteTypeName_05"),
        _ => "",
    };

    /// <summary>Null for a colour without a name.</summary>
    public static string? GetAttributeName(int attributeId)
        => MasterManager.AttributeColorMaster.Records.TryGetValue(attributeId, out var color) && color.AttributeColorName != ""
            ? MasterManager.GetText(color.AttributeColorName)
            : null;

    /// <summary>
    /// A grade outside these four gives an empty string instead of failing.
    /// </summary>
    public static string CreateGradeParamString(NoteControllerBase.Grade grade) => grade switch
    {
        NoteControllerBase.Grade.Miss => MasterManager.GetText("TXT_GEN@NoteGradeName_Miss"),
        NoteControllerBase.Grade.Good => MasterManager.GetText("TXT_GEN@NoteGradeName_Good"),
        NoteControllerBase.Grade.Great => MasterManager.GetText("TXT_GEN@NoteGradeName_Great"),
        NoteControllerBase.Grade.Perfect => MasterManager.GetText("TXT_GEN@NoteGradeName_Perfect"),
        _ => "",
    };

    /// <summary>
    /// Builds a sentence from a list of names. The count becomes part of the text id, so each
    /// length needs a text of its own: two note types use TXT_GEN@SkillParameterFormat_NoteType2
    /// with the arguments name, name, "", "". An empty list asks for the text ending in 0.
    /// </summary>
    private static string Fill(string what, int count, int places, Func<int, string?> nameOf, string? nothing)
    {
        // Sized by places and not by count, so the format gets the same number of arguments for
        // every length.
        var names = new object?[places];
        for (var i = 0; i < places; i++)
        {
            // nameOf indexes the caller's list, so it may run only below count.
            names[i] = i < count ? nameOf(i) : nothing;
        }

        return TextFormat.Of($"TXT_GEN@SkillParameterFormat_{what}{count}", names);
    }

    /// <summary>
    /// The description is taken from the Easy row under the key false, whatever difficulty is being
    /// played. Null if the border id is unknown or has no Easy row.
    /// </summary>
    private static string? DescribeWindows(int noteBorderId)
        => MasterManager.NoteBorderMaster.Records.TryGetValue(noteBorderId, out var byDifficulty)
            && byDifficulty.TryGetValue(Difficulty.Easy, out var byPresentation)
            ? MasterManager.GetText(byPresentation.GetValueOrDefault(false)?.NoteBorderDescription)
            : null;
}
