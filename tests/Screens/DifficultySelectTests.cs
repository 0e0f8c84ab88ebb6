/*
 * Tests the choice of a difficulty on the matching scene without playing a song. The constructor
 * sets up a context and a chart table with known levels; Open then sets the difficulty played
 * last, loads the scene and keeps the component under test in _select. Find, Toggle, Chosen and
 * Level all read from that component, so they can be used only after Open. VeryHard and
 * VeryHardPlus share one button, as do Extra and ExtraPlus, so the tests compare the button's name
 * and the context's difficulty separately.
 */
using Tempolane.Engine;
using Tempolane.Tests.Models;
using Vay;
using Xunit;
using Difficulty = Vay.Ingame.ChartPlayer.Difficulty;

namespace Tempolane.Tests.Screens;

/// <summary>The choice of the difficulty over the waiting stage. It counts at once, so the context always knows it.</summary>
public sealed class DifficultySelectTests : ModelsFixture
{
    private const int Song = 100100;
    private ZRNMatchingMenuDifficultySelect _select = null!;

    public DifficultySelectTests()
    {
        Input.Reset();
        // Has to come before the next lines, which already write to the context's shared instance.
        Object.Add<VolatileContext>();
        Context.SelectedSongInfoId = Song;
        Context.Is2DMode = true;

        // Levels of their own: those of the song may change with its charts.
        (Difficulty Difficulty, int Level)[] charts = [(Difficulty.Easy, 1), (Difficulty.Normal, 4), (Difficulty.Hard, 8), (Difficulty.VeryHard, 12), (Difficulty.VeryHardPlus, 14), (Difficulty.Extra, 15), (Difficulty.ExtraPlus, 17)];
        Put("SongChart2DTable", string.Join(",", charts.Select(chart => $$"""{"songInfoId":{{Song}},"difficulty":"{{chart.Difficulty}}","songLevel":{{chart.Level}},"chartDataAsset":"A"}""")));
    }

    private static VolatileContext.Context Context => VolatileContext.Instance;

    /// <summary>
    /// In the last case the mode is not 2D, and ExtraPlus is not offered again: the screen opens on
    /// the VeryHard button with VeryHardPlus chosen.
    /// </summary>
    [Theory]
    [InlineData(Difficulty.Normal, true, "Normal", Difficulty.Normal)]
    [InlineData(Difficulty.VeryHardPlus, true, "VeryHard", Difficulty.VeryHardPlus)]
    [InlineData(Difficulty.Extra, true, "Extra", Difficulty.Extra)]
    [InlineData(Difficulty.ExtraPlus, false, "VeryHard", Difficulty.VeryHardPlus)]
    public void It_opens_on_what_was_played_last(Difficulty last, bool is2D, string shown, Difficulty chosen)
    {
        Context.Is2DMode = is2D;
        Open(last);
        Assert.Equal((shown, chosen), (Chosen(), Context.SelectedDifficulty));
    }

    /// <summary>The columns are those of the song list.</summary>
    [Theory]
    [InlineData(Difficulty.Normal, "12", "15")]
    [InlineData(Difficulty.VeryHardPlus, "14", "15")]
    [InlineData(Difficulty.ExtraPlus, "12", "17")]
    public void The_song_list_shows_the_same_levels(Difficulty last, string veryHard, string extra)
    {
        Open(last);
        // The first three columns are skipped, which leaves the two that can stand for either of
        // two charts. After ExtraPlus, for example, the list must give 12 for VeryHard and 17 for
        // Extra: only the column played last shows its Plus chart.
        var list = DifficultyColumn.All.Skip(3).Select(column => $"{MasterManager.SongInfoMaster.GetSongLevel(Song, column.NextChart(Song), is2DMode: true)}");
        Assert.Equal([veryHard, extra], list);
        Assert.Equal([veryHard, extra], [Level("VeryHard"), Level("Extra")]);
    }

    [Fact]
    public void Where_the_last_one_is_locked_it_opens_on_the_hardest_that_is_open()
    {
        // Replaces the table with three charts of levels 1 to 3. VeryHard is locked, which leaves
        // Hard as the hardest open one, and Normal has no chart, so its button must be hidden.
        Put("SongChart2DTable", string.Join(",", ((string[])["Easy", "Hard", "VeryHard"]).Select((name, i) =>
            $$"""{"songInfoId":{{Song}},"difficulty":"{{name}}","songLevel":{{i + 1}},"chartDataAsset":"A","chartLock":{{(name == "VeryHard" ? "true" : "false")}}}""")));
        Open(Difficulty.VeryHard);
        Assert.Equal(("Hard", Difficulty.Hard), (Chosen(), Context.SelectedDifficulty));
        Assert.False(Find("Normal").ActiveSelf);
    }

    [Fact]
    public void Sides_are_asked_for_where_there_are_any_and_change_chart_level_and_record()
    {
        var song = SongModel.Get(Song);
        // The two records differ by a single point, so the text shown later tells which of the two
        // charts it belongs to.
        song.SetPlayData(Difficulty.VeryHard, 900_000, 3, SongModel.ClearState.Played);
        song.SetPlayData(Difficulty.VeryHardPlus, 900_001, 4, SongModel.ClearState.Played);
        Open(Difficulty.Easy);

        Toggle("VeryHard").IsOn = true;
        // The question for the sides is looked for after a frame has run. The answer below is
        // checked without one, so it must take effect at once.
        Loop.Current.RunFrame();
        var bubble = Find("VeryHardSides");
        Assert.Equal((true, Difficulty.VeryHard, "12"), (bubble.ActiveSelf, Context.SelectedDifficulty, Level("VeryHard")));

        bubble.Find("SidesOn")!.Get<Toggle>()!.IsOn = true;
        Assert.Equal((false, Difficulty.VeryHardPlus, "14", true), (bubble.ActiveSelf, Context.SelectedDifficulty, Level("VeryHard"), Context.IsLRNotesOn));
        Assert.Equal(("900,001", true), (Find("HighScore").Get<RichText>()!.Text, Find("BestWord").ActiveSelf));

        Toggle("Easy").IsOn = true;
        // Without the focus the VeryHard button goes back to showing 12. Easy has no record, so
        // both the score and its word are hidden.
        Assert.Equal((Difficulty.Easy, "12", false), (Context.SelectedDifficulty, Level("VeryHard"), Context.IsLRNotesOn));
        Assert.Equal((false, false), (Find("HighScore").ActiveSelf, Find("BestWord").ActiveSelf));

        // The earlier answer is remembered: coming back to the button leads straight to
        // VeryHardPlus, before anything is asked again.
        Toggle("VeryHard").IsOn = true;
        Assert.Equal((Difficulty.VeryHardPlus, "14", true), (Context.SelectedDifficulty, Level("VeryHard"), Context.IsLRNotesOn));

        Loop.Current.RunFrame();
        Assert.True(bubble.ActiveSelf);
        // SidesOn is already on, so this click does not change the answer, but it must still close
        // the bubble.
        EventSystem.Click(bubble.Find("SidesOn")!);
        Assert.False(bubble.ActiveSelf);
    }

    [Fact]
    public void Who_played_it_last_is_asked_for_sides_at_the_next_press()
    {
        Open(Difficulty.VeryHard);
        var bubble = Find("VeryHardSides");
        Assert.False(bubble.ActiveSelf);
        // The button is already chosen, so setting IsOn would change nothing. A real click is
        // needed to bring up the question.
        EventSystem.Click(Find("VeryHard"));
        Assert.Equal((true, "VeryHard"), (bubble.ActiveSelf, Chosen()));
        EventSystem.Click(bubble.Find("SidesOn")!);
        Assert.Equal((false, Difficulty.VeryHardPlus), (bubble.ActiveSelf, Context.SelectedDifficulty));
    }

    [Fact]
    public void It_is_decided_once()
    {
        Open(Difficulty.Easy);
        var decisions = 0;
        _select.OnDecided = () => decisions++;
        _select.Decide();
        // The second call must not report again, or whatever follows the decision would start
        // twice.
        _select.Decide();
        Assert.Equal((1, true, false), (decisions, _select.IsDifficultySelected, _select.Object.IsActive));
    }

    private void Open(Difficulty last)
    {
        // Has to be set before the scene is loaded, because the scene opens on it. The frame at
        // the end lets the screen settle before it is read.
        SongDataModel.Get().GetSongData(Song).lastPlayDifficulty = last;
        var scene = SceneLoader.Load(SceneKeyDef.Matching)!;
        scene.Start();
        _select = scene.Find<ZRNMatchingMenuDifficultySelect>()!;
        Loop.Current.RunFrame();
    }

    /// <summary>
    /// Inactive objects are searched too, since the tests also ask for things that are hidden, such
    /// as a closed bubble or the missing high score.
    /// </summary>
    private SceneObject Find(string name) => _select.Object.GetAllInChildren<Transform>(includeInactive: true).First(at => at.Name == name).Object;

    private Toggle Toggle(string name) => Find(name).Get<Toggle>()!;

    private string Chosen() => Find("Choices").Get<ToggleGroup>()!.Chosen!.Name;

    private string Level(string name) => Find(name).Find("Level")!.Get<RichText>()!.Text;
}
