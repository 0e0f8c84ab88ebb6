using ExcelAsset;

namespace Vay;

/// <summary>The players who keep the player company while no server is there.</summary>
[Table("RandomAvatarInfoTable")]
public sealed partial class RandomAvatarMaster : Master_Dic<RandomAvatarMasterRecord, RandomAvatarTableEA, RandomAvatarTableRecord, int>;

/// <summary>A player who is not one: profile and avatar.</summary>
[TableRecord]
public sealed partial class RandomAvatarMasterRecord
{
    /// <summary>Also the id under which other screens ask for this player.</summary>
    [Key] public int RandomAvatarId { get; private set; }

    public string Name { get; private set; } = "";
    public bool IsOfficial { get; private set; }

    /// <summary>Month and day, as in "04/15".</summary>
    public string AvBirthday { get; private set; } = "";

    public int PlayerLevel { get; private set; }
    public string SelfMessage { get; private set; } = "";
    public int MainLabelInfoId { get; private set; }
    public int SubLabelInfoId { get; private set; }
    [Column("ItemFrameInfoId")] public int ItemFrameInfoId { get; private set; }
    public int FaceAvPartsInfoId { get; private set; }
    public int FaceAvPartsColor { get; private set; }
    public int HairAvPartsInfoId { get; private set; }
    public int HairAvPartsColor { get; private set; }
    public int TopsAvPartsInfoId { get; private set; }
    public int BottomsAvPartsInfoId { get; private set; }
    public int SkinColor { get; private set; }
    public int ItemAvPartsInfoId1 { get; private set; }
    public int ItemAvPartsInfoId2 { get; private set; }
    public int ItemAvPartsInfoId3 { get; private set; }
    public int ItemAvPartsInfoId4 { get; private set; }
}
