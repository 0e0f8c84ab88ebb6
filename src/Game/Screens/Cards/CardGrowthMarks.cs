using Tempolane.Engine;

namespace Vay;

/// <summary>The marks of a card that cannot grow any further.</summary>
internal static class CardGrowthMarks
{
    /// <summary>One mark for the level, one for luck, and a third in place of both.</summary>
    public static void Show(CardModel card, SceneObject limitBreakMark, SceneObject luckMark, SceneObject bothMark)
    {
        var isLevelDone = card.cardLevel == card.CardLevelMax && card.IsMaxLimitBreakLevel() && card.LimitBreakLevelMax != 0;
        var isLuckDone = card.LuckGrowItemRequiredCount == 0;
        limitBreakMark.SetActive(isLevelDone && !isLuckDone);
        luckMark.SetActive(isLuckDone && !isLevelDone);
        bothMark.SetActive(isLevelDone && isLuckDone);
    }
}
