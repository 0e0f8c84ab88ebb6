/*
 * Plays one game through the home, a room and a group while scripted partners, direct pushes and
 * server faults end or replace what the player has in front of it. A test opens the home, brings
 * the player into a room or group by taps, lets a partner or the server act, and then compares
 * open dialogs, the Team state and the server's own view. Partners are SocketPlayer objects that
 * send raw requests and need no screen. A fault has to be armed with Server.Fail before the
 * request it is meant to hit. The helpers at the end choose songs, join and begin groups, and
 * spoil the charts of Song.
 */
using HSTeamEntry;
using HSTfLiveGroupCreate;
using HSTfLiveGroupEntry;
using HSTnSongSelect;
using HSTnSongSelectConfirm;
using PBAApiPlayerAssetsUpdate;
using Tempolane.Engine;
using Tempolane.StandIn;
using Vay;

namespace Tempolane.Tests.Net;

/// <summary>What is open, or on its way, when the player's room has moved on without it.</summary>
public sealed class RoomMovesOnTests : OnlineRoomFixture
{
    /// <summary>
    /// LoseCharts looks this id up in both chart tables, so it has to be present there. A group
    /// that must still start after LoseCharts needs another id, as 100200 below.
    /// </summary>
    private const int Song = 100100;
    /// <summary>
    /// LoseCharts leaves this id alone, yet drawing it is expected to end with the same message as
    /// a song whose charts are gone.
    /// </summary>
    private const int Withdrawn = 999900;

    /// <summary>The room in which the server sees the player.</summary>
    private Team? RoomOnServer => Server.Group<HomeEndpoints>().Members.SingleOrDefault(member => member.Player == Account)?.Team;

    /// <summary>
    /// The second value names the button that opens a dialog before the draw. With null nothing is
    /// opened, so that just the notice of the invitations has to go.
    /// </summary>
    [Theory]
    [InlineData(true, "ExitButton")]
    [InlineData(true, "IDRoomHeader/InviteButton")]
    [InlineData(false, "ExitButton")]
    [InlineData(false, "CheckButton")]
    [InlineData(false, null)]
    public void What_the_draw_finds_open_closes_unanswered(bool isHost, string? open)
    {
        OpenHome();
        using var inviting = new SocketPlayer(Server, 1);
        using var invitingToo = new SocketPlayer(Server, 2);
        // The partner takes the role that the player does not have: a guest who enters by number
        // below, or the host whose room the player has joined.
        using var other = isHost ? new SocketPlayer(Server) : JoinRoom();
        if (isHost)
        {
            CreateRoom();
            Tap("InviteRoot/CloseButton");
            other.Send(new HSWSTeamEntryReq { TeamNo = Team.IDTeamNo });
        }

        ChooseSong();
        WaitFor(() => CanTap("ExitButton"), "the home");
        // Two different senders are needed, because a single invitation shows a JoinButton and it
        // takes a second one to get the CheckButton.
        Invite(inviting, inviting.OpenRoom());
        Invite(invitingToo, invitingToo.OpenRoom());
        WaitFor(() => CanTap("CheckButton"), "the invitations");
        if (open != null)
        {
            Tap(open);
            Assert.NotNull(TopDialog);
        }

        // The player has chosen already, so this is the last song that was missing. Now the host
        // has to confirm: by a dialog if that is the player, else by a request from the partner.
        Choose(other);
        if (isHost)
        {
            WaitForText("TXT_UI@IDRoom_HostConfirm_Title");
            TapText("TXT_UI@IDRoom_HostConfirm_Yes");
        }
        else
        {
            other.Send(new HSWSTnSongSelectConfirmReq { IsConfirmOk = true });
        }

        WaitForText("TXT_UI@IDRoom_SongLot_Hint");
        Seconds(1);
        Picture($"draw over {open ?? "notice"} {(isHost ? "host" : "guest")}");
        // The draw itself is the one dialog that may be left. A count of 2 would mean that the
        // dialog opened by the test still lies under it.
        Assert.Equal((1, false), (NewDialogManager.I.ShowingDialogCount, IsShown("RoomInviteNotice/BaseRoot")));
        WaitFor(() => CanTap("ToLiveOrPrimeButton"), "the preparation");
        Assert.True(Team.IsSelfInIDRoom);
    }

    [Fact]
    public void A_draw_that_crosses_the_leave_is_not_the_players_any_more()
    {
        OpenHome();
        using var host = JoinRoom();
        ChooseSong();
        TapWhenReady("ExitButton");
        // Built while the player is still in the room, because Team.TeamId names another team once
        // the leave is through.
        var drawn = new HSWSTnSongSelectFinishPush { TeamId = Team.TeamId, SongInfoId = Song, VocalIndex = SongSoundMaster.DefaultVocalIndex, SongLivePrepLimitDt = Server.Now + 60 };
        // The leave gets no answer, which keeps the player between room and square at the moment
        // when the draw arrives.
        Server.Fail<HSTeamLeave.HSWSTeamLeaveReq>(Fault.Silence);
        TapText("TXT_UI@IDRoom_HeaderExit_Yes");
        Server.Edit(() => OwnConnection.Push(drawn));
        WaitFor(() => Team.TeamType == TeamType.Free && CanTap("ToSongSelect") && CanTap("ToGacha"), "the square");
        // A dialog that the late draw opened would need a moment to appear, so the check waits
        // before it looks for none.
        Seconds(2);
        Assert.Equal((null, false), (TopDialog, IsShown("ExitButton")));
    }

    [Fact]
    public void Who_is_let_into_another_room_during_the_draw_has_left_it_behind()
    {
        OpenHome();
        using var host = JoinRoom();
        using var other = new SocketPlayer(Server, 1);
        // The second room exists before the draw begins, so that its number can be entered later
        // without any further step by its owner.
        var number = other.OpenRoom();
        ChooseSong();
        Choose(host);
        host.Send(new HSWSTnSongSelectConfirmReq { IsConfirmOk = true });
        WaitForText("TXT_UI@IDRoom_SongLot_Hint");

        // The answer to an invitation that was accepted just before.
        Finish(Team.HsIDRoomEntryAsync(number, TeamManager.RoomRole.Member, default));
        // Long enough for a draw that still went on in the background to show itself by a dialog
        // or by taking the player away from the home.
        Seconds(15);
        Assert.Equal((null, true, true), (TopDialog, Team.IsSelfInSameIDRoom(number), CanTap("ToSongSelect")));
    }

    /// <summary>
    /// The cases are: the player had pressed ready, the player had not and also loses the server
    /// while reading, and a song that is refused with its records untouched.
    /// </summary>
    [Theory]
    [InlineData(Song, true, false)]
    [InlineData(Song, false, true)]
    [InlineData(Withdrawn, false, false)]
    public void Who_cannot_start_the_drawn_song_is_told_and_gets_the_square_back(int song, bool isReady, bool isServerLost)
    {
        OpenHome();
        using var host = JoinRoom();
        ChooseSong(steps: 2);
        // The charts go after the player's own choice, so that choosing still works and the
        // trouble starts with the draw.
        LoseCharts();
        Server.Edit(() => OwnConnection.Push(new HSWSTnSongSelectFinishPush { TeamId = Team.TeamId, SongInfoId = song, VocalIndex = SongSoundMaster.DefaultVocalIndex, SongLivePrepLimitDt = Server.Now + 30 }));
        WaitFor(() => CanTap("ToLiveOrPrimeButton"), "the preparation");
        if (isReady)
        {
            Tap("ToLiveOrPrimeButton");
        }

        // Ends the preparation whether or not the player has pressed ready, which is when the song
        // would have to start.
        Server.Edit(() => OwnConnection.Push(new HSTnSongLivePrep.HSWSTnSongLivePrepFinishPush { TeamId = Team.TeamId }));
        ReadThatItCannotStart("room", isServerLost);
        TapText("OK");
        WaitFor(() => Team.TeamType == TeamType.Free && CanTap("ToSongSelect") && CanTap("ToGacha"), "the square");
        // Game and server must name the same team. This matters most after the cut, when the
        // player has to be entered anew and an old id could linger.
        Assert.Equal((RoomOnServer!.Id, false), (Team.TeamId, IsShown("ExitButton")));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_cannot_start_the_groups_song_gets_the_square_back_and_may_join_the_next(bool isServerLost)
    {
        OpenHome();
        using var owner = new SocketPlayer(Server);
        JoinGroup(owner, Song);
        LoseCharts();
        Tap("ToLiveOrPrimeButton");
        Begin(owner);
        ReadThatItCannotStart("group", isServerLost);
        TapText("OK");
        WaitFor(() => Team.TeamType == TeamType.Free && CanTap("ToSongSelect") && CanTap("ToGacha"), "the square");
        Assert.Equal((false, false), (Team.IsSelfInLetsPlayGroup, IsShown("RoomInviteNotice/BaseRoot")));

        using var next = new SocketPlayer(Server, 1);
        // This song still has its charts, so reaching the count-down shows that the failed start
        // left nothing behind that blocks a new group.
        JoinGroup(next, 100200);
        Begin(next);
        WaitFor(() => IsShown("CountdownRoot"), "the count-down");
    }

    [Fact]
    public void The_host_is_asked_about_those_who_are_there_and_until_the_server_answers()
    {
        OpenHome();
        // Held without using, because leaving in the middle of the test is this partner's part.
        var first = new SocketPlayer(Server);
        using var second = new SocketPlayer(Server, 1);
        using var late = new SocketPlayer(Server, 2);
        CreateRoom();
        Tap("InviteRoot/CloseButton");
        first.Send(new HSWSTeamEntryReq { TeamNo = Team.IDTeamNo });
        second.Send(new HSWSTeamEntryReq { TeamNo = Team.IDTeamNo });
        // Both guests choose before the player does, so the player's own choice completes the set
        // and brings up the question with their names.
        Choose(first);
        Choose(second);
        ChooseSong();
        WaitForText(first.Account.Name);
        first.Dispose();
        // The player and the second guest are the two who remain. The question stays open and has
        // to drop the name of the one who left.
        WaitFor(() => Team.TeamPlayers.Count == 2, "the end of one");
        Seconds(0.5);
        Picture("host asked about two");
        Assert.DoesNotContain(Texts(TopDialog!.Object), text => text.Contains(first.Account.Name, StringComparison.Ordinal));

        // Whoever comes chooses a song first.
        late.Send(new HSWSTeamEntryReq { TeamNo = Team.IDTeamNo });
        // The newcomer has no song yet, so the question has to close until there are three choices
        // for three players.
        WaitFor(() => Team.TeamPlayers.Count == 3 && TopDialog == null, "the third");
        Choose(late);
        WaitForText("TXT_UI@IDRoom_HostConfirm_Title");
        Server.Fail<HSWSTnSongSelectConfirmReq>(Fault.Silence);

        // Until the server has answered too, nothing else can be pressed, whatever opens meanwhile. Another tap would wait for that.
        Until(() => CanTap("Buttons/Ok", TopDialog!.Object), "the question");
        TapInHaste("Buttons/Ok", TopDialog!.Object);
        Until(() => Server.Received<HSWSTnSongSelectConfirmReq>().Count == 1, "the answer");
        Seconds(1);
        // A second after the answer was sent the input is still held, since the server keeps
        // silent. Without this a second press could send another answer.
        Assert.True(InputBlock.Overall!.IsGuarding);
        // Once the wait for the server is given up, the question is back and Yes has to work in
        // the ordinary way.
        WaitFor(() => TopDialog != null, "the question");
        TapText("TXT_UI@IDRoom_HostConfirm_Yes");
        WaitForText("TXT_UI@IDRoom_SongLot_Hint");
    }

    [Fact]
    public void A_friend_may_enter_while_the_host_alone_has_chosen_and_their_songs_survive_another_screen()
    {
        OpenHome();
        CreateRoom();
        Tap("InviteRoot/CloseButton");
        ChooseSong();
        WaitForText("TXT_UI@IDRoom_HostConfirm_Title");
        using var friend = new SocketPlayer(Server);
        friend.Send(new HSWSTeamEntryReq { TeamNo = Team.IDTeamNo });
        // With nobody else in the room the host's own song was enough for the question. The friend
        // has none yet, so the question is withdrawn.
        WaitFor(() => Team.TeamPlayers.Count == 2 && TopDialog == null, "the friend");
        Choose(friend);
        WaitForText("TXT_UI@IDRoom_HostConfirm_Title");
        TapText("TXT_UI@IDRoom_HostConfirm_No");
        // The refusal takes back the host's own song but keeps the friend's, and that remaining
        // one must outlast the change of scene below.
        WaitFor(() => IDRoomSongSelectManager.I.SongSelects.Count == 1, "the friend's song alone");

        // As a hero's story does.
        GameInstance.Instance!.GotoHomeMenuScene(NeedCheckDownload: false, isTutorialEnd: false);
        WaitFor(() => IsHomeIdle && CanTap("ToSongSelect") && CanTap("ExitButton"), "the next home");
        Assert.Equal(friend.Account.Id, Assert.Single(IDRoomSongSelectManager.I.SongSelects).PlayerId);
        WaitForText("TXT_UI@General_IDRoomAvatar_SongSelect");
    }

    [Theory]
    [InlineData(true, "TXT_UI@General_IDRoom_TeamBreakPush")]
    [InlineData(false, "The connection was lost and you have left room")]
    public void Who_reads_a_story_while_their_room_ends_hears_of_it_afterwards(bool isHostGone, string message)
    {
        OpenHome();
        using var host = JoinRoom();
        StoryListEpisodeCell.OpenStoryScene(StoryModel.Get(101), Vay.HomeMenu.EntryParam.RebuildScene.Invalid);
        WaitFor(() => MainScene.Alive()?.Get<ZRNStoryPlayer>() is { IsPlaying: true }, "the story");
        (isHostGone ? host.Dispose : (Action)OwnConnection.Cut)();
        // The Team state changes during the story, but the message has to be held back until the
        // player is home again.
        WaitFor(() => !Team.IsSelfInIDRoom, "the end of the room");
        Seconds(2);
        Assert.Null(TopDialog);

        // What has happened meanwhile is fetched on this way home too.
        var refreshes = Refreshes();
        Back();
        TapText("TXT_UI@Story_Button01");
        Dismiss(message);
        // Exactly one more full refresh: none would leave the home with old data, and two would
        // mean that the way home fetched it twice.
        Assert.Equal(refreshes + 1, Refreshes());
        WaitFor(() => Team.TeamType == TeamType.Free && CanTap("ToSongSelect"), "the square");

        // Other update requests ask for parts of the data and are left out, so that they cannot
        // disturb the count.
        int Refreshes() => Server.Received<PBAApiPlayerAssetsUpdateReq>().Count(request => request.ReqPlayerAssetsUpdateTypeList.Contains(ReqPlayerAssetsUpdateType.All));
    }

    [Fact]
    public void An_invitation_that_is_accepted_in_the_shop_closes_the_shop_and_a_dead_one_makes_way()
    {
        OpenHome();
        var gone = new SocketPlayer(Server);
        using var host = new SocketPlayer(Server, 1);
        Finish(StoreOpener.OpenAsync(StoreOpener.BoostPage));
        var number = host.OpenRoom();
        using var owner = new SocketPlayer(Server, 2);
        // A new group is offered to the player without an Invite call. It is the second invitation
        // here, behind the one to the room that is about to die.
        owner.Send(new HSWSTfLiveGroupCreateReq { SongInfoId = Song, VocalIndex = SongSoundMaster.DefaultVocalIndex });
        Invite(gone, gone.OpenRoom());
        WaitFor(() => IsShown("IdRoomRoot") && CanTap("JoinButton"), "the room's invitation");
        // The room ends while its invitation is still on show, so pressing JoinButton leads to a
        // refusal and the group's invitation moves up.
        gone.Dispose();
        Tap("JoinButton");
        Dismiss("TXT_GEN@TeamEntryResult_ErrNoExist");
        WaitFor(() => IsShown("LetsPlayRoot") && CanTap("JoinButton"), "the group's invitation");
        Invite(host, number);
        WaitFor(() => IsShown("IdRoomRoot") && CanTap("JoinButton"), "the other room's invitation");
        Tap("JoinButton");
        // Being in the room is not enough: the shop has to be gone as well, with the home as the
        // top scene.
        WaitFor(() => Team.IsSelfInSameIDRoom(number) && TopScene == SceneKeyDef.HomeMenu && CanTap("ExitButton"), "the room");
        Picture("room after shop");
    }

    [Fact]
    public void The_players_to_invite_go_with_the_room()
    {
        OpenHome();
        CreateRoom();
        Tap("TornValeInviteButton");
        Assert.NotNull(TopDialog);
        OwnConnection.Cut();
        // The list of players also counts as a dialog, so the condition waits for one of another
        // kind. The count afterwards shows that the list is not hidden beneath it.
        WaitFor(() => TopDialog is not null and not ZRNIDRoomInvitePlayerController, "the message");
        Seconds(1);
        Assert.Equal(1, NewDialogManager.I.ShowingDialogCount);
    }

    /// <summary>The server does what is asked, but its answer comes too late.</summary>
    [Theory]
    [InlineData("room")]
    [InlineData("group")]
    [InlineData("own group")]
    public void After_a_late_answer_player_and_server_agree(string asked)
    {
        OpenHome();
        using var host = new SocketPlayer(Server);
        // The own group is delayed at its creation, the other two at the entry. In each case the
        // server has acted although the game gives up waiting.
        if (asked == "own group")
        {
            Server.Fail<HSWSTfLiveGroupCreateReq>(Fault.DelayResponse);
            ChooseSong();
            TapWhenReady("ToLetsPlayButton");
        }
        else
        {
            Server.Fail<HSWSTfLiveGroupEntryReq>(Fault.DelayResponse);
            if (asked == "room")
            {
                var number = host.OpenRoom();
                // Armed after the host's room is open, so that the fault is left for the player's
                // own entry.
                Server.Fail<HSWSTeamEntryReq>(Fault.DelayResponse);
                Invite(host, number);
            }
            else
            {
                host.Send(new HSWSTfLiveGroupCreateReq { SongInfoId = Song, VocalIndex = SongSoundMaster.DefaultVocalIndex });
            }

            TapWhenReady("JoinButton");
        }

        WaitForToast(MasterManager.GetText("TXT_GEN@HomeWebSocket_OnDisconnect_OutGame_NoReconnect"));
        // The game has to connect again and end up in the team where the server sees the player,
        // not in the room or group it had asked for.
        WaitFor(() => Team.TeamType == TeamType.Free && Team.TeamId == RoomOnServer?.Id, "the same room");
        Seconds(2);
        Assert.Equal(Team.TeamId, RoomOnServer!.Id);
        // Membership in a group is checked on both sides, because the server had already carried
        // out the request whose answer came late.
        Assert.False(Team.IsSelfInLetsPlayGroup || RoomOnServer.Groups.Exists(group => group.Record.PlayerIdList.Contains(Account.Id)));
        ReturnHome();
    }

    /// <summary>
    /// Creating the group is what brings up its invitation, so no other notice should be open at
    /// the call. Returns when the preparation can be tapped.
    /// </summary>
    private void JoinGroup(SocketPlayer owner, int song)
    {
        owner.Send(new HSWSTfLiveGroupCreateReq { SongInfoId = song, VocalIndex = SongSoundMaster.DefaultVocalIndex });
        TapWhenReady("JoinButton");
        WaitFor(() => CanTap("ToLiveOrPrimeButton"), "the preparation");
    }

    /// <summary>
    /// Takes the group's index from the player's own Team, so the player has to be a member
    /// already. The preparation ends first, then the offer to others.
    /// </summary>
    private static void Begin(SocketPlayer owner)
    {
        owner.Send(new HSTfLiveGroupPrepEnd.HSWSTfLiveGroupPrepEndReq { LiveGroupIndex = Team.LetsPlayGroupIndex });
        owner.Send(new HSTfLiveGroupOfferEnd.HSWSTfLiveGroupOfferEndReq { LiveGroupIndex = Team.LetsPlayGroupIndex });
    }

    /// <summary>
    /// Leaves the message open for the caller to close. If the server is to be lost, the cut comes
    /// while the message is being read, and the wait makes sure that the game has noticed.
    /// </summary>
    private void ReadThatItCannotStart(string where, bool isServerLost)
    {
        WaitForText("TXT_UI@SongSelect_CannotStart");
        if (isServerLost)
        {
            OwnConnection.Cut();
            WaitFor(() => Team.TeamType == TeamType.Invalid, "the loss of the server");
        }

        Seconds(1);
        Picture($"{where} song cannot start");
    }

    /// <summary>
    /// Points the charts of Song, in both tables, to an asset that does not exist. The records have
    /// different types, hence the list of objects, and the field name taken from one type has to
    /// fit the other too.
    /// </summary>
    private static void LoseCharts()
    {
        foreach (var chart in MasterManager.SongChartMaster.Records[Song].Values.Concat<object>(MasterManager.SongChart2DMaster.Records[Song].Values))
        {
            chart.Edit(nameof(SongChartMasterRecord.ChartDataAsset), "NoSuchChart");
        }
    }

    /// <summary>
    /// Goes straight to the server without a look at the sender's state, so callers let the partner
    /// enter a room first.
    /// </summary>
    private static void Choose(SocketPlayer player) => player.Send(new HSWSTnSongSelectReq { SongInfoId = Song, VocalIndex = SongSoundMaster.DefaultVocalIndex });
}
