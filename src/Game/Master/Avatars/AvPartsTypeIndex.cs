namespace ExcelAsset;

/// <summary>The places of an avatar. Its skin stands where another list has nothing.</summary>
public enum AvPartsTypeIndex
{
    AV_PARTS_NONE,
    AV_PARTS_SKIN = 0,
    AV_PARTS_FACE,
    AV_PARTS_HAIR,
    AV_PARTS_TOPS,
    AV_PARTS_BOTTOMS,
    AV_PARTS_ITEM_HEAD,
    AV_PARTS_ITEM_HAND,
    AV_PARTS_ITEM_BACK,
    AV_PARTS_ITEM_FLOOR,
}
