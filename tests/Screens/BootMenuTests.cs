/*
 * Drives the developer's boot menu by taps and by the F1 and F2 keys, and checks which scene comes
 * up and what the menu looks like afterwards. Each test opens the menu first, then enters a page,
 * a sample, a listed scene, a story or a song. OpenSample and ReturnToMenu are the shared way out
 * and back, and ReturnToMenu doubles as the check that F2 works from wherever the test has gone.
 * Scenes that freeze time or change settings must leave neither behind in the menu.
 */
using Tempolane.Engine;
using Tempolane.Tests.Live;
using Tempolane.Tests.Net;
using Vay;
using Vay.Ingame;
using Xunit;

namespace Tempolane.Tests.Screens;

/// <summary>The developer's menu: its pages, and a song of its list all the way into its live.</summary>
public sealed class BootMenuTests : RoomFixture
{
    [Fact]
    public void Pages_open_and_close_and_a_song_of_the_list_comes_on()
    {
        var menu = Open<BootMenuController>(SceneKeyDef.BootMenu);
        var top = menu.TopPage;
        // Going back on the top page must change nothing: the page stays active and the back
        // button stays hidden.
        Back();
        Assert.Equal((true, false), (top.IsActive, menu.BackButton.Object.IsActive));

        foreach (var page in (string[])["Samples", "Songs", "Scenes", "Levels", "Music"])
        {
            Tap(page);
            Assert.Equal((false, true), (top.IsActive, menu.BackButton.Object.IsActive));
            Picture("Boot" + page);
            Back();
            Assert.Equal((true, false), (top.IsActive, menu.BackButton.Object.IsActive));
        }

        Tap("Songs");
        // The second song is taken because the demo starts use the first record, so a menu that
        // ignored the choice would be noticed.
        var (id, song) = MasterManager.SongInfoMaster.Records.ElementAt(1);
        TapText(song.TitleTextId);
        Until(() => TopScene == SceneKeyDef.Matching, "the choice of the difficulty");
        Assert.Equal((id, SceneKeyDef.MVModeStage), (VolatileContext.Instance.SelectedSongInfoId, MainScene!.SceneKey));
    }

    [Fact]
    public void Every_screen_is_listed_and_opens_and_F2_leads_back_to_a_clean_menu()
    {
        Open<BootMenuController>(SceneKeyDef.BootMenu);
        // The texts of the untouched menu are the measure for the remains looked for after each
        // sample.
        var texts = Texts().ToList();
        Tap("Samples");
        var keys = Find<Transform>("SamplePage/Rows").Object.GetAllInChildren<BootMenuListItem>().ConvertAll(row => row.ItemName.Text);
        Back();

        // The first is no screen. Other tests reach the stages through demo starts, and the last from the remote loading test.
        string[] others = [SceneKeyDef._StartupScene, SceneKeyDef.BootMenu, SceneKeyDef.InGameSample, SceneKeyDef.MVModeStage, SceneKeyDef.ShowStage, "RemoteLoadingLoadScene"];
        // A scene file that is in neither the rows, the BootScenes list nor the exceptions fails
        // here, so a new scene has to be listed somewhere. A listed key without a scene file is
        // not noticed by this line.
        Assert.Empty(Assets.Keys<SceneFile>().Except([.. keys, .. Assets.Get<BootSceneList>("BootScenes")!.SceneKeys, .. others]));
        foreach (var key in keys)
        {
            OpenSample(key);
            Seconds(0.2);
            // The filter lies on the page that the sample was chosen from, so being able to tap it
            // means that nothing came up over the menu.
            Assert.False(CanTap("SamplePage/Filter"), $"{key} did not open");
            Press(Key.F2);
            Until(() => MainScene is BootMenuController && CanTap("Samples"), $"the way back from {key}");
            // Except finds texts that were not there before. A text that has gone, or that appears
            // twice, does not count as a remain.
            Until(() => !Texts().Except(texts).Any(), $"a menu without remains of {key}");
        }
    }

    [Fact]
    public void Scenes_that_bring_services_of_their_own_work_in_the_running_game_and_leave_its_settings_alone()
    {
        Open<BootMenuController>(SceneKeyDef.BootMenu);
        // A value set before the preview opens shows whether the preview's own services wrote into
        // the running game's settings.
        ConfigDataModel.Get().NoteShapePattern = 1;
        OpenSample("LivePreview");
        // The preview stops time at its moment, so the way back has to work at scale 0 and has to
        // restore the scale to 1.
        Until(() => GameTime.Scale == 0, "the preview's moment");
        ReturnToMenu();
        Assert.Equal((1, 1), (ConfigDataModel.Get().NoteShapePattern, GameTime.Scale));

        OpenSample("DialogSample");
        Tap("Confirm");
        TapText("Yes");
        Assert.Equal("Answer: Ok", Text("Answer"));
        ReturnToMenu();

        // A real song is started after both samples, so services they left in place would show up
        // here.
        Tap("Ingame");
        StartSong();
    }

    /// <summary>
    /// A null level means that the button starts the demo at once; otherwise the button opens a
    /// page and the level is tapped there.
    /// </summary>
    [Theory]
    [InlineData("Ingame", null, "VayStg102_d")]
    [InlineData("Prototype1", "Level2", "InGameSample")]
    [InlineData("Levels", "Level3", "VayStg102_d")]
    public void A_demo_start_plays_its_own_song_and_F2_leads_back(string button, string? level, string scene)
    {
        Open<BootMenuController>(SceneKeyDef.BootMenu);
        // Terms of another live are put in first, so the comparison below proves that the demo
        // start replaces them.
        VolatileContext.Instance.Terms = LiveTermsTests.Leftovers;
        Tap(button);
        if (level != null)
        {
            Tap(level);
        }

        Until(() => TopScene == SceneKeyDef.Matching, "the choice of the difficulty");
        var terms = VolatileContext.Instance.Terms;
        // The difficulty is copied from the actual terms and is therefore not checked; the song,
        // the 2D flag and all remaining defaults are.
        Assert.Equal(new LiveTerms { SongId = MasterManager.SongInfoMaster.Records.Keys.First(), Difficulty = terms.Difficulty, Is2D = true }, terms);
        Assert.Equal(scene, MainScene!.Object.Scene!.Key);
        ReturnToMenu();
    }

    [Fact]
    public void F2_in_the_middle_of_a_fade_or_a_question_leads_to_a_clean_menu()
    {
        Open<BootMenuController>(SceneKeyDef.BootMenu);
        // F2 comes 0.2 seconds after the tap, while the fade is still running. The three seconds
        // let both transitions end before the menu is tried.
        Player.Tap("Ingame").Seconds(0.2).Key(Key.F2).Seconds(3);
        Assert.True(CanTap("Samples"));

        Press(Key.F1);
        Tap("Delete");
        // There is no waiting after this key: the question must be gone and the menu usable as
        // soon as the press is done.
        Press(Key.F2);
        Assert.True(CanTap("Samples"));
    }

    [Fact]
    public void The_3D_stage_opens_and_leads_back()
    {
        Open<BootMenuController>(SceneKeyDef.BootMenu);
        Tap("Hardest3");
        StartSong();
        Assert.Equal(SceneKeyDef.ShowStage, MainScene!.Object.Scene!.Key);
        ReturnToMenu();
    }

    [Fact]
    public void Listed_scenes_and_stories_open_and_lead_back_and_an_unknown_key_leaves_the_menu_usable()
    {
        // The unknown key is requested directly, and the first tap in the loop shows that the menu
        // survived it.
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
        // Either scene will do, as the wait may catch the start while it initializes or when it
        // has already reached the home.
        Until(() => MainScene.Alive() is Vay.Initialize.ZRNInitializeSceneController or ZRNHomeMenuController, "the start after the splash");
        Seconds(4);
        ReturnToMenu();

        Press(Key.F1);
        Tap("ShowStories");
        TapText("Sample");
        // The story must be on top and the list it was chosen from must be gone.
        Assert.Equal((SceneKeyDef.StoryPlay, false), (TopScene, IsShown("Stories/Screen")));
        ReturnToMenu();
    }

    private void OpenSample(string key)
    {
        Tap("Samples");
        Assert.True(CanTap("SamplePage/Filter"));
        // The row is selected directly rather than tapped, so it need not be scrolled into view. A
        // key without a row fails here.
        Find<Transform>("SamplePage/Rows").Object.GetAllInChildren<BootMenuListItem>().Find(row => row.ItemName.Text == key)!.OnSelected();
        Finish(DeveloperTools.OpeningSample);
    }

    private void ReturnToMenu()
    {
        Press(Key.F2);
        // Both conditions are needed: the menu can be the main scene while something still covers
        // its buttons.
        Until(() => MainScene is BootMenuController && CanTap("Samples"), "the boot menu");
    }
}
