/*
 * Takes the song select from the list of songs to the preparation and the matching, with the test
 * server answering. Values that both sides keep, such as tickets and boost points, are written to
 * Account and to the client's model together, because the tests change them behind the back of the
 * screen. Time is moved with UpdateServerTime instead of waiting, and Until bridges the steps that
 * end in another scene or dialog.
 */
using Tempolane.Engine;
using Vay;
using Vay.Network;
using Xunit;

namespace Tempolane.Tests.Screens;

public sealed class SongSelectOnlineTests : OnlineScreenFixture
{
    /// <summary>A new player has one ticket too few, and a mission that gives some.</summary>
    [Fact]
    public void A_locked_vocal_is_opened_for_tickets()
    {
        Open<ZRNSongSelectSceneController>("ZRNSongSelect?song=100200");
        Tap("FavoriteButton");
        Assert.Contains(100200, Account.FavoriteSongs);
        Assert.Equal("2", Text("NormalTicket/Value"));
        Tap("VocalButton");
        Seconds(0.4);
        Picture("song vocal locked");
        Tap("SelectButton");
        Seconds(0.4);
        Picture("song unlock shortage");
        // With 2 tickets in hand and a price of 3, the dialog opens but cannot be confirmed.
        Assert.False(Find<Button>("OkButton").Interactable);
        TopDialog!.Close();
        // The account and the client's model both get 5 tickets, so the screen allows the purchase
        // and the server accepts it. The price of 3 leaves the 2 that are checked at the end.
        Account.Items[SongTickets.NormalSongTicketItemId] = 5;
        ItemModel.Get(SongTickets.NormalSongTicketItemId).count = 5;

        Tap("SelectButton");
        Seconds(0.4);
        Picture("song unlock");
        Tap("OkButton");
        Until(() => TopDialog is ZRNSongSelectSongLockedOpenDialog, "the announcement");
        Seconds(0.5);
        Picture("song unlocked");
        TapText("OK");
        Assert.Contains((100200, 101), Account.Vocals);
        Assert.Equal(("Harbour Fiddle", true), (Text("VocalName"), Find<Button>("FavoriteButton").Interactable));
        Assert.Equal("2", Text("NormalTicket/Value"));
        Tap("TicketButton");
        Picture("song tickets");
    }

    [Fact]
    public void A_song_is_played_for_practice_or_for_the_ranking()
    {
        Open<ZRNSongSelectSceneController>("ZRNSongSelect");
        // The third round returns to practice, so each toggle is seen switching the other one off,
        // whichever was on at the start.
        foreach (var (pressed, other) in new[] { ("PracticeToggle", "ScoreRankingToggle"), ("ScoreRankingToggle", "PracticeToggle"), ("PracticeToggle", "ScoreRankingToggle") })
        {
            Tap(pressed);
            Assert.Equal((true, false), (Find<Toggle>(pressed).IsOn, Find<Toggle>(other).IsOn));
        }
    }

    [Fact]
    public void A_score_ranking_does_not_promise_Extra()
    {
        Open<ZRNSongSelectSceneController>("ZRNSongSelect");
        Tap("ScoreRankingToggle");
        Tap("SelectButton");
        Until(() => CanTap("SwitchButton"), "the preparation");
        // SelectButton leads to the ordinary preparation even while the ranking toggle is on, and
        // the hint about the stage belongs there. The ranking's own preparation, opened by
        // ChallengeButton, must leave it out.
        Assert.True(IsShown("StageHint"));
        Back();
        Tap("ChallengeButton");
        Until(() => CanTap("ToScoreRankingButton"), "the ranking's preparation");
        Assert.Equal((true, false), (IsShown("SwitchButton/Either/ThreeDOnly"), IsShown("StageHint")));
    }

    /// <summary>
    /// The way is the next rank's points less the score, 6500 - 5000 = 1,500. A difference of zero
    /// and a ranking not yet played both give a dash.
    /// </summary>
    [Theory]
    [InlineData(false, 0, 0, "-")]
    [InlineData(true, 5000, 6500, "1,500")]
    [InlineData(true, 5000, 5000, "-")]
    public void A_score_ranking_tells_the_way_to_the_next_rank_while_there_is_one(bool isPlayed, int score, int next, string way)
    {
        Open<ZRNSongSelectSceneController>("ZRNSongSelect");
        // The test relies on FindBest handing out the object that the screen reads later, so it is
        // changed before the ranking is opened.
        var best = ScoreRankingEventModel.FindBest(ScoreRankingEventModel.GetCurrent().SongInfo.Id)!;
        (best.PlayedFlg, best.Score, best.NextRankPoint) = (isPlayed, score, next);
        Tap("ScoreRankingToggle");
        Tap("ChallengeButton");
        Until(() => CanTap("ToScoreRankingButton"), "the ranking's preparation");
        Assert.Equal(way, Text("NextRankSegmentText"));
    }

    [Theory]
    [InlineData("ChallengeButton")]
    [InlineData("ToScoreRankingButton")]
    public void A_ranking_that_ends_beside_the_open_list_says_so_and_leaves_all_songs(string pressed)
    {
        var screen = Open<ZRNSongSelectSceneController>("ZRNSongSelect");
        Tap("ScoreRankingToggle");
        // The ranking ends either beside the list or one step further, in the preparation; only
        // the second case has to go there first.
        if (pressed != "ChallengeButton")
        {
            Tap("ChallengeButton");
            Until(() => CanTap(pressed), "the preparation");
        }

        // The clock is put on the end of the ranking itself, so that moment already counts as
        // over.
        GameHttp.I.UpdateServerTime(ScoreRankingEventModel.GetCurrent().EndDt.ToUnixTimeSeconds());
        Tap(pressed);
        TapText("TXT_UI@General_CloseButton");
        Until(() => CanTap("SelectButton"), "the songs");
        Assert.Equal((false, false), (IsShown("ScoreRankingToggle"), IsShown("ChallengeButton")));
        // More than two songs prove that the list is no longer narrowed to the ranking.
        Assert.True(screen.ShownSongs.Count > 2);
    }

    [Fact]
    public void Missing_boost_points_are_covered_before_the_matching()
    {
        Open<ZRNSongSelectSceneController>("ZRNSongSelect?song=100200&detail=true");
        Seconds(0.4);
        Tap("ByLuck");
        PlayerInfoModel.Get().BoosterPoint = Account.BoostPoints = 1;
        PlayerController.Player.PlayerInfoUseCase.BoostPointRecoveryDt = TimeUtils.GetCurrentAppDto();
        Tap("BoostSlider");
        Seconds(0.4);
        // One point in hand and 4 missing make the 5 that the matching uses up below. The null
        // demands that the shortage is told on the screen without a dialog, which comes only when
        // the player goes on.
        Assert.Equal(("Missing: 4", null), (Text("BoostShortage/Label"), TopDialog));
        Picture("song boost");
        Tap("ToLiveOrPrimeButton");
        Picture("song shortage");
        Tap("ExpandButton");
        Until(() => TopScene == SceneKeyDef.Matching, "the choice of the difficulty");
        Assert.Equal(5, VolatileContext.Instance.ConsumeBoostNum);
        // Covering the missing points must not send the request for the matching a second time.
        Assert.Single(Server.Received<PBAApiMatchingPrep.PBAApiMatchingPrepReq>());
    }

    [Fact]
    public void Boost_points_that_come_back_beside_an_open_song_count_at_once()
    {
        Open<ZRNSongSelectSceneController>("ZRNSongSelect?song=100200&detail=true");
        Seconds(0.4);
        PlayerInfoModel.Get().BoosterPoint = Account.BoostPoints = 1;
        PlayerController.Player.PlayerInfoUseCase.BoostPointRecoveryDt = TimeUtils.GetCurrentAppDto();
        Tap("BoostSlider");
        Seconds(1);
        Assert.Equal((true, false), (IsShown("BoostShortage/Label"), CanTap("ToLetsPlayButton")));
        // The server's clock moves on by a day and the client is given the same new value in one
        // step. The slider is not touched again, so the screen has to notice the returned points
        // by itself.
        Vay.Network.GameHttp.I.UpdateServerTime(Server.Now += TimeSpan.SecondsPerDay);
        Seconds(1);
        Assert.Equal((false, true), (IsShown("BoostShortage/Label"), CanTap("ToLetsPlayButton")));
    }

    [Fact]
    public void The_random_entry_starts_a_drawn_song()
    {
        Open<ZRNSongSelectSceneController>("ZRNSongSelect?song=0");
        Seconds(0.3);
        Tap("SelectButton");
        Seconds(0.4);
        Tap("ToLiveOrPrimeButton");
        Until(() => TopScene == SceneKeyDef.Matching, "the choice of the difficulty");
        // The id must belong to a real song, not be the 0 that stands for the random entry, while
        // the flag still records that the song was drawn.
        Assert.True(VolatileContext.Instance is { IsAutoSelectSong: true, SelectedSongInfoId: >= 100100 });
    }
}
