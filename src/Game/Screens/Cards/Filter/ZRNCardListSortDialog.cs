using R3;
using Tempolane.Engine;
using static Vay.CardFilterModel;

namespace Vay;

/// <summary>Asks what cards are sorted by, and in which direction.</summary>
public sealed class ZRNCardListSortDialog : CardFilterDialogBase
{
    /// <summary>On means descending.</summary>
    [FromScene] private Toggle _sortOrderButton;
    [FromScene] private List<ZRNCardListSortTypeButton> _sortTypeButtons = [];

    protected override void InitButtons()
    {
        base.InitButtons();
        _sortOrderButton.Changed.AsObservable()
            .Subscribe(isOn => _cardFilter.SortOrder = isOn ? CardSortOrder.Descending : CardSortOrder.Ascending).AddTo(_buttonOnClickDisposables);
        foreach (var button in _sortTypeButtons)
        {
            button.OnTurnedOnAsObservable().Subscribe(type => _cardFilter.SortType = type).AddTo(_buttonOnClickDisposables);
        }
    }

    protected override void OnOpenStartInternal()
    {
        CardFilterModel.Get().ValidateEventSlayerFlag();
        _cardFilter = CardFilterModel.Get().Clone();
        SetupView();
    }

    private void SetupView() => SyncButtons();

    private void SyncButtons()
    {
        _sortOrderButton.IsOn = _cardFilter.SortOrder == CardSortOrder.Descending;
        var sortType = _cardFilter.SortType;

        // The chosen one goes first: a group does not let its last toggle go off.
        foreach (var button in _sortTypeButtons.OrderBy(button => button.SortType != sortType))
        {
            button.ChangeOn(button.SortType == sortType);
        }
    }
}
