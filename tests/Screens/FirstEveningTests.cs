/*
 * Plays one long session on the real start of the program: splash, home, song select, the same
 * song twice, then leaving and a second start from the same data folder. The steps build on each
 * other, since the score read after the first song is compared with the record after the second,
 * and that record with the one after the new start. The helpers wait for a scene to be there and
 * free before they act, and pictures are numbered in the order in which they are taken.
 */
using Tempolane.Engine;
using Vay;
using Vay.Ingame;
using Xunit;

namespace Tempolane.Tests.Screens;

/// <summary>
/// A player's first evening, from the start of the program to the next start. The songs play themselves, undrawn and in
/// silence, as fast as the machine can. Pictures of every screen lie in TestResults/game.
/// </summary>
public sealed class FirstEveningTests : RunningGame
{
    private int _pictures;

    [Fact]
    public void From_the_start_to_the_result_and_back_and_the_score_is_kept() => Run(Vay.Program.OpenSplash, device =>
    {
        Player.Seconds(1);
        Picture(device, "splash");
        WaitForHome();
        Picture(device, "home");

        OpenSongSelect();
        Player.Key(Key.Down).Key(Key.Down).Seconds(0.5);
        Assert.Equal(("Tidepool Radio", true), (Text("SelectedSong/SongName"), BgmManager.Instance!.IsPlayingPreview()));
        // Noted before the first song and compared after the second: a bank that is left loaded,
        // or held once too often, changes this text.
        var banks = Banks();
        Player.Key(Key.Return).Seconds(0.5).Key(Key.Return);
        PlaySong(device, "Hard");
        var score = Text("ScoreText");
        // On a fresh account the first score is itself the high score, and it must be marked as a
        // new record.
        Assert.Equal(("0", score), (Text("Miss/Count"), Text("HighScore")));
        Assert.True(Find("NewRecord").IsActive);

        Player.Tap("Again");
        PlaySong(device, choice: null);
        Player.Key(Key.Return);
        CloseLevelUp();
        WaitForSongSelect();
        Assert.Equal(("Tidepool Radio", banks), (Text("SelectedSong/SongName"), Banks()));
        var best = Text("Records/Hard/Score");
        // The second play may have been better than the first, so the record must be at least the
        // first score, not equal to it.
        Assert.True(Number(best) >= Number(score), $"{best} is worse than {score}");
        Picture(device, "home again");

        Vay.Program.LeaveAsync();
        // What is saved has to be written out before the fresh game starts, because that one reads
        // it from the same folder.
        DataFolder.Flush();
        FreshGame.Start();
        DataFolder.Path = Folder;
        // The folder, the drawing step and the screen size are set again after FreshGame.Start and
        // before the splash opens.
        Loop.Current.On(FrameStep.Drawing, FrameDrawing.Draw, order: 1000);
        Canvas.ScreenSize = new System.Numerics.Vector2(Offscreen.LargestWidth, Offscreen.LargestHeight);
        Vay.Program.OpenSplash();
        WaitForHome();
        OpenSongSelect();
        Assert.Equal(("Tidepool Radio", best), (Text("SelectedSong/SongName"), Text("Records/Hard/Score")));
        Picture(device, "next start");
    });

    private void OpenSongSelect()
    {
        Player.Tap("ToSongSelect");
        WaitForSongSelect();
    }

    private void WaitForSongSelect()
    {
        Until(() => MainScene is ZRNHomeMenuController { MenuState: ZRNGrandMenuEnum.SongSelect } && IsFree, "the song select");
        Player.Seconds(0.5);
    }

    /// <summary>From the choice of the difficulty to the result at rest.</summary>
    private void PlaySong(GraphicsDevice device, string? choice)
    {
        // Both ways into a song meet here, the song select and "Again"; a null choice keeps the
        // difficulty as it stands.
        Until(() => SceneSystem.Instance!.IsSubSceneExist(SceneKeyDef.Matching) && IsFree, "the choice of the difficulty");
        Player.Seconds(0.5);
        Assert.Contains("BGM_Matching_Tornvale", AudioSystem.Current.Playbacks.Select(playback => playback.Cue.Name));
        if (choice != null)
        {
            Player.Tap(choice).Seconds(0.5);
            Picture(device, "difficulty");
        }

        // Set before "Decide", so that the song starts in the mode in which it plays itself.
        PlayerController.Player.DebugGameConfigUseCase.Model!.IngamePlayMode = ChartPlayer.PlayMode.APAuto;
        Player.Tap("Decide");
        Until(() => MainScene is IngameControllerBase { State: IngameControllerBase.PlayState.Playing }, "the song");
        Player.Seconds(30);
        Picture(device, "live");
        Until(() => SceneSystem.Instance!.IsSubSceneExist(SceneKeyDef.Result) && IsFree, "the result");
        Player.Seconds(0.6);
        Picture(device, "combo banner");
        Until(() => Find("Next").IsActive, "the score");
        Player.Seconds(3);
        Picture(device, "result");
    }

    private void Picture(GraphicsDevice device, string name) => Show(device, $"{++_pictures:00} {name}");

    /// <summary>
    /// Looks through inactive objects too, so finding one does not mean it is shown; callers check
    /// IsActive where that matters. It throws if nothing lies at the path.
    /// </summary>
    private static SceneObject Find(string path) =>
        Tempolane.Engine.Scene.All.SelectMany(scene => scene.Roots).SelectMany(root => root.GetAllInChildren<Transform>(includeInactive: true)).First(at => at.Object.IsAt(path)).Object;

    /// <summary>The sound banks in memory, each with how many hold it.</summary>
    private static string Banks() => string.Join(' ', SoundManager.Instance!.Banks.Select(bank => $"{bank.cueSheetName}:{bank.referenceCount}").Order());

    private static string Text(string path) => Find(path).Get<RichText>()!.Text;

    /// <summary>
    /// Takes out the thousands separators, so "1,234" becomes 1234.
    /// </summary>
    private static long Number(string text) => long.Parse(text.Replace(",", ""), System.Globalization.CultureInfo.InvariantCulture);
}
