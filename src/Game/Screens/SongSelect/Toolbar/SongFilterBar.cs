/*
 * Shows the state of a SongFilterModel on the toolbar and opens the dialogs that change it. Show
 * keeps the given model and passes that same object to the dialogs and to ClearFilter. The bar
 * does not redraw itself after a change: it raises OnSettingChanged, and the listener is expected
 * to call Show again.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>The buttons that filter and order the songs, and that lift the filter when nothing is left.</summary>
public sealed class SongFilterBar : Component
{
    [FromScene] private UIButton _filterButton;
    [FromScene] private Plate _filterMark;
    [FromScene] private Color _filterButtonFilteredColor;
    [FromScene] private UIButton _clearFilterButton;
    [FromScene] private UIButton _sortButton;
    [FromScene] private SceneObject _DownBtm;
    [FromScene] private SceneObject _UpBtm;
    [FromScene] private ZRNSongSelectFilterSetting _filterSettingTemplate;
    [FromScene] private ZRNSongSelectSortSetting _sortSettingTemplate;

    private Color _filterButtonDefaultColor;
    private SongFilterModel _filterSetting = new();

    /// <summary>The player has changed filter or order.</summary>
    public Action? OnSettingChanged { get; set; }

    public void Show(SongFilterModel setting)
    {
        _filterSetting = setting;
        _filterMark.Color = setting.isFiltered ? _filterButtonFilteredColor : _filterButtonDefaultColor;
        var isDescending = setting.SortOrder == SongSelectSortOrder.Descending;
        _DownBtm.SetActive(isDescending);
        _UpBtm.SetActive(!isDescending);
        // Without a label for this order, the button keeps the text it had.
        if (SongListOrder.LabelOf(setting) is { } label)
        {
            _sortButton.SetButtonText(label);
        }
    }

    protected override void OnWake()
    {
        // Taken from the scene before Show tints the mark, so Show must not run earlier than this;
        // it would find no default colour to go back to.
        _filterButtonDefaultColor = _filterMark.Color;
        _filterButton.OnAcceptedClickAsObservable().Subscribe(_ => OpenSetting(_filterSettingTemplate)).AddTo(this);
        _sortButton.OnAcceptedClickAsObservable().Subscribe(_ => OpenSetting(_sortSettingTemplate)).AddTo(this);
        _clearFilterButton.OnAcceptedClickAsObservable().Subscribe(_ => ClearFilter()).AddTo(this);
    }

    private void OpenSetting(SongFilterDialog template)
    {
        var dialog = NewDialogManager.I.OpenDialogOverlay(template).SetDisableLifetimeParent(Object);
        dialog.Set(_filterSetting);
        // Other ways of closing the dialog raise nothing.
        dialog.OnSelected.Where(kind => kind == ButtonKind.Ok).Subscribe(_ => OnSettingChanged?.Invoke());
    }

    private void ClearFilter()
    {
        // Reset and saved before the listener is told, so it finds the cleared filter in both
        // places.
        _filterSetting.Reset();
        SongFilterModel.SaveLocalData();
        OnSettingChanged?.Invoke();
    }
}
