/*
 * Applies the saved filter to a list of card ids and shows its order and state on the screen.
 * Apply returns the filter it used, which a caller can hand on to ShowOrder and ShowFilter.
 */
using Tempolane.Engine;
using static Vay.CardFilterModel;

namespace Vay;

/// <summary>What the card list and the deck editor share: applying the saved filter and naming its order.</summary>
internal static class CardListing
{
    /// <summary>
    /// Changes the caller's own list: ids that do not pass are removed and the rest reordered. Pass
    /// a copy if the full list is still needed.
    /// </summary>
    public static CardFilterModel Apply(List<int> cardIds)
    {
        var filter = Get();
        filter.FilterOut(cardIds);
        filter.SortCardIds(cardIds);
        return filter;
    }

    public static void ShowOrder(CardFilterModel filter, UITextPro label, SceneObject upMark, SceneObject downMark)
    {
        label.Text = MasterManager.GetFixedText(LabelOf(filter.SortType));
        upMark.SetActive(filter.SortOrder == CardSortOrder.Ascending);
        downMark.SetActive(filter.SortOrder == CardSortOrder.Descending);
    }

    /// <param name="mark">Stands out more than the colour.</param>
    public static void ShowFilter(CardFilterModel filter, UIButton button, Color plainColor, Color filteredColor, SceneObject mark)
    {
        // The button has to carry a Graphic.
        button.Get<Graphic>()!.Color = filter.IsFiltered ? filteredColor : plainColor;
        mark.SetActive(filter.IsFiltered);
    }

    /// <summary>
    /// A type without a name here gives an empty label key and does not throw.
    /// </summary>
    private static string LabelOf(CardSortType type) => type switch
    {
        CardSortType.Standard => "標準",
        CardSortType.Power => "応援力",
        CardSortType.Luck => "ラック",
        CardSortType.Rarity => "レアリティ",
        CardSortType.CardLevel => "カードレベル",
        CardSortType.LimitBreakLevel => "限界突破数",
        CardSortType.InventoryCount => "所持枚数",
        CardSortType.Entry => "入手順",
        _ => "",
    };
}
