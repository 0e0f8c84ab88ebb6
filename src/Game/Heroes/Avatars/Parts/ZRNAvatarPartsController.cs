/*
 * Hands the direction, type and sorting offset of one worn part on to its elements, each of which
 * works out for itself whether it shows. Direction and type are stored here first, so that
 * Initialize can give the present values to all elements again.
 */
using ExcelAsset;
using Tempolane.Engine;

namespace Vay.ZRNAvatar;

/// <summary>One object of a part that an avatar wears.</summary>
public partial class ZRNAvatarPartsController : Component
{
    [FromScene(Optional = true)] private AvPartsTypeIndex _partsType;
    [FromScene(Optional = true)] private PartRoot _rootType;
    [FromScene(Optional = true)] private List<ZRNAvatarPartElement> _parts = [];
    [FromScene(Optional = true)] private Direction _direction;

    /// <summary>The expression of a face, the state of hair.</summary>
    private protected string _type = "";

    /// <summary>Its place on the avatar.</summary>
    public AvPartsTypeIndex PartsType { get => _partsType; set => _partsType = value; }

    public PartRoot PartRoot => _rootType;

    public int PartsInfoId { get; set; } = -1;

    internal Direction Direction => _direction;

    private protected bool HasElements => _parts.Count > 0;

    public virtual void Initialize()
    {
        ApplyDirection();
        ApplyAdditionalType();
    }

    public void SetDirection(Direction direction)
    {
        if (_direction != direction)
        {
            _direction = direction;
            ApplyDirection();
        }
    }

    public void ApplyDirection()
    {
        // A part without a side tells its elements nothing, so they keep the direction they had.
        if (_direction == Direction.None)
        {
            return;
        }

        foreach (var element in _parts)
        {
            element.Alive()?.SetDirection(_direction);
        }
    }

    public void SelectAdditionalType(string type)
    {
        _type = type;
        ApplyAdditionalType();
    }

    public void ApplyAdditionalType()
    {
        foreach (var element in _parts)
        {
            element.Alive()?.SelectAdditionalType(_type);
        }
    }

    /// <summary>Clothes alone lie over each other: at the same offset tops are worn over bottoms.</summary>
    public void SetSortOrderOffset(int offset)
    {
        if (_partsType is not (AvPartsTypeIndex.AV_PARTS_TOPS or AvPartsTypeIndex.AV_PARTS_BOTTOMS))
        {
            return;
        }

        // Doubling leaves two places for each offset: at offset 3 bottoms get 6 and tops 7, while
        // bottoms at offset 4 get 8 and lie over both. Each element then adds its own order type.
        var order = 2 * offset + (_partsType == AvPartsTypeIndex.AV_PARTS_TOPS ? 1 : 0);
        foreach (var element in _parts)
        {
            element.Alive()?.SetSortOrderOffset(order);
        }
    }

    /// <summary>
    /// The element learns the direction, type and offset only when they are next handed out, so add
    /// it before calling Initialize.
    /// </summary>
    public void AddPartElement(ZRNAvatarPartElement element) => _parts.Add(element);
}
