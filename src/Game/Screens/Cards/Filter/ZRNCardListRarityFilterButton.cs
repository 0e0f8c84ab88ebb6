/*
 * Pairs a toggle with a star number set in the scene and reports both on a change, for the filter
 * dialog to add or remove that number.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>Lets cards of one star number through.</summary>
public sealed class ZRNCardListRarityFilterButton : CardFilterToggle<ZRNCardListRarityFilterButton.Param>
{
    [FromScene] private int _rarity;
    [FromScene] private UITextPro _text;

    public int Rarity => _rarity;

    public Observable<Param> OnValueChangedAsObservable() => Changes;

    public void SetIsOn(bool isOn) => _toggle.IsOn = isOn;

    protected override void OnToggled(bool isOn) => Changes.OnNext(new Param(_rarity, isOn));

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        // The same number fills the label and goes into the reports, so the two cannot differ.
        _text.Text = TextFormat.Of("TXT_GEN@UI_CardList_FilterDialog_Filter_RarityButton", _rarity);
    }

    public readonly record struct Param(int rarity, bool isOn);
}
