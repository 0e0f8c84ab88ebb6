using Tempolane.Engine;
using Vay.BeatSync;
using Vay.Timeline;

namespace Vay.Ingame;

/// <summary>Lets the stage wait in a loop until the matching has ended, then begins the count-down.</summary>
public sealed class IngameCountDownController : Component
{
    [FromScene] private BackgroundPlayer _bgPlayer;

    /// <summary>Seconds of its timeline after which the count-down may begin.</summary>
    [FromScene(Optional = true)] private float _startCountDownTime = 1;
    private TimelinePlayer? _playableDirector;
    private bool _calledStartCountDown;
    private bool _isInitialized;

    /// <summary>Lets the timeline leave its loop at the next end.</summary>
    public bool Trigger { get; set; }

    public bool MatchingEnded { get; set; }

    public void Setup()
    {
        _calledStartCountDown = Trigger = false;
        _playableDirector = Get<TimelinePlayer>();
        if (_playableDirector is { } player)
        {
            foreach (var track in player.Asset?.Tracks ?? [])
            {
                if (track is DlightColorIndexTrack)
                {
                    player.Bind(track, _bgPlayer.Get<ColorIndexController>());
                }
            }

            Object.SetActive(true);
            player.Time = 0;
            player.Play();
        }

        _isInitialized = true;
    }

    public void StartCountDown() => _bgPlayer.StartCountDown();

    public void Stop()
    {
        _playableDirector?.Stop();
        Object.SetActive(false);
    }

    protected override void OnUpdate()
    {
        if (!_isInitialized || _calledStartCountDown || !MatchingEnded)
        {
            return;
        }

        // The rest of the loop would only keep the player waiting.
        if (_playableDirector is { } player && player.Time < _startCountDownTime)
        {
            player.Time = _startCountDownTime;
        }

        _calledStartCountDown = true;
        StartCountDown();
    }
}
