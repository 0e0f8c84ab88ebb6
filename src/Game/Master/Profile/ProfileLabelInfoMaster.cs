/*
 * Keeps profile labels by int id, each with its family, tab, look and place in the order.
 */
using ExcelAsset;

namespace Vay;

/// <summary>The labels that players put on their profile.</summary>
[Table("ProfileLabelInfoTable")]
public sealed partial class ProfileLabelInfoMaster : Master_Dic<ProfileLabelInfoMasterRecord, ProfileLabelInfoTableEA, ProfileLabelInfoTableRecord, int>;

/// <summary>A label for a profile.</summary>
[TableRecord]
public sealed partial class ProfileLabelInfoMasterRecord
{
    /// <summary>
    /// Filled from the column profileLabelInfoId, which the attribute has to name because the
    /// property is called otherwise.
    /// </summary>
    [Key, Column("profileLabelInfoId")] public int Id { get; private set; }
    /// <summary>
    /// Refers to the Id of a ProfileLabelGroupMasterRecord, read from the column of the same name.
    /// </summary>
    public int ProfileLabelGroup { get; private set; }
    public ProfileLabelCategory Category { get; private set; }
    public ProfileLabelColor ProfileLabelColor { get; private set; }
    public int HeroInfoId { get; private set; }
    public bool IsDefaultLabel { get; private set; }
    public string LabelTextId { get; private set; } = "";
    public string IconAsset { get; private set; } = "";
    public int ViewOrder { get; private set; }
}
