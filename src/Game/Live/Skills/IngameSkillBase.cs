/*
 * Keeps one card's skill through a live: its master data, its state and what its abilities do at
 * the moment. IngameSkillManager drives it in two ways. A tick ends the skill once its duration is
 * over and lets the first ability act; a judgement goes through FinishIfOver, Raise and
 * UpdateOnJudged, in that order. Both refill the same SkillAbilityEffects object from neutral
 * values, and the manager then merges it with those of the other active skills. Outside the Active
 * state a skill raises no grade and its refilled effects stay neutral.
 */
using Grade = Vay.Ingame.NoteControllerBase.Grade;

namespace Vay.Ingame;

public enum IngameSkillState
{
    /// <summary>
    /// Must stay the first value: State has no initializer, so a new skill begins with the enum's
    /// zero.
    /// </summary>
    NotActivated,
    Active,
    Finished,
}

/// <summary>The skill of a card during a live.</summary>
public abstract class IngameSkillBase
{
    private readonly SkillAbilityEffects _skillAbilityEffects = new();
    private readonly List<IngameSkillAbility> _skillAbilities;

    protected IngameSkillBase(int skillInfoId, int level)
    {
        SkillInfoId = skillInfoId;
        Level = level;
        // An unknown id gives the Empty record instead of an exception, and the type is then
        // looked up by that record's SkillTypeId.
        SkillInfo = MasterManager.SkillInfoMaster.Records.GetValueOrDefault(skillInfoId, SkillInfoMasterRecord.Empty);
        SkillType = MasterManager.SkillTypeMaster.Records.GetValueOrDefault(SkillInfo.SkillTypeId, SkillTypeMasterRecord.Empty);
        SkillParameter = MasterManager.SkillParameterMaster.Records.GetValueOrDefault(skillInfoId, SkillParameterMasterRecord.Empty);
        _skillAbilities = CreateAbilities(SkillType, SkillParameter);
        // Needed before first use, as the neutral ratios are 1 and no evaluation is -1, while
        // fresh properties hold 0.
        _skillAbilityEffects.Reset();
    }

    public IngameSkillState State { get; private set; }

    /// <summary>Music second at which it began.</summary>
    public float ActivetedSecond { get; private set; }

    public int SkillInfoId { get; }
    public int Level { get; }
    public SkillInfoMasterRecord SkillInfo { get; }
    public SkillTypeMasterRecord SkillType { get; }
    public SkillParameterMasterRecord SkillParameter { get; }
    public IReadOnlyList<IngameSkillAbility> SkillAbilities => _skillAbilities;
    public ISkillAbilityEffects SkillAbilityEffects => _skillAbilityEffects;

    /// <summary>
    /// Calling it again, even on a finished skill, restarts the duration from the new second. The
    /// manager activates a member's skill before it evaluates the same note, so that note can
    /// already profit from it.
    /// </summary>
    public void Activate(float second)
    {
        ActivetedSecond = second;
        State = IngameSkillState.Active;
    }

    public void Finish() => State = IngameSkillState.Finished;

    public void UpdateOnTick(float currentSecond)
    {
        // The end itself still belongs to the skill: begun at 10 with a duration of 5, it is
        // active at 15 and finishes on the first tick after that. This check precedes the refill,
        // so the finishing tick adds nothing.
        if (State == IngameSkillState.Active && currentSecond > ActivetedSecond + SkillParameter.Duration)
        {
            Finish();
        }

        // Also drops what the last judgement put in, so those effects last only until the next
        // tick.
        _skillAbilityEffects.Reset();
        if (State == IngameSkillState.Active)
        {
            // Between judgements only the first ability acts. Index 0 exists because
            // CreateAbilities builds three entries whatever the records hold.
            _skillAbilities[0].AffectOnTick(_skillAbilityEffects);
        }
    }

    /// <summary>Ends the skill when the last judgement met its end. To be called before a judgement is looked at.</summary>
    public void FinishIfOver()
    {
        if (State == IngameSkillState.Active && _skillAbilities.Exists(static ability => ability.IsEnd))
        {
            Finish();
        }
    }

    /// <summary>The highest grade that its abilities make of this one.</summary>
    public Grade Raise(Grade grade, in JudgedNote note)
    {
        var raised = grade;
        if (State == IngameSkillState.Active)
        {
            foreach (var ability in _skillAbilities)
            {
                // Each ability sees the grade as it came in, not what the previous one made of it,
                // so their order is irrelevant. The manager repeats the call until no skill raises
                // further. The comparison relies on better grades having higher numbers.
                raised = (Grade)Math.Max((int)raised, (int)ability.Raise(grade, note));
            }
        }

        return raised;
    }

    /// <summary>
    /// Expects the grade after all skills have raised it, so a condition on the grade sees the
    /// final one.
    /// </summary>
    public void UpdateOnJudged(Grade grade, in JudgedNote note)
    {
        _skillAbilityEffects.Reset();
        if (State == IngameSkillState.Active)
        {
            foreach (var ability in _skillAbilities)
            {
                ability.AffectOnJudge(grade, note, _skillAbilityEffects);
            }
        }
    }

    /// <summary>
    /// Pairs each condition and ability with the parameters of the same number; mixing the numbers
    /// would feed an ability another one's values.
    /// </summary>
    private static List<IngameSkillAbility> CreateAbilities(SkillTypeMasterRecord type, SkillParameterMasterRecord numbers) =>
    [
        new(type.SkillCondition1, type.SkillAbility1)
        {
            ConditionParamInt = numbers.ConditionParamInt1,
            ConditionParamNoteType = numbers.ConditionParamNoteType1,
            ConditionParamAttributeColor = numbers.ConditionParamAttributeColor1,
            ConditionParamGrade = numbers.ConditionParamGrade1,
            AbilityParamInt = numbers.AbilityParamInt1,
            AbilityParamFloat = numbers.AbilityParamFloat1,
            AbilityParamGrade = numbers.AbilityParamGrade1,
            AbilityParamBorderId = numbers.AbilityParamBorderId1,
        },
        new(type.SkillCondition2, type.SkillAbility2)
        {
            ConditionParamInt = numbers.ConditionParamInt2,
            ConditionParamNoteType = numbers.ConditionParamNoteType2,
            ConditionParamAttributeColor = numbers.ConditionParamAttributeColor2,
            ConditionParamGrade = numbers.ConditionParamGrade2,
            AbilityParamInt = numbers.AbilityParamInt2,
            AbilityParamFloat = numbers.AbilityParamFloat2,
            AbilityParamGrade = numbers.AbilityParamGrade2,
            AbilityParamBorderId = numbers.AbilityParamBorderId2,
        },
        new(type.SkillCondition3, type.SkillAbility3)
        {
            ConditionParamInt = numbers.ConditionParamInt3,
            ConditionParamNoteType = numbers.ConditionParamNoteType3,
            ConditionParamAttributeColor = numbers.ConditionParamAttributeColor3,
            ConditionParamGrade = numbers.ConditionParamGrade3,
            AbilityParamInt = numbers.AbilityParamInt3,
            AbilityParamFloat = numbers.AbilityParamFloat3,
            AbilityParamGrade = numbers.AbilityParamGrade3,
            AbilityParamBorderId = numbers.AbilityParamBorderId3,
        },
    ];
}

/// <summary>The skill of a member card, begun by the chart's skill notes.</summary>
public sealed class IngameNormalSkill(int skillInfoId, int level) : IngameSkillBase(skillInfoId, level);

/// <summary>The skill of a leader card, which belongs to the fever.</summary>
public sealed class IngameFeverSkill(int skillInfoId, int level) : IngameSkillBase(skillInfoId, level);
