using PBCommon;
using Grade = Vay.Ingame.NoteControllerBase.Grade;

namespace Vay.Ingame;

/// <summary>Runs the skills of the live's cards and merges what the active ones do.</summary>
public sealed partial class IngameSkillManager
{
    private readonly SkillAbilityEffects _skillAbilityEffects = new();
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
        foreach (var skill in _normalSkills)
        {
            skill.UpdateOnTick(currentSecond);
        }

        foreach (var skill in _feverSkills)
        {
            skill.UpdateOnTick(currentSecond);
        }

        _myLeaderSkill?.UpdateOnTick(currentSecond);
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
        if (!Judge(ref grade, note))
        {
            UpdateSkillAbilityEffects();
            return;
        }

        // The skill that raised the grade may not apply to the higher one; what it raised stays raised.
        UpdateOnJudgedRetry(grade, note);
        UpdateSkillAbilityEffects();
        _skillAbilityEffects.ReplaceEvaluation = Math.Max(_skillAbilityEffects.ReplaceEvaluation, (int)grade);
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

    private bool Judge(ref Grade grade, in JudgedNote note)
    {
        foreach (var skill in _normalSkills)
        {
            if (skill.UpdateOnJudged(ref grade, note))
            {
                return true;
            }
        }

        foreach (var skill in _feverSkills)
        {
            if (skill.UpdateOnJudged(ref grade, note))
            {
                return true;
            }
        }

        _myLeaderSkill?.UpdateOnJudged(ref grade, note);
        return false;
    }

    /// <summary>A skill raised the grade: what the others made of the lower one does not count.</summary>
    private void UpdateOnJudgedRetry(Grade grade, in JudgedNote note)
    {
        foreach (var skill in _normalSkills)
        {
            skill.ResetEndFlag();
            skill.UpdateOnJudged(ref grade, note);
        }

        foreach (var skill in _feverSkills)
        {
            skill.ResetEndFlag();
            skill.UpdateOnJudged(ref grade, note);
        }

        _myLeaderSkill?.UpdateOnJudged(ref grade, note);
    }

    private void UpdateSkillAbilityEffects()
    {
        _skillAbilityEffects.Reset();
        foreach (var skill in _normalSkills)
        {
            Merge(skill);
        }

        foreach (var skill in _feverSkills)
        {
            Merge(skill);
        }

        if (_myLeaderSkill != null)
        {
            Merge(_myLeaderSkill);
        }
    }

    private void Merge(IngameSkillBase skill)
    {
        if (skill.State == IngameSkillState.Active)
        {
            _skillAbilityEffects.AddOtherEffects(skill.SkillAbilityEffects);
        }
    }
}
