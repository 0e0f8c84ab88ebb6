/*
 * Checks points, grades and combos of a live. The first tests drive IngameScoreManager alone:
 * Initialize, then the deck's power, then one UpdateByJudgement for each note. The later ones play
 * a short chart with the helpers of LiveFixture, where Hands gives the key presses by second, and
 * then read the counts from the live's ScoreManager and ComboManager. Tables are put in place
 * before the score or the live that reads them is made.
 */
using PBCommon;
using Vay;
using Vay.Ingame;
using Grade = Vay.Ingame.NoteControllerBase.Grade;
using NoteCategory = Vay.Ingame.IngameScoreManager.NoteCategory;

namespace Tempolane.Tests.Live;

public sealed class ScoreTests : LiveFixture
{
    /// <summary>
    /// The fraction is dropped, not rounded: 12345 × 1.1 = 13579.5 gives 13579. It is cut towards
    /// zero, so -3.5 becomes -3 and not -4.
    /// </summary>
    [Theory]
    [InlineData(12345, 1.1f, 13579)]
    [InlineData(9000, 0.9999999f, 8999)]
    [InlineData(30000, 0.3f, 9000)]
    [InlineData(2_000_000_000, 1f, 2_000_000_000)]
    [InlineData(-7, 0.5f, -3)]
    public void Points_are_cut_off_at_every_step(int points, float factor, int expected) =>
        Assert.Equal(expected, IngameScoreManager.SafeMultiply(points, (decimal)factor));

    /// <summary>A deck of 30000, 0.3 points for each of its power, and one thing that differs a row.</summary>
    [Theory]
    [InlineData("a perfect tap", Grade.Perfect, NoteCategory.Normal, 9000)]
    [InlineData("a good one", Grade.Good, NoteCategory.Normal, 1350)]
    [InlineData("a perfect tap on Extra+", Grade.Perfect, NoteCategory.Normal, 10800)]
    [InlineData("a miss", Grade.Miss, NoteCategory.Normal, 0)]
    [InlineData("the end of a hold", Grade.Perfect, NoteCategory.LongNoteAdditional, 4500)]
    [InlineData("a long combo", Grade.Perfect, NoteCategory.Normal, 9900)]
    [InlineData("a long combo in the fever", Grade.Perfect, NoteCategory.Normal, 12420)]
    [InlineData("a skill that adds half", Grade.Perfect, NoteCategory.Normal, 13500)]
    [InlineData("a skill that gives points", Grade.Miss, NoteCategory.Normal, 100 + 3000)]
    [InlineData("a skill that adds power", Grade.Perfect, NoteCategory.Normal, 9300)]
    [InlineData("an ad-lib", Grade.Perfect, NoteCategory.Normal, 0)]
    public void Each_note_brings_its_points(string what, Grade grade, NoteCategory category, int expected)
    {
        // A perfect tap brings 30000 × 0.3 = 9000. The end of a hold halves that to 4500, and a
        // combo of 50 makes it 9900. In the fever the combo's extra 0.1 grows by 1.5 to 0.15, and
        // the whole by 1.2: 9000 × 1.15 × 1.2 = 12420.
        Put("IngameConfigTable", """{"ingameConfigId":1,"noteBorderId":1,"comboBonusId":9,"powerTransrateRate":0.3,"scoreRateId":1,"longNoteAdditionalCoefficient":0.5,"comboBonusAdditionalRateInFever":1.5,"addScoreRateInFever":1.2}""");
        Put("ComboBonusTable", """{"comboBonusId":9,"comboNum":0,"rate":1},{"comboBonusId":9,"comboNum":50,"rate":1.1}""");
        var score = new IngameScoreManager();
        // The words of a row choose its case, here and in the calls below: how they begin sets the
        // combo, how they end the difficulty and the fever. Rewording a row can change what it
        // tests.
        var difficulty = what.EndsWith("Extra+") ? ChartPlayer.Difficulty.ExtraPlus : ChartPlayer.Difficulty.Hard;
        score.Initialize(ChartPlayer.IngameConfigId, Context.Terms with { Difficulty = difficulty }, null);
        score.SetDeckPower(30000);
        // Reset comes first; then a ratio of 1 and zeros elsewhere mean no skill. Points given by
        // a skill do not need a hit: a miss still brings 100 + 0.1 × 30000 = 3100. Added power
        // counts before the rate: 31000 × 0.3 = 9300.
        var effects = new SkillAbilityEffects();
        effects.Reset();
        (effects.AddScoreRatio, effects.GetScore, effects.GetScoreRatio, effects.AddPower) = what switch
        {
            "a skill that adds half" => (1.5f, 0, 0f, 0),
            "a skill that gives points" => (1f, 100, 0.1f, 0),
            "a skill that adds power" => (1f, 0, 0f, 1000),
            _ => (1f, 0, 0f, 0),
        };

        var added = score.UpdateByJudgement(
            grade, isBeforFeverStartTime: true, inFever: what.EndsWith("fever"), isAd_lib: what == "an ad-lib", isSkill: false, category,
            comboCount: what.StartsWith("a long") ? 50 : 1, effects, NoteBonusType.Tap);

        // This is the first judgement, so the points returned and the whole score are equal.
        Assert.Equal((expected, expected), (added, score.Score));
        // An ad-lib brings no points here and leaves no entry in the history either.
        Assert.Equal(what == "an ad-lib" ? 0 : 1, score.NoteCategoryHistory.Count);
    }

    [Theory]
    [InlineData(Grade.Perfect, true)]
    [InlineData(Grade.Great, false)]
    [InlineData(Grade.Good, false)]
    public void One_lesser_grade_denies_all_perfect(Grade second, bool expected)
    {
        var score = new IngameScoreManager();
        score.Initialize(ChartPlayer.IngameConfigId, Context.Terms, null);
        var effects = new SkillAbilityEffects();
        effects.Reset();
        // The lesser grade stands between two perfect ones, so neither looking at the last grade
        // alone nor at the first would find it.
        foreach (var grade in (Grade[])[Grade.Perfect, second, Grade.Perfect])
        {
            score.UpdateByJudgement(grade, isBeforFeverStartTime: true, inFever: false, isAd_lib: false, isSkill: false, NoteCategory.Normal, comboCount: 1, effects, NoteBonusType.Tap);
        }

        // The full combo is given as true, which leaves the decision to the grades.
        Assert.Equal(expected, score.IsAllPerfect(isFullCombo: true));
    }

    /// <summary>Taps beyond what a note asks for lengthen the combo.</summary>
    [Theory]
    [InlineData(20, true)]
    [InlineData(21, false)]
    public void A_full_combo_may_be_twice_as_long_as_the_chart_asks_for(int bestCombo, bool isFullCombo) =>
        Assert.Equal(isFullCombo, new IngameScoreManager().IsFullCombo(bestCombo, specifiedNoteCombos: 10));

    [Fact]
    public void A_live_whose_settings_are_lost_is_played_by_the_usual_ones()
    {
        foreach (var table in (string[])["IngameConfigTable", "ScoreRateTable", "ComboBonusTable", "NoteBorderTable"])
        {
            Put(table, "");
        }

        // Only rank 3 gets a border for this chart, and the ranks without a row have to take over
        // its 500.
        Put("ScoreRankBorderTable", $$"""{"scoreRankBorderId":{{MasterManager.SongChartMaster.Records[100100][ChartPlayer.Difficulty.Normal].ScoreRankBorderId}},"scoreRankId":3,"baseDeckPower":500}""");
        var live = Live(Chart("Tap 1, Tap 2, Tap 3"));
        // The first press is exact, the second comes 0.05 seconds late, and the third note gets
        // none: one Perfect, one Great, one Miss by the usual borders.
        Play(live, 60, Hands("1 F, 2.05 F"), until: 4);
        Assert.Equal((1, 1, 1), (live.ScoreManager.Count_Perfect, live.ScoreManager.Count_Great, live.ScoreManager.Count_Miss));
        Assert.True(live.ScoreManager.Score > 0);
        Assert.Equal([500, 500, 500], live.ScoreManager.RankBorder);
    }

    [Fact]
    public void One_note_of_the_auto_button_denies_the_full_combo_also_when_it_is_the_first()
    {
        var live = Live(Chart("Tap 1, Tap 2, Tap 3, Tap 9"));
        // The first note falls to the auto mode; from 1.5 on the player's own presses count. The
        // play stops at 4, long before the note at 9.
        live.PlayModeInUserAutoButtonOff = ChartPlayer.PlayMode.Auto;
        Play(live, 60, [], until: 1.5);
        live.PlayModeInUserAutoButtonOff = ChartPlayer.PlayMode.Casual;
        Play(live, 60, Hands("2 F, 3 F"), from: 1.5, until: 4);
        // Nothing was missed, but the combo reaches only 2, as the automatic note is no part of
        // it, and it still counts as broken.
        Assert.Equal((0, 2, true), (live.ScoreManager.Count_Miss, live.ComboManager.BestComboCount, live.ComboManager.HasCanceledCombo));
    }

    [Fact]
    public void The_combo_counts_runs_of_at_least_two()
    {
        var live = Live(Chart("Tap 1, Tap 2, Tap 3, Tap 4, Tap 5, Tap 6"));
        var combos = new List<int>();
        // Each round plays one second, from half a second before a note to half a second after it,
        // so the combo is read once per note. The first round runs from 0.5 to 1.5.
        foreach (var until in (double[])[1.5, 2.5, 3.5, 4.5, 5.5, 6.5])
        {
            Play(live, 60, Hands("1 F, 2 F, 4 F, 5 F, 6 F"), until, from: until - 1);
            combos.Add(live.ComboManager.CurrentComboCount);
        }

        // Note 3 gets no press and resets the combo. The best run is the 3 at the end, while the
        // total of 5 adds up the hits of both runs.
        Assert.Equal([1, 2, 0, 1, 2, 3], combos);
        Assert.Equal((3, 5, true), (live.ComboManager.BestComboCount, live.ComboManager.TotalComboSuccessCount, live.ComboManager.HasCanceledCombo));
    }
}
