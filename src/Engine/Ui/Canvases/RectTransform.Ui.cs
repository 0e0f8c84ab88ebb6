namespace Tempolane.Engine;

/// <summary>What drawing, touches and layout need to know about a rectangle, kept here so that no walk has to search components.</summary>
public sealed partial class RectTransform
{
    private Canvas? _canvas;
    private int _canvasStamp = -1;

    /// <summary>What is drawn here, while it is switched on.</summary>
    internal Graphic? Graphic { get; set; }

    internal AlphaGroup? AlphaGroup { get; set; }

    /// <summary>Opacity that a control takes from itself and everything below it.</summary>
    internal float Fade { get; set; } = 1;

    internal IMask? Mask { get; set; }

    /// <summary>The canvas component on this very object, switched on or off.</summary>
    internal Canvas? OwnCanvas { get; set; }

    /// <summary>Its size is to be reported in the next layout step.</summary>
    internal bool IsQueued { get; set; }

    internal bool AwaitsLayout { get; set; }

    /// <summary>Its length in a line that it helps to fill: without the line, and as the line last stretched it.</summary>
    internal (float Own, float Stretched) LengthInLine { get; set; }

    /// <summary>Number of components here that set sizes or place children.</summary>
    internal int Arrangers { get; set; }

    internal bool HasArranger => Arrangers > 0;

    /// <summary>The nearest canvas that this rectangle is drawn on.</summary>
    public Canvas? Canvas
    {
        get
        {
            if (_canvasStamp != UiChanges.TreeStamp)
            {
                _canvasStamp = UiChanges.TreeStamp;
                _canvas = OwnCanvas ?? NearestAbove();
            }

            return _canvas;
        }
    }

    private Canvas? NearestAbove()
    {
        for (var at = Parent; at != null; at = at.Parent)
        {
            if (at is RectTransform rect)
            {
                return rect.Canvas;
            }
        }

        return null;
    }

    protected override void Moved()
    {
        _sizeIsStale = true;
        if (Object.IsActive)
        {
            UiChanges.Moved(this);
        }
    }

    protected override void ParentChanged()
    {
        UiChanges.TreeStamp++;
        base.ParentChanged();
    }

    protected internal override void ChildrenChanged()
    {
        if (Object.IsActive)
        {
            Canvas?.Redraw();
            LayoutPass.ChildrenChanged(this);
        }
    }
}
