using System.Numerics;
using Tempolane.Engine;
using Vay.Ingame;

namespace Vay.Timeline;

/// <summary>Widens the stage camera's view on narrow screens, so that as much of the stage is seen from side to side as on wide ones.</summary>
public sealed partial class FieldOfViewController : Component
{
    [FromScene(Optional = true)] private Camera? _fovControlCamera;

    /// <summary>Cameras that look through the same window, such as those of the notes.</summary>
    [FromScene(Optional = true)] private Camera[] _sameView = [];

    /// <summary>The least widening: for a stage that needs as much height in a very wide window as in a usual one.</summary>
    [FromScene(Optional = true)] private float _leastScale = 1;
    private float _scaleForSafeArea;
    private float _scaleForProjectionRT;
    private bool _initialized;
    private float _fovFix;
    private float _fovBase;
    private float _fovMade;
    private Vector2 _screen;

    [FromScene(Optional = true)] public bool BaseMaintainable { get; set; } = true;

    /// <summary>The view that the stage was made for, in degrees.</summary>
    public float FovBase
    {
        get => _fovBase;
        set
        {
            if (!MathfUtils.Equal(value, _fovBase))
            {
                _fovBase = _fovMade = value;
                Fit();
            }
        }
    }

    public void Setup()
    {
        var safe = IngameControllerBase.SafeArea;
        _scaleForSafeArea = Math.Max(safe.Height / IngameControllerBase.BaseHeight / (safe.Width / IngameControllerBase.BaseWidth), _leastScale);
        _scaleForProjectionRT = Math.Max(IngameControllerBase.GetProjectionRTSize().Y / safe.Height, 1);
        _screen = Canvas.ScreenSize;
        _initialized = true;
    }

    protected override void OnFirstFrame()
    {
        if (BaseMaintainable)
        {
            Setup();
        }
    }

    protected override void OnLateUpdate()
    {
        if (!_fovControlCamera.IsAlive())
        {
            return;
        }

        FovBase = _fovControlCamera.FieldOfView;
        if (_initialized && _screen != Canvas.ScreenSize)
        {
            // The player has changed the window.
            Setup();
            Fit();
        }

        _fovControlCamera.FieldOfView = _fovFix;
        foreach (var camera in _sameView)
        {
            camera.FieldOfView = _fovFix;
        }
    }

    private void Fit()
    {
        if (!_fovControlCamera.IsAlive())
        {
            return;
        }

        if (BaseMaintainable)
        {
            if (!_initialized)
            {
                Setup();
            }

            var half = MathF.Atan(MathF.Tan(float.DegreesToRadians(_fovMade / 2)) * _scaleForSafeArea);

            // Read back from the camera, the result must count as unchanged.
            _fovBase = float.RadiansToDegrees(2 * MathF.Atan(MathF.Tan(half) * _scaleForProjectionRT));
        }

        // The camera has it at once: its old view would be taken for a newer wish at the end of the frame.
        _fovControlCamera.FieldOfView = _fovFix = _fovBase;
    }
}
