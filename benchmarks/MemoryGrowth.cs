/*
 * Plays the same tour of the game again and again and reads the process's memory at the end of
 * each round, to show what stays behind. Measure starts from the home, and every screen or live
 * that Finish or Play opens is left through GoHome, so each visit begins at a fresh home. All
 * steps run on one thread through the shared loop, which the scripted player or Play itself drives
 * frame by frame.
 */
using Tempolane.Engine;
using Vay;
using Vay.Ingame;

namespace Tempolane.Benchmarks;

/// <summary>
/// A long evening: five rounds, each a visit to every screen that opens offline, a 2D live and a 3D live up to their
/// results. Compares the memory at the home after the last round with that after the first. Only some frames are drawn.
/// </summary>
internal sealed class MemoryGrowth : IFigure
{
    private const int FramesPerPicture = 15;
    private const double SongFrame = 0.1;
    private const int LongestCelebration = 60;
    /// <summary>
    /// With Measuring.IsOnce this is Max(1, 5 / 20) = 1 round, so first and last reading are the
    /// same and the growth is 0. IsOnce has to be set before this field is initialised.
    /// </summary>
    private static readonly int Rounds = Measuring.Times(5);
    private static readonly int[] Songs = [100100, 100200, 100500, 100900];
    private readonly ScriptedDriver _player = new();

    /// <summary>The samples of the game's own scenes; the developers' scenes have other names.</summary>
    private static IEnumerable<string> Screens => SampleAttribute.Keys.Where(key => key.StartsWith("ZRN", StringComparison.Ordinal) && SceneLoader.Exists(key)).Order(StringComparer.Ordinal);

    public IEnumerable<(string Name, double Value)> Measure()
    {
        using var game = new GameSession();
        game.Open(SceneKeyDef.HomeMenu);
        // Frames 0, 15, 30 and so on are drawn. The flag is set anew in each frame's LateUpdate.
        using var pictures = Loop.Current.On(FrameStep.LateUpdate, () => FrameDrawing.IsSuspended = GameTime.Frame % FramesPerPicture != 0, order: -2000);
        using var finish = Loop.Current.On(FrameStep.EndOfFrame, game.Host.Device.Gl.Finish);
        var memory = new List<double>();
        for (var round = 0; round < Rounds; round++)
        {
            foreach (var screen in Screens)
            {
                Finish(new Preview(screen).OpenAsync(), screen);
                _player.Seconds(1);
                GoHome();
            }

            // Five rounds wrap around the four songs: round 4 plays songs 0 and 1 like round 0, so
            // the two rounds that are compared have the same songs.
            Play(SceneKeyDef.MVModeStage, Songs[round % Songs.Length]);
            Play(SceneKeyDef.ShowStage, Songs[(round + 1) % Songs.Length]);
            _player.Seconds(5);
            memory.Add(GameSession.MemoryMegabytes);
        }

        yield return ("memory_first_round_mb", memory[0]);
        // From 800 to 840 MB gives 5; a negative value means that memory shrank.
        yield return ("memory_growth_percent", (memory[^1] / memory[0] - 1) * 100);
    }

    private void Play(string stage, int song)
    {
        ScenePreview.TakeArguments(FormattableString.Invariant($"{stage}?song={song}&difficulty=Hard"));
        Finish(LiveTrial.EnterAsync(stage, playsItself: true), stage);
        _player.Until(() => SceneSystem.Instance!.CurrentMainScene is IngameControllerBase { State: IngameControllerBase.PlayState.Playing }, "the song", seconds: 60);
        // Each frame moves the game on by 0.1 s without waiting for a clock, so 120 s of song take
        // about 1200 frames. Nothing but the end of the Playing state ends this loop.
        while (SceneSystem.Instance!.CurrentMainScene is IngameControllerBase { State: IngameControllerBase.PlayState.Playing })
        {
            Loop.Current.RunFrame(SongFrame);
        }

        _player.Until(() => SceneSystem.Instance.IsSubSceneExist(SceneKeyDef.Result), "the result", seconds: 60).Seconds(5);
        GoHome();
    }

    private void GoHome()
    {
        // The scene left may itself be a home, so GoHome waits for a different instance that has
        // finished opening.
        var left = SceneSystem.Instance!.CurrentMainScene;
        GameInstance.Instance!.GotoHomeMenuScene(NeedCheckDownload: false, isTutorialEnd: false);
        _player.Until(() => SceneSystem.Instance.CurrentMainScene is ZRNHomeMenuController { Opened.IsCompleted: true } home && home != left, "the home", seconds: 60);
        CloseNewLevel();
    }

    /// <summary>The home celebrates a new level until the player presses it away.</summary>
    private void CloseNewLevel()
    {
        // A pending level counts as well as an open celebration, so the loop also waits for one
        // that has yet to appear. Each pass plays one second, and after 60 it gives up.
        for (var second = 0; PlayerInfoModel.Get().AddLevel != 0 || SceneSystem.Instance!.IsSubSceneExist(SceneKeyDef.PlayerLevelUp); second++)
        {
            if (second == LongestCelebration)
            {
                throw new TimeoutException("The new level stays on the screen");
            }

            if (GameSession.TakesInput && SceneSystem.Instance!.IsSubSceneExist(SceneKeyDef.PlayerLevelUp))
            {
                _player.Back();
            }

            _player.Seconds(1);
        }
    }

    private void Finish(Task task, string what)
    {
        _player.Until(() => task.IsCompleted, what, seconds: 60);
        // A failed task is completed too; this throws its exception here instead of letting the
        // round go on.
        task.GetAwaiter().GetResult();
    }
}
