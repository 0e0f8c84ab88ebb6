using PBCommon;
using Grade = Vay.Ingame.NoteControllerBase.Grade;

namespace Vay.Ingame;

/// <summary>Runs the skills of the live's cards and merges what the active ones do.</summary>
public sealed partial class IngameSkillManager
{
    private readonly SkillAbilityEffects _skillAbilityEffects = new();

    /// <summary>All skills of the live: the members', the leaders' and the own leader's.</summary>
    private readonly List<IngameSkillBase> _skills = [];

    private readonly List<IngameNormalSkill> _normalSkills = [];
    private readonly List<IngameFeverSkill> _feverSkills = [];
    private IngameFeverSkill? _myLeaderSkill;
    private LiveTerms _terms = new();
    private IngameUIControllerBase? _uiController;
    private SongInfoMasterRecord _songInfo = SongInfoMasterRecord.Empty;

    public IngameSkillManager() => _skillAbilityEffects.Reset();

    /// <summary>What the active skills do by now.</summary>
    public ISkillAbilityEffects SkillAbilityEffects => _skillAbilityEffects;

    /// <summary>To be called before anything is judged at that second.</summary>
    public void UpdateOnTick(float currentSecond)
    {
        foreach (var skill in _skills)
        {
            skill.UpdateOnTick(currentSecond);
        }

        UpdateSkillAbilityEffects();
    }

    /// <summary>Lets the HUD show which skills are active; once a frame is enough.</summary>
    public void UpdateDisplay() => _uiController?.UpdateActiveSkillDisplay();

    /// <param name="score">Before this judgement, like the combo.</param>
    public void UpdateOnJudged(float currentSecond, Grade grade, int score, int comboCount, NoteData noteData, NoteBonusType bonusType)
    {
        if (grade != Grade.Miss && noteData.isSkillJudgement)
        {
            ActivateNormalSkill(noteData.SkillJudgementIndex, currentSecond);
        }

        var note = new JudgedNote(score, comboCount, bonusType, noteData.isSkillJudgement, _songInfo.AttributeColorId);
        foreach (var skill in _skills)
        {
            skill.FinishIfOver();
        }

        // First the grade, by all skills together, then what each of them makes of it: so their order counts for nothing.
        var raised = Raise(grade, note);
        foreach (var skill in _skills)
        {
            skill.UpdateOnJudged(raised, note);
        }

        UpdateSkillAbilityEffects();
        if (raised > grade)
        {
            _skillAbilityEffects.ReplaceEvaluation = (int)raised;
        }
    }

    public void ActivateFeverSkills(float currentSecond)
    {
        foreach (var skill in _feverSkills)
        {
            skill.Activate(currentSecond);
        }

        _uiController?.PlayFeverSkillCutIn();
    }

    public void FinishFeverSkills()
    {
        foreach (var skill in _feverSkills)
        {
            skill.Finish();
        }
    }

    /// <summary>Without a fever the player's own leader takes its place.</summary>
    public void ActivateMyLeaderSkill(float currentSecond)
    {
        if (!_terms.IsRanking)
        {
            _myLeaderSkill?.Activate(currentSecond);
            _uiController?.PlayMyLeaderSkillCutIn();
        }
    }

    public void FinishMyLeaderSkill() => _myLeaderSkill?.Finish();

    private void ActivateNormalSkill(int index, float currentSecond)
    {
        if ((uint)index < (uint)_normalSkills.Count)
        {
            _normalSkills[index].Activate(currentSecond);
        }

        _uiController?.PlaySkillCutIn(index);
        if (!_terms.IsSolo && !DebugSettingsAsset.IsOffline)
        {
            IngameControllerBase.SendLiveIGSkillInvoke();
        }
    }

    /// <summary>Raises a grade for as long as a skill knows a higher one for what the others have made of it.</summary>
    private Grade Raise(Grade grade, in JudgedNote note)
    {
        Grade before;
        do
        {
            before = grade;
            foreach (var skill in _skills)
            {
                grade = (Grade)Math.Max((int)grade, (int)skill.Raise(before, note));
            }
        }
        while (grade > before);
        return grade;
    }

    private void UpdateSkillAbilityEffects()
    {
        _skillAbilityEffects.Reset();
        foreach (var skill in _skills)
        {
            if (skill.State == IngameSkillState.Active)
            {
                _skillAbilityEffects.AddOtherEffects(skill.SkillAbilityEffects);
            }
        }
    }
}
