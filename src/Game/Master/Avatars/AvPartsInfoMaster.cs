using ExcelAsset;
using PBCommonAvatar;

namespace Vay;

/// <summary>Everything that an avatar can wear.</summary>
[Table("AvPartsInfoTable")]
public sealed partial class AvPartsInfoMaster : Master_Dic<AvPartsInfoMasterRecord, AvPartsInfoTableEA, AvPartsInfoTableRecord, int>;

/// <summary>A piece of clothing, a face, a hairstyle or a thing to hold.</summary>
[TableRecord]
public sealed partial class AvPartsInfoMasterRecord
{
    [Key] public int AvPartsInfoId;
    public int SortOrder;
    public string AvPartsNameTextId = "";
    public AvPartsType AvPartsType;
    public AvPartsCategory AvPartsCategory;
    public int HeroInfoId;
    public int AvBrandInfoId;
    public int AvSetInfoId;
    public bool IsDefaultAvParts;
    public bool IsBuyEnable;

    /// <summary>Price.</summary>
    public int MoneyFree;

    /// <summary>0 for a part that has only one colour.</summary>
    public int DefaultAvPartsColor;

    public string IconImageAsset = "";

    /// <summary>Up to four pictures, each with its own place in the drawing order.</summary>
    [Column("imageAsset1")] public string PartDataAsset1 = "";

    public int ViewPriority1;
    [Column("imageAsset2")] public string PartDataAsset2 = "";
    public int ViewPriority2;
    [Column("imageAsset3")] public string PartDataAsset3 = "";
    public int ViewPriority3;
    [Column("imageAsset4")] public string PartDataAsset4 = "";
    public int ViewPriority4;

    /// <summary>Only parts that the game itself designed, and that are sold on their own, come in other colours.</summary>
    public bool IsColorChangeEnable => DefaultAvPartsColor != 0
        && AvSetInfoId == 0
        && MasterManager.AvBrandInfoMaster.Records.TryGetValue(AvBrandInfoId, out var brand)
        && brand.AvBrandType == AvBrandType.Original;

    public static bool CanChangeColor(int partsId)
        => MasterManager.AvPartsInfoMaster.Records.TryGetValue(partsId, out var part) && part.IsColorChangeEnable;

    public static bool IsColorChangeableType(AvPartsTypeIndex index)
        => index is AvPartsTypeIndex.AV_PARTS_SKIN or AvPartsTypeIndex.AV_PARTS_FACE or AvPartsTypeIndex.AV_PARTS_HAIR;

    /// <summary>The place of the part on the avatar. Whatever hands hold shares one.</summary>
    public AvPartsTypeIndex GetAvPartsIndex() => AvPartsType switch
    {
        AvPartsType.Face => AvPartsTypeIndex.AV_PARTS_FACE,
        AvPartsType.Hair => AvPartsTypeIndex.AV_PARTS_HAIR,
        AvPartsType.Tops => AvPartsTypeIndex.AV_PARTS_TOPS,
        AvPartsType.Bottoms => AvPartsTypeIndex.AV_PARTS_BOTTOMS,
        AvPartsType.ItemHead => AvPartsTypeIndex.AV_PARTS_ITEM_HEAD,
        AvPartsType.ItemHandLeft or AvPartsType.ItemHandRight or AvPartsType.ItemHandBoth => AvPartsTypeIndex.AV_PARTS_ITEM_HAND,
        AvPartsType.ItemBack => AvPartsTypeIndex.AV_PARTS_ITEM_BACK,
        AvPartsType.ItemFloor => AvPartsTypeIndex.AV_PARTS_ITEM_FLOOR,
        _ => AvPartsTypeIndex.AV_PARTS_NONE,
    };
}
