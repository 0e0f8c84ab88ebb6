/*
 * Declares a lookup of characters by one long key, with all loading and searching left to
 * Master_Dic. The type arguments tie together the record that callers see, the table, its row and
 * the key, so they have to change together.
 */
using ExcelAsset;

namespace Vay;

/// <summary>Characters who could take part as players. Nothing loads this table.</summary>
[Table("NpcTable")]
public sealed partial class NpcMaster : Master_Dic<NpcMasterRecord, NpcTableEA, NpcTableRecord, long>;

/// <summary>A character with deck and avatar.</summary>
[TableRecord]
public sealed partial class NpcMasterRecord
{
    /// <summary>
    /// The key's type has to agree with the last type argument of NpcMaster, which is long.
    /// </summary>
    [Key] public long NpcPlayerId { get; private set; }
    public string NpcNameTextId { get; private set; } = "";
    public int CardInfoId1 { get; private set; }
    public int CardInfoId2 { get; private set; }
    public int CardInfoId3 { get; private set; }
    public int CardInfoId4 { get; private set; }
    public int CardInfoId5 { get; private set; }
    /// <summary>
    /// Month and day are separate numbers here, while an AvatarInfo holds the birthday as one text.
    /// </summary>
    public int AvMonth { get; private set; }
    public int AvDay { get; private set; }
    public int FaceAvPartsInfoId { get; private set; }
    public int FaceAvPartsColor { get; private set; }
    public int HairAvPartsInfoId { get; private set; }
    public int HairAvPartsColor { get; private set; }
    public int TopsAvPartsInfoId { get; private set; }
    public int BottomsAvPartsInfoId { get; private set; }
    public int SkinColor { get; private set; }
}
