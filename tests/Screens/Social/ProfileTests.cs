/*
 * Drives the profile, play log, friend hub, timeline and guild screens on ScreenFixture, with no
 * server behind them. A test opens a scene with Open, taps and types on controls named by path,
 * and then reads either the texts on the screen or the file that ServerDataSave has written. The
 * taps depend on their order, since each acts on the panel that the ones before it have opened.
 */
using Vay;

namespace Tempolane.Tests.Screens;

public sealed class ProfileTests : ScreenFixture
{
    [Fact]
    public void The_date_of_the_next_name_change_is_written_as_everywhere()
    {
        // The date is built as local time, so the expected text holds in whichever time zone the
        // test runs. The 7 seconds do not appear in it.
        Open<ZRNProfileRenameConfirmationDialog>("ProfileRenameConfirmationDialog").Set("Mira", new DateTimeOffset(new DateTime(2026, 12, 28, 2, 22, 7, DateTimeKind.Local)));
        Assert.Equal("28 Dec 2026 02:22", Text("Next/Value"));
    }

    [Fact]
    public void Offline_edits_are_cut_at_whole_characters_saved_and_kept_through_a_later_cancel()
    {
        Open<ZRNProfileController>("ZRNProfile");
        Tap("EditButton");
        Type("NameInputField", "<b>Jo");
        // Nineteen digits and an emoji that takes two UTF-16 units make 21, one over the limit of
        // 20. Cutting at 20 would leave half of the emoji, so it goes as a whole and the count
        // says 19.
        Type("MessageInputField", "1234567890123456789😀");
        Assert.Equal("19/20", Text("MessageCount"));
        Picture("profile edit");
        Tap("SelectLabelButton");
        Tap("MainSlot");
        Tap("Choices/First");
        Picture("profile labels");
        Tap("MainSlot");
        Back();

        // The label moves to the slot that asks for it, and back.
        Tap("SubSlot");
        Tap("Choices/First");
        Tap("MainSlot");
        Tap("Choices/First");
        Tap("SubSlot");
        Tap("MainSlot");
        Tap("DecideButton");
        Tap("SelectFrameButton");
        Picture("profile frames");
        Tap("DecideButton");
        Tap("EditDecideButton");
        TapText("Close");
        // This second edit is left without deciding, so the file read below must still hold the
        // values of the first.
        Tap("EditButton");
        Back();
        var saved = ServerDataSave.Read<JsonUserProfile>("UserProfile").profileInfo;
        Assert.Equal((PlayerController.PlayerName, Text("Comment")), (saved.playerName, saved.selfMessage));
        Assert.Contains("<b>Jo", Text("Card/PlayerName"), StringComparison.Ordinal);
        Assert.DoesNotContain(saved.selfMessage, char.IsSurrogate);
        // Assert.Single also proves that a label moved between the slots is not kept in both.
        Assert.Equal(2, Assert.Single(saved.profileLabelSettingInfoList).settingNo);
        Tap("RankingButton");
        Assert.Equal("-", Text("Points/RankingText", Row("PastEventScroller", 0)));
        Tap("ScoreRankings");
        Picture("profile history");
        Assert.Equal(MasterManager.ScoreRankingMaster.Records.Count, RowCount("PastEventScroller"));
    }

    [Fact]
    public void The_statistics_begin_with_the_hero_that_has_received_most_likes()
    {
        // The likes of the heroes add up to 5 + 1200 + 999 = 2204, and the rest of the total, 2259
        // - 2204 = 55, is shown as coming from players.
        ServerDataSave.UpdateJson(new JsonPlayLog
        {
            favoPointTotal = 2259,
            heroFavoList = [new() { heroInfoId = 2, favoPointHero = 5 }, new() { heroInfoId = 6, favoPointHero = 1200 }, new() { heroInfoId = 3, favoPointHero = 999 }],
        }, "PlayLog");
        Open<ZRNPlayLogSceneController>("ZRNPlayLog");
        Assert.Equal(("2204", "55"), (Text("FromHeroes/Value"), Text("FromPlayers/Value")));
        // The heroes stand in falling order, not in that of the list: 1200 is capped to "999+",
        // 999 is still written out, and a hero without an entry has 0.
        Assert.Equal(["999+", "999", "5", "0"], Texts(Row("Heroes", 0)));

        // Without a server the profile has no weeks to speak of.
        Open<ZRNProfileController>("ZRNProfile");
        Assert.Equal((MasterManager.GetText("TXT_UI@PlayLog_HeroLikes"), "2204"), (Text("Favo/Caption"), Text("Favo/Value")));
    }

    [Fact]
    public void Without_a_server_every_tile_of_the_hub_and_the_timeline_can_be_left_again()
    {
        Open<ZRNFriendSceneController>("ZRNFriend");
        foreach (var tile in (string[])["FollowList", "FollowerList", "PlayerSearch", "BlockList", "FriendInvitations", "Support", "IDRoomCreate", "ReplayMenu", "PlayLog", "ItemList"])
        {
            Tap("To" + tile);
            BackUntil("ToFollowList");
        }

        Back();
        Tap("SubMenu/Timeline");
        BackUntil("SubMenu/Timeline");

        void BackUntil(string control)
        {
            // Two presses are the most that a screen may need to be left; if the control is still
            // out of reach, the assertion fails and lists the texts on the screen.
            for (var presses = 0; presses < 2 && !CanTap(control); presses++)
            {
                Back();
            }

            Assert.True(CanTap(control), string.Join(" | ", Texts()));
        }
    }

    [Fact]
    public void The_guild_screen_walks_its_panels_and_back()
    {
        Open<ZRNGuildMenuController>("ZRNGuild");
        Tap("SecedeGuildButton");
        Tap("OnActionButton");
        Picture("guild question");
        // The needed hold lies between 4 and 5.5 seconds: after the shorter one the question still
        // has to be cancelled, after the longer one the action button can be tapped at once.
        LongPress("ExecuteButton", seconds: 4);
        Tap("CancelButton");
        Tap("OnActionButton");
        LongPress("ExecuteButton", seconds: 5.5);
        Tap("OnActionButton");
        Tap("CancelButton");
        Tap("Top/BackButton");
        Assert.True(IsShown("MyGuildRoot"));
        Picture("guild");
        Tap("OnSelectButton");
        Tap("ApplicantListButton");
        Picture("guild members");
        Back();
        Assert.Equal(SceneKeyDef.HomeMenu, TopScene);
    }
}
