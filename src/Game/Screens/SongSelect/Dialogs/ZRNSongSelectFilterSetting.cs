/*
 * Edits three lists of the working filter through toggles: conditions, attribute colours and
 * heroes. InitButtons copies the hero buttons and binds each toggle to its list; after that a
 * press adds or removes the button's value. SyncButtons goes the other way, from filter to
 * toggles, under a flag that keeps the bindings quiet. The lift button is enabled only while
 * something is filtered, so both directions refresh it.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>Narrows the song list by conditions, attribute colours and heroes.</summary>
public sealed partial class ZRNSongSelectFilterSetting : SongFilterDialog
{
    [FromScene] private UIButton _liftButton;
    [FromScene] private List<ZRNSongSelectFilterSettingConditionFilterButton> _conditionFilterButtons;
    [FromScene] private List<ZRNSongSelectFilterSettingAttributeColorFilterButton> _attributeColorFilterButtons;
    [FromScene] private Transform _heroRoot;
    [FromScene] private ZRNSongSelectFilterSettingHeroFilterButton _heroButtonTemplate;

    private readonly List<ZRNSongSelectFilterSettingHeroFilterButton> _heroFilterButtons = [];
    /// <summary>
    /// True while SyncButtons sets the toggles. Without it, a toggle being switched on to match the
    /// filter could add its value to the list a second time.
    /// </summary>
    private bool _syncFilterButtonsRunning;

    protected override void InitButtons()
    {
        base.InitButtons();
        // The copies have to exist before the binding below, which runs over this list once.
        _heroFilterButtons.AddRange(_heroButtonTemplate.CopyForEachHero(_heroRoot));
        // The list is passed as a function because Set replaces FilterSetting with a new clone. A
        // list taken here would belong to the old filter, and later presses would be lost.
        _conditionFilterButtons.ForEach(button => Bind(button, () => FilterSetting.ConditionFilter, button.Condition));
        _attributeColorFilterButtons.ForEach(button => Bind(button, () => FilterSetting.AttributeColorFilter, button.Id));
        _heroFilterButtons.ForEach(button => Bind(button, () => FilterSetting.HeroFilter, button.Id));
        _liftButton.OnAcceptedClickAsObservable().Subscribe(_ => ClearAll()).AddTo(this);
    }

    protected override void SyncButtons()
    {
        _syncFilterButtonsRunning = true;
        foreach (var button in _conditionFilterButtons)
        {
            button.Object.SetActive(SongFilterModel.IsOffered(button.Condition));
            button.SetIsOn(FilterSetting.ConditionFilter.Contains(button.Condition));
        }

        _attributeColorFilterButtons.ForEach(button => button.SetIsOn(FilterSetting.AttributeColorFilter.Contains(button.Id)));
        _heroFilterButtons.ForEach(button => button.SetIsOn(FilterSetting.HeroFilter.Contains(button.Id)));
        _syncFilterButtonsRunning = false;
        _liftButton.Interactable = FilterSetting.isFiltered;
    }

    private void Bind<T>(SongFilterButton button, Func<List<T>> list, T value) =>
        button.OnValueChangedAsObservable().Where(_ => !_syncFilterButtonsRunning).Subscribe(isOn =>
        {
            if (isOn)
            {
                list().Add(value);
            }
            else
            {
                list().Remove(value);
            }

            _liftButton.Interactable = FilterSetting.isFiltered;
        }).AddTo(this);

    private void ClearAll()
    {
        // Only the working copy is emptied; the player's filter stays as it was until OK is
        // pressed.
        FilterSetting.Reset();
        SyncButtons();
    }
}
