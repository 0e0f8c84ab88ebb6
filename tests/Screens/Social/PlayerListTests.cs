/*
 * Tests the friend hub: follow, follower, search and block lists, and the actions on the players
 * in them. BeforeStart lowers the server's page limits to PageSize, so that a few made-up players
 * fill several pages. Tests add players with AddPlayers, set their relations to Account where
 * needed and check the rows shown against what the server has stored.
 */
using PBAApiFollowerProfileList;
using PBAApiFollowProfileList;
using PBAApiTweetBadReputation;
using Tempolane.Engine;
using Tempolane.StandIn;
using Vay;
using Vay.Network;

namespace Tempolane.Tests.Screens;

/// <summary>The hub's lists and the actions on their players, against the stand-in server.</summary>
public sealed class PlayerListTests : OnlineScreenFixture
{
    private const int PageSize = 8;

    private static string FirstName => Text("TextPlayerName", Row("Players", 0));

    [Fact]
    public void The_follow_list_pages_by_pull_wheel_and_button_and_sorts_with_favourites_first()
    {
        // 26 players make pages of 8, 8, 8 and 2, hence the four requests counted below.
        var followed = AddPlayers(3 * PageSize + 2);
        Account.Follows.UnionWith(followed.Select(player => player.Id));
        Account.FavoriteFollows.Add(followed[5].Id);
        Open<ZRNFriendSceneController>("ZRNFriend");
        Tap("ToFollowList");
        Assert.Equal((PageSize, "Fan 05"), (RowCount("Players"), FirstName));
        Picture("follow list");

        // The end of the loaded rows has to be reached first; the pull beyond it loads the next
        // page.
        Row("Players", PageSize - 1);
        Drag("Players", 0, 340, seconds: 0.5);
        Assert.Equal(2 * PageSize, RowCount("Players"));
        Seconds(1);
        Row("Players", 2 * PageSize - 1);
        Wheel("Players", -1);
        Assert.Equal(3 * PageSize, RowCount("Players"));
        Row("Players", 3 * PageSize - 1);
        Picture("follow list end");
        Tap("MoreButton");
        Row("Players", followed.Count - 1);
        Assert.False(IsShown("MoreButton"));
        Assert.Equal(4, Server.Received<PBAApiFollowProfileListReq>().Count);

        // Back must close only the open dropdown, or the second tap would find no list to sort.
        Tap("SortDropdown");
        Back();
        Tap("SortDropdown");
        TapText("TXT_UI@FF_SortCategory06");
        // The choice starts again at one page. The favourite stays on top, followed by Fan 25,
        // whose last login is the longest ago.
        Assert.Equal((PageSize, "Fan 05", "Fan 25"), (RowCount("Players"), FirstName, Text("TextPlayerName", Row("Players", 1))));
        Tap("FavoriteButton", Row("Players", 0));
        Assert.Empty(Account.FavoriteFollows);
        Tap("UnfollowButton", Row("Players", 0));
        Tap("OtherButtonRoot/UnfollowButton");
        Back();
        Assert.Equal((true, false), (IsShown("FollowButton", Row("Players", 0)), IsShown("FavoriteButton", Row("Players", 0))));
        Assert.DoesNotContain(followed[5].Id, Account.Follows);
    }

    [Fact]
    public void A_failed_page_of_followers_can_be_asked_for_again()
    {
        AddPlayers(PageSize + 1).ForEach(fan => fan.Follows.Add(Account.Id));
        Open<ZRNFriendSceneController>("ZRNFriend");
        Tap("ToFollowerList");
        // Without the game's general handler the failed send is left to the list itself.
        GameHttp.I.OnFailedSend -= GameInstance.NetworkErrorHandling;
        // One empty answer counts as a failed page: the eight rows stay, and the next tap of
        // MoreButton loads the ninth.
        Server.Replace<PBAApiFollowerProfileListReq>(_ => new PBAApiFollowerProfileListResp(), 1);
        Row("Players", PageSize - 1);
        Tap("MoreButton");
        Assert.Equal(PageSize, RowCount("Players"));
        Tap("MoreButton");
        Assert.Equal(Account.Followers.Count(), RowCount("Players"));
    }

    [Fact]
    public void A_searched_player_is_muted_reported_blocked_and_unblocked()
    {
        var other = AddPlayers(1)[0];
        Open<ZRNFriendSceneController>("ZRNFriend");
        Tap("ToPlayerSearch");
        // The player is called Fan 00, so the search must ignore case.
        Type("fan 00");
        Press(Key.Return);
        Tap("Players/Head");
        Tap("OptionButton");
        Tap("MutePlayerToggle");
        Assert.Equal([other.Id], Account.Mutes);
        Tap("BlockPlayerToggle");
        Tap("ReportOpenButton");
        Assert.False(CanTap("ReportExecuteButton"));
        Tap("Reasons/Other");
        Picture("profile report");
        Tap("ReportExecuteButton");
        Back();
        Assert.Equal(TweetBadRepReason.Other, Assert.Single(Server.Received<PBAApiTweetBadReputationReq>()).BadRepReason);
        Assert.False(IsShown("ReportDialog"));
        Press(Key.Escape, Key.Escape);

        Tap("ToBlockList");
        Tap("UnblockButton");
        Tap("BlockPlayerToggle");
        // Only the block is lifted by hand, so the mute set earlier must have gone with the
        // blocking or unblocking.
        Assert.False(Find<Toggle>("MutePlayerToggle").IsOn);
        Press(Key.Escape, Key.Escape);
        Assert.True(IsShown("Players/BlockButton"));
        Assert.Empty(Account.Blocks.Concat(Account.Mutes));
    }

    [Fact]
    public void The_keyboard_alone_follows_a_recommended_player()
    {
        Open<ZRNFriendSceneController>("ZRNFriend");
        PressByKeys("ToPlayerSearch");
        PressByKeys("FollowButton");
        Assert.Single(Account.Follows);
        Press(Key.Escape);
        Assert.Equal("ToPlayerSearch", KeyboardFocus.Refresh()?.Name);
        Press(Key.Escape);
        Assert.Equal(SceneKeyDef.HomeMenu, TopScene);
    }

    protected override void BeforeStart()
    {
        base.BeforeStart();
        var settings = Server.Tables.Csv("CommonIntInfoTable");
        // Both limits go from 50 to 8. If an entry does not read exactly 50, Replace changes
        // nothing and the lists keep their other page size.
        foreach (var id in (string[])["FOLLOW_PROFILE_PLAYER_ID_LIST_MAX", "FOLLOWER_PROFILE_LIMIT_CNT_MAX"])
        {
            settings = settings.Replace($"{id},50", FormattableString.Invariant($"{id},{PageSize}"), StringComparison.Ordinal);
        }

        Server.Tables.Publish("CommonIntInfoTable", settings);
    }

    /// <summary>
    /// Fan i logged in i + 1 hours ago, so Fan 00 is the latest with one hour and Fan 25 comes last
    /// with 26. Following is left to the caller.
    /// </summary>
    private List<ServerPlayer> AddPlayers(int count) => [.. Enumerable.Range(0, count).Select(i =>
    {
        var player = Server.Players.Create();
        (player.Name, player.LastLoginAt) = (FormattableString.Invariant($"Fan {i:00}"), Server.Now - 3600 * (i + 1));
        return player;
    })];
}
