namespace Vay;

public enum AvatarEditCellType
{
    Invalid,
    Padding,
    InBrandSeparator,
    NoItem,
    Brand,
    Parts,
}

/// <summary>One cell of the parts list. The id is that of a brand or of a part.</summary>
public sealed record ZRNAvatarEditPartsScrollData(AvatarEditCellType cellType, int id = 0)
{
    public static ZRNAvatarEditPartsScrollData Padding { get; } = new(AvatarEditCellType.Padding);

    public static ZRNAvatarEditPartsScrollData InBrandSeparator { get; } = new(AvatarEditCellType.InBrandSeparator);

    public static ZRNAvatarEditPartsScrollData NonDisplay { get; } = new(AvatarEditCellType.NoItem);
}
