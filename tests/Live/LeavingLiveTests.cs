/*
 * Plays whole stories in the game itself: each starts at home, enters a practice through
 * EnterLive, drives it with keys, taps, focus reports and altered clocks, and ends at home again.
 * Live, Second and Find look things up anew at every call, so they follow the game into a second
 * try. The steps of a story build on each other: what one leaves paused, the next resumes.
 */
using Tempolane.Engine;
using Vay;
using Vay.Ingame;
using PlayState = Vay.Ingame.IngameControllerBase.PlayState;

namespace Tempolane.Tests.Live;

/// <summary>A live in the running game, undrawn: paused, resumed, begun again, given up, and one that cannot be played.</summary>
public sealed class LeavingLiveTests : RunningGame
{
    private const int Song = 100100;
    private static IngameNormalStageController? Live => MainScene as IngameNormalStageController;

    private static float Second => BeatSyncManager.Instance!.CurrentMusicTime.Second;

    [Fact]
    public void A_pause_holds_the_song_until_the_count_down_is_over_and_leads_to_another_try_or_home() => Run(() =>
    {
        EnterLive();
        PlayUntil(5);
        Assert.False(SDL.SDL3.SDL_ScreenSaverEnabled());
        var movers = Live!.Stage!.Object.GetAllInChildren<IPaced>();
        var speeds = movers.Select(mover => mover.Speed).ToList();
        // Makes sure that something was moving, since the zeros below would prove little
        // otherwise.
        Assert.Contains(1, speeds);
        Player.Back().Seconds(0.5);
        var paused = Second;
        Assert.Equal((PlayState.Pause, true), (Live!.State, Find("PauseDialog").IsActive));
        Player.Seconds(1);
        Assert.Equal(paused, Second);
        Assert.All(movers, mover => Assert.Equal(0, mover.Speed));

        Player.Tap("UnpauseButton").Seconds(1);
        // During this count-down the state is still Pause and only the dialog is gone; Back opens
        // it again.
        Assert.Equal((PlayState.Pause, false), (Live!.State, Find("PauseDialog").IsActive));
        Player.Back().Seconds(0.3);
        Assert.True(Find("PauseDialog").IsActive);
        Player.Tap("UnpauseButton").Seconds(1);
        Assert.Equal(paused, Second);
        Until(() => Live!.State == PlayState.Playing, "the end of the count-down");
        Player.Seconds(1);
        // The song goes on from where it stood, about one second further and not further by the
        // length of the pause.
        Assert.InRange(Second, paused + 0.9f, paused + 1.2f);
        Assert.Equal(speeds, movers.Select(mover => mover.Speed));

        // Whoever looks at another window finds the live paused. A question that is declined leads back to the three
        // buttons, one that is confirmed to the first note.
        Loop.Current.ReportFocus(false);
        Player.Seconds(0.3);
        Loop.Current.ReportFocus(true);
        Player.Tap("RetryButton").Tap("CancelButton");
        Assert.True(Find("UnpauseButton").IsActive);
        Player.Tap("RetiredButton").Back();
        Assert.True(Find("UnpauseButton").IsActive);
        // A retry brings a new controller, and comparing with the old one shows that the second
        // try is there.
        var first = Live;
        Player.Tap("RetryButton").Tap("DecideButton");
        var pressed = GameTime.RealNow;
        Until(() => Live is { State: PlayState.CountDown } && Live != first, "the count-down of the second try");
        // If loading took 0.5 seconds, the song has to start 2.8 to 3 seconds after the press; if
        // it took 4, at most 6.1 seconds after.
        var loaded = GameTime.RealNow;
        Until(() => Live!.State == PlayState.Playing, "the second try");

        // Loading counts as a part of the count-down. After a long one a second of it is left, and the stage may take one before.
        Assert.InRange(GameTime.RealNow, pressed + 2.8, Math.Max(pressed + 3, loaded + 2.1));
        PlayUntil(2);
        Assert.InRange(Second, 2, 2.5f);

        // A song that falls silent by itself pauses too, and says so; the next pause is the player's again.
        AudioSystem.ReportCut();
        Player.Seconds(0.3);
        Assert.Equal("The sound has stopped", PauseTitle());
        Player.Tap("UnpauseButton");
        Until(() => Live!.State == PlayState.Playing, "the end of the count-down");
        Player.Back().Seconds(0.3);
        Assert.Equal("Taking a breath", PauseTitle());

        // A machine that wakes has a player who is not at the song yet.
        Player.Tap("UnpauseButton");
        Until(() => Live!.State == PlayState.Playing, "the end of the count-down");
        var sleep = SleepClock.Seconds;
        // The sleep clock jumps a minute ahead while the frames stay short. It is static, so the
        // old one is put back as soon as the live has noticed.
        SleepClock.Seconds = () => sleep() + 60;
        Player.Seconds(0.3);
        SleepClock.Seconds = sleep;
        Assert.Equal((PlayState.Pause, "Taking a breath"), (Live!.State, PauseTitle()));

        // Some systems count the sleep as one long frame.
        Player.Tap("UnpauseButton");
        Until(() => Live!.State == PlayState.Playing, "the end of the count-down");
        // One frame of a minute, with the sleep clock left alone, has to lead to a pause as well.
        Loop.Current.RunFrame(60);
        Player.Seconds(0.3);
        Assert.Equal(PlayState.Pause, Live!.State);
        Player.Tap("RetiredButton").Tap("DecideButton");
        WaitForHome();
        Assert.True(SDL.SDL3.SDL_ScreenSaverEnabled());
        Assert.Equal(0, SongModel.Get(Song).GetPlayData(ChartPlayer.Difficulty.Easy).HighScore);
    });

    [Fact]
    public void A_live_waits_before_its_first_note_for_a_player_who_is_away_or_presses_Escape() => Run(() =>
    {
        Loop.Current.ReportFocus(false);
        EnterLive();
        Until(() => Live is { State: PlayState.Pause }, "the pause");
        // Longer than the count-down would take, so the live is really waiting and not merely
        // late.
        Player.Seconds(6);
        Assert.Equal((PlayState.Pause, true), (Live!.State, Find("PauseDialog").IsActive));
        Loop.Current.ReportFocus(true);
        Player.Tap("UnpauseButton").Seconds(1);
        // Before the song has begun, the count-down has a state of its own, unlike the one after a
        // pause within the song, which stays in Pause.
        Assert.Equal((PlayState.CountDown, false), (Live.State, Find("PauseDialog").IsActive));

        Player.Back().Seconds(5);
        Assert.Equal((PlayState.Pause, true), (Live.State, Find("PauseDialog").IsActive));
        Player.Back().Seconds(0.5);
        Assert.Equal(PlayState.CountDown, Live.State);
        Until(() => Live.State == PlayState.Playing, "the song");
        // The waiting has used up nothing of the song, which starts around its zero.
        Assert.InRange(Second, -1, 0.1f);
        PlayUntil(2);
        Player.Back().Tap("RetiredButton").Tap("DecideButton");
        WaitForHome();
    });

    [Theory]
    [InlineData("Gone", "has no sound")]
    [InlineData("Cut", "cannot be decoded")]
    public void A_song_without_sound_says_so_and_leads_home(string bank, string reason)
    {
        var files = Directory.CreateTempSubdirectory("tempolane-");
        try
        {
            Run(() =>
            {
                ExpectError(reason);
                // Only Cut gets a bank, so Gone is a name that leads nowhere.
                File.WriteAllText(Path.Combine(files.FullName, "Cut.bank.xml"), """<Bank><Cue name="Cut" file="Cut.ogg"/></Bank>""");
                // The first 100 bytes are too few to decode, so this file is found and fails only
                // afterwards.
                File.WriteAllBytes(Path.Combine(files.FullName, "Cut.ogg"), File.ReadAllBytes(Assets.FindFile($"Song_{Song}.ogg")!)[..100]);
                Assets.AddFolder(files.FullName);
                // Points the song's default vocal at the bank under test, which has to happen
                // before the live is entered.
                MasterManager.OverwriteMasterWithJsonString("SongSoundTable", 1, $$"""{"SongSoundTable":[{"songInfoId":{{Song}},"vocalIndex":{{SongSoundMaster.DefaultVocalIndex}},"cueSheet":"{{bank}}","musicCueId":"{{bank}}"}]}""");
                EnterLive();
                Until(() => NewDialogManager.I is { AnyShowingDialog: true }, "the message");
                Player.Seconds(1);
                Assert.Contains(MasterManager.GetText("TXT_SYS@Ingame_CannotPlay"), Texts());
                Player.Back();
                WaitForHome();
            });
        }
        finally
        {
            // Done even if the story fails, or later tests would still look for files in this
            // folder. It is taken out of the assets before it is deleted.
            Assets.RemoveFolder(files.FullName);
            files.Delete(recursive: true);
        }
    }

    /// <summary>
    /// Begins the story only once the game has started and reached home.
    /// </summary>
    private void Run(Action story) => Run(() => SceneLoader.Load(SceneKeyDef._StartupScene)!.Start(), _ =>
    {
        WaitForHome();
        story();
    });

    /// <summary>A practice, whose difficulty is chosen already.</summary>
    private static void EnterLive()
    {
        // The entry parameter names no song, so the context has to be filled before the scene
        // changes.
        var context = VolatileContext.Instance;
        context.SetSongSelectedInfoForLetsPlay(Song, SongSoundMaster.DefaultVocalIndex);
        context.isSoloMode = context.Is2DMode = context.IsRetry = true;
        context.IngameSceneKey = SceneKeyDef.MVModeStage;
        SceneSystem.Instance!.ChangeMainScene<Gpf.SceneBase>(SceneKeyDef.MVModeStage, new VaySceneEntryParamBase());
    }

    /// <summary>
    /// Asks for the state as well, because a paused song can already be past the second.
    /// </summary>
    private void PlayUntil(float second) => Until(() => Live is { State: PlayState.Playing } && Second >= second, $"second {second} of the song");

    /// <summary>
    /// Inactive objects are included, so a closed dialog is found and its IsActive can be checked.
    /// </summary>
    private static IEnumerable<SceneObject> All() =>
        Scene.All.SelectMany(scene => scene.Roots).SelectMany(root => root.GetAllInChildren<Transform>(includeInactive: true)).Select(at => at.Object);

    private static SceneObject Find(string name) => All().First(found => found.Name == name);

    private static string PauseTitle() => Find("PauseDialog").Transform.Find("Panel/Title")!.Object.Get<RichText>()!.Text;

    /// <summary>
    /// Needs a dialog that is showing; its inactive texts are left out.
    /// </summary>
    private static List<string> Texts() =>
        [.. NewDialogManager.I!.CurrentShowingDialog!.Object.GetAllInChildren<RichText>().Select(text => text.Text)];
}
