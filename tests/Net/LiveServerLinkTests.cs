using Google.Protobuf;
using LSLiveIGFeverScore;
using LSLiveIGScoreShare;
using LSLiveIGSkillInvoke;
using LSLiveResult;
using LSRoomReconnect;
using PBCommon;
using Tempolane.Engine;
using Tempolane.StandIn;
using Vay;
using Vay.Ingame;
using Vay.Network;

namespace Tempolane.Tests.Net;

/// <summary>What a live tells the server, in a room of its own but without a song.</summary>
public sealed class LiveServerLinkTests : OnlineScreenFixture
{
    private const int Song = 100100;

    private readonly LiveServerLink _link;
    /// <summary>
    /// Raised by the first callback given to a link. It shows how often the game was told that the
    /// live is lost, apart from any dialog on the screen.
    /// </summary>
    private int _losses;

    public LiveServerLinkTests()
    {
        // The room comes first because it puts its id into the request header, which the link's
        // messages rely on.
        OpenRoom(new());
        LiveWebSocket.I.ReqHeader.PlayerId = Account.Id;
        LiveWebSocket.I.Setup(new LiveWebSocketSetting { Uri = Server.SocketAddress(SocketProtocol.Live) });
        _link = new LiveServerLink(new SceneObject("Live").Transform, () => _losses++, () => { });
    }

    private static VolatileContext.Context Context => VolatileContext.Instance;

    [Fact]
    public void A_lost_server_is_told_once_and_the_live_stops_before()
    {
        _link.ShowNetworkErrorDialog();
        // The loss is reported within the call, while the dialog is not there yet. After the
        // second call and some frames there is one dialog, and the count is still 1.
        Assert.Equal((1, null), (_losses, TopDialog));
        _link.ShowNetworkErrorDialog();
        Settle();
        Assert.Equal((1, 1), (_losses, NewDialogManager.I.ShowingDialogCount));
    }

    /// <param name="lostAnswers">How often the server refuses; the last refusal may cross the news that the song is over.</param>
    [Theory]
    [InlineData(false, 0, false, 1, false)]
    [InlineData(false, 2, false, 3, false)]
    [InlineData(false, 2, true, 2, false)]
    [InlineData(true, 0, false, 0, false)]
    public void A_lost_room_is_asked_for_only_while_the_song_needs_it(bool isOver, int lostAnswers, bool endsMeanwhile, int requests, bool isTold)
    {
        // A song that is already over needs no room, so the first check must stop the series
        // before any request: the row with true expects 0.
        Context.IsLiveFinishPush = isOver;
        if (lostAnswers > 0)
        {
            // The refusals apply to the first requests, after which the server answers normally
            // again. With 2 refusals and no end of the song, the third request gets the room.
            Server.Replace<LSWSRoomReconnectReq>(_ =>
            {
                // Counts down only in the row where the song ends meanwhile. From 2, the first
                // refusal leaves 1 and the flag false. The second leaves 0 and sets the flag, so
                // no third request follows.
                Context.IsLiveFinishPush = endsMeanwhile && --lostAnswers == 0;
                return new LSWSRoomReconnectResp { RoomReconnectResult = RoomReconnectResult.ErrTimeout };
            }, lostAnswers);
        }

        Finish(_link.OnDisconnect());
        Assert.Equal((requests, isTold), (Server.Received<LSWSRoomReconnectReq>().Count, TopDialog != null));
    }

    /// <param name="breaks">How often the connection breaks again while the room is entered anew.</param>
    [Theory]
    [InlineData(false, Fault.Cut, 1, 2, 0)]
    [InlineData(false, Fault.LoseResponse, 2, 3, 0)]
    [InlineData(false, Fault.Cut, 99, 6, 1)]
    [InlineData(true, Fault.Cut, 99, 6, 1)]
    public void A_room_is_entered_again_by_one_series_of_requests(bool hasFinished, Fault fault, int breaks, int requests, int losses)
    {
        var hasEntered = false;
        // Connects the socket's event to the link by hand, since no live scene runs here to do it.
        LiveWebSocket.I.OnDisConnect += () => _link.OnDisconnect();
        _link.SendRoomEntryReq(_ => hasEntered = true);
        Until(() => hasEntered, "the room");
        // Set up after the room has been entered, so the faults hit the re-entry. The 99 breaks
        // outnumber the 6 requests after which the link gives up, while 1 or 2 breaks are followed
        // by one request that gets through.
        Server.Fail<LSWSRoomReconnectReq>(fault, breaks);
        // The break comes either from the finish request failing or from a cut of the idle
        // connection. Both must end in the same number of re-entry requests, although the finish
        // has a sender of its own waiting for the room.
        if (hasFinished)
        {
            Server.Fail<LSLiveFinish.LSWSLiveFinishReq>(fault, breaks);
            _link.SendFinishLive(12_345, 10, 9, 1, 0, 0, FullComboState.FullCombo, 0, 0, 10, isEnablePlayData: true, isCostumeChange: false);
        }
        else
        {
            Server.Connections(SocketProtocol.Live)[0].Cut();
        }

        Until(() => Server.Received<LSWSRoomReconnectReq>().Count == requests, "the requests");
        // The expected count is already reached here. The extra time would bring to light a second
        // series running beside the first, or a second report of the loss.
        Seconds(20);
        Assert.Equal((requests, losses, losses), (Server.Received<LSWSRoomReconnectReq>().Count, _losses, NewDialogManager.I.ShowingDialogCount));
    }

    [Theory]
    [InlineData(true, true, true)]
    [InlineData(true, false, false)]
    [InlineData(false, true, false)]
    public void The_result_is_fetched_with_score_and_replay_or_left_to_the_result_scene(bool hasFinished, bool hasReplay, bool isFetched)
    {
        // Null stands for a live without a replay, which leaves the result unfetched even after an
        // answered finish.
        ReplayDataManager.Instance!.SetReplayData(hasReplay ? new ReplayDataManager.ReplayData() : null);
        if (hasFinished)
        {
            _link.SendFinishLive(12_345, 10, 9, 1, 0, 0, FullComboState.FullCombo, 0, 0, 10, isEnablePlayData: true, isCostumeChange: false);
            Until(() => _link.IsReceivedLiveFinish, "the server's answer");
        }

        _link.SendLiveResultRequest(ReplayDataManager.ReplayDataVersion);
        Settle();
        // Exactly one of the two holds: the result is in the context, or the flag leaves its
        // creation for later. In the second case no request may have gone out.
        Assert.Equal((isFetched, !isFetched, isFetched ? 1 : 0), (Context.ResultInfo != null, Context.IsYetCreateResultData, Server.Received<LSWSLiveResultReq>().Count));
        Assert.Null(TopDialog);
    }

    [Theory]
    [InlineData(Fault.Cut)]
    [InlineData(Fault.LoseResponse)]
    public void A_connection_that_breaks_after_the_last_note_costs_no_result(Fault fault)
    {
        LiveWebSocket.I.OnDisConnect += () => _link.OnDisconnect();
        // The push tells that the song is over for the room, and the flag is what the link looks
        // at before it asks for a lost room.
        LiveWebSocket.I.OnLSWSLiveFinishPush += _ => Context.IsLiveFinishPush = true;
        ReplayDataManager.Instance!.SetReplayData(new ReplayDataManager.ReplayData());
        // The finish and the result request fail once each, so the connection breaks twice within
        // one ending.
        Server.Fail<LSLiveFinish.LSWSLiveFinishReq>(fault);
        Server.Fail<LSWSLiveResultReq>(fault);
        _link.SendFinishLive(12_345, 10, 9, 1, 0, 0, FullComboState.FullCombo, 0, 0, 10, isEnablePlayData: true, isCostumeChange: false);
        Until(() => _link.IsReceivedLiveFinish && Context.IsLiveFinishPush, "the end of the song");
        _link.SendLiveResultRequest(ReplayDataManager.ReplayDataVersion);
        Until(() => Context.ResultInfo != null || TopDialog != null, "the result");
        Assert.Equal((0, null), (_losses, TopDialog));
        // Two breaks bring two re-entries, and the result is asked for once in vain and once with
        // success.
        Assert.Equal((2, 2), (Server.Received<LSRoomReconnect.LSWSRoomReconnectReq>().Count, Server.Received<LSWSLiveResultReq>().Count));
        // The finish is sent again after its break, yet the record may count one finished play.
        Assert.Equal(1, Assert.Single(Account.Records).Value.PlayFinishCount);
    }

    [Fact]
    public void What_a_lost_live_still_had_to_send_does_not_end_the_next_one()
    {
        Server.Fail<LSLiveFinish.LSWSLiveFinishReq>(Fault.Cut);
        // The loss is declared before the finish is sent, so the finish belongs to a live that has
        // been given up.
        _link.ShowNetworkErrorDialog();
        _link.SendFinishLive(12_345, 10, 9, 1, 0, 0, FullComboState.FullCombo, 0, 0, 10, isEnablePlayData: true, isCostumeChange: false);
        Until(() => Server.Received<LSLiveFinish.LSWSLiveFinishReq>().Count > 0, "the end of the song");
        // The same link now enters another room. A finish still waiting to be repeated would go
        // out over this new connection and end the wrong live.
        OpenRoom(new());
        var hasEntered = false;
        _link.SendRoomEntryReq(_ => hasEntered = true);
        Until(() => hasEntered, "the next room");
        Seconds(1);
        Finish(_link.SendRoomEntryLoadEnd());
        // The first, cut finish is the one request allowed. Its repetition would make a second.
        Assert.Single(Server.Received<LSLiveFinish.LSWSLiveFinishReq>());
    }

    [Fact]
    public void Who_has_gone_to_the_start_hears_no_more_of_the_live_that_was_lost()
    {
        LiveWebSocket.I.OnDisConnect += () => _link.OnDisconnect();
        // Nine cuts outlast the six requests of a series, so the link is still trying when the
        // player leaves for the start.
        Server.Fail<LSLiveFinish.LSWSLiveFinishReq>(Fault.Cut, 9);
        Server.Fail<LSWSRoomReconnectReq>(Fault.Cut, 9);
        _link.SendFinishLive(12_345, 10, 9, 1, 0, 0, FullComboState.FullCombo, 0, 0, 10, isEnablePlayData: true, isCostumeChange: false);
        Until(() => Server.Received<LSLiveFinish.LSWSLiveFinishReq>().Count > 0, "the end of the song");
        GameInstance.GotoInitializeScene(isCacheClear: false);
        Until(() => MainScene is ZRNHomeMenuController, "the home");
        // Leaving must end the tries quietly: a late loss or dialog would appear over the home.
        Assert.Equal((0, null), (_losses, TopDialog));
    }

    [Fact]
    public void An_automatic_live_repeats_the_best_one_and_not_the_last()
    {
        // The best score stands in the middle, so neither the first nor the last replay could pass
        // for it.
        foreach (var score in new[] { 200, 900, 500 })
        {
            OpenRoom(new());
            ReplayDataManager.Instance!.SetReplayData(new ReplayDataManager.ReplayData { scoreRecord = [score] });
            // Every live has a link of its own, so the wait below is for this live's answer and
            // not for an earlier one.
            var link = new LiveServerLink(new SceneObject("Live").Transform, () => _losses++, () => { });
            link.SendFinishLive(score, 10, 9, 1, 0, 0, FullComboState.None, 0, 0, 10, isEnablePlayData: true, isCostumeChange: false);
            Until(() => link.IsReceivedLiveFinish, "the server's answer");
            link.SendLiveResultRequest(ReplayDataManager.ReplayDataVersion);
            Settle();
        }

        var sent = Server.Received<LSWSLiveResultReq>().Select(request => request.ReplayData).ToList();
        // The three replays must differ, or the comparison with the second one would prove
        // nothing.
        Assert.Equal(3, sent.Distinct().Count());
        Assert.Equal(sent[1], Server.Group<AutoLiveEndpoints>().Replay(Account, new() { SongInfoId = Song }).ReplayData);
    }

    /// <summary>The second song belongs to the event, and to no card's colour.</summary>
    [Theory]
    [InlineData(Song, 0, 40)]
    [InlineData(Song, 2, 120)]
    [InlineData(101600, 2, 240)]
    public void Boost_points_bring_the_event_points_that_they_promise_and_every_song_pays_confetti(int song, int boost, int eventPoints)
    {
        // This room replaces the one from the constructor, because the boost and the song are
        // fixed when a room is opened. For the first song, boost 2 turns 40 points into 120, and
        // the event's song doubles that to 240.
        OpenRoom(new() { UseBoostPoint = boost }, song);
        // Without replay data the link would leave the result to a later scene, and the wait for
        // it would not end well.
        ReplayDataManager.Instance!.SetReplayData(new ReplayDataManager.ReplayData());
        _link.SendFinishLive(100, 10, 9, 1, 0, 0, FullComboState.None, 0, 0, 10, isEnablePlayData: true, isCostumeChange: false);
        Until(() => _link.IsReceivedLiveFinish, "the server's answer");
        _link.SendLiveResultRequest(ReplayDataManager.ReplayDataVersion);
        Until(() => Context.ResultInfo != null, "the result");
        var result = Context.ResultInfo!;
        // The maximum lets any rank id up to 1 pass and fails from 2 upwards, so a score of 100
        // must stay at the bottom.
        Assert.Equal((1, eventPoints), (Math.Max(1, result.ScoreRankId), result.AddEventPoint));
        Assert.Contains(result.RewardCOList, reward => reward.ComIdType == PBCommonObject.ComIdType.Item && ItemModel.Get(reward.ComId).ItemType == PBCommonItem.ItemType.CardLevel && reward.ComCount > 0);
    }

    [Fact]
    public void A_live_that_never_starts_gives_its_boost_points_back()
    {
        var points = EnterWithBoost();
        // Closes without a reconnection, after the room was entered but before any finish was
        // sent.
        Finish(LiveWebSocket.I.Close("The player is gone", reconnected: false));
        // The points need not be back at the moment of closing. A minute passes first, and the
        // wait then ends as soon as the old amount is reached.
        Seconds(60);
        Until(() => Account.BoostPoints == points, "the boost points");
    }

    [Fact]
    public void A_result_that_the_game_could_not_fetch_before_it_ended_has_cost_no_boost_points()
    {
        var points = EnterWithBoost();
        _link.SendFinishLive(100, 10, 9, 1, 0, 0, FullComboState.None, 0, 0, 10, isEnablePlayData: true, isCostumeChange: false);
        Until(() => _link.IsReceivedLiveFinish, "the server's answer");
        // The finish has been answered, but the result is not requested before the game goes back
        // to the start. By the time the home shows, the account must have its old amount.
        GameInstance.GotoInitializeScene(isCacheClear: false);
        Until(() => MainScene is ZRNHomeMenuController, "the home");
        Assert.Equal(points, Account.BoostPoints);
    }

    [Fact]
    public void A_room_that_refuses_the_player_says_so_and_begins_nothing()
    {
        // Asks for the id after the one that was opened, which the server has to refuse.
        LiveWebSocket.I.ReqHeader.RoomId++;
        var hasEntered = false;
        _link.SendRoomEntryReq(_ => hasEntered = true);
        Until(() => TopDialog != null, "the message");
        Settle();
        // The callback is for an entered room, so a refusal must not run it even after the message
        // is up.
        Assert.False(hasEntered);
        Assert.Contains(Texts(TopDialog!.Object), text => text.Contains("05-3000-0001", StringComparison.Ordinal));
    }

    [Fact]
    public void Reports_reach_an_open_room_in_their_order_and_neither_open_one_nor_leave_a_practice()
    {
        // Nobody has entered the room yet. These reports must be dropped and not kept for later,
        // or a "1" would turn up in the final list.
        Report(1);
        Settle();
        Assert.Empty(Told());
        var hasEntered = false;
        _link.SendRoomEntryReq(_ => hasEntered = true);
        Until(() => hasEntered, "the room");
        Report(2);
        // In a practice, nothing of the next four calls may be heard. A leak would show as "3", as
        // one more "skill" or as the name of an entry message.
        Context.isSoloMode = true;
        LiveReports.SendLiveIGFeverScore(3);
        LiveReports.SendLiveIGSkillInvoke();
        _link.SendRoomEntryFinish(Context.SelectedDifficulty, []);
        Finish(_link.SendRoomEntryLoadEnd());
        Context.isSoloMode = false;
        Report(4);
        // Two reports of three messages each make six. The comparison then checks their order as
        // well as their number.
        Until(() => Told().Count >= 6, "the reports");
        Assert.Equal(["2", "2", "skill", "4", "4", "skill"], Told());

        static void Report(int score)
        {
            LiveReports.SendScoreShare(score, 0, 0);
            LiveReports.SendLiveIGFeverScore(score);
            LiveReports.SendLiveIGSkillInvoke();
        }

        // Keeps the reports and the two entry messages in the order of their arrival. A report
        // becomes its score or "skill", and an entry message keeps its own name, so an unwanted
        // one can be recognised in a failure.
        List<string> Told() => [.. Server.Received<IMessage>().Where(message => message is ILiveReport or LSRoomEntryFinish.LSWSRoomEntryFinishReq or LSRoomEntryLoadEnd.LSWSRoomEntryLoadEndReq).Select(message => message switch
        {
            LSWSLiveIGScoreShareReq share => $"{share.Score}",
            LSWSLiveIGFeverScoreReq fever => $"{fever.Score}",
            LSWSLiveIGSkillInvokeReq => "skill",
            _ => message.Descriptor.Name,
        })];
    }

    /// <summary>Gives the boost points that the player had before.</summary>
    private int EnterWithBoost()
    {
        // The room is prepared with 3 boost points, which are taken on entering: an account with
        // 10 has 7 afterwards. The old amount is returned for the caller to compare with.
        OpenRoom(new() { UseBoostPoint = 3 });
        var points = Account.BoostPoints;
        var hasEntered = false;
        _link.SendRoomEntryReq(_ => hasEntered = true);
        Until(() => hasEntered, "the room");
        Assert.Equal(points - 3, Account.BoostPoints);
        return points;
    }

    /// <summary>
    /// Opens a room with this account in its single seat and writes the id into the request header.
    /// Requests sent afterwards therefore belong to the newest room.
    /// </summary>
    private void OpenRoom(PBAApiMatchingPrep.PBAApiMatchingPrepReq preparation, int song = Song) => Server.Edit(() => LiveWebSocket.I.ReqHeader.RoomId =
        Server.Group<LiveEndpoints>().OpenRoom(song, SongSoundMaster.DefaultVocalIndex, [new LiveSeat(Account, preparation, new())]).Id);
}
