namespace Vay.Ingame;

/// <summary>A note that is held to its end. Letting go and catching it again costs only what lies between.</summary>
public sealed class HoldNoteController : LongNoteControllerBase
{
    /// <summary>What a release around the end is worth.</summary>
    private Grade _reservedEndGrade = Grade.None;

    public override NoteSEType NoteSEType => NoteSEType.HoldStart;
    public override NoteSEType NoteEndSEType => NoteSEType.HoldEnd;
    protected override NoteSEType NoteMiddleSEType => NoteSEType.HoldMiddle;
    protected override NoteSEType NoteKeepSEType => NoteSEType.HoldKeep;

    /// <summary>A missed head can still be caught later on.</summary>
    protected override bool CanHold => CurrentJudgeState != JudgeState.First || ReservedFirstGrade != Grade.Miss;

    protected override Grade PresentGrade => _reservedEndGrade >= Grade.Good || IsHolding ? Grade.Perfect : Grade.Miss;

    /// <summary>From the moment on at which letting go would still be a hit.</summary>
    protected override Grade CertainEndGrade =>
        _reservedEndGrade >= Grade.Good ? _reservedEndGrade
        : IsHolding && CheckGrade(MyChartPlayer.JudgedSecond, MyNoteData.EndSecond, out var grade) && grade >= Grade.Good ? Grade.Perfect
        : base.CertainEndGrade;

    public override void Setup(NoteAssetBase? asset, NoteData noteData, ChartPlayer owner)
    {
        base.Setup(asset, noteData, owner);
        _reservedEndGrade = Grade.None;
    }

    protected override void OnReleased(float inputSecond)
    {
        if (IsHolding && CheckGrade(inputSecond, MyNoteData.EndSecond, out var grade) && grade >= Grade.Good)
        {
            _reservedEndGrade = grade;
        }

        base.OnReleased(inputSecond);
    }

    protected override void OnJudgemented()
    {
        base.OnJudgemented();
        MyChartPlayer.ShouldFlickPressedGestured = false;
    }

    protected override void UpdateHeadOrBody(float musicSecond)
    {
        if (CurrentJudgeState == JudgeState.First)
        {
            UpdateFirstState(musicSecond);
        }
        else if (CurrentJudgeState == JudgeState.Middle)
        {
            UpdateMiddleState(musicSecond);
        }
    }

    private void UpdateFirstState(float musicSecond)
    {
        if (ReportPressedHead(musicSecond))
        {
            ReportReservedQuarterBeats();
            CurrentJudgeState = JudgeState.Middle;
        }

        while (TakeQuarterBeat(musicSecond))
        {
            ReserveQuarterBeat(IsHolding ? Grade.Perfect : Grade.Miss);
        }

        if (musicSecond >= JudgeEndSecond)
        {
            CloseHead();
            CurrentJudgeState = JudgeState.Middle;
        }
    }

    private void UpdateMiddleState(float musicSecond)
    {
        ReportReservedQuarterBeats();
        ReportQuarterBeats(musicSecond);
        if (musicSecond >= MyNoteData.EndSecond - MissBorder)
        {
            CurrentJudgeState = JudgeState.End;
        }
    }

    protected override void UpdateEndState(float musicSecond)
    {
        ReportQuarterBeats(musicSecond);
        if (musicSecond >= MyNoteData.EndSecond)
        {
            // A note may be over before the window of its head is.
            CloseHead();
            ReportEnd(_reservedEndGrade >= Grade.Good ? _reservedEndGrade : PresentGrade);
        }
    }
}
