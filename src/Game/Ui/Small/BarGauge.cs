/*
 * Drives a slider and two number texts separately: SetRate moves the bar and SetValue writes the
 * numbers, so a caller that changes both needs both calls.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>A bar with its current and maximum value.</summary>
public sealed partial class BarGauge : Component
{
    [FromScene] private Slider _gaugeBar;
    [FromScene] private UITextPro _valueText;
    [FromScene] private UITextPro _maxValueText;

    public void SetRate(float rate) => _gaugeBar.Value = rate;

    public void SetValue(long current, long maximum)
    {
        _valueText.RichText.SetCount(current);
        _maxValueText.RichText.SetCount(maximum);
    }
}
