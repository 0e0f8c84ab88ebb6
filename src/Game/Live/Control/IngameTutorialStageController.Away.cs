/*
 * Holds the tutorial song while the player is away or has a question or notice open, and resumes
 * it after a countdown. HoldForPlayer is called on updates and starts HoldAsync, which pauses the
 * lesson timelines and the game until IsWaitingForPlayer is false. The dialogs only set _isAsking;
 * the hold reacts to that flag.
 */
using Tempolane.Engine;
using Vay.Timeline;

namespace Vay.Ingame;

// A player who switches to another window, or is asked something, misses neither notes nor lessons.
public sealed partial class IngameTutorialStageController
{
    private bool _isAsking;
    /// <summary>
    /// Set before HoldAsync first awaits, so the next update does not start a second hold.
    /// </summary>
    private bool _isHeld;

    private bool IsWaitingForPlayer => _isAsking || Loop.Current.IsPlayerAway;

    private bool IsSongRunning => _currentState is PlayState.Playing or PlayState.Pause && _chartPlayer is { IsChartEnded: false };

    private async Task AskToSkipAsync()
    {
        _isAsking = true;
        if (await this.ConfirmAsync("TXT_UI@Ingame_Pause_Title", "TXT_UI@TutorialLesson_SkipDesc", "TXT_UI@TutorialLesson_Skip", "TXT_UI@Ingame_Pause_Resume", isFinal: true))
        {
            // _isAsking stays true here, so a held song does not start its countdown while the
            // stage is being left.
            Retired();
        }
        else
        {
            _isAsking = false;
        }
    }

    /// <summary>Nobody can learn to play to a song that has fallen silent.</summary>
    private void OnSoundCut()
    {
        if (!_isAsking && IsSongRunning)
        {
            TellOfSilenceAsync().Forget("Telling that the sound has stopped");
        }
    }

    private async Task TellOfSilenceAsync()
    {
        _isAsking = true;
        await this.NotifyAsync("TXT_UI@Ingame_Pause_Title", "TXT_UI@TutorialLesson_SilentDesc", "TXT_UI@Ingame_Pause_Resume");
        _isAsking = false;
    }

    private void HoldForPlayer()
    {
        if (IsWaitingForPlayer && !_isHeld && IsSongRunning)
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
        // Remembers just the timelines that were playing, so one that stood still is not started
        // afterwards.
        var running = _tutorialDirector.FindAll(lessons => lessons.IsPlaying);
        running.ForEach(lessons => lessons.Pause());
        _tutorialObjects.ForEach(one => one.SetActive(false));
        IsPaused = true;
        do
        {
            await WaitUntil(() => !IsWaitingForPlayer);
            _uiController.ShowUnpauseCountDown(_unPausedCountDownTime);
            await WaitUntil(() => _uiController.IsUnpauseCountDownEnded);
        }
        while (IsWaitingForPlayer);

        _isHeld = IsPaused = false;
        foreach (var lessons in running)
        {
            // The time is moved before Play, and Evaluate then applies the timeline at that time
            // at once.
            lessons.Time = TimeToGoOn(lessons);
            lessons.Play();
            lessons.Evaluate();
        }
    }
}
