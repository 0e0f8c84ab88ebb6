using HSTnSongSelectConfirm;
using Tempolane.Engine;
using Tempolane.StandIn;
using Vay;
using static Vay.ZRNHomeMenuController;

namespace Tempolane.Tests.Screens;

public sealed class HomeIDRoomTests : HomeRoomFixture
{
    private const string Question = "TXT_UI@IDRoom_HostConfirm_Title";
    private const string EndOfRoom = "TXT_UI@General_IDRoom_TeamBreakPush";

    private readonly HomeIDRoom _room;

    public HomeIDRoomTests()
    {
        _room = new HomeIDRoom(Parts, Template<ZRNIDRoomSongLotDialog>("IDRoomSongLotDialog"));
        var number = 0;
        // The callback stores the new room's number in the local variable, which the entry below
        // needs.
        Server.Edit(() => number = Server.Group<HomeEndpoints>().Create(Account, new()).TeamNo);
        Finish(Team.HsIDRoomEntryAsync(number, TeamManager.RoomRole.Host, default));
        Assert.True(Team.IsSelfInIDRoom);
    }

    [Fact]
    public void A_refused_answer_to_the_question_can_be_given_again_and_closing_it_is_no_answer()
    {
        // One refusal, then one success; a third request would find the queue empty and throw.
        var answers = new Queue<TnSongSelectConfirmResult>([TnSongSelectConfirmResult.ErrNoLeader, TnSongSelectConfirmResult.Success]);
        Server.Replace<HSWSTnSongSelectConfirmReq>(_ => new HSWSTnSongSelectConfirmResp { TnSongSelectConfirmResult = answers.Dequeue() });
        Ask();
        // Ending the stay takes the question away without sending an answer, hence no dialog and
        // no request.
        Team.Stay.End();
        Settle();
        Assert.Equal((0, 0), (Count(Question), Server.Received<HSWSTnSongSelectConfirmReq>().Count));
        Team.Stay.Begin();

        Ask();
        TapText("TXT_UI@IDRoom_HostConfirm_Yes");
        WaitForText("TXT_UI@IDRoom_HostConfirm_ErrNoLeader");
        TapText("TXT_UI@General_CloseButton");

        Ask();
        TapText("TXT_UI@IDRoom_HostConfirm_Yes");
        WaitFor(() => Server.Received<HSWSTnSongSelectConfirmReq>().Count == 2, "the accepted answer");

        // The answer has led to a draw.
        _room.Sequence = IDRoomSongSeq.SongLot;
        // In the draw step the same call has to open nothing.
        _room.OpenIDRoomFinalConfirmGoDialog();
        Settle();
        Assert.Equal(0, Count(Question));

        void Ask()
        {
            // The call is made twice on purpose: the second must not add another question to the
            // one already open or on its way.
            _room.OpenIDRoomFinalConfirmGoDialog();
            _room.OpenIDRoomFinalConfirmGoDialog();
            Settle();
            Assert.Equal(1, Count(Question));
        }
    }

    [Fact]
    public void An_unanswered_question_comes_back_once()
    {
        Server.Fail<HSWSTnSongSelectConfirmReq>(Fault.Silence);
        _room.OpenIDRoomFinalConfirmGoDialog();
        Settle();
        // Return answers the question; the request is out and the question closed although the
        // server stays silent.
        Player.Seconds(1).Key(Key.Return).Seconds(1);
        Assert.Equal((1, 0), (Server.Received<HSWSTnSongSelectConfirmReq>().Count, Count(Question)));

        // A guest chooses another song, and the server asks anew.
        _room.OpenIDRoomFinalConfirmGoDialog();
        WaitForToast(MasterManager.GetText("TXT_GEN@CommonResponseCode_ErrInvalid"));
        Settle();
        // The total of one dialog shows that the failed request put up neither a second question
        // nor an error dialog beside the new one.
        Assert.Equal((1, 1), (Count(Question), NewDialogManager.I.ShowingDialogCount));
    }

    [Fact]
    public void The_end_of_the_room_is_told_once_and_only_until_the_time_is_up()
    {
        _room.Sequence = IDRoomSongSeq.DeckEdit;
        Team.EndOfRoom = MasterManager.GetText(EndOfRoom);
        // This first call stays pending while its message is open; the second one must return at
        // once without a message of its own.
        var message = _room.ShowTeamBreakPushDialogAsync();
        Finish(_room.ShowTeamBreakPushDialogAsync());
        Assert.Equal((1, false), (Count(EndOfRoom), message.IsCompleted));
        // The end of the time closes the message, which lets the first call finish, and moves the
        // step from DeckEdit to PrepFinish.
        _room.OnIDRoomCountdownTimeOver();
        Finish(message);
        Assert.Equal((0, IDRoomSongSeq.PrepFinish), (Count(EndOfRoom), _room.Sequence));
    }

    [Theory]
    [InlineData(IDRoomSongSeq.SongLot)]
    [InlineData(IDRoomSongSeq.GetSongConfig)]
    public void A_start_that_comes_before_the_preparation_waits_for_it(IDRoomSongSeq step)
    {
        _room.Sequence = step;
        _room.GoLiveIDRoom();
        Seconds(1);
        Assert.Equal(step, _room.Sequence);
    }

    [Fact]
    public void A_start_that_waits_for_a_song_ends_with_it()
    {
        _room.Song.Begin();
        _room.Sequence = IDRoomSongSeq.GetSongConfig;
        _room.GoLiveIDRoom();
        // A second song begins while the start still waits for the first. That start belongs to
        // the first song, so reaching DeckEdit now must not set it off.
        _room.Song.Begin();
        _room.Sequence = IDRoomSongSeq.DeckEdit;
        Seconds(1);
        Assert.Equal(IDRoomSongSeq.DeckEdit, _room.Sequence);
    }

    [Fact]
    public void Once_the_live_begins_late_news_of_the_room_change_nothing_and_wait_for_the_next_home()
    {
        Team.EndOfRoom = MasterManager.GetText(EndOfRoom);
        _room.Sequence = IDRoomSongSeq.StartingLive;
        _room.GoLiveIDRoom();
        _room.OnIDRoomFinalCheckConfirmed();
        Finish(_room.ShowTeamBreakPushDialogAsync());
        Assert.Equal((IDRoomSongSeq.StartingLive, 0), (_room.Sequence, Count(EndOfRoom)));
        // The text has to stay in Team, because the next home takes it from there.
        Assert.NotNull(Team.EndOfRoom);
    }
}
