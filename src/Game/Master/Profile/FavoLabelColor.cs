namespace ExcelAsset;

/// <summary>The colours of the labels for well-liked players.</summary>
public enum FavoLabelColor
{
    white = 1,
    sliver,
    gold,
}
