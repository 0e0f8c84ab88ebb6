using System.Numerics;

namespace Tempolane.Engine;

// Brings the frame of the present time to the textures.
public sealed partial class VideoPlayer
{
    private readonly FrameDecoder _decoder = new();
    private readonly Material _letterbox = new("Letterbox");
    private RenderTarget? _texture;
    private Material? _overridden;
    private int _shownFrame = -1;
    private int _requestedFor = -1;

    [FromScene(Optional = true)] public VideoRenderMode RenderMode { get; set; }

    /// <summary>The renderer on the same object when not set.</summary>
    [FromScene(Optional = true)] public Renderer? TargetRenderer { get; set; }

    [FromScene(Optional = true)] public string TargetMaterialProperty { get; set; } = "_MainTex";

    /// <summary>An image of a user interface that shows the video.</summary>
    [FromScene(Optional = true)] public RawImage? TargetImage { get; set; }

    /// <summary>Gets every frame, in its own proportions and as large as fits.</summary>
    public RenderTarget? TargetTexture { get; set; }

    /// <summary>The frame that is shown, in the video's own size; none before the first.</summary>
    public Texture? Texture => _texture;

    protected override void OnWake() => TargetRenderer ??= Get<Renderer>();

    protected internal override void OnLateUpdate()
    {
        if (_clip is { } clip && (IsPrepared || _isPreparing) && !_decoder.IsBusy)
        {
            Advance(clip);
        }

        // The renderer's material may be exchanged at any time.
        var material = RenderMode == VideoRenderMode.MaterialOverride && _texture != null ? TargetRenderer?.SharedMaterial : null;
        if (material != _overridden)
        {
            _overridden = material;
            material?.SetTexture(TargetMaterialProperty, _texture);
        }
    }

    private void Advance(VideoClip clip)
    {
        var wanted = Math.Min((int)(Wrap(_time) * clip.FrameRate + 1e-6), clip.FrameCount - 1);
        if (wanted != _shownFrame && _decoder.Clip == clip && _decoder.Frame != _shownFrame && (_decoder.Frame == wanted || _requestedFor == _decoder.Frame))
        {
            // A frame that came too late is still newer than the one that is shown.
            if (_decoder.IsDamaged && !IsPrepared)
            {
                Fail();
                return;
            }

            Show(clip);
        }

        var isCurrent = wanted == _shownFrame;
        var next = isCurrent ? (wanted + 1) % clip.FrameCount : wanted;
        _requestedFor = isCurrent ? -1 : wanted;
        if (_decoder.Clip != clip || _decoder.Frame != next)
        {
            _decoder.Start(clip, next);
        }

        if (_isPreparing && _shownFrame >= 0)
        {
            (_isPreparing, IsPrepared, _time) = (false, true, Wrap(_time));
            Prepared?.Invoke(this);
        }

        if (_isSeeking && _shownFrame >= 0 && Math.Abs(wanted - _shownFrame) <= (IsPlaying ? clip.FrameRate / 4 : 0))
        {
            _isSeeking = false;
            SeekCompleted?.Invoke(this);
        }
    }

    private void Show(VideoClip clip)
    {
        _shownFrame = _decoder.Frame;
        if (_decoder.IsDamaged || GraphicsDevice.Current is not { } device)
        {
            return;
        }

        if (_texture == null || _texture.Width != clip.Width || _texture.Height != clip.Height)
        {
            (_texture ??= new RenderTarget("Video", clip.Width, clip.Height, depth: false)).Resize(clip.Width, clip.Height);
            TargetImage?.Rect.Canvas?.Redraw();
        }

        _texture.Upload(_decoder.Pixels);
        TargetImage?.Texture = _texture;
        if (TargetTexture is { IsDisposed: false } target)
        {
            var wider = _texture.Aspect / target.Aspect;
            _letterbox.SetVector("_Scale", new Vector4(Math.Max(1, 1 / wider), Math.Max(1, wider), 0, 0));
            device.Copy(_texture, target, _letterbox);
        }
    }
}
