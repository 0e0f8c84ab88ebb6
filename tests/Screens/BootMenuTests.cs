using Tempolane.Engine;
using Vay;
using Xunit;

namespace Tempolane.Tests.Screens;

/// <summary>The developer's menu: its pages, and a song of its list all the way into its live.</summary>
public sealed class BootMenuTests : ScreenFixture
{
    [Fact]
    public void Pages_open_and_close_and_a_song_of_the_list_comes_on()
    {
        var menu = Open<BootMenuController>(SceneKeyDef.BootMenu);
        var top = menu.TopPage;
        Back();
        Assert.Equal((true, false), (top.IsActive, menu.BackButton.Object.IsActive));

        Tap("Scenes");
        Assert.Equal((false, true), (top.IsActive, menu.BackButton.Object.IsActive));
        Back();
        Assert.Equal((true, false), (top.IsActive, menu.BackButton.Object.IsActive));

        Tap("Songs");
        var (id, song) = MasterManager.SongInfoMaster.Records.ElementAt(1);
        TapText(song.TitleTextId);
        Until(() => TopScene == SceneKeyDef.Matching, "the choice of the difficulty");
        Assert.Equal((id, SceneKeyDef.MVModeStage), (VolatileContext.Instance.SelectedSongInfoId, MainScene!.SceneKey));
    }

    [Fact]
    public void Every_listed_screen_opens_and_F2_leads_back_to_a_clean_menu()
    {
        Open<BootMenuController>(SceneKeyDef.BootMenu);
        var texts = Texts().ToList();
        Tap("Samples");
        var keys = Find<Transform>("SamplePage/Rows").Object.GetAllInChildren<BootMenuListItem>().ConvertAll(row => row.ItemName.Text);
        Back();
        foreach (var key in keys)
        {
            Tap("Samples");
            Find<Transform>("SamplePage/Rows").Object.GetAllInChildren<BootMenuListItem>().Find(row => row.ItemName.Text == key)!.OnSelected();
            Finish(DeveloperTools.OpeningSample);
            Seconds(0.2);
            Press(Key.F2);
            Until(() => MainScene is BootMenuController && CanTap("Samples"), $"the way back from {key}");
            Until(() => !Texts().Except(texts).Any(), $"a menu without remains of {key}");
        }
    }

    [Theory]
    [InlineData("Ingame", null, "VayStg102_d")]
    [InlineData("Prototype1", "Level2", "InGameSample")]
    [InlineData("Levels", "Level3", "VayStg102_d")]
    public void A_demo_start_plays_its_own_song_and_F2_leads_back(string button, string? level, string scene)
    {
        Open<BootMenuController>(SceneKeyDef.BootMenu);
        VolatileContext.Instance.SelectedSongInfoId = MasterManager.SongInfoMaster.Records.Keys.Last();
        Tap(button);
        if (level != null)
        {
            Tap(level);
        }

        Until(() => TopScene == SceneKeyDef.Matching, "the choice of the difficulty");
        Assert.Equal((MasterManager.SongInfoMaster.Records.Keys.First(), scene), (VolatileContext.Instance.SelectedSongInfoId, MainScene!.Object.Scene!.Key));
        ReturnToMenu();
    }

    [Fact]
    public void Listed_scenes_and_stories_open_and_lead_back_and_an_unknown_key_leaves_the_menu_usable()
    {
        Open<BootMenuController>(SceneKeyDef.BootMenu).SceneTransition("Nowhere");
        foreach (var key in Assets.Get<BootSceneList>("BootScenes")!.SceneKeys)
        {
            Tap("Scenes");
            TapText(key);
            Seconds(4);
            Assert.False(MainScene is BootMenuController, key);
            ReturnToMenu();
        }

        Tap("Start");
        Until(() => MainScene.Alive() is Vay.Initialize.ZRNInitializeSceneController or ZRNHomeMenuController, "the start after the splash");
        Seconds(4);
        ReturnToMenu();

        Press(Key.F1);
        Tap("ShowStories");
        TapText("Sample");
        Assert.Equal((SceneKeyDef.StoryPlay, false), (TopScene, IsShown("Stories/Screen")));
        ReturnToMenu();
    }

    private void ReturnToMenu()
    {
        Press(Key.F2);
        Until(() => MainScene is BootMenuController && CanTap("Samples"), "the boot menu");
    }
}
