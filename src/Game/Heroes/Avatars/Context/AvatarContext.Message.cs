using System.Diagnostics.CodeAnalysis;
using ExcelAsset;
using PBCommonAvatar;

namespace Vay.ZRNAvatar;

// What a server is told about a look.
public sealed partial class AvatarContext
{
    /// <summary>The one outfit whose face also decides the colour of the skin.</summary>
    internal const int SkinColoringSetId = 10011;

    public AvatarInfo ToAvatarInfo()
    {
        AvatarInfo? info = null;
        ToAvatarInfo(ref info);
        return info;
    }

    public void ToAvatarInfo([NotNull] ref AvatarInfo? info)
    {
        info ??= new AvatarInfo();
        info.AvBirthday = "";
        info.FaceAvPartsInfoId = GetPartsId(AvPartsTypeIndex.AV_PARTS_FACE, InvalidPartsId);
        info.HairAvPartsInfoId = GetPartsId(AvPartsTypeIndex.AV_PARTS_HAIR, InvalidPartsId);
        info.TopsAvPartsInfoId = GetPartsId(AvPartsTypeIndex.AV_PARTS_TOPS, InvalidPartsId);
        info.BottomsAvPartsInfoId = GetPartsId(AvPartsTypeIndex.AV_PARTS_BOTTOMS, InvalidPartsId);
        info.HairAvPartsColor = ToAvatarInfoSetColor(AvPartsTypeIndex.AV_PARTS_HAIR, info.HairAvPartsInfoId);
        info.FaceAvPartsColor = ToAvatarInfoSetColor(AvPartsTypeIndex.AV_PARTS_FACE, info.FaceAvPartsInfoId);
        info.SkinColor = ToAvatarInfoSetColor(AvPartsTypeIndex.AV_PARTS_SKIN, info.FaceAvPartsInfoId);
        info.ItemAvPartsInfoIdList.Clear();
        for (var type = AvPartsTypeIndex.AV_PARTS_ITEM_HEAD; type <= AvPartsTypeIndex.AV_PARTS_ITEM_FLOOR; type++)
        {
            if (GetPartsId(type, InvalidPartsId) is var id and not InvalidPartsId)
            {
                info.ItemAvPartsInfoIdList.Add(id);
            }
        }
    }

    /// <summary>A part that comes in one colour only sends that one, whatever was chosen before it was put on.</summary>
    private int ToAvatarInfoSetColor(AvPartsTypeIndex type, int partsInfoId)
    {
        var isFixed = Find(partsInfoId) is { IsColorChangeEnable: false } part
            && (type != AvPartsTypeIndex.AV_PARTS_SKIN || part.AvSetInfoId == SkinColoringSetId);
        return isFixed ? Find(partsInfoId)!.DefaultAvPartsColor : GetColorId(type, (int)PartsColor.Invalid);
    }
}
