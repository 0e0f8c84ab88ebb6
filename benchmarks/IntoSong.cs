using System.Diagnostics;
using Tempolane.Engine;
using Vay;
using Vay.Ingame;
using PlayState = Vay.Ingame.IngameControllerBase.PlayState;

namespace Tempolane.Benchmarks;

/// <summary>
/// A player's way from the song select to the first note, at 60 frames a second. The card with the song's title hides the
/// leaving of the home; then the stage loads, the player chooses the difficulty, its chart loads, and the count-down and the
/// song's first bar follow. A retry counts from the press on its button to the music.
/// </summary>
/// <param name="name">Begins the figures.</param>
internal sealed class IntoSong(string name, bool is2D) : IFigure
{
    private const double LongestWait = 60;
    private static long _frameStart = Stopwatch.GetTimestamp();
    private readonly ScriptedDriver _player = new() { RunFrame = static _ => RunFrame() };
    private readonly Stopwatch _phase = new();
    private readonly List<(string Name, double Value)> _figures = [];
    private bool _isJudged;

    private static IngameControllerBase? Live => SceneSystem.Instance?.CurrentMainScene as IngameControllerBase;

    public IEnumerable<(string Name, double Value)> Measure()
    {
        using var game = new GameSession();
        game.Open(SceneKeyDef.HomeMenu);
        var home = (ZRNHomeMenuController)SceneSystem.Instance!.CurrentMainScene!;
        using var pacing = Loop.Current.On(FrameStep.EndOfFrame, () => Pace(game), order: 2000);
        PlayerController.Player.DebugGameConfigUseCase.Model!.IngamePlayMode = ChartPlayer.PlayMode.APAuto;
        ConfigDataModel.Get().LiveMode = SongAvailability.AskEveryTime + (is2D ? -1 : 1);
        Await(() => GameSession.TakesInput && ScriptedDriver.Locate!("ToSongSelect") != null, "the home");
        _player.Tap("ToSongSelect");
        Await(() => home.MenuState == ZRNGrandMenuEnum.SongSelect && GameSession.TakesInput, "the song select");
        _player.Seconds(1).Key(Key.Return).Seconds(1);
        _phase.Restart();
        _player.Key(Key.Return);
        Phase("title", () => Live != null);
        Phase("stage", () => Live!.State == PlayState.DifficultySelect && GameSession.TakesInput);
        _player.Seconds(1);
        _phase.Restart();
        _player.Tap("Decide");
        Phase("chart", () => Live!.State == PlayState.CountDown);
        Phase("count_down", () => Live!.State == PlayState.Playing);
        Live!.Get<ChartPlayer>()!.Judged += _ => _isJudged = true;
        Phase("first_note", () => _isJudged);
        _player.Back();
        Await(() => ScriptedDriver.Locate!("RetryButton") != null, "the pause");
        _player.Seconds(0.5).Tap("RetryButton").Seconds(0.5);
        _phase.Restart();
        _player.Tap("DecideButton");
        Await(() => Live is { State: < PlayState.Playing }, "the new live");
        Phase("retry", () => Live is { State: PlayState.Playing } && BeatSyncManager.Instance!.CurrentMusicTime.Second > 0);
        return _figures;
    }

    /// <summary>A frame as the game in a window runs it: what counts down follows the real time, however long a frame takes.</summary>
    private static void RunFrame()
    {
        var seconds = Measuring.SecondsSince(_frameStart);
        _frameStart = Stopwatch.GetTimestamp();
        Loop.Current.RunFrame(Math.Min(seconds, GameTime.LongestStep), seconds);
    }

    private void Await(Func<bool> isThere, string what) => _player.Until(isThere, what, LongestWait);

    /// <summary>Ends a phase: what it took since the one before.</summary>
    private void Phase(string phase, Func<bool> isOver)
    {
        Await(isOver, phase);
        _figures.Add(($"{name}_{phase}_ms", _phase.Elapsed.TotalMilliseconds));
        _phase.Restart();
    }

    private static void Pace(GameSession game)
    {
        game.Host.Device.Gl.Finish();
        Measuring.AwaitNextFrame(_frameStart);
    }
}
