using System.Numerics;

namespace Tempolane.Engine;

/// <summary>A rectangle by its lower left corner and size, +Y up.</summary>
public readonly record struct Area(float X, float Y, float Width, float Height)
{
    public float Right => X + Width;

    public float Top => Y + Height;

    public Vector2 Center => new(X + Width / 2, Y + Height / 2);

    public Vector2 Size => new(Width, Height);

    public bool Contains(Vector2 point) => point.X >= X && point.Y >= Y && point.X < Right && point.Y < Top;
}

/// <summary>
/// The transform of a UI object: a rectangle positioned by two anchors in its parent's rectangle.
/// +Y is up; a pivot or anchor of (0, 0) is the lower left corner, (1, 1) the upper right.
/// </summary>
public sealed partial class RectTransform : Transform
{
    private Vector2 _anchorMin = new(0.5f);
    private Vector2 _anchorMax = new(0.5f);
    private Vector2 _pivot = new(0.5f);
    private Vector2 _anchoredPosition;
    private Vector2 _sizeDelta = new(100);
    private Vector2 _lastSize = new(float.NaN);
    private Vector2 _size;
    private bool _sizeIsStale = true;
    private float _z;

    public Vector2 AnchorMin { get => _anchorMin; set => SetSize(ref _anchorMin, value); }

    public Vector2 AnchorMax { get => _anchorMax; set => SetSize(ref _anchorMax, value); }

    public Vector2 Pivot { get => _pivot; set => Set(ref _pivot, value); }

    /// <summary>Where the pivot lies, seen from its place between the anchors.</summary>
    public Vector2 AnchoredPosition { get => _anchoredPosition; set => Set(ref _anchoredPosition, value); }

    /// <summary>How much larger the rectangle is than the space between the anchors; its size where they are one.</summary>
    public Vector2 SizeDelta { get => _sizeDelta; set => SetSize(ref _sizeDelta, value); }

    /// <summary>Distance of the lower left corner from the lower left anchor.</summary>
    public Vector2 OffsetMin
    {
        get => _anchoredPosition - _sizeDelta * _pivot;
        set
        {
            var max = OffsetMax;
            SizeDelta = max - value;
            AnchoredPosition = value + _sizeDelta * _pivot;
        }
    }

    /// <summary>Distance of the upper right corner from the upper right anchor.</summary>
    public Vector2 OffsetMax
    {
        get => _anchoredPosition + _sizeDelta * (Vector2.One - _pivot);
        set
        {
            var min = OffsetMin;
            SizeDelta = value - min;
            AnchoredPosition = min + _sizeDelta * _pivot;
        }
    }

    public Vector2 Size
    {
        get
        {
            if (_sizeIsStale)
            {
                _size = (Parent is RectTransform above ? above.Size * (_anchorMax - _anchorMin) : Vector2.Zero) + _sizeDelta;
                _sizeIsStale = false;
            }

            return _size;
        }

        set => SizeDelta = value - (Size - _sizeDelta);
    }

    public float Width { get => Size.X; set => Size = new Vector2(value, Size.Y); }

    public float Height { get => Size.Y; set => Size = new Vector2(Size.X, value); }

    /// <summary>The rectangle in the object's own space, where the pivot is the origin.</summary>
    public Area Area
    {
        get
        {
            var size = Size;
            return new Area(-size.X * _pivot.X, -size.Y * _pivot.Y, size.X, size.Y);
        }
    }

    public override Vector3 LocalPosition
    {
        get => new(_anchoredPosition + Reference, _z);
        set
        {
            if (_z != value.Z)
            {
                _z = value.Z;
                Touch();
            }

            AnchoredPosition = new Vector2(value.X, value.Y) - Reference;
        }
    }

    internal override void CopyPlace(Transform from)
    {
        var rect = (RectTransform)from;
        (_anchorMin, _anchorMax, _pivot) = (rect._anchorMin, rect._anchorMax, rect._pivot);
        (_anchoredPosition, _sizeDelta, _z) = (rect._anchoredPosition, rect._sizeDelta, rect._z);
        base.CopyPlace(from);
    }

    /// <summary>Fills the parent but for these margins.</summary>
    public void Stretch(float left = 0, float bottom = 0, float right = 0, float top = 0)
    {
        AnchorMin = Vector2.Zero;
        AnchorMax = Vector2.One;
        SizeDelta = new Vector2(-left - right, -bottom - top);
        AnchoredPosition = new Vector2(left, bottom) + SizeDelta * _pivot;
    }

    /// <summary>Lower left, upper left, upper right and lower right corner in the world.</summary>
    public void WorldCorners(Span<Vector3> corners)
    {
        var area = Area;
        corners[0] = ToWorldPoint(new Vector3(area.X, area.Y, 0));
        corners[1] = ToWorldPoint(new Vector3(area.X, area.Top, 0));
        corners[2] = ToWorldPoint(new Vector3(area.Right, area.Top, 0));
        corners[3] = ToWorldPoint(new Vector3(area.Right, area.Y, 0));
    }

    // Where the pivot lies in the parent's space when the anchored position is zero.
    private Vector2 Reference
    {
        get
        {
            if (Parent is not RectTransform above)
            {
                return Vector2.Zero;
            }

            var anchor = _anchorMin + (_anchorMax - _anchorMin) * _pivot;
            return (anchor - above._pivot) * above.Size;
        }
    }

    /// <summary>Reports a changed size to the components here and below; the layout step asks for it.</summary>
    internal void ReportSize()
    {
        var size = Size;
        if (size == _lastSize)
        {
            return;
        }

        _lastSize = size;
        // The hook may add a component.
        for (var i = 0; i < Object.Components.Count; i++)
        {
            var component = Object.Components[i];
            if (component != this && component.HasWoken)
            {
                component.Guarded(static one => one.OnRectChanged(), nameof(OnRectChanged));
            }
        }
    }

    private void SetSize(ref Vector2 field, Vector2 value)
    {
        if (field != value)
        {
            field = value;
            Touch();
            LayoutPass.SizeWasSet(this);
        }
    }

    private void Set(ref Vector2 field, Vector2 value)
    {
        if (field != value)
        {
            field = value;
            Touch();
        }
    }
}
