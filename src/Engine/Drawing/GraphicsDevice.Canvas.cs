using SkiaSharp;

namespace Tempolane.Engine;

public sealed partial class GraphicsDevice
{
    private readonly GlState _state;
    private readonly GlTrash _trash = new();

    /// <summary>Skia has the context.</summary>
    internal bool IsDrawingCanvas { get; private set; }

    internal GlState State
    {
        get
        {
            UseGl();
            return _state;
        }
    }

    /// <summary>
    /// Skia's canvas on a render target, the screen when none is given: pixels from the upper left corner.
    /// Leave its matrix and clip as you found them. What is drawn lies above everything drawn there before.
    /// </summary>
    public SKCanvas Canvas(RenderTarget? target = null)
    {
        var surface = (target ?? Screen).Surface;
        UseSkia();
        return surface.Canvas;
    }

    /// <summary>Runs OpenGL work that may be asked for while someone is drawing on a canvas.</summary>
    public void BetweenCanvases<T>(T subject, Action<T> work)
    {
        var skiaDraws = IsDrawingCanvas;
        work(subject);
        if (skiaDraws)
        {
            UseSkia();
        }
    }

    /// <summary>Skia keeps the textures of released pictures for reuse, up to its budget.</summary>
    internal void DropSpareTextures()
    {
        UseSkia();
        Skia.PurgeUnlockedResources(scratchResourcesOnly: true);
        UseGl();
    }

    /// <summary>
    /// Lets the driver free what only compiling needs: 7 MB in Mesa's software renderer, which has it back 2 ms into the next
    /// shader. Older drivers lack the call.
    /// </summary>
    internal void RestShaderCompiler()
    {
        if (GameWindow.FindFunction("glReleaseShaderCompiler") != 0)
        {
            Gl.ReleaseShaderCompiler();
        }
    }

    private void UseSkia()
    {
        if (!IsDrawingCanvas)
        {
            _state.Release();
            Skia.ResetContext();
            IsDrawingCanvas = true;
        }
    }

    /// <summary>Takes the context back from Skia, after everything it was told to draw.</summary>
    internal void UseGl()
    {
        if (IsDrawingCanvas)
        {
            Skia.Flush();
            IsDrawingCanvas = false;
            _state.Forget();
        }

        if (_trash.Empty(Gl))
        {
            _state.ForgetBindings();
        }
    }

    /// <summary>Writes the picture of a render target, the screen when none is given, as PNG.</summary>
    public void Capture(string path, RenderTarget? target = null)
    {
        using var picture = Read(target);
        using var data = picture.Encode(SKEncodedImageFormat.Png, 100);
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        using var file = File.Create(path);
        data.SaveTo(file);
    }

    /// <summary>Copies the current picture of a render target into memory.</summary>
    public unsafe SKImage Read(RenderTarget? target = null)
    {
        var source = target ?? Screen;
        State.BindFramebuffer(source.ReadableFramebuffer());
        var info = new SKImageInfo(source.Width, source.Height, SKColorType.Rgba8888, source == Screen ? SKAlphaType.Opaque : SKAlphaType.Premul);
        var rows = new byte[info.BytesSize];
        fixed (byte* pixels = rows)
        {
            Gl.PixelStore(Silk.NET.OpenGL.PixelStoreParameter.PackAlignment, 4);
            Gl.ReadPixels(0, 0, (uint)info.Width, (uint)info.Height, Silk.NET.OpenGL.PixelFormat.Rgba, Silk.NET.OpenGL.PixelType.UnsignedByte, pixels);
        }

        PixelRows.Flip(rows, info.RowBytes);
        return SKImage.FromPixelCopy(info, rows);
    }
}
