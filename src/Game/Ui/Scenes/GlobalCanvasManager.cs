using Tempolane.Engine;

namespace Vay;

/// <summary>The app-wide canvases with the boot screen and the touch blocks; lives from the start to the end.</summary>
public sealed partial class GlobalCanvasManager : Component
{
    private const int NormalCommonDepth = 70;

    [FromScene] private Canvas _commonUICanvas;
    [FromScene] private Canvas _standardCanvas;
    [FromScene] private Canvas _transitionCanvas;
    [FromScene] private Canvas _topCanvas;
    [FromScene] private Canvas _debugCanvas;
    [FromScene] private SceneObject _bootUpScreen;
    [FromScene] private Transform _tutorialRoot;
    [FromScene(Optional = true)] private Camera? _commonCanvasCamera;
    [FromScene] private InputBlock _overallGuard;
    [FromScene] private InputGuard _inputGuard;
    [FromScene] private InputGuard _inputGuardBehindDialog;
    [FromScene] private SceneObject _closing;
    private int _commonOrder;

    public static GlobalCanvasManager? Instance { get; private set; }

    public Canvas StandardCanvas => _standardCanvas;

    public Canvas TransitionCanvas => _transitionCanvas;

    public Canvas TopCanvas => _topCanvas;

    public Canvas DebugCanvas => _debugCanvas;

    public Transform TutorialRoot => _tutorialRoot;

    public InputBlock OverallGuard => _overallGuard;

    public InputGuard InputGuard => _inputGuard;

    public InputGuard InputGuardBehindDialog => _inputGuardBehindDialog;

    /// <summary>Raises the overall input block until the answer is disposed; does nothing where there is none.</summary>
    public static InputBlock.AutoScope OverallGuardAutoScope() => InputBlock.Auto(InputBlock.Overall);

    public void SetBootUpScreenActive(bool value) => _bootUpScreen.SetActive(value);

    /// <summary>Covers everything for the rest of the run, and says why the window is still there.</summary>
    public void CoverToClose()
    {
        _closing.SetActive(true);
        _overallGuard.Activate();
    }

    /// <summary>Moves the common canvas forward from its usual depth of 70, or back there. Without a camera its order moves by as much.</summary>
    public void CommonCanvasDepthChange(int value)
    {
        if (_commonCanvasCamera.IsAlive())
        {
            _commonCanvasCamera.Depth = value;
        }
        else
        {
            _commonUICanvas.Order = _commonOrder + value - NormalCommonDepth;
        }
    }

    protected override void OnWake()
    {
        if (Instance.IsAlive())
        {
            Object.Destroy();
            return;
        }

        Object.Keep();
        Instance = this;
        SetBootUpScreenActive(false);
        _commonOrder = _commonUICanvas.Order;
        _overallGuard.Init();
        InputBlock.Overall = _overallGuard;
        _debugCanvas.Object.SetActive(false);
    }
}
