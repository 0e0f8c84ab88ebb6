/*
 * Checks the two things that are fixed before a chart is played. ExpectedJudgements lists each
 * judgement that the notes will ask for, with its second, and derives the full combo from them.
 * JudgementWindows picks the row of timing borders for the difficulty, the kind of live and a
 * running skill; Begin sets the live, then Select switches the skill.
 */
using System.Globalization;
using Vay;
using Vay.Ingame;
using Difficulty = Vay.Ingame.ChartPlayer.Difficulty;

namespace Tempolane.Tests.Live;

/// <summary>What holds for a chart before anybody plays it: its judgements, and how exact they must be.</summary>
public sealed class ChartRulesTests : LiveFixture
{
    [Fact]
    public void A_chart_asks_for_the_same_judgements_at_every_try()
    {
        var notes = Chart("Tap 1 skill, Hold 2 1, HoldFlick 4 0.5, Repeatedly 6 0.4, Tap 8 adlib, Tap 9 skill").tracks[0].notes;
        var expected = new ExpectedJudgements();
        for (var time = 1; time <= 2; time++)
        {
            // The same object counts twice, so anything left from the first round would show in
            // the list, the combo or the skill indices.
            expected.Count(notes, Clock);
            // Long notes add a judgement each quarter beat: the hold from 2 to 3 has them at 2.25,
            // 2.5 and 2.75. The mash of 0.4 has four taps 0.1 apart and one judgement at its end.
            Assert.Equal(
                "Normal 1, Normal 2, LongNoteQuadrupleBeat 2.25, LongNoteQuadrupleBeat 2.5, LongNoteQuadrupleBeat 2.75, LongNoteAdditional 3, "
                + "Normal 4, LongNoteQuadrupleBeat 4.25, Normal 4.5, "
                + "RepeatedlyNoteByTap 6, RepeatedlyNoteByTap 6.1, RepeatedlyNoteByTap 6.2, RepeatedlyNoteByTap 6.3, RepeatedlyNoteJudgement 6.4, Normal 8, Normal 9",
                string.Join(", ", expected.Judgements.Select(one => $"{one.noteCategory} {one.justSecond.ToString("0.##", CultureInfo.InvariantCulture)}")));
            Assert.Equal((15, 0, 1), (expected.FullCombo, notes[0].SkillJudgementIndex, notes[^1].SkillJudgementIndex));
        }
    }

    /// <summary>Each step puts a row in force: its difficulty, whether the live is flat, a skill's row, and the window that comes out.</summary>
    [Fact]
    public void Windows_follow_the_difficulty_the_kind_of_live_and_the_skill()
    {
        Put("NoteBorderTable", """
            {"noteBorderId":3,"difficulty":3,"twoDFlag":false,"perfect":0.05},{"noteBorderId":3,"difficulty":3,"twoDFlag":true,"perfect":0.06},
            {"noteBorderId":3,"difficulty":4,"twoDFlag":true,"perfect":0.04},{"noteBorderId":8,"difficulty":3,"twoDFlag":false,"perfect":0.08}
            """);
        var (windows, terms) = (new JudgementWindows(), new LiveTerms());
        foreach (var (difficulty, isFlat, skill, perfect) in new[]
        {
            (Difficulty.Hard, false, 0, 0.05f),
            (Difficulty.Hard, false, 8, 0.08f),
            (Difficulty.Hard, false, 0, 0.05f),
            (Difficulty.Hard, true, 0, 0.06f),
            (Difficulty.VeryHard, true, 0, 0.04f),

            // A skill without a row for this live changes nothing.
            (Difficulty.VeryHard, true, 8, 0.04f),
        })
        {
            // Begin runs only when the live changes. The third row therefore shows that selecting
            // skill 0 brings 0.05 back by itself after skill 8.
            if ((terms.Difficulty, terms.Is2D) != (difficulty, isFlat))
            {
                windows.Begin(3, terms = new LiveTerms { Difficulty = difficulty, Is2D = isFlat });
            }

            windows.Select(skill);
            // Difficulty, flatness and skill stand on both sides so that a failure names its row.
            Assert.Equal((difficulty, isFlat, skill, perfect), (difficulty, isFlat, skill, windows.Current.Perfect));
        }
    }
}
