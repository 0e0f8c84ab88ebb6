using ExcelAsset;
using Tempolane.Engine;
using Vay.ZRNAvatar;

namespace Vay;

/// <summary>A face's eyes and mouth, as large as the cell allows and in the avatar's own colours: that is what tells faces apart.</summary>
public sealed class AvatarFaceIcon : Component
{
    private const string IconEnding = "_Icon";

    [FromScene] private Graphic _skin;
    [FromScene] private UIImage _whites;
    [FromScene] private UIImage _irises;
    [FromScene] private UIImage _lines;
    private string _loadedWhites = "";
    private string _loadedIrises = "";
    private string _loadedLines = "";

    /// <summary>The pieces of a face lie beside its icon; other parts have none.</summary>
    public static bool Exists(AvatarPartsModel part) => part.TypeIndex == AvPartsTypeIndex.AV_PARTS_FACE && Assets.Exists<Sprite>(Face(part) + "_Irises");

    public void Show(AvatarPartsModel part)
    {
        var face = Face(part);
        _whites.LoadIfChanged(ref _loadedWhites, face + "_Whites");
        _irises.LoadIfChanged(ref _loadedIrises, face + "_Irises");
        _lines.LoadIfChanged(ref _loadedLines, face + "_N");
    }

    public void SetColors(Func<AvPartsTypeIndex, int> colorOf)
    {
        _skin.Color = ZRNAvatarManager.GetSkinColor(colorOf(AvPartsTypeIndex.AV_PARTS_SKIN));
        _irises.Color = ZRNAvatarManager.GetEyeColor(colorOf(AvPartsTypeIndex.AV_PARTS_FACE));
    }

    private static string Face(AvatarPartsModel part) => part.IconImageAsset.EndsWith(IconEnding, StringComparison.Ordinal) ? part.IconImageAsset[..^IconEnding.Length] : "";
}
