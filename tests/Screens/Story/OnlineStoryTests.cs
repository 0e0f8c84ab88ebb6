/*
 * Reads episodes by the ways a player reaches them, from the story list, from an event and from a
 * hero, with an account behind the client. SkipThrough carries each test from the read button over
 * the story to the reward on the home screen. CloseDialogsUntil then clears whatever dialogs lie
 * in between. All three tests end by comparing the account's list of read stories and the text on
 * the episode's page.
 */
using Tempolane.Engine;
using Tempolane.StandIn;
using Vay;

namespace Tempolane.Tests.Screens;

public sealed class OnlineStoryTests : OnlineScreenFixture
{
    [Fact]
    public void The_first_reading_is_reported_and_its_reward_is_shown_over_the_list()
    {
        Open<ZRNStoryListSceneController>("ZRNStoryList?story=101");
        SkipThrough("ReadButton");
        Assert.Equal([101], Account.ReadStories);
        Assert.Equal("Read", Text("UnreadText"));
    }

    [Fact]
    public void Event_points_unlock_a_story_that_returns_to_the_event()
    {
        Open<ZRNHomeMenuController>("ZRNHomeMenu");
        var festival = EventModel.GetCurrent();
        PlayerInfoModel.Get().ShowedEventId = festival.Id;
        // The points go to the account while the client still holds the story as not owned;
        // opening the event is what brings the unlocked story and its dialog.
        EventEndpoints.EntryOf(Account, festival.Id).Points = 40;
        Assert.False(StoryModel.Get(20101).Inventory.Owned);
        Tap("EventBannerButton");
        CloseDialogsUntil(() => TopDialog is StoryGetDialog);
        CloseDialogsUntil(() => CanTap("Actions/StoryButton"));
        Tap("Actions/StoryButton");
        SkipThrough("StoryList/ReadButton");
        Assert.Equal([20101], Account.ReadStories);
        CloseDialogsUntil(() => CanTap("StoryList/ReadButton"));
        Assert.Equal(("Read", "40"), (Text("StoryList/UnreadText"), Text("PointWell/Point")));
    }

    [Fact]
    public void A_hero_story_returns_to_its_hero()
    {
        // The story is added before the restart, so that the client starts anew with it in the
        // account.
        Account.Stories.Add(10101);
        Restart();
        Open<ZRNHeroInformationSceneController>("ZRNHeroInformation?hero=3");
        Tap("Tools/StoryButton");
        Tap("StoryGroupCell");
        SkipThrough("ReadButton");
        Assert.Equal([10101], Account.ReadStories);
        Back();
        Assert.IsType<StoryListDialog>(TopDialog);
        Assert.Equal("Read", Text("UnreadText"));
    }

    /// <summary>
    /// Goes back through at most five dialogs. The condition is tested again after things have
    /// settled and before each Back, so the screen that was waited for isn't closed itself. It
    /// isn't tested after the fifth Back: the test fails then.
    /// </summary>
    private void CloseDialogsUntil(Func<bool> condition)
    {
        for (var closed = 0; closed < 5; closed++)
        {
            Until(() => condition() || TopDialog != null, "a dialog");
            Settle();
            if (condition())
            {
                return;
            }

            Back();
        }

        Assert.Fail("The dialogs do not end");
    }

    /// <summary>Starts an episode, skips it and waits for its reward.</summary>
    private void SkipThrough(string readButton)
    {
        Tap(readButton);
        TapText("TXT_UI@General_YesButton");
        Until(() => MainScene.Alive()?.Get<ZRNStoryPlayer>() is { IsPlaying: true }, "the story");
        Seconds(3);
        // Back only asks whether to skip; the tap on the next line confirms it.
        Back();
        TapText("TXT_UI@Story_Button01");

        // The home connects in real time, so it may still be starting; the reward opens while the screen is covered.
        Until(() => MainScene is ZRNHomeMenuController { Opened.IsCompleted: true } && TopDialog is ItemGetDialog or ItemGetAllDialog, "the reward");
        Settle();
    }
}
