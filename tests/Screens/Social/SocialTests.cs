/*
 * Plays the friend hub, player cards, timeline, codes, replays, account link and renaming against
 * the test server. The tests act through the screen and compare what it shows with the state in
 * Account or with the requests in Server. What another player does is put in with Server.Edit or a
 * pushed message, so the screen learns of it only by a refresh or once the push has been handled,
 * which is why some steps wait with Until. Faults and replaced answers have to be set before the
 * tap that sends the request.
 */
using Google.Protobuf;
using PBAApiReplayDataGet;
using PBAApiReplayList;
using PBCommonReplay;
using Tempolane.Engine;
using Tempolane.StandIn;
using Vay;

namespace Tempolane.Tests.Screens;

public sealed class SocialTests : OnlineScreenFixture
{
    [Fact]
    public void A_found_player_is_followed_starred_and_blocked_from_the_card()
    {
        Open<ZRNFriendSceneController>("ZRNFriend");
        Tap("ToPlayerSearch");
        Tap("Players/FollowButton");
        Assert.True(IsShown("Players/UnfollowButton"));
        Tap("Players/Head");
        Tap("Portrait/FavoriteButton");
        Picture("profile other");
        Tap("OptionButton");
        Tap("BlockPlayerToggle");
        Picture("profile options");
        // Assert.Single fails on none as well as on several, so one player, and the same one, must
        // stand in all three lists. Blocking therefore does not end the following, which the
        // unfollow button and the count of 1 confirm further down.
        var id = Assert.Single(Account.Follows);
        Assert.Equal((id, id), (Assert.Single(Account.FavoriteFollows), Assert.Single(Account.Blocks)));
        Back();
        Back();
        Assert.True(IsShown("Players/UnfollowButton"));
        Back();
        Assert.Equal("1", Text("PlayerInfo/Follows/Value"));
        Tap("ToItemList");
        Picture("social items");
    }

    [Fact]
    public void Posts_and_replies_reach_the_server_and_are_shown_as_written()
    {
        Open<ZRNTimelineScreenController>("TimelineScreen");
        Tap("NewPostButton");
        // Taking the inner closing tag out once would join the pieces around it into a new closing
        // tag, and the bold tag behind it would then take effect. The text is therefore a test of
        // how the markup is neutralised, not just of plain tags.
        Type("InputField", "</nop</noparse>arse><b>hi");
        Tap("Tag4");
        Picture("timeline writing");
        Tap("DecideButton");
        Tap("ReplyButton");
        Type("InputField", "<size=900%>me");
        Tap("DecideButton");
        Tap("RefreshButton");
        Picture("timeline");
        // PlainText is what remains for the reader, so a tag that had been obeyed would be missing
        // from it. The post is compared by its end only, where the chosen tag follows on a line of
        // its own.
        var shown = Row("Posts", 1).GetAllInChildren<RichText>().Select(text => text.PlainText).ToList();
        Assert.Single(shown, "<size=900%>me");
        Assert.Contains(shown, text => text.EndsWith("<b>hi\n#Cards", StringComparison.Ordinal));
        Tap("FilterButton");
        Tap("Mine");
        Tap("OkButton");
        // Row 0 is not a post, as the newest one is read from row 1; two rows therefore mean that
        // only the player's own post is left.
        Assert.Equal(2, RowCount("Posts"));
        Back();
        Assert.False(IsShown("Feed"));
    }

    [Fact]
    public void A_reply_written_just_before_the_own_one_comes_with_the_next_refresh()
    {
        Open<ZRNTimelineScreenController>("TimelineScreen");
        // The reply goes straight into the server's data, so the open screen does not know of it
        // when the player answers the same post.
        Server.Edit(() => Server.Group<TimelineEndpoints>().Post(Server.Players.MadeUp.First(), new() { TweetId = "3", Message = "Me first!" }));
        Tap("ReplyButton", Row("Posts", 1));
        Type("InputField", "Then me.");
        Tap("DecideButton");
        Tap("RefreshButton");
        // The length keeps out longer texts of the row that happen to contain "me": the two
        // replies have 9 and 8 characters. The comparison is of sequences, so the earlier reply
        // has to come first.
        Assert.Equal(["Me first!", "Then me."], Texts(Row("Posts", 1)).Where(text => text.Contains("me", StringComparison.OrdinalIgnoreCase) && text.Length < 10));
    }

    [Fact]
    public void Refreshed_posts_stand_in_the_order_of_their_time_until_their_author_is_blocked()
    {
        var author = Server.Players.MadeUp.First();
        Open<ZRNTimelineScreenController>("TimelineScreen");
        Server.Edit(() => Server.Group<TimelineEndpoints>().Post(author, new() { Message = "Before." }));
        // Time passes between the two posts, so that their order can rest on it.
        Seconds(2);
        Tap("NewPostButton");
        Type("InputField", "After.");
        Tap("DecideButton");
        Tap("RefreshButton");
        Picture("timeline refreshed");
        // Each pair tells whether a row contains "After." and "Before.". The newer post must be in
        // row 1 and the older in row 2, and neither may appear in both.
        Assert.Equal([(true, false), (false, true)], new[] { 1, 2 }.Select(row => (Texts(Row("Posts", row)).Contains("After."), Texts(Row("Posts", row)).Contains("Before."))));

        var posts = RowCount("Posts");
        // Row 2 holds "Before.", so this opens the card of its author and not that of the player.
        Tap("Head", Row("Posts", 2));
        Tap("OptionButton");
        Tap("BlockPlayerToggle");
        Tap("OptionCloseButton");
        Tap("CancelButton");
        Until(() => TopScene != SceneKeyDef.ProfileMenu, "the timeline");
        Picture("timeline blocked");
        Assert.DoesNotContain("Before.", Texts(Find("Posts")));
        // The check is for fewer rows rather than exactly one fewer, since a block also removes
        // whatever else the same author has posted.
        Assert.True(RowCount("Posts") < posts);
    }

    [Fact]
    public void Friend_and_support_codes_are_registered()
    {
        Open<ZRNFriendSceneController>("ZRNFriend");
        var other = Server.Players.MadeUp.First();
        Tap("ToFriendInvitations");
        Type("CodeInputField", other.FriendCode);
        Tap("RegisterButton");
        Back();
        Back();
        Assert.Equal("1", Text("PlayerInfo/Followers/Value"));
        Tap("ToSupport");
        Tap("CodeInputButton");
        // A support code is an S followed by the player's id; the invariant format keeps the
        // culture of the machine out of it.
        Type("InputField", FormattableString.Invariant($"S{other.Id}"));
        Tap("InputDirectionButton");
        Tap("OkButton");
        Assert.Equal(other.Name, Text("Slot1/PlayerNameText"));
        Tap("Leave");
        Assert.False(SceneUtils.TryGetFriendMenuScene(out _));
    }

    [Fact]
    public void A_friend_code_is_reissued_once_and_a_support_is_issued_and_ended()
    {
        Open<ZRNFriendSceneController>("ZRNFriend");
        var first = Account.FriendCode;
        Tap("ToFriendInvitations");
        Tap("ReissueButton");
        Tap("OkButton");
        Assert.NotEqual(first, Account.FriendCode);
        Assert.Equal(Account.FriendCode, Text("MyFriendCode"));
        // The second request falls into the same period as the first and must end in the dialog
        // that refuses it.
        Tap("ReissueButton");
        Tap("OkButton");
        Assert.IsType<ZRNFriendInvitationsOutsideTheReissuePeriodDialog>(TopDialog);
        Picture("reissue refused");
        Press(Key.Escape, Key.Escape);

        // The level is set both in the client's model and in the server's account; with only one
        // of them raised, the two sides would disagree about whether a code may be issued.
        PlayerInfoModel.Get().Level = Account.Level = FriendSupportConstant.SUPPORT_CODE_ISSUE_LEVEL;
        Tap("ToSupport");
        Tap("CodeIssueButton");
        Assert.Equal(Text("CodeFact/Value"), Text("BodyText"));
        Picture("support code");
        Back();
        var others = Server.Players.MadeUp.Take(2).ToList();
        foreach (var other in others)
        {
            Tap("CodeInputButton");
            Type("InputField", FormattableString.Invariant($"S{other.Id}"));
            Tap("InputDirectionButton");
            Tap("OkButton");
        }

        Tap("Slot1/PlayerNameText");
        Picture("support ending");
        Tap("OkButton");
        // Ending the support in slot 1 moves the second player up from slot 2, which then shows
        // the invitation to support someone again.
        Assert.Equal(others[1].Name, Text("Slot1/PlayerNameText"));
        Assert.Contains(MasterManager.GetText("TXT_UI@Lets_Support"), Texts(Find("Slot2")));
    }

    [Fact]
    public void A_room_made_from_the_hub_locks_rooms_and_replays_until_it_breaks_up()
    {
        Open<ZRNFriendSceneController>("ZRNFriend");
        Tap("ToIDRoomCreate");
        Picture("hub room");
        Tap("CreateButton");
        Until(() => TeamManager.I.IsSelfInIDRoom, "the room");
        Settle();
        Back();
        Until(() => TopScene != "ZRNIDRoomCreate", "the hub");
        // Leaving the room screen need not end in the hub, so the hub is opened only if it is not
        // there already.
        if (!SceneUtils.TryGetFriendMenuScene(out _))
        {
            Open<ZRNFriendSceneController>("ZRNFriend");
        }

        Picture("hub in room");
        Assert.False(CanTap("ToReplayMenu"));
        // The message goes out on the newest home connection and carries the id of the client's
        // own team. Handling it takes some frames, so the button is waited for and not checked at
        // once.
        Server.Connections(SocketProtocol.Home)[^1].Push(new HSTeamBreak.HSWSTeamBreakPush { TeamId = TeamManager.I.TeamId });
        Until(() => Find<UIButton>("ToReplayMenu").Interactable, "the replays");
    }

    [Fact]
    public void The_timeline_refreshes_by_pull_and_wheel_and_survives_a_visit_to_a_past_ranking()
    {
        // Without a past ranking that the player took part in, the history on the card would have
        // no ranking to visit below.
        TakePartInPastRankings();
        Open<ZRNTimelineScreenController>("TimelineScreen");
        Drag("Posts", 0, -340, seconds: 0.5);
        Seconds(1);
        Wheel("Posts", 1);
        // The three requests are the opening, the pull and the turn of the wheel. A gesture that
        // loaded twice or not at all would change the count.
        Assert.Equal(3, Server.Received<PBAApiTweetList.PBAApiTweetListReq>().Count);
        Tap("NewPostButton");
        Type("InputField", "Hello");
        Tap("DecideButton");
        Assert.True(MissionModel.Get(7002).IsCleared);
        Tap("Head", Row("Posts", 1));
        Tap("Card/RankingButton");
        Tap("RankingButton", Row("PastEventScroller", 0));
        Until(() => IsShown("SelfCursor"), "the ranking");
        Press(Key.Escape, Key.Escape);
        Picture("timeline after ranking");
        Back();
        Tap("SubMenu/Timeline");
        Picture("timeline again");
        Assert.Contains("Hello", Texts());
    }

    [Fact]
    public void Who_gives_up_a_failed_request_stays_in_the_hub_and_can_try_again_later()
    {
        Open<ZRNHomeMenuController>(SceneKeyDef.HomeMenu);
        // The first request of each kind is cut and later ones pass, so in the loop the first
        // visit to a tile fails and the second succeeds. The text in each pair is what the second
        // visit must show.
        Server.FailFirstOfEach(Fault.Cut);
        Tap("SubMenu/Community");
        GiveUp();
        foreach (var (tile, text) in (ValueTuple<string, string>[])[
            ("ToFollowList", "TXT_UI@FF_FollowList_NotFound"), ("ToFollowerList", "TXT_UI@FF_FollowerList_NotFound"), ("ToPlayerSearch", "TXT_UI@PlayerSearch"),
            ("ToReplayMenu", "TXT_UI@Replay_Empty"), ("ToPlayLog", "TXT_UI@PlayLog_Lives"), ("ToSupport", "TXT_UI@Lets_Support")])
        {
            Tap(tile);
            GiveUp();
            // Giving up has two accepted outcomes: the player is still in the hub and the tile can
            // be tapped, or a screen has opened, which must then say that nothing was loaded and
            // be left with Back.
            if (!CanTap(tile))
            {
                Assert.Contains(MasterManager.GetText("TXT_UI@General_NotLoaded"), Texts());
                Back();
            }

            Tap(tile);
            Assert.Contains(MasterManager.GetText(text), Texts());
            Assert.False(CanTap(tile));
            Back();
        }

        // The replay list itself has been loaded in the loop, but the list for score rankings has
        // its own request, whose first try fails only now.
        Tap("ToReplayMenu");
        TapText("TXT_UI@ProfileHistory_ScoreRankings");
        GiveUp();
        Tap("ToReplayMenu");
        TapText("TXT_UI@ProfileHistory_ScoreRankings");
        Assert.Contains(MasterManager.GetText("TXT_UI@Replay_EmptyRankingHint"), Texts());
        Picture("replays without a ranking");

        void GiveUp() => TapText("TXT_ERR@Button_Cancel");
    }

    [Fact]
    public void A_timeline_that_did_not_come_says_so_until_it_does()
    {
        Open<ZRNHomeMenuController>(SceneKeyDef.HomeMenu);
        Server.Fail<PBAApiTweetList.PBAApiTweetListReq>(Fault.Cut);
        Tap("SubMenu/Timeline");
        TapText("TXT_ERR@Button_Cancel");
        Assert.Contains(MasterManager.GetText("TXT_UI@General_NotLoaded"), Texts());
        // The fault was used up by the opening, so this refresh gets its list and the notice has
        // to go.
        Tap("RefreshButton");
        Assert.DoesNotContain(MasterManager.GetText("TXT_UI@General_NotLoaded"), Texts());
    }

    [Fact]
    public void A_damaged_replay_is_refused_with_a_message()
    {
        // Both answers report success, so the server gives no hint of the damage; the client has
        // to notice it from the bytes of the replay alone.
        Server.Replace<PBAApiReplayListReq>(_ => new PBAApiReplayListResp { ReplayListResult = ReplayListResult.Success, ReplayInfoList = { new ReplayInfo { SongInfoId = 100200 } } });
        Server.Replace<PBAApiReplayDataGetReq>(_ => new PBAApiReplayDataGetResp { ReplayDataGetResult = ReplayDataGetResult.Success, ReplayData = ByteString.CopyFromUtf8("nonsense") });
        Open<ZRNFriendSceneController>("ZRNFriend");
        Tap("ToReplayMenu");
        Tap("PlayButton");
        Assert.Contains(MasterManager.GetText("TXT_UI@Replay_Error_Damaged"), Texts());
        // A replay that is refused must not leave the replay mode switched on.
        Assert.False(VolatileContext.Instance.IsReplayMode);
    }

    [Fact]
    public void An_account_is_linked_only_where_the_sign_in_exists_and_can_be_unlinked()
    {
        Open<ZRNFriendSceneController>("ZRNFriend");
        Assert.False(IsShown("ToSNSIntegration"));
        Back();
        // The service is exchanged while the hub is closed, and the hub is then entered anew,
        // because the tile for linking is missing from the one opened before.
        OutsideServices.Current = new FakeServices { RefusesSignIn = true };
        Tap("SubMenu/Community");
        Tap("ToSNSIntegration");
        Tap("LinkButton");
        Assert.Contains(MasterManager.GetText("TXT_UI@SNS_SignInFailed"), Texts());
        TapText("Close");
        // This exchange happens while the linking screen stays open, so the button has to ask for
        // the current service at each press instead of keeping the one it met first.
        OutsideServices.Current = new FakeServices();
        Tap("LinkButton");
        Assert.Equal(Account.LinkedAccountName, Text("LinkStatusText"));
        Tap("UnlinkButton");
        Assert.Equal("", Account.LinkedAccountName);
    }

    [Fact]
    public void The_first_rename_is_free_and_the_second_is_paid()
    {
        Open<ZRNProfileController>("ZRNProfile");
        // Free and bought money are added up, so the test does not depend on which of them pays.
        // Over both rounds the sum may fall by 100 only, the price of the second rename.
        var money = Account.MoneyFree + Account.MoneyStore;
        foreach (var name in new[] { "Ann", "Bea" })
        {
            Tap("EditButton");
            Type("NameInputField", name);
            Tap("EditDecideButton");
            Tap("OkButton");
            Until(() => Texts().Contains(MasterManager.GetText("TXT_UI@General_Desc_Update")), "the notice");
            Seconds(1);
            Back();
            Assert.Equal(name, Account.Name);
        }

        Assert.Equal(money - 100, Account.MoneyFree + Account.MoneyStore);
    }
}
