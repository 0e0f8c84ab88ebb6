namespace Vay.Ingame;

/// <summary>Gets the chart's notes ready, with all that judging them needs.</summary>
public sealed partial class ChartPlayer
{
    private readonly List<NoteData> _judgementNoteList = [];
    private readonly ExpectedJudgements _expected = new();

    /// <summary>The judge of each note of the list; none for notes that are only marks.</summary>
    private NoteControllerBase?[] _controllers = [];

    /// <summary>Every judgement that the chart expects.</summary>
    public List<NoteTypeData> NoteTypeDataList => _expected.Judgements;

    /// <summary>The combo of a player who misses nothing.</summary>
    public int SpecifiedNoteCombos => _expected.FullCombo;

    private void SetupNoteList()
    {
        CopyNotes();
        PlaceNotes();
        _expected.Count(_judgementNoteList, Clock);
        _controllers = [.. _judgementNoteList.Select(CreateUpdater)];
        _isHandled = new bool[_judgementNoteList.Count];
        ScoreManager.CalculateBeforStart(NoteTypeDataList, _songChartMasterRecord.ScoreRankBorderId, FeverStartTime, CurrentNoteBorder.Good);
        if (!PlaysRecord)
        {
            _replayManager?.MakeRoom(_judgementNoteList, NoteTypeDataList.Count, _judgementNoteList.Count > 0 ? _judgementNoteList.Max(note => note.EndSecond) : 0);
        }
    }

    private void CopyNotes()
    {
        _judgementNoteList.Clear();
        var honoursSides = _songChartMasterRecord.Difficulty is Difficulty.VeryHardPlus or Difficulty.ExtraPlus;
        var hasSkills = !VolatileContext.Instance.IsScoreRankingMode;
        foreach (var note in (TrackData ?? []).SelectMany(track => track.notes).Select(note => note.CopyStored()))
        {
            note.ValidInputLR = honoursSides;
            note.isSkillJudgement &= hasSkills;
            if (_songSoundMasterRecord.Modulation != 0)
            {
                note.ModulateAll(_songSoundMasterRecord.Modulation);
            }

            _judgementNoteList.Add(note);
        }

        var sorted = _judgementNoteList.OrderBy(note => note.beat).ThenBy(note => note.type).ToList();
        _judgementNoteList.Clear();
        _judgementNoteList.AddRange(sorted);
    }

    private void PlaceNotes()
    {
        if (Lanes is not { Count: > 0 } lanes)
        {
            return;
        }

        foreach (var note in _judgementNoteList.Where(note => lanes[0].second <= note.second && note.second <= lanes[^1].second))
        {
            note.Position3D = _laneGraph.GetWorldPosition(note.second);
            if (note.IsRangeNote)
            {
                note.LongNoteEndPosition = _laneGraph.GetWorldPosition(Clock?.BeatToSec(note.EndBeat) ?? 0);
            }
        }
    }

    private static NoteControllerBase? CreateUpdater(NoteData note)
    {
        NoteControllerBase? controller = note.type switch
        {
            NoteData.Type.Tap => new TapNoteController(),
            NoteData.Type.Hold => new HoldNoteController(),
            NoteData.Type.Flick => new FlickNoteController(),
            NoteData.Type.Repeatedly => new RepeatedlyNoteController(),
            NoteData.Type.HoldFlick => new HoldFlickNoteController(),
            NoteData.Type.Scratch => new ScratchNoteController(),
            _ => null,
        };
        controller?.Prepare(note);
        return controller;
    }
}
