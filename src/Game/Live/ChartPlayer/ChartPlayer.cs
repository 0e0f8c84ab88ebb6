using System.Numerics;
using Tempolane.Engine;
using Vay.BeatSync;

namespace Vay.Ingame;

/// <summary>
/// Plays one chart, from loading it to its last note: makes the notes come, gives them what the hands do, and turns their
/// grades into score, combo, sounds and effects. Needs neither a window nor anything that shows the notes.
/// </summary>
public sealed partial class ChartPlayer : Component
{
    /// <summary>The row of the rules that lives use.</summary>
    public const int IngameConfigId = 1;

    private readonly NotesInPlay _notes;
    private readonly LaneObjects _lane;
    private readonly FeverCostumes _costumes;
    private readonly ChartCues _cues = new();
    private readonly CardVoices _cardVoices = new();
    private readonly AutoNoteVolume _autoVolume = new();
    private readonly IngameInputManager _inputManager = new();
    private readonly HoldKeepSEController holdKeepSEController = new();
    private IngameUIControllerBase? _uiController;
    private IngameReplayManager? _replayManager;
    private NoteTypeEffectsPooler? _noteTypeEffectsPooler;
    private SongChartMasterRecord _songChartMasterRecord = SongChartMasterRecord.Empty;
    private SongSoundMasterRecord _songSoundMasterRecord = SongSoundMasterRecord.Empty;

    public ChartPlayer()
    {
        _steps = new JudgingSteps(Judge, HearHolding);
        (_hearHands, _hearRecord) = (HearHands, HearRecord);
        _notes = new NotesInPlay(SetUp, GiveBack);
        _lane = new LaneObjects(IsInDepthEnableRange);
        _costumes = new FeverCostumes(_fever, () => BgPlayer.Alive()?.ChangeFeverCharacter(isNormal: true).Forget("The heroes' change at the fever"));
        Auto = new AutoSwitch(RecordAuto);
    }

    /// <summary>What this live is played for; <see cref="Begin"/> hands it down to all that judges.</summary>
    public LiveTerms Terms { get; private set; } = new();

    /// <summary>Who plays along.</summary>
    public LiveRoom Room { get; private set; } = new();

    public AutoSwitch Auto { get; }

    public IngameScoreManager ScoreManager { get; } = new();
    public IngameSkillManager SkillManager { get; } = new();
    public NoteSEController NoteSEController { get; } = new();

    /// <summary>None only before the live has started.</summary>
    public ComboManager ComboManager { get; private set; } = null!;

    public IngameReplayManager? ReplayManager => _replayManager;
    public NotesPooler? NotePooler { get; private set; }
    public NotesEffectPooler? NotesEffectPooler { get; private set; }
    public BackgroundPlayer? BgPlayer { get; private set; }
    public int SongInfoId { get; private set; }

    /// <summary>Whoever controls the live says when notes are judged.</summary>
    public bool IsPlayingState { get; set; }

    /// <summary>Who plays while the player's auto button is off.</summary>
    public PlayMode PlayModeInUserAutoButtonOff { get; set; }

    public NoteSEPlayMethod NoteSEPlayMethod { get; set; }

    /// <summary>A flick must begin with a press of its own: no finger is down, or the last one has just flicked.</summary>
    public bool ShouldFlickPressedGestured { get; set; } = true;

    public PlayMode CurrentPlayMode => Auto.IsOn ? PlayMode.Auto : PlayModeInUserAutoButtonOff;
    public bool IsSwitchedAutoModeOn => Auto.WasOn;

    /// <summary>Early hits are reported at the note's own second.</summary>
    public bool isFixJudgement => NoteSEPlayMethod != NoteSEPlayMethod.Classic;

    /// <summary>Which scores earn a rank; the chart's, unless somebody sets others after <see cref="Setup"/>.</summary>
    public int RankBorderId { get; set; }

    /// <summary>Size of the notes: the chart's by the player's.</summary>
    public float NoteScale => (LaneSetting?.NoteScale ?? 1) * (PlayerConfig?.NoteSize ?? 100) / 100;

    private static ConfigDataModel? PlayerConfig => PlayerController.Player?.ConfigDataUseCase.Model;

    /// <summary>A place on the screen, from 0 to 1, in units of the live's layout.</summary>
    public static Vector2 GetWorldPosition(Vector2 normalizedPosition) =>
        normalizedPosition * new Vector2(IngameControllerBase.BaseWidth, IngameControllerBase.BaseHeight);

    /// <summary>Takes what the live is played for; again when the player has chosen the difficulty.</summary>
    public void Begin(LiveTerms terms, LiveRoom room)
    {
        (Terms, Room) = (terms, room);
        FindSiblings();
        _replayManager?.Begin(terms, room);
    }

    /// <summary>The song and the chart to play.</summary>
    public void Setup(SongChartMasterRecord songChartMasterRecord, SongSoundMasterRecord songSoundMasterRecord)
    {
        (_songChartMasterRecord, _songSoundMasterRecord) = (songChartMasterRecord, songSoundMasterRecord);
        (SongInfoId, RankBorderId) = (songSoundMasterRecord.SongInfoId, songChartMasterRecord.ScoreRankBorderId);
    }

    public void SetBgPlayer(BackgroundPlayer? bgPlayer)
    {
        BgPlayer = bgPlayer;
        if (_uiController != null)
        {
            _uiController.SetNotesVisibleState = visible =>
            {
                BgPlayer.Alive()?.SetNote3DCameraVisible(visible);
                NoteSEController.AreNotesShown = visible;
            };
        }
    }

    /// <summary>Takes the skills of the cards, once all players are known.</summary>
    public void InitSkillManager() => SkillManager.Initialize(SongInfoId, Terms, Room, _uiController, _replayManager);

    public void OnPaused()
    {
        _notes.StopSounds();
        NoteSEController.ForgetAhead();
        holdKeepSEController.StopAllKeepSE();
    }

    /// <summary>The hands no longer reach the notes.</summary>
    public void OnNetworkError() => _hearsHands = false;

    /// <summary>Keeps the record of the live for its result.</summary>
    public void SaveReplay()
    {
        if (!Terms.IsReplay)
        {
            _replayManager?.Save();
        }
    }

    public void OnFinised() => ComboManager.Deactivate();

    public int GetMiddleGradeRemainderCount(int noteId) => _replayManager?.GetMiddleGradeRemainderCount(noteId) ?? 0;

    /// <summary>False within the chart's depth windows.</summary>
    public bool IsInDepthEnableRange(float second)
    {
        var windows = DepthEnableSettings;
        for (var i = 0; i < windows?.Count; i++)
        {
            if (windows[i].startTime <= second && second <= windows[i].endTime)
            {
                return false;
            }
        }

        return true;
    }

    protected override void OnWake() => FindSiblings();

    protected override void OnFirstFrame() => FindSiblings();

    protected override void OnDestroy()
    {
        _replayManager?.InputEvent -= ReplayInputEvent;
        _cardVoices.Unload();
        _lane.Dispose();
    }

    private void RecordAuto(bool isOn)
    {
        // The judging's clock also stands right while the music doesn't play, before the song and after it. What it has judged came before the switch.
        if (!Terms.PlaysRecord)
        {
            _replayManager?.RecordUserAutoState(isOn, MathF.BitIncrement(_steps.Second));
        }
    }

    /// <summary>What belongs to the live sits on one object, in any order.</summary>
    private void FindSiblings()
    {
        NotePooler ??= Get<NotesPooler>();
        NotesEffectPooler ??= Get<NotesEffectPooler>();
        ComboManager ??= Get<ComboManager>()!;
        _uiController ??= Get<IngameUIControllerBase>();
        _uiController?.Auto = Auto;
        _noteTypeEffectsPooler ??= Get<NoteTypeEffectsPooler>();
        _replayManager ??= Get<IngameReplayManager>();
    }
}
