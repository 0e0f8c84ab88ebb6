/*
 * Ties timelines to the song in two ways. Due beats and measures restart them from 0, while
 * OnUpdate watches the clock's tempo and hands a matching rate to the stretchers beside them. A
 * timeline without a stretcher is restarted too, but its rate is left alone. Initalize may be
 * called before the first frame, which then does nothing more.
 */
using Tempolane.Engine;

namespace Vay.MusicSync;

/// <summary>Restarts small timelines on a beat or measure, and lets them run as fast as the song.</summary>
public sealed class MSPlayTimeline : MusicSyncModifierBase
{
    /// <summary>Beats per minute at which the timelines run as they were made.</summary>
    public const float BaseTempo = 112.5f;

    [FromScene(Optional = true)] private TimelinePlayer[] _timelines = [];
    private readonly List<PlayableDirectorStretcher> _stretchers = [];
    /// <summary>
    /// Stays 0 while there is no clock, so that OnUpdate adopts the tempo once one appears.
    /// </summary>
    private float _currentTempo;
    private bool _isInitialized;

    public float BaseRate { get; set; }

    /// <summary>Sets itself up, once.</summary>
    public void Initalize()
    {
        if (_isInitialized)
        {
            return;
        }
        // Subscribes to the clock; the guard above keeps a second call from doubling each
        // reaction.
        base.OnFirstFrame();
        if (_timelines.Length == 0 && Object.Get<TimelinePlayer>() is { } own)
        {
            _timelines = [own];
        }
        _stretchers.AddRange(_timelines.Select(timeline => timeline.Object.Get<PlayableDirectorStretcher>()).OfType<PlayableDirectorStretcher>());
        AdoptTempo();
        _isInitialized = true;
    }

    public void ChangePlayRate(float playRate)
    {
        foreach (var stretcher in _stretchers)
        {
            stretcher.PlayRate = playRate;
        }
    }

    protected override void OnFirstFrame() => Initalize();

    protected override void OnUpdate()
    {
        if (Clock is { } clock && !MathfUtils.Equal(clock.CurrentMusicTime.Tempo, _currentTempo))
        {
            AdoptTempo();
        }
    }

    protected override void OnBeatImpl(int num) => Restart();

    protected override void OnMeasureImpl(int num) => Restart();

    private void AdoptTempo()
    {
        if (Clock is { } clock)
        {
            _currentTempo = clock.CurrentMusicTime.Tempo;
            // A song at 150 beats per minute gives 150 / 112.5, a rate of about 1.33.
            BaseRate = _currentTempo / BaseTempo;
            ChangePlayRate(BaseRate);
        }
    }

    private void Restart()
    {
        foreach (var timeline in _timelines)
        {
            if (timeline.IsPlaying)
            {
                timeline.Stop();
            }
        }
        foreach (var timeline in _timelines)
        {
            timeline.Time = 0;
            timeline.Play();
        }
    }
}
