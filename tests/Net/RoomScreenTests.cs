/*
 * Takes one game through rooms, groups, invitations, the draw of a song, the matching and the
 * live, with partners and faults controlled from the test. The inherited fixture supplies the
 * server, the taps and the waits; a test usually opens the home, sets up SocketPlayer partners,
 * causes an event and waits for the screen that must follow. Replies that the server should get
 * wrong are set by Server.Fail or Server.Replace before the step that asks for them, and pushes
 * are sent over OwnConnection inside Server.Edit. BeforeStart shrinks the page of the player list
 * through a published table, which the paging test relies on. Checks look at the screen, at the
 * shared Team state and at the requests that the server received.
 */
using System.Text.RegularExpressions;
using HSTeamEntry;
using HSTfLiveGroupCreate;
using HSTfLiveGroupOfferEnd;
using HSTnSongSelect;
using Tempolane.Engine;
using Tempolane.StandIn;
using Tempolane.Tests.Screens;
using Vay;

namespace Tempolane.Tests.Net;

/// <summary>One game in rooms with scripted partners: the screens, and the faults that it must survive.</summary>
public sealed class RoomScreenTests : OnlineRoomFixture
{
    private const int Song = 100100;
    /// <summary>
    /// BeforeStart publishes this as the server's limit, so a second page needs no more than a
    /// handful of players.
    /// </summary>
    private const int PageSize = 6;

    /// <summary>
    /// The figures fit 8 places a second for two seconds, then an even fall to 1 by second 4.
    /// Second 3 gives 16 + 8 - 1.75 = 22.25, second 4 gives 16 + 16 - 7 = 25, and the 2.5 seconds
    /// after that add 2.5.
    /// </summary>
    [Theory]
    [InlineData(1, 8)]
    [InlineData(2, 16)]
    [InlineData(3, 22.25)]
    [InlineData(4, 25)]
    [InlineData(6.5, 27.5)]
    public void The_roulette_runs_fast_then_slows_down_to_one_place_a_second(float seconds, float places) =>
        Assert.Equal(places, new ZRNIDRoomSongLotSettings().DistanceAt(seconds), precision: 3);

    [Fact]
    public void A_room_is_entered_by_its_five_digits_and_left_with_the_back_key()
    {
        OpenHome();
        using var host = new SocketPlayer(Server);
        var number = host.OpenRoom();
        OpenRoomScreen();
        Tap("EntryTab");
        // One zero more than a number has digits. However many are typed, zeros alone must not
        // enable the JoinButton.
        foreach (var key in "000000")
        {
            Tap("Key" + key);
        }

        Assert.False(CanTap("JoinView/JoinButton"));
        // A single digit other than zero makes the number valid, and taking it back makes it
        // invalid again.
        Press(Key.D7);
        Assert.True(CanTap("JoinView/JoinButton"));
        Press(Key.Backspace);
        Assert.False(CanTap("JoinView/JoinButton"));
        Press(Key.D0, Key.D0, Key.D1, Key.D2, Key.D3);
        Picture("room-number-pad");
        Tap("JoinView/JoinButton");
        Dismiss("TXT_GEN@TeamEntryResult_ErrNoExist");
        // The zeros in front carry no value, so 00123 is sent as 123. The last request is the one
        // to look at, because entering the square uses the same type.
        Assert.Equal(123, Server.Received<HSWSTeamEntryReq>()[^1].TeamNo);

        // The cast turns a digit's character into a key, which works because the values of the
        // digit keys equal the character codes, as '7' and Key.D7.
        Press([.. FormattableString.Invariant($"{number}").Select(digit => (Key)digit), Key.Return]);
        WaitFor(() => Team.IsSelfInSameIDRoom(number) && CanTap("ExitButton"), "the room");
        // The player is a guest here, and inviting is offered to the host.
        Assert.False(IsShown("IDRoomHeader/InviteButton"));
        // The back key has to ask the same question as the ExitButton instead of leaving at once.
        Back();
        TapText("TXT_UI@IDRoom_HeaderExit_Yes");
        WaitFor(() => Team.TeamType == TeamType.Free && !IsShown("ExitButton"), "the square");
    }

    [Fact]
    public void A_room_that_is_being_opened_cannot_be_left_by_the_back_key_either()
    {
        OpenHome();
        OpenRoomScreen();
        Server.Fail<HSWSTeamEntryReq>(Fault.Silence);
        Tap("CreateButton");
        // Entering the square sends this type too. A TeamNo other than 0 marks the request for the
        // new room, which gets no answer.
        WaitFor(() => Server.Received<HSWSTeamEntryReq>()[^1].TeamNo != 0, "the request");
        Back();
        Seconds(1);
        // While the request is pending neither the key nor the button may leave, else the room
        // could open behind a player who has gone.
        Assert.Equal((SceneKeyDef.IDRoomCreate, false), (TopScene, CanTap("BackButton")));
        // The button comes back when the game gives up waiting for the silent server, and from
        // then on the key works as well.
        WaitFor(() => CanTap("BackButton"), "the end of the wait");
        Back();
        WaitFor(() => TopScene != SceneKeyDef.IDRoomCreate, "the way back");
    }

    [Fact]
    public void Invitations_are_counted_swiped_away_and_picked_from_a_list()
    {
        OpenHome();
        using var first = new SocketPlayer(Server);
        using var second = new SocketPlayer(Server, 1);
        var (one, two) = (first.OpenRoom(), second.OpenRoom());
        Invite(first, one);
        // The same invitation sent twice counts once, which is why a JoinButton is expected and
        // not the CheckButton for several.
        Invite(first, one);
        WaitFor(() => CanTap("JoinButton"), "one invitation");
        // Both drags cover the same 90 units. Over a whole second the notice returns to its place;
        // in a tenth of a second it is a swipe and discards the invitation.
        Drag("RoomInviteNotice/BaseRoot", 0, 90, seconds: 1);
        Assert.True(CanTap("JoinButton"));
        Drag("RoomInviteNotice/BaseRoot", 0, 90, seconds: 0.1);
        Assert.False(IsShown("JoinButton") || Team.AnyInvitesAll);

        Invite(first, one);
        Invite(second, two);
        WaitFor(() => CanTap("CheckButton"), "two invitations");
        // The name is that of the latest sender, and the number counts the others: two invitations
        // give one name and 1 more.
        Assert.Equal($"{second.Account.Name} and 1 more invite you!", Text("IdRoomNoticeMessageText"));
        Tap("CheckButton");
        WaitFor(() => RowCount("Players") == 2, "the list");
        Tap("JoinButton", Row("Players", 0));
        // Entering one room also clears the invitation to the other, so nothing is left to be
        // shown.
        WaitFor(() => Team.IsSelfInSameIDRoom(one) && !Team.AnyInvitesAll, "the first room");

        // Somebody who comes later still appears, and only once.
        second.Send(new HSWSTeamEntryReq { TeamNo = one });
        WaitFor(() => Team.TeamPlayers.Count == 3, "the late member");
        // Announces a member who is already listed. The avatar must appear, but the count has to
        // stay at 3: the player, the host and the late member.
        Server.Edit(() => OwnConnection.Push(new HSMemberAdd.HSWSMemberAddPush { TeamId = Team.TeamId, AddPBTeamPlayerList = { Team.TeamPlayers[^1] } }));
        WaitFor(() => Home.Players.GetPlayerAvatarIndex(second.Account.Id) > 0, "the late member's avatar");
        Assert.Equal(3, Team.TeamPlayers.Count);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Mutual_follows_come_in_pages_with_those_who_are_here_first(bool usesKeys)
    {
        // Nine players: six fill the first page and three are left for the second.
        var follows = Server.Players.MadeUp.Take(PageSize + 3).ToList();
        // The single & is deliberate in effect: it adds to both lists whatever the first call
        // returns, whereas && would skip the second when the first found the entry present.
        Server.Edit(() => follows.ForEach(other => _ = other.Follows.Add(Account.Id) & Account.Follows.Add(other.Id)));
        // An empty reply leaves the tab that opens first without players, so its blank text can be
        // awaited before the other tab is tapped.
        Server.Replace<PBAApiProfileMiniListEncount.PBAApiProfileMiniListEncountReq>(_ => new PBAApiProfileMiniListEncount.PBAApiProfileMiniListEncountResp());
        // The follows were changed on the server, so the game is made to fetch its list before the
        // home opens.
        Finish(GameInstance.Instance!.SendAPI_FollowListForLoginAsync());
        OpenHome();
        // This one of the players is connected, and the check below expects it in the first row,
        // before those who are away.
        using var here = new SocketPlayer(Server, 3);
        CreateRoom();
        Tap("TornValeInviteButton");
        WaitForText("TXT_UI@IDRoom_Invitation_ListBlank01");
        Tap("MutualTab");
        WaitFor(() => RowCount("Players") == PageSize, "the first page");
        if (usesKeys)
        {
            Picture("room-invites-more");
            PressByKeys("MoreButton");
        }
        else
        {
            WheelPastTheEnd();
        }

        WaitFor(() => RowCount("Players") > PageSize, "the second page");
        WheelPastTheEnd();
        Assert.False(IsShown("MoreButton"));
        // All nine are listed after two requests. The second turn of the wheel past the end must
        // not have asked for a third page.
        Assert.Equal((follows.Count, 2), (RowCount("Players"), Server.Received<PBAApiProfileMiniList.PBAApiProfileMiniListReq>().Count));
        Assert.Equal(here.Account.Name, Text("PlayerName", Row("Players", 0)));
        // The second row belongs to somebody who is not here and cannot be picked. With nobody
        // picked there is nobody to invite either.
        Assert.False(CanTap("CheckBox", Row("Players", 1)) || CanTap("Buttons/InviteButton"));

        // The long turn reaches the end of the list. After a pause a small further turn pulls
        // beyond it, which asks for the next page if there is one.
        void WheelPastTheEnd()
        {
            Wheel("Players", -20);
            Seconds(1);
            Wheel("Players", -1);
        }
    }

    /// <summary>
    /// Each kind of loss is met twice, once after the player's choice of a song and once with the
    /// list of songs still open.
    /// </summary>
    [Theory]
    [InlineData(true, true, "TXT_UI@General_IDRoom_TeamBreakPush")]
    [InlineData(true, false, "TXT_UI@General_IDRoom_TeamBreakPush")]
    [InlineData(false, true, "The connection was lost and you have left room")]
    [InlineData(false, false, "The connection was lost and you have left room")]
    public void A_killed_host_or_a_cut_socket_leads_back_to_the_square(bool isHostKilled, bool hasChosen, string message)
    {
        OpenHome();
        // Stands on the square throughout. Seeing its avatar again proves that the player is
        // really back there, and not just marked as free.
        using var bystander = new SocketPlayer(Server, 1);
        using var host = JoinRoom();
        if (hasChosen)
        {
            ChooseSong();
        }
        else
        {
            OpenSongs();
        }

        (isHostKilled ? host.Dispose : (Action)OwnConnection.Cut)();
        Dismiss(message);
        WaitFor(() => Team.TeamType == TeamType.Free && Home.Players.GetPlayerAvatarIndex(bystander.Account.Id) > 0 && CanTap("ToSongSelect"), "the square");
        Assert.False(IsShown("ExitButton"));
    }

    [Fact]
    public void A_room_locks_what_would_leave_it_and_after_the_choice_of_a_song_all_but_another_choice()
    {
        OpenHome();
        using var host = JoinRoom();
        WaitFor(() => CanTap("ToSongSelect"), "the home");
        // The order counts in this comparison. It follows the list of buttons of the round-trip
        // test, which Locked filters.
        Assert.Equal(["ToStory", "AutoPlay"], Locked());
        ChooseSong();
        WaitFor(() => CanTap("ToSongSelect"), "the home");
        // Here the question is turned round: these are the buttons that can still be tapped, and
        // the rest of the list has to be locked.
        Assert.Equal(["ToSongSelect", "EventBannerButton", "Avatar0/Touch"], HomeRoundTripTests.Buttons.Except(Locked()));

        // These two lie under a block, and a tap on it does nothing.
        Tap("EventBannerButton");
        Tap("EventNextPanel");
        Seconds(1);
        Assert.Equal(SceneKeyDef.HomeMenu, TopScene);

        // Evaluated when the comparison runs through it, so each call sees the buttons as they are
        // at that moment.
        static IEnumerable<string> Locked() => HomeRoundTripTests.Buttons.Where(button => !CanTap(button));
    }

    [Fact]
    public void The_host_is_asked_once_and_not_after_the_room_is_lost()
    {
        OpenHome();
        using var member = new SocketPlayer(Server);
        CreateRoom();
        Tap("InviteRoot/CloseButton");
        member.Send(new HSWSTeamEntryReq { TeamNo = Team.IDTeamNo });
        // The member chooses first, so the question appears as soon as the player, who is the
        // host, has chosen too.
        member.Send(new HSWSTnSongSelectReq { SongInfoId = Song, VocalIndex = SongSoundMaster.DefaultVocalIndex });
        ChooseSong();
        WaitForText("TXT_UI@IDRoom_HostConfirm_Title");
        // A second start of the confirmation for the same room. It must not put another question
        // on top of the one that is open.
        Server.Edit(() => OwnConnection.Push(new HSTnSongSelectConfirm.HSWSTnSongSelectConfirmStartPush { TeamId = Team.TeamId }));
        Seconds(1);
        Assert.Equal(1, NewDialogManager.I.ShowingDialogCount);
        // The question is still open when the connection goes. It has to give way to the message,
        // as there is no room left to confirm for.
        OwnConnection.Cut();
        Dismiss("The connection was lost and you have left room");
        WaitFor(() => Team.TeamType == TeamType.Free && CanTap("ToSongSelect"), "the square");
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Repeated_and_early_pushes_start_the_drawn_song_once(bool isChoosingAgain)
    {
        OpenHome();
        using var host = JoinRoom();
        // In this case the player has a song already and is looking at the list again, so the draw
        // also has to close that screen.
        if (isChoosingAgain)
        {
            ChooseSong();
            OpenSongs();
        }

        var drawn = new HSWSTnSongSelectFinishPush { TeamId = Team.TeamId, SongInfoId = Song, VocalIndex = SongSoundMaster.DefaultVocalIndex, SongLivePrepLimitDt = Server.Now + 60 };
        var go = new HSTnSongLivePrep.HSWSTnSongLivePrepFinishPush { TeamId = Team.TeamId };
        // Set as if an earlier watched live had left it on. The drawn song has to be played, so
        // the flag must be off at the end.
        VolatileContext.Instance.IsWatchMode = true;
        // The first go comes before any draw, the draw comes twice, and the last go arrives while
        // the draw is still being shown. All four are sent in one edit, with no time for the game
        // to settle between them.
        Server.Edit(() => Array.ForEach<Google.Protobuf.IMessage>([go, drawn, drawn, go], OwnConnection.Push));
        WaitForText("TXT_UI@IDRoom_SongLot_Hint");
        Seconds(1);
        Assert.Equal(1, NewDialogManager.I.ShowingDialogCount);
        WaitFor(() => CanTap("Decide"), "the live");
        // Song was drawn twice and started twice, yet the server may see one request to join, and
        // it has to be for that song.
        Assert.Equal(Song, Assert.Single(Server.Received<MSJoin.MSWSJoinReq>()).SongInfoId);
        Assert.False(VolatileContext.Instance.IsWatchMode);
    }

    /// <summary>
    /// A ready player loses the host. One who is not ready loses either the host or the connection
    /// to the home server.
    /// </summary>
    [Theory]
    [InlineData(true, true)]
    [InlineData(false, true)]
    [InlineData(false, false)]
    public void A_drawn_song_goes_on_without_its_host_or_the_home_server(bool isReady, bool isHostKilled)
    {
        OpenHome();
        using var host = JoinRoom();
        host.Send(new HSWSTnSongSelectReq { SongInfoId = Song, VocalIndex = SongSoundMaster.DefaultVocalIndex });
        ChooseSong();
        // Both choices have to be known to the game before the host confirms, so that the draw has
        // the two songs to choose from.
        WaitFor(() => IDRoomSongSelectManager.I.SongSelects.Count == 2, "both songs");
        host.Send(new HSTnSongSelectConfirm.HSWSTnSongSelectConfirmReq { IsConfirmOk = true });
        WaitFor(() => CanTap("ToLiveOrPrimeButton"), "the preparation");
        if (isReady)
        {
            Tap("ToLiveOrPrimeButton");
            host.Dispose();
            // The player is ready when the host goes, so the message is closed by hand and the
            // live must still follow.
            Dismiss("TXT_UI@General_IDRoom_TeamBreakPush");
        }
        else
        {
            (isHostKilled ? host.Dispose : (Action)OwnConnection.Cut)();
            WaitForText(isHostKilled ? "TXT_UI@General_IDRoom_TeamBreakPush" : "TXT_GEN@HomeWebSocket_OnDisconnect_OutGame_NoReconnect");
            // Nobody touches the message in this case. It has to close by itself at the end of the
            // preparation, or it would keep the player from the live.
            WaitFor(() => TopDialog == null, "the message to go when the time is up");
            Assert.IsType<ZRNHomeMenuController>(MainScene);
        }

        // The matching uses a connection of its own, so the live can be reached even after the
        // home connection was cut.
        WaitFor(() => CanTap("Decide"), "the live");
    }

    [Fact]
    public void An_existing_group_is_offered_and_its_end_frees_the_member()
    {
        OpenHome();
        using var owner = new SocketPlayer(Server);
        // The avatar shows that the owner and the player share a square. Otherwise the group would
        // not be there to be offered.
        WaitFor(() => Home.Players.GetPlayerAvatarIndex(owner.Account.Id) > 0, "the owner");
        ChooseSong();
        owner.Send(new HSWSTfLiveGroupCreateReq { SongInfoId = Song, VocalIndex = SongSoundMaster.DefaultVocalIndex });
        // A group for this song exists, so the button leads to an offer to join it instead of
        // creating another.
        TapWhenReady("ToLetsPlayButton");
        WaitFor(() => CanTap("OkButton"), "the offer");
        Picture("group-exists");
        Tap("OkButton");
        WaitForText($"You are in the group of {owner.Account.Name}.");
        // The owner's end closes the group. The member has to be told, and must get back a home
        // where a song can be chosen.
        owner.Dispose();
        WaitForToast(MasterManager.GetText("TXT_GEN@LiveGroupEntryResult_ErrGroupNotfound"));
        WaitFor(() => !Team.IsSelfInLetsPlayGroup && CanTap("ToSongSelect") && !IsShown("RoomInviteNotice"), "the free home");

        // Now no group exists, so the same button creates one. When the player leaves it, the
        // group has to vanish from the list as well.
        ChooseSong();
        TapWhenReady("ToLetsPlayButton");
        TapWhenReady("LetsPlayFooter/LeaveButton");
        WaitFor(() => Team.LetsPlayInfos.Count == 0 && CanTap("ToSongSelect"), "the end of the own group");
    }

    /// <summary>Nothing tells those outside how a group goes on that they can't join any more.</summary>
    [Fact]
    public void A_group_is_no_longer_marked_on_the_square_when_its_offer_has_ended()
    {
        OpenHome();
        using var owner = new SocketPlayer(Server);
        WaitFor(() => Home.Players.GetPlayerAvatarIndex(owner.Account.Id) > 0, "the owner");
        owner.Send(new HSWSTfLiveGroupCreateReq { SongInfoId = Song, VocalIndex = SongSoundMaster.DefaultVocalIndex });
        WaitFor(IsMarked, "the mark");
        // This is the one group on the square, hence the first entry. Ending the offer does not
        // end the group itself, so the mark has to go for that reason alone.
        owner.Send(new HSWSTfLiveGroupOfferEndReq { LiveGroupIndex = Team.LetsPlayInfos[0].LiveGroupIndex });
        WaitFor(() => !IsMarked(), "its end");

        // Looks through the visible texts, because the mark is known by its wording and not by the
        // name of an object.
        static bool IsMarked() => Texts().Contains(MasterManager.GetText("TXT_UI@General_Participating"));
    }

    [Fact]
    public void The_notice_switches_between_a_room_and_a_group()
    {
        OpenHome();
        using var host = new SocketPlayer(Server);
        using var owner = new SocketPlayer(Server, 1);
        Invite(host, host.OpenRoom());
        WaitFor(() => CanTap("JoinButton"), "the room's invitation");
        // With one kind of invitation there is nothing to switch to.
        Assert.False(CanTap("ChangeButton"));
        owner.Send(new HSWSTfLiveGroupCreateReq { SongInfoId = Song, VocalIndex = SongSoundMaster.DefaultVocalIndex });
        // The newer invitation takes the front, and the older one stays reachable through the
        // ChangeButton.
        WaitFor(() => IsShown("LetsPlayRoot") && CanTap("ChangeButton"), "the group's invitation");
        Tap("ChangeButton");
        Assert.True(IsShown("IdRoomRoot"));
        // Brings the group to the front again, so that its end hits the invitation on show and the
        // room's has to take its place.
        Tap("ChangeButton");
        owner.Dispose();
        WaitFor(() => IsShown("IdRoomRoot") && !CanTap("ChangeButton"), "the remaining invitation");
    }

    [Fact]
    public void An_invitation_is_shown_though_the_notice_that_made_way_for_it_lost_its_group()
    {
        OpenHome();
        using var first = new SocketPlayer(Server);
        using var second = new SocketPlayer(Server, 1);
        var room = second.OpenRoom();
        first.Send(new HSWSTfLiveGroupCreateReq { SongInfoId = Song, VocalIndex = SongSoundMaster.DefaultVocalIndex });
        WaitFor(() => CanTap("JoinButton"), "the group's invitation");
        // The group's notice has to go away before the room's can appear. The group is ended just
        // in that gap, when a notice that looks for its own invitation would find none.
        Invite(second, room);
        Until(() => !CanTap("JoinButton"), "the notice to make way");
        first.Dispose();
        WaitFor(() => Team.LetsPlayInfos.Count == 0, "the end of the group");
        Seconds(2);
        Assert.True(CanTap("JoinButton") && IsShown("IdRoomRoot"));

        // It comes back when the server does not answer the first press.
        Server.Fail<HSWSTeamEntryReq>(Fault.Silence);
        // Going silent costs the connection, as the toast tells. The invitation has to survive
        // that, so that a second press leads into the room.
        Tap("JoinButton");
        Assert.False(CanTap("JoinButton"), "one press is enough while the server is asked");
        WaitForToast(MasterManager.GetText("TXT_GEN@HomeWebSocket_OnDisconnect_OutGame_NoReconnect"));
        TapWhenReady("JoinButton");
        WaitFor(() => Team.IsSelfInSameIDRoom(room), "the room");
    }

    [Fact]
    public void An_invitation_is_seen_over_the_hub_and_the_homes_panels_and_leads_from_there_into_the_room()
    {
        OpenHome();
        // One way goes through the hub to a player in the search, the other to a panel of the
        // home. The steps of a way build on each other and are tapped in order.
        foreach (var way in (string[][])[["SubMenu/Community", "ToPlayerSearch", "Players/Head"], ["SubMenu/Missions"]])
        {
            Array.ForEach(way, TapWhenReady);
            // Accepting the invitation happens on top of the screen just opened. The host is
            // disposed at the end of each round, so the next one starts without its room.
            using var host = JoinRoom();
            TapWhenReady("ExitButton");
            // Answers the question about leaving with the key instead of a tap.
            Press(Key.Return);
            WaitFor(() => Team.TeamType == TeamType.Free && CanTap("SubMenu/Missions"), "the square");
        }
    }

    [Fact]
    public void A_player_can_search_for_somebody_under_an_invitation()
    {
        OpenHome();
        using var host = new SocketPlayer(Server);
        Invite(host, host.OpenRoom());
        WaitFor(() => CanTap("JoinButton"), "the notice");
        TapWhenReady("SubMenu/Community");
        TapWhenReady("ToPlayerSearch");
        WaitFor(() => CanTap("Players/Head"), "the players");
        Type("otter");
        Press(Key.Return);
        // Typed in small letters, the name still has to be found. That Comet has gone shows that
        // the list was really narrowed.
        WaitFor(() => Texts().Contains("Otter") && !Texts().Contains("Comet"), "the one who was searched for");
        // The notice is still there after typing and searching, and neither the text nor the
        // Return key has answered it.
        Assert.True(CanTap("JoinButton"));
    }

    [Fact]
    public void An_invitation_waits_behind_the_login_bonus()
    {
        OpenHome();
        // Lets the pop-ups through for this test. The event counts as introduced already, so that
        // its introduction does not come before the login bonus.
        HomePopUps.SkipsServerPopUps = false;
        PlayerInfoModel.Get().IntroducedEventId = EventModel.GetCurrent().Id;
        // Not awaited, because the task goes on for as long as pop-ups are open, and the test has
        // to act meanwhile.
        Home.PopUps.OpenSubScenesAsync().Forget();
        WaitFor(() => CanTap("OkButton"), "the login bonus");
        using var owner = new SocketPlayer(Server);
        owner.Send(new HSWSTfLiveGroupCreateReq { SongInfoId = Song, VocalIndex = SongSoundMaster.DefaultVocalIndex });
        // The invitation has arrived and is pending. Without this wait the check for a hidden
        // notice could pass simply because nothing had come yet.
        WaitFor(() => Team.AnyPendingInvitesLetsPlay, "the invitation");
        Seconds(1);
        Picture("login bonus with invitation");
        Assert.False(IsShown("RoomInviteNotice/BaseRoot"));
        // The number of pop-ups is left open, and Back is pressed until the notice appears. The
        // limit of 12 makes a pop-up that will not close fail at the assertion instead of looping
        // on.
        for (var steps = 0; steps < 12 && !CanTap("JoinButton"); steps++)
        {
            Back();
            Seconds(1);
        }

        Assert.True(CanTap("JoinButton"));
    }

    [Fact]
    public void An_invitation_that_comes_during_a_draw_is_shown_after_it()
    {
        OpenHome();
        using var owner = new SocketPlayer(Server);
        Tap("ToGacha");
        // The controller may be in any of the loaded scenes, so they are searched in turn. First
        // throws if none has it.
        var draws = Scene.All.Select(scene => scene.Find<ZRNGachaSceneController>()).First(found => found != null)!;
        // Calls the handlers for the beginning and end of the performance directly, so no draw has
        // to be paid for or timed.
        draws.OnStartPerformance!();
        owner.Send(new HSWSTfLiveGroupCreateReq { SongInfoId = Song, VocalIndex = SongSoundMaster.DefaultVocalIndex });
        WaitFor(() => Team.AnyPendingInvitesLetsPlay, "the invitation");
        Assert.False(CanTap("JoinButton"));
        draws.OnEndedPerformance!();
        WaitFor(() => CanTap("JoinButton"), "the notice");
    }

    [Fact]
    public void A_host_who_waits_chooses_again_and_a_killed_member_is_not_waited_for()
    {
        OpenHome();
        using var member = new SocketPlayer(Server);
        CreateRoom();
        member.Send(new HSWSTeamEntryReq { TeamNo = Team.IDTeamNo });
        WaitForText($"Here with you: {member.Account.Name}");
        Tap("InviteRoot/CloseButton");
        ChooseSong();
        // The member has no song yet, so the host waits at the home without a question.
        WaitForText("TXT_UI@General_IDRoomAvatar_SongSelect");
        Assert.Null(TopDialog);
        // With the member gone, the songs of those who remain are complete, and the question must
        // come without another step by the host.
        member.Dispose();
        WaitForToast($"{member.Account.Name} left the room.");
        WaitForText("TXT_UI@IDRoom_HostConfirm_Title");
        TapText("TXT_UI@IDRoom_HostConfirm_No");
        // The refusal clears the host's song. Either the home or the list of songs may be what is
        // shown then, and a new choice is possible from both.
        WaitFor(() => IDRoomSongSelectManager.I.SongSelects.Count == 0 && (CanTap("ToSongSelect") || CanTap("SelectButton")), "a new choice");
    }

    [Fact]
    public void The_chat_log_keeps_the_last_hundred_lines_of_those_on_the_square()
    {
        OpenHome();
        var push = new HSChat.HSWSChatPush { ChatObjList = { Enumerable.Range(0, 101).Select(line => Chat(PlayerController.PlayerId, line)), Chat(playerId: -5, line: 999) } };
        Server.Edit(() => OwnConnection.Push(push));
        WaitForText("line 100.");
        Tap("ChatButton");
        var log = Texts(Find<ZRNFreePostRootParam>("FreeChat").ContentsRoot.Object);
        Assert.Equal(100, log.Count);
        Assert.EndsWith("line 1.", log[0], StringComparison.Ordinal);
        Assert.EndsWith("line 100.", log[^1], StringComparison.Ordinal);

        static PBCommonChat.ChatObject Chat(long playerId, int line) =>
            new() { PlayerId = playerId, ChatMsgType = PBCommonChat.ChatMsgType.Text, ChatMsg = FormattableString.Invariant($"line {line}.") };
    }

    [Fact]
    public void A_refused_message_says_why_and_can_be_mended()
    {
        OpenHome();
        Server.Replace<HSChat.HSWSChatReq>(_ => new HSChat.HSWSChatResp { ChatResult = HSChat.ChatResult.ErrCharInvalid });
        Tap("ChatButton");
        Type("InputField", "hello");
        Tap("SendMessageButton");
        WaitForText("TXT_UI@HomeChat_ErrorCharInvalid");
        TapText("TXT_UI@General_OkButton");
        // The text has to stay in the field after the refusal, so that it can be changed and sent
        // again.
        Assert.Equal("hello", Find<ZRNFreePostRootParam>("FreeChat").InputField.Text);
    }

    [Fact]
    public void A_square_that_never_opens_leaves_a_usable_home()
    {
        // Set before the home opens, because opening it is what sends the request to enter the
        // square.
        Server.Replace<HSWSTeamEntryReq>(_ => new HSWSTeamEntryResp { TeamEntryResult = TeamEntryResult.ErrMemberFull });
        OpenHome();
        Assert.True(CanTap("ToSongSelect"));
        // The first request and three more are expected. The home has to be usable both while they
        // are being tried and after the last one.
        WaitFor(() => Server.Received<HSWSTeamEntryReq>().Count == 4, "the last try");
        Assert.True(CanTap("ToSongSelect"));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_matching_that_is_cut_or_never_ends_offers_another_try(bool isCut)
    {
        OpenHome();
        // The join is reported as a success, but the server's own handling is skipped and no match
        // follows. It holds for one request, so the retry is handled normally.
        Server.Replace<MSJoin.MSWSJoinReq>(_ => new MSJoin.MSWSJoinResp { JoinResult = MSJoin.JoinResult.Success }, times: 1);
        ChooseSong();
        TapWhenReady("ToLiveOrPrimeButton");
        // The request has been received and nothing is outstanding on the game's side, so the cut
        // hits the wait for players and not the join.
        WaitFor(() => Server.Received<MSJoin.MSWSJoinReq>().Count == 1 && Vay.Network.MatchingWebSocket.I.IsEmpty, "the join");
        WaitForText("TXT_UI@Matching_MatchingNow");
        if (isCut)
        {
            Server.Connections(SocketProtocol.Matching).Single().Cut();
        }

        // Without the cut the same message has to come once the game has waited long enough by
        // itself.
        WaitForText("TXT_GEN@MatchingPushFail_ReMatching");
        TapText("TXT_GEN@Error_Retry");
        WaitFor(() => CanTap("Decide"), "the live");
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_wait_for_players_can_be_left_by_key_and_by_button(bool byKey)
    {
        OpenHome();
        Server.Replace<MSJoin.MSWSJoinReq>(_ => new MSJoin.MSWSJoinResp { JoinResult = MSJoin.JoinResult.Success }, times: 1);
        ChooseSong();
        TapWhenReady("ToLiveOrPrimeButton");
        WaitFor(() => Server.Received<MSJoin.MSWSJoinReq>().Count == 1 && Vay.Network.MatchingWebSocket.I.IsEmpty && CanTap("StopWaiting"), "the way out");
        // Nine quiet seconds of waiting are ordinary and must not put any warning in the log.
        using (var log = new LogRecorder(LogLevel.Warning))
        {
            Seconds(9);
            Assert.Empty(log.Lines);
        }

        if (byKey)
        {
            Press(Key.Escape);
        }
        else
        {
            Tap("StopWaiting");
        }

        WaitForText("TXT_GEN@MatchingPushFail_ReMatching");
        // Leaving has to close the matching connection too. Otherwise the server would go on
        // counting a player who no longer waits.
        Assert.Equal((false, 0), (CanTap("StopWaiting"), Server.Connections(SocketProtocol.Matching).Count));
        TapText("TXT_GEN@Error_Retry");
        WaitFor(() => CanTap("Decide"), "the live");
    }

    /// <summary>
    /// Five empty replies leave the sixth try to succeed, and six use up the tries and bring a
    /// message. The server sees six requests in both cases, so there must be no seventh.
    /// </summary>
    [Theory]
    [InlineData(5, true)]
    [InlineData(6, false)]
    public void A_matching_that_fails_for_no_reason_is_tried_six_times(int failures, bool isMatched)
    {
        OpenHome();
        Server.Replace<PBAApiMatchingPrep.PBAApiMatchingPrepReq>(_ => new PBAApiMatchingPrep.PBAApiMatchingPrepResp(), times: failures);
        ChooseSong();
        TapWhenReady("ToLiveOrPrimeButton");
        WaitFor(() => CanTap("Decide") || TopDialog != null, "the live or a message");
        Assert.Equal((6, isMatched), (Server.Received<PBAApiMatchingPrep.PBAApiMatchingPrepReq>().Count, TopDialog == null));
    }

    [Fact]
    public void A_partner_who_vanishes_in_the_matching_is_not_waited_for()
    {
        OpenHome();
        ChooseSong();
        TapWhenReady("ToLiveOrPrimeButton");
        WaitFor(() => CanTap("Decide"), "the live");
        Server.Edit(() =>
        {
            var room = Server.Group<LiveEndpoints>().FindRoom(Vay.Network.LiveWebSocket.I.ReqHeader.RoomId)!;
            // Puts a partner into the live's room who is marked absent from the start and will
            // report nothing. The song has to start and end without them.
            room.Seats.Add(new LiveSeat(Server.Players.MadeUp.First(), new(), new()) { AbsentSince = Server.Now });
        });
        StartSong();

        // The end is announced twice; the rewards come once. Then the same song is matched again.
        WaitForRewards();
        // The server has announced the end already. This second push must not ask for the result,
        // and so for the rewards, again.
        Server.Edit(() => Server.Connections(SocketProtocol.Live).Single().Push(new LSLiveFinish.LSWSLiveFinishPush()));
        // The condition itself does something: each time it is tried it taps on to the next view,
        // until the one with the Retry button is reached.
        WaitFor(() =>
        {
            Tap("Buttons/Next");
            Seconds(2);
            return CanTap("Buttons/Retry");
        }, "the last view");
        Assert.Single(Server.Received<LSLiveResult.LSWSLiveResultReq>());
        Tap("Buttons/Retry");
        // The song can be started again, which shows that neither the doubled end nor the absent
        // partner has left the game in a state that blocks another matching.
        StartSong();
    }

    [Fact]
    public void A_live_whose_end_is_never_announced_ends_with_a_message_and_the_home()
    {
        OpenHome();
        // The game's report is accepted, but the replacement keeps the server from announcing the
        // end to the room. The game has to notice that itself.
        Server.Replace<LSLiveFinish.LSWSLiveFinishReq>(_ => new LSLiveFinish.LSWSLiveFinishResp { LiveFinishResult = LSLiveFinish.LiveFinishResult.Success });
        ChooseSong();
        TapWhenReady("ToLiveOrPrimeButton");
        StartSong();
        // The limit is this high because the song has to play to its end before the wait for the
        // announcement even begins.
        WaitFor(() => TopDialog != null, "the message", seconds: 300);
        Seconds(1);
        Press(Key.Return);
        WaitFor(() => IsHomeIdle, "the home");
    }

    protected override void BeforeStart()
    {
        var numbers = File.ReadAllText(Path.Combine(AssetFolder.Find(), "tables", "CommonIntInfoTable.csv"));
        // Replaces just the digits behind the key, since the lookbehind keeps the name itself out
        // of the match: a row ending in 50 would end in 6. It has to be published before the base
        // method runs, so that the start already sees the small page.
        Server.Tables.Publish("CommonIntInfoTable", Regex.Replace(numbers, @"(?<=PROFILE_MINI_PLAYER_ID_LIST_MAX,)\d+", FormattableString.Invariant($"{PageSize}")));
        base.BeforeStart();
    }

    /// <summary>
    /// Stops at the open list without choosing, unlike ChooseSong, for tests in which something
    /// happens while the player is still looking.
    /// </summary>
    private void OpenSongs()
    {
        TapWhenReady("ToSongSelect");
        WaitFor(() => CanTap("SelectButton"), "the songs");
    }
}
