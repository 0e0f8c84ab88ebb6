/*
 * Checks the result screen against the real scene: the constructor prepares the shared context and
 * starts the scene, then each view test finds its view there, feeds it data, and lets frames run
 * before reading which objects are active. Views are looked up with inactive objects included,
 * because they may not be open yet. The retry button is tested apart from that scene, in a small
 * template of its own with its own recovery settings.
 */
using Tempolane.Engine;
using Tempolane.Tests.Engine;
using Tempolane.Tests.Models;
using Vay;
using Xunit;
using Difficulty = Vay.Ingame.ChartPlayer.Difficulty;

namespace Tempolane.Tests.Screens;

public sealed class ResultTests : ModelsFixture
{
    private readonly Scene _scene;

    /// <summary>
    /// xUnit builds a new instance for each data row, so each case gets a freshly loaded scene. The
    /// context and its song are set before the scene loads and starts.
    /// </summary>
    public ResultTests()
    {
        Object.Add<VolatileContext>();
        VolatileContext.Instance.SelectedSongInfoId = 100100;
        _scene = SceneLoader.Load(SceneKeyDef.Result)!;
        _scene.Start();
    }

    /// <summary>
    /// Ranks count from 1, and a score below the first border still gets 1: 99 and 100 share rank
    /// 1, while 299 stays at 2 until 300 is reached.
    /// </summary>
    [Theory]
    [InlineData(99, 1)]
    [InlineData(100, 1)]
    [InlineData(200, 2)]
    [InlineData(299, 2)]
    [InlineData(900, 3)]
    public void The_highest_border_that_was_reached_gives_the_rank(int score, int rank) =>
        Assert.Equal(rank, new ResultScoreData { Score = score, RankBorder = [100, 200, 300] }.GetRankId());

    /// <summary>
    /// The new score is 1000 in each row. Beating 999 is a record, equalling 1000 is not, and in
    /// solo mode even an old 700 stays the best score.
    /// </summary>
    [Theory]
    [InlineData(0, false, true, "1,000")]
    [InlineData(999, false, true, "1,000")]
    [InlineData(1000, false, false, "1,000")]
    [InlineData(700, true, false, "700")]
    public void Only_a_better_score_that_counts_is_a_new_record(long before, bool isPractice, bool isRecord, string best)
    {
        VolatileContext.Instance.OldHighScore = before;
        VolatileContext.Instance.isSoloMode = isPractice;
        var view = _scene.Find<ResultScoreView>(includeInactive: true)!;
        var closed = 0;
        view.OnClosed = () => closed++;
        view.Object.SetActive(true);
        view.SetScoreData(new ResultScoreData { Score = 1000, RankBorder = [100, 500] }, _scene.Find<ResultReceiveFavo>()!);
        // No frame is run between setting the data and reading the texts, so closing must leave
        // the final numbers in place at once. The second call proves that closing twice reports
        // only once.
        view.CloseView();
        view.CloseView();
        Assert.Equal((isRecord, "1,000", best), (view.Object.GetAllInChildren<Transform>(includeInactive: true).First(at => at.Name == "NewRecord").Object.ActiveSelf, Text(view, "ScoreText"), Text(view, "HighScore")));
        // The wording depends only on whether an old score exists, so it is checked even in rows
        // where the record sign stays hidden.
        Assert.Equal(before == 0 ? "First score" : "New record!", Text(view, "NewWord"));
        Seconds(1);
        Assert.Equal((1, false), (closed, view.Object.ActiveSelf));
    }

    /// <summary>
    /// The border at 0 is met by any of these scores and has no mark, so 150 counts as one reached,
    /// not two. A full combo or all perfect outranks the score: 150 alone gets ConsolingMood, with
    /// a full combo GoldenMood.
    /// </summary>
    [Theory]
    [InlineData(50, false, false, "ConsolingMood", 0)]
    [InlineData(150, false, false, "ConsolingMood", 1)]
    [InlineData(250, false, false, "GoodMood", 2)]
    [InlineData(399, false, false, "GreatMood", 3)]
    [InlineData(400, false, false, "GoldenMood", 4)]
    [InlineData(150, true, false, "GoldenMood", 1)]
    [InlineData(150, true, true, "PerfectMood", 1)]
    public void The_better_the_live_the_more_it_is_celebrated(int score, bool isFullCombo, bool isAllPerfect, string mood, int reached)
    {
        var view = _scene.Find<ResultScoreView>(includeInactive: true)!;
        view.Object.SetActive(true);
        view.SetScoreData(new ResultScoreData { Score = score, RankBorder = [0, 100, 200, 300, 400], IsFullCombo = isFullCombo, IsAllPerfect = isAllPerfect }, _scene.Find<ResultReceiveFavo>()!);
        Seconds(1.2);
        Assert.Equal(mood, Assert.Single(Below("Celebration"), set => set.ActiveSelf).Name);
        Assert.Equal(reached == 0, view.Transform.FindBelow("Comfort")!.Object.ActiveSelf);
        var marks = Below("Borders").FindAll(mark => mark.ActiveSelf);
        // Four marks for the borders 100 to 400, spread evenly so that the last sits at the right
        // end; reached ones are fully opaque.
        Assert.Equal([0.25f, 0.5f, 0.75f, 1], marks.Select(mark => mark.Get<RectTransform>()!.AnchorMin.X));
        Assert.Equal(reached, marks.Count(mark => mark.Get<AlphaGroup>()!.Alpha == 1));

        List<SceneObject> Below(string name) => [.. view.Transform.FindBelow(name)!.Children.Select(child => child.Object)];
    }

    /// <summary>
    /// The rank is 10 in both rows; what differs is the stored best. This try's 1000 beats 900 and
    /// earns GoldenMood, but with 1100 stored the place came from an earlier try, so the mood
    /// follows the borders.
    /// </summary>
    [Theory]
    [InlineData(900, "GoldenMood")]
    [InlineData(1100, "GoodMood")]
    public void A_place_in_a_ranking_is_celebrated_by_the_try_that_earned_it(int best, string mood)
    {
        (VolatileContext.Instance.IsScoreRankingMode, VolatileContext.Instance.ScoreRankingResultInfo) = (true, new() { ScoreRankingData = new() { Rank = 10 } });
        ScoreRankingEventModel.HighScoreRankingDataList.Add(new() { SongInfoId = 100100, Score = best });
        var view = _scene.Find<ResultScoreView>(includeInactive: true)!;
        view.Object.SetActive(true);
        view.SetScoreData(new ResultScoreData { Score = 1000, RankBorder = [0, 100] }, _scene.Find<ResultReceiveFavo>()!);
        Seconds(1.2);
        Assert.Equal(mood, Assert.Single(view.Transform.FindBelow("Celebration")!.Children, set => set.Object.ActiveSelf).Name);
    }

    /// <summary>
    /// The time allowed comes on top of the 0.1 seconds run after opening, so a skipped banner has
    /// to close within 1.1 seconds.
    /// </summary>
    [Theory]
    [InlineData(ResultComboStatusView.ComboStatus.None, false, 0.5)]
    [InlineData(ResultComboStatusView.ComboStatus.FullCombo, false, 2.5)]
    [InlineData(ResultComboStatusView.ComboStatus.AllPerfect, true, 1.0)]
    public void The_banner_closes_by_itself_once_and_sooner_when_it_is_skipped(ResultComboStatusView.ComboStatus status, bool isSkipped, double within)
    {
        var view = _scene.Find<ResultComboStatusView>(includeInactive: true)!;
        var closed = 0;
        view.OnClosed = () => closed++;
        view.Open(status);
        Seconds(0.1);
        if (isSkipped)
        {
            view.Skip();
        }

        Seconds(within);
        Assert.Equal(1, closed);
        // Runs on well past the closing, to catch a skip and the banner's own timer both reporting
        // it.
        Seconds(3);
        Assert.Equal(1, closed);
    }

    /// <summary>
    /// The plus difficulties share the badge of their base and differ only in the side, while Easy
    /// and Hard show no side.
    /// </summary>
    [Theory]
    [InlineData(Difficulty.Easy, "EasyBadge", "")]
    [InlineData(Difficulty.Hard, "HardBadge", "")]
    [InlineData(Difficulty.VeryHard, "VeryHardBadge", "Plain")]
    [InlineData(Difficulty.VeryHardPlus, "VeryHardBadge", "Sided")]
    [InlineData(Difficulty.Extra, "ExtraBadge", "Plain")]
    [InlineData(Difficulty.ExtraPlus, "ExtraBadge", "Sided")]
    public void The_played_difficulty_is_named_with_its_sides(Difficulty difficulty, string badge, string sides)
    {
        var song = _scene.Find<ResultSongInfo>(includeInactive: true)!;
        song.SetSongInfo(100100, difficulty);
        Assert.Equal((badge, sides), (Shown("Difficulties"), Shown("Sides")));

        // An inactive parent gives an empty text, and two active children would give both names,
        // so a leftover badge fails the comparison.
        string Shown(string name) => song.Transform.FindBelow(name)!.Object is { ActiveSelf: true } parent
            ? string.Join(' ', parent.Transform.Children.Where(child => child.Object.ActiveSelf).Select(child => child.Name)) : "";
    }

    private static string Text(Component view, string name) => view.Object.GetAllInChildren<RichText>(includeInactive: true).First(text => text.Name == name).Text;

    /// <summary>
    /// Sixty frames make one second here, so 1.2 seconds runs 72 frames without waiting in real
    /// time.
    /// </summary>
    private static void Seconds(double seconds)
    {
        for (var frame = 0; frame < seconds * 60; frame++)
        {
            Loop.Current.RunFrame();
        }
    }
}

/// <summary>Boost points come back with time.</summary>
public sealed class ResultRetryButtonTests : ModelsFixture
{
    /// <summary>
    /// With one point per 5 minutes and a limit of 10, 17 minutes add 3 whole points: 3 becomes 6,
    /// and a cost of 8 leaves -2, in red. Recovery stops at 10 but doesn't cut a stored 12. Above
    /// 9999 the number is shown as 9999+, so 10000 less 1 reads plain 9999.
    /// </summary>
    [Theory]
    [InlineData(3, 17, 2, "6", "<color=blue>4</color>")]
    [InlineData(3, 17, 8, "6", "<color=red>-2</color>")]
    [InlineData(8, 1000, 0, "10", "<color=blue>10</color>")]
    [InlineData(12, 1000, 1, "12", "<color=blue>11</color>")]
    [InlineData(10000, 0, 1, "9999+", "<color=blue>9999</color>")]
    [InlineData(20000, 0, 0, "9999+", "<color=blue>9999+</color>")]
    public void Points_are_shown_before_and_after(int stored, int minutes, int cost, string before, string after)
    {
        Put("CommonIntInfoTable", """{"commonIntInfoId":"BOOST_POINT_REC_MAX","value":10},{"commonIntInfoId":"BOOST_POINT_REC_MIN","value":5}""");
        Object.Add<VolatileContext>();
        VolatileContext.Instance.ConsumeBoostNum = cost;
        PlayerInfoModel.Get().BoosterPoint = stored;
        Player.PlayerInfoUseCase.BoostPointRecoveryDt = ServerDateTime.AppNow.AddMinutes(-minutes);
        var button = SceneText.Template("<Retry size='10'><ResultRetryButton _beforeBPValue='Before' _afterBPValue='After'/><Before><RichText/></Before><After><RichText/></After></Retry>", "TestRetry")
            .Instantiate(new SceneObject("Ground", rect: true).Transform);
        // The button fills in both texts by the end of this one frame.
        Loop.Current.RunFrame();
        Assert.Equal((before, after), (button.Find("Before")!.Get<RichText>()!.Text, button.Find("After")!.Get<RichText>()!.Text));
    }
}
