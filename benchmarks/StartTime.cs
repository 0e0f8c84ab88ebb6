using System.Diagnostics;
using System.Runtime;
using Tempolane.Engine;
using Vay;

namespace Tempolane.Benchmarks;

/// <summary>
/// How long a player waits: the game starts with an empty data folder, at 60 frames a second, and the player taps a button of
/// the home until it does something. All times count from the program's start. Behind them stands what each phase of the
/// start took: its time, the frames, the processor time of all threads and of the main thread, and the methods that were compiled.
/// </summary>
/// <param name="isPressedAway">The player ends the splash as soon as it appears.</param>
internal sealed class StartTime(bool isPressedAway) : IFigure
{
    private const string Button = "ToSongSelect";

    /// <summary>Many times what a start takes on a busy machine.</summary>
    private const string MostFrames = "20000";

    private readonly (string Name, Func<bool> IsOver)[] _phases =
    [
        ("window", static () => true),
        ("picture", static () => GameInstance.Instance != null),
        ("tables", static () => GameInstance.IsInitialized),
        ("player", static () => SceneSystem.Instance?.CurrentMainScene is ZRNHomeMenuController),
        ("home", static () => HomeAtRest.Home is { HomeSequence: >= ZRNHomeMenuController.HomeSeq.DoneRebuildPrevScene }),
        ("uncovering", static () => HomeAtRest.Home is { MenuState: not ZRNGrandMenuEnum.Home }),
    ];

    private readonly List<Moment> _ends = [];
    private Moment _pressed;
    private long _lastFrame;
    private int _frames;
    private bool _isDown;

    public IEnumerable<(string Name, double Value)> Measure()
    {
        using var data = new TemporaryFolder();
        if (isPressedAway)
        {
            Loop.Current.On(FrameStep.Input, PressAway, order: -2000);
        }

        Loop.Current.On(FrameStep.EndOfFrame, Watch, order: 2000);
        NewPlayer.IsAutomatic = true;
        Vay.Program.Main(["--offscreen", "--frames", MostFrames, "--data", data.Path]);
        if (_ends.Count < _phases.Length)
        {
            throw new InvalidOperationException($"The start has not got past \"{_phases[_ends.Count].Name}\"");
        }

        var end = isPressedAway ? "" : "_untouched";
        yield return ($"first_picture{end}_ms", _ends[0].Time);
        yield return ($"first_screen{end}_ms", _pressed.Time);
        var last = default(Moment);
        foreach (var ((name, _), moment) in _phases.Zip(_ends))
        {
            var phase = $"start_{name}{end}";
            yield return ($"{phase}_ms", moment.Time - last.Time);
            yield return ($"{phase}_frames", moment.Frames - last.Frames);
            yield return ($"{phase}_cpu_ms", moment.Processor - last.Processor);
            yield return ($"{phase}_main_cpu_ms", moment.MainThread - last.MainThread);
            yield return ($"{phase}_compiled", moment.Compiled - last.Compiled);
            last = moment;
        }
    }

    private static void PressAway()
    {
        if (GameInstance.Instance == null)
        {
            Input.Add(new InputEvent(InputKind.KeyDown, GameTime.RealNow) { Key = Key.Space });
        }
    }

    private void Watch()
    {
        _frames++;
        while (_ends.Count < _phases.Length && _phases[_ends.Count].IsOver())
        {
            // The last phase ended with the tap that worked, not with what it opened.
            _ends.Add(_ends.Count == _phases.Length - 1 ? _pressed : Now());
        }

        if (_ends.Count == _phases.Length)
        {
            Vay.GameExit.Quit();
            return;
        }

        Tap();

        // The fades take their time as on a real display.
        Measuring.AwaitNextFrame(_lastFrame);
        _lastFrame = Stopwatch.GetTimestamp();
    }

    /// <summary>Down in one frame, up in the next. The tap that works is the last one.</summary>
    private void Tap()
    {
        if (HomeAtRest.Home == null || ScriptedDriver.Locate?.Invoke(Button) is not { } at)
        {
            return;
        }

        _isDown = !_isDown;
        if (_isDown)
        {
            _pressed = Now();
        }

        Input.Add(new InputEvent(_isDown ? InputKind.PointerDown : InputKind.PointerUp, GameTime.RealNow) { Position = at });
    }

    private Moment Now()
    {
        using var process = Process.GetCurrentProcess();
        var main = process.Threads.Cast<ProcessThread>().MinBy(static thread => thread.Id)!;
        return new Moment(
            (DateTime.Now - process.StartTime).TotalMilliseconds, _frames, process.TotalProcessorTime.TotalMilliseconds,
            main.TotalProcessorTime.TotalMilliseconds, (int)JitInfo.GetCompiledMethodCount());
    }

    /// <summary>Milliseconds since the program's start, and what it has used by then.</summary>
    private readonly record struct Moment(double Time, int Frames, double Processor, double MainThread, int Compiled);
}
