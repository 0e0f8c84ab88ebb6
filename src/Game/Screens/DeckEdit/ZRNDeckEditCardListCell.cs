/*
 * Shows one row of cards out of a longer list and passes taps on them to the owner. Setup fills
 * the units from startIndex, and Mark then sets the signs for the deck, the base card and the
 * selection. Mark keeps its arguments, so that RefreshCellView can redraw the row without the
 * owner.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>One row of the deck editor's cards.</summary>
public sealed class ZRNDeckEditCardListCell : ListScrollerCellView
{
    [FromScene] private List<ZRNDeckEditCardListCellUnit> _units = [];

    private int[] _deckCardIds = [];
    private int _baseCardId;
    private int _selectedCardId;

    public Action<ZRNDeckEditCardListCellUnit>? OnCardSelected { get; set; }

    public Action<ZRNDeckEditCardListCellUnit>? OnLongTapCard { get; set; }

    public UIButton FirstButton => _units[0].Button;

    /// <summary>
    /// Hidden units may still hold the card of an earlier row, so they are left out.
    /// </summary>
    private IEnumerable<ZRNDeckEditCardListCellUnit> ShownUnits => _units.Where(unit => unit.Object.ActiveSelf);

    public void Setup(IReadOnlyList<int> cardIds, int startIndex, int songId)
    {
        foreach (var (place, unit) in _units.Index())
        {
            // With 10 cards, a start of 8 and four units, places 0 and 1 show cards 8 and 9, and
            // the other two are hidden.
            var isShown = startIndex + place < cardIds.Count;
            unit.Object.SetActive(isShown);
            // The owner's handler is looked up at the tap, so it may be set after Setup.
            unit.OnSelected = isShown ? selected => OnCardSelected?.Invoke(selected) : null;
            unit.OnLongTapCard = isShown ? held => OnLongTapCard?.Invoke(held) : null;
            if (isShown)
            {
                unit.Setup(CardModel.Get(cardIds[startIndex + place]), songId);
            }
        }
    }

    /// <summary>
    /// Keeps the array itself, not a copy, so later changes by the caller show at the next refresh.
    /// </summary>
    public void Mark(int[] deckCardIds, int baseCardId, int selectedCardId)
    {
        (_deckCardIds, _baseCardId, _selectedCardId) = (deckCardIds, baseCardId, selectedCardId);
        foreach (var unit in ShownUnits)
        {
            unit.Mark(deckCardIds, baseCardId, selectedCardId);
        }
    }

    public override void RefreshCellView()
    {
        foreach (var unit in ShownUnits)
        {
            unit.Redraw();
        }

        Mark(_deckCardIds, _baseCardId, _selectedCardId);
    }
}
