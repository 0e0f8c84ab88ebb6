using Tempolane.Engine;
using Vay;
using Xunit;

namespace Tempolane.Tests.Screens;

public sealed class SongSelectOnlineTests : OnlineScreenFixture
{
    [Fact]
    public void A_locked_vocal_is_opened_for_tickets()
    {
        Open<ZRNSongSelectSceneController>("ZRNSongSelect?song=100100");
        Tap("FavoriteButton");
        Assert.Contains(100100, Account.FavoriteSongs);
        Tap("VocalButton");
        Tap("SelectButton");
        Picture("song unlock");
        Tap("OkButton");
        Until(() => TopDialog is ZRNSongSelectSongLockedOpenDialog, "the announcement");
        Seconds(0.5);
        Picture("song unlocked");
        TapText("OK");
        Assert.Contains((100100, 101), Account.Vocals);
        Assert.Equal("97", Text("NormalTicket/Value"));
        Tap("TicketButton");
        Picture("song tickets");
    }

    [Fact]
    public void A_song_is_played_for_practice_or_for_the_ranking()
    {
        Open<ZRNSongSelectSceneController>("ZRNSongSelect");
        foreach (var (pressed, other) in new[] { ("PracticeToggle", "ScoreRankingToggle"), ("ScoreRankingToggle", "PracticeToggle"), ("PracticeToggle", "ScoreRankingToggle") })
        {
            Tap(pressed);
            Assert.Equal((true, false), (Find<Toggle>(pressed).IsOn, Find<Toggle>(other).IsOn));
        }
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
        Assert.Equal(("Missing: 4", null), (Text("BoostShortage/Label"), TopDialog));
        Picture("song boost");
        Tap("ToLiveOrPrimeButton");
        Picture("song shortage");
        Tap("ExpandButton");
        Until(() => TopScene == SceneKeyDef.Matching, "the choice of the difficulty");
        Assert.Equal(5, VolatileContext.Instance.ConsumeBoostNum);
        Assert.Single(Server.Received<PBAApiMatchingPrep.PBAApiMatchingPrepReq>());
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
        Assert.True(VolatileContext.Instance is { IsAutoSelectSong: true, SelectedSongInfoId: >= 100100 });
    }

    protected override void BeforeStart()
    {
        base.BeforeStart();
        var sounds = Server.Tables.Csv("SongSoundTable").TrimEnd();
        Server.Tables.Publish("SongSoundTable", sounds + "\n100100,101,Song_100100_Tempo,Song_100100,Song_100100,Song_100100_Preview,TXT_SONG@VocalOriginal,Vocal_Original,100001,Song_100100_Voice,2010,3,true,\n");
    }
}
