using LSLiveFinish;
using LSLiveIGBestPlayer;
using LSLiveIGFeverScore;
using LSLiveIGScoreShare;
using LSLiveIGSkillInvoke;
using LSLiveResult;
using LSRoomReconnect;
using PBAApiScoreRankingRetire;
using PBAApiScoreRankingRetry;
using PBAApiScoreRankingStart;
using Tempolane.Engine;
using Tempolane.StandIn;
using Vay;
using Vay.Ingame;
using PlayMode = Vay.Ingame.ChartPlayer.PlayMode;

namespace Tempolane.Tests.Net;

/// <summary>What the servers hear of a whole live from <see cref="LiveServerLink"/>, <see cref="LiveReports"/> and <see cref="ScoreRankingTry"/>, and what the player hears when they refuse it.</summary>
public sealed class LiveServerTests : OnlineRoomFixture
{
    /// <summary>
    /// Looked up in the current scene at each use, so it can be read only while a song's scene is
    /// the main one.
    /// </summary>
    private static ChartPlayer Chart => MainScene!.Get<ChartPlayer>()!;

    /// <summary>
    /// Changes how the notes are played while the song runs, which lets one test collect different
    /// judgements.
    /// </summary>
    private static PlayMode Mode { set => PlayerController.Player.DebugGameConfigUseCase.Model!.IngamePlayMode = value; }

    /// <summary>The song has perfect, great and missed notes, so that no two numbers are alike.</summary>
    [Fact]
    public void The_room_hears_the_score_as_it_grows_and_the_counts_of_the_result()
    {
        EnterSong();
        // Holds score, combo and rate as they stood together at the end of a frame. A report must
        // match one whole entry, so a new score sent with an old combo would fail.
        var states = new HashSet<(int Score, int Combo, float Rate)>();
        using (Loop.Current.On(FrameStep.EndOfFrame, () => states.Add((Chart.ScoreManager.Score, Chart.ComboManager.CurrentComboCount, Chart.ScoreManager.CurrentTotalJudgeSuccessRateUptoFever))))
        {
            WaitFor(() => Server.Received<LSWSLiveIGBestPlayerReq>().Count > 0, "the fever", seconds: 200);
            // The mode changes only after the fever has been reported. Six seconds of one mode and
            // eight of another then give the result its mixed counts.
            Mode = PlayMode.Casual;
            Seconds(6);
            Mode = PlayMode.FCFAuto;
            Seconds(8);
        }

        var shares = Server.Received<LSWSLiveIGScoreShareReq>();
        Assert.True(shares.Count > 5);
        Assert.All(shares, share => Assert.Contains((share.Score, share.ComboCount, share.NoteSuccessRate), states));
        // The fever score and the best player's score may be sent once each in the song.
        int[] feverScores = [Assert.Single(Server.Received<LSWSLiveIGFeverScoreReq>()).Score, Assert.Single(Server.Received<LSWSLiveIGBestPlayerReq>()).Score];
        // The recorded states can include the start with score 0, so a report of 0 must not count
        // as a match.
        Assert.All(feverScores, score => Assert.Contains(states, state => score > 0 && state.Score == score));
        Assert.NotEmpty(Server.Received<LSWSLiveIGSkillInvokeReq>());

        ((IngameControllerBase)MainScene!).isGameRetired = true;
        WaitFor(() => Server.Received<LSWSLiveFinishReq>().Count > 0, "the end");
        // The managers are read after the finish has arrived, when the retired song no longer
        // changes them.
        var (told, score, combo) = (Server.Received<LSWSLiveFinishReq>()[0], Chart.ScoreManager, Chart.ComboManager);
        // The order must be the same as in the list of reported fields below, since the two are
        // compared place by place.
        int[] counts = [score.Score, combo.BestComboCount, combo.TotalComboSuccessCount, score.Count_Perfect, score.Count_Great, score.Count_Miss, score.SkillNoteSuccessCount];
        Assert.Equal((IEnumerable<int>)counts, [told.Score, told.MaxCombo, told.ComboCountTotal, told.PerfectCount, told.GreatCount, told.MissCount, told.SkillNoteCount]);
        // If two counts were equal, a finish message with these two fields exchanged would still
        // pass.
        Assert.Distinct(counts);
        WaitForRewards();
        LeaveResult();
    }

    [Theory]
    [InlineData(5, false)]
    [InlineData(6, true)]
    public void A_lost_room_is_asked_for_six_times_before_the_song_is_given_up(int refusals, bool isGivenUp)
    {
        // After five refusals the sixth request succeeds and the song goes on. After six the
        // series is over and a dialog appears. Both rows therefore see six requests, and the
        // dialog tells them apart.
        EnterSong();
        Server.Replace<LSWSRoomReconnectReq>(_ => new LSWSRoomReconnectResp { RoomReconnectResult = RoomReconnectResult.ErrTimeout }, refusals);
        Server.Connections(SocketProtocol.Live).Single().Cut();
        WaitFor(() => Server.Received<LSWSRoomReconnectReq>().Count == 6, "the sixth try");
        // Leaves time for a seventh request or a late dialog before both are checked.
        Seconds(3);
        Assert.Equal((6, isGivenUp), (Server.Received<LSWSRoomReconnectReq>().Count, TopDialog != null));
        if (isGivenUp)
        {
            // The song has an end all the same, which cannot be reported either.
            Server.Replace<LSWSLiveFinishReq>(_ => new LSWSLiveFinishResp { LiveFinishResult = LiveFinishResult.ErrInvalid });
            ((IngameControllerBase)MainScene!).isGameRetired = true;
            WaitFor(() => Server.Received<LSWSLiveFinishReq>().Count > 0, "the end");
            Seconds(3);
            // The refused finish must not put a second message over the one about the lost room.
            Assert.Equal(1, NewDialogManager.I.ShowingDialogCount);
            AssertLeadsToTheStart();
        }
    }

    [Fact]
    public void A_server_that_is_lost_before_the_song_is_missed_in_one_message_however_long_it_is_left()
    {
        OpenHome();
        ChooseSong();
        TapWhenReady("ToLiveOrPrimeButton");
        WaitFor(() => CanTap("Decide"), "the choice of the difficulty");
        // Six refusals use up the whole series of requests. They have to be in place before the
        // cut, which starts the series.
        Server.Replace<LSWSRoomReconnectReq>(_ => new LSWSRoomReconnectResp { RoomReconnectResult = RoomReconnectResult.ErrTimeout }, 6);
        Server.Connections(SocketProtocol.Live).Single().Cut();
        WaitForText("TXT_ERR@Result_Text");
        // The player leaves the message alone for a long time at the choice of the difficulty.
        // Nothing that still waits for the song may add another dialog.
        Seconds(100);
        Assert.Equal(1, NewDialogManager.I.ShowingDialogCount);
        AssertLeadsToTheStart();
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_finished_song_that_the_server_refuses_is_told_at_once(bool isResult)
    {
        EnterSong();
        // Refuses either the result or the finish before it. Both must lead to the same message
        // and back to the start.
        if (isResult)
        {
            Server.Replace<LSWSLiveResultReq>(_ => new LSWSLiveResultResp { LiveResultResult = LiveResultResult.ErrInvalid });
        }
        else
        {
            Server.Replace<LSWSLiveFinishReq>(_ => new LSWSLiveFinishResp { LiveFinishResult = LiveFinishResult.ErrInvalid });
        }

        Seconds(5);
        ((IngameControllerBase)MainScene!).isGameRetired = true;
        WaitFor(() => Server.Received<LSWSLiveFinishReq>().Count > 0, "the end");

        // The result would say so too, but lets the player wait first.
        AssertLeadsToTheStart(seconds: 20);
    }

    [Fact]
    public void Every_try_at_the_ranking_has_its_price_and_a_refused_one_does_not_begin_in_silence()
    {
        OpenHome();
        TapWhenReady("ToSongSelect");
        TapWhenReady("ScoreRankingToggle");
        TapWhenReady("ChallengeButton");
        TapWhenReady("ToScoreRankingButton");
        var before = Account.BoostPoints;
        StartSong();
        // The price is measured from the account and not written down, so the later checks hold
        // for whatever the first try costs.
        var price = before - Account.BoostPoints;
        Assert.True(price > 0);

        // Who cannot pay is offered more points, and may think again.
        PlayerInfoModel.Get().BoosterPointLatest = price - 1;
        // The client's amount is one short while the account is unchanged, so the shortage is
        // found without asking the server. The count of one retry request further down confirms
        // that none was sent here.
        TryAgain();
        Assert.IsType<ZRNSongSelectShortageDialog>(TopDialog);
        Back();
        PlayerInfoModel.Get().BoosterPointLatest = Account.BoostPoints;
        // The song is still paused by the attempt to retry, and closing the shortage dialog does
        // not resume it.
        Tap("UnpauseButton");
        WaitFor(() => IsPlaying, "the song again");

        TryAgain();
        WaitFor(() => IsPlaying && Server.Received<PBAApiScoreRankingRetryReq>().Count == 1, "the second try");
        // Both the account and the client must have paid twice. With 100 points and a price of 10,
        // each shows 80.
        Assert.Equal((before - (2 * price), before - (2 * price)), (Account.BoostPoints, PlayerInfoModel.Get().BoosterPoint));
        var (first, second) = (Server.Received<PBAApiScoreRankingStartReq>().Single(), Server.Received<PBAApiScoreRankingRetryReq>().Single());
        // Compares the first request's difficulty with the chosen one, and the second request with
        // the first, so a retry cannot slip to another song or difficulty.
        Assert.Equal((first.SongInfoId, (int)Context.SelectedDifficulty, first.Difficulty), (second.SongInfoId, first.Difficulty, second.Difficulty));

        // After the ranking's end no new try begins, but this one still counts.
        Server.Replace<PBAApiScoreRankingRetryReq>(_ => new PBAApiScoreRankingRetryResp { ScoreRankingRetryResult = ScoreRankingRetryResult.ErrDtSpan });
        TryAgain();
        WaitForText("TXT_UI@ScoreRanking_Over");
        TapText("TXT_UI@General_CloseButton");
        Tap("UnpauseButton");
        WaitFor(() => IsPlaying, "the second try to go on");

        // Unlike the end of the ranking, this refusal does not return to the paused song: closing
        // the message leads to the song list.
        Server.Replace<PBAApiScoreRankingRetryReq>(_ => new PBAApiScoreRankingRetryResp { ScoreRankingRetryResult = ScoreRankingRetryResult.ErrCostShort });
        TryAgain();
        WaitForText("TXT_ERR@Refused_Text");
        TapText("TXT_UI@General_CloseButton");
        WaitFor(() => MainScene is ZRNHomeMenuController && TopDialog == null && CanTap("ChallengeButton"), "the songs");
        // Neither a retry nor a refused one may be sent as a retirement.
        Assert.Empty(Server.Received<PBAApiScoreRankingRetireReq>());
    }

    /// <summary>
    /// Expects the error message within the given time, takes its button to the title and waits
    /// until the song's scene and the dialog are gone.
    /// </summary>
    private void AssertLeadsToTheStart(double seconds = 90)
    {
        WaitForText("TXT_ERR@Result_Text", seconds);
        TapText("TXT_ERR@Button_Title");
        WaitFor(() => MainScene is not IngameControllerBase && TopDialog == null, "the start");
    }

    private void EnterSong()
    {
        OpenHome();
        ChooseSong();
        TapWhenReady("ToLiveOrPrimeButton");
        StartSong();
    }

    /// <summary>
    /// Pauses the song by going back and confirms a retry. It returns without waiting, because the
    /// outcome differs: a shortage, a new try or a refusal.
    /// </summary>
    private void TryAgain()
    {
        Seconds(1);
        Back();
        Tap("RetryButton");
        Tap("DecideButton");
    }
}
