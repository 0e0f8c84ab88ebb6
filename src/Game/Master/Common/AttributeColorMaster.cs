using ExcelAsset;

namespace Vay;

/// <summary>The colours that songs and cards can share.</summary>
[Table("AttributeColorTable")]
public sealed partial class AttributeColorMaster : Master_Dic<AttributeColorMasterRecord, AttributeColorTableEA, AttributeColorTableRecord, int>
{
    /// <summary>A song of this colour fits every card.</summary>
    public const int EveryColor = 6;
}

/// <summary>A colour of songs and cards.</summary>
[TableRecord]
public sealed partial class AttributeColorMasterRecord
{
    [Key, Column("attributeColorId")] public int Id { get; private set; }
    public string IconImageAsset { get; private set; } = "";
    public string IconImageAsset2 { get; private set; } = "";
    public string FrameImageAsset { get; private set; } = "";
    public string FrameImageLargeAsset { get; private set; } = "";
    public string AttributeColorName { get; private set; } = "";
}
