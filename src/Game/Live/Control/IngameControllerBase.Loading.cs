using R3;
using Tempolane.Engine;

namespace Vay.Ingame;

// Loads the stage, the sounds and the choice of the difficulty, and says so when the live cannot be played.
public abstract partial class IngameControllerBase
{
    private const string CannotPlayText = "TXT_SYS@Ingame_CannotPlay";

    private protected async Task SetupOrGiveUpAsync()
    {
        try
        {
            await SetupSequence();
        }
        catch (LiveSetupException) when (_isUnloading)
        {
            // Leaving the live stops its music, which is no fault of the song.
        }
        catch (Exception failure) when (failure is not OperationCanceledException)
        {
            if (failure is LiveSetupException)
            {
                Log.Error("This live cannot be played: " + failure.Message);
            }
            else
            {
                Log.Error("The set-up of the live failed", failure);
            }

            SetState(PlayState.Close);
            ShowCannotPlay();
        }
    }

    /// <summary>Tells the player and leads home.</summary>
    private void ShowCannotPlay()
    {
        // A run would match again when the server gives this room up, and pay for it every time.
        AutoLiveManager.Instance.Alive()?.FinishAutoLive();
        if (TransitionManager.FindTransition<FadeTransition>() is { } fade)
        {
            TransitionManager.InAsync(fade)?.Subscribe();
        }

        GlobalCanvasManager.Instance.Alive()?.InputGuard.Deactivate();
        if (!NewDialogManager.Exists)
        {
            return;
        }

        var dialog = NewDialogManager.I!.OpenEmergencyDialog();
        dialog.SetButton1("", MasterManager.GetText(CannotPlayText), MasterManager.GetText("TXT_SYS@Button_ToHome"));
        dialog.OnCloseEnd.Subscribe(_ => GameInstance.Instance?.GotoHomeMenuScene(NeedCheckDownload: false, isTutorialEnd: true)).AddTo(this);
    }

    private async Task SetupCoroutine()
    {
        var context = VolatileContext.Instance;
        GlobalCanvasManager.Instance.Alive()?.InputGuard.Activate();
        if (!context.IsIngameTutorial)
        {
            FirstBlackOut();
        }

        // Siblings on this object take each other on their first frame, which comes after this wait.
        await Wait.Until(() => BeatSyncManager.Instance.IsAlive(), DestroyToken);
        Clock.Latency = PlayerController.Player.ConfigDataUseCase.CalcBeatSyncLatency();
        EnterRoom(context);
        _songDefId = context.SelectedSongInfoId;
        _songInfoMaster = MasterManager.SongInfoMaster.Records.GetValueOrDefault(_songDefId);
        _songStageMaster = MasterManager.SongStageMaster.Records.GetValueOrDefault(_songDefId);
        _songSoundMaster = MasterManager.SongSoundMaster.GetRecord(_songDefId, context.SelectedVocalIndex);
        if (_songSoundMaster == null)
        {
            throw new LiveSetupException($"there is no song {_songDefId} with the vocal {context.SelectedVocalIndex}");
        }

        await WaitUntil(() => _currentState == PlayState.WaitingObjects);
        if (PlayableChart)
        {
            _chartPlayer = Get<ChartPlayer>();
        }

        await LoadBanks();
        await LoadStage();
        await TakeRoomEntryClose(context);
        await WaitUntil(() => IngameDebugManager.Instance.IsAlive());
        IngameDebugManager.Instance!.ShowDebugButton(false);
        if (context.IsReplayMode)
        {
            context.IsRetry = true;
        }

        if (!context.IsRetry && !context.IsIngameTutorial)
        {
            await OpenMatchingMenu(context);
        }

        Input.MultiTouch = true;
    }

    private async Task LoadBanks()
    {
        LoadBankOnlyNotExist("SE_NOTES", false);
        LoadBankOnlyNotExist("SE_ING", false);
        LoadBankOnlyNotExist("AMB_ING", true);
        LoadBankOnlyNotExist("BGM_Matching", true);
        LoadBankOnlyNotExist(_songSoundMaster!.CueSheet, true);
        LoadBankOnlyNotExist(_songSoundMaster.LyricsVoiceCueSheet, false);
        foreach (var hero in StageHeroes())
        {
            LoadBankOnlyNotExist(HeroModel.Get(hero).VoiceBank, true);
        }

        await WaitUntil(() => !SoundManager.Instance!.IsBankLoading());
    }

    /// <summary>Who performs the song, each once.</summary>
    private protected IEnumerable<int> StageHeroes() => _songStageMaster is not { } stage
        ? []
        : new[] { stage.HeroInfoId1, stage.HeroInfoId2, stage.HeroInfoId3, stage.HeroInfoId4, stage.HeroInfoId5 }.Where(id => id != 0)
            .Select(id => SongModel.Get(stage.SongInfoId).ChangeHeroIds.GetValueOrDefault(id, id)).Distinct();

    private async Task LoadStage()
    {
        if (_backGroundPlayer.IsAlive())
        {
            return;
        }

        var key = _songStageMaster?.StageAsset ?? "";
        if (key.Length > 0 && await ResourceManager.RequestLoadAssetAsync<SceneTemplate>(key, this) is { } stage)
        {
            var copy = stage.Instantiate(_BgContainer);
            _backGroundPlayer = copy.GetInChildren<BeatSync.BackgroundPlayer>(includeInactive: true);
        }

        if (!_backGroundPlayer.IsAlive())
        {
            throw new LiveSetupException($"there is no stage \"{key}\"");
        }
    }

    private async Task OpenMatchingMenu(VolatileContext.Context context)
    {
        if (SceneSystem.Instance.Alive() is not { } scenes || Assets.FindFile(SceneKeyDef.Matching + ".scene.xml") == null)
        {
            return;
        }

        var opened = await scenes.LoadSubSceneAsync<ZRNMatchingMenuSceneController>(SceneKeyDef.Matching, new VaySceneEntryParamBase(), this);
        if (opened?.LoadedScene is not { } matching)
        {
            return;
        }

        matching.OnDifficultySelected = () => _isDifficultySelected = true;
        if (context.isSoloMode || context.IsScoreRankingMode || DebugSettingsAsset.IsOffline)
        {
            matching.SetSoloModeBeforeStageLoad();
            matching.SetCountDownTime(0, false);
        }
        else
        {
            matching.SetCountDownTime(0, false);
            matching.ApplyWaitingViewStatus(true);
        }
    }

    /// <summary>Takes over the cover of the screen before. Any time above zero would show the bare stage for a frame.</summary>
    private static void FirstBlackOut() => TransitionManager.FadeOut(0, Color.Black).Subscribe();
}
