using Tempolane.Engine;

namespace Vay;

/// <summary>Shows the card whose skill begins.</summary>
public partial class SkillCutInWidgetController : Component
{
    public void Initialize(List<int> memberCardIds, List<int> feverSkillCardIds, int myLeaderSkillCardId, List<CutInCardInfo> feverCutInCards) { }

    public void PlaySkillCutIn(int skillIndex) { }

    public void PlayFeverSkillCutIn() { }

    public void PlayMyLeaderSkillCutIn() { }

    /// <summary>A card to show at the fever, and whose it is.</summary>
    public sealed class CutInCardInfo
    {
        public long playerId;
        public int cardInfoId;
        public int limitBreakLevel;

        /// <summary>Which of the card's pictures and voices.</summary>
        public int CardImageIndex;
    }
}
