using Vay;

namespace Tempolane.Tests.Screens;

public sealed class OnlineStoryTests : OnlineScreenFixture
{
    [Fact]
    public void The_first_reading_is_reported_and_its_reward_is_shown_over_the_list()
    {
        Open<ZRNStoryListSceneController>("ZRNStoryList?story=101");
        Tap("ReadButton");
        TapText("TXT_UI@General_YesButton");
        Until(() => IsShown("TitlePlate/TitleText"), "the title");
        Back();
        TapText("TXT_UI@Story_Button01");
        Until(() => TopDialog is ItemGetDialog, "the reward");
        Assert.Equal([101], Account.ReadStories);
        Assert.Equal("Read", Text("UnreadText"));
    }
}
