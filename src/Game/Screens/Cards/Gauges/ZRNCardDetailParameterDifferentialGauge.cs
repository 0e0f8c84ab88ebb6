/*
 * Draws a new value against a base value as two bars side by side, one for the smaller of the two
 * and one for the gap. SetBaseValue resets both numbers, a later SetGaugeValue moves only the new
 * one, and both redraw through ApplyValues.
 */
using System.Numerics;
using Tempolane.Engine;

namespace Vay;

/// <summary>A bar that shows how a value would change. The difference lies beside the bar, in a row layout.</summary>
public sealed class ZRNCardDetailParameterDifferentialGauge : Component
{
    [FromScene] private RectTransform _gaugeFrame;
    [FromScene] private RectTransform _gaugeRect;
    [FromScene] private Graphic _differential;
    [FromScene] private RichText _valueText;
    [FromScene] private Graphic _icon;
    [FromScene] private float _maxValue;
    [FromScene(Optional = true)] private Color _decreasing = new(1, 0, 0, 1);
    [FromScene(Optional = true)] private Color _increasing = new(0, 1, 0, 1);
    [FromScene(Optional = true)] private Color _default = Color.White;
    [FromScene(Optional = true)] private int _baseValue = 400;
    [FromScene(Optional = true)] private int _newValue = 300;

    public void SetBaseValue(int value)
    {
        _baseValue = value;
        SetGaugeValue(value);
    }

    public void SetGaugeValue(int value)
    {
        _newValue = value;
        ApplyValues();
    }

    /// <summary>
    /// Scales linearly without clamping and needs a nonzero maximum: in a frame 200 wide with a
    /// maximum of 1000, a value of 300 gives a width of 60.
    /// </summary>
    public Vector2 CulclateGaugeSize(RectTransform rect, float value) => new(_gaugeFrame.Width * value / _maxValue, rect.Height);

    public void ApplyValues()
    {
        var change = _newValue - _baseValue;
        // From 400 to 300 the bar covers 300 and the difference 100; from 400 to 500 they cover
        // 400 and 100.
        _gaugeRect.Size = CulclateGaugeSize(_gaugeRect, Math.Min(_baseValue, _newValue));
        _differential.Rect.Size = CulclateGaugeSize(_differential.Rect, Math.Abs(change));
        _valueText.Color = _icon.Color = _differential.Color = change > 0 ? _increasing : change < 0 ? _decreasing : _default;
        _icon.Transform.LocalRotation = Angles.ToRotation(new Vector3(change < 0 ? 180 : 0, 0, 0));
        _icon.Object.SetActive(change != 0);
        _differential.Object.SetActive(change != 0);
        _valueText.SetCount(_newValue);
    }
}
