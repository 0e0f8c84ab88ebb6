/*
 * Paints skin, eyes and hair, and keeps the chosen ids in the worn context. The methods that take
 * an id write it there first, then look the colour up and paint it; without a context they do
 * nothing. The methods that take a colour paint without touching the context. SetCurrentColor runs
 * the other way, from the context to a part that has just been put on or shown.
 */
using ExcelAsset;
using Tempolane.Engine;

namespace Vay.ZRNAvatar;

// Skin, eyes and hair. Ids are remembered in the context that is worn, colours are only shown.
public sealed partial class ZRNAvatarController
{
    public void SetPartsColorId(AvPartsTypeIndex partsType, int colorId)
    {
        switch (partsType)
        {
            case AvPartsTypeIndex.AV_PARTS_SKIN:
                SetSkinColorId(colorId);
                break;
            case AvPartsTypeIndex.AV_PARTS_FACE:
                SetEyeColorId(colorId);
                break;
            case AvPartsTypeIndex.AV_PARTS_HAIR:
                SetHairColorId(colorId);
                break;
        }
    }

    public void SetSkinColorId(int colorId)
    {
        if (_context != null)
        {
            _context.SetColor(AvPartsTypeIndex.AV_PARTS_SKIN, colorId);
            SetSkinColor(ZRNAvatarManager.GetSkinColor(colorId));
        }
    }

    public void SetEyeColorId(int colorId)
    {
        if (_context != null)
        {
            _context.SetColor(AvPartsTypeIndex.AV_PARTS_FACE, colorId);
            SetEyeColor(ZRNAvatarManager.GetEyeColor(colorId));
        }
    }

    public void SetHairColorId(int colorId)
    {
        if (_context != null)
        {
            _context.SetColor(AvPartsTypeIndex.AV_PARTS_HAIR, colorId);
            SetHairColor(ZRNAvatarManager.GetHairColor(colorId));
        }
    }

    public void SetSkinColor(Color color) => Paint(_skin, color);

    public void SetEyeColor(Color color) => Paint(_face, color);

    public void SetHairColor(Color color) => Paint(_hair, color);

    /// <summary>
    /// Without a living part nothing is painted, but the id already stored reaches the next part
    /// through SetCurrentColor.
    /// </summary>
    private void Paint(ZRNAvatarColorPartsController? part, Color color)
    {
        part.Alive()?.SetColor(color);
        MarkChanged();
    }

    /// <summary>Gives a part the colour that is worn in its place; one that comes in a single colour shows that.</summary>
    private void SetCurrentColor(ZRNAvatarPartsController part)
    {
        if (_context == null || part is not ZRNAvatarColorPartsController { PartsType: var type } colored)
        {
            return;
        }

        // A missing entry and a stored 0 both become 1, while a chosen 7 stays 7. The result is
        // written back, so a part in a single colour replaces that 7 with 0, and a recolourable
        // part put on after it starts at 1.
        var chosen = _context.GetColorId(type, (int)PartsColor.Default);
        SetPartsColorId(type, !colored.IsColorChangeEnable ? (int)PartsColor.Invalid : chosen == 0 ? (int)PartsColor.Default : chosen);
        // A face of this set decides the skin as well, so the stored skin id gives way to 0.
        if (part is ZRNAvatarFace && AvatarContext.Find(part.PartsInfoId)?.AvSetInfoId == AvatarContext.SkinColoringSetId)
        {
            SetSkinColorId(AvatarContext.InvalidSkinColorId);
        }
    }
}
