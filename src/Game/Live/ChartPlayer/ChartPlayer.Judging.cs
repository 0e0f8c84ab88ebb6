using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>
/// Judges on the time of the music, not on that of the frames (<see cref="JudgingSteps"/>). So the same hands earn the same
/// grades on every display, and a recorded live earns them again.
/// </summary>
public sealed partial class ChartPlayer
{
    private readonly JudgingSteps _steps;

    // Made once: a song allocates nothing.
    private readonly Action _raiseHands;
    private readonly Action _hearRecord;

    /// <summary>The hands of a recorded live are judged anew in place of the player's.</summary>
    internal IngameReplayManager? RecordToJudge { get; set; }

    private static bool PlaysRecord => VolatileContext.Instance.IsReplayMode || AutoLiveManager.IsAutoLivePlaying;

    private void JudgeFrame(float second)
    {
        _steps.Follow(second, GameTime.RealNow);
        if (RecordToJudge != null)
        {
            RecordToJudge.Tick(second);
        }
        else if (PlaysRecord)
        {
            _replayManager?.Tick(second);
        }
        else
        {
            HearHands();
        }

        if (IsPlayingState)
        {
            _steps.StepUpTo(second);
        }
    }

    private void HearHands()
    {
        _inputManager.BeginFrame();
        var events = Input.Events;
        for (var i = 0; i < events.Count; i++)
        {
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
                _steps.JudgeAround(second, _raiseHands);
            }
            else
            {
                _inputManager.Raise();
            }
        }
    }

    private void HearHolding()
    {
        if (RecordToJudge == null && !PlaysRecord)
        {
            RaiseHands();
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
        UpdateNoteBorder(second);
        UpdateFeverState(second);
        _notes.UpdateTrack(second, CurrentNoteBorder);
    }

    private void RaiseHands()
    {
        if (_notes.Next is { } next)
        {
            _inputManager._noteNow = next;
        }

        _inputManager.Raise();
    }

    private void ResetCursors()
    {
        _notes.Rewind();
        _cues.Rewind();
        _steps.Rewind();
    }
}
