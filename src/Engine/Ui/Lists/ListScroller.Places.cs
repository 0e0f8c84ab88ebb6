using System.Numerics;

namespace Tempolane.Engine;

/// <summary>Where each row lies, and where the list stands.</summary>
public sealed partial class ListScroller
{
    private const int LoopCopies = 3;
    private readonly List<float> _sizes = [];
    private readonly List<float> _starts = [];
    private RectTransform? _container;
    private RectTransform _firstPadder = null!;
    private RectTransform _lastPadder = null!;
    private float _contentSize;
    private int _copies = 1;

    public int NumberOfCells => _sizes.Count;

    /// <summary>Length of the viewport.</summary>
    public float ScrollRectSize => ScrollArea is { } view ? (IsHorizontal ? view.View.Width : view.View.Height) : 0;

    /// <summary>How far the list can be scrolled: the length of its content beyond the window.</summary>
    public float ScrollSize => MathF.Max(0, _contentSize - ScrollRectSize);

    /// <summary>Units from the start. Pulled past the ends it is below 0 or above <see cref="ScrollSize"/>; set by code it stays between.</summary>
    public float ScrollPosition
    {
        get => _container == null ? 0 : IsHorizontal ? -_container.AnchoredPosition.X : _container.AnchoredPosition.Y;
        set
        {
            SetUp();
            ScrollArea!.StopMovement();
            MoveTo(Math.Clamp(value, 0, ScrollSize));
        }
    }

    /// <summary>0 at the start, 1 at the end and beyond: the reverse of a scroll view's vertical position.</summary>
    public float NormalizedScrollPosition
    {
        get
        {
            var position = ScrollPosition;
            return position <= 0 ? 0 : ScrollSize > 0 ? position / ScrollSize : 1;
        }
    }

    /// <summary>Units per second.</summary>
    public float LinearVelocity
    {
        get => ScrollArea is not { } view ? 0 : IsHorizontal ? -view.Speed.X : view.Speed.Y;
        set
        {
            if (ScrollArea is { } view)
            {
                view.Speed = IsHorizontal ? new Vector2(-value, 0) : new Vector2(0, value);
            }
        }
    }

    private float PaddingBefore => IsHorizontal ? _padding.X : _padding.W;

    private float PaddingAfter => IsHorizontal ? _padding.Z : _padding.Y;

    /// <summary>Length of all rows once, with the gap that leads to the next round.</summary>
    private float RoundSize => _sizes.Count == 0 ? 0 : _starts[^1] + _sizes[^1] + _spacing;

    private float LoopStart => _copies > 1 ? RoundSize : 0;

    private int SlotCount => _sizes.Count * _copies;

    /// <summary>The scroll position at which a row starts. That of the first row is 0, so that the padding before it shows.</summary>
    public float GetStartPosition(int dataIndex) => SlotStart(SlotOf(dataIndex));

    /// <summary>The scroll position at which a row ends.</summary>
    public float GetEndPosition(int dataIndex) => SlotEnd(SlotOf(dataIndex));

    /// <summary>As <see cref="GetStartPosition"/>, by display slot.</summary>
    public float GetCellStartPosition(int cellIndex) => SlotStart(cellIndex);

    public float GetCellEndPosition(int cellIndex) => SlotEnd(cellIndex);

    private int SlotOf(int dataIndex) => _copies > 1 ? dataIndex + _sizes.Count : dataIndex;

    private float SlotStart(int slot) => slot <= 0 || _sizes.Count == 0 ? 0 : Offset(slot);

    private float SlotEnd(int slot) => _sizes.Count == 0 ? 0 : Offset(slot) + _sizes[slot % _sizes.Count];

    // Distance of a row from the content's start.
    private float Offset(int slot) => PaddingBefore + _starts[slot % _sizes.Count] + slot / _sizes.Count * RoundSize;

    private void MoveTo(float position)
    {
        var place = _container!.AnchoredPosition;
        _container.AnchoredPosition = IsHorizontal ? place with { X = -position } : place with { Y = position };
    }

    private void ReadSizes()
    {
        _sizes.Clear();
        var count = _delegate?.GetNumberOfCells(this) ?? 0;
        for (var i = 0; i < count; i++)
        {
            _sizes.Add(MathF.Max(0, _delegate!.GetCellViewSize(this, i)));
        }

        Measure();
    }

    private void Measure()
    {
        _starts.Clear();
        var at = 0f;
        foreach (var size in _sizes)
        {
            _starts.Add(at);
            at += size + _spacing;
        }

        var length = MathF.Max(0, at - _spacing);
        _copies = _loop && _sizes.Count > 0 && length > ScrollRectSize ? LoopCopies : 1;
        _contentSize = PaddingBefore + PaddingAfter + length + (_copies - 1) * RoundSize;
        _container!.SizeDelta = IsHorizontal ? _container.SizeDelta with { X = _contentSize } : _container.SizeDelta with { Y = _contentSize };
    }

    /// <summary>Spacing, padding or the window changed: the same rows in other places.</summary>
    private void Relay()
    {
        if (_container == null || _sizes.Count == 0)
        {
            return;
        }

        var copies = _copies;
        Measure();
        if (copies != _copies)
        {
            RecycleAll();
            MoveTo(LoopStart);
        }

        ShowRows(placeAll: true);
    }

    private void SetUp()
    {
        if (_container != null)
        {
            return;
        }

        ScrollArea ??= Object.Get<ScrollArea>() ?? Object.GetInParents<ScrollArea>() ?? Object.Add<ScrollArea>();
        var view = ScrollArea;
        _container = view.Content ?? new SceneObject("Container", view.View, rect: true).Rect;
        view.Content = _container;
        view.ViewResized += ViewResized;
        view.KeyScrolled += ShowRowsNow;
        HangContainer();
        _firstPadder = MakePadder("First Padder");
        _lastPadder = MakePadder("Last Padder");
        _firstPadder.SetAsFirstSibling();
    }

    // At the start of the window, as wide (or high) as it.
    private void HangContainer()
    {
        ScrollArea!.Horizontal = IsHorizontal;
        ScrollArea.Vertical = !IsHorizontal;
        _container!.AnchorMin = IsHorizontal ? Vector2.Zero : new Vector2(0, 1);
        _container.AnchorMax = IsHorizontal ? new Vector2(0, 1) : Vector2.One;
        _container.Pivot = IsHorizontal ? new Vector2(0, 0.5f) : new Vector2(0.5f, 1);
        _container.SizeDelta = Vector2.Zero;
        _container.AnchoredPosition = Vector2.Zero;
    }

    private RectTransform MakePadder(string name)
    {
        var padder = new SceneObject(name, _container, rect: true).Rect;
        padder.AnchorMin = padder.AnchorMax = padder.Pivot = new Vector2(0, 1);
        return padder;
    }
}
