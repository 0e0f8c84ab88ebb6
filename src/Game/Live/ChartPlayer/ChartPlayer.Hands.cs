/*
 * Carries the state of both hands to the notes, from the input manager or from a recorded live.
 * HearHands and HearRecord meet in OnHands, which shows gestures and, while a player's mode is on,
 * passes the input to GiveToNotes. There the notes come before the ad-libs, and the input is
 * recorded unless the live itself plays a record.
 */
using IInputInfo = Vay.Ingame.IngameInputManager.IInputInfo;

namespace Vay.Ingame;

/// <summary>Gives the notes what the hands do.</summary>
public sealed partial class ChartPlayer
{
    private readonly IngameInputManager.InputInfo _recordedInfo = new();

    /// <summary>From the first loading on, until the connection to the live's room is lost.</summary>
    private bool _hearsHands;

    /// <summary>Music second of the last press.</summary>
    private float lastTapSecond;

    /// <summary>
    /// The pattern takes both modes together, so IsPlayingState is required for UpDown as well as
    /// for Casual.
    /// </summary>
    private bool IsPlayedByHand => IsPlayingState && CurrentPlayMode is PlayMode.Casual or PlayMode.UpDown;

    private void ReplayInputEvent(ReplayDataManager.InputInfo replayInputInfo, float replaySecond)
    {
        if (IsPlayingState)
        {
            // One object serves all recorded inputs, so the state of the last is wiped before the
            // next is copied in.
            _recordedInfo.Reset();
            replayInputInfo.Export(_recordedInfo);
            _steps.JudgeAround(replaySecond, _hearRecord);
        }
    }

    /// <summary>Lets this chart be played by the hands of a recorded live, whose notes are judged anew.</summary>
    internal void PlayWith(IngameReplayManager record)
    {
        RecordToJudge = record;
        record.InputEvent += ReplayInputEvent;
    }

    private void HearHands()
    {
        if (_hearsHands)
        {
            // When no note is left, Next is null and the input manager keeps the note it had.
            _inputManager._noteNow = _notes.Next ?? _inputManager._noteNow;
            OnHands(_inputManager.Read(), reachNotes: !_inputManager.IsResting);
        }
    }

    private void HearRecord() => OnHands(_recordedInfo, reachNotes: true);

    private void OnHands(IInputInfo inputInfo, bool reachNotes)
    {
        _uiController?.OnGestureEffect(inputInfo);
        if (reachNotes && IsPlayedByHand)
        {
            GiveToNotes(inputInfo);
        }

        if (inputInfo.LeftStatus.OnPressed || inputInfo.RightStatus.OnPressed)
        {
            NoteMarker?.Flash();
        }
    }

    private void GiveToNotes(IInputInfo inputInfo)
    {
        var hitsAnyNote = _notes.GiveToNotes(inputInfo, _steps.Second, lastTapSecond, CurrentNoteBorder);
        if (!hitsAnyNote)
        {
            _notes.GiveToAdLibs(inputInfo, _steps.Second, goesOnUntilHit: !Terms.PlaysRecord);
        }

        if (!Terms.PlaysRecord)
        {
            _replayManager?.RecordInput(inputInfo, _steps.Second);
        }

        var (left, right) = (inputInfo.LeftStatus, inputInfo.RightStatus);
        if (left.OnPressed || right.OnPressed)
        {
            // Set only after the notes have had the input: a press at 10.2 is judged with the
            // second of the press before it, say 10.0.
            lastTapSecond = _steps.Second;
        }

        if (!left.Pressing && !right.Pressing)
        {
            // Needs both hands off; while one still holds, the flag stays as it is.
            ShouldFlickPressedGestured = true;
        }
    }
}
