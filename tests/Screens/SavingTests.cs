/*
 * Runs the whole game from its startup scene and plays one song while save files are damaged,
 * blocked or unreadable, or while chart files are missing. Run starts the game, waits for the home
 * and hands control to the test's story. EnterLive fills the shared VolatileContext and changes
 * the scene, EnterSong also waits until the song is playing, and WaitForResult waits for the
 * result. Afterwards the stories compare dialogs, notices and saved documents with what the player
 * should have kept.
 */
using Tempolane.Engine;
using Tempolane.Tests.PlayerData;
using Vay;
using Vay.Ingame;

namespace Tempolane.Tests.Screens;

/// <summary>What the player of the running game sees and keeps when files are damaged or cannot be written.</summary>
public sealed class SavingTests : RunningGame
{
    private const int Song = 100100;

    /// <summary>
    /// Single on both levels throws unless exactly one song with exactly one score entry is stored,
    /// so reading the record also checks that nothing was stored twice.
    /// </summary>
    private static long Record => ServerDataSave.Read<JsonPlayerAssetScore>("PlayerAssetScore").playerSongHighScoreInfo.songHighScoreInfoList.Single().highScoreInfoList.Single().score;

    [Theory]
    [InlineData(Damage.RandomBytes)]
    [InlineData(Damage.WrongTypes)]
    public void With_every_file_damaged_the_player_is_told_once_and_a_song_is_played_and_saved(Damage damage) => Run(device =>
    {
        ExpectError("is damaged and was kept");
        // Pending writes must be on disk before the damage is done. A write that came later could
        // replace a damaged file with a good one.
        DataFolder.Flush();
        Array.ForEach(FileDamage.SavedFiles(Folder), path => FileDamage.Apply(path, damage));
        StartAgain();
        Until(() => NewDialogManager.I!.AnyShowingDialog, "the notice");
        Player.Seconds(1);
        // The text has to say what was lost, here the play records. The notice is then dismissed,
        // and the check after the song makes sure that it has not come back.
        Assert.Contains(NewDialogManager.I!.CurrentShowingDialog!.Object.GetAllInChildren<RichText>(), text => text.Text.Contains("play records", StringComparison.Ordinal));
        Show(device, "damaged data");
        Player.Back().Seconds(1);

        PlayToResult();
        Assert.False(NewDialogManager.I.AnyShowingDialog);
        Assert.True(DataFolder.Flush());
        // Damaged records must not stop new ones: the score and the replay of this very song have
        // to exist after the flush.
        Assert.True(Record > 0);
        Assert.True(ReplayDataManager.Instance!.GetReplayData() is { songInfoId: Song });
    });

    [Fact]
    public void A_failed_save_is_no_record_until_it_is_written_and_experience_adds_up_over_lives_in_a_row() => Run(device =>
    {
        ExpectError("could not be saved");
        // A directory takes the name under which the save writes its new file, so writing fails
        // until the directory is deleted. Cutting ".new" off its path later gives the name of the
        // real document.
        var obstacle = Directory.CreateDirectory(Path.Combine(Folder, "SavedServerData", "PlayerAssetScore.json.new"));
        PlayToResult();
        var banner = SceneSystem.Instance!.Object.GetInChildren<SaveNotice>()!.Object;
        var result = SceneSystem.Instance!.GetExistingScene(SceneKeyDef.Result)!.Object.Scene!;
        Assert.NotNull(banner.GetInChildren<RichText>());
        // Inactive objects are included and First throws when nothing matches, so this proves that
        // the mark exists but is hidden, and not that it was renamed or removed.
        Assert.False(result.Roots.SelectMany(root => root.GetAllInChildren<Transform>(includeInactive: true)).First(at => at.Name == "NewRecord").Object.IsActive);
        Show(device, "not saved");

        obstacle.Delete();
        // Nothing asks for another save here. With the obstacle gone, the game has to retry by
        // itself, and the notice loses its text when that works.
        Until(() => banner.GetInChildren<RichText>() == null, "the retry");
        Player.Seconds(0.1);
        Assert.Equal(MasterManager.GetText("TXT_SYS@Save_Recovered"), GlobalCanvasManager.Instance!.Object.GetInChildren<Toast>()!.Object.GetInChildren<RichText>()!.Text);
        // Looks into the file itself, since reading through ServerDataSave would not prove that
        // the score has reached the disk.
        Assert.Contains($"\"score\":{Record}", File.ReadAllText(obstacle.FullName[..^".new".Length]), StringComparison.Ordinal);

        var first = ServerDataSave.Read<JsonExpUpdate>("ExpUpdate").PlayerExp;
        EnterSong();
        // The obstacle returns only when the second song is playing, so the failure falls into the
        // live, where the notice must stay away.
        obstacle.Create();
        // Writes the document back with its own content: that provokes a failing save without
        // changing any value the test compares.
        ServerDataSave.WriteJson(ServerDataSave.GetJson("PlayerAssetScore"), "PlayerAssetScore");
        Until(() => DataFolder.HasUnsaved, "the next failure");
        Player.Seconds(1);
        Assert.Null(banner.GetInChildren<RichText>());
        // Removed before the song ends, so that the result of the second live can be saved.
        obstacle.Delete();
        WaitForResult();
        var (pending, param) = (ServerDataSave.Read<JsonExpUpdate>("ExpUpdate"), ServerDataSave.Read<JsonPlayerParam>("PlayerParam"));
        Assert.True(first > 0);
        // Two equal lives must add up: if one gives 100, both documents hold 200. Experience that
        // was overwritten would leave 100, and one that was counted again would give more than
        // 200.
        Assert.Equal((2 * first, 2 * first, param.playerLevel), (pending.PlayerExp, param.playerExp, pending.PlayerLevel));
    });

    [Fact]
    public void A_score_that_cannot_be_recorded_still_leads_to_the_result_and_counts_its_experience_once() => Run(_ =>
    {
        ExpectError("Saving the score failed");
        var healthy = ServerDataSave.GetJson("PlayLog");
        // Text in place of a number makes the play log unreadable, so recording the score fails.
        // The healthy document is kept to be put back once the loss has been noticed.
        ServerDataSave.WriteJson("""{"favoPointTotal":"x"}""", "PlayLog");
        EnterLive();
        Until(() => MainScene is IngameNormalStageController { IsResultLost: true }, "the failed save");

        // A hero may like the result, by chance, and that is written to the same document.
        ServerDataSave.WriteJson(healthy, "PlayLog");
        WaitForResult();
        // Experience for one live is the chart's rate times 100, cut to a whole number, so a rate
        // of 1.5 would give 150. A player starts from zero, and counting the live twice would
        // therefore show as double.
        var gain = (int)(MasterManager.SongChart2DMaster.TryGetRecord(Song, ChartPlayer.Difficulty.Easy)!.PlayerExpRate * 100);
        Assert.Equal(gain, ServerDataSave.Read<JsonPlayerParam>("PlayerParam").playerExp);
    });

    [Fact]
    public void A_practice_leaves_neither_experience_nor_a_record() => Run(_ =>
    {
        EnterLive(isPractice: true);
        WaitForResult();
        // Shows that the practice was really played and scored. Without this, the empty documents
        // below could also come from a live that never ran.
        Assert.True(VolatileContext.Instance.ResultScore > 0);
        Assert.True(DataFolder.Flush());
        Assert.Equal((0, 0), (ServerDataSave.Read<JsonPlayerParam>("PlayerParam").playerExp, ServerDataSave.Read<JsonExpUpdate>("ExpUpdate").PlayerExp));
        Assert.Empty(ServerDataSave.Read<JsonPlayerAssetScore>("PlayerAssetScore").playerSongHighScoreInfo.songHighScoreInfoList);
        Assert.Empty(ServerDataSave.Read<JsonPlayLogSong>("PlayLogSong").songPlayLogInfoList);
    });

    [Theory]
    [InlineData("notes")]
    [InlineData("tempo")]
    public void A_chart_with_a_missing_file_is_refused_and_saves_nothing(string missing) => Run(_ =>
    {
        ExpectError("is missing or damaged");
        // The two files belong to different tables: the notes to the chart of a difficulty, the
        // tempo to the sound of a vocal version. The keys match the choices EnterLive makes,
        // otherwise the live would load other files.
        var name = missing == "notes"
            ? MasterManager.SongChart2DMaster.TryGetRecord(Song, ChartPlayer.Difficulty.Easy)!.ChartDataAsset
            : MasterManager.SongSoundMaster.Records[Song][SongSoundMaster.DefaultVocalIndex].TempoCodeAsset;
        Assets.ReleaseUnused();
        if (missing == "notes")
        {
            Assets.Put<ChartDataAsset>(name, null!);
        }
        else
        {
            Assets.Put<TempoCodeAsset>(name, null!);
        }

        // The null asset sits in static state shared with other tests, so Reset must run even when
        // an assertion fails.
        try
        {
            EnterLive();
            Until(() => NewDialogManager.I!.AnyShowingDialog, "the refusal");
            Assert.Equal(0, ServerDataSave.Read<JsonPlayerParam>("PlayerParam").playerExp);
            Assert.Empty(ServerDataSave.Read<JsonPlayLogSong>("PlayLogSong").songPlayLogInfoList);
        }
        finally
        {
            Assets.Reset();
        }
    });

    /// <summary>
    /// Sets up the context before changing the scene, as the live takes its song and mode from
    /// there. APAuto plays the notes without input, which is why no story here has to tap any.
    /// Returning does not mean that the song has begun: callers wait for that themselves.
    /// </summary>
    private static void EnterLive(bool isPractice = false)
    {
        var context = VolatileContext.Instance;
        context.SetSongSelectedInfoForLetsPlay(Song, SongSoundMaster.DefaultVocalIndex);
        context.SelectedDifficulty = ChartPlayer.Difficulty.Easy;
        context.isSoloMode = isPractice;
        context.Is2DMode = context.IsRetry = true;
        context.IngameSceneKey = SceneKeyDef.MVModeStage;
        DebugGameConfigModel.Get().IngamePlayMode = ChartPlayer.PlayMode.APAuto;
        SceneSystem.Instance!.ChangeMainScene<Gpf.SceneBase>(SceneKeyDef.MVModeStage, new VaySceneEntryParamBase());
    }

    private static void Start() => SceneLoader.Load(SceneKeyDef._StartupScene)!.Start();

    /// <summary>
    /// Puts the start and the wait for the home in front of every story, so a story can count on a
    /// player who is already there.
    /// </summary>
    private void Run(Action<GraphicsDevice> story) => Run(Start, device =>
    {
        WaitForHome();
        story(device);
    });

    /// <summary>
    /// Starts a second game over the same folder, so that it meets the files as the test left them.
    /// The folder, drawing, screen size and suspended drawing have to be set between
    /// FreshGame.Start and Start, because the startup scene already reads the saved data.
    /// </summary>
    private void StartAgain()
    {
        FreshGame.Start();
        DataFolder.Path = Folder;

        // With both the account and the profile lost, a player's own start would ask for the terms again.
        NewPlayer.IsAutomatic = true;
        Loop.Current.On(FrameStep.Drawing, FrameDrawing.Draw, order: 1000);
        Canvas.ScreenSize = new System.Numerics.Vector2(Offscreen.LargestWidth, Offscreen.LargestHeight);
        FrameDrawing.IsSuspended = true;
        Start();
        WaitForHome();
    }

    private void PlayToResult()
    {
        EnterSong();
        WaitForResult();
    }

    private void EnterSong()
    {
        EnterLive();
        Until(() => MainScene is IngameControllerBase { State: IngameControllerBase.PlayState.Playing }, "the song");
    }

    private void WaitForResult()
    {
        // The result scene may exist while the game is still busy, hence IsFree as well. The seven
        // seconds let the result run on before a test reads it.
        Until(() => SceneSystem.Instance!.IsSubSceneExist(SceneKeyDef.Result) && IsFree, "the result");
        Player.Seconds(7);
    }
}
