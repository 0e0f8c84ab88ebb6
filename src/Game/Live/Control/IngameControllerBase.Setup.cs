/*
 * Runs the set-up of a live from waking to the count-down. OnWake takes the terms and starts
 * SetupSequence through SetupOrGiveUpAsync, which turns a failure into a notice. The sequence
 * enters the room, prepares music and stage, waits for a difficulty, loads its chart, and for
 * anything but a replay waits for the matching. Each stage sets the play state that the frame
 * update acts on. The terms are taken anew whenever a choice or a newly loaded part may have
 * changed what has to be handed down.
 */
using R3;
using Tempolane.Engine;

namespace Vay.Ingame;

// The way from an empty scene to the first note.
public abstract partial class IngameControllerBase
{
    /// <summary>
    /// Raised by the matching menu's callback, or by SetupSequence itself when there is nothing to
    /// choose.
    /// </summary>
    private bool _isDifficultySelected;

    protected override void OnWake()
    {
        base.OnWake();
        GameWindow.Current?.AllowScreenSleep(false);
        // Must be set before TakeTerms, which uses it without a null check.
        _uiController = Get<IngameUIControllerBase>()!;
        Room = VolatileContext.Instance.Room;
        Room.Begin();
        TakeTerms();
        if (!Terms.IsReplay)
        {
            Room.Listen();
        }

        this.TakeKeysWhile(() => KeysPlayNotes);
        SetupOrGiveUpAsync().Forget("The set-up of the live");
    }

    /// <summary>Takes what is chosen by now, and hands it down to everybody who plays or shows this live.</summary>
    private void TakeTerms()
    {
        Terms = LiveTerms.Take();
        // The chart player and the stage may not exist yet on the first call; SetupCoroutine calls
        // this again once the stage is loaded.
        Get<ChartPlayer>()?.Begin(Terms, Room);
        _uiController.Begin(Terms, Room);
        _backGroundPlayer.Alive()?.Begin(Terms, Room);
    }

    protected async Task SetupSequence()
    {
        var loadingSince = UnseenPictures.BeginWatch();
        var context = VolatileContext.Instance;
        _isStartInIdRoom = LiveRoomPlayers.TakePlayerPlaces(Terms, Room);
        context.ResultInfo = null;
        context.ScoreRankingResultInfo = null;
        Server.IsReceivedLiveFinish = false;
        await SetupCoroutine();
        SetState(PlayState.Initializing);
        await Initializing();
        if (Terms.IsChosen || Terms.IsTutorial || Terms.IsAutomatic || Terms.IsWatched || LiveMatchingMenu.Find() == null)
        {
            _isDifficultySelected = true;
        }
        else
        {
            SetState(PlayState.DifficultySelect);
        }

        // The terms are read again right after this wait, so that the chart is loaded for the
        // difficulty just chosen.
        await WaitUntil(() => _isDifficultySelected);
        TakeTerms();
        SetState(PlayState.DifficultySelectFinish);
        SetupAfterDifficultySelect();
        await SetupAfterDifficulutySelectCoroutine();
        // The pattern reads "not a chart player that is still loading", so a live without a chart
        // player passes at once.
        await WaitUntil(() => _chartPlayer is not { IsMovieLoad: false });
        await WaitUntil(() => _chartPlayer is not { IsImageLoad: false });
        FrameDrawing.PrepareCanvases(Object);

        if (Terms.IsChosen)
        {
            // The live before left its files to this one, which may have other players.
            Assets.ReleaseUnused();
        }

        // Also leaves the collector nothing to do during the song.
        ProcessMemory.Trim();
        if (!Terms.IsReplay)
        {
            SetState(PlayState.Matching);
            SetupMatching();
            await WaitUntil(IsMatchingFinished);
        }

        OnMatchingFinished();
        SetState(PlayState.CountDown);
        UnseenPictures.PackForSongAsync(loadingSince, DestroyToken).Forget("Packing the pictures of menus");
    }

    /// <summary>What the stage controller prepares before the music and the stage.</summary>
    protected abstract Task InitializeAtChild();

    protected virtual async Task Initializing()
    {
        var matching = LiveMatchingMenu.Find();
        await InitializeAtChild();
        var stage = await PrepareMusicAndStage();
        stage.AfterInitialize();
        IngameDebugManager.Instance!.SetupGameConfigParams();
        if (matching.IsAlive())
        {
            // They come when the difficulty is chosen.
            _uiController.SetAvatarVisible(false);
        }

        if (Terms.IsRetry)
        {
            _uiController.ShowNoteBorder(hide: false);
        }

        if (Terms.Is2D)
        {
            // The 2D live needs a chart before any difficulty is chosen, so Easy is loaded first;
            // the chosen one follows in SetupAfterDifficulutySelectCoroutine.
            await LoadChart(ChartPlayer.Difficulty.Easy);
            await WaitUntil(() => _chartPlayer is not { IsImageLoad: false });
        }

        await FadeIn();
        // Input has been blocked since SetupCoroutine and is released only when the fade is over.
        GlobalCanvasManager.Instance.Alive()?.InputGuard.Deactivate();
        // The start click stays silent until OnMatchingFinished sets the volume back to 1.
        SoundManager.Instance!.SetStartClickVolume(0);
        if (matching != null)
        {
            matching.OnDisplayUpDownTapArea = () =>
            {
                TakeTerms();
                _uiController.ShowNoteBorder(hide: false);
            };
        }

        await PrepareRoom(matching);
        LiveFrameRate.Apply();
    }

    private protected async Task<BeatSync.BackgroundPlayer> PrepareMusicAndStage()
    {
        Clock.PrepareToStart(_songSoundMaster!.MusicCueId);
        if (!Clock.IsMusicStarted)
        {
            // SetupOrGiveUpAsync catches this, logs the message, closes the live and shows the
            // notice.
            throw new LiveSetupException($"the song {_songDefId} has no sound \"{_songSoundMaster.MusicCueId}\"");
        }

        // Waiting for playing alone would hang on a sound that ends without ever playing; the
        // check below tells the two outcomes apart.
        await WaitUntil(() => Clock.IsStatusPlaying || Clock.IsMusicEnded);
        if (!Clock.IsStatusPlaying)
        {
            throw new LiveSetupException($"the sound \"{_songSoundMaster.MusicCueId}\" cannot be decoded");
        }

        var stage = _backGroundPlayer!;
        stage.SetReplayManager(_chartPlayer?.ReplayManager);
        stage.SetupInitializing(_songDefId, Terms.HeardVocalIndex);
        await WaitUntil(() => stage.Initialized);
        _chartPlayer?.SetBgPlayer(stage);

        // Fades colour the stage; nothing may cover notes.
        _uiController.FadeImage?.Get<Canvas>()?.Camera = stage.CameraBehindLane;
        return stage;
    }

    protected virtual void SetupAfterDifficultySelect()
    {
        if (!Terms.IsReplay)
        {
            _chartPlayer?.ReplayManager?.RecordSongInfo();
        }
    }

    protected async Task SetupAfterDifficulutySelectCoroutine()
    {
        // Comes first because loading the chart fills the rank borders that SendRoomEntryFinish
        // reports.
        await LoadChart(Terms.Difficulty);
        SetupOnAffterDifficultySelect();
        SendRoomEntryFinish();
        if (!Terms.IsChosen)
        {
            SendScoreRankingStart();
        }

        if (_backGroundPlayer.Alive() is { } stage)
        {
            stage.SetupAfterDifficuluty(_chartPlayer is { } chart && chart.CheckShouldCharaCameraStart, (int)Terms.Difficulty);
            await WaitUntil(() => stage.AfterDifficultyInitialized);
        }

        SendRoomCostumeLoadEnd();
        // The music was started only to prepare it; StartGame plays it again from the count-down's
        // end.
        Clock.Stop();
    }

    protected virtual void SetupOnAffterDifficultySelect() { }

    protected virtual void SetupMatching() { }

    protected virtual void OnMatchingFinished()
    {
        Entrance.Stop();
        _backGroundPlayer!.SetTimelineTime(0);
        Clock.Stop();
        SoundManager.Instance!.SetStartClickVolume(1);
        IngameDebugManager.Instance!.OnMatchingFinished();
        _backGroundPlayer.OnMatchingEnded();

        // The next live is another one, unless it is asked for once more.
        var context = VolatileContext.Instance;
        context.Terms = context.Terms with { IsRetry = false, RetriedAt = null };
        // Solo, ranking and replay lives can get here without a start push, so the flag is raised
        // for them too.
        IsLiveStart = true;
        _chartPlayer?.InitSkillManager();
    }

    /// <summary>Waits for a condition; one that holds already costs no frame. The wait ends as cancelled with the way out of the live, which stops its music.</summary>
    private protected Task WaitUntil(Func<bool> condition) => Wait.Unless(condition, LeaveToken);

    /// <summary>
    /// A ranking live passes at once, as does a solo or offline one that is no tutorial. Others, a
    /// solo tutorial included, wait for IsLiveStart.
    /// </summary>
    private bool IsMatchingFinished() =>
        Terms.IsRanking || (!Terms.IsTutorial && (Terms.IsSolo || DebugSettingsAsset.IsOffline)) || IsLiveStart;

    private protected async Task FadeIn()
    {
        TransitionManager.FadeIn(0.5f, Terms.IsTutorial ? Color.White : Color.Black).Subscribe().AddTo(this);
        // No transition at all counts as a finished one.
        await WaitUntil(() => TransitionManager.LastTransition is not { IsDoing: true });
    }

    private async Task LoadChart(ChartPlayer.Difficulty difficulty)
    {
        Song.TakeChart(Terms, difficulty);
        // Without a playable chart only the song's chart record is taken, and no notes or borders
        // are loaded.
        if (PlayableChart)
        {
            var notes = Song.FindNotes(Terms);
            _chartPlayer!.Setup(_songChartMaster!, _songSoundMaster!);
            _chartPlayer.RankBorderId = Song.FindRankBorders(Terms);
            await _chartPlayer.LoadAssets(notes, _songChartMaster!.CameraDataAsset, _songSoundMaster!.TempoCodeAsset);
            // Copied after loading into a list of its own, so later changes to the score manager's
            // list do not reach it.
            VolatileContext.Instance.RankBorderList = [.. _chartPlayer.ScoreManager.RankBorder];
        }
    }
}
