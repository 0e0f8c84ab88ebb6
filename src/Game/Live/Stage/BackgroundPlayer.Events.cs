using Tempolane.Engine;
using Vay.Ingame;

namespace Vay.BeatSync;

// Count-down and result.
public sealed partial class BackgroundPlayer
{
    private const string LiveStartCue = "SE_Ingame_Cheers_LiveStart";
    private const int GraphicLevelWithSongInfo = 1;
    private const float ShortestCountDown = 1;
    private const float AvatarsLeave = 1.1f;
    private const float AvatarsLeaveOnVeryHardPlus = 3.1f;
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

        _countDownStarted = true;
        SwitchOff(_cameraDirector);
        SwitchOff(_resultDirector);
        IngameControllerBase.FindMatchingMenu()?.EndMatching();
        _screenContentsController?.ActivateSongInfo_CountDown();
        CharacterList.ForEach(character => character.modelObj?.SetActive(character.isNormal));
        CountDown().Forget("The count-down");
        _clapContext = SoundManager.Instance?.PlayByCueId(LiveStartCue);
    }

    /// <summary>Switches the objects on for one frame, so that their first real appearance costs nothing.</summary>
    public Task ShowDefaultHideObjectsTemporarily(SceneObject[] objects) => StageSchedule.CompileShaders([.. objects], this);

    public void ChangePenlightColor(int percentageIndex, int colorIndex) => _penLightController?.ChangePenlightColor(percentageIndex, colorIndex);

    public void ChangePenlightColorPercentage(int percentageIndex, float value) => _penLightController?.ChangePenlightColorPercentage(percentageIndex, value);

    public void ChangeScreen_SongInfo() => _screenContentsController?.ActivateSongInfo_Songinfo();

    public void DeactivateSongInfo() => _screenContentsController?.DeactivateSongInfo();

    public void PlayMatchingTimeline() => Restart(_matchingDirector);

    public void StopMatchingTimeline() => SwitchOff(_matchingDirector);

    public void PlayPenlightAnimation_WaveHand() => _penLightController?.PlayWaveHandAnimation();

    public void PlayResultTimeline()
    {
        _isResultShown = true;
        SwitchOff(_cameraDirector);
        SwitchOff(_lightingDirector);
        Restart(_matchingDirector);
        _stageLightController?.ResetAnimationSpeed();
        _stageLightController?.StopAllStageLight();
        _materialColorController?.ChangeOriginalColors();
        _gimmickController?.StopAll();
        _artSpotWidgetController?.AllFunc(static widget => widget.Show(false));
        _graphicLevelController?.SetDefaultValues();
        Restart(_resultDirector);
        ShowCharacters(false);
        _charaSpotLightController?.HideAllCharacterSpotLight();
        ResetCharacterColor();
        _sideScreenController?.SetupDefaultSideMonitor();
    }

    private async Task CountDown()
    {
        var context = VolatileContext.Instance;
        var counter = CountDownSeconds ?? IngameSettingsAsset.UseAsset?.IngameStartCountDown ?? 0;
        if (context.RetriedAt is { } pressed)
        {
            // Who plays a song again has waited while it was loaded.
            context.RetriedAt = null;
            counter = Math.Max(Math.Min(counter, ShortestCountDown), counter - (float)(GameTime.RealNow - pressed));
        }

        var matching = IngameControllerBase.FindMatchingMenu();
        var leaveAt = context.SelectedDifficulty == ChartPlayer.Difficulty.VeryHardPlus ? AvatarsLeaveOnVeryHardPlus : AvatarsLeave;
        _motionDirector?.Play();
        while (counter > 0)
        {
            counter -= GameTime.Delta;
            _screenContentsController?.SetCountDownText(Math.Max(1, (int)MathF.Floor(counter) + 1));
            if (counter <= leaveAt && !context.isSoloMode && !AutoLiveManager.IsAutoLivePlaying && matching.IsAlive())
            {
                matching.AllMatchingMenuAvatarActive(false);
                matching.MatchingUIAnim.SetTrigger("Out");
            }

            SetTime(_motionDirector, 0);
            await Wait.Frame(DestroyToken);
        }

        matching.Alive()?.CloseScene();
        ShowPlayersOfLive(context);
        BeginSong();
    }

    private static void ShowPlayersOfLive(VolatileContext.Context context)
    {
        if (!context.isSoloMode && !context.IsReplayMode && SceneSystem.Instance?.CurrentMainScene is IngameNormalStageController live)
        {
            live.UIController.SetAvatarVisible(PlayerController.Player.DebugGameConfigUseCase.Model!.ShowIngameAvatars);
            live.UIController.HideMatchingUI();
        }
    }

    private void BeginSong()
    {
        _clapContext?.Stop();
        _lightingDirector?.Play();
        _stageLightController?.StopAllStageLight();
        _countDownController?.Stop();
        SwitchOff(_matchingDirector);
        Restart(_cameraDirector);
        if (_characterCamera != null)
        {
            _characterCamera.Enabled = true;
        }

        DeactivateSongInfo();
        if (!IsStageDirectionEnable)
        {
            _colorIndexController?.ChangeAllDlightColor();
            _screenContentsController?.ActivateGraphics(null);
        }

        UpdateByMusicSecond(0);
        ResetCharacterColor();
        _liveScreenPresenter?.HideVideoImage(false);
        IsCountDownEnded = true;
        ShowPlaneReflection(true, isForce: false, graphicLevelControl: false);
        if (ConfigDataModel.Get().GraphicLevel <= GraphicLevelWithSongInfo)
        {
            ChangeScreen_SongInfo();
        }
    }

    private static void Restart(TimelinePlayer? player)
    {
        if (player != null)
        {
            player.Object.SetActive(true);
            player.Time = 0;
            player.Play();
        }
    }

    private static void SwitchOff(TimelinePlayer? player)
    {
        if (player != null)
        {
            player.Stop();
            player.Object.SetActive(false);
        }
    }
}
