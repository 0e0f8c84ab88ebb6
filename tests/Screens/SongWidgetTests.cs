/*
 * Checks song select and result widgets, some opened alone and some inside the whole scene. The
 * tests wait on a selection task, collect callbacks, or read positions, visibility and sprite
 * names after simulated input and some time. Where a test records a callback, it registers it
 * before the input that is to trigger it.
 */
using Tempolane.Engine;
using Vay;
using Xunit;

namespace Tempolane.Tests.Screens;

public sealed class SongWidgetTests : ScreenFixture
{
    [Fact]
    public void The_pickers_report_the_pressed_hero_and_deck_choice()
    {
        var picker = Open<ZRNSongSelectHeroChange>("SongHeroChangeDialog");
        // The wait begins before the tap, so that the press finds someone listening; Finish then
        // collects its result.
        var picked = picker.AwaitSelectedAsync(TestContext.Current.CancellationToken);
        Assert.Equal(-1, picker.SelectedHeroId);
        var hero = picker.Object.GetAllInChildren<ZRNSongSelectFilterSettingHeroFilterButton>().ElementAt(2);
        // The button gets a name of its own because Tap looks its target up by name.
        hero.Object.Name = "ThirdHero";
        Tap("ThirdHero");
        Assert.Equal((ButtonKind.Ok, hero.Id), (Finish(picked), picker.SelectedHeroId));

        foreach (var (isRandom, button, kind) in new[] { (true, "RandomLuckButton", ButtonKind.Option2), (false, "PowerButton", ButtonKind.Option3) })
        {
            var dialog = Open<ZRNSongSelectSongDetailDeckAutoEditDialog>("SongAutoDeckDialog");
            var chosen = dialog.AwaitSelectedAsync(TestContext.Current.CancellationToken);
            dialog.Setup(isRandom);
            Settle();
            Assert.False(CanTap("LastTimeButton"));
            Tap(button);
            Assert.Equal(kind, Finish(chosen));
        }
    }

    [Fact]
    public void The_jacket_carousel_reports_its_selection()
    {
        // No index is -1, so a callback that fails to come cannot pass for a selection.
        var selected = -1;
        Open<ZRNSongSelectSongInfoVariationList>("SongVariationList").SetSelectionChangedCallback(index => selected = index);
        Wheel("SongVariationList", 1);
        Seconds(0.5);
        Assert.Equal(2, selected);
    }

    [Theory]
    [InlineData("DecideButton")]
    [InlineData("CancelButton")]
    public void The_shortage_overlay_hides_before_it_answers(string button)
    {
        var overlay = Open<ResultBoostShortageDialog>("ResultBoostShortage");
        (string, bool)? answer = null;
        // The callbacks record whether the overlay is active at the moment they run. Reading it
        // after the wait would not show which came first, the hiding or the answer.
        overlay.ShowMessage(() => answer = ("DecideButton", overlay.Object.ActiveSelf), () => answer = ("CancelButton", overlay.Object.ActiveSelf));
        Settle();
        Tap(button);
        Seconds(0.6);
        Assert.Equal((button, false), answer);
    }

    [Fact]
    public void The_mission_view_closes_with_its_panel()
    {
        var view = Open<ResultMissionView>("ResultMissions");
        var closings = 0;
        view.OnClosed = () => closings++;
        Back();
        Seconds(0.6);
        Assert.Equal((1, false), (closings, view.Object.ActiveSelf));
    }

    [Fact]
    public void The_costume_tab_fits_its_label_after_it_was_hidden()
    {
        // Song 0 is the random entry, which offers no costumes. Going back and down to a real song
        // brings the hidden tab out, and its label must then fit.
        Open<ZRNSongSelectSceneController>("ZRNSongSelect?song=0");
        Seconds(0.3);
        Tap("SelectButton");
        Assert.False(IsShown("CostumeTab"));
        Back();
        Press(Key.Down);
        Seconds(0.5);
        Tap("SelectButton");
        Assert.True(IsShown("CostumeTab"));
        Assert.Empty(ShownUi.TextFaults());
    }

    [Fact]
    public void A_portrait_hops_again_after_a_pause_and_is_not_left_raised()
    {
        Open<ZRNSongSelectSceneController>("ZRNSongSelect?song=100200&detail=true");
        Seconds(0.4);
        Tap("CostumeTab");
        Seconds(0.4);
        var (portrait, figure) = (Find("Portrait1"), Find("Portrait1/Figure").Transform);
        Assert.Equal(0, figure.LocalPosition.Y);
        Loop.Current.ReportPause(true);
        Loop.Current.ReportPause(false);
        Seconds(0.1);
        Assert.True(figure.LocalPosition.Y > 0);
        // Switched off in the middle of a hop, the portrait must put its figure back at once, as
        // no time passes before the next check.
        portrait.SetActive(false);
        Assert.Equal(0, figure.LocalPosition.Y);
    }

    [Fact]
    public void A_name_that_is_too_long_waits_runs_through_its_frame_and_comes_back_from_the_right()
    {
        Open<ZRNSongSelectSceneController>("ZRNSongSelect?song=100100");
        Seconds(0.3);
        Tap("SongInfoButton");
        var marquee = TopDialog!.Object.GetInChildren<ZRNSongSelectAutoScrollText>()!;
        var area = marquee.Get<ScrollArea>()!;
        Seconds(2);
        // The song's own title fits its frame, so it must stay still however long it is shown.
        Assert.Equal(0, area.HorizontalPosition);

        marquee.Text.Text = "Wilhelmina Featherstonehaugh";
        Seconds(0.2);
        // The resting position of a long name is the reference for the rest: unchanged during the
        // wait, larger while the name runs out to the left, and smaller once it comes back in from
        // the right.
        var start = area.HorizontalPosition;
        Picture("song marquee start");
        Assert.Equal(LeftOf(area.Rect), LeftOf(marquee.Text.RichText.Rect), 2f);
        Seconds(0.4);
        Assert.Equal(start, area.HorizontalPosition);
        Seconds(2);
        Assert.True(area.HorizontalPosition > start);
        Picture("song marquee running");
        Until(() => area.HorizontalPosition < start, "the second round");

        // World coordinates make the left edges comparable, as the frame and the label each have
        // their own local space.
        static float LeftOf(RectTransform rect) => rect.ToWorldPoint(new System.Numerics.Vector3(rect.Area.X, 0, 0)).X;
    }

    [Fact]
    public void The_watch_button_leads_into_the_song()
    {
        Open<ZRNSongSelectSceneController>("ZRNSongSelect?song=100200&detail=true");
        Seconds(0.4);
        Tap("ToWatchModeButton");
        Until(() => MainScene is Vay.Ingame.IngameControllerBase, "the stage");
        Assert.Equal(100200, VolatileContext.Instance.SelectedSongInfoId);
    }

    [Fact]
    public void The_hardest_marks_show_their_notes_in_the_look_that_the_player_has_chosen()
    {
        ConfigDataModel.Get().NoteShapePattern = 1;
        var mark = Open<ZRNReplayDifficulty>("DifficultyMark");
        // One mark is set up again for all cases, so notes left from the case before would show,
        // as when 7 follows 6. Difficulties 3 and 4 share a mark and differ only in their notes.
        foreach (var (difficulty, name, notes) in new[] { (2, "Hard", ""), (3, "VeryHard", "NoteTap1"), (4, "VeryHard", "NoteUp1 NoteDown1"), (6, "Extra", "NoteUp1 NoteDown1"), (7, "Easy", "") })
        {
            mark.Setup(difficulty);
            Seconds(0.5);
            Picture($"difficulty mark {difficulty}");
            var shown = mark.Object.GetAllInChildren<Image>().Select(image => image.Sprite?.Name).Where(sprite => sprite?.StartsWith("Note", StringComparison.Ordinal) == true);
            Assert.Equal((true, notes), (IsShown(name), string.Join(' ', shown)));
        }
    }
}
