using Tempolane.Engine;

namespace Vay;

/// <summary>The camera and what it draws into.</summary>
public sealed partial class Character3DModel
{
    private const int DefaultSize = 768;
    private const int Samples = 4;

    /// <summary>Pixels drawn for each one shown where the driver cannot smooth edges.</summary>
    private const float Oversampling = 1.5f;

    /// <summary>An added hero has none: it is seen by the main hero's.</summary>
    [FromScene(Optional = true)] private Camera? _camera;

    /// <summary>Shows the render texture, which takes its size. The camera rests while this is off.</summary>
    [FromScene(Optional = true)] private RawImage? _picture;
    [FromScene(Optional = true)] private CameraTransformType _cameraTransformType = CameraTransformType.HeroInformation;
    [FromScene(Optional = true)] private Transform[] _cameraTransforms = [];
    private RenderTarget? _renderTexture;

    public enum CameraTransformType { LoginBonus, HeroInformation, HeroCostume, HeroCostumeZoom, HeroCostumeOut }

    public Camera? Camera => _camera;

    public RenderTarget? RenderTexture => _renderTexture ??= _camera.IsAlive() ? MakeRenderTexture() : null;

    public CameraTransformType CameraTransform => _cameraTransformType;

    public IReadOnlyList<Transform> CameraTransforms => _cameraTransforms;

    /// <summary>For screens that make their picture after the view.</summary>
    public RawImage? Picture { get => _picture; set => _picture = value; }

    public void SetCameraTransform(CameraTransformType type)
    {
        _cameraTransformType = type;
        if (_camera?.Transform is { } eye && _cameraTransforms.ElementAtOrDefault((int)type) is { } preset)
        {
            (eye.Position, eye.Rotation, eye.LocalScale) = (preset.Position, preset.Rotation, preset.LocalScale);
        }
    }

    public void ClearRenderTexture()
    {
        if (GraphicsDevice.Current != null)
        {
            _renderTexture?.Clear(Color.Clear);
        }
    }

    protected override void OnLateUpdate()
    {
        if (_camera == null)
        {
            return;
        }

        // Also before a hero comes: a large render texture takes as long to make as a frame.
        var isShown = _picture == null || _picture.IsActiveAndEnabled;
        if (isShown)
        {
            FitPicture();
        }

        if (_camera.Enabled && !IsLoaded)
        {
            ClearRenderTexture();
        }

        _camera.Enabled = isShown && IsLoaded;
    }

    /// <summary>How many pixels the picture needs: a large render texture takes as long to make as a frame, so it is made once.</summary>
    private (int Width, int Height) FittingSize()
    {
        if (_picture == null)
        {
            return (DefaultSize, DefaultSize);
        }

        var scale = (_picture.Rect.Canvas?.Scale ?? 1) * (GraphicsDevice.Current?.MostSamples > 1 ? 1 : Oversampling);
        return (Math.Max(1, (int)(_picture.Rect.Width * scale)), Math.Max(1, (int)(_picture.Rect.Height * scale)));
    }

    private RenderTarget MakeRenderTexture()
    {
        var (width, height) = FittingSize();
        return new("Hero", width, height, depth: true, Math.Min(Samples, GraphicsDevice.Current?.MostSamples ?? 0));
    }

    private void SetShown(bool isShown)
    {
        if (_isSubModel)
        {
            _root.Object.SetActive(isShown);
        }
        else if (_camera != null)
        {
            ClearRenderTexture();
            _camera.Enabled = isShown;
        }
    }

    private void FitPicture()
    {
        if (_picture == null)
        {
            return;
        }

        var (width, height) = FittingSize();
        if (_renderTexture?.Width != width || _renderTexture.Height != height)
        {
            ReleaseRenderTexture();
            _renderTexture = MakeRenderTexture();
            ClearRenderTexture();
        }

        _picture.Texture = _camera!.Target = _renderTexture;
    }

    private void ReleaseRenderTexture()
    {
        _camera?.Target = null;
        _renderTexture?.Dispose();
        _renderTexture = null;
    }
}
