/*
 * Plays one song online from the home to the result and back, with a loss of focus, a cut
 * connection and the end of the event on the way. The test drives the real screens through Play,
 * then compares three places that must agree: the server's player, the live its Listener recorded,
 * and the client's own models. At the end it starts the game again to see that the result has
 * lasted. The order of the steps is that of a real session, so each relies on the one before.
 */
using Tempolane.Engine;
using Tempolane.StandIn;
using Vay;
using Vay.Ingame;
using Vay.Network;

namespace Tempolane.Tests.Net;

public sealed class OnlineLiveTests : OnlineGame
{
    /// <summary>
    /// Changes the table before Play starts the game, so the client meets the new times from its
    /// first connection. The pattern stops at the hour, so minutes and seconds stay as they are.
    /// </summary>
    public OnlineLiveTests() => Server.Tables.Publish("DatetimeInfoTable", Server.Tables.Csv("DatetimeInfoTable").Replace("2040-12-31 21", "2026-06-01 14", StringComparison.Ordinal));

    /// <summary>
    /// The cases cover both views of the stage with a replay, and the 2D one without.
    /// </summary>
    [Theory]
    [InlineData(true, true)]
    [InlineData(false, true)]
    [InlineData(true, false)]
    public void One_player_plays_a_live_through_a_lost_connection_and_keeps_its_rewards(bool is2D, bool hasReplay) => Play(device =>
    {
        WaitForHome();

        // The event ends during the song, which counts for it all the same.
        var endOfEvent = EventModel.GetCurrent().EndDt.ToUnixTimeSeconds();
        // Leaves 40 seconds of the event, less than the song takes, so the live starts within it
        // and finishes after it.
        GameHttp.I.UpdateServerTime(endOfEvent - 40);
        var listener = new Listener();
        Server.AddListener(listener);
        var context = VolatileContext.Instance;
        context.SetSongSelectedInfoForLetsPlay(100200, SongSoundMaster.DefaultVocalIndex);
        context.Is2DMode = is2D;
        context.SelectedDifficulty = ChartPlayer.Difficulty.Normal;
        context.ConsumeBoostNum = 2;
        // Plays every note perfectly without input, which the AllPerfect checks further down rest
        // on.
        PlayerController.Player.DebugGameConfigUseCase.Model!.IngamePlayMode = ChartPlayer.PlayMode.APAuto;
        Assert.True(Await(GameInstance.Instance!.StartLiveMatchingAsync(consumeBoost: 2, isBuyBoostPoint: false, isAutoLive: false, default)));
        GameInstance.Instance.GotoLiveSceneAsync(null);
        Until(() => MainScene is IngameControllerBase { State: IngameControllerBase.PlayState.DifficultySelect } && IsFree, "the choice of the difficulty");
        Player.Seconds(1);
        Show(device, "online difficulty");
        Player.Tap("Decide");
        Until(() => MainScene is IngameControllerBase { State: IngameControllerBase.PlayState.Playing }, "the song");
        Until(() => BeatSyncManager.Instance!.CurrentMusicTime.Second > 5, "the first bars");

        // The others play on, so a look at another window halts nothing.
        var second = BeatSyncManager.Instance!.CurrentMusicTime.Second;
        // Two seconds without focus must move the music on by two seconds, give or take 0.1, even
        // though the audio was told to pause.
        Loop.Current.ReportFocus(false);
        AudioSystem.Pause(true);
        Player.Seconds(2);
        AudioSystem.Pause(false);
        Loop.Current.ReportFocus(true);
        Assert.InRange(BeatSyncManager.Instance.CurrentMusicTime.Second, second + 1.9f, second + 2.1f);
        if (!hasReplay)
        {
            // With its manager gone, no replay can be sent, and the result must come all the same.
            ReplayDataManager.Instance!.Object.Destroy();
        }

        // Single also proves that the game holds just one live connection. Waiting for the
        // reconnect request makes sure that the loss was noticed before the song ends.
        Server.Connections(SocketProtocol.Live).Single().Cut();
        RunFrames.Until(() => Server.Received<LSRoomReconnect.LSWSRoomReconnectReq>().Count > 0, "the reconnection");
        Until(() => context.ResultInfo != null && SceneSystem.Instance!.IsSubSceneExist(SceneKeyDef.Result) && IsFree, "the result");
        Player.Seconds(8);
        Show(device, "online result");

        // Places of the deck and ranks count from 1.
        Assert.Equal(1, Assert.Single(Server.Received<MSJoin.MSWSJoinReq>()).DeckPositionInfoList[0].DeckPosition);
        Assert.Equal(1, Assert.Single(Server.Received<LSRoomEntryFinish.LSWSRoomEntryFinishReq>()).RankBorderList[0].ScoreRankId);

        var player = Online.Player;
        var record = Assert.Single(player.Records).Value;
        Assert.Equal((context.ResultScore, 1L, 200L), (record.HighScore, record.AllPerfectCount, player.Exp));
        var live = Assert.Single(listener.Lives);
        // With a replay, its data is sent and IsYetCreateResultData is false. Without one, the
        // data is empty and the flag stays true.
        Assert.Equal((hasReplay, hasReplay), (!live.Request.ReplayData.IsEmpty, !context.IsYetCreateResultData));
        // The luck bonus of 1 comes from the Listener, so it shows that what a listener changes in
        // the result reaches the client.
        Assert.Equal((100200, context.ResultScore, 1), (live.Room.SongId, live.Score.Score, context.ResultInfo!.LuckBonus));
        // The server's clock is past the end of the event, yet points were added.
        Assert.Equal((true, true), (Server.Now > endOfEvent, live.Result.AddEventPoint > 0));
        // What is left after spending 2, on the server and in the client's model alike.
        Assert.Equal((8, 8), (player.BoostPoints, PlayerInfoModel.Get().BoosterPoint));
        Assert.True(player.Items[1110] > 1000);
        Assert.Equal(player.Items[1110], ItemModel.Get(1110).count);

        // Medals of all who stood on the stage, most of the one in front, and Lucky Coins.
        foreach (var (itemId, count) in new[] { (20003, 18), (20008, 11), (20002, 11), (20009, 11), (20007, 11), (2003, 3), (20001, 0) })
        {
            // Checks server and client against the same sum. The entry with 0 makes sure that an
            // item which isn't due stays unchanged.
            Assert.Equal((Players.StartingItemCount + count, Players.StartingItemCount + count), (player.Items[itemId], ItemModel.Get(itemId).count));
        }

        // The views come in this order, and "Next" leads from each to the following one, the last
        // time towards the home.
        foreach (var view in (string[])["Rewards", "Players", "Score", "Event"])
        {
            Until(() => SceneSystem.Instance!.GetExistingScene(SceneKeyDef.Result)!.Transform.Children.Single(child => child.Name == view).Object.IsActive, view);
            Player.Seconds(8);
            Player.Tap("Next");
        }

        WaitForHome();
        var played = SongModel.Get(100200).GetPlayData(ChartPlayer.Difficulty.Normal);
        Assert.Equal((record.HighScore, SongModel.ClearState.AllPerfect), (played.HighScore, played.ClearState));
        Assert.Equal(3, PlayerInfoModel.Get().Level);
        // No score may be left waiting in the client's save once the server has it.
        Assert.False(ServerDataSave.ExistSaveDataByName("PlayerAssetScore"));

        // Drops the state in memory but keeps the data folder, so the clear state has to be loaded
        // anew.
        StartAgain();
        WaitForHome();
        Assert.Equal(SongModel.ClearState.AllPerfect, SongModel.Get(100200).GetPlayData(ChartPlayer.Difficulty.Normal).ClearState);
    });

    private sealed class Listener : EndpointGroup
    {
        public List<FinishedLive> Lives { get; } = [];

        protected override void OnLiveFinished(FinishedLive live)
        {
            Lives.Add(live);
            // Changes the result while the server is still finishing the live; the test looks for
            // this 1 on the client.
            live.Result.LuckBonus++;
        }
    }
}
