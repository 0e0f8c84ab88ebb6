/*
 * Decides for each judgement whether one ability of a skill takes effect, and adds its effect to
 * the sum that the skill passes in. AffectOnTick applies what has to stand before a note is
 * judged, Raise answers what a grade would become, and AffectOnJudge then takes the raised grade
 * and applies the ability or notes its end. Both Affect methods fill the ability's own effects
 * anew and merge them into the skill's. An object keeps its state for good, so a new live needs a
 * new one.
 */
using ExcelAsset;
using PBCommon;
using Grade = Vay.Ingame.NoteControllerBase.Grade;

namespace Vay.Ingame;

/// <summary>What a judgement was, as skills see it.</summary>
/// <param name="Score">Before this judgement, like the combo.</param>
public readonly record struct JudgedNote(int Score, int Combo, NoteBonusType BonusType, bool IsSkillNote, int SongColor);

/// <summary>One ability of a skill with the condition under which it takes effect.</summary>
public sealed class IngameSkillAbility(SkillConditionType conditionType, SkillAbilityType abilityType)
{
    /// <summary>
    /// Reused for each application, so its values hold only from one Affect call to the next.
    /// </summary>
    private readonly SkillAbilityEffects _skillAbilityEffects = new();

    /// <summary>It gave its points, which it does once a live.</summary>
    private bool _exerted;

    /// <summary>
    /// The border for the score and combo conditions; the others ignore it.
    /// </summary>
    public int ConditionParamInt { get; init; }
    /// <summary>
    /// An empty list matches no note, so SKILL_COND_NOTE is then never met. The same goes for the
    /// colours below.
    /// </summary>
    public IReadOnlyList<NoteBonusType> ConditionParamNoteType { get; init; } = [];
    public IReadOnlyList<int> ConditionParamAttributeColor { get; init; } = [];
    /// <summary>
    /// Compared by the evaluation conditions and by those that end a skill.
    /// </summary>
    public Grade ConditionParamGrade { get; init; } = Grade.None;
    /// <summary>
    /// Points for GETSCORE, deck power for ADDPOWER.
    /// </summary>
    public int AbilityParamInt { get; init; }
    /// <summary>
    /// Shared by the three ratio abilities; the ability type decides what it scales.
    /// </summary>
    public float AbilityParamFloat { get; init; }
    public Grade AbilityParamGrade { get; init; } = Grade.None;
    public int AbilityParamBorderId { get; init; }

    public SkillAbilityType GetSkillAbilityType() => abilityType;

    /// <summary>Its end was met: the skill ends with the next judgement.</summary>
    public bool IsEnd { get; private set; }

    /// <summary>Wider windows have to count before a note is judged.</summary>
    public void AffectOnTick(SkillAbilityEffects skill)
    {
        // There is no note to test a condition on here, so only an ability without one can be
        // applied.
        if (abilityType == SkillAbilityType.SKILL_ABILITY_REPLACEEVALUATIONBORDER && conditionType == SkillConditionType.SKILL_COND_EVERY)
        {
            Affect(skill);
        }
    }

    /// <summary>What the ability makes of a grade. Nothing else changes, so it may be asked as often as needed.</summary>
    public Grade Raise(Grade grade, in JudgedNote note) =>
        abilityType == SkillAbilityType.SKILL_ABILITY_REPLACEEVALUATION && AbilityParamGrade > grade && CheckCondition(grade, note) ? AbilityParamGrade : grade;

    /// <param name="grade">The one that stands, raised by all skills that can.</param>
    public void AffectOnJudge(Grade grade, in JudgedNote note, SkillAbilityEffects skill)
    {
        // Once the points are given, neither the condition nor the end is tested again, and IsEnd
        // keeps its value.
        if (_exerted)
        {
            return;
        }

        if (CheckCondition(grade, note))
        {
            Affect(skill);
        }
        else
        {
            // Only the three END conditions can give true here. The note that meets the end gets
            // no effect from this ability; for other conditions the ability just waits for a note
            // that fits.
            IsEnd = EndsWith(grade, note);
        }
    }

    /// <summary>
    /// For callers that hold the chart's note: packs the values into a JudgedNote and asks the
    /// overload below.
    /// </summary>
    public bool CheckCondition(Grade grade, int score, int comboCount, NoteData noteData, int attributeColorId) =>
        CheckCondition(grade, new JudgedNote(score, comboCount, ChartPlayer.GetBonusType(noteData), noteData.isSkillJudgement, attributeColorId));

    /// <summary>
    /// Changes no state, so Raise can use it as a mere question.
    /// </summary>
    public bool CheckCondition(Grade grade, in JudgedNote note)
    {
        // The combo includes this note: with 49 before it, a hit meets a border of 50, while a
        // miss counts as 0 and so meets COMBO_LESS for a border of 0 or more.
        var combo = grade == Grade.Miss ? 0 : note.Combo + 1;
        // The score, unlike the combo, is the one before this note: a note that lifts it from 990
        // to 1010 does not yet meet SCORE_MORE at 1000. The END conditions hold until their end is
        // met, so the skill's own note passes them. A type without an arm never takes effect.
        return conditionType switch
        {
            SkillConditionType.SKILL_COND_SCORE => note.Score == ConditionParamInt,
            SkillConditionType.SKILL_COND_SCORE_MORE => note.Score >= ConditionParamInt,
            SkillConditionType.SKILL_COND_SCORE_LESS => note.Score <= ConditionParamInt,
            SkillConditionType.SKILL_COND_COMBO => combo == ConditionParamInt,
            SkillConditionType.SKILL_COND_COMBO_MORE => combo >= ConditionParamInt,
            SkillConditionType.SKILL_COND_COMBO_LESS => combo <= ConditionParamInt,
            SkillConditionType.SKILL_COND_NOTE => Contains(ConditionParamNoteType, note.BonusType),
            SkillConditionType.SKILL_COND_SONGCOLOR => Contains(ConditionParamAttributeColor, note.SongColor),
            SkillConditionType.SKILL_COND_EVALUATION => grade == ConditionParamGrade,
            SkillConditionType.SKILL_COND_EVALUATION_MORE => grade >= ConditionParamGrade,
            SkillConditionType.SKILL_COND_EVALUATION_LESS => grade <= ConditionParamGrade,
            SkillConditionType.SKILL_COND_END_EVALUATION or SkillConditionType.SKILL_COND_END_EVALUATION_MORE
                or SkillConditionType.SKILL_COND_END_EVALUATION_LESS => !EndsWith(grade, note),
            SkillConditionType.SKILL_COND_EVERY => true,
            _ => false,
        };
    }

    /// <summary>The note that began the skill cannot end it.</summary>
    private bool EndsWith(Grade grade, in JudgedNote note) => !note.IsSkillNote && conditionType switch
    {
        SkillConditionType.SKILL_COND_END_EVALUATION => grade == ConditionParamGrade,
        SkillConditionType.SKILL_COND_END_EVALUATION_MORE => grade >= ConditionParamGrade,
        SkillConditionType.SKILL_COND_END_EVALUATION_LESS => grade <= ConditionParamGrade,
        _ => false,
    };

    private void Affect(SkillAbilityEffects skill)
    {
        // Has to come first, since the merge below reads what it fills in.
        AffectAbilityToEffects();
        skill.AddOtherEffects(_skillAbilityEffects);
    }

    private void AffectAbilityToEffects()
    {
        var effects = _skillAbilityEffects;
        // Clears what the last application left, as each case sets only its own field.
        effects.Reset();
        switch (abilityType)
        {
            case SkillAbilityType.SKILL_ABILITY_GETSCORE:
                effects.GetScore = AbilityParamInt;
                // Set on giving the points, not on meeting the condition elsewhere, so asking
                // CheckCondition beforehand does not use the ability up.
                _exerted = true;
                break;
            case SkillAbilityType.SKILL_ABILITY_GETSCORE_RATIO:
                // CalcScore turns the share into points: 0.5 of a deck power of 20,000 brings
                // 10,000.
                effects.GetScoreRatio = AbilityParamFloat;
                _exerted = true;
                break;
            case SkillAbilityType.SKILL_ABILITY_ADDPOWER:
                // Raises the power before it is converted, so combo, grade and fever scale it too.
                effects.AddPower = AbilityParamInt;
                break;
            case SkillAbilityType.SKILL_ABILITY_ADDSCORE_RATIO:
                effects.AddScoreRatio = AbilityParamFloat;
                break;
            case SkillAbilityType.SKILL_ABILITY_ADDCOMBO_RATIO:
                effects.AddComboRatio = AbilityParamFloat;
                break;
            case SkillAbilityType.SKILL_ABILITY_NOBREAKCOMBO:
                effects.NoBreakCombo = true;
                break;
            case SkillAbilityType.SKILL_ABILITY_REPLACEEVALUATION:
                // Stored as a number because −1 stands for no replacement.
                effects.ReplaceEvaluation = (int)AbilityParamGrade;
                break;
            case SkillAbilityType.SKILL_ABILITY_REPLACEEVALUATIONBORDER:
                effects.ReplaceBorderId = AbilityParamBorderId;
                break;
        }
    }

    /// <summary>
    /// Goes by index, which needs no enumerator object for each judgement. An empty list gives
    /// false.
    /// </summary>
    private static bool Contains<T>(IReadOnlyList<T> list, T value)
    {
        for (var i = 0; i < list.Count; i++)
        {
            if (EqualityComparer<T>.Default.Equals(list[i], value))
            {
                return true;
            }
        }

        return false;
    }
}
