/*
 * Checks the result scenes of the game by opening them by name through the fixture's Open, letting
 * game time run with Seconds, and reading texts, pictures and positions back from the scene. The
 * reward view tests turn on timing: closing has to bring a view to its final state at once,
 * however long it was looked at. The remaining tests compare what a scene shows with the data in
 * its address or in a score record, such as merged rewards, rank marks and the gauge of event
 * points.
 */
using Tempolane.Engine;
using Vay;
using Xunit;

namespace Tempolane.Tests.Screens;

public sealed class ResultViewTests : ScreenFixture
{
    /// <summary>
    /// The first case leaves after 0.1 s, so closing itself has to bring the final state. The
    /// second looks for 4 s and then allows 0.1 s for the close to be reported.
    /// </summary>
    [Theory]
    [InlineData(0.1, 1.2)]
    [InlineData(4, 0.1)]
    public void Rewards_reach_their_final_state_and_close_once_whenever_they_are_left(double lookSeconds, double closeSeconds)
    {
        var view = Open<ResultRewardView>("ResultRewards");
        var closed = 0;
        view.OnClosed = () => closed++;
        Seconds(lookSeconds);
        // The second call must have no effect: the counter is compared with exactly 1 at the end.
        view.CloseView();
        view.CloseView();
        // Read straight after the close, with no time run in between, so values that still needed
        // frames to count up would fail here.
        Assert.Equal(("860,400", true, "1,200"), (Text("ScoreValueText"), IsShown("LetterA"), view.Object.GetAllInChildren<RichText>().First(text => text.Name == "Amount").Text));
        Assert.Equal(["Plain1", "Rare2"], view.Object.GetAllInChildren<ResultLuckRewardItem>().Select(item => item.Name));
        Seconds(closeSeconds);
        Assert.Equal(1, closed);
    }

    [Fact]
    public void Ranks_above_the_lowest_have_a_mark_and_those_that_begin_close_together_stand_side_by_side()
    {
        var view = Open<ResultRewardView>("ResultRewards");
        // Five borders lead to four marks. The ones at 905,000 and 920,000 lie just 15,000 points
        // apart and would overlap if they were placed by score alone.
        view.SetScoreData(new ResultScoreData { RankBorder = [250_000, 500_000, 905_000, 920_000, 1_150_000] });
        var marks = view.Object.GetAllInChildren<ResultRewardGaugeRank>().Select(mark => mark.Rect).ToList();
        Assert.Equal(["BorderC", "BorderB", "BorderA", "BorderS"], marks.Select(mark => mark.Object.Name));
        // Zipping the list with itself shifted by one pairs neighbours, three pairs for four
        // marks. Each distance must be at least the left mark's width, less 0.01 for rounding,
        // which also fixes the order from left to right.
        Assert.All(marks.Zip(marks.Skip(1)), pair => Assert.InRange(pair.Second.AnchoredPosition.X - pair.First.AnchoredPosition.X, pair.First.Width - 0.01, 1000));
    }

    [Fact]
    public void Bonus_boost_points_are_shown_as_a_gain()
    {
        Open<ResultRewardView>("ResultRewards");
        Seconds(7);
        Picture("result balloons");
        Assert.Equal(("×1.15", "Bonus +5%", "Luck +50%"), (Text("ScoreBoost/Value"), Text("ScoreExtra/BonusBoostText"), Text("LuckExtra/BonusBoostText")));
    }

    [Theory]
    [InlineData("true", "Well played!", "good")]
    [InlineData("false", "Next time!", "bad")]
    public void A_timeline_result_plays_its_opening_and_then_signals_its_ending(string isGood, string words, string signal)
    {
        var scene = Open<ResultTimelineScene>("ResultTimeline?good=" + isGood);
        var (timelines, signals) = (scene.Get<TimelineAccessorForResult>()!, new List<string>());
        // Both endings are recorded, so a wrong signal, or a second one, changes the list compared
        // at the end.
        timelines.FromGoodSignal.SetCommonSignal(0, () => signals.Add("good"));
        timelines.FromBadSignal.SetCommonSignal(0, () => signals.Add("bad"));
        Assert.Equal(("ResultTimeline", "Live finished"), (scene.SceneKey, Assert.Single(Texts(scene.Object))));
        Seconds(2.2);
        Assert.Equal([words], Texts(scene.Object));
        Seconds(2.2);
        Assert.Equal([signal], signals);
    }

    [Fact]
    public void Ranking_rewards_are_merged_and_medals_come_first()
    {
        var view = Open<ResultScoreRankingRewardView>("ResultRankingRewards");
        // Compares id and count in the order shown: an unmerged reward would add an entry, and a
        // medal in a later place would break the sequence.
        Assert.Equal([(20002, 1), (20001, 1), (1010, 5)], view.Object.GetAllInChildren<ResultRewardItem>().Select(item => (item.Reward!.Id, item.Reward.Count)));
    }

    /// <param name="next">What the player has and needs for the next reward; empty when there is none.</param>
    /// <param name="gauge">Share of the way from the last reward to the next.</param>
    [Theory]
    [InlineData(0, 650, false, "", 0)]
    [InlineData(600, 650, true, "650/1,000", 250 / 600f)]
    [InlineData(600, 1500, true, "1,500/3,000", 500 / 2000f)]
    [InlineData(600, 24000, true, "", 1)]
    [InlineData(600, 9999999, true, "", 1)]
    public void Event_points_are_shown_only_when_some_were_earned_and_end_at_the_total(int added, int total, bool hasProgress, string next, float gauge)
    {
        var view = Open<ResultEventView>(FormattableString.Invariant($"ResultEvent?added={added}&total={total}"));
        // Closing at once, with no time run afterwards, makes the checks below look at the final
        // values and not at a gauge still on its way.
        view.CloseView();
        Assert.Equal((hasProgress, hasProgress && next == ""), (IsShown("EventProgress"), IsShown("NextRewardItemGray")));
        if (hasProgress)
        {
            // Between 1,000 and 3,000 points lies a reward that only members get.
            Assert.True(next == "" || Texts().Contains(next), string.Join(" | ", Texts()));
            // With 650 points the last reward lies at 400 and the next at 1,000, so the gauge
            // stands at 250 / 600. With 1,500 it goes from 1,000 to 3,000, which gives 500 / 2000
            // = 0.25.
            Assert.Equal(gauge, Find<Slider>("ProgressGauge").Value, 0.001f);
        }
    }
}
