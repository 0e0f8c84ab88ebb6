using ExcelAsset;

namespace Vay.ZRNAvatar;

/// <summary>How an avatar looks: the part that it wears in each place, and the colours of skin, eyes and hair.</summary>
public sealed partial class AvatarContext
{
    public const int MinPartsNum = 4;
    public const int MinColorsNum = 3;
    public const int InvalidSkinColorId = (int)PartsColor.Invalid;
    public const int InvalidPartsId = 0;
    public const int DefaultSkinColorId = (int)PartsColor.Default;
    public const int DefaultHairColorId = (int)PartsColor.Default;
    public const int DefaultFaceColorId = (int)PartsColor.Default;
    public const int DefaultFaceId = 100010;
    public const int DefaultHairId = 200003;
    public const int DefaultTopsId = 300012;
    public const int DefaultBottomsId = 400010;

    /// <summary>At most one part a place.</summary>
    public readonly Dictionary<AvPartsTypeIndex, int> avPartsInfoIds = new(MinPartsNum);

    /// <summary>Places in the colour tables: the skin's under its own type, the eyes' under the face, the hair's under the hair.</summary>
    public readonly Dictionary<AvPartsTypeIndex, int> avPartsColorIds = new(MinColorsNum);

    /// <summary>Made and never filled.</summary>
    public bool IsEmpty => avPartsInfoIds.Count == 0 && avPartsColorIds.Count == 0;

    public int SkinColor => avPartsColorIds[AvPartsTypeIndex.AV_PARTS_SKIN];

    public int HairColor => avPartsColorIds[AvPartsTypeIndex.AV_PARTS_HAIR];

    /// <summary>Takes everything off and goes back to the first colours.</summary>
    public void Reset()
    {
        avPartsInfoIds.Clear();
        avPartsColorIds.Clear();
        SetColors(DefaultSkinColorId, DefaultHairColorId, DefaultFaceColorId);
    }

    /// <summary>Puts a part where it belongs, in place of what was there. Unknown ones change nothing.</summary>
    public void AddPartsId(int partsInfoId)
    {
        if (Find(partsInfoId) is { } part)
        {
            avPartsInfoIds[part.GetAvPartsIndex()] = partsInfoId;
        }
    }

    public void SetColor(AvPartsTypeIndex type, int colorId) => avPartsColorIds[type] = colorId;

    public int GetColorId(AvPartsTypeIndex type, int defaultValue) => avPartsColorIds.GetValueOrDefault(type, defaultValue);

    public int GetPartsId(AvPartsTypeIndex type, int defaultValue) => avPartsInfoIds.GetValueOrDefault(type, defaultValue);

    public void CopyTo(ref AvatarContext? target)
    {
        // Its own copy would be emptied before it is read.
        if (target == this)
        {
            return;
        }

        target ??= new AvatarContext();
        target.Reset();
        foreach (var (type, color) in avPartsColorIds)
        {
            target.avPartsColorIds[type] = color;
        }

        foreach (var (type, part) in avPartsInfoIds)
        {
            target.avPartsInfoIds[type] = part;
        }
    }

    public AvatarContext CreateCopy()
    {
        AvatarContext? copy = null;
        CopyTo(ref copy);
        return copy ?? this;
    }

    public bool IsEquals(AvatarContext? other) =>
        other != null && AreEqual(avPartsInfoIds, other.avPartsInfoIds) && AreEqual(avPartsColorIds, other.avPartsColorIds);

    internal static AvPartsInfoMasterRecord? Find(int partsInfoId) =>
        MasterManager.Instance == null ? null : MasterManager.AvPartsInfoMaster.Records.GetValueOrDefault(partsInfoId);

    private static bool AreEqual(Dictionary<AvPartsTypeIndex, int> one, Dictionary<AvPartsTypeIndex, int> other)
    {
        if (one.Count != other.Count)
        {
            return false;
        }

        foreach (var (type, id) in one)
        {
            if (!other.TryGetValue(type, out var same) || same != id)
            {
                return false;
            }
        }

        return true;
    }

    private void SetColors(int skin, int hair, int face)
    {
        avPartsColorIds[AvPartsTypeIndex.AV_PARTS_SKIN] = skin;
        avPartsColorIds[AvPartsTypeIndex.AV_PARTS_FACE] = face;
        avPartsColorIds[AvPartsTypeIndex.AV_PARTS_HAIR] = hair;
    }

    private void SetClothes(int face, int hair, int tops, int bottoms)
    {
        avPartsInfoIds[AvPartsTypeIndex.AV_PARTS_FACE] = face;
        avPartsInfoIds[AvPartsTypeIndex.AV_PARTS_HAIR] = hair;
        avPartsInfoIds[AvPartsTypeIndex.AV_PARTS_TOPS] = tops;
        avPartsInfoIds[AvPartsTypeIndex.AV_PARTS_BOTTOMS] = bottoms;
    }
}
