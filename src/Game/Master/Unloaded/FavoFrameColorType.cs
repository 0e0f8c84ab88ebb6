namespace ExcelAsset;

/// <summary>The frames for well-liked players.</summary>
public enum FavoFrameColorType
{
    normal = 1,
    copper,
    silver,
    gold,
}
