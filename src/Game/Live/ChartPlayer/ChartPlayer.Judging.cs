using Tempolane.Engine;
using IInputInfo = Vay.Ingame.IngameInputManager.IInputInfo;

namespace Vay.Ingame;

/// <summary>
/// Judges on the time of the music, not on that of the frames: at fixed steps of the song, and at the very moment of every
/// input. So the same hands earn the same grades on every display, and a recorded live earns them again.
/// </summary>
public sealed partial class ChartPlayer
{
    private const double StepsPerSecond = 240;

    /// <summary>Hands that only hold are heard 60 times a second.</summary>
    private const int StepsPerHolding = 4;

    /// <summary>After a longer gap the song was moved, and what lies between is not judged.</summary>
    private const float LongestGap = 10;

    private long _nextStep;

    /// <summary>The music second up to which everything has been judged.</summary>
    private float _judgedSecond;

    /// <summary>The hands of a recorded live are judged anew in place of the player's.</summary>
    internal IngameReplayManager? RecordToJudge { get; set; }

    private static bool PlaysRecord => VolatileContext.Instance.IsReplayMode || AutoLiveManager.IsAutoLivePlaying;

    private void JudgeFrame(float second)
    {
        if (second < _judgedSecond || second > _judgedSecond + LongestGap)
        {
            _nextStep = (long)Math.Floor(second * StepsPerSecond);
            _judgedSecond = second;
        }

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
            HearHands(second);
        }

        if (IsPlayingState)
        {
            StepUpTo(second);
        }
    }

    private void HearHands(float frameSecond)
    {
        _inputManager.BeginFrame();
        var events = Input.Events;
        for (var i = 0; i < events.Count; i++)
        {
            var second = Math.Clamp(frameSecond - (float)(GameTime.RealNow - events[i].Time), _judgedSecond, frameSecond);
            if (IsPlayingState)
            {
                // What was held until now is heard before what changes it.
                StepUpTo(second);
            }

            if (!_inputManager.Take(events[i]))
            {
                continue;
            }

            if (IsPlayingState)
            {
                JudgeWithHands(second, null);
            }
            else
            {
                _inputManager.Raise();
            }
        }
    }

    /// <summary>Brings the notes to the moment of an input, lets them hear it, and judges what follows from it.</summary>
    /// <param name="recorded">None for the player's own hands.</param>
    private void JudgeWithHands(float second, IInputInfo? recorded)
    {
        StepUpTo(second);
        if (second > _judgedSecond)
        {
            Judge(second);
        }

        if (recorded == null)
        {
            RaiseHands();
        }
        else
        {
            OnHands(recorded, isRecorded: true);
        }

        // Hands that hold are heard at the steps themselves, where the next step judges the rest.
        if (second != SecondOf(_nextStep - 1))
        {
            Judge(second);
        }
    }

    private void StepUpTo(float second)
    {
        for (var step = SecondOf(_nextStep); step <= second; step = SecondOf(_nextStep))
        {
            Judge(step);
            if (_nextStep++ % StepsPerHolding == 0)
            {
                HearHolding();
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
            OnHands(_recordedInfo, isRecorded: true);
        }
    }

    private void Judge(float second)
    {
        _judgedSecond = second;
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
        _nextStep = 0;
        _judgedSecond = 0;
    }

    private static float SecondOf(long step) => (float)(step / StepsPerSecond);
}
