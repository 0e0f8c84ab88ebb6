using System.Globalization;

namespace Vay;

/// <summary>The cards that the player has.</summary>
public sealed class JsonCard
{
    public List<CardInfo> cardInfoList = [];

    public sealed class CardInfo
    {
        public int cardInfoId;
        public int cardLevel;
        public int cardLuck;
        public int cardCount;
        public int limitBreakLevel;

        /// <summary>Seconds since 1970 in decimal; absent or empty for a card whose arrival nobody noted.</summary>
        public string regDt = "";

        /// <summary>Which of its appearances the card has.</summary>
        public int index;

        public PBCommonCard.CardInfo ToCardInfo() => new()
        {
            CardInfoId = cardInfoId,
            CardLevel = cardLevel,
            CardLuck = cardLuck,
            CardCount = cardCount,
            LimitBreakLevel = limitBreakLevel,
            RegDt = long.TryParse(regDt, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var time) ? time : 0,
            Index = index,
        };
    }
}
