/*
 * Shows the filter's settings as toggles and writes changes to a clone of the saved filter.
 * Opening runs in a fixed order: clone, create the hero buttons, set the toggles, and only then
 * listen to them. After that a change passes through On, which updates the clone and the reset
 * button. The base class saves the clone on OK.
 */
using R3;
using Tempolane.Engine;
using static Vay.CardFilterModel;

namespace Vay;

/// <summary>Asks which cards a list shows.</summary>
public sealed class ZRNCardListFilterDialog : CardFilterDialogBase
{
    private readonly List<ZRNCardListHeroFilterButton> _heroFilterButtons = [];

    [FromScene] private UIButton _filterResetButton;
    [FromScene] private List<ZRNCardListRarityFilterButton> _rarityFilterButtons = [];
    [FromScene] private List<ZRNCardListAttributeColorFilterButton> _attributeColorFilterButtons = [];
    [FromScene] private Toggle _eventFilterButton;
    [FromScene] private Transform _heroFilterButtonsRoot;
    [FromScene] private ZRNCardListHeroFilterButton _heroFilterButtonTemplate;
    [FromScene] private Toggle _hideCardOffButton;
    [FromScene] private Toggle _hideCardOnButton;

    /// <summary>
    /// True while code, not the player, sets the toggles. On drops changes during that time, so
    /// showing the clone does not also edit it.
    /// </summary>
    private bool _syncFilterButtonsRunning;

    protected override void OnOpenStartInternal()
    {
        // Runs on the saved filter before it is cloned, so that whatever the validation changes
        // there is in the clone as well.
        _eventFilterButton.Interactable = CardFilterModel.Get().ValidateEventSlayerFlag().HasBonusCards;
        _cardFilter = CardFilterModel.Get().Clone();
        SetupView();
        InitializeButtonEvents();
    }

    private void SetupView()
    {
        // Id 0 gets no button. The others are copied in view order, each receiving its id before
        // anything reads it.
        foreach (var hero in HeroModel.GetAllModels().Where(hero => hero.Id != 0).OrderBy(hero => hero.ViewOrder))
        {
            var button = _heroFilterButtonTemplate.Copy(_heroFilterButtonsRoot);
            button.SetId(hero.Id);
            _heroFilterButtons.Add(button);
        }

        // Comes after the loop, because the new hero buttons have to be set too.
        SyncButtons();
        _filterResetButton.Interactable = CardFilterModel.Get().IsFiltered;
    }

    private void SyncButtons()
    {
        _syncFilterButtonsRunning = true;
        SyncFilterButtons();
        (_cardFilter.HideState == CardHideState.Hide ? _hideCardOffButton : _hideCardOnButton).IsOn = true;
        _syncFilterButtonsRunning = false;
    }

    private void SyncFilterButtons()
    {
        _rarityFilterButtons.ForEach(button => button.SetIsOn(_cardFilter.Rarities.Contains(button.Rarity)));
        _attributeColorFilterButtons.ForEach(button => button.SetIsOn(_cardFilter.AttributeColors.Contains(button.Id)));
        _heroFilterButtons.ForEach(button => button.SetIsOn(_cardFilter.Heros.Contains(button.Model.Id)));
        _eventFilterButton.IsOn = _cardFilter.EventSlayer;
    }

    private void InitializeButtonEvents()
    {
        // Reset goes through On as well. The toggles' own reports are muted by SyncButtons, and
        // then On works out once whether the reset button is still of use.
        On(_filterResetButton.OnAcceptedClickAsObservable(), _ =>
        {
            _cardFilter.Reset();
            SyncButtons();
        });
        _rarityFilterButtons.ForEach(button => On(button.OnValueChangedAsObservable(), change => Set(_cardFilter.Rarities, change.rarity, change.isOn)));
        _attributeColorFilterButtons.ForEach(button => On(button.OnValueChangedAsObservable(), change => Set(_cardFilter.AttributeColors, change.id, change.isOn)));
        _heroFilterButtons.ForEach(button => On(button.OnValueChangedAsObservable(), change => Set(_cardFilter.Heros, change.id, change.isOn)));
        On(_eventFilterButton.Changed.AsObservable(), isOn => _cardFilter.EventSlayer = isOn);
        // The two toggles are opposites, so both reports of one switch agree: choosing to hide
        // turns this one on and the other off, and each writes Hide. Their order does not matter.
        On(_hideCardOffButton.Changed.AsObservable(), isOn => _cardFilter.HideState = isOn ? CardHideState.Hide : CardHideState.Show);
        On(_hideCardOnButton.Changed.AsObservable(), isOn => _cardFilter.HideState = isOn ? CardHideState.Show : CardHideState.Hide);
    }

    /// <summary>
    /// The flag is tested at each change, not when subscribing. The subscriptions go into the base
    /// class's collection and so end when the dialog starts to close.
    /// </summary>
    private void On<T>(Observable<T> changes, Action<T> apply) => changes.Where(_ => !_syncFilterButtonsRunning).Subscribe(change =>
    {
        apply(change);
        _filterResetButton.Interactable = _cardFilter.IsFiltered;
    }).AddTo(_buttonOnClickDisposables);

    /// <summary>
    /// Removing first keeps a value from being listed twice: adding 5 to [4, 5] gives [4, 5] again,
    /// and adding 4 gives [5, 4]. Taking out a value that is not there does nothing.
    /// </summary>
    private static void Set(List<int> values, int value, bool isIncluded)
    {
        values.Remove(value);
        if (isIncluded)
        {
            values.Add(value);
        }
    }
}
