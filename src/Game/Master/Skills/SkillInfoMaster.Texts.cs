using Vay.Ingame;

namespace Vay;

public sealed partial class SkillInfoMaster
{
    /// <summary>The places that a description can have: the duration, and both numbers of three pairs.</summary>
    internal const int DescriptionPlaces = 7;

    /// <summary>Empty for a skill that is not in the tables.</summary>
    public string GetSkillNameTextId(int skillInfoId) => KindOf(skillInfoId)?.SkillNameTextId ?? "";

    /// <summary>What a skill does, in words; null for a skill that is not in the tables. All levels read the same.</summary>
    public string? GetSkillDescriptionText(int skillInfoId, int level)
    {
        if (KindOf(skillInfoId) is not { } kind || !MasterManager.SkillParameterMaster.Records.TryGetValue(skillInfoId, out var numbers))
        {
            return null;
        }

        return TextFormat.Of(
            kind.SkillDescriptionTextId,
            numbers.Duration,
            numbers.GetSkillConditionParameterString1(kind.SkillCondition1),
            numbers.GetSkillAbilityParameterString1(kind.SkillAbility1),
            numbers.GetSkillConditionParameterString2(kind.SkillCondition2),
            numbers.GetSkillAbilityParameterString2(kind.SkillAbility2),
            numbers.GetSkillConditionParameterString3(kind.SkillCondition3),
            numbers.GetSkillAbilityParameterString3(kind.SkillAbility3));
    }

    private SkillTypeMasterRecord? KindOf(int skillInfoId) => Records.TryGetValue(skillInfoId, out var skill)
        ? MasterManager.SkillTypeMaster.Records.GetValueOrDefault(skill.SkillTypeId)
        : null;
}
