using ExcelAsset;
using Tempolane.Engine;

namespace Vay;

// The colours that avatars come in. A colour's id is its place; the first one means that nobody chose.
public sealed partial class ZRNAvatarManager
{
    [FromScene] private Color[] _hairColorTable;
    [FromScene] private Color[] _eyeColorTable;
    [FromScene] private Color[] _skinColorTable;

    public static Color GetHairColor(int colorIndex) => Pick(Instance._hairColorTable, colorIndex);

    public static Color GetEyeColor(int colorIndex) => Pick(Instance._eyeColorTable, colorIndex);

    public static Color GetSkinColor(int colorIndex) => Pick(Instance._skinColorTable, colorIndex);

    public static int GetHairColorNum() => Instance._hairColorTable.Length;

    public static int GetEyeColorNum() => Instance._eyeColorTable.Length;

    public static int GetSkinColorNum() => Instance._skinColorTable.Length;

    /// <summary>Nobody goes without a face, hair or clothes.</summary>
    public static bool IsPartsRemovable(AvPartsTypeIndex type) => type > AvPartsTypeIndex.AV_PARTS_BOTTOMS;

    /// <summary>Ids come from other players too, so an unknown one is no fault.</summary>
    private static Color Pick(Color[] table, int index) => index >= 0 && index < table.Length ? table[index] : table[0];
}
