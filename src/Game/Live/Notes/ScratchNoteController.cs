/*
 * Judges a held note whose worth depends on whether the press is moving, which PreIsScratching
 * stores and PresentGrade turns into Perfect or Miss. UpdateAutoPlay presses the note and marks it
 * as moving; OnTapped, OnMoving and OnReleased work on the same state. UpdateJudgeState walks from
 * First through Middle to End, reporting the head, the quarter beats and the end. Finish closes
 * both the scratch state and the note, so later updates judge nothing.
 */
using IInputInfo = Vay.Ingame.IngameInputManager.IInputInfo;

namespace Vay.Ingame;

/// <summary>A press that is kept moving. The hands do not reach it yet: only lives that play themselves hit it.</summary>
public sealed class ScratchNoteController : RangeNoteControllerBase
{
    /// <summary>A press that has only just begun counts as moving.</summary>
    private const float MovesAnyway = 0.1f;

    private ScratchState _scratchState;
    private JudgeState _currentJudgeState;
    private float _tappedTime;
    private bool _preIsScratching;
    private Grade _reservedFirstGrade = Grade.None;
    private Grade _reservedEndGrade = Grade.None;
    private bool _isEarly;
    private IScratchNoteAsset? _scratchNoteAsset;

    private enum ScratchState
    {
        Waiting,
        Scratching,
        Finished,
    }

    private enum JudgeState
    {
        First,
        Middle,
        End,
    }

    public override NoteSEType NoteSEType => NoteSEType.HoldStart;

    private bool PreIsScratching
    {
        get => _preIsScratching;
        set
        {
            _preIsScratching = value;
            _scratchNoteAsset?.SetIsScratching(value);
        }
    }

    private Grade PresentGrade => PreIsScratching ? Grade.Perfect : Grade.Miss;

    public override void Setup(NoteAssetBase? asset, NoteData noteData, ChartPlayer owner)
    {
        base.Setup(asset, noteData, owner);
        // The asset is replaced before PreIsScratching is cleared, because the setter passes the
        // value on and the new asset must receive it.
        _scratchNoteAsset = asset as IScratchNoteAsset;
        _scratchState = ScratchState.Waiting;
        _currentJudgeState = JudgeState.First;
        PreIsScratching = false;
        _reservedFirstGrade = _reservedEndGrade = Grade.None;
        _isEarly = false;
    }

    public override void OnGesture(float musicSecond, IInputInfo inputInfo)
    {
    }

    public void OnTapped(float musicSecond)
    {
        if (_scratchState != ScratchState.Waiting)
        {
            return;
        }

        _tappedTime = musicSecond;
        // A press outside the window leaves the grade None, so a later press can still set it; a
        // grade once set stays.
        if (_reservedFirstGrade == Grade.None && CheckGrade(musicSecond, MyNoteData.second, out var grade))
        {
            _reservedFirstGrade = grade;
        }

        _scratchState = ScratchState.Scratching;
    }

    public void OnMoving(float musicSecond, bool isMoving)
    {
        if (_scratchState == ScratchState.Scratching && musicSecond <= MyNoteData.EndSecond)
        {
            // Pressed at 5.0, a resting hand still counts as moving at 5.05 but not at 5.2.
            var isScratching = isMoving || musicSecond - _tappedTime < MovesAnyway;
            if (isScratching != PreIsScratching)
            {
                PreIsScratching = isScratching;
            }
        }
    }

    public void OnReleased(float musicSecond)
    {
        if (_scratchState != ScratchState.Scratching)
        {
            return;
        }

        // Letting go near the end reserves its grade, which is reported once EndSecond comes; a
        // release graded Miss or outside the window reserves nothing.
        if (_reservedEndGrade == Grade.None && CheckGrade(musicSecond, MyNoteData.EndSecond, out var grade) && grade >= Grade.Good)
        {
            _reservedEndGrade = grade;
        }

        PreIsScratching = false;
        _scratchState = ScratchState.Waiting;
    }

    protected override void UpdateCasualActive(float musicSecond)
    {
        if (_scratchState != ScratchState.Finished)
        {
            UpdateJudgeState(musicSecond);
            UpdateAdditionalJudged(musicSecond, PreIsScratching, NoteSEType.HoldMiddle);
        }
    }

    protected override void UpdateAutoPlay(float musicSecond)
    {
        if (_scratchState == ScratchState.Waiting && musicSecond >= MyNoteData.second)
        {
            OnTapped(musicSecond);
            // OnTapped leaves the flag as it was, false after Setup; without this line the beats
            // and the end would be graded Miss.
            PreIsScratching = true;
        }

        if (_scratchState == ScratchState.Scratching)
        {
            UpdateJudgeState(musicSecond);
        }

        if (_scratchState != ScratchState.Finished)
        {
            UpdateAdditionalJudged(musicSecond, PreIsScratching, NoteSEType.HoldMiddle);
        }
    }

    private void UpdateJudgeState(float musicSecond)
    {
        switch (_currentJudgeState)
        {
            case JudgeState.First:
                UpdateFirstState(musicSecond);
                break;
            case JudgeState.Middle:
                ReportQuarterBeat(musicSecond);
                // The new stage takes effect with the next update. With a miss border of 0.2 and
                // an end at 20, End is chosen from 19.8 on.
                if (musicSecond >= MyNoteData.EndSecond - MissBorder)
                {
                    _currentJudgeState = JudgeState.End;
                }

                break;
            case JudgeState.End:
                UpdateEndState(musicSecond);
                break;
        }
    }

    private void UpdateFirstState(float musicSecond)
    {
        // A reserved Miss is not reported here; it waits for the window to close below.
        if (_currentGrade == Grade.None && _reservedFirstGrade >= Grade.Good)
        {
            _isEarly = musicSecond < MyNoteData.second;
            _currentGrade = _reservedFirstGrade;
            Judgement();
        }

        // After an early hit the beats are reported as they come; otherwise they are stored with
        // their present grade until the window closes.
        if (_isEarly)
        {
            ReportQuarterBeat(musicSecond);
        }
        else if (TakeQuarterBeat(musicSecond))
        {
            ReserveQuarterBeat(PresentGrade);
        }

        if (musicSecond >= JudgeEndSecond)
        {
            if (_currentGrade == Grade.None)
            {
                _currentGrade = Grade.Miss;
                Judgement();
            }

            // The head has been reported by now. False sends the stored beats out with their own
            // grades instead of raising them to Perfect.
            ReportReservedQuarterBeats(headIsHit: false);
            _currentJudgeState = JudgeState.Middle;
        }
    }

    private void UpdateEndState(float musicSecond)
    {
        if (musicSecond >= MyNoteData.EndSecond && _reservedEndGrade >= Grade.Good)
        {
            ReportEnd(_reservedEndGrade);
            // float.MaxValue makes every remaining beat due, so a good release near the end does
            // not cost the beats after it.
            while (TakeQuarterBeat(float.MaxValue))
            {
                OnQuadrupleBeatJudgement(Grade.Perfect);
            }

            Finish();
            return;
        }

        ReportQuarterBeat(musicSecond);
        if (musicSecond >= MyNoteData.EndSecond)
        {
            // No good release was reserved, so the end is worth Perfect when the press is moving
            // now and Miss otherwise.
            ReportEnd(PresentGrade);
            Finish();
        }
    }

    private void ReportQuarterBeat(float musicSecond)
    {
        if (TakeQuarterBeat(musicSecond))
        {
            OnQuadrupleBeatJudgement(PresentGrade);
        }
    }

    private void ReportEnd(Grade grade) => OnAdditionalJudgement(
        isMiddle: false, grade, NoteSEType.HoldEnd, MyNoteData.lastPitch, MyNoteData.LongNoteEndPosition, MyChartPlayer.NoteScale);

    private void Finish()
    {
        _scratchState = ScratchState.Finished;
        OnJudgemented();
    }
}
