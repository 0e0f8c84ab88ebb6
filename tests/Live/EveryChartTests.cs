using System.Globalization;
using Vay;
using Vay.Ingame;
using Difficulty = Vay.Ingame.ChartPlayer.Difficulty;

namespace Tempolane.Tests.Live;

/// <summary>Two hands on the keyboard, always in time, reach every note that our charts ask for.</summary>
public sealed class EveryChartTests : LiveFixture
{
    public static TheoryData<int, Difficulty> Charts()
    {
        var charts = new TheoryData<int, Difficulty>();
        foreach (var song in Directory.GetFiles(Tempolane.Songs.Folders.Assets("charts"), "*.chart").Order(StringComparer.Ordinal).Select(path => int.Parse(Path.GetFileNameWithoutExtension(path), CultureInfo.InvariantCulture)))
        {
            foreach (var difficulty in Enum.GetValues<Difficulty>())
            {
                charts.Add(song, difficulty);
            }
        }

        return charts;
    }

    [Theory]
    [MemberData(nameof(Charts))]
    public void Perfect_hands_play_it_perfectly(int song, Difficulty difficulty)
    {
        var (chart, lanes) = Load(song, difficulty);
        var live = Live(chart, lanes);
        Play(live, 60, PerfectHands.OnKeys(chart.tracks));

        var missed = Grades(live).Split(", ").Select((grades, id) => (grades, Note: chart.tracks[0].notes[id]))
            .Where(played => played.grades.Trim('P').Length > 0)
            .Select(played => $"{played.Note.type} at {played.Note.second:0.00}: {played.grades}");
        Assert.Empty(missed);
        Assert.InRange(live.ComboManager.BestComboCount, live.SpecifiedNoteCombos, int.MaxValue);
    }

    /// <summary>When a chart has changed, the borders of its ranks must follow.</summary>
    [Theory]
    [MemberData(nameof(Charts))]
    public void Its_highest_rank_is_in_reach_of_a_newcomer(int song, Difficulty difficulty)
    {
        const int newcomersPower = 11000;
        var (chart, lanes) = Load(song, difficulty);
        var live = Live(chart, lanes);
        live.ScoreManager.SetDeckPower(newcomersPower);
        live.PlayModeInUserAutoButtonOff = ChartPlayer.PlayMode.APAuto;
        Play(live, 60, []);

        var ranks = MasterManager.ScoreRankBorderMaster.Records[MasterManager.SongChartMaster.Records[song][difficulty].ScoreRankBorderId];
        Assert.InRange(ranks[ranks.Count].BaseDeckPower / live.ScoreManager.Score, 0.7, 1.2);
        Assert.Equal(live.SpecifiedNoteCombos, ranks[ranks.Count].AssumeMaxCombo, live.SpecifiedNoteCombos * 0.1);
    }
}
