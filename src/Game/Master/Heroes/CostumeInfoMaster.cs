using ExcelAsset;
using Tempolane.Engine;

namespace Vay;

/// <summary>What the heroes can wear.</summary>
[Table("CostumeInfoTable")]
public sealed partial class CostumeInfoMaster : Master_Dic_Dic<CostumeInfoMasterRecord, CostumeInfoTableEA, CostumeInfoTableRecord, int, int>
{
    public CostumeInfoMasterRecord? GetCostumeInfo(int heroInfoId, int costumeId)
        => Records.TryGetValue(heroInfoId, out var records) ? records.GetValueOrDefault(costumeId) : null;
}

/// <summary>A costume of a hero. Number 1 is what the hero wears from the start.</summary>
[TableRecord]
public sealed partial class CostumeInfoMasterRecord
{
    [Key] public int HeroInfoId { get; private set; }
    [Key] public int CostumeInfoId { get; private set; }
    public int ViewOrder { get; private set; }
    public string NameTextId { get; private set; } = "";

    /// <summary>What stands before the first "_" names the hero.</summary>
    public string ModelDataAsset { get; private set; } = "";

    public string CostumeImageAsset { get; private set; } = "";
    public string ParallelogramImageAsset { get; private set; } = "";
    public int CostumeChangeRate { get; private set; }
    public string IconImageAsset { get; private set; } = "";
    public int DatetimeInfoId { get; private set; }

    /// <summary>What the hero is seen in: the first costume, while the files of this one are still on a server.</summary>
    public string ShownModelAsset =>
        !Assets.Exists<SceneTemplate>(ModelDataAsset) && MasterManager.CostumeInfoMaster.GetCostumeInfo(HeroInfoId, 1) is { ModelDataAsset: var first } && Assets.Exists<SceneTemplate>(first)
            ? first : ModelDataAsset;
}
