namespace Tempolane.Engine;

/// <summary>Tells the layout above how large this object is to be, or to leave it alone.</summary>
public sealed class LayoutElement : Component, ILayoutSize
{
    private bool _ignore;
    private float _minWidth;
    private float _minHeight;
    private float _width = -1;
    private float _height = -1;
    private float _stretchWidth;
    private float _stretchHeight;

    /// <summary>The layout above takes no notice of the object.</summary>
    [FromScene(Optional = true)]
    public bool Ignore { get => _ignore; set => Change(ref _ignore, value); }

    [FromScene(Optional = true)]
    public float MinWidth { get => _minWidth; set => Change(ref _minWidth, value); }

    [FromScene(Optional = true)]
    public float MinHeight { get => _minHeight; set => Change(ref _minHeight, value); }

    /// <summary>The width to take; below 0 leaves it to the content.</summary>
    [FromScene(Optional = true)]
    public float Width { get => _width; set => Change(ref _width, value); }

    [FromScene(Optional = true)]
    public float Height { get => _height; set => Change(ref _height, value); }

    /// <summary>Share of the room that the layout has left.</summary>
    [FromScene(Optional = true)]
    public float StretchWidth { get => _stretchWidth; set => Change(ref _stretchWidth, value); }

    [FromScene(Optional = true)]
    public float StretchHeight { get => _stretchHeight; set => Change(ref _stretchHeight, value); }

    float ILayoutSize.WantedWidth => _width;

    float ILayoutSize.WantedHeight => _height;

    protected override void OnEnable() => LayoutPass.Mark(Rect);

    protected override void OnDisable() => LayoutPass.Mark(Rect);

    private void Change<T>(ref T field, T value)
    {
        if (!EqualityComparer<T>.Default.Equals(field, value))
        {
            field = value;
            LayoutPass.ContentChanged(this);
        }
    }
}
