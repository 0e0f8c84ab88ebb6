/*
 * Shows up to one bar of beats on a slider and marks the inner beats with copies of a template
 * line. Setup sets the range before the value and rebuilds the lines only when their number
 * differs.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>One bar of a long note, with a line at each beat.</summary>
public sealed class LongNoteGaugeWidget : Component
{
    private const float LineSpacing = 0.25f;

    [FromScene] private Slider _slider;
    [FromScene] private Image _lineBase;
    [FromScene] private RectTransform _lineArea;

    private readonly List<Image> _lines = [];

    public void Setup(float sliderValue, float maxValue)
    {
        (_slider.Min, _slider.Max) = (0, maxValue);
        SetSliderValue(sliderValue);
        var beats = (int)MathF.Floor(maxValue);
        // Four beats have three lines between them, hence the comparison with one less.
        if (_lines.Count != beats - 1)
        {
            SetupLines(beats);
        }

        Object.SetActive(true);
    }

    public void SetSliderValue(float value) => _slider.Value = value;

    public void SetupLines(int numerator)
    {
        _lines.ForEach(line => line.Object.Destroy());
        _lines.Clear();
        for (var i = 1; i < numerator; i++)
        {
            var line = _lineBase.Copy(_lineBase.Transform.Parent);
            // The template is off after the first run, so each copy is switched on explicitly.
            line.Enabled = true;
            // An area 200 wide puts the lines at 50, 100 and 150.
            line.Rect.AnchoredPosition = line.Rect.AnchoredPosition with { X = _lineArea.Width * LineSpacing * i };
            _lines.Add(line);
        }

        _lineBase.Enabled = false;
    }
}
