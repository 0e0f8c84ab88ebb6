using System.Runtime;
using System.Runtime.InteropServices;

namespace Tempolane.Engine;

/// <summary>Runs the frame loop with a window: input in, pictures out, at a steady rate, until the player leaves.</summary>
public sealed class GameHost : IDisposable
{
    private readonly List<IDisposable> _hooks = [];
    private readonly FramePacer _pacer = new();
    private readonly CloseSignals _signals;
    private double _last = FramePacer.Now;
    private bool _quit;
    private double _closesBy = double.PositiveInfinity;
    private Task? _settling;
    private Task? _leaving;

    public GameHost(LaunchOptions options)
    {
        Options = options;
        Drawings.Expect(options.Width, options.Height);
        ProcessMemory.IsTrimmed = true;
        Window = new GameWindow("Tempolane", options.Width, options.Height, options.Offscreen,
            fullScreen: options.Capture == null && File.Exists(FullScreenMark), fitsDisplay: options.Capture == null && !options.HasSize);
        Drawings.Expect(Window.Width, Window.Height);
        Device = new GraphicsDevice(Window);
        Log.Info($"Drawing {Window.Width} x {Window.Height} with {Device.Renderer}");
        VerticalSync = !options.Offscreen;
        Window.AllowScreenSleep(true);
        Window.FullScreenRequested += ToggleFullScreen;
        Window.FocusChanged += static focused => Loop.Current.ReportFocus(focused);
        Window.MinimisedChanged += minimised =>
        {
            FrameDrawing.IsSuspended = minimised;
            AudioSystem.Pause(minimised);
            Loop.Current.ReportPause(minimised);
        };
        Window.SessionEnded += SaveAtOnce;
        if (!options.Offscreen)
        {
            AudioSystem.UseSoundCard();
        }

        _signals = new CloseSignals(Quit);
        Attach();
    }

    public LaunchOptions Options { get; }

    public GameWindow Window { get; }

    public GraphicsDevice Device { get; }

    /// <summary>The signal that ended the game; null when it ended by itself or by its player.</summary>
    public PosixSignal? Signal => _signals.Received;

    /// <summary>This file is there while the player wants the game to fill the screen. The window needs to know before any settings are read.</summary>
    internal static string FullScreenMark => Path.Combine(DataFolder.Path, "full-screen");

    /// <summary>For how long a closed window waits for what it is asked to. Windows ends programs that take longer than 5 s.</summary>
    internal static TimeSpan ClosingPatience { get; set; } = TimeSpan.FromSeconds(4);

    /// <summary>Asked first when the player closes the window: brings to an end what only an open scene can. The end of the session leaves no time for it.</summary>
    public Func<Task>? Settling { get; set; }

    /// <summary>Asked once when the player closes the window: leaves scenes and saves. The window closes when the task has ended.</summary>
    public Func<Task>? Leaving { get; set; }

    /// <summary>Shows pictures in step with the display.</summary>
    public bool VerticalSync
    {
        get => _verticalSync;
        set => _verticalSync = Window.SetVerticalSync(value) && value;
    }

    private bool _verticalSync;

    /// <summary>Registers input and drawing with the current frame loop; call it again after <see cref="Loop.Reset"/>.</summary>
    public void Attach()
    {
        _hooks.ForEach(hook => hook.Dispose());
        _hooks.Clear();
        _hooks.Add(Loop.Current.On(FrameStep.Input, PollInput, order: -1000));
        _hooks.Add(Loop.Current.On(FrameStep.Drawing, FrameDrawing.Draw, order: 1000));
        _hooks.Add(Loop.Current.On(FrameStep.EndOfFrame, ProcessMemory.TidyWhenQuiet));
    }

    /// <summary>Runs until the player leaves or the frames asked for are done.</summary>
    public void Run()
    {
        GCSettings.LatencyMode = GCLatencyMode.SustainedLowLatency;
        var frames = Options.Frames ?? int.MaxValue;
        _last = FramePacer.Now;
        for (var frame = 1; frame <= frames && !_quit; frame++)
        {
            RunFrame();
            if (frame == frames && Options.Capture is { } path)
            {
                Device.Capture(path);
            }

            Window.Present();
            Pace();
            AskToLeave();
        }

        DataFolder.Flush();
    }

    /// <summary>Ends the program after this frame, in the usual way.</summary>
    public void Quit() => Window.CloseRequested = true;

    public void Dispose()
    {
        _hooks.ForEach(hook => hook.Dispose());
        ProcessMemory.IsTrimmed = false;
        AudioSystem.Reset();
        Device.Dispose();
        Window.Dispose();
        _signals.Dispose();
    }

    private void ToggleFullScreen()
    {
        var isFull = !Window.IsFullScreen;
        Window.IsFullScreen = isFull;
        (isFull ? DataFolder.Write(FullScreenMark, "") : DataFolder.Delete(FullScreenMark)).Forget("Remembering the full screen");
    }

    private void RunFrame()
    {
        if (Options.Offscreen)
        {
            if (Options.Capture != null)
            {
                // A picture must not depend on how fast this machine reads.
                Assets.FinishReading();
            }

            Loop.Current.RunFrame();
            return;
        }

        var now = FramePacer.Now;
        var real = now - _last;
        _last = now;
        Loop.Current.RunFrame(Math.Min(real, GameTime.LongestStep) * GameTime.Scale, real);
    }

    private void PollInput()
    {
        Window.PollEvents();
        Canvas.ScreenSize = new System.Numerics.Vector2(Window.Width, Window.Height);
        Input.DotsPerInch = Window.Dpi;
        Drawings.Follow(Window.Width, Window.Height);
        for (var i = 0; i < Window.Events.Count; i++)
        {
            Input.Add(Window.Events[i]);
        }
    }

    private void Pace()
    {
        if (Options.Offscreen)
        {
            return;
        }

        // The display sets the pace, also a faster one, unless the game wants to be slower.
        var wanted = Window.IsMinimised ? 20 : GameTime.TargetFrameRate;
        if (!VerticalSync || wanted < Math.Min(60, Window.RefreshRate - 1))
        {
            _pacer.Wait(1.0 / wanted);
        }
        else if (_pacer.RunsFasterThan(Window.RefreshRate))
        {
            Log.Info("The driver does not wait for the display; frames are timed instead");
            VerticalSync = false;
        }
    }

    private void SaveAtOnce()
    {
        _leaving ??= RunAsync(Leaving);
        DataFolder.Flush();
    }

    /// <summary>The frames go on until all that was asked for has ended, or takes too long.</summary>
    private void AskToLeave()
    {
        if (!Window.CloseRequested)
        {
            return;
        }

        _closesBy = Math.Min(_closesBy, FramePacer.Now + ClosingPatience.TotalSeconds);
        var isLate = FramePacer.Now >= _closesBy;
        if (isLate)
        {
            Log.Warning("The window closes without waiting any longer");
        }

        _settling ??= RunAsync(Settling);
        if (_settling.IsCompleted || isLate)
        {
            _leaving ??= RunAsync(Leaving);
            _quit = _leaving.IsCompleted || isLate;
        }
    }

    private static async Task RunAsync(Func<Task>? step)
    {
        try
        {
            await (step?.Invoke() ?? Task.CompletedTask);
        }
        catch (OperationCanceledException)
        {
            // The window has closed without waiting any longer.
        }
        catch (Exception failure)
        {
            Log.Error("Leaving the game failed", failure);
        }
    }
}
