/*
 * Controls the model viewer's cameras: it moves the first one between fixed places, gives all of
 * them one field of view and passes on requests for screenshots. OnFirstFrame connects the slider
 * and prepares the screenshot helper, which shares the camera list and the path and size fields.
 */
using System.Globalization;
using System.Numerics;
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>The cameras of the model viewer: seven fixed places and a field of view.</summary>
public sealed class CameraController : Component
{
    /// <summary>
    /// Local positions and angles in degrees. The first four stand 3.5 units from the middle, a
    /// quarter turn apart; the other three are closer.
    /// </summary>
    private static readonly (Vector3 Position, Vector3 Angles)[] Presets =
    [
        (new(0, 2.5f, -3.5f), new(0, 0, 0)),
        (new(-3.5f, 2.5f, 0), new(0, 90, 0)),
        (new(3.5f, 2.5f, 0), new(0, -90, 0)),
        (new(0, 2.5f, 3.5f), new(0, 180, 0)),
        (new(0, 2.84f, -1.47f), new(4, 0, 0)),
        (new(0, 3.4f, -1), new(25.3f, 0, 0)),
        (new(1.6f, 2.36f, -2.04f), new(3, -38.5f, -2.5f)),
    ];

    [FromScene] private List<Camera> _cameraList = [];
    [FromScene] private ExtendSlider _fovSlider;
    [FromScene] private TextField _fovText;
    [FromScene] private TextField _pathText;
    [FromScene] private TextField _widthInput;
    [FromScene] private TextField _heightInput;
    /// <summary>
    /// Stays null until the first frame, and for good when there are no cameras; ScreenShot then
    /// does nothing.
    /// </summary>
    private ScreenShot? _screenShot;
    private int _count;

    public enum CameraType { Main, Char, Note3D }

    /// <summary>
    /// The enum value is the index into the list, so the cameras must be listed in the order of
    /// CameraType.
    /// </summary>
    public void CameraActive(CameraType camera, bool isActive) => _cameraList[(int)camera].Enabled = isActive;

    /// <param name="count">A preset, or -1 for the next one.</param>
    public void ChangeCamera(int count)
    {
        // From the last preset, index 6, -1 leads back to 0. Any other number is stored as it is,
        // but one outside the table leaves the camera in place.
        _count = count != -1 ? count : _count == Presets.Length - 1 ? 0 : _count + 1;
        if (_count >= 0 && _count < Presets.Length)
        {
            (_cameraList[0].Transform.LocalPosition, _cameraList[0].Transform.LocalAngles) = Presets[_count];
        }
    }

    public int GetCount() => _count;

    public bool IsFocusedPathInputField() => _pathText.IsAlive() && _pathText.IsEditing;

    public bool GetSliderIsClicking() => _fovSlider.IsClicking;

    public void FreeCameraUpdate() { }

    public void ScreenShot(bool isAlpha) => _screenShot?.CaptureScreen(isAlpha);

    protected override void OnFirstFrame()
    {
        if (_cameraList.Count == 0)
        {
            return;
        }

        // Read from the first camera before subscribing, so the slider starts from the scene's own
        // field of view.
        _fovSlider.Value = _cameraList[0].FieldOfView;
        _fovSlider.Values().Subscribe(degrees =>
        {
            _cameraList.ForEach(camera => camera.FieldOfView = degrees);
            _fovText.Text = degrees.ToString(CultureInfo.InvariantCulture);
        }).AddTo(this);
        _screenShot = new ScreenShot();
        _screenShot.Initialize(_cameraList, _pathText, _widthInput, _heightInput);
    }
}
