namespace ExcelAsset;

/// <summary>The look of a label. An image needs no text.</summary>
public enum ProfileLabelColor
{
    Nomal,
    Copper,
    Silver,
    Gold,
    Rainbow,
    Image,
}
