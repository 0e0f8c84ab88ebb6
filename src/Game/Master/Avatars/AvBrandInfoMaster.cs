using ExcelAsset;
using PBCommonAvatar;

namespace Vay;

/// <summary>The labels under which avatar parts are made.</summary>
[Table("AvBrandInfoTable")]
public sealed partial class AvBrandInfoMaster : Master_Dic<AvBrandInfoMasterRecord, AvBrandInfoTableEA, AvBrandInfoTableRecord, int>;

/// <summary>A label of avatar parts.</summary>
[TableRecord]
public sealed partial class AvBrandInfoMasterRecord
{
    [Key] public int AvBrandInfoId;
    public AvBrandType AvBrandType;
    public int SortOrder;
    public string IconImageAsset = "";
    public string BrandName = "";
}
