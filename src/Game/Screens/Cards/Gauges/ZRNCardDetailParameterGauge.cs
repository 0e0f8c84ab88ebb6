/*
 * Draws a bar and its rounded number from a rate and a maximum. The setters redraw at once, while
 * OnUpdate compares the current state with the last drawn one, which is how a rate written from
 * outside gets noticed.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>A bar with its value. Clips may drive its rate; it draws only when something changed.</summary>
public sealed class ZRNCardDetailParameterGauge : Component
{
    [FromScene] private RectTransform _gaugeFrame;
    [FromScene] private RectTransform _gaugeRect;
    [FromScene(Optional = true)] private RichText? _valueText;
    [FromScene(Optional = true)] private RichText? _maxValueText;
    [FromScene] private float _maxValue;
    [FromScene(Optional = true)] private float _rate;

    private float _prevValue = float.MinValue;
    private float _prevMaxValue = float.MinValue;

    /// <summary>
    /// Keeps the rate, so the shown value scales along: at a rate of 0.5, going from 100 to 200
    /// turns 50 into 100.
    /// </summary>
    public void SetGaugeMaxValue(float max)
    {
        _maxValue = max;
        UpdateViewState();
    }

    public void SetGaugeValue(float value)
    {
        _rate = _maxValue > 0 ? value / _maxValue : 0;
        UpdateViewState();
    }

    public void UpdateViewState()
    {
        var value = _rate * _maxValue;
        if (_maxValue != _prevMaxValue && _maxValueText != null)
        {
            _maxValueText.SetCount((int)_maxValue);
            _prevMaxValue = _maxValue;
        }

        if (value == _prevValue)
        {
            return;
        }

        _prevValue = value;
        _valueText?.SetCount((int)MathF.Round(value, MidpointRounding.AwayFromZero));
        // The left inset is taken off both sides: a frame of 200 with an inset of 5 gives 95 at
        // half rate. Clamping limits the bar, not the text.
        _gaugeRect.Width = (_gaugeFrame.Width - 2 * _gaugeRect.OffsetMin.X) * Math.Clamp(_rate, 0, 1);
    }

    protected override void OnUpdate() => UpdateViewState();
}
