using Silk.NET.OpenGL;
using SkiaSharp;

namespace Tempolane.Engine;

/// <summary>
/// Draws into a window's OpenGL context, with our own shaders in space and with Skia in the plane.
/// Both share the context; <see cref="UseGl"/> and <see cref="Canvas"/> hand it from one to the other.
/// </summary>
public sealed partial class GraphicsDevice : IDisposable
{
    // Skia keeps uploaded pictures up to this budget; they are as fine as the window, so it grows with it.
    private const long CacheBytesPerPixel = 44;

    // Pages of 1024 x 1024 glyph pixels; Skia adds more as it needs them. Its default is four times as large.
    private const int GlyphPageBytes = 1 << 21;
    private readonly GameWindow _window;

    public GraphicsDevice(GameWindow window)
    {
        _window = window;
        Gl = GL.GetApi(GameWindow.FindFunction);
        var hideEgl = GameWindow.UsesX11;
        // On X11 Skia would call EGL functions that belong to no display of ours and crash.
        using var functions = GRGlInterface.Create(name => hideEgl && name.StartsWith("egl", StringComparison.Ordinal) ? 0 : GameWindow.FindFunction(name))
            ?? throw new PlatformException("The graphics driver lacks functions that the game needs");
        Skia = GRContext.CreateGl(functions, new GRContextOptions { GlyphCacheTextureMaximumBytes = GlyphPageBytes }) ?? throw new PlatformException("Skia cannot draw with this graphics driver");
        Renderer = Gl.GetStringS(StringName.Renderer) ?? "";
        IsSoftware = Renderer.Contains("llvmpipe", StringComparison.OrdinalIgnoreCase) || Renderer.Contains("softpipe", StringComparison.OrdinalIgnoreCase);
        SupportedSamples = Gl.GetInteger(GLEnum.MaxSamples);
        MostSamples = IsSoftware ? 0 : Math.Min(SupportedSamples, 8);
        _state = new GlState(Gl);
        Current = this;
        Screen = window.IsHidden ? new RenderTarget("Screen", window.Width, window.Height) : new RenderTarget("Screen", window.Width, window.Height, this);
    }

    /// <summary>The device of the running game; null when the frames are stepped without a window.</summary>
    public static GraphicsDevice? Current { get; internal set; }

    /// <summary>The driver's own name for what draws.</summary>
    public string Renderer { get; }

    /// <summary>True for a software renderer.</summary>
    public bool IsSoftware { get; }

    /// <summary>The highest sample count that the driver can draw with.</summary>
    public int SupportedSamples { get; }

    /// <summary>The highest sample count for cameras on the screen; software renderers get no multisampling.</summary>
    public int MostSamples { get; set; }

    /// <summary>The window's picture.</summary>
    public RenderTarget Screen { get; }

    public GRContext Skia { get; }

    internal GL Gl { get; }

    /// <summary>Follows the window's size. Call it before the first drawing of a frame.</summary>
    public void BeginFrame()
    {
        Screen.Resize(_window.Width, _window.Height);
        Skia.SetResourceCacheLimit(CacheBytesPerPixel * Math.Max(1280 * 720, _window.Width * _window.Height));
        UseGl();
        DropIdleTargets();
        PostPasses = 0;
    }

    /// <summary>Finishes the picture, so that the window can present it.</summary>
    public void EndFrame() => UseGl();

    /// <summary>
    /// Lets a software renderer catch up. It queues a pass for each change of the render target, and keeps megabytes for
    /// every pass that was ever waiting at one time.
    /// </summary>
    internal void LimitQueuedWork()
    {
        UseGl();
        if (IsSoftware)
        {
            Gl.Finish();
        }
    }

    /// <summary>Deletes an OpenGL object at the next chance. May be called from any thread.</summary>
    internal void Discard(GlTrash.Kind kind, uint handle) => _trash.Add(kind, handle);

    /// <summary>The same for a picture that Skia has uploaded.</summary>
    internal void Discard(SKImage image) => _trash.Add(image);

    public void Dispose()
    {
        UseGl();
        Skia.AbandonContext(releaseResources: true);
        Skia.Dispose();
        if (Current == this)
        {
            Current = null;
            FrameDrawing.Covers.Clear();
        }
    }
}
