/*
 * Pairs a toggle with a colour id set in the scene and reports both on a change, so that the
 * filter dialog can add or remove that id.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>Lets cards of one colour through.</summary>
public sealed class ZRNCardListAttributeColorFilterButton : CardFilterToggle<ZRNCardListAttributeColorFilterButton.Param>
{
    [FromScene] private int _id;
    [FromScene] private UIImage _image;
    [FromScene] private UITextPro _text;

    public int Id => _id;

    public Observable<Param> OnValueChangedAsObservable() => Changes;

    /// <summary>
    /// The toggle may report this like a press, which is why the dialog ignores changes while it
    /// sets its buttons.
    /// </summary>
    public void SetIsOn(bool isOn) => _toggle.IsOn = isOn;

    protected override void OnToggled(bool isOn) => Changes.OnNext(new Param(_id, isOn));

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        // With an id that the master lacks, image and text stay as the scene has them.
        if (MasterManager.AttributeColorMaster.Records.TryGetValue(_id, out var color))
        {
            _image.LoadImage(color.IconImageAsset);
            _text.Text = MasterManager.GetText(color.AttributeColorName);
        }
    }

    public readonly record struct Param(int id, bool isOn);
}
