/*
 * Checks the player's local files: defaults, saving and loading, damaged files, other versions,
 * competing saves, deletion and the ciphers. Most tests change the static models, save, call
 * Restart to drop what is in memory and then look at what comes back from disk. Two tests work on
 * DataFolder's queue of saves, where an older content must not overwrite a newer one.
 */
using R3;
using Tempolane.Engine;
using Vay;
using Vay.Crypto;
using Vay.Ingame;
using Xunit;

namespace Tempolane.Tests.PlayerData;

public sealed class PlayerFileTests : PlayerDataFixture
{
    [Fact]
    public void A_new_player_has_defaults_and_no_file()
    {
        Assert.True(Load());
        Assert.All(Player.PlayerDataUseCases, useCase => Assert.True(useCase.IsLoaded));
        Assert.Equal(13, Player.PlayerDataUseCases.Length);
        Assert.Equal(-1, PlayerInfoModel.Get().LastViewedPresentId);
        Assert.Equal(ChartPlayer.Difficulty.Normal, SongDataModel.Get().SongDatas.Values.Single().lastPlayDifficulty);
        // Loading alone must not write: the folder appears with the first save.
        Assert.False(Directory.Exists(Path.Combine(Folder, "LocalPlayerData")));
    }

    [Fact]
    public void A_failed_save_that_is_tried_again_does_not_undo_a_later_one()
    {
        var path = Path.Combine(Folder, "Deck.json");
        // The content goes to a .new file first, so a directory of that name makes the save fail.
        var obstacle = Directory.CreateDirectory(path + ".new");
        DataFolder.Save(path, static () => [1]).Forget();
        Assert.False(DataFolder.Flush());
        obstacle.Delete();

        // The later one is still at work when the other gets its next turn.
        using var goesOn = new ManualResetEventSlim();
        DataFolder.Save(path, () =>
        {
            // Holds the second save open while the retry of the first is requested. The content
            // must therefore be built on another thread, or the test would hang here before
            // reaching Set.
            goesOn.Wait();
            return [2];
        }).Forget();
        DataFolder.RetryUnsaved().Forget();
        goesOn.Set();
        Assert.True(DataFolder.Flush());
        // If the retry wrote its own content after the later save, the file would hold 1.
        Assert.Equal([2], File.ReadAllBytes(path));
    }

    [Fact]
    public void What_was_saved_is_there_after_a_restart()
    {
        Load();
        ConfigDataModel.Get().TimingAdjustment = -3;
        ConfigDataModel.Get().StreamerMode = true;
        DeckDataModel.Get().SetDeck([1, 2, 3, 4, 5]);
        SongDataModel.Get().GetSongData(100100).lastPlayDifficulty = ChartPlayer.Difficulty.Extra;
        SongFilterModel.Get().HeroFilter.Add(7);
        CardFilterModel.Get().SortType = CardFilterModel.CardSortType.Luck;
        DebugSettingsAsset.AllowsOnline = true;
        DebugSettingsAsset.UseAsset.ChangeOffline(false);
        // Too large for 32 bits, so this also shows that the id is stored as a 64-bit number.
        SavedAccountInfoModel.Get().PlayerId = 5_000_000_000;
        SavedAccountInfoModel.Get().PlayerName = "Otter";
        Player.CardUseCase.Entity!.GetItemData(1003).isNew = false;
        MasterManagerModel.LoadModel.AddMasterManagerDataToSaveList("EventTable", 7);
        Assert.True(Save());

        Restart();
        Assert.Equal(-3, ConfigDataModel.Get().TimingAdjustment);
        Assert.True(ConfigDataModel.Get().StreamerMode);
        Assert.Equal([1, 2, 3, 4, 5], DeckDataModel.Get().GetDeck());
        Assert.Equal(ChartPlayer.Difficulty.Extra, SongDataModel.Get().GetSongData(100100).lastPlayDifficulty);
        Assert.Equal([7], SongFilterModel.Get().HeroFilter);
        Assert.Equal(CardFilterModel.CardSortType.Luck, CardFilterModel.Get().SortType);
        // The number comes back but the name does not: it is not part of what is saved.
        Assert.Equal((5_000_000_000, ""), (SavedAccountInfoModel.Get().PlayerId, SavedAccountInfoModel.Get().PlayerName));
        Assert.False(Player.CardUseCase.Entity!.GetItemData(1003).isNew);
        Assert.Equal(7, MasterManagerModel.LoadModel.GetTableVersionByTableName("EventTable"));
        // The master versions lie in a compressed file alone, without a plain one beside it.
        Assert.Equal(["MasterManager.json.gz"], Directory.GetFiles(Path.Combine(Folder, "LocalPlayerData"), "Master*").Select(Path.GetFileName));
    }

    [Fact]
    public void A_damaged_file_is_set_aside_and_the_others_load()
    {
        Load();
        DeckDataModel.Get().SetDeck([1, 2, 3, 4, 5]);
        ConfigDataModel.Get().NoteSize = 150;
        PlayerInfoModel.Get().IntroducedEventId = 9;
        Save();
        // The first 40 characters leave JSON that breaks off, while the other file becomes
        // entirely empty. Both have to count as damaged.
        File.WriteAllText(PathOf("DeckData"), File.ReadAllText(PathOf("DeckData"))[..40]);
        File.WriteAllText(PathOf("PlayerInfo"), "");

        Restart();
        // The default deck has five places, each with 0.
        Assert.Equal(new int[5], DeckDataModel.Get().GetDeck());
        Assert.Equal(0, PlayerInfoModel.Get().IntroducedEventId);
        Assert.Equal(150, ConfigDataModel.Get().NoteSize);
        Assert.Equal(2, Directory.GetFiles(Path.Combine(Folder, "LocalPlayerData"), "*.damaged*").Length);
        // The damaged file was moved rather than copied, so its old name is free for the next
        // save.
        Assert.False(File.Exists(PathOf("DeckData")));
    }

    [Fact]
    public void Files_of_other_versions_and_plain_files_are_read_by_the_rules_of_their_kind()
    {
        Directory.CreateDirectory(Path.Combine(Folder, "LocalPlayerData"));
        File.WriteAllText(PathOf("Card"), """{"version":7,"contents":[{"id":3}]}""");
        File.WriteAllText(PathOf("SongData"), """{"version":2,"songDatas":[{"id":9,"lastPlayDifficulty":2}]}""");
        File.WriteAllText(PathOf("ConfigData"), """{"version":3,"noteSize":"120","later":{}}""");
        Load();
        // Cards of version 7 are dropped and the entity reports 8. The songs of the other version
        // are dropped as well, which leaves the default song 1 instead of 9.
        Assert.Empty(Player.CardUseCase.Entity!.contents);
        Assert.Equal([1], SongDataModel.Get().SongDatas.Keys);
        // Settings are kept whatever their version. A number written as a string is read, and the
        // unknown member does no harm.
        Assert.Equal(120, ConfigDataModel.Get().NoteSize);
        Assert.Equal((8, 0), (Player.CardUseCase.Entity.version, Player.ConfigDataUseCase.Entity!.version));
    }

    [Fact]
    public void Of_many_saves_at_once_the_last_one_stays()
    {
        Load();
        var answers = new List<Task<bool>>();
        for (var i = 1; i <= 40; i++)
        {
            ConfigDataModel.Get().NoteSize = i;
            // LastAsync subscribes at once, so each save is under way before the next value is
            // set, and no frame runs in between.
            answers.Add(Player.PlayerDataAccessorUseCase.SaveLocalPlayerData(Player.ConfigDataUseCase).LastAsync());
        }

        DataFolder.Flush();
        Restart();
        Assert.Equal(40, ConfigDataModel.Get().NoteSize);
    }

    [Fact]
    public void Clearing_keeps_the_account_unless_told_otherwise()
    {
        Load();
        Save();
        Assert.Equal(13, Directory.GetFiles(Path.Combine(Folder, "LocalPlayerData")).Length);
        // The deletion is queued like a save, so Flush has to come before the look into the
        // folder.
        PlayerDataAccessorUseCase.ClearLocalPlayerData(deleteAccountInfo: false);
        DataFolder.Flush();
        Assert.Equal([PathOf("SavedAccountInfo")], Directory.GetFiles(Path.Combine(Folder, "LocalPlayerData")));
        Assert.True(Run(Player.PlayerDataAccessorUseCase.DeletePlayerData()));
        Assert.Null(Player.ConfigDataUseCase.Model);
        Assert.Empty(Directory.GetFiles(Path.Combine(Folder, "LocalPlayerData")));
    }

    [Theory]
    [InlineData("", 44)]
    [InlineData("{\"a\":1}", 44)]
    [InlineData("0123456789abcdef", 64)]
    public void An_enciphered_text_comes_back_and_never_looks_the_same(string text, int length)
    {
        var cipher = new CryptoAes();
        const string key = "0123456789abcdef";
        var stored = cipher.EncryptionString(text, key);
        // The lengths fit a 16-byte start value followed by padded 16-byte blocks, in Base64. An
        // empty text takes 16 + 16 = 32 bytes and so 44 characters; a text of 16 needs an extra
        // block of padding, which makes 48 bytes and 64 characters.
        Assert.Equal(length, stored.Length);
        Assert.NotEqual(stored, cipher.EncryptionString(text, key));
        Assert.Equal(text, CryptoUtil.TryDecryption(stored, key));
        // A text that was not enciphered comes back as it is.
        Assert.Equal("{plain", CryptoUtil.TryDecryption("{plain", key));
        // A key of 17 characters gives an empty result, not an exception.
        Assert.Equal("", cipher.EncryptionString(text, key + "0"));
        Assert.Equal(text, new CryptoXOR().Decryption(new CryptoXOR().EncryptionString(text, "k"), "k"));
    }
}
