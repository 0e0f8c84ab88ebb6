/*
 * Publishes the sort type assigned in the scene through the inherited Changes subject when the
 * toggle turns on. Turning off publishes nothing, so subscribers hear the newly chosen type and no
 * deselection.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>Chooses what cards are sorted by.</summary>
public sealed class ZRNCardListSortTypeButton : CardFilterToggle<CardFilterModel.CardSortType>
{
    [FromScene] private CardFilterModel.CardSortType _sortType;

    public CardFilterModel.CardSortType SortType => _sortType;

    public Observable<CardFilterModel.CardSortType> OnTurnedOnAsObservable() => Changes;

    public void ChangeOn(bool isOn) => _toggle.IsOn = isOn;

    protected override void OnToggled(bool isOn)
    {
        if (isOn)
        {
            Changes.OnNext(_sortType);
        }
    }
}
