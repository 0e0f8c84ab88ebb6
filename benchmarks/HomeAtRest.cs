using System.Diagnostics;
using Tempolane.Engine;
using Vay;

namespace Tempolane.Benchmarks;

/// <summary>The home as a new player finds it: its frame rate, the memory in use, and then what a frame costs while nothing is open.</summary>
internal sealed class HomeAtRest : IFigure
{
    private static readonly int EmptyFrames = Measuring.Times(300);

    /// <summary>Long enough for avatars to start walking.</summary>
    private static readonly int HomeFrames = Measuring.Times(900);
    private readonly List<double> _frames = [];
    private long _lastFrame;
    private int _homeFrames;
    private double _homeSeconds;
    private double _memory;

    /// <summary>The home, once it is the main scene.</summary>
    public static ZRNHomeMenuController? Home => SceneSystem.Instance?.CurrentMainScene as ZRNHomeMenuController;

    public IEnumerable<(string Name, double Value)> Measure()
    {
        using var data = new TemporaryFolder();
        Loop.Current.On(FrameStep.EndOfFrame, Watch, order: 2000);
        NewPlayer.IsAutomatic = true;
        Vay.Program.Main(["--offscreen", "--frames", "100000", "--data", data.Path]);
        _frames.Sort();
        yield return ("empty_frame_ms", _frames[_frames.Count / 2]);
        yield return ("memory_mb", _memory);
        yield return ("home_fps", HomeFrames / _homeSeconds);
    }

    private void Watch()
    {
        var spent = Stopwatch.GetElapsedTime(_lastFrame).TotalSeconds;
        if (_homeFrames == HomeFrames)
        {
            _frames.Add(spent * 1000);
            if (_frames.Count == EmptyFrames)
            {
                Vay.GameExit.Quit();
            }
        }
        else if (Home != null && GameSession.TakesInput)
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

        _lastFrame = Stopwatch.GetTimestamp();
    }
}
