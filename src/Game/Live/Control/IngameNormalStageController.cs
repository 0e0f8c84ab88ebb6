/*
 * Steers an ordinary live through matching, count-down, play, pause and closing words, on top of
 * the base controller's state machine. InitializeAtChild and SetupMatching connect the HUD, the
 * pause dialog, the back key and the sound events; the update methods then decide in each state
 * whether to pause, step the beat or end. Room messages are posted to the main loop before they
 * touch the HUD. While a song plays, the score is shared from time to time.
 */
using LSLiveIGSkillInvoke;
using LSMemberAdd;
using LSMemberDel;
using LSRoomEntry;
using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>The live of every stage but the tutorial's: alone, together, for a ranking, replayed, watched or by itself.</summary>
public sealed partial class IngameNormalStageController : IngameControllerBase, PlatformEvent.IBackKeyHandler
{
    /// <summary>
    /// The key must match the master table letter by letter.
    /// </summary>
    private const string ScoreShareSpanKey = "LIVE_CL_SOCRE_SHARE_SPAN_MSEC";

    /// <summary>What is said when the song is over; empty for nothing.</summary>
    [FromScene(Optional = true)] private string _endProductionVoice = "Test_LipSync";
    [FromScene] private IngamePauseDialog _pauseDialog;

    private readonly ClosingVoice _closingVoice = new();
    private readonly ScoreShares _scoreShares = new();

    /// <summary>Cleared when the last note is over: from then on the live can no longer be left.</summary>
    private bool _deactivableComboFrame = true;

    public IReadOnlyList<IngameUIAvatarWidget> Avatars => _uiController.Avatars;

    public IngameUIControllerBase UIController => _uiController;

    /// <summary>
    /// Null until there is a background player.
    /// </summary>
    public Camera? MainCamera => _backGroundPlayer?.MainCamera;

    protected override bool PlayableChart => true;

    /// <summary>One or two seconds between test comments.</summary>
    public static int DebugRandamCommentTime() => Chance.Shared.Next(1, 3);

    public override void OnRoomEntryResponse(LSWSRoomEntryResp? response)
    {
        base.OnRoomEntryResponse(response);
        RefreshPlayers();
    }

    public override void OnRoomMemberAdd(LSWSMemberAddPush push)
    {
        base.OnRoomMemberAdd(push);
        RefreshPlayers();
    }

    public override void OnRoomMemberDel(LSWSMemberDelPush push)
    {
        base.OnRoomMemberDel(push);
        RefreshPlayers();
        // The player's own id is left out, and OfType drops the ids for which no name is found. If
        // nobody remains, no message appears.
        var names = push.DelPlayerIdList.Where(id => id != PlayerController.PlayerId).Select(_uiController.GetLivePlayerName).OfType<string>().ToList();
        if (names.Count > 0)
        {
            Toast.Show(TextFormat.Of("TXT_UI@Ingame_PlayerLeftFormat", RichText.Literal(string.Join(", ", names))), isAtTop: true);
        }
    }

    public override void SkillEvent(LSWSLiveIGSkillInvokePush push) => Post(() =>
    {
        // IndexOf gives -1 for someone without a place, and the first place, 0, gets no reaction
        // either. A player in the third place gives 2. The places are read when the posted step
        // runs, not when the message arrives.
        var index = Array.IndexOf(Room.Places, push.PlayerId);
        if (index >= 1)
        {
            _uiController.DoAvatarSkillReaction(index);
        }
    });

    protected override async Task InitializeAtChild()
    {
        // A live that does not wait for the player keeps sounding while its window is out of
        // sight. The switch is global, so OnDestroy turns it off again.
        AudioSystem.GoesOnUnseen = !WaitsForPlayer;
        _uiController.SetFrontCoverState(false);
        // The callbacks are set before the first await, so a pause or a retreat during the
        // entrance already finds its handler.
        _uiController.OnPause = OnPause;
        _uiController.OnUnpause = OnUnPause;
        _uiController.OnRetire = Retired;
        _pauseDialog.OnRetired = RetiredToSongSelect;
        _pauseDialog.OnRetry = Retry;
        _pauseDialog.OnUnpause = Unpaused;
        _pauseDialog.Initialize(Terms.IsRanking);
        await Entrance.PlayAsync(DestroyToken);
        await _uiController.Initialize();
    }

    protected override void SetupMatching()
    {
        base.SetupMatching();
        PlatformEvent.PushBackKeyHandler(this);
        // A static event would keep this controller in memory; OnDestroy takes the handler off
        // again.
        AudioSystem.Cut += OnSoundCut;
        _uiController.ShowMatchingUI();
        _scoreShares._sendScoreToServerTime = MasterManager.CommonIntInfoMaster.GetValue(ScoreShareSpanKey);
    }

    protected override void OnMatchingFinished()
    {
        base.OnMatchingFinished();
        PlatformEvent.PushBackKeyHandler(this);
        if (Terms.IsSolo || Terms.IsReplay)
        {
            _uiController.HideMatchingUI();
        }
    }

    protected override void UpdateCountDown()
    {
        // Stands before the base step, so that a live paused in this frame does not count down
        // further.
        PauseIfAway();
        if (IsPaused)
        {
            // Tells Unpaused to return to the stage's own count-down instead of showing a second
            // one, and UpdateOnPause to leave the beat alone.
            _isPausedBeforeSong = true;
            OnPause();
            SetState(PlayState.Pause);
            return;
        }

        base.UpdateCountDown();
        if (_backGroundPlayer!.IsCountDownEnded)
        {
            _uiController.CountDownFinished();
        }
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        ShareScore();
    }

    protected override void UpdateOnPlaying()
    {
        // Happens once, as the flag is cleared inside. From then on Retired ignores the wish to
        // leave, and RetiredToSongSelect lets the live run on to its result.
        if (_deactivableComboFrame && _chartPlayer!.IsChartEnded)
        {
            _deactivableComboFrame = false;
            _uiController.HideAutoButton();
        }

        UpdateAtBeatSync();
        PauseIfAway();
        base.UpdateOnPlaying();
    }

    /// <summary>Only the dialog's answer ends a pause.</summary>
    protected override void UpdateOnPause()
    {
        // Needed even here: during the count-down back into the song the state is still Pause but
        // IsPaused is already false. If the player looks away then, WaitCountDown stops and opens
        // the dialog again.
        PauseIfAway();
        // Before the song has begun there is no beat to follow.
        if (!_isPausedBeforeSong)
        {
            UpdateAtBeatSync();
        }
    }

    protected override void OpenPauseDialog() => _pauseDialog.Open();

    protected override void UpdateOnEndProduction()
    {
        // Once true it stays true, and the voice is not asked again.
        IsEndProductionFinished = IsEndProductionFinished || _closingVoice.IsSpoken(_endProductionVoice);
        base.UpdateOnEndProduction();
    }

    private void ShareScore()
    {
        // IsDue comes last, so it receives the frame's time only while the song plays and there is
        // at least one point to share.
        if (_currentState == PlayState.Playing && _chartPlayer!.ScoreManager is { Score: >= 1 } score && _scoreShares.IsDue(GameTime.Delta, score.Score))
        {
            SendScoreShare(score.Score, _chartPlayer.ComboManager!.CurrentComboCount, score.CurrentTotalJudgeSuccessRateUptoFever);
        }
    }

    private void RefreshPlayers() => Post(_uiController.UpdatePlayeInfo);

    /// <summary>Messages of the room come from the socket's step; the HUD is touched in the next one.</summary>
    private void Post(Action change) => Loop.Current.Post(() =>
    {
        // The controller may have been destroyed between posting and running, and then the change
        // is dropped.
        if (this.IsAlive())
        {
            change();
        }
    });
}
