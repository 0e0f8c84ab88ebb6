/*
 * Counts the judgements of a live by grade and kind of note. UpdateCount sends each grade to one
 * NoteCounter, chosen by category, or to SecretNote for an ad-lib. The totals are added up from
 * the counters whenever they are read, so there is no second number to keep in step. Hold pairs
 * have two calls of their own, the head before the end. ClearCounts puts everything back to its
 * starting state.
 */
using Grade = Vay.Ingame.NoteControllerBase.Grade;

namespace Vay.Ingame;

public sealed partial class IngameScoreManager
{
    /// <summary>Ad-libs count for themselves.</summary>
    public NoteCounter SecretNote { get; } = new();

    public NoteCounter NormalNote { get; } = new();
    public NoteCounter LongNoteAdditional { get; } = new();
    public NoteCounter LongNoteQuadrupleBeat { get; } = new();
    public NoteCounter RepeatedlyNoteByTap { get; } = new();
    public NoteCounter RepeatedlyNoteJudgement { get; } = new();

    /// <summary>The kinds of all judgements but ad-libs, in their order.</summary>
    public List<NoteCategory> NoteCategoryHistory { get; private set; } = [];

    /// <summary>Hold notes of which head and end were hit.</summary>
    public int HoldNotePairSuccessCount { get; private set; }

    /// <summary>
    /// −1 means that no head has been hit yet.
    /// </summary>
    public int LastSuccessHoldNoteTopID { get; private set; } = -1;
    public int SkillNoteSuccessCount { get; private set; }

    /// <summary>
    /// SecretNote is left out here and in the three totals below, so a missed ad-lib does not raise
    /// Count_Miss and a perfect one does not raise this.
    /// </summary>
    public int Count_Perfect => NormalNote.Count_Perfect + LongNoteAdditional.Count_Perfect + LongNoteQuadrupleBeat.Count_Perfect
        + RepeatedlyNoteByTap.Count_Perfect + RepeatedlyNoteJudgement.Count_Perfect;

    public int Count_Great => NormalNote.Count_Great + LongNoteAdditional.Count_Great + LongNoteQuadrupleBeat.Count_Great
        + RepeatedlyNoteByTap.Count_Great + RepeatedlyNoteJudgement.Count_Great;

    public int Count_Good => NormalNote.Count_Good + LongNoteAdditional.Count_Good + LongNoteQuadrupleBeat.Count_Good
        + RepeatedlyNoteByTap.Count_Good + RepeatedlyNoteJudgement.Count_Good;

    public int Count_Miss => NormalNote.Count_Miss + LongNoteAdditional.Count_Miss + LongNoteQuadrupleBeat.Count_Miss
        + RepeatedlyNoteByTap.Count_Miss + RepeatedlyNoteJudgement.Count_Miss;

    public int Count_Success => Count_Perfect + Count_Great + Count_Good;

    /// <summary>
    /// With five ad-libs judged and two of them missed this gives 3.
    /// </summary>
    public int Count_SecretNoteSuccess => SecretNote.Sum - SecretNote.Count_Miss;

    public void SuccessHoldNoteTop(int noteId) => LastSuccessHoldNoteTopID = noteId;

    /// <summary>
    /// Compares with the head stored last: after head 7, end 7 adds one and end 8 adds nothing.
    /// </summary>
    public void SuccessHoldNoteEnd(int noteId) => HoldNotePairSuccessCount += noteId == LastSuccessHoldNoteTopID ? 1 : 0;

    /// <summary>No note was missed. Taps beyond what a note asks for may lengthen the combo, but not without end.</summary>
    public bool IsFullCombo(int bestComboCount, int specifiedNoteCombos) =>
        !HasComboCanceled && Count_Miss == 0 && 2f * specifiedNoteCombos >= bestComboCount;

    /// <summary>
    /// The last condition matters when nothing was judged: all other counts are zero then too, and
    /// an empty live would pass as perfect.
    /// </summary>
    public bool IsAllPerfect(bool isFullCombo) => isFullCombo && Count_Miss == 0 && Count_Good == 0 && Count_Great == 0 && Count_Perfect > 0;

    private void UpdateCount(Grade grade, NoteCategory category, bool isAd_lib, bool isSkill)
    {
        if (isAd_lib)
        {
            SecretNote.AddCount(grade);
            // Leaving here keeps ad-libs out of the history and out of the skill count, even when
            // isSkill is set.
            return;
        }

        NoteCategoryHistory.Add(category);
        CounterOf(category).AddCount(grade);
        // Goes up once for each skill judgement that is no miss, so it counts calls, not distinct
        // notes.
        SkillNoteSuccessCount += isSkill && grade != Grade.Miss ? 1 : 0;
    }

    /// <summary>
    /// What is not listed goes to NormalNote. A new category would be counted there without any
    /// error until it gets a line and a counter of its own.
    /// </summary>
    private NoteCounter CounterOf(NoteCategory category) => category switch
    {
        NoteCategory.LongNoteAdditional => LongNoteAdditional,
        NoteCategory.LongNoteQuadrupleBeat => LongNoteQuadrupleBeat,
        NoteCategory.RepeatedlyNoteByTap => RepeatedlyNoteByTap,
        NoteCategory.RepeatedlyNoteJudgement => RepeatedlyNoteJudgement,
        _ => NormalNote,
    };

    private void ClearCounts()
    {
        // The counters are emptied in place and not replaced, so whoever holds one sees the zeros.
        // A new counter has to be added to this list as well as to the totals above.
        foreach (var counter in (NoteCounter[])[SecretNote, NormalNote, LongNoteAdditional, LongNoteQuadrupleBeat, RepeatedlyNoteByTap, RepeatedlyNoteJudgement])
        {
            counter.Clear();
        }

        // A new list, not a cleared one: whoever took the old history keeps its entries.
        NoteCategoryHistory = [];
        (HoldNotePairSuccessCount, LastSuccessHoldNoteTopID, SkillNoteSuccessCount) = (0, -1, 0);
        // The points restart together with the counts, so that both describe the same live.
        CurrentJudgeSuccessPoint = CurrentJudgeSuccessPerfectPoint = CurrentJudgeSuccessPointUptoFever = JudgeSuccessPerfectPointUptoFever = 0;
    }

    /// <summary>Counts judgements by grade.</summary>
    public sealed class NoteCounter
    {
        public int Count_Perfect { get; private set; }
        public int Count_Great { get; private set; }
        public int Count_Good { get; private set; }
        public int Count_Miss { get; private set; }
        public int Sum => Count_Perfect + Count_Great + Count_Good + Count_Miss;

        public void AddCount(Grade grade)
        {
            // A grade without a case, such as Grade.None, changes no count and is therefore
            // missing from Sum too.
            switch (grade)
            {
                case Grade.Perfect:
                    Count_Perfect++;
                    break;
                case Grade.Great:
                    Count_Great++;
                    break;
                case Grade.Good:
                    Count_Good++;
                    break;
                case Grade.Miss:
                    Count_Miss++;
                    break;
            }
        }

        public void Clear() => Count_Perfect = Count_Great = Count_Good = Count_Miss = 0;
    }
}
