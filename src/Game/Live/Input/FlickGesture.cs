/*
 * Turns the touches of one finger into flick flags with a place, angle and length. AddTouchData
 * stores each touch in a history of steps, then compares the last two places with both
 * descriptors. A Start must come first, as steps count from its time. The flags speak of the
 * latest touch only, so they must be read before the next one.
 */
using System.Numerics;
using Tempolane.Engine;
using FlickGestureDescriptor = Vay.Ingame.IngameInputManager.FlickGestureDescriptor;

namespace Vay.Ingame;

/// <summary>
/// Finds the flicks of one finger. A flick is a long step between two places that follow each other. Places count 60 times
/// a second, whatever the display and the touch screen do: what comes in between moves the latest one on.
/// </summary>
public sealed class FlickGesture(FlickGestureDescriptor nonBegan, FlickGestureDescriptor began)
{
    private const double StepsPerSecond = 60;
    private const double CentimetresPerInch = 2.54;
    private const float DegreesPerRadian = 57.29578f;

    private readonly TouchDataHistory _touchDataHistory = new();
    private double _startTime;
    private long _latestStep;

    public enum GesturePhase
    {
        Start,
        Touching,
        Release,
    }

    public bool OnFlicked_NonBegan { get; private set; }
    public bool OnFlicked_Began { get; private set; }
    public Vector2 Position { get; private set; }
    public float Angle { get; private set; }
    public float Cm { get; private set; }

    public void AddTouchData(in TouchData touch, GesturePhase phase)
    {
        if (phase == GesturePhase.Start)
        {
            _touchDataHistory.Reset();
            _startTime = touch.Time;
            // One below the first step, so that a touch in step 0 is added after the start and
            // does not replace it.
            _latestStep = -1;
            _touchDataHistory.Add(touch);
        }
        else
        {
            Follow(touch);
        }

        JudgeFlickValid();
        if (phase == GesturePhase.Release || OnFlicked_NonBegan || OnFlicked_Began)
        {
            // With the history empty after a flick, the next touch only gives a new place to
            // measure from.
            _touchDataHistory.Reset();
        }
    }

    public void ClearFlick() => OnFlicked_NonBegan = OnFlicked_Began = false;

    private void Follow(in TouchData touch)
    {
        // The small addition keeps rounding from pushing a time on a step's edge into the step
        // before.
        var step = (long)Math.Floor(((touch.Time - _startTime) * StepsPerSecond) + 1e-6);
        if (_touchDataHistory.Length > 0 && step == _latestStep)
        {
            _touchDataHistory.ReplaceLast(touch);
            return;
        }

        // If the latest step is 2 and a touch comes 0.11 s after the start, step is 6: the old
        // place is stored again at 0.1 s and the way is measured from there.
        if (_touchDataHistory.Length > 0 && step > _latestStep + 1)
        {
            // The finger rested since it was last heard of.
            _touchDataHistory.Add(new TouchData(_touchDataHistory.Last.Position, _startTime + (step / StepsPerSecond)));
        }

        _touchDataHistory.Add(touch);
        _latestStep = step;
    }

    private void JudgeFlickValid()
    {
        ClearFlick();
        (Position, Angle) = (default, 0);
        if (_touchDataHistory.Length < 2)
        {
            return;
        }

        var latest = _touchDataHistory.Last;
        var before = _touchDataHistory.At(_touchDataHistory.Length - 2);
        OnFlicked_NonBegan = CheckDescription(nonBegan, latest, before);
        OnFlicked_Began = CheckDescription(began, latest, before);
    }

    private bool CheckDescription(FlickGestureDescriptor descriptor, in TouchData latest, in TouchData before)
    {
        var way = latest.Position - before.Position;
        var distance = (float)(way.Length() / Input.DotsPerInch * CentimetresPerInch);
        // Both limits are inclusive. At 254 dots per inch, 100 pixels make 1 cm.
        if (latest.Time - before.Time > descriptor.FlickTime || distance < descriptor.MinimumDistance)
        {
            return false;
        }

        Cm = distance;
        Position = latest.Position;
        Angle = MathF.Atan2(way.Y, way.X) * DegreesPerRadian;
        return true;
    }
}
