using Tempolane.Engine;
using Vay;
using Vay.Ingame;
using Grade = Vay.Ingame.NoteControllerBase.Grade;

namespace Tempolane.Tests.Live;

/// <summary>Rows of a chart, timed hands and the grades that they earn, whatever the display does.</summary>
public sealed class JudgementTests : LiveFixture
{
    // Windows of the normal charts: 0.048, 0.077, 0.107 and 0.17 seconds.
    public static TheoryData<string, string, string, int> Rows => new()
    {
        // Taps: early and late alike, a border belongs to the worse grade, what comes too early is no try.
        { "Tap 2, Tap 3, Tap 4, Tap 5", "2.04 F, 2.93 J, 4.1 F, 5.14 F", "P, G, o, -", 3 },
        { "Tap 2, Tap 3", "1.8 F, 2.01 F", "P, -", 1 },
        { "Tap 2 both, Tap 3 both", "2.0 F, 2.02 J, 3.0 F, 3.06 J", "P, -", 1 },
        { "Tap 2 both", "2.0 F J", "P", 1 },

        // A key that stays down hits nothing further, however often the system repeats it.
        { "Tap 2, Tap 3", "2.0 F+, 2.5 F=, 2.98 F=, 3.02 F=, 3.3 F-", "P, -", 1 },

        // The first of two hands earns the grade.
        { "Tap 2 both", "2.04 F, 2.06 J", "P", 1 },

        // Flicks: of a key of its own; a plain press does not flick.
        { "Flick 2, Flick 3, Flick 4 both", "2.06 E, 3.0 F, 4.0 E, 4.02 U", "G, -, P", 1 },

        // Holds: held to the end; let go and caught again; caught after a missed head or a press that came too early; let go around the end.
        { "Hold 2 1", "1.98 F+, 3.2 F-", "PPPPP", 5 },
        { "Hold 2 1", "2.0 F+, 2.4 F-, 2.6 J+, 3.1 J-", "PP-PP", 2 },
        { "Hold 2 1", "2.4 F+, 3.1 F-", "--PPP", 3 },
        { "Hold 2 1", "1.86 F, 2.4 F+, 3.1 F-", "--PPP", 3 },
        { "Hold 2 1", "2.0 F+, 2.93 F-", "PPPPG", 5 },
        { "Hold 2 1", "", "-----", 0 },
        { "Hold 2 0.1, Tap 3", "3.0 F", "--, P", 1 },

        // A hold that ends with a flick. Its head cannot be caught late, its end can still be flicked.
        { "HoldFlick 2 1", "2.0 F+, 3.02 E, 3.1 F-", "PPPPP", 5 },
        { "HoldFlick 2 1", "2.0 F+, 3.3 F-", "PPPP-", 4 },
        { "HoldFlick 2 1", "2.14 F+, 3.06 E, 3.3 F-", "----G", 1 },

        // Ten taps a second are perfect, each counts by itself.
        { "Repeatedly 2 0.4", "2.01 F, 2.1 J, 2.2 F, 2.3 J", "PPPPP", 5 },
        { "Repeatedly 2 0.4", "2.01 F, 2.1 J", "PPo", 3 },
        { "Repeatedly 2 0.4", "1.9 F", "-", 0 },

        // Nobody scratches by hand.
        { "Scratch 2 0.5", "2.0 F+, 2.6 F-", "---", 0 },

        // An ad-lib is hit or not, and touches no combo.
        { "Tap 2, Tap 4 adlib, Tap 6", "2.0 F, 4.1 F, 6.0 F", "P, P, P", 2 },

        // A press that hits a note does not hit an ad-lib as well.
        { "Tap 2, Tap 2.06 adlib, Tap 4", "2.04 F, 4.0 F", "P, -, P", 2 },

        // One that comes together with a tap is left out, so nothing covers the tap.
        { "Tap 2, Tap 2 adlib, Tap 4", "2.0 F, 2.05 J, 4.0 F", "P, P", 2 },
    };

    [Theory]
    [MemberData(nameof(Rows))]
    public void Hands_earn_the_same_grades_on_every_display(string chart, string hands, string grades, int bestCombo)
    {
        foreach (var framesPerSecond in (double[])[30, 60, 240, 13.7])
        {
            var live = Live(Chart(chart));
            Play(live, framesPerSecond, Hands(hands));
            Assert.Equal((grades, bestCombo), (Grades(live), live.ComboManager.BestComboCount));
            Assert.Equal(live.NoteTypeDataList.Count(note => !note.isAd_lib), live.ScoreManager.NoteCategoryHistory.Count + MissingTaps(live));
            live.Object.DestroyNow();
        }
    }

    [Theory]
    [InlineData(ChartPlayer.PlayMode.APAuto, "P, P, PPPPP, PPPPP, PPPPP, PPP, P", 20)]
    [InlineData(ChartPlayer.PlayMode.FCFAuto, "G, G, PPPPP, PPPPP, PPPPP, PPP, P", 20)]
    [InlineData(ChartPlayer.PlayMode.Auto, "o, o, ooooo, ooooo, ooo, ooo, -", 0)]
    public void Notes_play_themselves(ChartPlayer.PlayMode mode, string grades, int bestCombo)
    {
        foreach (var framesPerSecond in (double[])[10, 60])
        {
            var live = Live(Chart("Tap 1, Flick 2, Hold 3 1, HoldFlick 5 1, Repeatedly 7 0.4, Scratch 8 0.5, Tap 10 adlib"));
            live.PlayModeInUserAutoButtonOff = mode;
            Play(live, framesPerSecond, []);
            Assert.Equal((grades, bestCombo), (Grades(live), live.ComboManager.BestComboCount));
            live.Object.DestroyNow();
        }
    }

    /// <summary>Late in a song its seconds are rounded more coarsely.</summary>
    [Fact]
    public void A_press_on_a_border_earns_the_same_grade_on_every_display_and_after_every_pause()
    {
        Put("NoteBorderTable", """{"noteBorderId":1,"difficulty":3,"twoDFlag":false,"perfect":0.05,"great":0.1,"good":0.11,"miss":0.15}""");
        Context.SelectedDifficulty = ChartPlayer.Difficulty.Hard;
        var seconds = Enumerable.Range(1, 100).Select(number => number * 1.3).ToList();
        var chart = Chart(string.Join(", ", seconds.Select(second => FormattableString.Invariant($"Tap {second}"))));
        var hands = Hands(string.Join(", ", seconds.Select(second => FormattableString.Invariant($"{second + 0.05} F"))));
        Assert.Single(((double[])[30, 60, 240, 13.7]).Select(framesPerSecond =>
        {
            var live = Live(chart);
            Play(live, framesPerSecond, hands);
            return Grades(live);
        }).Append(WithPauses()).Distinct());

        string WithPauses()
        {
            const double framesPerSecond = 60, between = 7;
            var live = Live(chart);
            for (var from = 0.0; !live.IsChartEnded; from += between)
            {
                Play(live, framesPerSecond, hands, until: from + between, from);
                Loop.Current.RunFrame(0.123);
            }

            return Grades(live);
        }
    }

    /// <summary>Clocks that run never meet a border exactly, so a note is asked for it.</summary>
    [Fact]
    public void A_hit_on_a_border_earns_the_worse_grade()
    {
        var live = Live(Chart("Tap 2"));
        var note = new AskedNote();
        note.Setup(null, new NoteData(), live);
        var window = live.CurrentNoteBorder;
        float[] borders = [window.Perfect, window.Great, window.Good, window.Miss];
        Assert.Equal([Grade.Perfect, Grade.Great, Grade.Good, Grade.Miss], borders.Select(border => note.GradeAt(MathF.BitDecrement(border))));
        Assert.Equal([Grade.Great, Grade.Good, Grade.Miss, Grade.None], borders.Select(note.GradeAt));
    }

    [Fact]
    public void A_contest_counts_three_times_the_taps_and_knows_no_skills()
    {
        Context.IsScoreRankingMode = true;
        var live = Live(Chart("Tap 1 skill, Repeatedly 2 0.1, Tap 4"));
        Play(live, 60, Hands("1 F, 2.01 F, 2.02 J, 2.03 D, 2.04 K, 2.05 S, 2.06 L, 4 F"));
        Assert.Equal(("P, PPPP, P", 0), (Grades(live), live.ScoreManager.SkillNoteSuccessCount));
    }

    private sealed class AskedNote : NoteControllerBase
    {
        public override NoteSEType NoteSEType => default;

        public override void OnGesture(float musicSecond, IngameInputManager.IInputInfo inputInfo)
        {
        }

        public Grade GradeAt(float distance)
        {
            CheckGrade(distance, 0, out var grade);
            return grade;
        }
    }

    /// <summary>Taps that a note hoped for, and did not get, are no judgements.</summary>
    private static int MissingTaps(ChartPlayer live) =>
        live.NoteTypeDataList.Count(note => note.noteCategory == IngameScoreManager.NoteCategory.RepeatedlyNoteByTap) - live.ScoreManager.RepeatedlyNoteByTap.Sum;
}
