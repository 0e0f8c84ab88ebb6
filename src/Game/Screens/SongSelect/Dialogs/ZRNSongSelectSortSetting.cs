/*
 * Writes the sort type, its difficulty and the direction into the working filter as toggles
 * change, and sets the toggles from that filter in SyncButtons. InitButtons must run first, since
 * it collects the sort buttons from the panel.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>Chooses what the song list is sorted by, and in which direction.</summary>
public sealed partial class ZRNSongSelectSortSetting : SongFilterDialog
{
    [FromScene] private Toggle _sortOrderButton;
    [FromScene] private Toggle _descendingButton;
    [FromScene] private SceneObject _sortPanel;

    private List<ZRNSongSelectFilterSettingSortTypeButton> _sortTypeButtons = [];

    protected override void InitButtons()
    {
        base.InitButtons();
        _sortTypeButtons = _sortPanel.GetAllInChildren<ZRNSongSelectFilterSettingSortTypeButton>(includeInactive: true);
        // Only this toggle is listened to; its off state stands for descending.
        _sortOrderButton.Changed.Add(isOn => FilterSetting.SortOrder = isOn ? SongSelectSortOrder.Ascending : SongSelectSortOrder.Descending);
        foreach (var button in _sortTypeButtons)
        {
            button.OnTurnedOnAsObservable().Subscribe(type => (FilterSetting.SortType, FilterSetting.SortDiff) = (type, button.SortDiff)).AddTo(this);
        }
    }

    protected override void SyncButtons()
    {
        var isDescending = FilterSetting.SortOrder == SongSelectSortOrder.Descending;
        _sortOrderButton.SetSilently(!isDescending);
        _descendingButton.SetSilently(isDescending);
        // Both values must match, so buttons that share a sort type but differ in difficulty are
        // told apart. A button turned on here writes back the pair it has just matched, which
        // changes nothing.
        _sortTypeButtons.ForEach(button => button.ChangeOn(button.SortType == FilterSetting.SortType && button.SortDiff == FilterSetting.SortDiff));
    }
}
