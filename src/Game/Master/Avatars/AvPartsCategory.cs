namespace ExcelAsset;

/// <summary>The tabs of the avatar editor.</summary>
public enum AvPartsCategory
{
    AV_CATEGORY_FACE = 1,
    AV_CATEGORY_HAIR,
    AV_CATEGORY_TOPS,
    AV_CATEGORY_BOTTOMS,
    AV_CATEGORY_HERO,
    AV_CATEGORY_OTHER,
    AV_CATEGORY_SET,
    AV_CATEGORY_ALL,
}
