using HSTfLiveGroupOfferEnd;
using Tempolane.Engine;
using Tempolane.Tests.Net;
using Vay;
using static Vay.ZRNHomeMenuController;

namespace Tempolane.Tests.Screens;

public sealed class HomeLetsPlayTests : HomeRoomFixture
{
    private const int Group = 0;
    private const string GivenUp = "TXT_SYS@D05-MatchingFailed";

    private readonly HomeLetsPlay _group;
    private readonly ZRNLetsPlayFooter _footer;

    public HomeLetsPlayTests()
    {
        _footer = Assets.Get<SceneTemplate>("LetsPlayFooter", Parts.Home)!.Instantiate<ZRNLetsPlayFooter>(Parts.Home.Transform);
        _group = new HomeLetsPlay(Parts, _footer, Template<ZRNLetsPlayCreateExistDialog>("LetsPlayCreateExistDialog"), static () => { });
        _group.Init();
        Finish(Team.HsFreeRoomEntryAsync(default, showDialog: false));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_end_of_the_offer_may_come_before_or_after_the_own_preparation(bool isOfferOverFirst)
    {
        // The same two events run in either order and must meet in PrepFinishOfferEnd; whichever
        // comes first may not undo or block the other.
        Action[] steps = [_group.OnLetsPlayMemberCheckConfirmed, () => EndOffer(seconds: 60)];
        Array.ForEach(isOfferOverFirst ? [.. steps.Reverse()] : steps, static step => step());
        Assert.Equal(LetsPlaySongSeq.PrepFinishOfferEnd, _group.Sequence);
    }

    /// <param name="endsAfter">When the group ends; the server's deadline is after 5 s, and its last grace ends after 25 s.</param>
    [Theory]
    [InlineData(null, 1)]
    [InlineData(3, 0)]
    [InlineData(15, 0)]
    public void A_group_whose_live_never_starts_is_given_up_once_unless_it_has_ended(int? endsAfter, int messages)
    {
        EndOffer(seconds: 5);
        // The same news comes twice, yet the message may appear just once, so the second call must
        // not start a second wait that also gives up.
        EndOffer(seconds: 5);
        if (endsAfter is { } wait)
        {
            Seconds(wait);
            Team.GroupEnded.OnNext(TeamManager.GroupEnd.GivenUp);

            // The time of the next group is its own.
            EndOffer(seconds: 60);
        }

        // Thirty more seconds go past the first group's 25 s in all rows but stay short of the
        // next group's 60 s, so a message counted here can come from the first group alone.
        Seconds(30);
        Assert.Equal(messages, Count(GivenUp));
    }

    [Fact]
    public void A_host_whose_start_is_refused_can_try_again_and_the_groups_end_takes_the_offer_away()
    {
        Finish(Team.HsLetsPlayGroupCreateAsync(100100, SongSoundMaster.DefaultVocalIndex, default));
        WaitFor(() => _group.Sequence == LetsPlaySongSeq.PrepFinish, "the group");
        Assert.Equal((LetsPlaySongSeq.PrepFinish, true, false), (_group.Sequence, _footer.Object.ActiveSelf, Parts.InputGuard.IsActive));

        // With times at 1 the refusal is used up by the first press, and later requests get the
        // server's own answer.
        Server.Replace<HSWSTfLiveGroupOfferEndReq>(_ => new HSWSTfLiveGroupOfferEndResp { TfLiveGroupOfferEndResult = TfLiveGroupOfferEndResult.ErrNotOwner }, times: 1);
        // A guest has to join first, because the footer's DecideButton cannot be tapped with one
        // player.
        using var guest = new SocketPlayer(Server);
        guest.Send(new HSTfLiveGroupEntry.HSWSTfLiveGroupEntryReq { LiveGroupIndex = Team.LetsPlayGroupIndex });
        WaitFor(() => Team.OwnGroup!.PlayerIdList.Count == 2, "the guest");
        Tap("DecideButton");
        WaitForText("TXT_GEN@LiveGroupOfferEndResult_ErrNotOwner");
        TapText("TXT_UI@General_CloseButton");
        Assert.True(CanTap("DecideButton"));

        Finish(Team.HsLetsPlayGroupLeaveAsync(Team.LetsPlayGroupIndex));
        Assert.Equal((LetsPlaySongSeq.Idle, false), (_group.Sequence, _footer.Object.ActiveSelf));
    }

    [Fact]
    public void Whoever_comes_or_goes_as_the_host_presses_changes_no_button()
    {
        var pressed = new List<string>();
        (_footer.OnHostLeaveGroupDecide, _footer.OnHostStartDecide) = (() => pressed.Add("give up"), () => pressed.Add("begin"));
        _footer.Show();
        foreach (var players in (int[])[1, 2, 1])
        {
            _footer.UpdateWaitingPlayersCount(players);
            Seconds(0.5);
            Assert.Equal(players == 2, CanTap("DecideButton"));
            // Player.Tap presses without waiting for the button to be usable, which it is not with
            // one player. So the first and third rounds add just "give up", the second "begin" and
            // "give up".
            Player.Tap("DecideButton");
            Tap("LeaveButton");
        }

        Assert.Equal(["give up", "begin", "give up", "give up"], pressed);
    }

    [Fact]
    public void A_group_on_its_way_into_the_live_does_without_the_home_server()
    {
        // In this step the live is about to start, so a lost room, a new deadline and another
        // ready signal must all leave the sequence alone.
        _group.Sequence = LetsPlaySongSeq.AllPrepFinish;
        Team.GroupEnded.OnNext(TeamManager.GroupEnd.RoomLost);
        EndOffer(seconds: 5);
        Finish(_group.OnLetsPlayReadyToGoLiveAsync());
        Assert.Equal(LetsPlaySongSeq.AllPrepFinish, _group.Sequence);
    }

    /// <summary>
    /// The deadline is a point in server time, not a duration. The task is not awaited, as the
    /// tests have to play time on while it waits.
    /// </summary>
    private void EndOffer(int seconds) => _group.OnLetsPlayPlayerOfferEndAsync(Group, Server.Now + seconds).Forget();
}
