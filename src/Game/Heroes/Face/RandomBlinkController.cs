/*
 * Drives the two blink shapes of a face mesh through the states of BlinkState. Init supplies the
 * mesh and SetupTrack the clips, which are copied into ranges. UpdateAtLate finds the range around
 * the timeline's time and lets Step advance the state. The timeline only selects the range; waits
 * and blinks are counted in real frame time.
 */
using System.Numerics;
using Tempolane.Engine;

namespace Vay;

/// <summary>Lets a hero on the stage blink at random moments, where the choreography allows it.</summary>
public sealed class RandomBlinkController
{
    private readonly List<Range> _ranges = [];
    private int _index_blink_Eyebrow;
    private int _index_blink_Eye;
    private SkinnedMesh? _mesh;
    private RandomBlinkSettingsTrack? _track;
    private bool _initialized;
    private BlinkState _blinkState;
    private float _remainingIntervalSec;
    private float _remainingHalfLengthSec;

    private enum BlinkState { Out, Waiting, Down, Up }

    public void Init(SkinnedMesh? mesh)
    {
        _mesh = mesh;
        _initialized = mesh != null;
        _index_blink_Eyebrow = mesh?.FindShape("blend.fc_blink_Eyebrow") ?? -1;
        _index_blink_Eye = mesh?.FindShape("blend.fc_blink_Eye") ?? -1;
    }

    public void SetupTrack(RandomBlinkSettingsTrack? track)
    {
        _track = track;
        UpdateRanges();
    }

    /// <summary>
    /// The ranges are copies, so a change to the clips shows only after another call.
    /// </summary>
    public void UpdateRanges()
    {
        if (_track == null)
        {
            return;
        }

        _ranges.Clear();
        _ranges.AddRange(_track.Clips.OfType<RandomBlinkSettingPlayableAsset>()
            .Select(clip => new Range((float)clip.Start, (float)clip.End, clip.IntervalSec, clip.OneTimeLengthSec)));
    }

    /// <summary>One step, at a time of the motion timeline.</summary>
    public void UpdateAtLate(float currentTime)
    {
        if (!_initialized)
        {
            return;
        }

        // Both ends belong to a range, and where ranges overlap the first in the list wins.
        foreach (var range in _ranges)
        {
            if (range.startTime <= currentTime && currentTime <= range.endTime)
            {
                Step(range);
                return;
            }
        }

        _blinkState = BlinkState.Out;
    }

    private void Step(Range range)
    {
        var half = range.HalfLengthSec;
        if (_blinkState is BlinkState.Out or BlinkState.Waiting)
        {
            _remainingHalfLengthSec = half;
            _remainingIntervalSec -= GameTime.RealDelta;
            // On entering a range the state is Out, and what is left of an older wait doesn't
            // count: a new wait is drawn first, so no blink starts at once.
            if (_blinkState == BlinkState.Out || _remainingIntervalSec <= 0)
            {
                _remainingIntervalSec = range.RandomIntervalSec;
                _blinkState = _blinkState == BlinkState.Out ? BlinkState.Waiting : BlinkState.Down;
            }

            return;
        }

        _remainingHalfLengthSec -= GameTime.RealDelta;
        // With a half length of 0.1 s, 0.025 s into a half leaves 0.75, which gives weight 25
        // while closing and 75 while opening. The floor of 0 makes a half end at exactly 100 or 0
        // when a long frame overshoots it.
        var left = Math.Max(_remainingHalfLengthSec, 0) / half;
        var weight = (_blinkState == BlinkState.Down ? 1 - left : left) * 100;
        _mesh!.SetWeight(_index_blink_Eyebrow, weight);
        _mesh.SetWeight(_index_blink_Eye, weight);
        if (_remainingHalfLengthSec <= 0)
        {
            _remainingHalfLengthSec = half;
            _blinkState = _blinkState == BlinkState.Down ? BlinkState.Up : BlinkState.Waiting;
        }
    }

    private readonly record struct Range(float startTime, float endTime, Vector2 intervalSec, float oneTimeLengthSec)
    {
        public float RandomIntervalSec => float.Lerp(intervalSec.X, intervalSec.Y, Chance.Shared.NextSingle());

        /// <summary>
        /// The lower limit keeps Step from dividing by zero when a clip has a blink length of 0.
        /// </summary>
        public float HalfLengthSec => Math.Max(oneTimeLengthSec * 0.5f, 0.01f);
    }
}
