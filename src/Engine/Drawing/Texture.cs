using System.Numerics;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;
using SkiaSharp;

namespace Tempolane.Engine;

/// <summary>A picture for surfaces in space and, as <see cref="Image"/>, for Skia. It reaches the graphics card when it is first drawn.</summary>
public class Texture : IDisposable
{
    /// <summary>Below it the renderer takes the second mipmap. Exactly that would be 0.71; an avatar that stretches itself for a moment is not worth more.</summary>
    private const float HalfIsEnough = 0.75f;

    /// <summary>Smaller ones are not worth the further variants of shaders that a software renderer compiles for another format.</summary>
    private const int LeastWhitePixels = 1 << 16;
    private SKImage? _image;
    private (GraphicsDevice Device, SKImage Image)? _forCanvases;
    private GraphicsDevice? _device;
    private uint _handle;
    private bool _repeat;
    private bool _isCoarse;

    public Texture(string name, SKImage image)
    {
        Name = name;
        _image = image;
        Width = image.Width;
        Height = image.Height;
    }

    protected Texture(string name, int width, int height)
    {
        Name = name;
        Width = width;
        Height = height;
    }

    public string Name { get; }

    public int Width { get; protected set; }

    public int Height { get; protected set; }

    public bool IsDisposed { get; private set; }

    /// <summary>Repeats beyond its edges instead of stretching them.</summary>
    public bool Repeat
    {
        get => _repeat;
        set
        {
            _repeat = value;
            Drop();
        }
    }

    /// <summary>The picture as Skia draws it, premultiplied.</summary>
    public SKImage Image => GetImage(mipmaps: false);

    /// <summary>Where this is set, the pixels are dropped after the upload, and read again in the rare case that they are needed.</summary>
    internal Func<SKImage>? ReadAgain { get; set; }

    /// <summary>When a canvas last asked for it. One that rests does not ask.</summary>
    internal int DrawnInFrame { get; private set; }

    /// <summary>Takes memory for a canvas, though it could do without.</summary>
    internal bool CanRest => ReadAgain != null && !IsDisposed && _handle == 0 && (_image != null || _forCanvases != null);

    private SKImage Pixels => _image ??= (IsDisposed ? null : ReadAgain?.Invoke()) ?? throw new ObjectDisposedException(Name);

    /// <summary>Shows another picture from now on, such as the next one of a film.</summary>
    public void Replace(SKImage image)
    {
        Drop();
        DropImages();
        _image = image;
        Width = image.Width;
        Height = image.Height;
    }

    /// <summary>A texture of one colour.</summary>
    public static Texture FromColor(string name, Color color)
    {
        using var bitmap = new SKBitmap(1, 1, SKColorType.Rgba8888, SKAlphaType.Premul);
        bitmap.Erase(color.ToSkia());
        return new Texture(name, SKImage.FromBitmap(bitmap));
    }

    /// <summary>The rectangle around all that is drawn in a part of the picture, as shares of that part: left, bottom, right, top. For an empty one it is turned inside out.</summary>
    /// <param name="part">Its edges in the same order, as shares of the picture.</param>
    public unsafe Vector4 FindDrawn(Vector4 part)
    {
        var (left, top) = ((int)(part.X * Width), (int)((1 - part.W) * Height));
        var info = new SKImageInfo((int)(part.Z * Width) - left, (int)((1 - part.Y) * Height) - top, SKColorType.Rgba8888, SKAlphaType.Premul);
        var pixels = (uint*)NativeMemory.Alloc((nuint)info.BytesSize64);
        Pixels.ReadPixels(info, (nint)pixels, info.RowBytes, left, top);
        var (first, last, upper, lower) = (info.Width, 0, info.Height, 0);
        for (var y = 0; y < info.Height; y++)
        {
            var row = new ReadOnlySpan<uint>(pixels + y * info.Width, info.Width);
            if (row.IndexOfAnyExcept(0u) is >= 0 and var start)
            {
                (first, last) = (Math.Min(first, start), Math.Max(last, row.LastIndexOfAnyExcept(0u) + 1));
                (upper, lower) = (Math.Min(upper, y), y + 1);
            }
        }

        NativeMemory.Free(pixels);
        return new Vector4((float)first / info.Width, 1 - (float)lower / info.Height, (float)last / info.Width, 1 - (float)upper / info.Height);
    }

    /// <summary>As <see cref="Image"/>. While a window's canvases are drawn, a picture that can be read again moves to the graphics card.</summary>
    /// <param name="mipmaps">It may be drawn smaller than it is.</param>
    internal virtual SKImage GetImage(bool mipmaps)
    {
        DrawnInFrame = GameTime.Frame;
        if (ReadAgain == null || GraphicsDevice.Current is not { IsDrawingCanvas: true } device)
        {
            return Pixels;
        }

        if (_forCanvases?.Device != device)
        {
            if (Pixels.ToTextureImage(device.Skia, mipmaps, budgeted: false) is not { } uploaded)
            {
                // Larger than the driver's textures: Skia draws it in tiles.
                return Pixels;
            }

            DropImages();
            _forCanvases = (device, uploaded);
        }

        return _forCanvases.Value.Image;
    }

    /// <summary>
    /// Says how many pixels of the screen one of the picture will cover. A software renderer keeps textures in the process's
    /// memory, and the finest mipmap is three quarters of them: it is left out until a camera comes close enough to see it.
    /// </summary>
    internal void ShowAt(float scale)
    {
        var isSmall = scale <= HalfIsEnough && GraphicsDevice.Current is { IsSoftware: true } && Math.Min(Width, Height) > 1;
        if (_handle == 0)
        {
            _isCoarse = isSmall;
        }
        else if (_isCoarse && !isSmall)
        {
            Drop();
            _isCoarse = false;
        }
    }

    internal virtual uint Handle(GraphicsDevice device)
    {
        if (_device != device)
        {
            _device = device;
            _handle = Upload(device);
        }

        return _handle;
    }

    public virtual void Dispose()
    {
        if (IsDisposed)
        {
            return;
        }

        IsDisposed = true;
        Drop();
        DropImages();
        GC.SuppressFinalize(this);
    }

    private void DropImages()
    {
        _image?.Dispose();
        _image = null;
        DropUploadedImage();
    }

    /// <summary>Frees the pixels of a picture that nobody will draw for a while, if they can be read again.</summary>
    public void ForgetPixels()
    {
        if (ReadAgain != null)
        {
            _image?.Dispose();
            _image = null;
        }
    }

    /// <summary>Frees all pixels but these, until the picture is drawn again.</summary>
    internal void Rest(Func<SKImage> readPacked)
    {
        ReadAgain = readPacked;
        DropImages();
    }

    /// <summary>Must not be left to the finalizer, whose thread may not touch Skia's context.</summary>
    internal void DropUploadedImage()
    {
        _forCanvases?.Device.Discard(_forCanvases.Value.Image);
        _forCanvases = null;
    }

    private void Drop()
    {
        _device?.Discard(GlTrash.Kind.Texture, _handle);
        _device = null;
        _handle = 0;
    }

    private unsafe uint Upload(GraphicsDevice device)
    {
        if (IsDisposed || (_image == null && ReadAgain == null))
        {
            return 0;
        }

        var info = new SKImageInfo(Width, Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        var handle = device.Gl.GenTexture();
        device.State.BindTexture(GlState.UploadUnit, handle);
        // Uses unmanaged memory: large pictures would trigger a garbage collection in the middle of a song.
        var pixels = NativeMemory.Alloc((nuint)info.BytesSize64);
        Pixels.ReadPixels(info, (nint)pixels);
        if (ReadAgain != null)
        {
            _image!.Dispose();
            _image = null;
        }

        PixelRows.Flip(new Span<byte>(pixels, info.BytesSize), info.RowBytes);
        var format = IsWhite(new ReadOnlySpan<uint>(pixels, Width * Height)) ? InternalFormat.R8 : InternalFormat.Rgba8;
        if (!_isCoarse)
        {
            device.Gl.TexImage2D(TextureTarget.Texture2D, 0, format, (uint)Width, (uint)Height, 0, PixelFormat.Rgba, PixelType.UnsignedByte, pixels);
        }

        if (device.IsSoftware)
        {
            UploadMipmaps(device.Gl, format, (uint*)pixels, Width, Height, _isCoarse ? 0 : 1);
        }
        else
        {
            device.Gl.GenerateMipmap(TextureTarget.Texture2D);
        }

        NativeMemory.Free(pixels);
        if (format == InternalFormat.R8)
        {
            device.Gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureSwizzleRgba, [(int)GLEnum.Red, (int)GLEnum.Red, (int)GLEnum.Red, (int)GLEnum.Red]);
        }

        if (Width == 1 && Height == 1)
        {
            // One colour needs no filter, and drivers without a graphics card are much faster without.
            SetSampling(device.Gl, mipmaps: false, Repeat, smooth: false);
            return handle;
        }

        SetSampling(device.Gl, mipmaps: true, Repeat);
        if (device.IsSoftware)
        {
            // Trilinear filtering doubles the cost of a pixel in software rendering.
            device.Gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, (int)TextureMinFilter.LinearMipmapNearest);
        }

        return handle;
    }

    /// <summary>Nothing but white of some opacity: one channel says it all, in a quarter of the memory.</summary>
    private static bool IsWhite(ReadOnlySpan<uint> pixels)
    {
        if (pixels.Length < LeastWhitePixels)
        {
            return false;
        }

        foreach (var pixel in pixels)
        {
            if (pixel != (pixel & 0xFF) * 0x01010101)
            {
                return false;
            }
        }

        return true;
    }

    /// <summary>Halves the pixels in place, level by level. A software driver would draw each level as a frame of its own, many times slower.</summary>
    private static unsafe void UploadMipmaps(GL gl, InternalFormat format, uint* pixels, int width, int height, int firstLevel)
    {
        for (var level = firstLevel; width > 1 || height > 1; level++)
        {
            var (stride, right, below) = (width, Math.Min(1, width - 1), Math.Min(1, height - 1) * width);
            (width, height) = (Math.Max(1, width / 2), Math.Max(1, height / 2));
            for (var y = 0; y < height; y++)
            {
                for (var x = 0; x < width; x++)
                {
                    var from = pixels + 2 * (y * stride + x);
                    pixels[y * width + x] = Mean(from[0], from[right], from[below], from[below + right]);
                }
            }

            gl.TexImage2D(TextureTarget.Texture2D, level, format, (uint)width, (uint)height, 0, PixelFormat.Rgba, PixelType.UnsignedByte, pixels);
        }

        // Two channels at a time.
        static uint Mean(uint a, uint b, uint c, uint d) => Quarter(a, b, c, d) | Quarter(a >> 8, b >> 8, c >> 8, d >> 8) << 8;

        static uint Quarter(uint a, uint b, uint c, uint d) => ((a & 0xFF00FF) + (b & 0xFF00FF) + (c & 0xFF00FF) + (d & 0xFF00FF) + 0x20002) >> 2 & 0xFF00FF;
    }

    private protected static void SetSampling(GL gl, bool mipmaps, bool repeat, bool smooth = true)
    {
        var wrap = (int)(repeat ? TextureWrapMode.Repeat : TextureWrapMode.ClampToEdge);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapS, wrap);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapT, wrap);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMagFilter, (int)(smooth ? TextureMagFilter.Linear : TextureMagFilter.Nearest));
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter,
            (int)(mipmaps ? TextureMinFilter.LinearMipmapLinear : smooth ? TextureMinFilter.Linear : TextureMinFilter.Nearest));
    }
}
