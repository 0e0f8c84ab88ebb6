/*
 * Sizes a bar along one axis to the share of a frame that a value has of its maximum. Both
 * components store value and maximum, then run their own OnRectChanged, which hands everything to
 * GaugeSizes.Apply; a layout change takes the same path, so the bar keeps its share when the frame
 * is resized.
 */
using System.Numerics;
using Tempolane.Engine;

namespace Vay;

/// <summary>A bar that is as long as a value asks.</summary>
public sealed partial class UISimpleGauge : Component
{
    [FromScene(Optional = true)] private RectTransform? _frame;
    [FromScene(Optional = true)] private RectTransform? _gaugeImage;
    [FromScene(Optional = true)] private bool _horizontal = true;
    [FromScene(Optional = true)] private long _maxValue = 100;
    [FromScene(Optional = true)] private long _value;
    /// <summary>
    /// While this is false the frame goes out as null and Apply does nothing, so the bar keeps its
    /// present size until a setter has run.
    /// </summary>
    private bool _isShown;

    public void SetValue(long value) => SetValue(value, _maxValue);

    public void SetMaxValue(long maxValue) => SetValue(_value, maxValue);

    public void SetValue(long value, long maxValue)
    {
        _maxValue = maxValue;
        // The capped value is what is stored: 80 under a maximum of 50 becomes 50, and stays 50 if
        // the maximum later rises to 100.
        _value = Math.Min(value, maxValue);
        _isShown = true;
        OnRectChanged();
    }

    protected override void OnRectChanged() => GaugeSizes.Apply(_isShown ? _frame : null, _gaugeImage, _horizontal, _value, _maxValue);
}

/// <summary>A bar behind a mask that opens as far as a value asks.</summary>
public sealed class UISimpleMaskGauge : Component
{
    [FromScene(Optional = true)] private RectTransform? _frame;
    [FromScene(Optional = true)] private Mask? _mask;
    [FromScene(Optional = true)] private RectTransform? _gaugeImage;

    /// <summary>Set, the mask's width follows the value, otherwise its height.</summary>
    [FromScene(Optional = true)] private bool _vertical = true;
    [FromScene(Optional = true)] private int _maxValue = 100;
    [FromScene(Optional = true)] private int _value;
    private bool _isShown;

    public float GaugeSize => _frame == null ? 0 : _vertical ? _frame.Width : _frame.Height;

    public void SetValue(int value) => Set(value, _maxValue);

    public void SetMaxValue(int maxValue) => Set(_value, maxValue);

    protected override void OnRectChanged() => GaugeSizes.Apply(_isShown ? _frame : null, _mask?.Rect, _vertical, _value, _maxValue);

    private void Set(int value, int maxValue)
    {
        _maxValue = maxValue;
        _value = Math.Min(value, maxValue);
        _isShown = true;
        OnRectChanged();
    }
}

internal static class GaugeSizes
{
    public static void Apply(RectTransform? frame, RectTransform? bar, bool isWidth, double value, double maxValue)
    {
        if (frame == null || bar == null)
        {
            return;
        }

        // As doubles, 30 of 120 give 0.25 rather than an integer 0, so a frame 200 wide gets a bar
        // 50 wide. A maximum of zero or less empties the bar instead of dividing by it.
        var share = maxValue > 0 ? (float)(value / maxValue) : 0;
        bar.Size = isWidth ? new Vector2(frame.Width * share, bar.Height) : new Vector2(bar.Width, frame.Height * share);
    }
}
