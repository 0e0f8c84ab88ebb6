using ExcelAsset;

namespace Vay;

/// <summary>Pages and web addresses, by name.</summary>
[Table("CommonUrlInfoTable")]
public sealed partial class CommonUrlInfoMaster : Master_Dic<CommonUrlInfoMasterRecord, CommonUrlInfoTableEA, CommonUrlInfoTableRecord, string>;

/// <summary>A named address.</summary>
[TableRecord]
public sealed partial class CommonUrlInfoMasterRecord
{
    [Key, Column("commonUrlInfoId")] public string Id { get; private set; } = "";
    [Column("urlType")] public UrlType Type { get; private set; }

    /// <summary>A path behind the address of the web pages, or a whole address, as the type says.</summary>
    [Column("url")] public string URL { get; private set; } = "";
}
