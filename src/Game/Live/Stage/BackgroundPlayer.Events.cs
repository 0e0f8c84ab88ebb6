/*
 * Leads the stage from the end of matching through the count-down into the song, and later to the
 * result. OnMatchingEnded either signals the count-down controller or calls StartCountDown itself;
 * the count-down runs unawaited and ends in BeginSong, which starts the timelines and sets
 * IsCountDownEnded. PlayResultTimeline then stops the song's direction and hands the picture to
 * the result. The flags for a started count-down and a shown result together decide IsOnStage.
 */
using Tempolane.Engine;
using Vay.Ingame;

namespace Vay.BeatSync;

// Count-down and result.
public sealed partial class BackgroundPlayer
{
    private const string LiveStartCue = "SE_Ingame_Cheers_LiveStart";
    private const int GraphicLevelWithSongInfo = 1;

    private bool _countDownStarted;
    private bool _isResultShown;
    private SoundManager.PlaybackContext? _clapContext;

    public bool IsCountDownEnded { get; private set; }

    /// <summary>Takes the place of the settings' count-down, for songs that shall begin at once.</summary>
    public float? CountDownSeconds { get; set; }

    /// <summary>From the count-down on, until the result has the picture for itself.</summary>
    public bool IsOnStage => _countDownStarted && !_isResultShown;

    public void OnMatchingEnded()
    {
        // With a controller only its flags are set here; the count-down does not start in this
        // call.
        if (_countDownController is { } controller)
        {
            controller.Trigger = controller.MatchingEnded = true;
        }
        else
        {
            StartCountDown();
        }
    }

    /// <summary>Counts down to the song, once a stage.</summary>
    public void StartCountDown()
    {
        if (_countDownStarted)
        {
            return;
        }

        // Set before any work, so that a repeated call returns above instead of running a second
        // count-down and a second BeginSong.
        _countDownStarted = true;
        _cameraDirector.SwitchOff();
        _resultDirector.SwitchOff();
        LiveMatchingMenu.Find()?.EndMatching();
        _screenContentsController?.ActivateSongInfo_CountDown();
        // Shows the normal models and hides those of the fever.
        CharacterList.ForEach(character => character.modelObj?.SetActive(character.isNormal));
        CountDown().Forget("The count-down");
        // Kept so that BeginSong can stop the cheers when the song starts.
        _clapContext = SoundManager.Instance?.PlayByCueId(LiveStartCue);
    }

    /// <summary>Switches the objects on for one frame, so that their first real appearance costs nothing.</summary>
    public Task ShowDefaultHideObjectsTemporarily(SceneObject[] objects) => StageSchedule.CompileShaders([.. objects], this);

    public void ChangePenlightColor(int percentageIndex, int colorIndex) => _penLightController?.ChangePenlightColor(percentageIndex, colorIndex);

    public void ChangePenlightColorPercentage(int percentageIndex, float value) => _penLightController?.ChangePenlightColorPercentage(percentageIndex, value);

    public void ChangeScreen_SongInfo() => _screenContentsController?.ActivateSongInfo_Songinfo();

    public void DeactivateSongInfo() => _screenContentsController?.DeactivateSongInfo();

    public void PlayMatchingTimeline() => _matchingDirector.Restart();

    public void StopMatchingTimeline() => _matchingDirector.SwitchOff();

    public void PlayPenlightAnimation_WaveHand() => _penLightController?.PlayWaveHandAnimation();

    public void PlayResultTimeline()
    {
        // Set first, because ChangeCharacters swaps no models once it is true; a late costume
        // change cannot bring a hero back into the result.
        _isResultShown = true;
        _cameraDirector.SwitchOff();
        _lightingDirector.SwitchOff();
        _matchingDirector.Restart();
        _stageLightController?.ResetAnimationSpeed();
        _stageLightController?.StopAllStageLight();
        _materialColorController?.ChangeOriginalColors();
        _gimmickController?.StopAll();
        _artSpotWidgetController?.AllFunc(static widget => widget.Show(false));
        _graphicLevelController?.SetDefaultValues();
        _resultDirector.Restart();
        ShowCharacters(false);
        _charaSpotLightController?.HideAllCharacterSpotLight();
        ResetCharacterColor();
        _sideScreenController?.SetupDefaultSideMonitor();
    }

    private async Task CountDown()
    {
        // The hold is passed as a function, so it can be asked anew during the count. If the wait
        // ends in an exception, such as a cancellation by DestroyToken, BeginSong is not reached.
        await StageCountDown.RunAsync(_terms, CountDownSeconds, _screenContentsController is { } screen ? screen.SetCountDownText : null, _motionDirector, () => _held.IsHolding, DestroyToken);
        BeginSong();
    }

    private void BeginSong()
    {
        _clapContext?.Stop();
        _lightingDirector?.Play();
        _stageLightController?.StopAllStageLight();
        _countDownController?.Stop();
        _matchingDirector.SwitchOff();
        _cameraDirector.Restart();
        if (_characterCamera != null)
        {
            _characterCamera.Enabled = true;
        }

        DeactivateSongInfo();
        // With the stage direction off, the colours and the screen graphics are set once here.
        if (!IsStageDirectionEnable)
        {
            _colorIndexController?.ChangeAllDlightColor();
            _screenContentsController?.ActivateGraphics(null);
        }

        // Brings the stage to the song's start before IsCountDownEnded becomes true, so whoever
        // waits for the flag finds it there.
        UpdateByMusicSecond(0);
        ResetCharacterColor();
        _liveScreenPresenter?.HideVideoImage(false);
        IsCountDownEnded = true;
        ShowPlaneReflection(true, isForce: false, graphicLevelControl: false);
        // Brings back the song info that was switched off above, for graphic levels up to 1; from
        // level 2 on it stays hidden.
        if (ConfigDataModel.Get().GraphicLevel <= GraphicLevelWithSongInfo)
        {
            ChangeScreen_SongInfo();
        }
    }
}
