namespace Vay.Ingame;

/// <summary>Gets the chart's notes ready, with all that judging them needs.</summary>
public sealed partial class ChartPlayer
{
    private readonly ExpectedJudgements _expected = new();

    /// <summary>Every note has been played or has passed.</summary>
    public bool IsChartEnded => _notes.HasEnded;

    /// <summary>Every judgement that the chart expects.</summary>
    public List<NoteTypeData> NoteTypeDataList => _expected.Judgements;

    /// <summary>The combo of a player who misses nothing.</summary>
    public int SpecifiedNoteCombos => _expected.FullCombo;

    /// <summary>Takes all notes out of play.</summary>
    public void ClearNotes() => _notes.Clear();

    private void SetupNoteList()
    {
        var notes = PlayableNotes.Copy(TrackData ?? [], _songChartMasterRecord, _songSoundMasterRecord.Modulation, hasSkills: !Terms.IsRanking);
        PlayableNotes.Place(notes, Lanes, _lane.Graph, Clock);
        _expected.Count(notes, Clock);
        _notes.Begin(notes, [.. notes.Select(PlayableNotes.CreateUpdater)], Terms.Difficulty);
        ScoreManager.CalculateBeforStart(NoteTypeDataList, RankBorderId, FeverStartTime, CurrentNoteBorder.Good);
        if (!Terms.PlaysRecord)
        {
            _replayManager?.MakeRoom(notes, NoteTypeDataList.Count, notes.Count > 0 ? notes.Max(note => note.EndSecond) : 0);
        }
    }

    private void SetUp(NoteControllerBase judge, NoteData note) => judge.Setup(NotePooler?.GetNoteObject(note.type, note.AssetIndex), note, this);

    private void GiveBack(NoteAssetBase asset) => NotePooler!.ReturnNoteObject(asset);
}
