/*
 * Checks the story list inside the home screen: which page it opens at, how its banners are laid
 * out, and where Back, a finished episode or a restart leads. Tests get there by tapping through
 * the home, by opening the list's scene with a story number, or by changing to the home with an
 * EntryParam that says where the player comes from. In the last case the test covers the screen
 * first with a fade of no length, as the page is built under that cover. WaitForHome from the
 * fixture ends the ways that load sound banks.
 */
using R3;
using Tempolane.Engine;
using Vay;

namespace Tempolane.Tests.Screens;

public sealed class StoryListTests : StoryFixture
{
    private const string FirstPage = "Tales from the festival";

    [Fact]
    public void The_list_reopens_at_the_episode_that_was_read_and_it_stays_read()
    {
        Open<ZRNHomeMenuController>(SceneKeyDef.HomeMenu);
        Tap("ToStory");
        // Two banners share a row, so the right one of row 0 is the second group.
        Tap("RightBanner", Row("Stories", 0));
        Assert.Equal(("Return to Sender", "New"), (Text("LeftEpisode/TitleText"), Text("UnreadText")));
        Tap("ReadButton");
        TapText("TXT_UI@General_YesButton");
        Until(() => IsShown("TitlePlate/TitleText") && Text("TitlePlate/TitleText") == "Return to Sender", "the title");
        // Skips directly, without the question that Back would ask.
        Story.Skip();
        WaitForHome();
        Assert.Equal(("The Harbour Post", "Read"), (Text("Page/Heading"), Text("UnreadText")));

        // Whoever read it by Enter is still pressing.
        Press(Key.Return, Key.Return, Key.Return, Key.Return);
        Seconds(1);
        Assert.IsType<ZRNHomeMenuController>(MainScene);

        Restart();
        // After the restart the page is opened by story number, so the text depends on what was
        // kept, not on the models of the earlier run.
        Open<ZRNStoryListSceneController>("ZRNStoryList?story=201");
        Assert.Equal("Read", Text("UnreadText"));
    }

    [Fact]
    public void The_page_after_an_episode_stays_covered_until_its_pictures_have_come()
    {
        Open<ZRNHomeMenuController>(SceneKeyDef.HomeMenu);
        var entry = new Vay.HomeMenu.EntryParam { FromScene = Vay.HomeMenu.EntryParam.RebuildScene.FromStoryList };
        entry.Param["StoryInfoId"] = 201;
        TransitionManager.FadeOut(0, Color.White).Subscribe();
        // A new load is requested in each frame, so one is always under way inside the block. The
        // page is there by then, but the transition must not end until the requests stop with the
        // disposal.
        using (Observable.EveryUpdate().Subscribe(_ => ResourceManager.RequestLoadAssetAsync<Sprite>("StoryStreet", SceneSystem.Instance!)))
        {
            SceneSystem.Instance!.ChangeMainScene<ZRNHomeMenuController>(SceneKeyDef.HomeMenu, entry).Subscribe();
            Until(() => IsShown("GroupPicture"), "the page");
            Seconds(1);
            Assert.NotNull(TransitionManager.LastTransition);
        }

        WaitForHome();
        Press(Key.Down);
        Back();
        Back();
        Until(() => CanTap("ToStory"), "the home");
        Seconds(0.5);
        // Going back twice must also return the keyboard focus to the button that leads to the
        // stories.
        Assert.Equal("ToStory", KeyboardFocus.Refresh()?.Name);
    }

    [Theory]
    [InlineData(20101, true)]
    [InlineData(201, false)]
    public void An_event_s_episode_leads_back_to_the_event_while_there_is_one(int story, bool isThere)
    {
        Open<ZRNHomeMenuController>(SceneKeyDef.HomeMenu);
        // Both cases claim to come from an event. Story 20101 has one to return to; story 201 has
        // none, and the plain home with its song button appears instead.
        var entry = new Vay.HomeMenu.EntryParam { FromScene = Vay.HomeMenu.EntryParam.RebuildScene.FromEvent, Param = { ["StoryInfoId"] = story } };
        TransitionManager.FadeOut(0, Color.White).Subscribe();
        SceneSystem.Instance!.ChangeMainScene<ZRNHomeMenuController>(SceneKeyDef.HomeMenu, entry).Subscribe();
        WaitForHome();
        Assert.Equal((isThere, !isThere), (SceneUtils.TryGetEventScene(out _), CanTap("ToSongSelect")));
    }

    [Fact]
    public void Back_leads_from_the_episodes_to_their_banner_and_then_home()
    {
        Open<ZRNStoryListSceneController>("ZRNStoryList?story=20101");
        Back();
        var groups = MasterManager.StoryGroupMaster.Records.Count;
        // Rows are pairs rounded up: 5 groups give (5 + 1) / 2 = 3 rows.
        Assert.Equal((FirstPage, (groups + 1) / 2), (Text("Page/Heading"), RowCount("Stories")));
        // The list has to be scrolled to its end, where the banner of the episode's group is.
        Assert.Equal(1, Find<ListScroller>("Stories").NormalizedScrollPosition, 0.01);
        // The last row has the index (groups - 1) / 2, and its right half is filled only for an
        // even count: with 5 groups row 2 has a left banner alone, with 4 row 1 has both.
        Assert.Equal(groups % 2 == 0, IsShown("RightBanner", Row("Stories", (groups - 1) / 2)));

        Tap("LeftBanner", Row("Stories", 1));
        Assert.Equal("Backstage", Text("Page/Heading"));
        Tap("AllStories");
        Assert.Equal(FirstPage, Text("Page/Heading"));
        Back();
        Assert.False(IsShown("Stories"));
        Assert.Equal(ZRNGrandMenuEnum.Home, ((ZRNHomeMenuController)MainScene!).MenuState);
    }

    [Fact]
    public void A_story_whose_group_has_no_row_leaves_no_hole_among_the_banners()
    {
        // Rebuilds the table without group 2 while its stories remain. The banners have to close
        // up, so the first two rows are full and the number of rows follows the groups that are
        // left.
        var groups = MasterManager.StoryGroupMaster.Records.Values.Where(group => group.StoryGroupId != 2).Select(group =>
            $$"""{"storyGroupId":{{group.StoryGroupId}},"storyGroupNameTextId":"{{group.StoryGroupNameTextId}}","viewOrder":{{group.ViewOrder}},"storyGroupAsset":"{{group.StoryGroupAsset}}"}""").ToList();
        MasterManager.OverwriteMasterWithJsonString("StoryGroupTable", 1, $$"""{"StoryGroupTable":[{{string.Join(',', groups)}}]}""");
        Open<ZRNStoryListSceneController>("ZRNStoryList");
        Assert.Equal(((groups.Count + 1) / 2, true, true), (RowCount("Stories"), IsShown("RightBanner", Row("Stories", 0)), IsShown("RightBanner", Row("Stories", 1))));
    }

    [Fact]
    public void The_keyboard_alone_starts_an_episode()
    {
        Open<ZRNStoryListSceneController>("ZRNStoryList");
        Press(Key.Return, Key.Return, Key.Return);
        Until(() => MainScene is ZRNStoryPlaySceneController, "the story");
    }

    [Fact]
    public void A_restart_on_the_way_into_a_story_leads_home()
    {
        Open<ZRNHomeMenuController>(SceneKeyDef.HomeMenu);
        StoryListEpisodeCell.OpenStoryScene(101, Vay.HomeMenu.EntryParam.RebuildScene.FromStoryList);
        // Long enough for the way into the story to have begun, short enough to restart in the
        // middle of it.
        Seconds(0.4);
        GameInstance.GotoInitializeScene(isCacheClear: false);
        // The home must have started and the cover must be gone. The second after that leaves time
        // for a late story scene to replace it, which the last check would notice.
        Until(() => MainScene is ZRNHomeMenuController { HasStarted: true } && TransitionManager.LastTransition == null, "the home");
        Seconds(1);
        Assert.IsType<ZRNHomeMenuController>(MainScene);
    }

    [Fact]
    public void A_delivered_reward_is_shown_once()
    {
        var story = StoryModel.Get(101);
        story.DeliveredReward.Value = story.Reward;
        var list = Open<ZRNStoryListSceneController>("ZRNStoryList");
        // Only started and not waited for, because its dialog has to be seen and closed first.
        list.GetStoryReward(101).Forget();
        Settle();
        Assert.IsType<ItemGetDialog>(TopDialog);
        Back();
        // The first call used up the delivered reward, so this one ends without a dialog.
        Finish(list.GetStoryReward(101));
        Assert.Null(TopDialog);
    }
}
