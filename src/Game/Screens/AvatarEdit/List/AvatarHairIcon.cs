using ExcelAsset;
using Tempolane.Engine;
using Vay.ZRNAvatar;

namespace Vay;

/// <summary>A hairstyle on a head, in the avatar's own colours.</summary>
public sealed class AvatarHairIcon : Component
{
    /// <summary>The head is half as dark as the avatar's, so that brown hair stands out from brown skin.</summary>
    private static readonly Color Light = Color.Parse("#FFE3D0");

    [FromScene] private UIImage _back;
    [FromScene] private UIImage _head;
    [FromScene] private UIImage _front;
    private string _loadedBack = "";
    private string _loadedHead = "";
    private string _loadedFront = "";

    /// <summary>The pieces of a hairstyle lie beside its icon; other parts have none.</summary>
    public static bool Exists(AvatarPartsModel part) => part.TypeIndex == AvPartsTypeIndex.AV_PARTS_HAIR && Assets.Exists<Sprite>(part.IconImageAsset + "_Front");

    public void Show(AvatarPartsModel part)
    {
        _back.LoadIfChanged(ref _loadedBack, part.IconImageAsset + "_Back");
        _head.LoadIfChanged(ref _loadedHead, "AvHair_Icon_Head");
        _front.LoadIfChanged(ref _loadedFront, part.IconImageAsset + "_Front");
    }

    public void SetColors(Func<AvPartsTypeIndex, int> colorOf)
    {
        _head.Color = Color.Lerp(ZRNAvatarManager.GetSkinColor(colorOf(AvPartsTypeIndex.AV_PARTS_SKIN)), Light, 0.5f);
        _back.Color = _front.Color = ZRNAvatarManager.GetHairColor(colorOf(AvPartsTypeIndex.AV_PARTS_HAIR));
    }
}
