using Tempolane.Engine;
using Vay.BeatSync;
using Vay.Ingame;

namespace Vay.Timeline;

/// <summary>
/// Moves the timeline of the lessons by the song, so that they come at their notes also when sound or frames are late.
/// The timeline's time is the song's second plus the pauses before it; only in a pause does it run by itself.
/// </summary>
public sealed class TutorialLessonClock : Component
{
    [FromScene] private TimelinePlayer _lessons;

    private readonly List<TimelineClip> _pauses = [];

    /// <summary>Before the live, so that a lesson holds the song in the frame in which it is due.</summary>
    protected override int UpdateOrder => UpdateOrders.Live - 1;

    protected override void OnWake()
    {
        _pauses.AddRange(_lessons.Asset!.Tracks.OfType<TutorialPauseTrack>().SelectMany(track => track.Clips));
        _pauses.Sort((a, b) => a.Start.CompareTo(b.Start));
    }

    protected override void OnUpdate()
    {
        if (_lessons.IsPlaying)
        {
            _lessons.Time = TimeAfter(_lessons.Time, BeatSyncManager.Instance!.CurrentMusicTime.Second);
            _lessons.Evaluate();
        }
    }

    private double TimeAfter(double time, double musicSecond)
    {
        var paused = 0.0;
        foreach (var pause in _pauses)
        {
            if (time < pause.Start)
            {
                return Math.Clamp(musicSecond + paused, time, pause.Start);
            }

            if (time < pause.End)
            {
                return time + GameTime.Delta;
            }

            paused += pause.Duration;
        }

        return Math.Max(time, musicSecond + paused);
    }
}
