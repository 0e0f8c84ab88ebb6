using System.Diagnostics;
using R3;
using Tempolane.Engine;
using Vay;

namespace Tempolane.Benchmarks;

/// <summary>
/// How long a player waits: the game starts with an empty data folder, at 60 frames a second.
/// The first picture counts from the program's start. The first screen is the home, ready to be touched; the time for which
/// the splash stands is not counted. Then the frame rate and the memory in use at the home, and what a frame costs while nothing is open.
/// </summary>
internal sealed class StartTime : IFigure
{
    private const double Frame = 1 / 60.0;
    private const int EmptyFrames = 300;

    /// <summary>Long enough for avatars to start walking.</summary>
    private const int HomeFrames = 900;
    private static readonly List<double> Frames = [];
    private static double _splashEnd;
    private static double _firstPicture;
    private static double _firstScreen;
    private static long _lastFrame;
    private static int _homeFrames;
    private static double _homeSeconds;
    private static double _memory;

    private static double SinceStart => (DateTime.Now - Process.GetCurrentProcess().StartTime).TotalMilliseconds;

    /// <summary>The game itself, with a player who skips the splash and a watch beside it.</summary>
    public IEnumerable<(string Name, double Value)> Measure()
    {
        var folder = Directory.CreateTempSubdirectory("tempolane-");
        Loop.Current.On(FrameStep.Input, static () => Input.Add(new InputEvent(InputKind.KeyDown, GameTime.RealNow) { Key = Key.Space }), order: -2000);
        Loop.Current.On(FrameStep.EndOfFrame, Watch, order: 2000);
        NewPlayer.IsAutomatic = true;
        Vay.Program.Main(["--offscreen", "--frames", "100000", "--data", folder.FullName]);
        folder.Delete(recursive: true);
        Frames.Sort();
        yield return ("first_picture_ms", _firstPicture);
        yield return ("first_screen_ms", _firstScreen - _splashEnd + _firstPicture);
        yield return ("empty_frame_ms", Frames[Frames.Count / 2]);
        yield return ("memory_mb", _memory);
        yield return ("home_fps", HomeFrames / _homeSeconds);
    }

    private static void Watch()
    {
        var spent = Stopwatch.GetElapsedTime(_lastFrame).TotalSeconds;
        if (_firstPicture == 0)
        {
            _firstPicture = SinceStart;
        }

        if (_splashEnd == 0 && GameInstance.Instance != null)
        {
            _splashEnd = SinceStart;
        }

        if (_firstScreen == 0)
        {
            if (SceneSystem.Instance?.CurrentMainScene is ZRNHomeMenuController && !GlobalCanvasManager.Instance!.InputGuard.IsActive)
            {
                _firstScreen = SinceStart;
            }
            else if (_lastFrame != 0 && spent < Frame)
            {
                // The fades take their time as on a real display.
                Thread.Sleep(TimeSpan.FromSeconds(Frame - spent));
            }
        }
        else if (_homeFrames < HomeFrames)
        {
            // A driver may put off what nobody looks at.
            GraphicsDevice.Current!.Gl.Finish();
            _homeSeconds += Stopwatch.GetElapsedTime(_lastFrame).TotalSeconds;
            if (++_homeFrames == HomeFrames)
            {
                _memory = GameSession.MemoryMegabytes;
                SceneSystem.Instance!.LeaveAll();
            }
        }
        else if (Frames.Count < EmptyFrames)
        {
            Frames.Add(spent * 1000);
        }
        else
        {
            Vay.Program.Quit();
        }

        _lastFrame = Stopwatch.GetTimestamp();
    }
}
