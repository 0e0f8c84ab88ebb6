namespace Vay.Ingame;

/// <summary>The points inside a long note: quarter beats, which count, and the author's, which only sound.</summary>
public abstract partial class RangeNoteControllerBase
{
    private readonly List<Grade> _reservedQBJudgeGrade = [];
    private List<float> _qbJudgementSeconds = [];
    private int _currentQBIndex;
    private int _currentAdditionalIndex;

    protected bool HasQuarterBeatsLeft => _currentQBIndex < _qbJudgementSeconds.Count;

    public override void Prepare(NoteData noteData) => _reservedQBJudgeGrade.EnsureCapacity(noteData.QuadrupleBeatSecondList?.Count ?? 0);

    /// <summary>Takes the next quarter beat when it has come.</summary>
    protected bool TakeQuarterBeat(float musicSecond)
    {
        if (!HasQuarterBeatsLeft || _qbJudgementSeconds[_currentQBIndex] > musicSecond)
        {
            return false;
        }

        _currentQBIndex++;
        return true;
    }

    /// <summary>Until the head is judged nobody knows what its quarter beats are worth.</summary>
    protected void ReserveQuarterBeat(Grade grade) => _reservedQBJudgeGrade.Add(grade);

    /// <param name="headIsHit">Then the beats that were missed around the head do not count against the player.</param>
    protected void ReportReservedQuarterBeats(bool headIsHit)
    {
        for (var i = 0; i < _reservedQBJudgeGrade.Count; i++)
        {
            OnQuadrupleBeatJudgement(headIsHit ? Grade.Perfect : _reservedQBJudgeGrade[i]);
        }

        _reservedQBJudgeGrade.Clear();
    }

    protected void SoundPointsAhead(NoteSEType noteSEType)
    {
        var points = MyNoteData.longNoteJudgementTimes;
        for (var i = _currentAdditionalIndex; i < points.Length; i++)
        {
            SoundPartAhead(NotePart.Inside, noteSEType, Grade.Perfect, points[i].pitch, points[i].judgementTime);
        }
    }

    protected void UpdateAdditionalJudged(float musicSecond, bool isHeld, NoteSEType noteSEType)
    {
        var points = MyNoteData.longNoteJudgementTimes;
        if (_currentAdditionalIndex < points.Length && points[_currentAdditionalIndex].judgementTime <= musicSecond)
        {
            var point = points[_currentAdditionalIndex++];
            if (isHeld)
            {
                OnAdditionalJudgement(isMiddle: true, Grade.Perfect, noteSEType, point.pitch, MyNoteData.Position3D, MyChartPlayer.NoteScale);
            }
        }
    }

    private void ResetPoints(NoteData noteData)
    {
        _qbJudgementSeconds = noteData.QuadrupleBeatSecondList ?? _qbJudgementSeconds;
        _currentQBIndex = _currentAdditionalIndex = 0;
        _reservedQBJudgeGrade.Clear();
    }
}
