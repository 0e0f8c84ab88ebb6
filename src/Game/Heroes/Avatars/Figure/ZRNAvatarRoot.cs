using Tempolane.Engine;

namespace Vay.ZRNAvatar;

/// <summary>An avatar with a camera of its own, whose picture the screens show. One that stands still is drawn only when it looks different.</summary>
public sealed partial class ZRNAvatarRoot : Component
{
    private const int LargeWindowHeight = 1300;

    [FromScene] private Camera _avatarCamera;
    [FromScene] private ZRNAvatarController _avatar;

    private static int _count;
    private readonly int _turn = _count++;
    private bool _isRenderingEnable = true;
    private int _drawnLook = -1;

    /// <summary>Width and height of the picture in a window of up to 1920 x 1080. It doubles in a much larger one.</summary>
    internal int TextureSize { get; set; } = 512;

    public ZRNAvatarController Controller => _avatar;

    public bool IsInitializied { get; private set; }

    public RenderTarget? RenderTexture { get; private set; }

    public void Initialize()
    {
        RenderTexture ??= MakeTexture();
        _avatarCamera.Target = RenderTexture;
        _avatar.SetAvatarCamera(_avatarCamera);
        IsInitializied = true;
    }

    public void SetRenderingEnable(bool isEnable)
    {
        _isRenderingEnable = isEnable;
        _avatarCamera.Enabled = isEnable;
        _drawnLook = -1;
    }

    /// <summary>What changes the finished picture; say <see cref="DrawAnew"/> after touching them.</summary>
    internal List<ScreenEffect> Effects => _avatarCamera.Effects;

    /// <summary>The picture is to change although the avatar does not.</summary>
    internal void DrawAnew() => _drawnLook = -1;

    /// <summary>Where the processor draws, half of the avatars that move take turns with the other half.</summary>
    private bool IsItsTurn => GraphicsDevice.Current is not { IsSoftware: true } || (GameTime.Frame + _turn) % 2 == 0;

    protected override void OnFirstFrame()
    {
        if (!IsInitializied)
        {
            Initialize();
        }
    }

    protected override void OnLateUpdate()
    {
        // A camera whose object is off draws nothing, so what changes meanwhile is still to be drawn.
        if (!_isRenderingEnable || !_avatarCamera.Object.IsActive || FrameDrawing.IsSuspended)
        {
            return;
        }

        FitTexture();
        _avatarCamera.Enabled = (_avatar.IsMoving && IsItsTurn) || _avatar.LookVersion != _drawnLook;
        _drawnLook = _avatar.LookVersion;
    }

    private void FitTexture()
    {
        var side = Canvas.ScreenSize.Y > LargeWindowHeight ? TextureSize * 2 : TextureSize;
        if (RenderTexture is { } texture && texture.Width != side)
        {
            texture.Resize(side, side);
            DrawAnew();
        }
    }

    protected override void OnDestroy()
    {
        if (RenderTexture is not { } texture)
        {
            return;
        }

        RenderTexture = null;
        if (GraphicsDevice.Current is { } device)
        {
            device.Return(texture);
        }
        else
        {
            texture.Dispose();
        }
    }

    /// <summary>An avatar is made of sorted sprites, so it needs no depth buffer.</summary>
    private RenderTarget MakeTexture()
    {
        if (GraphicsDevice.Current is not { } device)
        {
            return new RenderTarget("Avatar", TextureSize, TextureSize, depth: false);
        }

        // What was drawn there before may be somebody else.
        var texture = device.Rent(TextureSize, TextureSize, depth: false);
        texture.Clear(Color.Clear);
        return texture;
    }
}
