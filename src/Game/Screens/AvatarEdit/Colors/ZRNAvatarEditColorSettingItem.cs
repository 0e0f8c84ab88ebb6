/*
 * Reports its colour id through OnValueChanged when its toggle goes on, by a tap or by TurnOn, and
 * reports nothing when it goes off. Id and callback are read at that moment, so both may be set
 * after OnWake.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>One colour swatch.</summary>
public sealed class ZRNAvatarEditColorSettingItem : Component
{
    [FromScene] private Graphic _colorImage;
    [FromScene] private Toggle _toggle;
    private int _colorId;

    public Action<int>? OnValueChanged { get; set; }

    public bool IsOn => _toggle.IsOn;

    public void TurnOn() => _toggle.IsOn = true;

    public void TurnOff() => _toggle.IsOn = false;

    public void SetColorId(int colorId, Color color) => (_colorId, _colorImage.Color) = (colorId, color);

    protected override void OnWake() => _toggle.WhenOn(this, () => OnValueChanged?.Invoke(_colorId));
}
