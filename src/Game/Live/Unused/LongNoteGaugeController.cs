/*
 * Spreads the beats left of a long note over the child gauges, which run down one after another
 * from the first. SetupGauges stores the timing, collects the widgets and hides those without a
 * share; UpdateGauges refills them from the current beat.
 */
using System.Numerics;
using Tempolane.Engine;

namespace Vay;

/// <summary>Shows what is left of a long note as a row of gauges, one a bar. The last gauge holds the note's last bar.</summary>
public sealed class LongNoteGaugeController : Component, INeedsRect
{
    private LongNoteGaugeWidget[] _widgetList = [];
    private float _noteLength;
    private float _noteJustBeat;
    private float _noteEndBeat;
    private float _numerator = 4;

    public void SetupGauges(float noteLength, float noteJustBeat, float noteEndBeat, Vector2 position, float numerator)
    {
        (_noteLength, _noteJustBeat, _noteEndBeat, _numerator) = (noteLength, noteJustBeat, noteEndBeat, numerator);
        _widgetList = [.. Object.GetAllInChildren<LongNoteGaugeWidget>(includeInactive: true)];
        if (_widgetList.Length == 0)
        {
            return;
        }

        SetPosition(position);
        for (var i = 0; i < _widgetList.Length; i++)
        {
            var beats = BeatsOf(i, _noteLength);
            if (beats > 0)
            {
                _widgetList[i].Setup(beats, numerator);
            }
            else
            {
                _widgetList[i].Object.SetActive(false);
            }
        }
    }

    public void SetPosition(Vector2 position) => Rect.AnchoredPosition = position;

    public void UpdateGauges(float currentBeat)
    {
        // Before the just beat the loop does not run, so the gauges keep the fill from their
        // setup.
        for (var i = 0; currentBeat >= _noteJustBeat && i < _widgetList.Length; i++)
        {
            _widgetList[i].SetSliderValue(BeatsOf(i, _noteEndBeat - currentBeat));
        }
    }

    /// <summary>
    /// With 3 gauges, 4 beats a bar and 10 beats left, gauge 0 gets 10 - 8 = 2 and the others 4. At
    /// 6 left it gets -2, so zero or less means used up.
    /// </summary>
    private float BeatsOf(int widget, float beatsLeft) => Math.Min(beatsLeft - (_widgetList.Length - 1 - widget) * _numerator, _numerator);
}
