/*
 * Plays whole charts at several frame rates and checks that the outcome doesn't depend on the rate
 * or on whether a live is played, watched or judged anew from its record. HumanHands makes one
 * list of imperfect touches, Play feeds it to a live, and Result condenses the outcome into a
 * string for comparison. Replays pass through the shared ReplayDataManager and the context's
 * replay mode, both set before the live that uses them is created. Other tests compare combos
 * across Auto switches and let charts play themselves.
 */
using System.Numerics;
using Tempolane.Engine;
using Vay;
using Vay.Ingame;
using Difficulty = Vay.Ingame.ChartPlayer.Difficulty;

namespace Tempolane.Tests.Live;

/// <summary>Whole charts of the game, played by a hand that is never quite in time, and by themselves.</summary>
public sealed class WholeSongTests : LiveFixture
{
    [Theory]
    [InlineData(100100, Difficulty.Hard)]
    [InlineData(100500, Difficulty.VeryHard)]
    [InlineData(100900, Difficulty.Extra)]
    public void The_same_hands_earn_the_same_score_on_every_display_and_from_the_record(int song, Difficulty difficulty)
    {
        var (chart, lanes) = Load(song, difficulty);
        // The song number seeds the random source, so a run can be repeated, and the four lives
        // share this one list of touches.
        var hands = HumanHands(chart, new Random(song));
        var results = new List<string>();
        IngameReplayManager? record = null;
        foreach (var framesPerSecond in (double[])[60, 30, 240, 47.3])
        {
            var live = Live(chart, lanes);
            Play(live, framesPerSecond, hands);
            results.Add(Result(live));
            // Only the first live's record is kept, the one played at 60 frames per second.
            record ??= live.ReplayManager;
        }

        // The first live once more: watched as it was recorded, then judged anew by what its hands did.
        ReplayDataManager.Instance!.SetReplayData(record!.Record.Copy());
        Context.IsReplayMode = true;
        var watched = Live(chart, lanes);
        Play(watched, 50, []);
        results.Add(Result(watched));

        ReplayDataManager.Instance.SetReplayData(record.Record.Copy());
        var stored = new SceneObject("Record").Add<IngameReplayManager>();
        stored.Begin(Context.Terms, Context.Room);
        // Replay mode ends before the next live is created, so that live judges for itself. Its
        // touches come from the stored record through PlayWith, which is why Play gets none.
        Context.IsReplayMode = false;
        var again = Live(chart, lanes);
        again.PlayWith(stored);
        Play(again, 35, []);
        results.Add(Result(again));

        Assert.All(results, result => Assert.Equal(results[0], result));
        // Equal results would prove little if the hands hit or missed everything, so the first
        // result has to contain both marks.
        Assert.Contains("P", results[0]);
        Assert.Contains("-", results[0]);
    }

    /// <summary>While "Auto" is on, every note breaks the combo, and a quick run has notes right before and after each switch.</summary>
    [Fact]
    public void A_watched_live_counts_the_combos_of_one_that_switched_auto()
    {
        // Notes lie 0.05 seconds apart, from 1 to 10.95. The invariant format matters because a
        // decimal comma would clash with the commas that separate the notes.
        var seconds = Enumerable.Range(20, 200).Select(step => FormattableString.Invariant($"{step / 20f}")).ToList();
        var (chart, hands) = (Chart(string.Join(", ", seconds.Select(second => "Tap " + second))), Hands(string.Join(", ", seconds.Select(second => second + " F"))));
        var live = Live(chart);
        // The list is hooked up before anything is played and fills as judgements arrive.
        var (combos, played) = (CombosOf(live), 0.0);
        // The step of 0.217 is no multiple of 0.05, so the switches fall at changing distances
        // from the notes: 1.5, 1.717, 1.934. Each part resumes where the last one ended, and the
        // call after the loop plays the rest.
        for (var second = 1.5; second < 10; second += 0.217)
        {
            Play(live, 144, hands, until: second, from: played);
            live.Auto.Switch(!live.Auto.IsOn);
            played = second;
        }

        Play(live, 144, hands, from: played);
        var record = live.ReplayManager!.Record;
        Context.IsReplayMode = true;
        foreach (var framesPerSecond in (double[])[21, 60])
        {
            ReplayDataManager.Instance!.SetReplayData(record.Copy());
            var watched = Live(chart);
            var shown = CombosOf(watched);
            Play(watched, framesPerSecond, []);
            Assert.Equal(combos, shown);
        }

        static List<(int Note, int Combo)> CombosOf(ChartPlayer live)
        {
            var combos = new List<(int, int)>();
            live.Judged += judgement => combos.Add((judgement.Note.id, judgement.Combo));
            return combos;
        }
    }

    [Theory]
    [InlineData(100100, Difficulty.Easy)]
    [InlineData(100200, Difficulty.Normal)]
    [InlineData(100500, Difficulty.ExtraPlus)]
    [InlineData(100900, Difficulty.VeryHardPlus)]
    public void A_chart_that_plays_itself_is_a_full_combo_at_any_rate(int song, Difficulty difficulty)
    {
        var (chart, lanes) = Load(song, difficulty);
        foreach (var framesPerSecond in (double[])[20, 60])
        {
            var live = Live(chart, lanes);
            live.PlayModeInUserAutoButtonOff = ChartPlayer.PlayMode.APAuto;
            Play(live, framesPerSecond, []);
            var score = live.ScoreManager;
            Assert.Equal(live.SpecifiedNoteCombos, live.ComboManager.BestComboCount);
            Assert.True(score.IsAllPerfect(score.IsFullCombo(live.ComboManager.BestComboCount, live.SpecifiedNoteCombos)));
            // Ad-lib notes are left out of the expected number, as they don't add to the perfect
            // count.
            Assert.Equal(live.NoteTypeDataList.Count(note => !note.isAd_lib), score.Count_Perfect);
            Assert.Equal((1, true), (score.CurrentTotalJudgeSuccessRateUptoFever, live.FiredFever));
        }
    }

    /// <summary>Three fingers in turn that hit most notes a little early or late, let go of long ones when they like, and sometimes press for nothing.</summary>
    private static List<(double, InputEvent)> HumanHands(ChartDataAsset chart, Random random)
    {
        var inputs = new List<(double Second, InputEvent Input)>();
        var finger = 0;
        foreach (var note in chart.tracks.SelectMany(track => track.notes).OrderBy(note => note.second))
        {
            finger = finger % 3 + 1;
            var place = new Vector2(random.Next(1900), random.Next(1000));
            // The press is up to 0.125 seconds early or late. A long note is let go between 0.28
            // seconds before its end and 0.12 after it.
            var down = note.second + ((random.NextDouble() - 0.5) * 0.25);
            var up = note.IsRangeNote ? note.EndSecond + ((random.NextDouble() - 0.7) * 0.4) : down + 0.05;
            // About one note in twenty is left untouched. Finger, place and times are drawn by
            // then, so moving this check would change the random sequence for the notes that
            // follow.
            if (random.Next(20) == 0)
            {
                continue;
            }

            Touch(InputKind.PointerDown, down, place);
            if (note.type is NoteData.Type.Flick or NoteData.Type.HoldFlick)
            {
                // A flick moves at the press, a held one 0.04 seconds before letting go. The eight
                // steps take 0.032 seconds, so the movement ends before the planned release.
                var flick = note.type == NoteData.Type.Flick ? down : up - 0.04;
                for (var step = 1; step <= 8; step++)
                {
                    Touch(InputKind.PointerMove, flick + (step * 0.004), place + new Vector2(0, step * 9));
                }
            }

            // An early release of a short note could fall before a late press, so the finger stays
            // down for at least 0.045 seconds.
            Touch(InputKind.PointerUp, Math.Max(up, down + 0.045), place);
        }

        // Notes overlap, so the touches of one are mixed with those of the next and need sorting
        // by time.
        return [.. inputs.OrderBy(input => input.Second)];

        void Touch(InputKind kind, double second, Vector2 place) =>
            inputs.Add((second, new InputEvent(kind, 0) { Finger = finger, Position = place }));
    }

    private static string Result(ChartPlayer live)
    {
        var score = live.ScoreManager;
        return $"{score.Score} {live.ComboManager.BestComboCount} {score.Count_Perfect}/{score.Count_Great}/{score.Count_Good}/{score.Count_Miss} {Grades(live)}";
    }
}
