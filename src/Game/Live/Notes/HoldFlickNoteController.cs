/*
 * Runs a held note whose end is judged by a flick. The state goes from First through Middle to
 * End, reporting quarter beats by whether the note is being held at that time. OnFlicked, reached
 * from the gesture checker or from AutoPlayEnd, closes the note with a grade; if no flick does so
 * in time, UpdateEndState reports a miss.
 */
using IInputInfo = Vay.Ingame.IngameInputManager.IInputInfo;

namespace Vay.Ingame;

/// <summary>A note that is held and ends with a flick.</summary>
public sealed class HoldFlickNoteController : LongNoteControllerBase
{
    private readonly FlickGestureChecker _flickGestureChecker = new();
    private readonly OnGestured _onFlicked;

    public HoldFlickNoteController() => _onFlicked = OnFlicked;

    public override NoteSEType NoteSEType => NoteSEType.HoldFlickStart;
    public override NoteSEType NoteEndSEType => NoteSEType.HoldFlickEnd;
    protected override NoteSEType NoteMiddleSEType => NoteSEType.HoldFlickMiddle;
    protected override NoteSEType NoteKeepSEType => NoteSEType.HoldFlickKeep;

    /// <summary>Once its head was pressed badly it cannot be caught any more.</summary>
    protected override bool CanHold => ReservedFirstGrade != Grade.Miss;

    protected override Grade PresentGrade => IsHolding ? Grade.Perfect : Grade.Miss;

    public override void Setup(NoteAssetBase? asset, NoteData noteData, ChartPlayer owner)
    {
        base.Setup(asset, noteData, owner);
        _flickGestureChecker.Reset();
    }

    protected override void OnGestureOfKind(float musicSecond, IInputInfo inputInfo)
    {
        // After the end has been judged no more gestures are fed to the checker.
        if (CurrentHoldState != HoldState.Judged)
        {
            _flickGestureChecker.Execute(useBeganDescriptor: false, musicSecond, MyNoteData.InputType, inputInfo, _onFlicked);
        }
    }

    protected override void AutoPlayEnd(float musicSecond)
    {
        if (musicSecond >= MyNoteData.EndSecond)
        {
            OnFlicked(musicSecond, musicSecond);
        }
    }

    protected override void UpdateHeadOrBody(float musicSecond)
    {
        if (CurrentJudgeState == JudgeState.First)
        {
            UpdateFirstState(musicSecond);
        }
        else if (CurrentJudgeState == JudgeState.Middle)
        {
            ReportQuarterBeats(musicSecond);
            // Opens the window for the flick, since OnFlicked ignores anything before the End
            // state. With an end at 10 and a border of 0.1, flicks count from 9.9 and the miss
            // falls at 10.1.
            if (musicSecond >= MyNoteData.EndSecond - MissBorder)
            {
                CurrentJudgeState = JudgeState.End;
            }
        }
    }

    private void UpdateFirstState(float musicSecond)
    {
        ReportPressedHead(musicSecond);
        // A loop, because one long frame can pass several quarter beats. They are graded by the
        // present hold, and either reported now or reserved while the head is still open.
        while (TakeQuarterBeat(musicSecond))
        {
            if (IsEarly)
            {
                OnQuadrupleBeatJudgement(PresentGrade);
            }
            else
            {
                ReserveQuarterBeat(PresentGrade);
            }
        }

        if (musicSecond >= JudgeEndSecond)
        {
            CloseHead();
            CurrentJudgeState = JudgeState.Middle;
        }
    }

    protected override void UpdateEndState(float musicSecond)
    {
        ReportQuarterBeats(musicSecond);
        // Waits a full border past the end, so that a late flick can still count.
        if (CurrentHoldState != HoldState.Judged && musicSecond >= MyNoteData.EndSecond + MissBorder)
        {
            CloseHead();
            ReportEnd(Grade.Miss);
        }
    }

    private void OnFlicked(float inputSecond, float musicSecond)
    {
        if (CurrentHoldState == HoldState.Judged || CurrentJudgeState != JudgeState.End)
        {
            return;
        }

        // A flick graded below Good doesn't end the note; it stays open for another try until the
        // miss is due.
        if (CheckGrade(inputSecond, MyNoteData.EndSecond, out var grade) && grade >= Grade.Good)
        {
            // The flick ends the hold early, so the quarter beats still left are all taken and
            // reported as Perfect before the end is.
            while (TakeQuarterBeat(float.MaxValue))
            {
                OnQuadrupleBeatJudgement(Grade.Perfect);
            }

            ReportEnd(grade);
        }

        // Set even when the grade was too low to end the note.
        MyChartPlayer.ShouldFlickPressedGestured = true;
    }
}
