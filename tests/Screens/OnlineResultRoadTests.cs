using Tempolane.Engine;
using Tempolane.Tests.Net;
using Vay;
using Vay.Ingame;
using Xunit;

namespace Tempolane.Tests.Screens;

/// <summary>Whole lives against the stand-in server, from the song select through the result's views.</summary>
public sealed class OnlineResultRoadTests : OnlineGame
{
    [Fact]
    public void A_ranking_challenge_costs_its_points_and_ends_with_a_place_and_rewards() => Play(device =>
    {
        OpenSongSelect();
        // The challenge takes up the difficulty played last, and the 5,000 extra points checked at
        // the end depend on this one.
        SongDataModel.Get().GetSongData(100900).lastPlayDifficulty = ChartPlayer.Difficulty.VeryHardPlus;
        Player.Tap("ScoreRankingToggle").Seconds(0.5);
        Show(device, "ranking song");
        Player.Tap("ChallengeButton");
        WaitFor<ZRNSongSelectDetailScoreRanking>(0.5);
        Show(device, "ranking detail");
        Player.Tap("ToScoreRankingButton");
        PlaySong();
        // No extra wait is needed, as the next line waits for the slide itself.
        var place = WaitFor<ResultScoreRankingScoreInfoView>(0);
        Until(() => place.IsSlideEnd, "the end of the slide");
        Show(device, "ranking score");
        Assert.Equal(("0.1", 7), (place.Object.Find("RankText")!.Get<RichText>()!.Text, PlayerInfoModel.Get().BoosterPoint));
        Player.Tap("Next");
        Assert.Equal(3, WaitFor<ResultScoreRankingRewardView>(1.5).Object.GetAllInChildren<ResultRewardItem>().Count);
        Player.Tap("Next");
        WaitFor<ResultEventView>(0.5);
        // Remembered because the clock now jumps to the end of the event, where Retry has to be
        // refused. It is put back before the way home goes on.
        var now = ServerDateTime.UtcNowSeconds;
        Vay.Network.GameHttp.I.UpdateServerTime(ScoreRankingEventModel.GetCurrent().EndDt.ToUnixTimeSeconds());
        Player.Tap("Retry");
        Assert.Equal(MasterManager.GetText("TXT_UI@ScoreRanking_Over"), WaitForError());
        Show(device, "ranking over");
        Player.Back();
        Player.Seconds(0.5);
        Vay.Network.GameHttp.I.UpdateServerTime(now);
        Player.Tap("Next");
        WaitForHome();

        // Every hit was perfect, and the hardest chart brings 5,000 points on top.
        var best = ScoreRankingEventModel.HighScoreRankingDataList.Single(best => best.SongInfoId == 100900);
        // With 300 perfect hits, for example, the score would be 305,000.
        Assert.Equal((true, 1000 * best.PerfectCount + 5000), (best.PlayedFlg, best.Score));
    });

    [Fact]
    public void A_try_that_comes_too_late_for_the_ranking_still_brings_the_rewards_of_its_song() => Play(device =>
    {
        StartTry();
        // The clock moves only once the song is playing, so the entry itself was in time and just
        // the result comes too late. Retiring then ends the song at once.
        Vay.Network.GameHttp.I.UpdateServerTime(ScoreRankingEventModel.GetCurrent().AggregatedDt.ToUnixTimeSeconds());
        ((IngameControllerBase)MainScene!).isGameRetired = true;
        Assert.Equal(MasterManager.GetText("TXT_UI@ScoreRanking_TooLate"), WaitForError());
        Show(device, "ranking too late");
        Player.Back();
        var score = WaitFor<ResultScoreView>(3);
        Show(device, "ranking late score");
        // The late score counts neither as a record nor for the ranking, so both marks stay hidden
        // although the score itself is shown.
        Assert.Equal((false, false), (score.Transform.FindBelow("NewRecord")!.Object.ActiveSelf, score.Transform.FindBelow("ScoreRankingInfoView")!.Object.ActiveSelf));
        Player.Tap("Next");
        Assert.Equal(3, WaitFor<ResultScoreRankingRewardView>(1.5).Object.GetAllInChildren<ResultRewardItem>().Count);
        Player.Tap("Next");
        WaitFor<ResultEventView>(0.5);
        Show(device, "ranking late end");
        Assert.False(Shown<ResultSceneController>()!.Transform.FindBelow("Retry")!.Object.ActiveSelf);
        Player.Tap("Next");
        WaitForHome();
        // The local best list must not claim a play that the ranking refused.
        Assert.False(ScoreRankingEventModel.FindBest(100900)!.PlayedFlg);
    });

    [Fact]
    public void A_forced_rank_is_shown_but_never_reaches_the_ranking() => Play(device =>
    {
        StartTry();
        // The value of the enum serves as the index, so the entries of the drop-down have to keep
        // the order of ResultRank.
        MainScene!.Object.Transform.FindBelow("RankChoice")!.Get<DropDown>()!.Value = (int)IngameDebugManager.ResultRank.S;
        ((IngameControllerBase)MainScene).isGameRetired = true;
        var score = WaitFor<ResultScoreView>(3);
        Show(device, "ranking forced");
        Assert.Equal(("10,000", false), (score.Transform.FindBelow("ScoreText")!.Get<RichText>()!.Text, score.Transform.FindBelow("NewRecord")!.Object.ActiveSelf));
        Player.Tap("Next");
        WaitFor<ResultScoreRankingRewardView>(1.5);
        Player.Tap("Next");
        WaitFor<ResultEventView>(0.5);
        Player.Tap("Next");
        WaitForHome();
        // The server's log shows that no result was sent at all, and the next line that the client
        // did not enter one on its own either.
        Assert.Empty(Server.Received<PBAApiScoreRankingResult.PBAApiScoreRankingResultReq>());
        Assert.False(ScoreRankingEventModel.HighScoreRankingDataList.Single(best => best.SongInfoId == 100900).PlayedFlg);
    });

    [Fact]
    public void A_played_song_repeats_until_the_count_is_reached_or_the_player_stops_it() => Play(device =>
    {
        PlayToTheRewards();
        Show(device, "online rewards");
        PassTheRewards();
        Player.Seconds(4);
        Show(device, "online event");
        Player.Tap("Next");
        Until(() => MainScene is ZRNHomeMenuController, "the home");
        // OpenSongSelect had set automatic perfect play. The runs below have to play by their own
        // means, so the mode goes back to its default.
        PlayerController.Player.DebugGameConfigUseCase.Model!.IngamePlayMode = default;

        StartRun(lives: 2);
        Until(() => AutoLiveManager.Instance!.PlayCount == 2 && MainScene is IngameControllerBase { State: IngameControllerBase.PlayState.Playing }, "the last live");
        Player.Seconds(2);
        // In the last live there is no further one to cancel, so the button is gone.
        Assert.False(MainScene!.Object.Transform.FindBelow("AutoCancel")!.Object.IsActive);
        Assert.Equal(2, WaitForSum());

        StartRun(lives: 5);
        Until(() => MainScene is IngameControllerBase { State: IngameControllerBase.PlayState.Playing } && IsFree, "the automatic live");
        Player.Seconds(8);
        PressByKeys("AutoCancel");
        Show(device, "auto live");
        WaitFor<AutoLivePauseDialog>(0.5);
        Show(device, "auto pause");
        Player.Tap("OkButton");
        Assert.Equal(1, WaitForSum());
        // One from the first song, two from the first run and one from the stopped run make 4. The
        // live during which the run was stopped is still played to its end and counted.
        Assert.Equal(4, Online.Player.Records.Values.Sum(record => record.AllPerfectCount));
    });

    [Fact]
    public void Playing_again_matches_once_more_and_cannot_be_left_while_it_does() => Play(device =>
    {
        PlayToTheRewards();
        PassTheRewards();
        // Escape comes right after Retry, while the matching runs. If it could leave, PlaySong
        // would wait in vain for the choice of the difficulty.
        Player.Seconds(4).Tap("Retry").Key(Key.Escape);
        PlaySong();
        Assert.Equal(2, Server.Received<MSJoin.MSWSJoinReq>().Count);
    });

    /// <summary>
    /// Looks in every scene for an active component first and then at the current dialog, which
    /// need not be found among the scenes. The result is null if neither fits.
    /// </summary>
    private static T? Shown<T>() where T : Component => Scene.All.Select(scene => scene.Find<T>()).FirstOrDefault(found => found is { Object.IsActive: true }) ?? NewDialogManager.I.CurrentShowingDialog as T;

    /// <summary>
    /// The extra seconds let the view's movement finish once it is shown and input is free. The
    /// component is looked up again afterwards, so the caller gets the one that is shown then.
    /// </summary>
    private T WaitFor<T>(double seconds) where T : Component
    {
        Until(() => Shown<T>() != null && IsFree, typeof(T).Name);
        Player.Seconds(seconds);
        return Shown<T>()!;
    }

    /// <summary>
    /// Comes back while the song of a ranking challenge is playing, so a caller can move the clock
    /// or retire in the middle of it.
    /// </summary>
    private void StartTry()
    {
        OpenSongSelect();
        Player.Tap("ScoreRankingToggle").Seconds(0.5).Tap("ChallengeButton");
        WaitFor<ZRNSongSelectDetailScoreRanking>(0.5);
        Player.Tap("ToScoreRankingButton");
        PlaySong();
        Until(() => MainScene is IngameControllerBase { State: IngameControllerBase.PlayState.Playing }, "the song");
    }

    private void PlayToTheRewards()
    {
        OpenSongSelect();
        Player.Key(Key.Down).Seconds(0.5).Tap("SelectButton");
        WaitFor<ZRNSongSelectSongDetail>(0.5);
        Player.Tap("ToLiveOrPrimeButton");
        PlaySong();
        WaitFor<ResultRewardView>(4);
    }

    private void PassTheRewards()
    {
        // How many views come before the event view depends on the rewards, so Next is tapped
        // until it appears, six times at most. The loop itself does not fail if the view never
        // comes.
        for (var step = 0; step < 6 && Shown<ResultEventView>() == null; step++)
        {
            Player.Tap("Next").Seconds(2);
        }
    }

    private void OpenSongSelect()
    {
        WaitForHome();
        // Set before a song is chosen, so that the hits of the following live are perfect without
        // any input.
        PlayerController.Player.DebugGameConfigUseCase.Model!.IngamePlayMode = ChartPlayer.PlayMode.APAuto;
        Player.Tap("ToSongSelect");
        WaitFor<ZRNSongSelectScrollView>(0.5);
    }

    private void PlaySong()
    {
        Until(() => MainScene is IngameControllerBase { State: IngameControllerBase.PlayState.DifficultySelect } && IsFree, "the choice of the difficulty");
        Player.Seconds(1).Tap("Decide");
    }

    private void StartRun(int lives)
    {
        WaitForHome();
        AutoLiveManager.Instance!.SetAutoLiveConfig(false, AutoLiveDetailEntity.AutoLiveDeckType.Power, lives, useBPOnce: 1);
        // The task is not awaited here, as the dialog it opens still needs the tap below.
        AutoLiveManager.Instance.OpenConsumeConfirmDialog().Forget();
        WaitFor<AutoLiveConsumeConfirmDialog>(0.5);
        Player.Tap("OkButton");
    }

    private long WaitForSum()
    {
        Until(() => AutoLiveManager.IsAutoLivePlaying, "the run");
        // A run of two reaches its second live, while a stopped run ends without one. Either lets
        // the wait go on to the closing dialog.
        Until(() => AutoLiveManager.Instance!.PlayCount == 2 || !AutoLiveManager.IsAutoLivePlaying, "the second live or the end");
        WaitFor<AutoLiveResultDialog>(0.5);
        // Read while the dialog is still open, before closing it can clear the run's result.
        var lives = AutoLiveManager.Instance!.ResultInfo!.PlayFinishCount;
        Assert.False(AutoLiveManager.IsAutoLivePlaying);
        Player.Tap("CloseButton").Seconds(1);
        return lives;
    }
}
