/*
 * Plays one run of four beats and reports each judged beat as hit or missed, with its distance in
 * seconds. Init loads the sounds and hooks up the input, StartPlay refills the beats and starts
 * the countdown, and Tick has to be called each frame to move from Ready through Playing to
 * Finished. The first entry of _adjustmentNotes is the beat being judged; a miss or a tap removes
 * it, so no beat is reported twice in a run.
 */
using Tempolane.Engine;
using Vay.BeatSync;
using Vay.Ingame;

namespace Vay;

/// <summary>Plays the click track and measures how far each tap lies from its beat.</summary>
public sealed class ZRNTimingAdjustmentPlayer : IDisposable
{
    public const string NotesCueSheetName = "SE_NOTES";
    public const string CalibrationCueSheetName = "SE_Calibration";
    public const string CalibrationCueName = "SE_Calibration_Beat";
    public const float ReadySecond = 2;
    /// <summary>
    /// Music time in seconds, in rising order: SecondsToBeat takes the first beat not yet passed,
    /// and judging works from the front.
    /// </summary>
    private static readonly float[] Beats = [1.5f, 3.5f, 5.5f, 7.5f];

    private readonly IngameInputManager _inputManager = new();
    private readonly NoteSEController _noteSEController = new();
    private readonly List<AdjustmentNoteController> _adjustmentNotes = [];
    private Action<int, bool, float>? _onJudged;
    private Action? _onEndCallback;
    private float _validInputRange;
    private PlayerState _playerState;
    private float _remainingReadySecond;
    /// <summary>
    /// Music time of the press being raised. ReadInput sets it just before Raise, so OnInput judges
    /// the press by its own time and not by the frame's.
    /// </summary>
    private float _inputSecond;

    public enum PlayerState { Init, Ready, Playing, Finished }

    /// <summary>Seconds until the next beat sounds; null before the track and after its last beat.</summary>
    public float? SecondsToBeat => _playerState == PlayerState.Playing && Array.FindIndex(Beats, beat => beat >= MusicSecond) is >= 0 and var next ? Beats[next] - MusicSecond : null;

    private static BeatSyncManager Clock => BeatSyncManager.Instance!;

    // The present setting must not shift what is measured.
    private static float MusicSecond => Clock.CurrentMusicTimeNotLatency.Second;

    public async Task Init(float validInputRange, TempoCodeAsset tempo, Action<int, bool, float> onJudged, Action onEnd, CancellationToken token)
    {
        (_playerState, _validInputRange, _onJudged, _onEndCallback) = (PlayerState.Init, validInputRange, onJudged, onEnd);
        _inputManager.Initialize(null, null);
        _inputManager.InputEvent += OnInput;
        _noteSEController.Init(IngameSettingsAsset.UseAsset?.NoteSETableAsset);
        Clock.SetTempoMap(tempo);
        var sound = SoundManager.Instance!;
        sound.LoadBank(NotesCueSheetName);
        sound.LoadBank(CalibrationCueSheetName);
        PlayerVolumes.ApplyToMeasurement();
        await Wait.Until(() => !sound.IsBankLoading(), token);
    }

    public void StartPlay()
    {
        _remainingReadySecond = ReadySecond;
        // A cancelled run can leave beats behind, which would otherwise be judged again in the new
        // one.
        _adjustmentNotes.Clear();
        _adjustmentNotes.AddRange(Beats.Select((second, index) => new AdjustmentNoteController(index, second)));
        _playerState = PlayerState.Ready;
    }

    public void Cancel()
    {
        // Back in Init, Tick does nothing, so a cancelled run never calls the end callback.
        _playerState = PlayerState.Init;
        _remainingReadySecond = 0;
        BeatSyncManager.Instance.Alive()?.Stop();
    }

    public void Tick()
    {
        // The countdown shrinks only in Ready, because the state is tested first.
        if (_playerState == PlayerState.Ready && (_remainingReadySecond -= GameTime.RealDelta) <= 0)
        {
            _playerState = PlayerState.Playing;
            Clock.PlayStart(CalibrationCueName);
        }
        else if (_playerState == PlayerState.Playing)
        {
            // Misses go first, so that a press in this frame is compared with the following beat
            // once the current one has expired.
            CheckMiss();
            ReadInput();

            // A track that could not start ends the run at once.
            if (Clock.IsMusicEnded || !Clock.IsMusicStarted)
            {
                // The state is set before the callback, so a callback that starts a new run would
                // not have its Ready state overwritten.
                _playerState = PlayerState.Finished;
                _onEndCallback?.Invoke();
            }
        }
    }

    public void Dispose()
    {
        // Init sets _onJudged and the end of Dispose clears it, so disposing twice, or without
        // Init, does nothing.
        if (_onJudged == null)
        {
            return;
        }

        Cancel();
        _inputManager.InputEvent -= OnInput;
        SoundManager.Instance.Alive()?.UnloadBank(NotesCueSheetName);
        SoundManager.Instance.Alive()?.UnloadBank(CalibrationCueSheetName);
        BeatSyncManager.Instance.Alive()?.ResetSettings();
        (_onJudged, _onEndCallback) = (null, null);
    }

    private void CheckMiss()
    {
        // With a window of 0.4 s, the beat at 1.5 s is missed once the music passes 1.9 s.
        if (_adjustmentNotes is [var note, ..] && note.IsInTimeWindow(MusicSecond, _validInputRange, out var diff) == 2)
        {
            _adjustmentNotes.RemoveAt(0);
            _onJudged?.Invoke(note.Index, false, diff);
        }
    }

    /// <summary>Each press counts at its own time stamp, as in the live.</summary>
    private void ReadInput()
    {
        foreach (var input in Input.Events)
        {
            if (_inputManager.Take(input))
            {
                // With the music at 1.55 s and a press 0.01 s old, the press counts at 1.54 s,
                // 0.04 s after the beat at 1.5 s.
                _inputSecond = MusicSecond - (float)(GameTime.RealNow - input.Time);
                _inputManager.Raise();
            }
        }
    }

    private void OnInput(IngameInputManager.IInputInfo input)
    {
        // A dialog that asks something has the keys back, and what answers it is no tap.
        if (KeyboardFocus.IsSuspended && (input.LeftStatus.OnPressed || input.RightStatus.OnPressed) && _adjustmentNotes is [var note, ..] && note.IsInTimeWindow(_inputSecond, _validInputRange, out var diff) == 1)
        {
            // Taken off before the report, so a second press cannot hit the same beat. A press
            // outside the window leaves the beat waiting.
            _adjustmentNotes.RemoveAt(0);
            _onJudged?.Invoke(note.Index, true, diff);
            _noteSEController.PlayNoteAndJudgementByPitchSE(NoteSEType.Tap, InputType.Either, NoteControllerBase.Grade.Perfect, TempoCodeAsset.Pitch.NonePitch);
        }
    }
}
