/*
 * Ties one toggle to the fog: opening the panel reads the current state, a change applies at once
 * while the toggle's object is active, and closing writes the toggle's state once more.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>Switches the fog of the scene.</summary>
public sealed class ChangeFogView : DebugPanelView
{
    [FromScene] private Toggle _fog;

    public void OnSetSlider(float value) { }

    protected override void OnWake()
    {
        base.OnWake();
        _fog.Changed.AsObservable().Where(_ => _fog.Object.IsActive).Subscribe(isOn => Surroundings.ShowsFog = isOn).AddTo(this);
    }

    protected override void OnShowButtonClicked()
    {
        _fog.IsOn = Surroundings.ShowsFog;
        base.OnShowButtonClicked();
    }

    protected override void OnCloseButtonClicked()
    {
        Surroundings.ShowsFog = _fog.IsOn;
        base.OnCloseButtonClicked();
    }
}
