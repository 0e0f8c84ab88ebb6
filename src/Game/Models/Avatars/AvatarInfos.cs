/*
 * Builds the same AvatarInfo message from two sources, a player's stored avatar and a row of the
 * random avatar table. Both methods copy field by field and differ in how they treat the items.
 */
using PBCommonAvatar;

namespace Vay;

/// <summary>The avatars of stored players and of the table's made-up ones, as a server would describe them.</summary>
internal static class AvatarInfos
{
    /// <summary>
    /// Limits the stored items only, as a table record has just four item columns.
    /// </summary>
    private const int MostItems = 4;

    /// <summary>
    /// Zeros in the stored list stay and count towards the limit. The inner braces add to the list
    /// that the new message already has.
    /// </summary>
    public static AvatarInfo ToAvatarInfo(this JsonAvatarInfo stored) => new()
    {
        AvBirthday = stored.avBirthday,
        FaceAvPartsInfoId = stored.faceAvPartsInfoId,
        FaceAvPartsColor = stored.faceAvPartsColor,
        HairAvPartsInfoId = stored.hairAvPartsInfoId,
        HairAvPartsColor = stored.hairAvPartsColor,
        TopsAvPartsInfoId = stored.topsAvPartsInfoId,
        BottomsAvPartsInfoId = stored.bottomsAvPartsInfoId,
        SkinColor = stored.skinColor,
        ItemAvPartsInfoIdList = { stored.itemAvPartsInfoIdList.Take(MostItems) },
    };

    /// <summary>
    /// Columns with 0 are left out here, so 7, 0, 9, 0 becomes the list 7, 9.
    /// </summary>
    public static AvatarInfo ToAvatarInfo(this RandomAvatarMasterRecord record) => new()
    {
        AvBirthday = record.AvBirthday,
        FaceAvPartsInfoId = record.FaceAvPartsInfoId,
        FaceAvPartsColor = record.FaceAvPartsColor,
        HairAvPartsInfoId = record.HairAvPartsInfoId,
        HairAvPartsColor = record.HairAvPartsColor,
        TopsAvPartsInfoId = record.TopsAvPartsInfoId,
        BottomsAvPartsInfoId = record.BottomsAvPartsInfoId,
        SkinColor = record.SkinColor,
        ItemAvPartsInfoIdList = { new[] { record.ItemAvPartsInfoId1, record.ItemAvPartsInfoId2, record.ItemAvPartsInfoId3, record.ItemAvPartsInfoId4 }.Where(id => id != 0) },
    };
}
