using Tempolane.Engine;

namespace Vay;

/// <summary>Blurs what lies behind a camera's transparent parts, so that they stand sharp before it.</summary>
public sealed class ZRNUICamera : Component
{
    private readonly GaussianBlur _gaussianBlur = new();
    [FromScene(Optional = true)] private bool _gaussianBlurEnabled = true;
    [FromScene(Optional = true)] private float _offset = 1;
    [FromScene(Optional = true)] private float _blur = 256;

    protected override void OnEnable()
    {
        if (_gaussianBlurEnabled)
        {
            Get<Camera>()?.BeforeTransparent.Add(Blur);
        }
    }

    protected override void OnDisable() => Get<Camera>()?.BeforeTransparent.Remove(Blur);

    protected override void OnDestroy() => _gaussianBlur.Dispose();

    private void Blur(Camera camera)
    {
        if (GraphicsDevice.Current is { } device && camera.Drawn is { } target)
        {
            var scene = device.Rent(target.Width, target.Height, depth: false);
            device.Keep(scene, target);
            device.Copy(_gaussianBlur.Apply(device, scene, _offset, _blur), target);
            device.Return(scene);
        }
    }
}

/// <summary>Keeps what a camera's target, or the screen, holds at a moment: the background of a menu.</summary>
public sealed class ZRNUICameraCaptureBg : Component
{
    /// <summary>What is blurred anyway may be kept at a part of its size.</summary>
    [FromScene(Optional = true)] private float _scale = 1;

    public RenderTarget? BgRenderTexture { get; private set; }

    public void Setup() => BgRenderTexture ??= new RenderTarget("CaptureBG", (int)(Canvas.ScreenSize.X * _scale), (int)(Canvas.ScreenSize.Y * _scale), depth: false);

    /// <summary>Captures what the screen shows so far in this frame.</summary>
    public void Capture()
    {
        if (BgRenderTexture != null)
        {
            GraphicsDevice.Current?.Keep(BgRenderTexture, scale: _scale);
        }
    }

    public void AddCommandBuffer(Camera camera)
    {
        if (BgRenderTexture != null)
        {
            camera.BeforeOpaque.Add(Capture);
        }
    }

    public void RemoveCommandBuffer(Camera camera) => camera.BeforeOpaque.Remove(Capture);

    protected override void OnDestroy() => BgRenderTexture?.Dispose();

    private void Capture(Camera camera) => GraphicsDevice.Current?.Keep(BgRenderTexture!, camera.Drawn, _scale);
}

/// <summary>Shows a captured background blurred, anew in every frame. Switched off, it blurs only when asked to.</summary>
public sealed class ZRNUIBlurBg : Component
{
    private readonly GaussianBlur _gaussianBlur = new();
    private RawImage? _rawImage;
    [FromScene] private ZRNUICameraCaptureBg _uiCameraBgCapture;
    [FromScene(Optional = true)] private float _offset = 1;
    [FromScene(Optional = true)] private float _blur = 100;

    public void Blur()
    {
        // It may be asked to blur before it ever woke, while a menu is made ready.
        if ((_rawImage ?? Get<RawImage>()) is { } image && GraphicsDevice.Current is { } device && _uiCameraBgCapture.Alive()?.BgRenderTexture is { } background)
        {
            image.Texture = _gaussianBlur.Apply(device, background, _offset, _blur);
        }
    }

    protected override void OnWake()
    {
        _rawImage = Get<RawImage>();
        _rawImage?.Enabled = true;
    }

    protected override void OnLateUpdate() => Blur();

    protected override void OnDestroy() => _gaussianBlur.Dispose();
}

/// <summary>Blurs a picture on demand and puts it behind what a camera draws.</summary>
public sealed class ZRNUICameraGaussianBlur : Component
{
    private readonly GaussianBlur _gaussianBlur = new();
    private RenderTarget? _blurred;
    [FromScene(Optional = true)] private float _offset = 1;
    [FromScene(Optional = true)] private float _blur = 256;

    public Texture? SourceRenderTexture { get; private set; }

    /// <summary>Takes the picture in place of what the camera draws into.</summary>
    public RenderTarget? DestRenderTextrue { get; private set; }

    /// <summary>Only the first call counts.</summary>
    public void Setup(Texture source, RenderTarget? destination = null)
    {
        if (SourceRenderTexture == null)
        {
            SourceRenderTexture = source;
            DestRenderTextrue = destination;
        }
    }

    public void UpdateBlur()
    {
        if (SourceRenderTexture != null && GraphicsDevice.Current is { } device)
        {
            _blurred = _gaussianBlur.Apply(device, SourceRenderTexture, _offset, _blur);
        }
    }

    public void AddCommandBuffer(Camera camera)
    {
        if (SourceRenderTexture != null)
        {
            camera.BeforeOpaque.Add(Show);
        }
    }

    public void RemoveCommandBuffer(Camera camera) => camera.BeforeOpaque.Remove(Show);

    protected override void OnDestroy() => _gaussianBlur.Dispose();

    private void Show(Camera camera)
    {
        if (_blurred != null && (DestRenderTextrue ?? camera.Drawn) is { } target)
        {
            GraphicsDevice.Current?.Copy(_blurred, target);
        }
    }
}
