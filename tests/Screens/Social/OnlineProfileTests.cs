/*
 * Tests the profile card and the screens behind it: editing, renaming, the avatar, the birthday
 * and event rankings. A test prepares Account and the server's answers first, then acts on the
 * card and compares what the client shows with what the server holds. Server.Replace and
 * Server.Fail put in a refusal or a fault for one request type, while other requests are still
 * answered as usual. Rename ends at the confirmation, so its callers wait for the outcome
 * themselves.
 */
using HSPlayerNameChange;
using PBAApiEventRankingPastList;
using PBAApiPlayerSelfMessageReg;
using PBAApiProfileLabelSetting;
using PBCommonEvent;
using PBCommonObject;
using Tempolane.StandIn;
using Vay;

namespace Tempolane.Tests.Screens;

/// <summary>The own card and the screens that it opens, against the stand-in server.</summary>
public sealed class OnlineProfileTests : OnlineScreenFixture
{
    private const int SecondFrame = 15002;

    [Fact]
    public void A_refused_message_or_label_stops_the_commit_and_the_next_try_saves_the_rest()
    {
        // Granted before the restart, so that the client has the frame to choose from after its
        // start.
        Account.Grant(ComIdType.Item, SecondFrame, 1);
        Restart();
        Open<ZRNProfileController>("ZRNProfile");
        // The final 1 limits the refusal to one request; the next message reaches the server.
        Server.Replace<PBAApiPlayerSelfMessageRegReq>(_ => new PBAApiPlayerSelfMessageRegResp { PlayerSelfMessageRegResult = PlayerSelfMessageRegResult.ErrNgWord, NgWordSelfMessage = "Oh ****" }, 1);
        Tap("EditButton");
        Type("MessageInputField", "Oh drat");
        Tap("SelectLabelButton");
        Tap("MainSlot");
        Tap("Choices/First");
        Tap("DecideButton");
        Tap("SelectFrameButton");
        Tap(Row("Grid", 0).GetAllInChildren<ZRNProfileFrameSelectItem>().Single(item => item.FrameId == SecondFrame).Object);
        Tap("DecideButton");
        Tap("EditDecideButton");
        Assert.Contains("This Message Cannot Be Used", Texts());
        Back();
        // The commit sends the message before the labels, so a refused message must leave the
        // labels unsent.
        Assert.Empty(Account.ShownLabels);

        // The message is saved by now, so the server's next refusal must not say that nothing has changed.
        Server.Replace<PBAApiProfileLabelSettingReq>(_ => new PBAApiProfileLabelSettingResp { ProfileLabelSettingResult = ProfileLabelSettingResult.ErrCntOver }, 1);
        Tap("EditDecideButton");
        Until(() => Texts().Exists(text => text.StartsWith(MasterManager.GetText("TXT_ERR@LabelsRefused_Text"), StringComparison.Ordinal)), "the refusal of the labels");
        Seconds(0.5);
        Picture("labels refused");
        Back();
        // The refusal's own text took the place of the typed one, so the second try saved Oh ****
        // and not Oh drat.
        Assert.Equal("Oh ****", Account.SelfMessage);

        // Nothing is replaced any more, so this try saves the label and the frame that the
        // refusals held back.
        Tap("EditDecideButton");
        Until(() => TopDialog != null, "the notice");
        Seconds(0.5);
        Back();
        Assert.Equal(("Oh ****", "Oh ****", 1, SecondFrame), (Text("Comment"), Account.SelfMessage, Account.ShownLabels.Count, Account.Favo.FrameItemInfoId));
    }

    [Fact]
    public void A_new_name_counts_although_the_room_does_not_hear_of_it()
    {
        // The room's request stays unanswered, and the rename must still end in its notice.
        Server.Fail<HSWSPlayerNameChangeReq>(Fault.Silence);
        Open<ZRNProfileController>("ZRNProfile");
        Rename("Ann");
        Until(() => Texts().Contains(MasterManager.GetText("TXT_UI@General_Desc_Update")), "the notice");
        Seconds(0.5);
        Back();
        Assert.Equal("Ann", Text("Card/PlayerName"));
    }

    [Fact]
    public void A_rename_without_coins_leads_through_the_store_and_back_to_the_offer()
    {
        Open<ZRNProfileController>("ZRNProfile");
        Rename("Ann");
        Until(() => Texts().Contains(MasterManager.GetText("TXT_UI@General_Desc_Update")), "the notice");
        Seconds(0.5);
        Back();
        // Only the server's balance is emptied here, so the client still sends the request and is
        // refused. Once its own model also shows 0, the next try leads to the store instead.
        Account.MoneyStore = 0;
        Rename("Bea");
        Until(() => Texts().Exists(text => text.StartsWith(MasterManager.GetText("TXT_ERR@Refused_Text"), StringComparison.Ordinal)), "the server's refusal");
        Seconds(0.5);
        Back();
        PlayerInfoModel.Get().MoneyStore = 0;
        Tap("EditDecideButton");
        Tap("OkButton");
        TapText("TXT_UI@LackOfBM_Button01");
        Assert.Equal(SceneKeyDef.Store, TopScene);
        Picture("rename store");
        Back();
        // Leaving the store must bring the rename offer back; cancelling it keeps the name Ann on
        // both sides.
        Until(() => TopDialog is ZRNProfileRenameDialog, "the offer");
        Seconds(0.5);
        Picture("rename offer");
        Back();
        Tap("EditCancelButton");
        Assert.Equal(("Ann", "Ann"), (Text("Card/PlayerName"), Account.Name));
    }

    [Fact]
    public void Somebody_else_s_past_places_leave_the_player_s_own_alone()
    {
        var current = EventModel.GetCurrent();
        EventEndpoints.EntryOf(Account, current.Id).Points = 50;
        Assert.True(Finish(current.RefreshProgressForHomeScene()));
        // Kept to show that the other player's answer, which names the same event with rank 1 and
        // 2,827 points, does not overwrite the player's own progress.
        var (rank, unreceived) = (current.MyRanking.Rank, current.GettablePointRewards.Count);
        Server.Replace<PBAApiEventRankingPastListReq>(_ => new PBAApiEventRankingPastListResp
        {
            EventRankingPastListResult = EventRankingPastListResult.Success,
            EventRankingPastDataList = { new EventRankingPastData { EventId = current.Id, EventRank = 1, EventPoint = 2827, EventRankingStatus = EventRankingStatus.Finish } },
        });
        Open<ZRNProfileController>($"ZRNProfile?player={Server.Players.MadeUp.First().Id}");
        Tap("Card/RankingButton");
        Until(() => Texts(Row("PastEventScroller", 0)).Contains("2,827"), "the places");
        Picture("profile places of others");
        Assert.Equal((rank, 50, unreceived), (current.MyRanking.Rank, current.MyRanking.PointTotal, current.GettablePointRewards.Count));
    }

    [Fact]
    public void The_card_opens_the_avatar_editor_the_birthday_and_both_rankings()
    {
        // Gives the history its past events, whose first rows are opened below.
        TakePartInPastRankings();
        Open<ZRNProfileController>("ZRNProfile");
        // A copy, because the comparison after the edit needs the look as it was, even if the
        // avatar object is changed in place.
        var look = Account.Avatar.Clone();
        Tap("AvatarEditButton");
        Tap("Skin/Color3");
        Picture("profile avatar editor");
        Tap("Done");
        Until(() => CanTap("BirthdayEditButton"), "the card");
        Assert.NotEqual(look, Account.Avatar);
        Tap("BirthdayEditButton");
        Picture("profile birthday");
        Tap("BirthdayDecideButton");
        Tap("BirthdayConfirmationDecideButton");
        Until(() => IsShown("BirthdayInfo"), "the birthday");
        Picture("profile own");

        Tap("Card/RankingButton");
        Picture("profile history online");
        Tap("RankingButton", Row("PastEventScroller", 0));
        Until(() => IsShown("SelfCursor"), "the event's ranking");
        Picture("profile past ranking");
        Back();
        Tap("ScoreRankings");
        Tap("RankingButton", Row("PastEventScroller", 0));
        Seconds(1.5);
        Assert.Equal("12.3", Text("Top/Value"));
        Picture("profile score ranking");
        Back();
        Back();
        Assert.Equal(SceneKeyDef.HomeMenu, TopScene);
    }

    private void Rename(string name)
    {
        Tap("EditButton");
        Type("NameInputField", name);
        Tap("EditDecideButton");
        Tap("OkButton");
    }
}
