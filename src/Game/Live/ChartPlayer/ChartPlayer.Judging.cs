using Tempolane.Engine;
using Vay.BeatSync;

namespace Vay.Ingame;

/// <summary>
/// Judges on the time of the music, not on that of the frames (<see cref="JudgingSteps"/>). So the same hands earn the same
/// grades on every display, and a recorded live earns them again.
/// </summary>
public sealed partial class ChartPlayer
{
    private readonly JudgingSteps _steps;

    // Made once: a song allocates nothing.
    private readonly Action _hearHands;
    private readonly Action _hearRecord;

    /// <summary>The hands of a recorded live are judged anew in place of the player's.</summary>
    internal IngameReplayManager? RecordToJudge { get; set; }

    /// <summary>The notes need neither the player's hands nor recorded ones.</summary>
    public bool PlaysByItself => CurrentPlayMode is not (PlayMode.Casual or PlayMode.UpDown) && !Terms.PlaysRecord && RecordToJudge == null;

    /// <summary>The music second up to which everything has been judged.</summary>
    public float JudgedSecond => _steps.Second;

    private void JudgeFrame(MusicTimeInfo clock)
    {
        var second = clock.Second;
        _steps.Follow(clock.ExactSecond, GameTime.RealNow);
        if (RecordToJudge != null)
        {
            RecordToJudge.Tick(second);
        }
        else if (Terms.PlaysRecord)
        {
            _replayManager?.Tick(second);
        }
        else if (_hearsHands)
        {
            TakeInputs();
        }

        if (IsPlayingState)
        {
            _steps.StepUpTo(second);
        }
    }

    /// <summary>Notes are hit wherever a press is, but one that pauses the song must not cost its next note.</summary>
    private static bool IsOnButton(in InputEvent input) => input.Kind == InputKind.PointerDown && UiRay.Cast(input.Position)?.GetInParents<Control>() is { CanAct: true };

    /// <summary>With these a song is left, and what comes after them in the same frame belongs to the pause.</summary>
    private static bool LeavesSong(in InputEvent input) => input.IsBack || input.IsLost;

    /// <summary>Lets the notes hear every press, release and flick of this frame at its own moment.</summary>
    private void TakeInputs()
    {
        if (!IsPlayingState || GameTime.HasJustWoken)
        {
            _inputManager.Rest();
        }
        else if (_inputManager.GoOn())
        {
            _steps.JudgeAround(_steps.Second, _hearHands);
        }

        var events = Input.Events;
        for (var i = 0; i < events.Count; i++)
        {
            if (IsOnButton(events[i]))
            {
                continue;
            }

            if (LeavesSong(events[i]))
            {
                _inputManager.Rest();
            }

            var second = _steps.SecondAt(events[i].Time);
            if (IsPlayingState)
            {
                // What was held until now is heard before what changes it.
                _steps.StepUpTo(second);
            }

            if (!_inputManager.Take(events[i]))
            {
                continue;
            }

            if (IsPlayingState)
            {
                _steps.JudgeAround(second, _hearHands);
            }
            else
            {
                HearHands();
            }
        }
    }

    private void HearHolding()
    {
        if (RecordToJudge == null && !Terms.PlaysRecord)
        {
            HearHands();
        }
        else if (!_recordedInfo.Left.Pressing && !_recordedInfo.Right.Pressing)
        {
            // Hands that rest are not recorded.
            _recordedInfo.Reset();
            HearRecord();
        }
    }

    private void Judge(float second)
    {
        if (Terms.PlaysRecord)
        {
            Auto.Follow(_replayManager?.GetUserAutoState(second) == true);
        }

        UpdateNoteBorder(second);
        UpdateFeverState(second);
        _notes.UpdateTrack(second, CurrentNoteBorder);
    }

    private void ResetCursors()
    {
        _notes.Rewind();
        _cues.Rewind();
        _steps.Rewind();
    }
}
