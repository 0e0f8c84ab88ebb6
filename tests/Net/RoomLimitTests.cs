using HSTfLiveGroupEntry;
using HSTnSongSelect;
using HSTnSongSelectConfirm;
using LSRoomReconnect;
using PBCommonItem;
using PBCommonProfile;
using Tempolane.Engine;
using Tempolane.StandIn;
using Vay;

namespace Tempolane.Tests.Net;

/// <summary>Full groups and results, and what can go wrong between the choice of a song and its start.</summary>
public sealed class RoomLimitTests : OnlineRoomFixture
{
    [Fact]
    public void The_fifth_member_ends_the_offer_and_the_deadline_starts_the_live()
    {
        OpenHome();
        // Four members and the player make the five of a full group.
        var members = Enumerable.Range(0, 4).Select(index => new SocketPlayer(Server, index)).ToList();
        ChooseSong();
        TapWhenReady("ToLetsPlayButton");
        WaitFor(() => CanTap("LetsPlayFooter/LeaveButton"), "the group");
        // The group's index is known only after the player has opened it, so the members cannot
        // enter earlier.
        members.ForEach(member => member.Send(new HSWSTfLiveGroupEntryReq { LiveGroupIndex = Team.LetsPlayGroupIndex }));
        WaitForText("Begins in");
        WaitFor(() => !IsShown("LetsPlayFooter"), "the end of the offer", seconds: 10);
        WaitFor(() => CanTap("Decide"), "the live");
        members.ForEach(member => member.Dispose());
    }

    [Fact]
    public void A_preparation_that_the_server_never_ends_leads_home()
    {
        OpenHome();
        CreateRoom();
        Tap("InviteRoot/CloseButton");
        // The test itself announces this draw, with a limit 30 seconds ahead of the server's
        // clock. The game prepares for a live, but no ending of the preparation will follow.
        var drawn = new HSWSTnSongSelectFinishPush { TeamId = Team.TeamId, SongInfoId = 100100, VocalIndex = SongSoundMaster.DefaultVocalIndex, SongLivePrepLimitDt = Server.Now + 30 };
        // Single holds because no other player is connected here.
        Server.Edit(() => Server.Connections(SocketProtocol.Home).Single().Push(drawn));
        TapWhenReady("ToLiveOrPrimeButton");
        ReturnHomeFromMessage();
    }

    [Fact]
    public void A_live_that_the_server_never_starts_leads_home()
    {
        OpenHome();
        ChooseSong();
        TapWhenReady("ToLiveOrPrimeButton");
        WaitFor(() => CanTap("Decide"), "the live");
        // Filled in before the player decides, so that the server does not send a start of its own
        // and the game waits in vain.
        Server.Edit(() => Server.Group<LiveEndpoints>().FindRoom(Vay.Network.LiveWebSocket.I.ReqHeader.RoomId)!.StartPush = new());
        Tap("Decide");
        ReturnHomeFromMessage();
    }

    [Theory]
    [InlineData(false, "TXT_ERR@Network_Text")]
    [InlineData(true, "TXT_GEN@MatchingPrepResult_ErrInvalid")]
    public void A_server_that_goes_while_a_live_starts_is_missed_in_one_message(bool isLooking, string message)
    {
        OpenHome();
        // With 0 failures the preparation succeeds and the game gets as far as the matching, whose
        // join is never answered. With 9 the preparation itself keeps failing. The two cases thus
        // end in different messages.
        Server.Fail<PBAApiMatchingPrep.PBAApiMatchingPrepReq>(Fault.Cut, isLooking ? 0 : 9);
        Server.Fail<MSJoin.MSWSJoinReq>(Fault.Silence, 9);
        ChooseSong();
        WaitFor(() => CanTap("ToLiveOrPrimeButton"), "the preparation");
        TapInHaste("ToLiveOrPrimeButton");
        if (isLooking)
        {
            // The cut must come after the join has arrived, or the matching connection might not
            // exist yet.
            WaitFor(() => Server.Received<MSJoin.MSWSJoinReq>().Count > 0, "the matching");
        }

        // The connections are copied into a list first, since cutting them may change the
        // collections they come from.
        Server.Connections(SocketProtocol.Home).Concat(Server.Connections(SocketProtocol.Matching)).ToList().ForEach(connection => connection.Cut());
        WaitForText(message);
        // A second message would need a moment to appear, so its absence is checked only after a
        // pause.
        Seconds(2);
        Assert.DoesNotContain(MasterManager.GetText("TXT_SYS@D05-MatchingFailed"), Texts());

        // Who closes the game over the message leaves nothing behind that fails.
        Restart();
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_socket_that_is_cut_after_the_draw_ends_in_the_live_or_at_home(bool isReady)
    {
        OpenHome();
        using var member = new SocketPlayer(Server);
        ConfirmSongsWith(member);
        WaitFor(() => IsShown("DecisionRoot"), "the drawn song");
        WaitFor(() => CanTap("ToLiveOrPrimeButton"), "the preparation");
        if (isReady)
        {
            Tap("ToLiveOrPrimeButton");
        }

        // The member is connected to the home as well, so the connection has to be picked by its
        // account.
        Server.Connections(SocketProtocol.Home).Single(connection => connection.Player == Account).Cut();
        WaitFor(() => TopDialog != null, "the message");
        Seconds(1);
        Back();
        // Both outcomes are right, depending on how far the start had got when the socket was cut.
        // The long limit leaves room for the waiting times on the way.
        WaitFor(() => CanTap("Decide") || CanTap("ToSongSelect"), "a way on", seconds: 120);
    }

    [Fact]
    public void A_new_name_look_frame_and_label_of_another_player_show_on_the_square()
    {
        OpenHome();
        using var other = new SocketPlayer(Server);
        WaitForText(other.Account.Name);
        // The name looks like markup on purpose: the square must show the <i> as it was typed.
        Server.Edit(() => other.Account.Name = "<i>Juniper");
        other.Send(new HSPlayerNameChange.HSWSPlayerNameChangeReq());
        WaitForText("<i>Juniper");

        var slot = Home.Players.GetPlayerAvatarIndex(other.Account.Id);
        var avatar = Home.getAvatars()[slot].Object;
        // Frame and look are chosen to differ from the present ones, as the later checks would
        // otherwise pass without any change.
        var frame = MasterManager.ItemInfoMaster.Records.Values.First(item => item.ItemType == ItemType.Frame && item.ItemInfoId != other.Account.Favo.FrameItemInfoId);
        var label = MasterManager.ProfileLabelInfoMaster.Records.Keys.Last();
        var look = Server.Players.MadeUp.First(third => !third.Avatar.Equals(other.Account.Avatar)).Avatar;
        // The account changes first and the other player's requests follow, because those carry no
        // values and can only make the server pass on what the account holds.
        Server.Edit(() =>
        {
            (other.Account.Avatar, other.Account.Favo.FrameItemInfoId) = (look, frame.ItemInfoId);
            Server.Connections(SocketProtocol.Home).Single(connection => connection.Player == Account).Push(
                new HSProfileLabelSetting.HSWSProfileLabelSettingPush { PlayerId = other.Account.Id, ProfileLabelSettingInfoList = { new ProfileLabelSettingInfo { SettingNo = 1, ProfileLabelInfoId = label } } });
        });
        other.Send(new HSPlayerAvatarChange.HSWSPlayerAvatarChangeReq());
        other.Send(new HSPlayerFrameItemChange.HSWSPlayerFrameItemChangeReq());
        WaitFor(() => avatar.GetAllInChildren<UIImage>().Exists(image => image.Sprite?.Name == frame.ImageAsset), "the new frame");
        Assert.Contains(avatar.GetAllInChildren<ZRNProfileLabelItem>(), item => item.Model?.Id == label);
        Assert.Equivalent(look.ToLook(), LookOnSquare(other.Account.Id));
    }

    [Fact]
    public void A_refused_confirmation_says_why()
    {
        OpenHome();
        // Replaced before the room opens, so that the host's only confirmation already meets the
        // refusal.
        Server.Replace<HSWSTnSongSelectConfirmReq>(_ => new HSWSTnSongSelectConfirmResp { TnSongSelectConfirmResult = TnSongSelectConfirmResult.ErrNoLeader });
        using var member = new SocketPlayer(Server);
        ConfirmSongsWith(member);
        WaitForText("TXT_UI@IDRoom_HostConfirm_ErrNoLeader");
    }

    [Fact]
    public void The_song_keeps_its_time_while_the_connection_is_cut_and_the_server_is_silent()
    {
        OpenHome();
        ChooseSong();
        TapWhenReady("ToLiveOrPrimeButton");
        StartSong();
        Seconds(10);
        var music = BeatSyncManager.Instance!.CurrentMusicTime;
        // The error is how far the music's step in a frame differs from the frame's own length. A
        // step from 10.000 to 10.016 in a frame of 0.016 gives 0, while music that stands still
        // for that frame gives 0.016, eight times the limit below.
        var (last, longestError) = (music.Second, 0f);
        // Both new values are worked out before either is stored, so the difference uses the time
        // of the previous frame. The using ends the measuring with the block.
        using (Loop.Current.On(FrameStep.EndOfFrame, () => (last, longestError) = (music.Second, Math.Max(longestError, Math.Abs(music.Second - last - GameTime.Delta)))))
        {
            Server.Fail<LSWSRoomReconnectReq>(Fault.Silence);
            Server.Connections(SocketProtocol.Live).Single().Cut();
            // Two requests show that the silent first one was given up and repeated; an empty
            // queue shows that the second was answered.
            WaitFor(() => Server.Received<LSWSRoomReconnectReq>().Count >= 2 && Vay.Network.LiveWebSocket.I.IsEmpty, "the second try");
            Seconds(2);
        }

        Assert.Equal((true, null), (IsPlaying, TopDialog));
        Assert.InRange(longestError, 0, 0.002);
    }

    [Fact]
    public void A_full_result_shows_labels_and_an_npc_and_a_retry_offers_missing_boost_points()
    {
        OpenHome();
        // Added before the live, since it has to change the result at the moment the live
        // finishes.
        Server.AddListener(new Praise());
        EnterWithFourSilentPlayers();
        StartSong();
        WaitForRewards();
        var likedBy = new List<string>();
        // The notices replace one another, so each text is collected as it appears, and only once
        // although it is seen in many frames.
        WaitFor(() =>
        {
            if (IsShown("NoticeText") && !likedBy.Contains(Text("NoticeText")))
            {
                likedBy.Add(Text("NoticeText"));
            }

            return likedBy.Count == 3;
        }, "the heroes' likes");

        // Who stands further in front on the stage comes first.
        Assert.All(likedBy.Zip((int[])[1, 5, 3]), like => Assert.StartsWith(MasterManager.GetText($"TXT_GEN@CharaFullName_0{like.Second}"), like.First));
        Tap("Buttons/Next");
        WaitForText("TXT_LABEL@Favo_2");
        Picture("result-five-players");
        Assert.True(IsShown("NpcImage"));

        // The number of views is not fixed here: Next is pressed every two seconds until Retry can
        // be tapped.
        WaitFor(() =>
        {
            Tap("Buttons/Next");
            Seconds(2);
            return CanTap("Buttons/Retry");
        }, "the last view");
        // One more than the player has, so that the retry must run into the shortage. The first
        // dialog is dismissed, and the second is accepted with the purchase.
        Context.ConsumeBoostNum = PlayerInfoModel.Get().BoosterPointLatest + 1;
        Tap("Buttons/Retry");
        Assert.IsType<ZRNSongSelectShortageDialog>(TopDialog);
        Back();
        Tap("Buttons/Retry");
        Tap("ExpandButton");
        // The first request belongs to the live just played. A count of 2 also shows that the
        // dismissed dialog sent none.
        WaitFor(() => Server.Received<PBAApiMatchingPrep.PBAApiMatchingPrepReq>().Count == 2, "the second matching");
        Assert.True(Server.Received<PBAApiMatchingPrep.PBAApiMatchingPrepReq>()[^1].IsBuyBoostPoint);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void One_good_player_of_five_has_a_fever_only_with_the_debug_switch(bool isOn)
    {
        OpenHome();
        // Set before the live is entered, so that the chart runs with the switch from its
        // beginning.
        PlayerController.Player.DebugGameConfigUseCase.Model!.EnableInagmeDebugFever = isOn;
        DeveloperTools.Load();
        EnterWithFourSilentPlayers();
        StartSong();
        var chart = DeveloperTools.FindAll<Vay.Ingame.ChartPlayer>().Single();
        // Only after the fever's time has come does its absence mean anything; before that, both
        // cases would look alike.
        WaitFor(() => !chart.IsBeforeFeverTiming, "the fever's time", seconds: 200);
        Assert.Equal(isOn, chart.IsFeverModeNow);
    }

    /// <summary>
    /// Fills a live that has already been entered by pushing four made-up players to the game. They
    /// have no connection and never send a score. The first is marked as an NPC, the other three as
    /// players, and with the own player the context must count five.
    /// </summary>
    private void EnterWithFourSilentPlayers()
    {
        ChooseSong();
        TapWhenReady("ToLiveOrPrimeButton");
        WaitFor(() => CanTap("Decide"), "the live");
        var others = Server.Players.MadeUp.Take(4).Select((other, index) => new LSCommon.PBLivePlayer
        {
            PlayerId = other.Id,
            PlayerName = other.Name,
            AvatarInfo = other.Avatar,
            LivePlayerType = index == 0 ? PBCommon.LivePlayerType.NpcDummy : PBCommon.LivePlayerType.Player,
        });
        Server.Edit(() => Server.Connections(SocketProtocol.Live).Single().Push(new LSMemberAdd.LSWSMemberAddPush { AddPBLivePlayerList = { others } }));
        WaitFor(() => Context.LivePlayers.Count == 5, "the others");
    }

    private void ReturnHomeFromMessage()
    {
        // The game gives up only after its own waiting time, hence the long limit.
        WaitForText("TXT_SYS@D05-MatchingFailed", seconds: 150);
        TapText("TXT_SYS@Button_ToHome");
        WaitFor(() => IsHomeIdle && CanTap("ToSongSelect"), "the home");
    }

    private sealed class Praise : EndpointGroup
    {
        protected override void OnLiveFinished(FinishedLive live)
        {
            // The order 3, 1, 5 differs on purpose from the 1, 5, 3 that the test expects, so that
            // the game has to sort by place on the stage and cannot just follow the list.
            live.Result.HeroLiveFavoList.Add(((int[])[3, 1, 5]).Select(hero => new PBCommonFavo.HeroLiveFavo { HeroInfoId = hero, AddFavoPoint = 1, TargetPlayerId = live.Player.Id }));
            var labels = Enumerable.Range(1, 2).Select(id => new PBCommonFavo.FavoLabelInfo { FavoLabelInfoId = id });
            var own = live.Result.PlayerFavoLabelInfoList.Single().FavoLabelInfoList;
            // The earned labels are replaced by 1 and 2, which makes the text for label 2 certain
            // to appear whatever the play was like.
            own.Clear();
            own.AddRange(labels);
        }
    }
}
