using ExcelAsset;

namespace Vay;

/// <summary>The families of profile labels.</summary>
[Table("ProfileLabelGroupTable")]
public sealed partial class ProfileLabelGroupMaster : Master_Dic<ProfileLabelGroupMasterRecord, ProfileLabelGroupTableEA, ProfileLabelGroupTableRecord, int>;

/// <summary>A family of profile labels.</summary>
[TableRecord]
public sealed partial class ProfileLabelGroupMasterRecord
{
    [Key, Column("profileLabelGroup")] public int Id { get; private set; }
    public string favoLabelTextId { get; private set; } = "";
}
