using Tempolane.Engine;
using Vay.Timeline;

namespace Vay.Ingame;

// A player who switches to another window misses neither notes nor lessons.
public sealed partial class IngameTutorialStageController
{
    private bool _isAway;
    private bool _isHeld;

    protected override void OnFocus(bool focused)
    {
        _isAway = !focused;
        if (_isAway && !_isHeld && _currentState is PlayState.Playing or PlayState.Pause && _chartPlayer is { IsChartEnded: false })
        {
            HoldAsync().Forget("Waiting for the player");
        }
    }

    /// <summary>A lesson that was interrupted begins again.</summary>
    private static double TimeToGoOn(TimelinePlayer lessons) =>
        lessons.Asset!.Tracks.OfType<TutorialPauseTrack>().SelectMany(track => track.Clips).FirstOrDefault(pause => pause.Start <= lessons.Time && lessons.Time < pause.End)?.Start ?? lessons.Time;

    private async Task HoldAsync()
    {
        _isHeld = true;
        var running = _tutorialDirector.FindAll(lessons => lessons.IsPlaying);
        running.ForEach(lessons => lessons.Pause());
        _tutorialObjects.ForEach(one => one.SetActive(false));
        IsPaused = true;
        do
        {
            await WaitUntil(() => !_isAway);
            _uiController.ShowUnpauseCountDown(_unPausedCountDownTime);
            await WaitUntil(() => _uiController.IsUnpauseCountDownEnded);
        }
        while (_isAway);

        _isHeld = IsPaused = false;
        foreach (var lessons in running)
        {
            lessons.Time = TimeToGoOn(lessons);
            lessons.Play();
            lessons.Evaluate();
        }
    }
}
