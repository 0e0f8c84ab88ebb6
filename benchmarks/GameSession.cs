using System.Diagnostics;
using Tempolane.Engine;
using Vay;

namespace Tempolane.Benchmarks;

/// <summary>The game in an offscreen window of 1280 x 720, with an empty data folder.</summary>
internal sealed class GameSession : IDisposable
{
    private const int WarmUpFrames = 60;
    private readonly DirectoryInfo _data = Directory.CreateTempSubdirectory("tempolane-");

    /// <param name="assets">A folder whose files take the place of the game's own.</param>
    public GameSession(string? assets = null)
    {
        ProcessMemory.LimitNativeHeaps();
        Loop.Reset();
        Statics.Reset();
        DataFolder.Path = _data.FullName;
        Host = new GameHost(new LaunchOptions { Offscreen = true });
        if (assets != null)
        {
            // Of two files with one name, the one added first is used.
            Assets.AddFolder(assets);
        }

        Vay.Program.Prepare(Host.Window);
    }

    /// <summary>The resident memory of the whole process, with the runtime and the graphics driver.</summary>
    public static double MemoryMegabytes => Environment.WorkingSet / 1048576.0;

    /// <summary>No guard or transition lies over the screen.</summary>
    public static bool TakesInput => GlobalCanvasManager.Instance is { InputGuard.IsActive: false, OverallGuard.IsGuarding: false } && TransitionManager.LastTransition == null;

    public GameHost Host { get; }

    /// <summary>Opens a screen or a live as "--scene" does, without drawing the way there.</summary>
    public void Open(string request)
    {
        using var preview = new PreviewRun(Host.Options);
        FrameDrawing.IsSuspended = true;
        preview.Open(request);
        FrameDrawing.IsSuspended = false;
        if (preview.Finish() != 0)
        {
            throw new InvalidOperationException($"{request} did not open");
        }
    }

    public void RunFrames(int frames)
    {
        for (var frame = 0; frame < frames; frame++)
        {
            Loop.Current.RunFrame();

            // A driver may put off what nobody looks at.
            Host.Device.Gl.Finish();
            Host.Window.Present();
        }
    }

    /// <summary>Draws the present state, and leaves the frames after it undrawn.</summary>
    public void DrawOnce()
    {
        FrameDrawing.IsSuspended = false;
        FrameDrawing.Draw();
        Host.Device.Gl.Finish();
        FrameDrawing.IsSuspended = true;
    }

    /// <summary>Frames a second, after a second's warm-up.</summary>
    /// <param name="beforeFrame">Gets the number of each measured frame.</param>
    public double FrameRate(int frames, Action<int>? beforeFrame = null)
    {
        frames = Measuring.Times(frames);
        RunFrames(Measuring.Times(WarmUpFrames));
        var watch = Stopwatch.StartNew();
        for (var frame = 0; frame < frames; frame++)
        {
            beforeFrame?.Invoke(frame);
            RunFrames(1);
        }

        return frames / watch.Elapsed.TotalSeconds;
    }

    public void Dispose()
    {
        Host.Dispose();
        DataFolder.Flush();
        _data.Delete(recursive: true);
    }
}
