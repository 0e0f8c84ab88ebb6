using System.Diagnostics;
using System.Globalization;
using R3;
using Tempolane.Engine;
using Vay;

namespace Tempolane.Benchmarks;

/// <summary>
/// How long a player waits: the game starts in a program of its own, with an empty data folder, at 60 frames a second.
/// The first picture counts from the program's start. The first screen is the home, ready to be touched; the time for which
/// the splash stands is not counted. Then the frame rate and the memory in use at the home, and what a frame costs while nothing is open.
/// </summary>
internal sealed class StartTime : IFigure
{
    public const string Child = "--start";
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

    private static double SinceStart => (DateTime.Now - Process.GetCurrentProcess().StartTime).TotalMilliseconds;

    public IEnumerable<(string Name, double Value)> Measure()
    {
        using var game = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, Child) { RedirectStandardOutput = true })!;
        var lines = game.StandardOutput.ReadToEnd().Split('\n');
        foreach (var figure in lines.Select(line => line.Split(": ")).Where(parts => parts.Length == 2 && (parts[0].EndsWith("_ms", StringComparison.Ordinal) || parts[0].EndsWith("_mb", StringComparison.Ordinal) || parts[0].EndsWith("_fps", StringComparison.Ordinal))))
        {
            yield return (figure[0], double.Parse(figure[1], CultureInfo.InvariantCulture));
        }
    }

    /// <summary>The game itself, with a player who skips the splash and a watch beside it.</summary>
    public static void Run()
    {
        var folder = Directory.CreateTempSubdirectory("tempolane-");
        Loop.Current.On(FrameStep.Input, static () => Input.Add(new InputEvent(InputKind.KeyDown, GameTime.RealNow) { Key = Key.Space }), order: -2000);
        Loop.Current.On(FrameStep.EndOfFrame, Watch, order: 2000);
        NewPlayer.IsAutomatic = true;
        Vay.Program.Main(["--offscreen", "--frames", "100000", "--data", folder.FullName]);
        folder.Delete(recursive: true);
        Frames.Sort();
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"first_picture_ms: {_firstPicture:0}"));
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"first_screen_ms: {_firstScreen - _splashEnd + _firstPicture:0}"));
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"empty_frame_ms: {Frames[Frames.Count / 2]:0.###}"));
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"memory_mb: {_memory:0}"));
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"home_fps: {HomeFrames / _homeSeconds:0}"));
    }

    private static double _memory;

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
                _memory = Process.GetCurrentProcess().WorkingSet64 / 1048576.0;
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
