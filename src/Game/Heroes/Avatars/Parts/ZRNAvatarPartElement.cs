/*
 * Shows or hides one sprite and places it in the sorting order. SetDirection and
 * SelectAdditionalType each store a value and then run the same test, in which both the side and
 * the type must match for the object to be active. The sorting order is the sum of an offset
 * handed in from outside and the element's own order type, written again when either changes.
 */
using Tempolane.Engine;

namespace Vay.ZRNAvatar;

/// <summary>One picture of a part. It knows when it is to be seen, and in front of what.</summary>
public sealed partial class ZRNAvatarPartElement : Component
{
    [FromScene(Optional = true)] private PartSortOrder _sortOrderType;
    [FromScene(Optional = true)] private Direction _directionType;

    /// <summary>The expression or hair state that it belongs to.</summary>
    [FromScene(Optional = true)] private string _additionalType = "";
    [FromScene(Optional = true)] private string[] _additionalTypes = [];

    private SpriteRenderer? _spriteRenderer;
    private int _sortOrderOffset;
    private Direction _currentDirection;
    private string _currentType = "";

    public PartSortOrder SortOrderType
    {
        get => _sortOrderType;
        set
        {
            _sortOrderType = value;
            UpdateSortOrder();
        }
    }

    public Direction Direction => _directionType;

    public SpriteRenderer? SpriteRenderer => _spriteRenderer ??= Get<SpriteRenderer>();

    public void UpdateSortOrder()
    {
        if (SpriteRenderer is { } renderer)
        {
            renderer.SortingOrder = _sortOrderOffset + (int)_sortOrderType;
        }
    }

    public void SetSortOrderOffset(int offset)
    {
        _sortOrderOffset = offset;
        UpdateSortOrder();
    }

    public void SetDirection(Direction direction)
    {
        if (direction != Direction.None)
        {
            _currentDirection = direction;
            ApplyPartActivation();
        }
    }

    public void SelectAdditionalType(string type)
    {
        _currentType = type;
        ApplyPartActivation();
    }

    /// <summary>
    /// The new types count from the next activation test on; this call does not run it.
    /// </summary>
    public void SetAdditionalType(string[] types) => _additionalTypes = types;

    public void SetSprite(Sprite? sprite)
    {
        if (SpriteRenderer is { } renderer)
        {
            renderer.Sprite = sprite;
        }
    }

    /// <summary>
    /// An element for Left with the type "S" shows when Left and "S" are current, or Left and no
    /// type at all, and hides for Right. Before any direction is given the current one is None, so
    /// an element with a side stays hidden.
    /// </summary>
    public void ApplyPartActivation() => Object.SetActive(
        (_directionType == Direction.None || _directionType == _currentDirection)
        && (_currentType.Length == 0 || _currentType == _additionalType || Array.IndexOf(_additionalTypes, _currentType) >= 0));

    protected override void OnFirstFrame()
    {
        UpdateSortOrder();
        ApplyPartActivation();
    }
}
