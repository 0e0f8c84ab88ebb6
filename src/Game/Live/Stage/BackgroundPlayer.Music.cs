/*
 * UpdateByMusicSecond passes the music second to the followers, while the timelines run as players
 * of their own that are moved, played, paused and stopped here. The flag IsStageDirectionEnable
 * gates the followers, and ToggleStageDirectionEnable must be called after changing it, to bring
 * the controllers to the current second or back to a neutral look. The screen's movie is driven
 * separately through the screen contents controller.
 */
using Tempolane.Engine;

namespace Vay.BeatSync;

// Moves the stage to the music second, frame by frame.
public sealed partial class BackgroundPlayer
{
    /// <summary>
    /// A negative value means that no second has been kept yet; 0 is a valid one.
    /// </summary>
    private float _screenPauseLastTime = -1;

    /// <summary>The mixers of the lights look forward only, like the schedules.</summary>
    private MusicFollowers Followers => field ??= new MusicFollowers(
        [
            _stageLightController, _penLightController, _gimmickController, _activationController, _screenContentsController, _materialColorController,
            _sideScreenController, _musicItemController,
        ],
        () => _lightingDirector?.Rebuild());

    /// <summary>
    /// A missing director counts as not playing, so a stage lacking one of the three gives false.
    /// </summary>
    public bool IsTimelinePlaying => _lightingDirector is { IsPlaying: true } && _motionDirector is { IsPlaying: true } && _cameraDirector is { IsPlaying: true };

    public void UpdateByMusicSecond(float musicSecond)
    {
        // With the direction off the followers stay where they are, which is why switching it on
        // again has to search their lists.
        if (!IsStageDirectionEnable)
        {
            return;
        }

        Followers.MoveTo(musicSecond);
    }

    /// <summary>Each timeline stops at its own end.</summary>
    public void SetTimelineTime(float second)
    {
        _lightingDirector.MoveTo(second);
        _motionDirector.MoveTo(second);
        _cameraDirector.MoveTo(second);
    }

    public void PlayTimeline()
    {
        _lightingDirector?.Play();
        _motionDirector?.Play();
    }

    public void PauseTimeline()
    {
        _lightingDirector?.Pause();
        _motionDirector?.Pause();
        _cameraDirector?.Pause();
    }

    public void StopTimeline()
    {
        _lightingDirector?.Stop();
        _motionDirector?.Stop();
        _cameraDirector?.Stop();
    }

    public void StartGame()
    {
        // The timelines are moved to the start before they play, so that nothing is shown from an
        // earlier position.
        SetTimelineTime(0);
        PlayTimeline();
        _stageLightController?.ResetLightingIndex();
        _activationController?.OnGameStart();
    }

    public void VideoPlayerUpdateByMusicSecond(float musicSecond) => _screenContentsController?.SetVideoTime(musicSecond);

    /// <summary>Holds the screen's movie where the live ended: the first second that is given counts.</summary>
    public void PauseVideoPlayerLast(float musicSecond)
    {
        if (_screenPauseLastTime < 0)
        {
            // If the calls give 120.5 and then 121, both set the movie to 120.5.
            _screenPauseLastTime = musicSecond;
        }

        _screenContentsController?.SetVideoTime(_screenPauseLastTime);
    }

    /// <summary>
    /// Also halts the movie when the stage direction is switched off, not only around a pause.
    /// </summary>
    public void PauseScreenVideoInUnpausing() => _screenContentsController?.PauseVideo();

    public void PlayScreenVideoPlayerInPausing() => _screenContentsController?.PlayVideo();

    public void SetScreenCharaCameraActive(bool active)
    {
        if (active)
        {
            _screenContentsController?.ActivateCharaCamera();
        }
        else
        {
            _screenContentsController?.DeactivateCharaCamera();
        }
    }

    /// <summary>Hides the notes without touching them.</summary>
    public void SetNote3DCameraVisible(bool visible) => _noteCameras?.Show(visible);

    /// <summary>
    /// Does nothing before OnWake, which creates the note cameras.
    /// </summary>
    public void SetNotesCameraState(bool state) => _noteCameras?.SetActive(state);

    /// <summary>Applies <see cref="IsStageDirectionEnable"/> after it was changed, and gives it.</summary>
    public bool ToggleStageDirectionEnable()
    {
        if (_lightingDirector != null)
        {
            // Set before the branches, so the director is already enabled when Play is called on
            // it below.
            _lightingDirector.Enabled = IsStageDirectionEnable;
        }

        if (IsStageDirectionEnable)
        {
            PlayScreenVideoPlayerInPausing();
            // The controllers got no seconds while the direction was off. If it went off at 30 and
            // comes back at 95, their lists are searched for 95 instead of going on from 30.
            // BeatSyncManager must exist here.
            var second = BeatSyncManager.Instance!.CurrentMusicTime.Second;
            _gimmickController?.SearchListIndex(second);
            _penLightController?.SearchListIndex(second);
            _stageLightController?.SearchListIndex(second);
            _materialColorController?.SearchListIndex(second);
            _activationController?.SearchListIndex(second);
            _screenContentsController?.SearchListIndex(second);
            _lightingDirector?.Play();
            _artSpotWidgetController?.AllFunc(static widget => widget.Show(true));
        }
        else
        {
            PauseScreenVideoInUnpausing();
            _lightingDirector?.Pause();
            // The followers no longer change anything from here on, so what they last left on
            // lights, heroes and materials has to be undone once by these calls.
            _colorIndexController?.ChangeAllDlightColor();
            ResetCharacterColor();
            _gimmickController?.StopAll();
            _materialColorController?.ChangeOriginalColors();
            _stageLightController?.StopAllStageLight();
            _artSpotWidgetController?.AllFunc(static widget => widget.Show(false));
            _charaSpotLightController?.HideAllCharacterSpotLight();
        }

        return IsStageDirectionEnable;
    }
}
