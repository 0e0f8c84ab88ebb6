using System.Numerics;

namespace Tempolane.Engine;

public enum CanvasKind
{
    /// <summary>Over the whole window, above all cameras.</summary>
    Screen,

    /// <summary>Drawn with a camera, over its picture and into its render target.</summary>
    Camera,

    /// <summary>A surface in space that cameras see.</summary>
    World,
}

/// <summary>
/// The root of a user interface. A nested canvas is a part of its parent that is drawn and
/// cached on its own; with <see cref="OverrideSorting"/> it also has its own sorting order.
/// </summary>
public sealed partial class Canvas : Component, ICanvasLayer, INeedsRect
{
    /// <summary>Used until the window reports its real size.</summary>
    internal static readonly Vector2 UsualScreen = new(1920, 1080);
    private static readonly List<Canvas> Running = [];
    private Camera? _camera;
    private static Vector2 _screenSize = UsualScreen;
    private bool _overrideSorting;
    private Vector2 _appliedSize;
    private Vector2 _reference = new(1920, 1080);
    private ScaleRule _scaleRule = ScaleRule.Expand;
    private float _match;
    private float _plainScale = 1;

    /// <summary>Size of the window in pixels. Whoever owns the window keeps it up to date.</summary>
    public static Vector2 ScreenSize
    {
        get => _screenSize;
        set
        {
            if (_screenSize != value && value.X > 0 && value.Y > 0)
            {
                _screenSize = value;
                FitAll();
            }
        }
    }

    [FromScene(Optional = true)]
    public CanvasKind Kind { get; set; }

    /// <summary>The camera that the canvas is drawn with. One in the world falls back to the main camera.</summary>
    [FromScene(Optional = true)]
    public Camera? Camera
    {
        get
        {
            var root = Root;
            return root.Kind switch
            {
                CanvasKind.Screen => null,
                CanvasKind.World => root._camera.Alive() ?? Camera.Main,
                _ => root._camera.Alive(),
            };
        }

        set
        {
            _camera = value;
            _appliedSize = default;
        }
    }

    /// <summary>Higher numbers are drawn later, above the others.</summary>
    [FromScene(Optional = true)]
    public int Order { get; set; }

    /// <summary>A canvas below another one leaves the tree's order and takes its own.</summary>
    [FromScene(Optional = true)]
    public bool OverrideSorting
    {
        get => _overrideSorting;
        set
        {
            _overrideSorting = value;
            if (IsActiveAndEnabled)
            {
                Register();
                Above?.Redraw();
                Redraw();
            }
        }
    }

    [FromScene(Optional = true)]
    public ScaleRule ScaleRule { get => _scaleRule; set => SetRule(ref _scaleRule, value); }

    /// <summary>The reference resolution that the screen was designed for.</summary>
    [FromScene(Optional = true)]
    public Vector2 Reference { get => _reference; set => SetRule(ref _reference, value); }

    /// <summary>For <see cref="ScaleRule.Match"/>: 0 follows the width, 1 the height.</summary>
    [FromScene(Optional = true)]
    public float Match { get => _match; set => SetRule(ref _match, value); }

    /// <summary>Pixels per unit for <see cref="ScaleRule.Plain"/>.</summary>
    [FromScene(Optional = true)]
    public float PlainScale { get => _plainScale; set => SetRule(ref _plainScale, value); }

    /// <summary>Pixels per unit, now.</summary>
    public float Scale { get; private set; } = 1;

    /// <summary>Not below another canvas.</summary>
    public bool IsRoot => Above == null;

    /// <summary>The canvas at the top of this one's tree.</summary>
    public Canvas Root
    {
        get
        {
            var at = this;
            while (at.Above is { } above)
            {
                at = above;
            }

            return at;
        }
    }

    /// <summary>Drawn in an order of its own, not as a part of the canvas above.</summary>
    internal bool IsLayer => IsRoot || _overrideSorting;

    /// <summary>This canvas, or the one above that draws it as a part of itself.</summary>
    internal Canvas Layer => IsLayer ? this : Above!.Layer;

    /// <summary>Pixels that the canvas covers.</summary>
    internal Vector2 PixelSize => Camera is { Target: { } target } ? new Vector2(target.Width, target.Height) : _screenSize;

    internal Canvas? Above => (Rect.Parent as RectTransform)?.Canvas;

    protected override void OnWake()
    {
        UiChanges.Attach();
        Rect.OwnCanvas = this;
        UiChanges.TreeStamp++;
    }

    protected override void OnEnable()
    {
        UiChanges.Attach();
        Running.Add(this);
        Register();
        _appliedSize = default;
        Fit();
        Redraw();
        Above?.Redraw();
    }

    protected override void OnDisable()
    {
        Running.Remove(this);
        FrameDrawing.Layers.Remove(this);
        DropPicture();
        Above?.Redraw();
    }

    protected override void OnDestroy()
    {
        DropPicture();
        Rect.OwnCanvas = null;
        UiChanges.TreeStamp++;
        KeyboardFocus.OnCanvasDestroyed();
    }

    /// <summary>Gives a root canvas the size of what it is drawn on. World canvases keep the place that the scene gave them.</summary>
    public void Fit()
    {
        if (!IsRoot || Kind == CanvasKind.World)
        {
            return;
        }

        var pixels = PixelSize;
        if (_appliedSize == pixels)
        {
            return;
        }

        _appliedSize = pixels;
        Scale = CanvasScaler.Factor(_scaleRule, _reference, _match, _plainScale, pixels);
        Rect.AnchorMin = Rect.AnchorMax = Rect.Pivot = new Vector2(0.5f);
        Rect.SizeDelta = pixels / Scale;
        Rect.LocalScale = new Vector3(Scale, Scale, Scale);
        Rect.LocalPosition = new Vector3(pixels / 2, 0);
    }

    /// <summary>Runs before every layout too, since a camera's render target can be resized or replaced at any time.</summary>
    internal static void FitAll()
    {
        foreach (var canvas in Running)
        {
            canvas.Fit();
        }
    }

    private void Register()
    {
        FrameDrawing.Layers.Remove(this);
        if (IsLayer)
        {
            FrameDrawing.Layers.Add(this);
        }
    }

    private void SetRule<T>(ref T field, T value)
    {
        field = value;
        _appliedSize = default;
        if (IsActiveAndEnabled)
        {
            Fit();
        }
    }
}
