/*
 * Tests that a player's saved files survive damage, bad values and failed writes. The constructor
 * builds a known player, saves it and starts again, so each test begins with a complete set of
 * files on disk. Tests then change those files directly and call Start, which drops the cached
 * models and reads everything back. DataFolder keeps pending writes and the list of damaged files
 * between calls, so Flush has to run before files are compared or replaced.
 */
using Tempolane.Engine;
using Vay;
using Vay.Crypto;
using Vay.Initialize;

namespace Tempolane.Tests.PlayerData;

/// <summary>A player with a name, a level, a record, a favourite, a deck and a setting, and what can happen to their files.</summary>
public sealed class DamagedDataTests : PlayerDataFixture
{
    private const int Song = 100100;
    private static readonly int[] Deck = [1027, 1018, 1012, 1009, 1003];

    public DamagedDataTests()
    {
        Object.Add<VolatileContext>();
        Run(MasterManager.LoadMastersFromLocal());
        Start();
        ServerDataSave.UpdateName("Otter");
        ServerDataSave.UpdateSongFavo([Song]);
        ServerDataSave.UpdateExp(500, 2, 500, 3);
        Play(4000);
        // Each template is asked for by name so that it has a file of its own; the count of
        // healthy files in the damage test relies on this.
        Array.ForEach(Templates.Names, name => ServerDataSave.GetJson(name));
        DeckDataModel.Get().SetDeck(Deck);
        ConfigDataModel.Get().TimingAdjustment = -3;
        Save();
        Start();
        // Pending writes must reach the disk before a test copies or edits the files, or they
        // could land on top of its changes.
        DataFolder.Flush();
    }

    private static long Record => SongModel.Get(Song).GetPlayData(Vay.Ingame.ChartPlayer.Difficulty.Hard).HighScore;

    [Theory]
    [MemberData(nameof(FileDamage.Kinds), MemberType = typeof(FileDamage))]
    public void Any_one_file_may_be_damaged_and_only_its_content_is_lost(Damage damage)
    {
        var healthy = FileDamage.SavedFiles(Folder).ToDictionary(path => path, File.ReadAllBytes);
        Assert.Equal(Templates.Names.Length + Player.PlayerDataUseCases.Length, healthy.Count);
        // Each round damages one file of an otherwise healthy set. The flush comes before the
        // deletion so that no write left from the last round falls on the restored files. The
        // deletion also has to remove the copy set aside in that round, since SingleOrDefault
        // below throws when it finds two.
        Assert.All(healthy.Keys, path =>
        {
            DataFolder.Flush();
            Array.ForEach(FileDamage.SavedFiles(Folder), File.Delete);
            healthy.ToList().ForEach(file => File.WriteAllBytes(file.Key, file.Value));

            // The versions of the tables are a cache: unreadable ones are simply fetched again.
            var isReported = FileDamage.Apply(path, damage) && (damage == Damage.Missing ? IsAlwaysPresent(path) : !path.EndsWith(".gz", StringComparison.Ordinal));
            // The bytes are read before Start, which moves the damaged file away. They stay null
            // for a missing or unreported file, and then no set-aside copy may exist either.
            var damaged = isReported && File.Exists(path) ? File.ReadAllBytes(path) : null;
            Assert.False(Start(), "A known player was taken for a new one");
            DataFolder.Flush();
            Assert.Equal(isReported ? [path] : [], DataFolder.TakeDamaged());
            Assert.Equal(damaged, Directory.GetFiles(Folder, "*.damaged-*", SearchOption.AllDirectories).Select(File.ReadAllBytes).SingleOrDefault());
            Assert.All(healthy.Where(file => file.Key != path), file => Assert.Equal(file.Value, File.ReadAllBytes(file.Key)));
            // These values must hold whichever file was hit, so they have to be recoverable
            // without it. The deck is compared sorted because a refilled one comes in ascending
            // order, unlike the saved one. The name is only required not to be empty, as it may be
            // lost with its file.
            Assert.Equal(Deck.Order(), DeckDataModel.Get().GetDeck().Order());
            Assert.All(Deck, id => Assert.Equal(1, CardModel.Get(id).count));
            Assert.Equal((3, 4000, true), (PlayerInfoModel.Get().Level, Record, TutorialModel.Get(TutorialID.Ingame).Passed));
            Assert.NotEmpty(PlayerController.PlayerName);

            // Play goes on after the loss: the new record has to survive another start, and no
            // file may count as damaged any more.
            Play(5000);
            Start();
            Assert.Equal((5000, false), (Record, DataFolder.HasDamaged));
        });
    }

    /// <summary>
    /// Valid cards keep their places and the gaps take the lowest unused ids. In the second case
    /// 1027 stays first and 1003 fifth; the repeated 1027, -4 and 0 leave places two to four for
    /// 1009, 1012 and 1018. The sixth entry is beyond the five places.
    /// </summary>
    [Theory]
    [InlineData("[]", new[] { 1003, 1009, 1012, 1018, 1027 })]
    [InlineData("[1027,1027,-4,0,1003,1009]", new[] { 1027, 1009, 1012, 1018, 1003 })]
    public void A_deck_keeps_its_valid_cards_and_is_filled_up(string stored, int[] expected)
    {
        File.WriteAllText(PathOf("DeckData"), $$"""{"version":4,"lastDeckCardIds":{{stored}}}""");
        File.WriteAllText(Path.Combine(Folder, "SavedServerData", "Card.json"), "{}");
        Start();
        Assert.Equal(expected, DeckDataModel.Get().GetDeck());
    }

    /// <summary>
    /// A stored 9999 ends at the upper limit and -9999 at the lower one, so the timing becomes plus
    /// or minus TimingAdjustRange. The other two settings are indexes into lists and must stay
    /// below their Count.
    /// </summary>
    [Theory]
    [InlineData(9999, 4)]
    [InlineData(-9999, 0)]
    public void Settings_beyond_their_controls_are_brought_back(int stored, int graphicLevel)
    {
        var limits = ZRNConfigSceneAsset.Instance = Assets.Get<ZRNConfigSceneAsset>("PlayerDefaults")!;
        File.WriteAllText(PathOf("ConfigData"), $$"""{"graphicLevel":{{stored}},"blackMode":{{stored}},"storyTextSpeed":{{stored}},"timingAdjustment":{{stored}}}""");
        Start();
        var config = ConfigDataModel.Get();
        Assert.Equal((graphicLevel, Math.Sign(stored) * limits.TimingAdjustRange), (config.GraphicLevel, config.TimingAdjustment));
        Assert.True(config.BlackMode >= 0 && config.BlackMode < limits.BlackModeAlphaList.Count);
        Assert.True(config.StoryTextSpeed >= 0 && config.StoryTextSpeed < limits.StoryTextSpeedList.Count);
    }

    [Fact]
    public void Without_a_key_nothing_loads_and_nothing_is_set_aside()
    {
        var (keys, key, files) = (DataKeys.Current, DataKeys.Current.playerFiles, FileDamage.SavedFiles(Folder));
        // Forgetting the documents in memory makes GetJson go to the file, where the key is
        // needed.
        ServerDataSave.ForgetAll();
        PlayerController.CreatePlayer();
        try
        {
            keys.playerFiles = "";
            Assert.False(Load());
            Assert.Throws<InvalidOperationException>(() => ServerDataSave.GetJson("PlayerLogin"));
        }
        finally
        {
            // The keys are shared by all tests, so the value is put back even when an assertion
            // throws.
            keys.playerFiles = key;
        }

        // Compares the paths with those listed before, so a file renamed or set aside would show
        // up here.
        Assert.Equal(files, FileDamage.SavedFiles(Folder));
    }

    [Fact]
    public void A_failed_save_stays_pending_and_the_latest_content_is_written_later()
    {
        // A save first writes to the file's name plus ".new". A directory of that name makes this
        // step fail and leaves the real file untouched.
        string[] obstacles = [PathOf("ConfigData") + ".new", Path.Combine(Folder, "SavedServerData", "SongFavo.json.new")];
        Array.ForEach(obstacles, path => Directory.CreateDirectory(path));
        foreach (var value in (int[])[1, 2])
        {
            ServerDataSave.UpdateSongFavo([value]);
            ConfigDataModel.Get().TimingAdjustment = value;
            Assert.False(Save(Player.ConfigDataUseCase));
        }

        // While the obstacles stand, Flush tries again and reports failure. Once they are gone it
        // writes the pending content, which is 2, as the second change replaced the first.
        Assert.False(DataFolder.Flush());
        Array.ForEach(obstacles, Directory.Delete);
        Assert.True(DataFolder.Flush());
        Start();
        Assert.Equal((2, 2), (ConfigDataModel.Get().TimingAdjustment, ServerDataSave.GetDocument("SongFavo").Ints("favoriteSongInfoIdList").Single()));

        // A plain write that came after the failure is the latest content, too.
        var notes = Path.Combine(Folder, "notes");
        Directory.CreateDirectory(notes + ".new");
        Assert.False(RunFrames.Result(DataFolder.Save(notes, () => "older"u8.ToArray())));
        Directory.Delete(notes + ".new");
        _ = DataFolder.Write(notes, "newer");
        Assert.True(DataFolder.Flush());
        Assert.Equal("newer", File.ReadAllText(notes));
    }

    /// <summary>
    /// The name has 245 characters. Adding ".damaged-" makes 254, so a time stamp exceeds the usual
    /// limit of 255, while ".new" makes 249 and fits. The save is therefore refused because the
    /// damaged content could not be moved, not because of its own temporary name.
    /// </summary>
    [Fact]
    public void A_damaged_file_that_cannot_be_renamed_is_not_overwritten_and_a_deleted_one_stays_away()
    {
        // With a name of this length, there is none for the copy.
        var path = Path.Combine(Folder, new string('x', 245));
        File.WriteAllText(path, "damaged");
        DataFolder.SetAside(path, "a test says so");
        Assert.False(RunFrames.Result(DataFolder.Save(path, () => "new"u8.ToArray())));
        Assert.Equal("damaged", File.ReadAllText(path));

        // Deleting also drops the refused save; otherwise the flush that follows would bring the
        // file back.
        Assert.True(RunFrames.Result(DataFolder.Delete(path)));
        Assert.True(DataFolder.Flush());
        Assert.False(File.Exists(path));
    }

    [Fact]
    public void Two_damaged_files_of_one_name_and_second_are_both_kept()
    {
        var path = Path.Combine(Folder, "twice");
        foreach (var content in (string[])["first", "second"])
        {
            File.WriteAllText(path, content);
            DataFolder.SetAside(path, "a test says so");
        }

        // The contents are sorted because the order in which a directory lists its files is not
        // guaranteed.
        Assert.Equal(["first", "second"], Directory.GetFiles(Folder, "twice.damaged-*").Select(File.ReadAllText).Order());
    }

    /// <summary>The steps of a start that concern the data; true when the player was taken for a new one.</summary>
    private static bool Start()
    {
        ModelCacheManager.Instance.ClearCacheAll();
        Restart();
        // Read before the preparation, so that it tells what the saved files alone say about the
        // player.
        var isNew = PlayerController.IsFirstProgress();
        Assert.True(RunFrames.Result(NewPlayer.PrepareAsync()));
        Assert.Null(RunFrames.Result(ZRNInitializeSceneController.InitializeNetworkForRegisteredPlayerAsync(default)));
        return isNew;
    }

    /// <summary>
    /// Only the absence of these files is reported as damage; any other file may be missing without
    /// a report.
    /// </summary>
    private bool IsAlwaysPresent(string path) => path == PathOf("DeckData") || path == PathOf("SavedAccountInfo")
        || ServerDataSave.AlwaysPresent.Any(name => path == Path.Combine(Folder, "SavedServerData", name + ".json"));

    /// <summary>
    /// Difficulty 2 is the one that Record reads back as Hard, so the two must change together.
    /// </summary>
    private static void Play(int score) =>
        ServerDataSave.UpdateHighScore(Song, new JsonSongDifficultyPlayLogList { difficulty = 2, highScore = score, highScoreRankId = 3 }, 0, 100);
}
