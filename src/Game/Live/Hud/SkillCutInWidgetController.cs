using Tempolane.Engine;

namespace Vay;

/// <summary>Shows the card whose skill begins.</summary>
public partial class SkillCutInWidgetController : Component
{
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
