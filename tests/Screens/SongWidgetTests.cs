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
        var picked = picker.AwaitSelectedAsync(TestContext.Current.CancellationToken);
        Assert.Equal(-1, picker.SelectedHeroId);
        var hero = picker.Object.GetAllInChildren<ZRNSongSelectFilterSettingHeroFilterButton>().ElementAt(2);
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
    public void The_watch_button_leads_into_the_song()
    {
        Open<ZRNSongSelectSceneController>("ZRNSongSelect?song=100200&detail=true");
        Seconds(0.4);
        Tap("ToWatchModeButton");
        Until(() => MainScene is Vay.Ingame.IngameControllerBase, "the stage");
        Assert.Equal(100200, VolatileContext.Instance.SelectedSongInfoId);
    }
}
