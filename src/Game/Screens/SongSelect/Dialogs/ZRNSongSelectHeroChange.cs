/*
 * Makes a button for each hero when the dialog starts to open, and closes with OK on a press.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>Picks one hero; the first press is the answer.</summary>
public sealed class ZRNSongSelectHeroChange : BaseDialog
{
    [FromScene] private Transform _heroRoot;
    [FromScene] private ZRNSongSelectFilterSettingHeroFilterButton _heroButtonTemplate;

    private int _selectedHeroId = -1;

    public enum Tab { Invalid, Filter, Sort }

    public Tab CurrentTab { get; set; }

    /// <summary>-1 until a hero is picked.</summary>
    public int SelectedHeroId => _selectedHeroId;

    protected override void OnOpenStartInternal()
    {
        foreach (var button in _heroButtonTemplate.CopyForEachHero(_heroRoot))
        {
            // Either direction of the toggle counts as a press. The id is stored before the click
            // is reported, so a handler of OK can already read SelectedHeroId.
            button.OnValueChangedAsObservable().Where(_ => IsButtonClickableState()).Subscribe(_ =>
            {
                _selectedHeroId = button.Id;
                OnButtonClicked(ButtonKind.Ok);
            }).AddTo(this);
        }
    }
}
