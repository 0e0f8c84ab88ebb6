/*
 * Fills a fixed set of card units with consecutive ids, beginning at the index the list gives it.
 * Because a row can be filled again with other cards, Setup sets or hides each unit. Clicks and
 * long presses go up through two callbacks that the list assigns.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>One row of the card list.</summary>
public sealed partial class ZRNCardListListCell : ListScrollerCellView
{
    private const int TutorialStarsAbove = 3;

    [FromScene] private List<ZRNCardListListCellUnit> _units = [];

    public int UnitPerListCell => _units.Count;

    public Action<ZRNCardListListCellUnit>? OnUnitSelected { get; set; }

    public Action<ZRNCardListListCellUnit>? OnUnitLongPress { get; set; }

    public void Setup(IReadOnlyList<int> cardIds, int startIndex)
    {
        for (var i = 0; i < _units.Count; i++)
        {
            // With three units, seven cards and a start of 6, the first unit shows the last card
            // and the other two are hidden.
            if (startIndex + i < cardIds.Count)
            {
                _units[i].Setup(cardIds[startIndex + i]);
            }
            else
            {
                _units[i].Object.SetActive(false);
            }
        }
    }

    public void UpdateViewStatus()
    {
        // Hidden units must be skipped, because a unit's UpdateViewState activates its object.
        foreach (var unit in _units.Where(unit => unit.Object.ActiveSelf))
        {
            unit.UpdateViewState();
        }
    }

    /// <summary>The first card of more than three stars; without one, the first card.</summary>
    public ZRNCardListListCellUnit FindTutorialUnit() =>
        _units.Find(unit => unit.Object.ActiveSelf && unit.CardModel.StarNum > TutorialStarsAbove) ?? _units[0];

    protected override void OnFirstFrame()
    {
        foreach (var unit in _units)
        {
            // The callback is looked up at each event, so it may be assigned after this
            // subscription.
            unit.OnSelectedAsObservable().Subscribe(selected => OnUnitSelected?.Invoke(selected)).AddTo(this);
            unit.OnLongPressAsObservable().Subscribe(held => OnUnitLongPress?.Invoke(held)).AddTo(this);
        }
    }
}
