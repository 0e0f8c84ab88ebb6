/*
 * Checks the JSON documents that ServerDataSave keeps for an offline player. A document begins
 * with a template, is changed by the Update methods and can be read as a typed object with Read or
 * by path with GetDocument. Several documents hold the same facts, such as the level, and
 * Reconcile brings them together again. Where a test is about the disk, ForgetAll or Restart first
 * drops the copies in memory.
 */
using PBCommonAvatar;
using Vay;
using Xunit;

namespace Tempolane.Tests.PlayerData;

public sealed class ServerDataSaveTests : PlayerDataFixture
{
    /// <summary>
    /// The names are case-sensitive: "card" is refused further down although "Card" exists.
    /// </summary>
    private static readonly string[] Names =
    [
        "PlayerLogin", "PlayerParam", "UserProfile", "PlayerAsset", "PlayerAssetScore", "PlayerAssetAvatar", "PlayerAssetTutorial",
        "PlayLog", "PlayLogSong", "EventPast", "FollowList", "FollowProfileList", "FollowFavo", "ScoreRanking", "SongConfig", "SongFavo",
        "Story", "Card", "ExpUpdate", "FirstDLCheck", "AvatarEdit_FilterContext",
    ];

    [Fact]
    public void Every_document_begins_with_its_template()
    {
        Assert.False(ServerDataSave.ExistSaveDataByName("PlayerAsset"));
        // Asking for a document creates it, which is why the check for PlayerAsset gives false
        // before this line and true after it.
        Assert.All(Names, name => Assert.NotEmpty(ServerDataSave.GetDocument(name).EnumerateObject()));
        Assert.True(ServerDataSave.ExistSaveDataByName("PlayerAsset"));
        Assert.Throws<FileNotFoundException>(() => ServerDataSave.GetJson("PlayerLogin_temp"));
        Assert.Throws<FileNotFoundException>(() => ServerDataSave.GetJson("card"));

        var assets = ServerDataSave.GetDocument("PlayerAsset");
        Assert.Equal(113, assets.Items("playerAvatarPartsInfo.avatarPartsInfoList").Count());
        Assert.Equal(39, assets.Items("playerHeroCostumeInfo.heroCostumeInfoList").Count());
        Assert.Equal(40, assets.Items("playerStoreInfo.setGoodsInfoList").Count());
        Assert.Equal([1003, 1009, 1012, 1018, 1027], ServerDataSave.Read<JsonCard>("Card").cardInfoList.Select(card => card.cardInfoId));
        Assert.Equal(0, ServerDataSave.Read<JsonExpUpdate>("ExpUpdate").PlayerLevel);
    }

    [Fact]
    public void A_live_raises_what_is_better_and_counts_the_rest()
    {
        // Four lives on one song, each better in a different respect. The first has the best score
        // and most perfects, the second the higher rank and the all perfect.
        Play(500000, rank: 3, perfect: 700, comboState: 1, notes: 800);
        Play(400000, rank: 4, perfect: 600, comboState: 2, notes: 790);
        Play(200, rank: 1, perfect: 10, comboState: 1, notes: 800);
        Play(100, rank: 1, perfect: 0, comboState: 0, notes: 800);
        Restart();

        var log = ServerDataSave.Read<JsonPlayLogSong>("PlayLogSong").songPlayLogInfoList.Single().songDifficultyPlayLogList.Single();
        // Each best value is kept on its own: rank 4 comes from the second live although its score
        // is lower. The combo states 1, 2, 1, 0 give three full combos, as an all perfect counts
        // as one too, and one all perfect.
        Assert.Equal((500000, 4, 700, 800, 4, 3, 1), (log.highScore, log.highScoreRankId, log.maxPerfectCount, log.maxNoteCount, log.playFinishCount, log.fullComboCount, log.allPerfectCount));
        var best = ServerDataSave.Read<JsonPlayerAssetScore>("PlayerAssetScore").playerSongHighScoreInfo.songHighScoreInfoList.Single().highScoreInfoList.Single();
        Assert.Equal((2, 500000, 4, "ALL_PERFECT", 4), (best.difficulty, best.score, best.scoreRankId, best.fullComboState, best.playFinishCount));
        var total = ServerDataSave.Read<JsonPlayLog>("PlayLog").difficultyPlayLogList.Single();
        Assert.Equal((4, 3, 1), (total.playFinishCount, total.fullComboSongCount, total.allPerfectSongCount));
    }

    [Fact]
    public void Documents_of_servers_are_read_like_our_own()
    {
        // Servers write some numbers as strings and send members that are unknown here. The "12"
        // has to be read as a number for the next update to make it 13.
        ServerDataSave.WriteJson("""{"heroFavoList":[{"heroInfoId":5,"favoPointHero":"12"}],"difficultyPlayLogList":[{"difficulty":2,"playFinishCount":"3"}],"unknown":[1]}""", "PlayLog");
        ServerDataSave.UpdateHeroFavo(5);
        // A hero who is not in the list yet is added with a count of 1.
        ServerDataSave.UpdateHeroFavo(6);
        var log = ServerDataSave.Read<JsonPlayLog>("PlayLog");
        Assert.Equal([13, 1], log.heroFavoList.Select(hero => hero.favoPointHero));
        Assert.Equal(3, log.difficultyPlayLogList.Single().playFinishCount);

        ServerDataSave.WriteJson("""{"cardInfoList":[{"cardInfoId":7,"cardCount":2}]}""", "Card");
        // The saved card has no registration date, which has to become 0 and not an error.
        Assert.Equal(0, ServerDataSave.Read<JsonCard>("Card").cardInfoList.Single().ToCardInfo().RegDt);
    }

    [Fact]
    public void A_song_remembers_the_deck_of_its_last_live()
    {
        Object.Add<VolatileContext>();
        Load();
        foreach (var (song, card) in ((int, int)[])[(100100, 1003), (100200, 1009), (100100, 1012)])
        {
            // Writes into the deck itself, as GetDeck hands out the list that UpdateDeck then
            // reads.
            DeckDataModel.Get().GetDeck()[0] = card;
            ServerDataSave.UpdateDeck(song);
        }

        var configs = ServerDataSave.Read<JsonSongConfig>("SongConfig").songConfigInfoList;
        // The second live of song 100100 replaces its entry in place, so the song stays first and
        // is not listed twice.
        Assert.Equal([(100100, 1012), (100200, 1009)], configs.Select(config => (config.songInfoId, config.deckPositionInfoList[0].cardInfoId)));
    }

    [Fact]
    public void A_level_that_was_saved_in_one_place_only_reaches_the_others()
    {
        ServerDataSave.UpdateExp(120, 1, 520, 3);
        var profile = ServerDataSave.GetJson("UserProfile");
        var level = ServerDataSave.GetDocument("PlayerParam").Int("playerLevel");
        // Puts the level back in one document only, as if the save had stopped between two files.
        // The next assertion makes sure that the replacement found its text.
        ServerDataSave.WriteJson(profile.Replace($"\"playerLevel\":{level}", "\"playerLevel\":1", StringComparison.Ordinal), "UserProfile");
        Assert.Equal(1, ServerDataSave.GetDocument("UserProfile").Int("profileInfo.playerLevel"));
        ServerDataSave.Reconcile();
        Assert.Equal(ServerDataSave.GetDocument("PlayerParam").Int("playerLevel"), ServerDataSave.GetDocument("UserProfile").Int("profileInfo.playerLevel"));

        ServerDataSave.WriteJson("""{"PlayerLevel":2,"PlayerExp":"400"}""", "ExpUpdate");
        ServerDataSave.Reconcile();
        // Both end at 520, the value of the update above, and not at the lower 400 that was just
        // written.
        Assert.Equal((520, 520), (ServerDataSave.GetDocument("PlayerParam").Int("playerExp"), ServerDataSave.GetDocument("ExpUpdate").Int("PlayerExp")));
    }

    [Fact]
    public void Edits_keep_what_they_are_not_about()
    {
        ServerDataSave.UpdateBirthday("04/15");
        // The birthday in this edit is ignored, because UpdateBirthday has set it; the hair is
        // taken over.
        ServerDataSave.UpdateAvatar(new AvatarInfo { AvBirthday = "01/01", HairAvPartsInfoId = 200009, ItemAvPartsInfoIdList = { 910049 } });
        var avatar = ServerDataSave.GetDocument("PlayerAssetAvatar");
        Assert.Equal(("04/15", 200009), (avatar.Text("avatarInfo.avBirthday"), avatar.Int("avatarInfo.hairAvPartsInfoId")));

        ServerDataSave.UpdateProfile("Otter", "12345678901234567\U0001F3B5\U0001F3B5\U0001F3B5", [], 15002);
        // A note takes two UTF-16 units, so the kept text has 17 + 2 = 19 and a second note would
        // make 21. The cut falls between whole notes and leaves no half of a pair.
        Assert.Equal("12345678901234567\U0001F3B5", ServerDataSave.GetDocument("UserProfile").Text("profileInfo.selfMessage"));
        ServerDataSave.UpdateExp(120, 1, 520, 3);
        ServerDataSave.UpdateExp(100, 0, 620, 3);
        // The gains add up, 120 + 100 = 220 and 1 + 0 = 1, while PlayerExp holds the last state,
        // 620.
        Assert.Equal((220, 1, 620), (ServerDataSave.GetDocument("ExpUpdate").Long("AddPlayerExp"), ServerDataSave.GetDocument("ExpUpdate").Int("AddPlayerLevel"), ServerDataSave.GetDocument("ExpUpdate").Int("PlayerExp")));
        // The player's own document moves by the gains, so it has 220 and level 2, not the 620 and
        // 3 that were passed as the current state.
        Assert.Equal((2, 220), (ServerDataSave.GetDocument("PlayerParam").Int("playerLevel"), ServerDataSave.GetDocument("PlayerParam").Int("playerExp")));
        Assert.Equal((2, "Otter"), (ServerDataSave.GetDocument("UserProfile").Int("profileInfo.playerLevel"), ServerDataSave.GetDocument("UserProfile").Text("profileInfo.playerName")));
    }

    [Fact]
    public void A_damaged_document_starts_over_and_stays_on_disk()
    {
        ServerDataSave.UpdateSongFavo([100100]);
        // Without this the list would still come from memory and the broken file would go
        // unnoticed.
        ServerDataSave.ForgetAll();
        File.WriteAllText(Path.Combine(Folder, "SavedServerData", "SongFavo.json"), """{"favoriteSongInfoIdList":[100""");
        Assert.Empty(ServerDataSave.Read<JsonSongFavo>("SongFavo").favoriteSongInfoIdList);
        Assert.Single(Directory.GetFiles(Folder, "SongFavo.json.damaged*", SearchOption.AllDirectories));
    }

    [Fact]
    public void The_login_never_lies_on_disk_in_the_clear()
    {
        ServerDataSave.WriteJson("""{"token":"secret","deviceId":"device"}""", "PlayerLogin");
        // Forces the last line to read and decipher the file, so it shows that the token can be
        // recovered from it.
        ServerDataSave.ForgetAll();
        Assert.DoesNotContain("secret", File.ReadAllText(Path.Combine(Folder, "SavedServerData", "PlayerLogin.json")));
        Assert.Equal("secret", ServerDataSave.GetDocument("PlayerLogin").Text("token"));
    }

    /// <summary>
    /// Song and difficulty are fixed, so that all calls meet in the same entry.
    /// </summary>
    private static void Play(int score, int rank, int perfect, int comboState, int notes) => ServerDataSave.UpdateHighScore(
        100100,
        new JsonSongDifficultyPlayLogList { difficulty = 2, highScore = score, highScoreRankId = rank, maxPerfectCount = perfect },
        comboState,
        notes);
}
