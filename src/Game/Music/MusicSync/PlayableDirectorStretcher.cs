/*
 * Drives a timeline by writing its time on each update while it plays. The time comes from the
 * seconds since _startTime, which is taken on waking and again whenever the player reports that it
 * was played, multiplied by the rate.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>Plays the timeline of its object at a rate of its own, by setting the time from the game's clock.</summary>
public sealed class PlayableDirectorStretcher : Component
{
    [FromScene(Optional = true)] private float _playRate = 1;
    [FromScene(Optional = true)] private bool _loop;
    private TimelinePlayer? _target;
    private double _startTime;

    public float PlayRate
    {
        get => _playRate;
        set => _playRate = value;
    }

    public void OnPlayed(TimelinePlayer player) => _startTime = GameTime.Now;

    public void OnStopped(TimelinePlayer player)
    {
    }

    public void OnPaused(TimelinePlayer player)
    {
    }

    protected override void OnWake()
    {
        _startTime = GameTime.Now;
        _target = Object.Get<TimelinePlayer>();
        if (_target != null)
        {
            _target.Played += OnPlayed;
            _target.Stopped += OnStopped;
            _target.Paused += OnPaused;
        }
    }

    protected override void OnUpdate()
    {
        // A duration of 0 is left out, as the remainder by it would be no number.
        if (_target is { IsPlaying: true, Duration: > 0 })
        {
            // At rate 2, 1.5 seconds after the start give 3; looping over a duration of 2 makes
            // that 1, otherwise the time runs on past the end.
            var time = (GameTime.Now - _startTime) * _playRate;
            _target.Time = _loop ? time % _target.Duration : time;
        }
    }

    protected override void OnDestroy()
    {
        if (_target != null)
        {
            _target.Played -= OnPlayed;
            _target.Stopped -= OnStopped;
            _target.Paused -= OnPaused;
        }
    }
}
