using Tempolane.Engine;
using Tempolane.Tests.Models;
using Vay;
using Xunit;

namespace Tempolane.Tests.Screens;

public sealed class ResultTests : ModelsFixture
{
    private readonly Scene _scene;

    public ResultTests()
    {
        Object.Add<VolatileContext>();
        VolatileContext.Instance.SelectedSongInfoId = 100100;
        _scene = SceneLoader.Load(SceneKeyDef.Result)!;
        _scene.Start();
    }

    [Theory]
    [InlineData(99, 1)]
    [InlineData(100, 1)]
    [InlineData(200, 2)]
    [InlineData(299, 2)]
    [InlineData(900, 3)]
    public void The_highest_border_that_was_reached_gives_the_rank(int score, int rank) =>
        Assert.Equal(rank, new ResultScoreData { Score = score, RankBorder = [100, 200, 300] }.GetRankId());

    [Theory]
    [InlineData(999, true)]
    [InlineData(1000, false)]
    public void Only_a_better_score_is_a_new_record(long before, bool isRecord)
    {
        VolatileContext.Instance.OldHighScore = before;
        var view = _scene.Find<ResultScoreView>(includeInactive: true)!;
        var closed = 0;
        view.OnClosed = () => closed++;
        view.Object.SetActive(true);
        view.SetScoreData(new ResultScoreData { Score = 1000, RankBorder = [100, 500] }, _scene.Find<ResultReceiveFavo>()!);
        view.CloseView();
        view.CloseView();
        Assert.Equal((isRecord, "1,000"), (view.Object.GetAllInChildren<Transform>(includeInactive: true).First(at => at.Name == "NewRecord").Object.ActiveSelf, Text(view, "ScoreText")));
        Seconds(1);
        Assert.Equal((1, false), (closed, view.Object.ActiveSelf));
    }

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
        Seconds(3);
        Assert.Equal(1, closed);
    }

    private static string Text(Component view, string name) => view.Object.GetAllInChildren<RichText>(includeInactive: true).First(text => text.Name == name).Text;

    private static void Seconds(double seconds)
    {
        for (var frame = 0; frame < seconds * 60; frame++)
        {
            Loop.Current.RunFrame();
        }
    }
}
