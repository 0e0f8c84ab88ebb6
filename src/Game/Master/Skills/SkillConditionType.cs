namespace ExcelAsset;

/// <summary>When a skill takes effect. Scores, combos and grades can be met exactly, at least or at most; an END condition ends the skill.</summary>
public enum SkillConditionType
{
    NONE,
    SKILL_COND_SCORE,
    SKILL_COND_SCORE_MORE,
    SKILL_COND_SCORE_LESS,
    SKILL_COND_COMBO,
    SKILL_COND_COMBO_MORE,
    SKILL_COND_COMBO_LESS,
    SKILL_COND_NOTE,
    SKILL_COND_SONGCOLOR,
    SKILL_COND_EVALUATION,
    SKILL_COND_EVALUATION_MORE,
    SKILL_COND_EVALUATION_LESS,
    SKILL_COND_END_EVALUATION,
    SKILL_COND_END_EVALUATION_MORE,
    SKILL_COND_END_EVALUATION_LESS,
    SKILL_COND_EVERY,
}
