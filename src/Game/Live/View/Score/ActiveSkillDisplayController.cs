/*
 * Switches icons by the abilities of the skills that are active. Initialize gathers normal, fever
 * and leader skills in one list; each UpdateSkillDisplay walks through it, packs the kinds it
 * finds into a bit mask and sets icon i by bit i. Until Initialize has run, an update changes
 * nothing.
 */
using ExcelAsset;
using Tempolane.Engine;
using Vay.Ingame;

namespace Vay;

/// <summary>Lights an icon for each kind of skill that is at work: more points, a stronger combo, better grades.</summary>
public sealed class ActiveSkillDisplayController : Component
{
    [FromScene] private List<SceneObject> _activeSkillObjects = [];
    private readonly List<IngameSkillBase> _allSkillList = [];
    private bool _isInitialized;

    public void Initialize(IReadOnlyList<IngameNormalSkill> normalSkills, IReadOnlyList<IngameFeverSkill> feverSkills, IngameFeverSkill? leaderSkill)
    {
        // Cleared first, so that a second call replaces the skills instead of adding to them.
        _allSkillList.Clear();
        _allSkillList.AddRange(normalSkills);
        _allSkillList.AddRange(feverSkills);
        if (leaderSkill != null)
        {
            _allSkillList.Add(leaderSkill);
        }

        _isInitialized = true;
    }

    public void UpdateSkillDisplay()
    {
        if (!_isInitialized)
        {
            return;
        }

        // A debug model that hides the ingame UI gives the mask 0 and puts the icons out; without
        // a model they show as usual.
        var lit = PlayerController.Player.DebugGameConfigUseCase.Model is { ShowIngameUI: false } ? 0 : FindActiveKinds();
        for (var i = 0; i < _activeSkillObjects.Count; i++)
        {
            // The order of the list decides which icon means what: a mask of 5 lights the first
            // and the third.
            _activeSkillObjects[i].SetActive((lit & (1 << i)) != 0);
        }
    }

    /// <summary>One bit an icon.</summary>
    private int FindActiveKinds()
    {
        var kinds = 0;
        foreach (var skill in _allSkillList)
        {
            if (skill.State != IngameSkillState.Active)
            {
                continue;
            }

            for (var i = 0; i < skill.SkillAbilities.Count; i++)
            {
                // Bits are joined by OR, so two skills of one kind light one icon, and a skill
                // with abilities of two kinds lights two.
                kinds |= skill.SkillAbilities[i].GetSkillAbilityType() switch
                {
                    SkillAbilityType.SKILL_ABILITY_ADDPOWER or SkillAbilityType.SKILL_ABILITY_ADDSCORE_RATIO => 1,
                    SkillAbilityType.SKILL_ABILITY_ADDCOMBO_RATIO or SkillAbilityType.SKILL_ABILITY_NOBREAKCOMBO => 2,
                    SkillAbilityType.SKILL_ABILITY_REPLACEEVALUATION or SkillAbilityType.SKILL_ABILITY_REPLACEEVALUATIONBORDER => 4,
                    _ => 0,
                };
            }
        }

        return kinds;
    }
}
