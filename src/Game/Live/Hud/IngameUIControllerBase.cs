using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>Shows what happens in the live: score, combo, skills, players and controls.</summary>
public partial class IngameUIControllerBase : Component
{
    /// <summary>The notes play themselves because the player asked for it.</summary>
    public bool IsUserAutoButtonOn { get; private set; }

    /// <summary>They did so at some moment of this live.</summary>
    public bool IsSwitchedAutoModeOn { get; private set; }

    /// <summary>Shows or hides the notes.</summary>
    public Action<bool>? SetNotesVisibleState { get; set; }

    public bool IsShowMvp => false;
    public bool IsFerverScore => false;
    public Image? FadeImage => null;

    /// <summary>How many players are shown.</summary>
    public int AvatarCount => 0;

    public void OnGestureEffect(IngameInputManager.IInputInfo inputInfo)
    {
    }

    public void UpdateReplayPlayTime(float progress)
    {
    }

    public void UpdateReplayUserAutoState(bool state) => IsUserAutoButtonOn = state;

    public int GetTargetPlayerAvatarIndex(long playerId) => 0;

    public void SetAvatarFeverState(int costumePlayerIndex, bool play)
    {
    }

    public void SetAvatarTension(int avatarIndex, float tension)
    {
    }

    public void InitBorder(float[] border)
    {
    }

    public void UpdateScoreText(int totalScore)
    {
    }

    public void UpdateScoreRankingScoreText(int totalScore)
    {
    }

    public void PlayAddScoreAnimation(bool isFeverNow, int addScore, float scoreUpAmount)
    {
    }

    public void LoadSkillCutInImages(
        List<int> memberCardIds, List<int> feverSkillCardIds, int myLeaderSkillCardId, List<SkillCutInWidgetController.CutInCardInfo> feverCutInCards)
    {
    }

    public void InitializeActiveSkillDisplay(List<IngameNormalSkill> normalSkills, List<IngameFeverSkill> feverSkills, IngameFeverSkill? leaderSkill)
    {
    }

    public void UpdateActiveSkillDisplay()
    {
    }

    public void PlaySkillCutIn(int skillIndex)
    {
    }

    public void PlayFeverSkillCutIn()
    {
    }

    public void PlayMyLeaderSkillCutIn()
    {
    }
}
