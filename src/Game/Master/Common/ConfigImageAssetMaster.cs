/*
 * Looks records up by id in the map that the base class fills, and lets the caller choose what an
 * unknown id gives: null or the empty record.
 */
using ExcelAsset;

namespace Vay;

/// <summary>Pictures and names for currencies and other kinds of reward.</summary>
[Table("ConfigImageAssetTable")]
public sealed partial class ConfigImageAssetMaster : Master_Dic<ConfigImageAssetMasterRecord, ConfigImageAssetTableEA, ConfigImageAssetTableRecord, int>
{
    public ConfigImageAssetMasterRecord? GetRecord(int configImageAssetId) => Records.GetValueOrDefault(configImageAssetId);

    /// <summary>
    /// Builds on GetRecord, so a caller that shows nothing special for a missing id needs no null
    /// check.
    /// </summary>
    public ConfigImageAssetMasterRecord Get(int configImageAssetId) => GetRecord(configImageAssetId) ?? ConfigImageAssetMasterRecord.Empty;
}

/// <summary>A picture with its name.</summary>
[TableRecord]
public sealed partial class ConfigImageAssetMasterRecord
{
    [Key, Column("configImageAssetId")] public int Id { get; private set; }
    public string NameTextId { get; private set; } = "";
    public string ImageAsset { get; private set; } = "";
}
