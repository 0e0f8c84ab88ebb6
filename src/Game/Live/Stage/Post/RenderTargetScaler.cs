using R3;
using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>
/// Draws the stage smaller than the screen and lays it over the whole of it: the main camera and its sub cameras share one
/// picture, and a camera that sees no objects copies it through a material. Without multisampling the copy smooths the edges.
/// </summary>
public sealed class RenderTargetScaler : Component
{
    private const float SmallestScale = 0.01f;

    private static readonly int ScreenWidth = ShaderProperty.Id("_ScreenWidth");
    private static readonly int ScreenHeight = ShaderProperty.Id("_ScreenHeight");
    private static readonly int RenderTextureWidth = ShaderProperty.Id("_RenderTextureWidth");
    private static readonly int RenderTextureHeight = ShaderProperty.Id("_RenderTextureHeight");
    private static readonly int SafeAreaBottom = ShaderProperty.Id("_SafeAreaBottom");
    private static readonly int SafeAreaTop = ShaderProperty.Id("_SafeAreaTop");
    private static readonly int SafeAreaLeft = ShaderProperty.Id("_SafeAreaLeft");
    private static readonly int SafeAreaRight = ShaderProperty.Id("_SafeAreaRight");
    private static readonly int Smooth = ShaderProperty.Id("_Smooth");

    [FromScene] private Camera _mainCamera;
    [FromScene(Optional = true)] private Camera[] _subCameras = [];
    [FromScene] private Material _backBufferMaterial;

    /// <summary>Depth of the camera that copies; 0 for right after the others.</summary>
    [FromScene(Optional = true)] private int _backBufferDepth;

    /// <summary>Off for stages whose surfaces fade out at their borders by themselves.</summary>
    [FromScene(Optional = true)] private bool _smoothsEdges = true;

    private readonly ReactiveProperty<float> _screenScale = new(1);
    private Camera? _backBufferCamera;
    private RenderTarget? _frameBuffer;
    private (int Width, int Height) _projectionSize;
    private float _scale = 1;

    /// <summary>Size of the stage's picture, measured by the screen. Values beyond 0.01 to 1 are brought back into it.</summary>
    public float ScreenScale
    {
        get => _screenScale.Value;
        set => _screenScale.Value = Math.Clamp(value, SmallestScale, 1);
    }

    /// <summary>The scale that <see cref="Setup"/> begins with.</summary>
    [FromScene(Optional = true)] public float FixedScale { get; set; } = 0.6f;

    /// <summary>Copies the finished picture; a <see cref="CameraImage"/> may show what it draws.</summary>
    public Camera? BackBufferCamera => _backBufferCamera;

    public void Setup()
    {
        Initialize();
        _screenScale.Subscribe(Apply).AddTo(this);
    }

    public void Initialize()
    {
        CreateBackBufferCamera();
        SetupCameraParams();
        _projectionSize = Size();
        ScreenScale = FixedScale;
    }

    protected override void OnUpdate()
    {
        if (_frameBuffer != null && (Size() != _projectionSize || QualityLevels.Samples != _frameBuffer.Samples))
        {
            // The player has changed the window, or a developer the quality level.
            _projectionSize = Size();
            SetupBuffer();
        }
    }

    protected override void OnDestroy()
    {
        foreach (var camera in (Camera[])[_mainCamera, .. _subCameras])
        {
            if (camera.IsAlive() && camera.Target == _frameBuffer)
            {
                camera.Target = null;
            }
        }

        _frameBuffer?.Dispose();
        _screenScale.Dispose();
    }

    /// <summary>Nothing is left to smooth.</summary>
    private bool IsSmooth => QualityLevels.Samples > 0 || !_smoothsEdges;

    private static (int Width, int Height) Size() =>
        GraphicsDevice.Current?.Screen is { } screen ? (screen.Width, screen.Height) : ((int)IngameControllerBase.BaseWidth, (int)IngameControllerBase.BaseHeight);

    private void Apply(float scale)
    {
        _scale = scale;
        SetupBuffer();
    }

    private void CreateBackBufferCamera()
    {
        var eye = new SceneObject("BackBufferCamera", _mainCamera.Transform);
        _backBufferCamera = new Camera { LayerMask = 0, Clear = CameraClear.Nothing };
        _backBufferCamera.AfterEverything.Add(Copy);
        eye.Add(_backBufferCamera);
        eye.Awaken();
    }

    private void SetupCameraParams()
    {
        for (var i = 0; i < _subCameras.Length; i++)
        {
            _subCameras[i].Depth = _mainCamera.Depth + i + 1;
        }

        _backBufferCamera!.Depth = _backBufferDepth != 0 ? _backBufferDepth : _mainCamera.Depth + _subCameras.Length + 1;
    }

    private void SetupBuffer()
    {
        var (width, height) = ((int)(_projectionSize.Width * _scale), (int)(_projectionSize.Height * _scale));
        if (_frameBuffer?.Samples != QualityLevels.Samples)
        {
            _frameBuffer?.Dispose();
            _frameBuffer = new RenderTarget("Stage", width, height, samples: QualityLevels.Samples);
        }
        else
        {
            _frameBuffer.Resize(width, height);
        }

        _mainCamera.Target = _frameBuffer;
        foreach (var camera in _subCameras)
        {
            camera.Target = _frameBuffer;
        }

        SetupMaterialParams();
    }

    /// <summary>A desktop's window is safe up to its edges.</summary>
    private void SetupMaterialParams()
    {
        _backBufferMaterial.SetFloat(ScreenWidth, _projectionSize.Width);
        _backBufferMaterial.SetFloat(ScreenHeight, _projectionSize.Height);
        _backBufferMaterial.SetFloat(RenderTextureWidth, _projectionSize.Width);
        _backBufferMaterial.SetFloat(RenderTextureHeight, _projectionSize.Height);
        _backBufferMaterial.SetFloat(SafeAreaBottom, 0);
        _backBufferMaterial.SetFloat(SafeAreaTop, 0);
        _backBufferMaterial.SetFloat(SafeAreaLeft, 0);
        _backBufferMaterial.SetFloat(SafeAreaRight, 0);
        _backBufferMaterial.SetInt(Smooth, IsSmooth ? 0 : _scale < 1 ? 2 : 1);
        FrameDrawing.Prepare(_backBufferMaterial);
    }

    private void Copy(Camera camera)
    {
        if (_frameBuffer is not { } picture || camera.Drawn is not { } screen)
        {
            return;
        }

        if (IsSmooth && picture.Width == screen.Width && picture.Height == screen.Height)
        {
            GraphicsDevice.Current!.Keep(screen, picture);
        }
        else
        {
            GraphicsDevice.Current!.Copy(picture, screen, _backBufferMaterial);
        }
    }
}
