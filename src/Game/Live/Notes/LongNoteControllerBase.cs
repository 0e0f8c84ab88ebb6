/*
 * Judges a note that is pressed, held and let go, leaving the rules for its head, body and end to
 * subclasses. OnGesture turns hand input into OnTapped and OnReleased, which move CurrentHoldState
 * between Waiting and Holding; the first press is kept in ReservedFirstGrade. UpdateController,
 * through the casual or autoplay update, lets the subclass hooks report that stored grade, the
 * quarter beats and the end. ReportEnd sets Judged, after which neither update path judges
 * further. Setup must run first, since it supplies the note data and chart player that the other
 * steps read.
 */
using IInputInfo = Vay.Ingame.IngameInputManager.IInputInfo;
using PlayMode = Vay.Ingame.ChartPlayer.PlayMode;

namespace Vay.Ingame;

/// <summary>A note that is pressed and held.</summary>
public abstract class LongNoteControllerBase : RangeNoteControllerBase
{
    private readonly HoldGestureChecker _holdGestureChecker = new();
    private readonly HoldKeepSEController _holdKeepSEController = new();
    private readonly OnGestured _onTappedFunc;
    private readonly Action<float> _onReleasedFunc;
    private bool _playedEndSE;

    protected LongNoteControllerBase()
    {
        // Both delegates are made once, so OnGesture passes the same objects on each call and
        // allocates none for them. OnReleased is virtual, and its delegate reaches a subclass's
        // override.
        _onTappedFunc = OnTapped;
        _onReleasedFunc = OnReleased;
    }

    public enum HoldState
    {
        /// <summary>Not held.</summary>
        Waiting,
        Holding,

        /// <summary>The end was reported.</summary>
        Judged,
    }

    /// <summary>Which part of the note is being judged.</summary>
    protected enum JudgeState
    {
        First,
        Middle,
        End,
    }

    public HoldState CurrentHoldState { get; private set; }
    public abstract NoteSEType NoteEndSEType { get; }
    protected abstract NoteSEType NoteMiddleSEType { get; }
    protected abstract NoteSEType NoteKeepSEType { get; }
    protected JudgeState CurrentJudgeState { get; set; }

    /// <summary>What the first press was worth.</summary>
    protected Grade ReservedFirstGrade { get; private set; } = Grade.None;

    /// <summary>The press came before the note.</summary>
    protected bool IsEarly { get; private set; }

    /// <summary>Whether a press with the reserved grade may hold the note.</summary>
    protected abstract bool CanHold { get; }

    /// <summary>What a quarter beat is worth at this moment.</summary>
    protected abstract Grade PresentGrade { get; }

    /// <summary>What the end will be worth whatever the hands still do.</summary>
    protected virtual Grade CertainEndGrade => GradeByItself;

    protected bool IsHolding => CurrentHoldState == HoldState.Holding;

    public override void Setup(NoteAssetBase? asset, NoteData noteData, ChartPlayer owner)
    {
        base.Setup(asset, noteData, owner);
        CurrentHoldState = HoldState.Waiting;
        CurrentJudgeState = JudgeState.First;
        ReservedFirstGrade = Grade.None;
        IsEarly = false;
        // base.Setup has already stored the new note data, so an override of NoteKeepSEType may
        // read it here. The sounds are stopped before their type changes.
        _holdKeepSEController.StopAllKeepSE();
        _holdKeepSEController.NoteSEType = NoteKeepSEType;
    }

    /// <summary>Judges the part of the note that is not its end.</summary>
    protected abstract void UpdateHeadOrBody(float musicSecond);

    protected abstract void UpdateEndState(float musicSecond);

    /// <summary>What a note that plays itself does at its end, beside letting go.</summary>
    protected virtual void AutoPlayEnd(float musicSecond) { }

    protected override void UpdateCasualActive(float musicSecond)
    {
        if (CurrentHoldState != HoldState.Judged)
        {
            UpdateHeadOrBody(musicSecond);
            UpdateEndState(musicSecond);
            UpdateAdditionalJudged(musicSecond);
        }
    }

    protected override void UpdateAutoPlay(float musicSecond)
    {
        // The press comes before the body update, so a note caught here can report its head in the
        // same update. If CanHold refuses, the state stays Waiting and the press is tried again
        // next time.
        if (CurrentHoldState == HoldState.Waiting && musicSecond >= MyNoteData.second)
        {
            OnTapped(musicSecond, musicSecond);
        }

        if (IsHolding)
        {
            UpdateHeadOrBody(musicSecond);
        }

        if (CurrentHoldState != HoldState.Judged)
        {
            UpdateEndState(musicSecond);
            AutoPlayEnd(musicSecond);
            UpdateAdditionalJudged(musicSecond);
        }
    }

    public override void UpdateController(float musicSecond)
    {
        base.UpdateController(musicSecond);
        // The state is read after base, which may just have changed it. A judged note still
        // counts, because under AutoJust its end sound may be due later than its judgement.
        if (CurrentState is State.Active or State.WaitAnim)
        {
            AttemptPlayJustSE(musicSecond);
            AttemptPlayEndSE(musicSecond);
        }
    }

    public override void OnGesture(float musicSecond, IInputInfo inputInfo)
    {
        if (CurrentHoldState == HoldState.Holding)
        {
            _holdGestureChecker.ReleaseExecute(musicSecond, MyNoteData.InputType, inputInfo, _onReleasedFunc);
        }
        else if (CurrentHoldState == HoldState.Waiting)
        {
            _holdGestureChecker.TappedExecute(musicSecond, MyNoteData.InputType, inputInfo, _onTappedFunc);
        }

        OnGestureOfKind(musicSecond, inputInfo);
        // The handlers above may have changed the state, so it is read again: a note let go in
        // this call returns here and does not restart the sound that EndHolding stopped.
        if (!IsHolding)
        {
            return;
        }

        if (inputInfo.LeftStatus.Pressing || inputInfo.RightStatus.Pressing)
        {
            _holdKeepSEController.PlayKeepSE(MyNoteData.InputType, MyChartPlayer.NoteSEController);
        }
        else
        {
            _holdKeepSEController.StopKeepSE(MyNoteData.InputType);
        }
    }

    public override void SoundAhead()
    {
        base.SoundAhead();
        if (CurrentHoldState == HoldState.Judged || CurrentState is not (State.Inactive or State.Active))
        {
            return;
        }

        if (MyChartPlayer.PlaysByItself)
        {
            SoundPointsAhead(NoteMiddleSEType);
        }

        // None is -1 and Miss is 0, so both fail this test; an end that is still open or lost
        // queues no sound.
        if (CertainEndGrade is >= Grade.Good and var grade)
        {
            SoundPartAhead(NotePart.End, NoteEndSEType, grade, MyNoteData.lastPitch, MyNoteData.EndSecond);
        }
    }

    public override void StopSE() => _holdKeepSEController.StopAllKeepSE();

    protected virtual void OnGestureOfKind(float musicSecond, IInputInfo inputInfo)
    {
    }

    protected void OnTapped(float inputSecond, float musicSecond)
    {
        if (CurrentHoldState != HoldState.Waiting)
        {
            return;
        }

        // The first press fixes the grade, and pressing again after a release keeps it.
        // CheckHoldGrade gives Perfect outside the miss window: with a miss border of 0.2, a press
        // 0.15 late is graded by its distance, one 0.5 late is Perfect.
        if (ReservedFirstGrade == Grade.None)
        {
            ReservedFirstGrade = CheckHoldGrade(inputSecond, MyNoteData.second);
        }

        if (CanHold)
        {
            MyChartPlayer.PlayNoteMarkerHoldingEffect();
            _holdKeepSEController.PlayKeepSE(MyNoteData.InputType, MyChartPlayer.NoteSEController);
            CurrentHoldState = HoldState.Holding;
        }
    }

    protected virtual void OnReleased(float inputSecond)
    {
        if (IsHolding)
        {
            EndHolding();
            // Going back to Waiting instead of Judged lets the note be caught again before its
            // end.
            CurrentHoldState = HoldState.Waiting;
        }
    }

    protected override void UpdateWaitAnim()
    {
        // Under AutoJust the note must not finish before both sounds have played, since
        // UpdateController plays them only in Active and WaitAnim. An end judged at 9.9 for an
        // EndSecond of 10 could otherwise lose its sound.
        if (MyChartPlayer.NoteSEPlayMethod != NoteSEPlayMethod.AutoJust || (HasPlayedJustSE && _playedEndSE))
        {
            base.UpdateWaitAnim();
        }
    }

    protected override void OnJudgemented()
    {
        ChangeState(State.WaitAnim);
        EndHolding();
        // ReportEnd does not store the end's grade in _currentGrade, so this flag follows the
        // grade set for the head.
        Asset?.OnJudgemented(_currentGrade == Grade.Miss);
    }

    /// <summary>Reports the head once it was pressed.</summary>
    /// <returns>Whether this was the moment.</returns>
    protected bool ReportPressedHead(float musicSecond)
    {
        if (_currentGrade != Grade.None || ReservedFirstGrade == Grade.None)
        {
            return false;
        }

        IsEarly = musicSecond < MyNoteData.second;
        // Judgement reads _currentGrade, so it is set first; an ad-lib may have it rewritten
        // there. Being no longer None, it makes later calls return false.
        _currentGrade = ReservedFirstGrade;
        Judgement();
        return true;
    }

    /// <summary>Nobody pressed the head in time: it is missed, and what was held back is reported.</summary>
    protected void CloseHead()
    {
        if (_currentGrade == Grade.None)
        {
            _currentGrade = Grade.Miss;
            Judgement();
        }

        // Runs even when the head was already reported. A reserved first grade of Good or better
        // turns the held beats into Perfect; otherwise they go out as stored.
        ReportReservedQuarterBeats();
    }

    protected void ReportReservedQuarterBeats() => ReportReservedQuarterBeats(headIsHit: ReservedFirstGrade >= Grade.Good);

    protected void ReportQuarterBeats(float musicSecond)
    {
        // Catches up after a long frame: with beats at 1.0, 1.25 and 1.5, an update at 1.3 reports
        // two, both with the grade of this moment.
        while (TakeQuarterBeat(musicSecond))
        {
            OnQuadrupleBeatJudgement(PresentGrade);
        }
    }

    /// <summary>Reports the end, which ends the note.</summary>
    protected void ReportEnd(Grade grade)
    {
        OnAdditionalJudgement(isMiddle: false, grade, NoteEndSEType, MyNoteData.lastPitch, MyNoteData.LongNoteEndPosition, MyChartPlayer.NoteScale);
        CurrentHoldState = HoldState.Judged;
        OnJudgemented();
    }

    protected void UpdateAdditionalJudged(float musicSecond) => UpdateAdditionalJudged(musicSecond, IsHolding, NoteMiddleSEType);

    private void EndHolding()
    {
        MyChartPlayer.StopNoteMarkerHoldingEffect();
        _holdKeepSEController.StopAllKeepSE();
    }

    private void AttemptPlayEndSE(float musicSecond)
    {
        if (!_playedEndSE && MyChartPlayer.NoteSEPlayMethod == NoteSEPlayMethod.AutoJust && musicSecond >= MyNoteData.EndSecond)
        {
            _playedEndSE = true;
            var grade = MyChartPlayer.CurrentPlayMode == PlayMode.Auto ? Grade.Good : Grade.Perfect;
            MyChartPlayer.NoteSEController.PlayLongNoteAdditionalJudgementedSE(NoteEndSEType, MyNoteData.InputType, grade, MyNoteData.lastPitch);
        }
    }
}
