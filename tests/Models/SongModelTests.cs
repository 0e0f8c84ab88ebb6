/*
 * Checks what a song knows about itself: its records per difficulty, its vocals, whether it counts
 * as new, and which heroes and costumes stand on its stage. The constructor writes tables for two
 * songs, and the tests then change the song directly or fill the local store through
 * ServerDataSave. Stored data reaches the models only through SongModel.TranslateFromServerData,
 * which the tests call with nulls to make it read the store. SongModel.Get hands back the kept
 * model, so changes made through one call are seen by the next.
 */
using Vay;
using Vay.Ingame;
using static Vay.SongModel;

namespace Tempolane.Tests.Models;

public sealed class SongModelTests : ModelsFixture
{
    private const int SongId = 1;

    public SongModelTests()
    {
        // Song 2 stands before song 1, and below vocal 101 before 100, so that a sorted result
        // cannot come from the order of the rows.
        Put("SongInfoTable", """{"songInfoId":2},{"songInfoId":1,"isTwoDimensionsMode":3}""");
        // Window 1 is open for as long as the tests care, window 2 ended in 2021. Song 2 hangs on
        // the second and so can never be new.
        Put("DatetimeInfoTable", """{"datetimeInfoId":1,"startDt":"2020-01-01","endDt":"3000-01-01"},{"datetimeInfoId":2,"startDt":"2020-01-01","endDt":"2021-01-01"}""");
        Put("SongSoundTable", """
            {"songInfoId":1,"vocalIndex":101,"validDatetimeInfoId":1,"openItemInfoId":5,"openItemCount":1},
            {"songInfoId":1,"vocalIndex":100,"validDatetimeInfoId":1},{"songInfoId":2,"vocalIndex":100,"validDatetimeInfoId":2}
            """);
    }

    [Fact]
    public void Records_only_rise_and_a_played_one_moves_to_the_end()
    {
        var song = SongModel.Get(SongId);
        Assert.Equal(5, song.PlayData.Count);
        song.SetPlayData(ChartPlayer.Difficulty.Hard, 100, 3, ClearState.FullCombo);
        Assert.True(song.IsFirstClear(song.PlayData[^1]));
        // A worse second play: 90 against 100, rank 2 against 3, Played against FullCombo. The
        // best values stay, and only the play count rises, from 1 to 2.
        song.SetPlayData(ChartPlayer.Difficulty.Hard, 90, 2, ClearState.Played);
        var hard = song.PlayData[^1];
        Assert.Equal((ChartPlayer.Difficulty.Hard, 100, 3, ClearState.FullCombo, 2), (hard.Difficulty, hard.HighScore, hard.BestRank, hard.ClearState, hard.PlayCount));
        song.SetPlayData(ChartPlayer.Difficulty.Extra, 10, 1, ClearState.AllPerfect);
        // The song began with five records. The one for Extra is added to them, which makes six.
        Assert.Equal(6, song.PlayData.Count);
        // Extra was played for the first time and all perfect, yet this is no first clear; Hard
        // had been cleared before it.
        Assert.False(song.IsFirstClear(song.PlayData[^1]));

        // VeryHard is left out on purpose. The song must stay incomplete until VeryHardPlus is
        // done, then be complete although one difficulty was never played, as the last two
        // assertions show.
        foreach (var difficulty in Enum.GetValues<ChartPlayer.Difficulty>().Where(difficulty => difficulty != ChartPlayer.Difficulty.VeryHard))
        {
            Assert.False(song.IsComplete());
            song.SetPlayData(difficulty, 1, 1, ClearState.AllPerfect);
            if (difficulty == ChartPlayer.Difficulty.VeryHardPlus)
            {
                break;
            }
        }

        Assert.True(song.IsComplete());
        Assert.True(song.IsAnyDifficultyNotPlayed());
    }

    [Fact]
    public void Offline_everything_comes_from_the_store()
    {
        ServerDataSave.WriteJson("""{"playerSongInfo":{"songVocalInfoList":[{"songInfoId":1,"vocalIndex":101,"isOpen":true,"playFinishCount":"7"},{"songInfoId":1,"vocalIndex":100}]}}""", "PlayerAsset");
        // Song 2 comes without a list and keeps its five starting records, while the three entries
        // of song 1 replace its own. The first has no full combo but three finished plays, which
        // makes it Played; the empty one becomes None.
        ServerDataSave.WriteJson("""
            {"playerSongHighScoreInfo":{"songHighScoreInfoList":[{"songInfoId":2},{"songInfoId":1,"highScoreInfoList":[
              {"difficulty":2,"score":500,"scoreRankId":4,"playFinishCount":"3","fullComboState":"NONE"},{},
              {"difficulty":3,"fullComboState":"FULL_COMBO"}]}]}}
            """, "PlayerAssetScore");
        ServerDataSave.UpdateSongFavo([2]);
        SongModel.TranslateFromServerData(null, null);

        var song = SongModel.Get(SongId);
        Assert.Equal([ClearState.Played, ClearState.None, ClearState.FullCombo], song.PlayData.Select(record => record.ClearState));
        Assert.Equal((500, 4, 3), (song.PlayData[0].HighScore, song.PlayData[0].BestRank, song.PlayData[0].PlayCount));
        Assert.False(song.IsComplete());
        Assert.Equal(5, SongModel.Get(2).PlayData.Count);
        Assert.Equal((false, true), (song.Favorite, SongModel.Get(2).Favorite));
        // Offline every vocal is owned, even 100, which the store does not mark as open, and that
        // of song 2, which the store does not mention.
        Assert.All(SongVocalModel.GetAll().Values, vocal => Assert.True(vocal.Inventory.Owned));
        Assert.Equal([(1, 100), (1, 101), (2, 100)], SongVocalModel.GetAll().Keys);
        Assert.Equal(7, song.Vocals[101].PlayFinishCount);
        // Asking for an unknown vocal gives an empty one instead of throwing, and does not add it:
        // the count below is still 2.
        Assert.True(song.Vocals[7].IsEmpty);
        Assert.Equal(2, song.Vocals.Count);
    }

    [Fact]
    public void A_finished_live_reaches_store_and_song()
    {
        // Writes to the store and to the loaded song at once, so the record can be read without
        // translating. Clearing the cache afterwards proves that the store alone can bring it
        // back.
        ServerDataSave.UpdateHighScore(SongId, new JsonSongDifficultyPlayLogList { difficulty = 1, highScore = 700, highScoreRankId = 2 }, fullComboState: 1, comboNoteCount: 9);
        var record = SongModel.Get(SongId).GetPlayData(ChartPlayer.Difficulty.Normal);
        Assert.Equal((700, ClearState.FullCombo, 1), (record.HighScore, record.ClearState, record.PlayCount));
        ModelCacheManager.Instance.ClearCacheAll();
        SongModel.TranslateFromServerData(null, null);
        Assert.Equal(ClearState.FullCombo, SongModel.Get(SongId).GetPlayData(ChartPlayer.Difficulty.Normal).ClearState);
    }

    [Fact]
    public void A_song_is_new_until_one_has_looked_at_it_or_played_it()
    {
        SongModel.TranslateFromServerData(null, null);
        var song = SongModel.Get(SongId);
        Assert.True(song.IsNew());
        Assert.False(SongModel.Get(2).IsNew());
        // Song 3 is in no table; the question must still be answered, with no.
        Assert.False(SongModel.Get(3).IsNew());

        // With vocal 100 played, 101 is still new by itself. Once 101 is owned, nothing new is
        // left in the song.
        song.Vocals[100].PlayFinishCount = 1;
        Assert.True(song.IsNew(101));
        song.Vocals[101].Inventory.Own();
        Assert.False(song.IsNew());
        song.Vocals[100].PlayFinishCount = 0;
        // Streamer mode only hides the mark: the song is new again as soon as the mode is switched
        // off.
        ConfigDataModel.Get().StreamerMode = true;
        Assert.False(song.IsNew());
        ConfigDataModel.Get().StreamerMode = false;
        Assert.True(song.IsNew());
        SongDataModel.Get().GetSongData(SongId).focusedVocalIndexList.Add(100);
        Assert.False(song.IsNew());
    }

    [Fact]
    public void A_hero_on_two_places_wears_the_costume_of_the_first()
    {
        // Hero 3 stands on places 1 and 3 with costumes 1 and 5; the first wins, and the hero is
        // listed once. Heroes 6 and 7 have no costume given and still count among the heroes.
        Put("SongStageTable", """{"songInfoId":1,"heroInfoId1":3,"defaultCostumeId1":1,"heroInfoId2":4,"defaultCostumeId2":2,"heroInfoId3":3,"defaultCostumeId3":5,"heroInfoId4":6,"heroInfoId5":7}""");
        var song = SongModel.Get(SongId);
        Assert.Equal((1, 2), (song.CostumeInfoIds[3], song.ChangeHeroCostumeIds[4]));
        Assert.Equal([3, 4, 6, 7], song.ChangeHeroIds.Values);
        song.ChangeHeroIds[3] = 9;
        Assert.Equal(9, SongModel.Get(SongId).ChangeHeroIds[3]);
        Assert.Empty(SongModel.Get(2).CostumeInfoIds);
    }
}
