namespace ExcelAsset;

/// <summary>The tabs of the label list.</summary>
public enum ProfileLabelCategory
{
    Playstyle,
    Like,
    Oshi,
    SecretMission,
    Other,
}
