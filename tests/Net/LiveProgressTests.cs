using PBAApiScoreRankingRetire;
using PBAApiScoreRankingRetry;
using Tempolane.StandIn;
using Vay;
using Vay.Ingame;

namespace Tempolane.Tests.Net;

/// <summary>What whole lives on the stand-in server add to missions, events and replays.</summary>
public sealed class LiveProgressTests : RoomFixture
{
    private readonly OnlineSession _online = new();

    /// <summary>
    /// Reads the entry for event 2 on the server's side, so a comparison with the screen sets two
    /// separate sources against each other.
    /// </summary>
    private int EventPoints => EventEndpoints.EntryOf(_online.Player, 2).Points;

    /// <summary>
    /// The fixture is taken down while the session still exists, and the session goes last.
    /// </summary>
    public override void Dispose()
    {
        base.Dispose();
        _online.Dispose();
    }

    [Fact]
    public void A_live_advances_missions_the_gauge_and_the_event()
    {
        OpenHome();
        (PlayerInfoModel.Get().ShowedEventId, PlayerInfoModel.Get().IsShowEvocationEventDialog) = (2, true);
        // These are the server's own card records. With full luck on them the result must list
        // exactly one luck reward, and that one for this player.
        foreach (var card in _online.Player.Cards.Values)
        {
            card.CardLuck = CardModel.CardLuckMax;
        }

        ChooseSong();
        TapWhenReady("BoostSlider");
        TapWhenReady("ToLiveOrPrimeButton");
        StartSong();
        WaitForRewards();
        var result = Context.ResultInfo!;
        Assert.Equal(_online.Player.Id, Assert.Single(result.LuckRewardList).PlayerId);
        Assert.InRange(result.UseBoostPoint, 1, 5);
        // The base is multiplied by the rate of the boost points spent, which leaves the deck
        // bonus as the remaining factor. If this gives 120, a bonus of 5 to 100 percent allows 126
        // to 240 points.
        var boosted = result.AddEventPointBase * MasterManager.BoostRateMaster.GetEventPointRate(result.UseBoostPoint);
        Assert.InRange(result.AddEventPoint, boosted * 1.05, boosted * 2);
        LeaveResult();
        CloseLevelUpAndSongs();

        // The square's server hears which live the player comes from.
        Assert.Equal(Vay.Network.LiveWebSocket.I.ReqHeader.RoomId, _online.Server.Received<HSTeamEntry.HSWSTeamEntryReq>()[^1].LiveRoomId);
        Assert.Equal((true, 1, true), (MissionModel.Get(1001).IsCleared, MissionModel.Get(1002).Count, MissionModel.Get(6001).IsCleared));
        Assert.Equal("1,201", Text("WholeMissionView/ValueText"));
        TapWhenReady("Missions");
        Seconds(0.5);
        Picture("missions after a live");
        Tap("AllButton");
        WaitFor(() => TopDialog != null, "the rewards");
        Seconds(0.5);
        Picture("mission rewards");
        Back();
        // The free money in the client must match the account after the rewards are taken, without
        // a new login.
        Assert.Equal(_online.Player.MoneyFree, PlayerInfoModel.Get().MoneyFree);
        Back();
        TapWhenReady("EventBannerButton");
        // The server's total equals this one live's points, and the banner's page must show the
        // same number in its formatted form.
        Assert.Equal((result.AddEventPoint, CountText.Of(result.AddEventPoint)), (EventPoints, Text("PointWell/Point")));
    }

    [Fact]
    public void A_ranking_try_counts_too_and_its_replay_returns_to_the_ranking_list()
    {
        OpenHome();
        TapWhenReady("ToSongSelect");
        TapWhenReady("ScoreRankingToggle");
        TapWhenReady("ChallengeButton");
        TapWhenReady("ToScoreRankingButton");
        StartSong();
        WaitFor(() => Context.ScoreRankingResultInfo != null, "the result", seconds: 300);
        // Kept here because the context's score is set to 0 before the replay. The equal score at
        // the end must therefore come from the replay itself.
        var score = Context.ResultScore;
        LeaveResult();
        CloseLevelUpAndSongs();
        Assert.Equal((true, 400), (MissionModel.Get(1001).IsCleared, EventPoints));

        PlayerController.Player.DebugGameConfigUseCase.Model!.IngamePlayMode = default;
        Tap("SubMenu/Community");
        Tap("ToReplayMenu");
        // The list that opens first has no replay in it. The ranking try is found under the Ranked
        // tab.
        Assert.True(IsShown("BlankListObject"));
        Tap("Ranked");
        Picture("ranking replays");
        Context.ResultScore = 0;
        Tap("PlayButton");
        WaitFor(() => IsPlaying, "the replay");
        WaitFor(() => TopDialog != null, "its end", seconds: 300);
        Assert.Equal(score, Context.ResultScore);
        TapText("TXT_UI@Replay_EndPop_Button01");
        WaitFor(() => IsPlaying, "the replay once more");
        Seconds(2);
        Tap("ReplayStop");
        WaitFor(() => CanTap("PlayButton"), "the ranking's replays");
        Assert.False(Context.IsScoreRankingMode || Context.IsReplayMode);
        // Neither playing the replay again nor stopping it may reach the server as a retry or a
        // retirement of a ranking try.
        Assert.Equal((0, 0), (_online.Server.Received<PBAApiScoreRankingRetryReq>().Count, _online.Server.Received<PBAApiScoreRankingRetireReq>().Count));
    }

    /// <summary>Makes every card an event card, so that the starter deck has a bonus.</summary>
    protected override void BeforeStart()
    {
        _online.Connect();
        var tables = _online.Server.Tables;
        var lines = tables.Csv("EventCardTable").Split('\n');
        // Splitting into at most three parts keeps the commas of the rest: a row "2,1003,10,20"
        // gives "10,20". Every card id then gets these same rates for event 2 under the old
        // heading line.
        var rates = lines[1].Split(',', 3)[2];
        var rows = tables.Get<CardInfoMaster>().Records.Keys.Select(id => FormattableString.Invariant($"2,{id},{rates}"));
        tables.Publish("EventCardTable", string.Join('\n', rows.Prepend(lines[0])));
    }

    /// <summary>
    /// Waits for the level-up window, so it suits a live that brings a level. It then leaves the
    /// song list by one step back.
    /// </summary>
    private void CloseLevelUpAndSongs()
    {
        TapWhenReady("LevelUp/CloseButton");
        WaitFor(() => CanTap("SelectButton"), "the songs");
        Back();
    }
}
