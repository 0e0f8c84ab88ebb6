/*
 * Manages the GL objects behind a texture that can be drawn into: the colour texture, an optional
 * depth buffer and, for several samples a pixel, a second framebuffer that takes the drawing. They
 * are made on first use by Create, and Drop gives them up, so that the next use builds them again
 * at the current size. Bind marks a multisampled target as unresolved, and the members that hand
 * out its picture call Resolve, which copies the samples into the texture. The window's target
 * makes and frees no GL objects and keeps framebuffer 0.
 */
using Silk.NET.OpenGL;
using SkiaSharp;

namespace Tempolane.Engine;

/// <summary>
/// A texture that cameras and canvases draw into. Everything else may use it like any other texture.
/// A multisampled target is resolved when it is first read.
/// </summary>
public sealed class RenderTarget : Texture
{
    private readonly bool _isScreen;
    /// <summary>
    /// Set from the start for the window; otherwise null until Create and again after Drop.
    /// </summary>
    private GraphicsDevice? _device;
    /// <summary>
    /// 0 means not made. Depth is in _depthTexture with one sample a pixel and in the renderbuffer
    /// _depth with several.
    /// </summary>
    private uint _texture, _framebuffer, _depth, _depthTexture;
    private uint _sampledFramebuffer, _sampledColor;
    /// <summary>
    /// True from a Bind with several samples until the next Resolve.
    /// </summary>
    private bool _unresolved;
    private SKSurface? _surface;
    private SKImage? _image;

    /// <summary>
    /// Makes no GL object yet, and raises sizes below 1 to 1.
    /// </summary>
    public RenderTarget(string name, int width, int height, bool depth = true, int samples = 0)
        : base(name, Math.Max(1, width), Math.Max(1, height))
    {
        HasDepth = depth;
        Samples = samples;
    }

    /// <summary>The window itself.</summary>
    internal RenderTarget(string name, int width, int height, GraphicsDevice device)
        : base(name, width, height)
    {
        _isScreen = true;
        _device = device;
        HasDepth = true;
    }

    public bool HasDepth { get; }

    public int Samples { get; }

    public float Aspect => (float)Width / Height;

    /// <summary>The depth, 0 at the near plane to 1 at the far one, for shaders; none for the window and with several samples a pixel.</summary>
    public Texture? DepthTexture => HasDepth && IsPlainTexture ? field ??= new DepthView(this) : null;

    /// <summary>Shaders can read the very buffers that are drawn into.</summary>
    internal bool IsPlainTexture => !_isScreen && Samples == 0;

    internal SKSurface Surface
    {
        get
        {
            var device = Device();
            // Skia draws into the resolved framebuffer, so the samples must get there first; a
            // later resolve would cover its drawing.
            Resolve(device);
            if (_surface == null)
            {
                // The 8 stencil bits are only promised where the framebuffer has them: with
                // several samples, depth and stencil belong to the other framebuffer.
                using var target = new GRBackendRenderTarget(Width, Height, 0, _isScreen || (HasDepth && Samples == 0) ? 8 : 0, new GRGlFramebufferInfo(_framebuffer, (uint)SizedInternalFormat.Rgba8));
                _surface = SKSurface.Create(device.Skia, target, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888)
                    ?? throw new PlatformException($"Skia cannot draw into {Name}");
            }

            return _surface;
        }
    }

    /// <summary>Takes another size; the picture is lost.</summary>
    public void Resize(int width, int height)
    {
        width = Math.Max(1, width);
        height = Math.Max(1, height);
        // Compared after the limits are applied, so asking a 1 x 1 target for 0 x 0 keeps its
        // picture.
        if (width == Width && height == Height)
        {
            return;
        }

        Drop();
        Width = width;
        Height = height;
    }

    public void Clear(Color color) => Clear(color, color: true);

    /// <summary>
    /// Without colour, only depth and stencil are cleared and the picture stays.
    /// </summary>
    internal void Clear(Color background, bool color)
    {
        var device = Device();
        Bind(device);
        // GL does not clear depth while depth writing is off.
        device.State.Set(BlendMode.Opaque, CullMode.None, depthTest: true, depthWrite: true);
        // Colours are stored multiplied by alpha: white at alpha 0.5 becomes 0.5 in all four
        // channels.
        device.Gl.ClearColor(background.R * background.A, background.G * background.A, background.B * background.A, background.A);
        device.Gl.Clear(ClearBufferMask.DepthBufferBit | ClearBufferMask.StencilBufferBit | (color ? ClearBufferMask.ColorBufferBit : 0));
    }

    /// <summary>The current picture; follows later drawing.</summary>
    internal override SKImage GetImage(bool mipmaps)
    {
        var device = GraphicsDevice.Current ?? throw new InvalidOperationException($"{Name} can only be drawn with a window");
        // This also creates the texture if needed, and the image below wraps its name.
        device.BetweenCanvases(this, static target => target.Resolve(target.Device()));
        if (_image == null)
        {
            // The image refers to the texture and does not copy it, so it can be kept until Drop.
            using var texture = new GRBackendTexture(Width, Height, false, new GRGlTextureInfo((uint)TextureTarget.Texture2D, _texture, (uint)SizedInternalFormat.Rgba8));
            _image = SKImage.FromTexture(device.Skia, texture, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888, SKAlphaType.Premul);
        }

        return _image;
    }

    internal override uint Handle(GraphicsDevice device)
    {
        Create(device);
        Resolve(device);
        return _texture;
    }

    /// <summary>Replaces the picture by RGBA pixels of the same size, bottom row first.</summary>
    internal void Upload(ReadOnlySpan<byte> pixels)
    {
        var device = Device();

        // Binding another texture first makes the upload unit the active one, even when this one is bound there already.
        device.State.BindTexture(GlState.UploadUnit, 0);
        device.State.BindTexture(GlState.UploadUnit, _texture);
        // Needs four bytes a pixel, so 16 for a 2 x 2 target.
        device.Gl.TexSubImage2D(TextureTarget.Texture2D, 0, 0, 0, (uint)Width, (uint)Height, PixelFormat.Rgba, PixelType.UnsignedByte, pixels);
    }

    /// <summary>Makes this the current framebuffer.</summary>
    internal void Bind(GraphicsDevice device)
    {
        Create(device);
        device.State.BindFramebuffer(BoundFramebuffer);
        device.State.Viewport(0, 0, Width, Height);
        // Set at each bind, whether or not something is drawn afterwards.
        _unresolved = Samples > 0;
    }

    /// <summary>
    /// Where drawing goes; reading uses _framebuffer, which differs when there are several samples.
    /// </summary>
    internal uint BoundFramebuffer => Samples > 0 ? _sampledFramebuffer : _framebuffer;

    /// <summary>Resolves the samples, so that canvases can show the picture at any time.</summary>
    internal void Finish() => Resolve(Device());

    /// <summary>A framebuffer with one sample a pixel that holds the finished picture.</summary>
    internal uint ReadableFramebuffer()
    {
        Resolve(Device());
        return _framebuffer;
    }

    public override void Dispose()
    {
        // Before the base class marks this as disposed; after that, Create throws instead of
        // building new objects.
        Drop();
        base.Dispose();
    }

    /// <summary>
    /// Gives the device with this target's GL objects made, so callers can use their names at once.
    /// Throws when there is no window yet.
    /// </summary>
    private GraphicsDevice Device()
    {
        var device = _device ?? GraphicsDevice.Current ?? throw new InvalidOperationException($"{Name} can only be drawn with a window");
        Create(device);
        return device;
    }

    private void Resolve(GraphicsDevice device)
    {
        if (!_unresolved)
        {
            return;
        }

        _unresolved = false;
        // The two binds below go past the state cache, which would otherwise skip a later bind
        // that it believes is still in place.
        device.State.ForgetFramebuffer();
        device.Gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, _sampledFramebuffer);
        device.Gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, _framebuffer);
        // Only colour is resolved; the depth of a multisampled target cannot be read as a texture.
        device.Gl.BlitFramebuffer(0, 0, Width, Height, 0, 0, Width, Height, ClearBufferMask.ColorBufferBit, BlitFramebufferFilter.Nearest);
    }

    private void Create(GraphicsDevice device)
    {
        // Nothing to do for the window, or when the objects exist on this device.
        if (_isScreen || (_device == device && _texture != 0))
        {
            return;
        }

        ObjectDisposedException.ThrowIf(IsDisposed, this);
        _device = device;
        var gl = device.Gl;
        var state = device.State;
        _texture = gl.GenTexture();
        state.BindTexture(GlState.UploadUnit, _texture);
        unsafe
        {
            // Null reserves the memory without filling it, so the content is undefined until
            // something is drawn or cleared.
            gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.Rgba8, (uint)Width, (uint)Height, 0, PixelFormat.Rgba, PixelType.UnsignedByte, null);
        }

        SetSampling(gl, mipmaps: false, repeat: false);
        // Shaders can read a depth texture, while the multisampled renderbuffer below only serves
        // the depth test.
        if (HasDepth && Samples == 0)
        {
            _depthTexture = gl.GenTexture();
            state.BindTexture(GlState.UploadUnit, _depthTexture);
            unsafe
            {
                gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.Depth24Stencil8, (uint)Width, (uint)Height, 0, PixelFormat.DepthStencil, PixelType.UnsignedInt248, null);
            }

            // Not smoothed, since a mix of two depths at an edge would be a depth where nothing
            // stands.
            SetSampling(gl, mipmaps: false, repeat: false, smooth: false);
        }
        else if (HasDepth)
        {
            _depth = gl.GenRenderbuffer();
            gl.BindRenderbuffer(RenderbufferTarget.Renderbuffer, _depth);
            gl.RenderbufferStorageMultisample(RenderbufferTarget.Renderbuffer, (uint)Samples, InternalFormat.Depth24Stencil8, (uint)Width, (uint)Height);
        }

        _framebuffer = gl.GenFramebuffer();
        state.BindFramebuffer(_framebuffer);
        gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, TextureTarget.Texture2D, _texture, 0);
        if (Samples > 0)
        {
            _sampledColor = gl.GenRenderbuffer();
            gl.BindRenderbuffer(RenderbufferTarget.Renderbuffer, _sampledColor);
            gl.RenderbufferStorageMultisample(RenderbufferTarget.Renderbuffer, (uint)Samples, InternalFormat.Rgba8, (uint)Width, (uint)Height);
            _sampledFramebuffer = gl.GenFramebuffer();
            state.BindFramebuffer(_sampledFramebuffer);
            gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, RenderbufferTarget.Renderbuffer, _sampledColor);
        }

        // Depth goes to the framebuffer bound last: the sampled one if there is one, otherwise the
        // only one. Binding another before this point would attach it to the wrong one.
        if (_depthTexture != 0)
        {
            gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.DepthStencilAttachment, TextureTarget.Texture2D, _depthTexture, 0);
        }
        else if (HasDepth)
        {
            gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, FramebufferAttachment.DepthStencilAttachment, RenderbufferTarget.Renderbuffer, _depth);
        }

        // A failure is logged, not thrown, so the game goes on.
        if (gl.CheckFramebufferStatus(FramebufferTarget.Framebuffer) != GLEnum.FramebufferComplete)
        {
            Log.Error($"The render target {Name} ({Width} x {Height}, {Samples} samples) is not supported by the graphics driver");
        }
    }

    private void Drop()
    {
        // The image and the surface wrap the GL objects, so they go before them.
        _image?.Dispose();
        _image = null;
        _surface?.Dispose();
        _surface = null;
        _unresolved = false;
        // The window's buffers are not ours to delete, and without a device nothing has been made.
        if (_isScreen || _device == null)
        {
            return;
        }

        _device.Discard(GlTrash.Kind.Texture, _texture);
        _device.Discard(GlTrash.Kind.Framebuffer, _framebuffer);
        _device.Discard(GlTrash.Kind.Renderbuffer, _depth);
        _device.Discard(GlTrash.Kind.Framebuffer, _sampledFramebuffer);
        _device.Discard(GlTrash.Kind.Renderbuffer, _sampledColor);
        _device.Discard(GlTrash.Kind.Texture, _depthTexture);
        // Zeros tell Create to build everything again, and a null device lets the next use choose
        // the current one.
        _texture = _framebuffer = _depth = _depthTexture = _sampledFramebuffer = _sampledColor = 0;
        _device = null;
    }

    private sealed class DepthView(RenderTarget owner) : Texture($"Depth of {owner.Name}", owner.Width, owner.Height)
    {
        /// <summary>
        /// Asks the owner each time, because its texture gets a new name when it is built again.
        /// </summary>
        internal override uint Handle(GraphicsDevice device) => owner._depthTexture;
    }
}
