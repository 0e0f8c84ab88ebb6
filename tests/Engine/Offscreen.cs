using System.Collections.Concurrent;
using System.Runtime.ExceptionServices;
using SkiaSharp;
using Tempolane.Engine;

namespace Tempolane.Tests;

/// <summary>
/// An invisible window for tests that draw for real. An OpenGL context belongs to one thread,
/// so every such test hands its work to this window's own thread.
/// </summary>
public static class Offscreen
{
    public const int Width = 640;
    public const int Height = 360;

    /// <summary>A test may make the window this large; the surface behind it never grows.</summary>
    public const int LargestWidth = 1280;
    public const int LargestHeight = 720;

    private static readonly BlockingCollection<Action> Work = [];
    private static readonly Lazy<Thread> Drawing = new(Start);
    private static GameWindow? _window;
    private static GraphicsDevice? _device;

    /// <summary>Runs a test's body with a fresh frame loop, whose frames draw into the window. Pictures captured with <see cref="Save"/> land beside the test program.</summary>
    public static void Run(Action<GameWindow, GraphicsDevice> body) => Borrow((window, device) =>
    {
        try
        {
            FreshGame.Start();
            window.SetSize(Width, Height);
            Loop.Current.On(FrameStep.Drawing, FrameDrawing.Draw, order: 1000);
            device.BeginFrame();
            device.Screen.Clear(Color.Black);
            body(window, device);
            device.EndFrame();
        }
        finally
        {
            // What was made on this thread must be released on it.
            FreshGame.Start();
        }
    });

    /// <summary>Runs work on the window's thread while the caller waits. The frame loop stays as it is.</summary>
    public static void Borrow(Action<GameWindow, GraphicsDevice> body)
    {
        _ = Drawing.Value;
        using var done = new ManualResetEventSlim();
        ExceptionDispatchInfo? failure = null;
        var test = ExecutionContext.Capture()!;
        Work.Add(() => ExecutionContext.Run(test, _ =>
        {
            try
            {
                GameWindow.Current = _window ??= new GameWindow("Tests", LargestWidth, LargestHeight, offscreen: true);
                GameWindow.FunctionFilter = DriverWatch.Watch;
                GraphicsDevice.Current = _device ??= new GraphicsDevice(_window);

                // Without this, what the body awaits would go on in the thread pool, beside the frames.
                Loop.Current.MakeCurrent();
                body(_window, _device);
            }
            catch (Exception exception)
            {
                failure = ExceptionDispatchInfo.Capture(exception);
            }
            finally
            {
                GameWindow.Current = null;
                GraphicsDevice.Current = null;
                done.Set();
            }
        }, null));
        done.Wait();
        failure?.Throw();
    }

    /// <summary>Keeps the picture for people to look at. Where frames are left undrawn this one is drawn for it.</summary>
    public static void Save(this GraphicsDevice device, string name)
    {
        if (FrameDrawing.IsSuspended)
        {
            FrameDrawing.IsSuspended = false;
            FrameDrawing.Draw();
            FrameDrawing.IsSuspended = true;
        }

        device.Capture(Path.Combine(AppContext.BaseDirectory, "pictures", name + ".png"));
    }

    /// <summary>The picture on the screen, for a look at single pixels.</summary>
    public static SKBitmap Pixels(this GraphicsDevice device, RenderTarget? target = null)
    {
        using var picture = device.Read(target);
        return SKBitmap.FromImage(picture);
    }

    private static Thread Start()
    {
        var thread = new Thread(() =>
        {
            foreach (var work in Work.GetConsumingEnumerable())
            {
                work();
            }
        })
        { IsBackground = true, Name = "Drawing tests" };
        thread.Start();
        return thread;
    }
}
