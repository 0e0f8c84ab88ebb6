/*
 * Sets the rectangle's own size from LayoutSizes.Wanted, which falls back to the present size,
 * raised to the minimum, when no component has a wish; LayoutPass calls it before the groups on
 * the same object place their children.
 */
namespace Tempolane.Engine;

/// <summary>Gives a rectangle the size that its content wants.</summary>
public sealed class SizeFitter : LayoutArranger
{
    private bool _width;
    private bool _height = true;

    [FromScene(Optional = true)]
    public bool Width { get => _width; set => Change(ref _width, value); }

    [FromScene(Optional = true)]
    public bool Height { get => _height; set => Change(ref _height, value); }

    protected override void ArrangeWidths()
    {
        if (_width)
        {
            Rect.Width = LayoutSizes.Wanted(Rect, width: true);
        }
    }

    protected override void ArrangeHeights()
    {
        if (_height)
        {
            Rect.Height = LayoutSizes.Wanted(Rect, width: false);
        }
    }
}
