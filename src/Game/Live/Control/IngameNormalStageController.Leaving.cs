using R3;
using Tempolane.Engine;

namespace Vay.Ingame;

// Pausing, giving up and trying again.
public sealed partial class IngameNormalStageController
{
    private const float QuickFade = 0.01f;
    private const float HeldStageAlpha = 0.4f;

    private bool _isPausedBeforeSong;

    /// <summary>A live that is judged for the player alone waits for them; one that others play too, or that plays itself, goes on.</summary>
    private bool WaitsForPlayer => Terms.IsSolo || Terms.IsRankingTry || (DebugSettingsAsset.IsOffline && Terms is { IsReplay: false, IsWatched: false });

    /// <summary>
    /// The back key leaves a replay, and pauses a live that has a pause button. The dialog of a paused one hears it first, unless it
    /// asks a question.
    /// </summary>
    public void OnPressBackKey()
    {
        if (Terms.IsReplay)
        {
            Retired();
        }
        else if (_currentState == PlayState.Pause && IsPaused)
        {
            _pauseDialog.DeclineQuestion();
        }
        else if (_currentState is PlayState.CountDown or PlayState.Playing or PlayState.Pause)
        {
            if (WaitsForPlayer || _uiController.HasPauseButton)
            {
                _uiController.SetPauseToggleState(true);
            }
            else
            {
                Toast.Show(MasterManager.GetText("TXT_UI@Ingame_Pause_NotHere"), isAtTop: true);
            }
        }
    }

    protected override void OnDestroy()
    {
        PlatformEvent.RemoveBackKeyHandler(this);
        AudioSystem.Cut -= OnSoundCut;
        AudioSystem.GoesOnUnseen = false;
        base.OnDestroy();
    }

    /// <summary>A look at another window costs nothing, whenever it began. Lives that go on for others, or by themselves, go on.</summary>
    private void PauseIfAway()
    {
        if (WaitsForPlayer && !IsPaused && Loop.Current.IsPlayerAway)
        {
            _uiController.SetPauseToggleState(true);
        }
    }

    /// <summary>Nobody can play to a song that has fallen silent.</summary>
    private void OnSoundCut()
    {
        if (WaitsForPlayer && _currentState == PlayState.Playing)
        {
            _pauseDialog.TellOfSilence();
            _uiController.SetPauseToggleState(true);
        }
    }

    private void Unpaused()
    {
        if (_isPausedBeforeSong)
        {
            // The stage's own count-down goes on.
            _isPausedBeforeSong = IsPaused = false;
            _uiController.SetPauseToggleState(false);
            OnUnPause();
            SetState(PlayState.CountDown);
            return;
        }

        IsPaused = false;
        _uiController.ShowUnpauseCountDown(_unPausedCountDownTime);
        WaitCountDown().Forget("The way back into the song");
    }

    private async Task WaitCountDown()
    {
        await WaitUntil(() => IsPaused || _uiController.IsUnpauseCountDownEnded);
        if (IsPaused)
        {
            _uiController.StopUnpauseCountDown();
            OpenPauseDialog();
            return;
        }

        OnUnPause();
        SetState(PlayState.Playing);
    }

    /// <summary>Leaves for the home, unless the last note is over.</summary>
    private void Retired()
    {
        if (_chartPlayer!.IsChartEnded && !_deactivableComboFrame)
        {
            return;
        }

        GiveUp();
        Cover(QuickFade, Color.Black, () => GameInstance.Instance?.GotoHomeMenuScene(NeedCheckDownload: false, isTutorialEnd: true));
    }

    private void RetiredToSongSelect()
    {
        if (_chartPlayer!.IsChartEnded && !_deactivableComboFrame)
        {
            // Everything is played: let the live come to its result.
            OnUnPause();
            SetState(PlayState.Playing);
            _uiController.SetPauseToggleState(false);
            IsPaused = false;
            return;
        }

        GiveUp();
        if (GameInstance.Instance is { } game)
        {
            game.ReturnSongSelect |= !Terms.IsAutomatic;
            game.GotoHomeMenuScene(NeedCheckDownload: false, isTutorialEnd: false);
        }
    }

    private void GiveUp()
    {
        Clock.Stop();
        if (Terms.IsFirstLive && TutorialModel.Get(TutorialID.Ingame) is { Passed: false } tutorial)
        {
            tutorial.Pass().Forget("The passed introduction");
        }

        SendScoreRankingRetire();
    }

    private void Retry()
    {
        if (Terms.IsRankingTry && !ScoreRankingEventModel.TakesTries(Terms.SongId))
        {
            KeepTryingAsync().Forget("The end of a score ranking");
            return;
        }

        var cost = Terms.IsRankingTry ? ScoreRankingEventModel.GetCurrent().UseBB : 0;
        var points = PlayerInfoModel.Get().BoosterPointLatest;
        if (cost <= points)
        {
            StartAgain();
            return;
        }

        _uiController.ShowBPShortageDialog(cost, points, StartWithBoost, ReopenPauseDialog, isNotButtonVisible: false);

        void StartWithBoost()
        {
            VolatileContext.Instance.ConsumeBoostNum = cost;
            StartAgain();
        }
    }

    /// <summary>The ranking has ended, but a try that began in time can still be played to its end.</summary>
    private async Task KeepTryingAsync()
    {
        await RankingEnd.TellAsync(DestroyToken);
        ReopenPauseDialog();
    }

    private void ReopenPauseDialog()
    {
        _pauseDialog.Open();
        _pauseDialog.PauseDialogOpen();
    }

    /// <summary>Only the server may know that the ranking has ended, when the player wants to begin again from the pause.</summary>
    protected override Task EndRefusedTryAsync(bool isOver, bool isRetry) => isOver && isRetry ? KeepTryingAsync() : base.EndRefusedTryAsync(isOver, isRetry);

    private void StartAgain() => StartAgainAsync().Forget("The way into the live once more");

    private async Task StartAgainAsync()
    {
        if (!await SendScoreRankingRetry())
        {
            return;
        }

        var context = VolatileContext.Instance;
        context.Terms = context.Terms.Again(GameTime.RealNow);
        Sounds.LeaveToRetry();
        await LoadAgainAsync(context.IngameSceneKey);
    }

    /// <summary>The stage stays in view, darkened, until the new one has loaded.</summary>
    private async Task LoadAgainAsync(string sceneKey)
    {
        if (TransitionManager.FindTransition<FadeTransition>()?.Get<CoverPicture>() is { } picture)
        {
            await picture.HoldAsync(DestroyToken, HeldStageAlpha);
        }

        Cover(QuickFade, Color.Black, () => SceneSystem.Instance!.ChangeMainScene<Gpf.SceneBase>(sceneKey, new VaySceneEntryParamBase()));
    }

    /// <summary>After a replay: once more, or home.</summary>
    private void OpenReplayDialog()
    {
        TransitionManager.InAsync()?.Subscribe();
        var dialog = NewDialogManager.I!.OpenCommonDialog(CommonDialogSize.VerySmall, this);
        dialog.SetButton2(
            MasterManager.GetText(AppConst.Text.TitleConfirm), MasterManager.GetText("TXT_UI@Replay_EndPop_Desc"),
            MasterManager.GetText("TXT_UI@Replay_EndPop_Button01"), MasterManager.GetText("TXT_UI@Replay_EndPop_Button02"));
        dialog.OnSelected.Subscribe(kind =>
        {
            if (kind == ButtonKind.Close)
            {
                Retry();
            }
            else if (kind is ButtonKind.Ok or ButtonKind.Invalid)
            {
                _deactivableComboFrame = true;
                Retired();
            }
        }).AddTo(this);
    }
}
