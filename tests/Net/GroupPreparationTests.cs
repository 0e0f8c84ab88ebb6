/*
 * Plays the preparation of a shared live through the screen, while SocketPlayers act as the other
 * people in the room. A player comes in as a member through JoinGroup, where somebody else owns
 * the group, or as the host through ToLetsPlayButton. A member reports ready with
 * ToLiveOrPrimeButton, the owner's HSWSTfLiveGroupOfferEndReq ends the gathering, and a Decide
 * button that can be tapped means that the live has come. Between these steps the tests cut
 * connections, silence or replace answers, or let the owner go by disposing it. Team tells what
 * the game believes, GroupOf what the server has on record.
 */
using HSTfLiveGroupCreate;
using HSTfLiveGroupEntry;
using HSTfLiveGroupLeave;
using HSTfLiveGroupOfferEnd;
using HSTfLiveGroupPrepEnd;
using HSTnSongSelect;
using PBAApiHomePrep;
using PBAApiSongConfigGet;
using Tempolane.Engine;
using Tempolane.StandIn;
using Vay;
using Vay.Utils;

namespace Tempolane.Tests.Net;

/// <summary>The live preparation of a song that a group or a room has chosen.</summary>
public sealed class GroupPreparationTests : OnlineRoomFixture
{
    /// <summary>
    /// The song of the groups that others open. Where this player is the host, ChooseSong does the
    /// choosing, so such a test reads the song from the request it sent.
    /// </summary>
    private const int Song = 100200;

    [Fact]
    public void A_member_is_asked_before_leaving_the_group()
    {
        using var owner = JoinGroup();
        // Back only asks. The group must survive a No, and the same question has to come again
        // before a Yes leaves.
        Back();
        Picture("group leave question");
        TapText("TXT_UI@General_NoButton");
        Assert.True(Team.IsSelfInLetsPlayGroup && CanTap("ToLiveOrPrimeButton"));
        Back();
        TapText("TXT_UI@General_YesButton");
        WaitFor(() => !Team.IsSelfInLetsPlayGroup && CanTap("ToSongSelect"), "the home");
        // The line that names the owner must go together with the group, not just the lock on the
        // home's buttons.
        Assert.DoesNotContain($"You are in the group of {owner.Account.Name}.", Texts());
    }

    [Fact]
    public void Who_went_on_without_a_lost_server_finds_the_others_again_by_inviting_them()
    {
        OpenHome();
        WaitFor(() => Team.TeamType == TeamType.Free, "the square");
        // The way back to a lost home begins with this request, so the failure has to be in place
        // before the connection is cut. It leads to the question whose Cancel goes on without a
        // server.
        Server.Fail<PBAApiHomePrepReq>(Fault.Cut);
        OwnConnection.Cut();
        WaitForText("TXT_ERR@Button_Cancel");
        TapText("TXT_ERR@Button_Cancel");
        ChooseSong();
        // Invalid means that the player is in no room at all, not even on the square.
        // ToLetsPlayButton therefore has to find the way back to one before a group can be opened
        // there.
        Assert.Equal(TeamType.Invalid, Team.TeamType);
        TapWhenReady("ToLetsPlayButton");
        WaitFor(() => Team.IsSelfInLetsPlayGroup && CanTap("LetsPlayFooter/LeaveButton"), "the group");
    }

    [Fact]
    public void Who_invites_others_while_being_led_back_to_them_waits_for_that()
    {
        OpenHome();
        WaitFor(() => Team.TeamType == TeamType.Free, "the square");
        ChooseSong();
        WaitFor(() => CanTap("ToLetsPlayButton"), "the preparation");
        // Silence keeps the return unfinished at its last step, entering the room, which gives the
        // test time to press a button meanwhile.
        Server.Fail<HSTeamEntry.HSWSTeamEntryReq>(Fault.Silence);
        OwnConnection.Cut();
        // OpenHome has sent the first entry, so the second one belongs to the way back.
        WaitFor(() => Server.Received<HSTeamEntry.HSWSTeamEntryReq>().Count == 2, "the way back");
        Assert.Equal(TeamType.Invalid, Team.TeamType);
        Tap("ToLetsPlayButton");
        WaitFor(() => Team.IsSelfInLetsPlayGroup && CanTap("LetsPlayFooter/LeaveButton"), "the group");
    }

    [Fact]
    public void Whoever_is_still_pressing_Enter_keeps_the_group_that_gathers()
    {
        OpenHome();
        ChooseSong();
        TapWhenReady("ToLetsPlayButton");
        WaitFor(() => Team.IsSelfInLetsPlayGroup && CanTap("LetsPlayFooter/LeaveButton"), "the group");
        // None of these keys may leave the group, although the leave button is already on the
        // screen. It takes a deliberate step to the left and Enter to do that, as the second half
        // shows.
        Press(Key.Return, Key.Return, Key.Right, Key.Return);
        Seconds(0.5);
        Assert.True(Team.IsSelfInLetsPlayGroup);

        Press(Key.Left, Key.Return);
        WaitFor(() => !Team.IsSelfInLetsPlayGroup && CanTap("ToSongSelect"), "the free home");
        Seconds(0.5);
        // The button that had the focus has gone with the group, so the focus must have moved to a
        // control of the free home.
        Assert.Equal("ToSongSelect", KeyboardFocus.Refresh()?.Name);
    }

    [Fact]
    public void A_member_who_is_ready_reads_what_the_locked_home_waits_for()
    {
        using var owner = JoinGroup();
        Tap("ToLiveOrPrimeButton");
        WaitForText("TXT_UI@LetsPlay_MemberReady");
        Assert.False(CanTap("ToSongSelect"));
        // The home is still locked at this point. What frees the ready member is the host's end of
        // the offer, and it leads into the live.
        owner.Send(new HSWSTfLiveGroupOfferEndReq { LiveGroupIndex = Team.LetsPlayGroupIndex });
        WaitFor(() => CanTap("Decide"), "the live");
    }

    [Fact]
    public void A_member_who_is_ready_may_leave_a_host_who_does_not_begin()
    {
        using var owner = JoinGroup();
        Tap("ToLiveOrPrimeButton");
        WaitFor(() => CanTap("LetsPlayFooter/LeaveButton"), "the way out");
        Picture("group ready");
        // The owner and this player are two, so the second seat is lit. The home behind the footer
        // stays locked.
        Assert.Equal(("Ready! Waiting for the host", "Leave", true, false), (Text("LetsPlayFooter/Caption"), Text("LetsPlayFooter/LeaveButton"), IsShown("LetsPlayFooter/Seat2/On"), CanTap("ToSongSelect")));
        Tap("LetsPlayFooter/LeaveButton");
        WaitFor(() => !Team.IsSelfInLetsPlayGroup && CanTap("ToSongSelect") && !IsShown("LetsPlayFooter"), "the free home");
    }

    /// <summary>
    /// Leaving takes effect in the game first and at the server afterwards. Neither a refusal nor
    /// silence may hold the member back or show an error.
    /// </summary>
    [Theory]
    [InlineData(TfLiveGroupLeaveResult.ErrOfferEnd)]
    [InlineData(null)]
    public void A_member_who_leaves_is_out_at_once_whatever_the_server_answers(TfLiveGroupLeaveResult? refusal)
    {
        using var owner = JoinGroup();
        Tap("ToLiveOrPrimeButton");
        WaitFor(() => CanTap("LetsPlayFooter/LeaveButton"), "the way out");
        if (refusal is { } result)
        {
            Server.Replace<HSWSTfLiveGroupLeaveReq>(_ => new HSWSTfLiveGroupLeaveResp { TfLiveGroupLeaveResult = result });
        }
        else
        {
            Server.Fail<HSWSTfLiveGroupLeaveReq>(Fault.Silence);
        }

        Tap("LetsPlayFooter/LeaveButton");
        // There is no wait before this line on purpose: the group is left within the press itself,
        // before any answer could matter.
        Assert.Equal((false, true), (Team.IsSelfInLetsPlayGroup, CanTap("ToSongSelect")));

        // The server follows, and nobody says a word about it.
        WaitFor(() => Team.TeamType == TeamType.Free && !GroupOf(owner).PlayerIdList.Contains(Account.Id), "the server");
        // Gives a late error time to appear. The text looked for is the one that other unanswered
        // requests show as a toast.
        Seconds(1);
        Assert.Equal((null, true, false), (TopDialog, CanTap("ToSongSelect"), Texts().Contains(MasterManager.GetText("TXT_GEN@CommonResponseCode_ErrInvalid"))));
    }

    /// <summary>
    /// A new level is due, but the home may not show it while the member waits for the host. Each
    /// way in which the group can end has to release it.
    /// </summary>
    [Theory]
    [InlineData("the player leaves")]
    [InlineData("the host goes")]
    [InlineData("the home server is lost")]
    public void A_member_who_is_ready_sees_the_homes_pop_ups_when_the_group_is_over(string end)
    {
        using var owner = JoinGroup();
        PlayerInfoModel.Get().AddLevel = 1;
        Tap("ToLiveOrPrimeButton");
        WaitFor(() => CanTap("LetsPlayFooter/LeaveButton"), "the way out");
        // Long enough for the pop-up to appear if it were not held back.
        Seconds(2);
        Assert.Equal(SceneKeyDef.HomeMenu, TopScene);
        switch (end)
        {
            case "the player leaves":
                Tap("LetsPlayFooter/LeaveButton");
                break;
            case "the host goes":
                owner.Dispose();
                break;
            default:
                Server.Connections(SocketProtocol.Home).Single(connection => connection.Player == Account).Cut();
                break;
        }

        WaitFor(() => TopScene == SceneKeyDef.PlayerLevelUp, "the new level");
        Seconds(2);
        Picture("group over " + end);
        Back();
        WaitFor(() => TopScene == SceneKeyDef.HomeMenu && CanTap("ToSongSelect"), "the free home");
    }

    /// <summary>
    /// The pop-up waits for two things here: the end of the group and the closing of the dialog.
    /// Two seconds after the group has ended the home is still on top, and Back then lets the new
    /// level through.
    /// </summary>
    [Fact]
    public void An_open_dialog_is_closed_before_the_pop_ups_that_waited_for_a_groups_end()
    {
        // Not a using declaration, because disposing the owner is the event that the test is
        // about.
        var owner = JoinGroup();
        PlayerInfoModel.Get().AddLevel = 1;
        Tap("ToLiveOrPrimeButton");
        WaitFor(() => CanTap("LetsPlayFooter/LeaveButton"), "the way out");
        // Opened without awaiting, as the task would not end before somebody closes the dialog.
        MainScene!.NotifyAsync("TXT_UI@General_Title_Information", "TXT_UI@SongSelect_CannotStart").Forget();
        WaitFor(() => TopDialog != null, "the dialog");
        owner.Dispose();
        WaitFor(() => !Team.IsSelfInLetsPlayGroup, "the group's end");
        Seconds(2);
        Assert.Equal(SceneKeyDef.HomeMenu, TopScene);
        Back();
        WaitFor(() => TopScene == SceneKeyDef.PlayerLevelUp, "the new level");
    }

    [Fact]
    public void A_host_sees_the_homes_pop_ups_after_giving_up()
    {
        OpenHome();
        ChooseSong();
        // Set after the song has been chosen, since a free home might show the new level straight
        // away and get in the way.
        PlayerInfoModel.Get().AddLevel = 1;
        TapWhenReady("ToLetsPlayButton");
        WaitFor(() => CanTap("LetsPlayFooter/LeaveButton"), "the group");
        Seconds(2);
        Assert.Equal(SceneKeyDef.HomeMenu, TopScene);
        Tap("LetsPlayFooter/LeaveButton");
        WaitFor(() => TopScene == SceneKeyDef.PlayerLevelUp, "the new level");
    }

    /// <summary>
    /// Two ends overlap: the player has asked to leave and gets no answer, and meanwhile the host
    /// goes. The group's end brings up the new level, and the late end of the request must not
    /// close that scene as though it were the preparation.
    /// </summary>
    [Fact]
    public void A_leave_that_is_answered_after_the_groups_end_closes_nothing_else()
    {
        var owner = JoinGroup();
        PlayerInfoModel.Get().AddLevel = 1;
        Server.Fail<HSWSTfLiveGroupLeaveReq>(Fault.Silence);
        Back();
        TapText("TXT_UI@General_YesButton");
        WaitFor(() => Server.Received<HSWSTfLiveGroupLeaveReq>().Count > 0, "the wish to leave");
        owner.Dispose();
        WaitFor(() => TopScene == SceneKeyDef.PlayerLevelUp, "the new level");
        // Gives the silent request time to be given up while the new level is on the screen.
        Seconds(15);
        Assert.Equal(SceneKeyDef.PlayerLevelUp, TopScene);
    }

    [Fact]
    public void A_member_is_not_bound_by_practice_or_the_stage_of_the_live_before()
    {
        OpenHome();
        (Context.IsPracticeChosen, Context.Is2DMode, ConfigDataModel.Get().LiveMode) = (true, true, 3);
        // Practice, the flat stage and two boost points are left over from an earlier live. The
        // group has to drop the first two and keep the third. All are set after the home has
        // opened, which is why JoinGroup is told that it is open.
        PlayerInfoModel.Get().PrevConsumedBoostPointForLive = 2;
        using var owner = JoinGroup(isHomeOpen: true);
        Picture("group after practice");
        // The button reads as it does for a member, not as for practice, and the slider takes over
        // the two points.
        Assert.Equal(("Ready", 2f), (Text("ToLiveOrPrimeButton/Label"), Find<Slider>("BoostSlider").Value));
        owner.Send(new HSWSTfLiveGroupOfferEndReq { LiveGroupIndex = Team.LetsPlayGroupIndex });
        WaitFor(() => CanTap("Decide"), "the live");
        Assert.Equal((false, false, 2, 2), (Context.isSoloMode, Context.Is2DMode, Context.ConsumeBoostNum, PlayerInfoModel.Get().PrevConsumedBoostPointForLive));
    }

    /// <summary>
    /// The player chose five points earlier and has three left. The slider and the live use three,
    /// while the remembered choice stays at five for a time when there are enough again.
    /// </summary>
    [Fact]
    public void A_member_spends_the_boost_points_that_are_left_and_keeps_the_choice()
    {
        OpenHome();
        (PlayerInfoModel.Get().PrevConsumedBoostPointForLive, PlayerInfoModel.Get().BoosterPoint) = (5, 3);
        PlayerController.Player.PlayerInfoUseCase.BoostPointRecoveryDt = ServerDateTime.AppNow;
        using var owner = JoinGroup(isHomeOpen: true);
        Assert.Equal(3, Find<Slider>("BoostSlider").Value);
        Tap("ToLiveOrPrimeButton");
        owner.Send(new HSWSTfLiveGroupOfferEndReq { LiveGroupIndex = Team.LetsPlayGroupIndex });
        WaitFor(() => CanTap("Decide"), "the live");
        Assert.Equal((3, 5), (Context.ConsumeBoostNum, PlayerInfoModel.Get().PrevConsumedBoostPointForLive));
    }

    /// <summary>Joining a live saves what is worn and played in it.</summary>
    /// <param name="option">An automatic deck that the player chooses, though it has the same cards.</param>
    [Theory]
    [InlineData(false, null, false)]
    [InlineData(true, null, false)]
    [InlineData(false, "ByPower", false)]
    [InlineData(false, null, true)]
    public void A_deck_that_did_not_come_in_time_is_asked_for_again_and_never_replaced_unseen(bool isChanged, string? option, bool isNeverTold)
    {
        OpenHome();
        var hero = SongModel.Get(Song).CostumeInfoIds.Keys.First();
        // The suggested cards in reverse order. The cards are the same, so the order alone tells
        // later whether the saved deck or the suggested one was kept.
        int[] saved = [.. CardUtils.GetDeckMostPowerCardIds(Song).Reverse()];
        // The server knows this deck and costume, but the game has not heard of them yet.
        // Positions count from 1, so the card at index 0 gets position 1.
        Server.Edit(() => Account.SongConfigs[Song] = new()
        {
            SongInfoId = Song,
            DeckPositionInfoList = { saved.Select((card, place) => new PBCommonDeck.DeckPositionInfo { DeckPosition = place + 1, CardInfoId = card }) },
            LiveCostumeInfoList = { new PBCommonHero.LiveCostumeInfo { HeroInfoId = hero, CostumeInfoId = 2 } },
        });
        // The costume has to be among the player's own in the game too, and not just in the record
        // at the server.
        CostumeModel.Get(hero, 2).Inventory.Own();
        // The configuration is asked for when the preparation opens and again when the live is
        // joined. One failure spoils the first request; two spoil both, so the game never learns
        // what was saved.
        Server.Fail<PBAApiSongConfigGetReq>(Fault.Cut, isNeverTold ? 2 : 1);
        using var owner = new SocketPlayer(Server);
        owner.Send(new HSWSTfLiveGroupCreateReq { SongInfoId = Song, VocalIndex = SongSoundMaster.DefaultVocalIndex });
        TapWhenReady("JoinButton");
        GiveUp();
        WaitFor(() => CanTap("ToLiveOrPrimeButton"), "the preparation");
        // After giving up, the player has to be able to see that this deck is a suggestion and not
        // the one that was saved.
        Assert.Equal(MasterManager.GetText("TXT_UI@LivePrepare_Suggested"), Text("LastTime/Label"));
        if (isChanged)
        {
            // Moving a card makes the deck the player's own choice, which may then replace the
            // saved one.
            Drag("Slot1", "Slot3");
        }

        if (option != null)
        {
            TapWhenReady(option);
            Settle();
        }

        // Taken before the press, because joining the live may load another deck into the model.
        var shown = DeckDataModel.Get().GetDeckAsCopy();
        Tap("ToLiveOrPrimeButton");
        owner.Send(new HSWSTfLiveGroupOfferEndReq { LiveGroupIndex = Team.LetsPlayGroupIndex });
        // Without the saved configuration the game does not go into the live at all. The player
        // gives up a second time and ends on the square.
        if (isNeverTold)
        {
            GiveUp();
            WaitFor(() => Team.TeamType == TeamType.Free && CanTap("ToSongSelect") && CanTap("ToGacha"), "the square");
        }
        else
        {
            WaitFor(() => CanTap("Decide"), "the live");
        }

        var kept = Account.SongConfigs[Song];
        // What is shown replaces the saved deck only if the player moved a card or chose an
        // option. In the other cases, also when the game was never told, the reversed order must
        // still be there.
        Assert.Equal(isChanged || option != null ? shown : saved, kept.DeckPositionInfoList.Select(card => card.CardInfoId));
        // The costume must survive in all four cases, even when the deck beside it is replaced by
        // the player's.
        Assert.Contains(new PBCommonHero.LiveCostumeInfo { HeroInfoId = hero, CostumeInfoId = 2 }, kept.LiveCostumeInfoList);

        // Cancels the question that follows a failed request, and so goes on without its answer.
        void GiveUp()
        {
            WaitForText("TXT_ERR@Button_Cancel");
            TapText("TXT_ERR@Button_Cancel");
        }
    }

    [Fact]
    public void A_member_who_stays_keeps_the_deck_that_is_shown()
    {
        using var owner = JoinGroup();
        var before = DeckDataModel.Get().GetDeckAsCopy();
        Drag("Slot1", "Slot3");
        Back();
        TapText("TXT_UI@General_NoButton");
        // Slots 1 and 3 have changed places, so cards 0, 1, 2, 3, 4 now stand as 2, 1, 0, 3, 4.
        // Asking about leaving and staying after all must not undo that.
        Assert.Equal([before[2], before[1], before[0], before[3], before[4]], DeckDataModel.Get().GetDeck());
    }

    [Fact]
    public void A_member_reads_that_nothing_came_of_a_press_and_can_press_again()
    {
        using var owner = JoinGroup();
        // With this setting the mode is asked for after each press, so both presses have to answer
        // the question.
        ConfigDataModel.Get().LiveMode = SongAvailability.AskEveryTime;
        // One silence is enough: the first press ends in a toast, and the second must go through
        // to the server, not be blocked by the first.
        Server.Fail<HSWSTfLiveGroupPrepEndReq>(Fault.Silence, 1);
        Tap("ToLiveOrPrimeButton");
        TapText("TXT_UI@SongSelect_mode01");
        WaitForToast(MasterManager.GetText("TXT_GEN@CommonResponseCode_ErrInvalid"));
        Picture("group unanswered");
        WaitFor(() => CanTap("ToLiveOrPrimeButton"), "the preparation");
        Tap("ToLiveOrPrimeButton");
        TapText("TXT_UI@SongSelect_mode01");
        WaitForText("TXT_UI@LetsPlay_MemberReady");
    }

    [Fact]
    public void Songs_can_be_chosen_as_soon_as_a_group_has_ended_that_left_a_press_unanswered()
    {
        var owner = JoinGroup();
        // Nine silences cover repeated attempts as well, so the press stays open while the group
        // ends.
        Server.Fail<HSWSTfLiveGroupPrepEndReq>(Fault.Silence, 9);
        Tap("ToLiveOrPrimeButton");
        WaitFor(() => Server.Received<HSWSTfLiveGroupPrepEndReq>().Count > 0, "the press");
        owner.Dispose();
        WaitFor(() => !Team.IsSelfInLetsPlayGroup && CanTap("ToSongSelect"), "the free home");
        Tap("ToSongSelect");
        // The short limit is the point of the test: the song list may not wait until the
        // unanswered press has been given up.
        WaitFor(() => CanTap("SelectButton"), "the songs", seconds: 2);
    }

    [Fact]
    public void A_live_that_begins_without_the_servers_word_about_the_old_room_leaves_the_next_home_free()
    {
        using var owner = JoinGroup();
        // Entering the live also leaves the old room. The server says nothing to that, and the
        // live has to begin all the same.
        Server.Fail<HSTeamLeave.HSWSTeamLeaveReq>(Fault.Silence, 9);
        Tap("ToLiveOrPrimeButton");
        owner.Send(new HSWSTfLiveGroupOfferEndReq { LiveGroupIndex = Team.LetsPlayGroupIndex });
        WaitFor(() => CanTap("Decide"), "the live");
        // The game counts itself out of room and group although no answer has confirmed it.
        Assert.Equal((TeamType.Invalid, false), (Team.TeamType, Team.IsSelfInLetsPlayGroup));
        // Goes home directly from here, without playing the live. Leftovers of the old room would
        // keep the buttons locked.
        GameInstance.Instance!.GotoHomeMenuScene(NeedCheckDownload: false, isTutorialEnd: false);
        WaitFor(() => CanTap("ToSongSelect") && CanTap("ToGacha"), "the free home");
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_groups_live_that_has_begun_to_start_does_without_the_home_server(bool isCountingDown)
    {
        using var owner = JoinGroup();
        Tap("ToLiveOrPrimeButton");
        owner.Send(new HSWSTfLiveGroupOfferEndReq { LiveGroupIndex = Team.LetsPlayGroupIndex });
        // Two moments at which the connection may be lost: when the game already holds a
        // LiveGroupId, or as soon as the request that prepares the matching has reached the
        // server.
        WaitFor(() => isCountingDown ? Context.LiveGroupId != 0 : Server.Received<PBAApiMatchingPrep.PBAApiMatchingPrepReq>().Count > 0, "the way to the live");
        Server.Connections(SocketProtocol.Home).Single(connection => connection.Player == Account).Cut();
        Seconds(1.5);
        // No question about the lost server, no free home, and the notice of the start still in
        // place: the loss must not interrupt the way to the live.
        Assert.Equal((null, false, true), (TopDialog, CanTap("ToGacha"), Texts().Contains("Off to the stage!")));
        WaitFor(() => CanTap("Decide"), "the live");
    }

    /// <summary>
    /// The owner and five others want to be in, which makes six. The group lists the first five in
    /// the order in which they came, and the sixth is missing.
    /// </summary>
    [Fact]
    public void A_group_has_as_many_places_as_a_live()
    {
        OpenHome();
        var players = Enumerable.Range(0, 6).Select(index => new SocketPlayer(Server, index)).ToList();
        players[0].Send(new HSWSTfLiveGroupCreateReq { SongInfoId = Song, VocalIndex = SongSoundMaster.DefaultVocalIndex });
        players[1..].ForEach(player => player.Send(new HSWSTfLiveGroupEntryReq { LiveGroupIndex = 1 }));
        Assert.Equal(players[..5].Select(player => player.Account.Id), GroupOf(players[0]).PlayerIdList);
        players.ForEach(player => player.Dispose());
    }

    [Fact]
    public void The_end_of_the_offer_closes_the_leave_question_and_the_deadline_takes_the_member_into_the_live()
    {
        using var owner = JoinGroup();
        Tap("BoostSlider");
        // Opens the question about leaving and leaves it unanswered. The end of the offer has to
        // take it away, since a late Yes would no longer fit.
        Back();
        owner.Send(new HSWSTfLiveGroupOfferEndReq { LiveGroupIndex = Team.LetsPlayGroupIndex });
        WaitFor(() => TopDialog == null && IsShown("CountdownRoot"), "the count-down");
        Picture("group count-down");
        // The member has not pressed ready, so it is the end of the count-down that leads into the
        // live.
        WaitFor(() => CanTap("Decide"), "the live");
        Assert.Equal((Song, 5), (Context.SelectedSongInfoId, Context.ConsumeBoostNum));
    }

    /// <summary>
    /// A failed suggestion leaves a question with a retry on the screen. The live must begin over
    /// it, and the single request at the end shows that nothing was retried on the player's behalf.
    /// </summary>
    [Fact]
    public void A_question_about_a_suggested_deck_keeps_nobody_from_the_live()
    {
        using var owner = JoinGroup();
        Server.Fail<PBAApiDeckRecommend.PBAApiDeckRecommendReq>(Fault.Cut);
        TapText("TXT_UI@LivePrepare_ByPower");
        WaitForText("TXT_ERR@Button_Retry");
        owner.Send(new HSWSTfLiveGroupOfferEndReq { LiveGroupIndex = Team.LetsPlayGroupIndex });
        WaitFor(() => CanTap("Decide"), "the live");
        Assert.Single(Server.Received<PBAApiDeckRecommend.PBAApiDeckRecommendReq>());
    }

    [Fact]
    public void A_room_cannot_be_left_during_the_preparation_and_starts_when_its_time_is_up()
    {
        OpenHome();
        using var member = new SocketPlayer(Server);
        ConfirmSongsWith(member, Song, steps: 2);
        WaitFor(() => CanTap("ToLiveOrPrimeButton"), "the preparation");
        Back();
        Picture("room count-down");
        // Unlike in a group, Back neither asks nor leaves here, and no button for it is offered.
        Assert.True(IsShown("CountdownRoot") && CanTap("ToLiveOrPrimeButton") && !CanTap("BackButton"));

        // Nobody answers after the time is up.
        LongPress("ToLiveOrPrimeButton", 1.1);
        // The long press has opened a dialog, which is needed to see whether the end of the time
        // closes it.
        Assert.NotNull(TopDialog);
        // The blank before the zero keeps numbers such as 10 or 20 from matching.
        WaitFor(() => Find<RichText>("CountdownRoot").Text.Contains(" 0", StringComparison.Ordinal), "the end of the count-down");
        Seconds(1.1);
        Assert.Null(TopDialog);
        WaitFor(() => CanTap("Decide"), "the live");
        Assert.Equal(Song, Context.SelectedSongInfoId);
    }

    [Fact]
    public void The_host_sees_who_waits_and_a_lost_connection_ends_the_group()
    {
        OpenHome();
        var members = Enumerable.Range(0, 2).Select(index => new SocketPlayer(Server, index)).ToList();
        CreateGroup();
        // The host alone takes one seat. Two members make three, and the loss of one makes two
        // again.
        Assert.Equal(1, TakenSeats());
        members.ForEach(member => member.Send(new HSWSTfLiveGroupEntryReq { LiveGroupIndex = Team.LetsPlayGroupIndex }));
        WaitFor(() => TakenSeats() == 3, "both members");
        members[0].Dispose();
        WaitFor(() => TakenSeats() == 2, "the end of one");
        // The other member is still there, so it is the host's own lost connection that ends the
        // group here.
        Server.Connections(SocketProtocol.Home).Single(connection => connection.Player == Account).Cut();
        WaitForToast(MasterManager.GetText("TXT_GEN@HomeWebSocket_OnDisconnect_OutGame_NoReconnect"));
        WaitFor(() => !IsShown("LetsPlayFooter") && CanTap("ToSongSelect"), "the free home");
        members[1].Dispose();

        // Counts the lit seats on the screen, so it tests what the host sees and not what the
        // server has listed.
        static int TakenSeats() => Enumerable.Range(1, 5).Count(seat => IsShown($"LetsPlayFooter/Seat{seat}/On"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_host_without_a_group_finds_the_chosen_song_again(bool isServerLost)
    {
        OpenHome();
        CreateGroup();
        if (isServerLost)
        {
            Server.Connections(SocketProtocol.Home).Single(connection => connection.Player == Account).Cut();
        }
        else
        {
            Tap("LetsPlayFooter/LeaveButton");
        }

        WaitFor(() => !Team.IsSelfInLetsPlayGroup && CanTap("ToSongSelect"), "the free home");
        Tap("ToSongSelect");
        WaitFor(() => CanTap("SelectButton"), "the songs");
        // ChooseSong makes the choice, so the song is taken from the request that opened the
        // group. Single also makes sure that no second group was opened on the way.
        Assert.Equal(SongModel.Get(Server.Received<HSWSTfLiveGroupCreateReq>().Single().SongInfoId).Title, Text("SelectedSong/SongName"));
    }

    [Fact]
    public void A_host_whose_preparation_is_refused_leaves_the_group()
    {
        OpenHome();
        // The answer carries no result, and the game takes that for a refusal of the host's own
        // preparation.
        Server.Replace<HSWSTfLiveGroupPrepEndReq>(_ => new HSWSTfLiveGroupPrepEndResp());
        ChooseSong();
        TapWhenReady("ToLetsPlayButton");
        // Nobody presses the leave button. The game itself has to send the request to leave, and
        // exactly once.
        WaitFor(() => Server.Received<HSWSTfLiveGroupLeaveReq>().Count == 1 && !Team.IsSelfInLetsPlayGroup && CanTap("ToSongSelect"), "the free home");
        Assert.False(IsShown("LetsPlayFooter"));
    }

    /// <summary>
    /// Both the host's preparation and the leaving that follows stay unanswered, repetitions
    /// included. The toast and the free home therefore have to come from the game alone.
    /// </summary>
    [Fact]
    public void A_host_whom_nobody_answers_gets_the_home_back()
    {
        OpenHome();
        Server.Fail<HSWSTfLiveGroupPrepEndReq>(Fault.Silence, 9);
        Server.Fail<HSWSTfLiveGroupLeaveReq>(Fault.Silence, 9);
        ChooseSong();
        TapWhenReady("ToLetsPlayButton");
        WaitForToast(MasterManager.GetText("TXT_GEN@CommonResponseCode_ErrInvalid"));
        WaitFor(() => CanTap("ToSongSelect") && Team is { TeamType: TeamType.Free, IsSelfInLetsPlayGroup: false }, "the free home");
        Picture("host unanswered");
    }

    [Fact]
    public void An_offer_that_ends_while_the_preparation_opens_counts_down_there()
    {
        using var owner = BeginToJoin();
        // Sent while the transition still covers the screen. The preparation is not open yet, so
        // the message has to be remembered until it can show the count-down.
        owner.Send(new HSWSTfLiveGroupOfferEndReq { LiveGroupIndex = Team.LetsPlayGroupIndex });
        WaitFor(() => CanTap("ToLiveOrPrimeButton") && IsShown("CountdownRoot"), "the count-down", seconds: 5);
    }

    [Fact]
    public void A_group_that_ends_while_its_preparation_opens_leaves_the_member_at_home()
    {
        // Disposed as soon as it is returned, so that the group ends in the middle of the
        // transition.
        BeginToJoin().Dispose();
        WaitFor(() => !Team.IsSelfInLetsPlayGroup, "the end of the group");
        // Lets the transition run out. A preparation that still opened after the group's end would
        // be on the screen by then.
        Seconds(2);
        Assert.Equal((ZRNGrandMenuEnum.Home, true), (Home.MenuState, CanTap("ToSongSelect")));
    }

    /// <summary>
    /// Reads the server's record and not the game's view of it. Single throws unless the owner's
    /// room holds exactly one group.
    /// </summary>
    private PBCommonTeam.PBTeamRoomLiveGroup GroupOf(SocketPlayer owner) =>
        Server.Group<HomeEndpoints>().Members.First(member => member.Player == owner.Account).Team.Groups.Single().Record;

    /// <summary>
    /// Goes through five controls in one home, with a new group for each. A lock or dialog left by
    /// one round would stop the next, and the message of the wait names the control after which the
    /// home failed to answer.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Whatever_is_open_as_a_group_ends_the_home_answers_afterwards(bool isHostGone)
    {
        OpenHome();
        foreach (var open in (string[])["BackButton", "Slot1", "BoostSlider", "CostumeTab", "ToLiveOrPrimeButton"])
        {
            // When the host goes, the owner is disposed in the round and again at its end, so
            // Dispose has to bear a second call.
            using var owner = JoinGroup(isHomeOpen: true);
            Tap(open);
            Seconds(0.5);
            (isHostGone ? owner.Dispose : (Action)OwnConnection.Cut)();
            WaitFor(() => !Team.IsSelfInLetsPlayGroup, "the end of the group");
            ReturnHome();
            // Back on the square with the buttons free, the home can take the next invitation.
            WaitFor(() => Team.TeamType == TeamType.Free && CanTap("ToGacha"), $"the home after {open}");
        }
    }

    /// <summary>Returns while the transition covers the home.</summary>
    private SocketPlayer BeginToJoin()
    {
        OpenHome();
        var owner = new SocketPlayer(Server);
        owner.Send(new HSWSTfLiveGroupCreateReq { SongInfoId = Song, VocalIndex = SongSoundMaster.DefaultVocalIndex });
        WaitFor(() => CanTap("JoinButton"), "the invitation");
        // Does not wait for the effects of the press, unlike the taps elsewhere, so the caller
        // gets control while the preparation is still opening.
        TapInHaste("JoinButton");
        Until(() => TransitionManager.LastTransition != null, "the way to the preparation");
        return owner;
    }

    /// <summary>
    /// Makes this player the host, with the home already open. The leave button in the footer shows
    /// that the group exists and the preparation has been accepted.
    /// </summary>
    private void CreateGroup()
    {
        ChooseSong();
        TapWhenReady("ToLetsPlayButton");
        WaitFor(() => CanTap("LetsPlayFooter/LeaveButton"), "the group");
    }

    /// <summary>
    /// Lets somebody else open a group and accepts the invitation. The caller owns the returned
    /// player and ends the group by disposing it. Tests that change settings between opening the
    /// home and joining pass true, having called OpenHome themselves.
    /// </summary>
    private SocketPlayer JoinGroup(bool isHomeOpen = false)
    {
        if (!isHomeOpen)
        {
            OpenHome();
        }

        var owner = new SocketPlayer(Server);
        owner.Send(new HSWSTfLiveGroupCreateReq { SongInfoId = Song, VocalIndex = SongSoundMaster.DefaultVocalIndex });
        TapWhenReady("JoinButton");
        WaitFor(() => CanTap("ToLiveOrPrimeButton"), "the preparation");
        return owner;
    }
}
