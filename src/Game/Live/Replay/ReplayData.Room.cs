namespace Vay;

public sealed partial class ReplayDataManager
{
    public sealed partial class ReplayData
    {
        private readonly Dictionary<int, NotesGradeRecord> _prepared = [];

        /// <summary>Makes room for a whole live, so that recording allocates nothing while the song plays.</summary>
        public void MakeRoom(IReadOnlyList<NoteData> notes, int judgements, int inputs)
        {
            inputRecords?.EnsureCapacity(inputs);
            scoreRecord?.EnsureCapacity(judgements);
            notesGradeRecords?.EnsureCapacity(notes.Count);
            _gradesById.EnsureCapacity(notes.Count);
            _prepared.Clear();
            foreach (var note in notes)
            {
                // Nobody can say how often a note will be tapped.
                const int MostTaps = 64;
                var points = note.Played == NoteData.Play.Mashed ? MostTaps : note.QuadrupleBeatSecondList?.Count ?? 0;
                _prepared.TryAdd(note.id, new NotesGradeRecord(note.id, points));
            }
        }

        private NotesGradeRecord? TakePrepared(int noteId) => _prepared.Remove(noteId, out var record) ? record : null;
    }
}
