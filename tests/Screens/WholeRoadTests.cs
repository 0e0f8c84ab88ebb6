/*
 * Drives the whole program through one scripted session: splash, home, a song played twice, then a
 * second start that has to find the saved score. Frames run with drawing suspended, and Show
 * switches it on just long enough for a picture. The helpers wait for a state of the program and
 * not for a fixed time, because loading takes a varying number of frames. Both starts share one
 * temporary data folder, which is how the score passes from one to the other.
 */
using System.Numerics;
using Tempolane.Engine;
using Vay;
using Vay.Ingame;
using Xunit;

namespace Tempolane.Tests.Screens;

/// <summary>
/// A player's first evening, from the start of the program to the next start. The songs play themselves, undrawn and in
/// silence, as fast as the machine can. Pictures of every screen lie in TestResults/road.
/// </summary>
public sealed class WholeRoadTests : IDisposable
{
    /// <summary>
    /// The saved game of this test lives here, apart from any real one, and Dispose deletes it.
    /// </summary>
    private readonly string _folder = Directory.CreateTempSubdirectory("tempolane-").FullName;
    private readonly ScriptedDriver _player = new();
    private int _pictures;

    private static Gpf.SceneBase? Scene => SceneSystem.Instance.Alive()?.CurrentMainScene;

    /// <summary>
    /// True once input is open and no transition is left. Before the canvas manager exists the
    /// pattern fails on null, so this is false and the waiting goes on.
    /// </summary>
    private static bool IsFree => GlobalCanvasManager.Instance is { InputGuard.IsActive: false, OverallGuard.IsGuarding: false } && TransitionManager.LastTransition == null;

    [Fact]
    public void From_the_start_to_the_result_and_back_and_the_score_is_kept() => Offscreen.Run((window, device) =>
    {
        window.SetSize(Offscreen.LargestWidth, Offscreen.LargestHeight);
        Canvas.ScreenSize = new Vector2(window.Width, window.Height);
        DataFolder.Path = _folder;
        FrameDrawing.IsSuspended = true;
        try
        {
            Vay.Program.Prepare(window);
            Vay.Program.OpenSplash();
            _player.Seconds(1);
            Show(device, "splash");
            WaitForHome();
            Show(device, "home");

            _player.Key(Key.Down).Seconds(0.5);
            Assert.Equal(("Tidepool Radio", true), (Text("Song/Title"), BgmManager.Instance!.IsPlayingPreview()));
            _player.Tap("Play");
            PlaySong(device, "Hard");
            var score = Text("ScoreText");
            // On a first play the score is also the high score.
            Assert.Equal(("0", score), (Text("Miss/Count"), Text("HighScore")));
            Assert.True(Find("NewRecord").IsActive);

            _player.Tap("Again");
            // Without a choice the difficulty of the last round stays selected.
            PlaySong(device, choice: null);
            _player.Key(Key.Return);
            WaitForHome();
            Assert.Equal("Tidepool Radio", Text("Song/Title"));
            var best = Text("Records/Hard/Score");
            // The second round may beat the first, so the record can only be equal or higher.
            Assert.True(Number(best) >= Number(score), $"{best} is worse than {score}");
            Show(device, "home again");

            Vay.Program.LeaveAsync();
            // Flush has to come before the new start, or the score might not yet be on disk when
            // it is read.
            DataFolder.Flush();
            FreshGame.Start();
            // The second start does not go through Prepare, so the folder, the drawing step and
            // the screen size are set by hand.
            DataFolder.Path = _folder;
            Loop.Current.On(FrameStep.Drawing, FrameDrawing.Draw, order: 1000);
            Canvas.ScreenSize = new Vector2(window.Width, window.Height);
            Vay.Program.OpenSplash();
            WaitForHome();
            _player.Key(Key.Down).Seconds(0.5);
            Assert.Equal(best, Text("Records/Hard/Score"));
            Show(device, "next start");
        }
        finally
        {
            // This switch is static and would stay on for later tests if the run failed halfway.
            FrameDrawing.IsSuspended = false;
            Vay.Program.LeaveAsync();
        }
    });

    public void Dispose()
    {
        // Finish pending writes first; they would otherwise meet a deleted folder.
        DataFolder.Flush();
        Directory.Delete(_folder, recursive: true);
    }

    /// <summary>From the choice of the difficulty to the result at rest.</summary>
    private void PlaySong(GraphicsDevice device, string? choice)
    {
        Until(() => SceneSystem.Instance!.IsSubSceneExist(SceneKeyDef.Matching) && IsFree, "the choice of the difficulty");
        if (choice != null)
        {
            _player.Tap(choice).Seconds(0.5);
            Show(device, "difficulty");
        }

        // Has to be set before "Decide", which starts the song.
        PlayerController.Player.DebugGameConfigUseCase.Model!.IngamePlayMode = ChartPlayer.PlayMode.APAuto;
        _player.Tap("Decide");
        Until(() => Scene is IngameControllerBase { State: IngameControllerBase.PlayState.Playing }, "the song");
        _player.Seconds(30);
        Show(device, "live");
        Until(() => SceneSystem.Instance!.IsSubSceneExist(SceneKeyDef.Result) && IsFree, "the result");
        _player.Seconds(0.6);
        Show(device, "combo banner");
        // The banner comes before the score, so the button "Next" marks the moment when the score
        // is there. The 3 seconds after it let the screen come to rest.
        Until(() => Find("Next").IsActive, "the score");
        _player.Seconds(3);
        Show(device, "result");
    }

    private void WaitForHome() => Until(() => Scene is ZRNHomeMenuController && IsFree, "the home");

    private void Until(Func<bool> condition, string what) => RunFrames.Until(_player, condition, what);

    /// <summary>Avatars take turns to be drawn, one a frame.</summary>
    private void Show(GraphicsDevice device, string name)
    {
        FrameDrawing.IsSuspended = false;
        _player.Frames(12);
        device.Capture(Path.Combine(Directory.GetParent(AssetFolder.Find())!.FullName, "TestResults", "road", $"{++_pictures:00} {name}.png"));
        FrameDrawing.IsSuspended = true;
    }

    /// <summary>
    /// Finds an object by its name and the names of some of its ancestors, which may lie at any
    /// height: "Records/Hard/Score" is a Score somewhere below both Hard and Records. Inactive
    /// objects are included, so callers can ask for IsActive. If nothing matches, First throws.
    /// </summary>
    private static SceneObject Find(string path)
    {
        var names = path.Split('/');
        // The full name is needed because the property Scene of this class hides the engine's
        // type.
        return Tempolane.Engine.Scene.All.SelectMany(scene => scene.Roots).SelectMany(root => root.GetAllInChildren<Transform>(includeInactive: true))
            .First(at => at.Name == names[^1] && names[..^1].All(above => IsBelow(at, above))).Object;
    }

    private static bool IsBelow(Transform at, string name)
    {
        // Starts at the parent, so an object does not count as being below itself.
        for (var above = at.Parent; above != null; above = above.Parent)
        {
            if (above.Name == name)
            {
                return true;
            }
        }

        return false;
    }

    private static string Text(string path) => Find(path).Get<RichText>()!.Text;

    /// <summary>
    /// Scores are shown with thousands separators: "1,234" becomes 1234.
    /// </summary>
    private static long Number(string text) => long.Parse(text.Replace(",", ""), System.Globalization.CultureInfo.InvariantCulture);
}
