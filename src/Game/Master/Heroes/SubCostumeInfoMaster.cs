/*
 * Finds a costume of a side character in two steps, first by character and then by costume. A
 * costume id therefore needs to be unique only within its character.
 */
using ExcelAsset;

namespace Vay;

/// <summary>What the other characters can wear.</summary>
[Table("SubCostumeInfoTable")]
public sealed partial class SubCostumeInfoMaster : Master_Dic_Dic<SubCostumeInfoMasterRecord, SubCostumeInfoTableEA, SubCostumeInfoTableRecord, int, int>
{
    /// <summary>
    /// Null when the character has no costumes at all as well as when this one is missing, so a
    /// caller can't tell the two cases apart.
    /// </summary>
    public SubCostumeInfoMasterRecord? GetCostumeInfo(int heroInfoId, int costumeId)
        => Records.TryGetValue(heroInfoId, out var records) ? records.GetValueOrDefault(costumeId) : null;
}

/// <summary>A costume of a character who is no hero.</summary>
[TableRecord]
public sealed partial class SubCostumeInfoMasterRecord
{
    /// <summary>
    /// The outer key. Both keys are int, so swapping their order would still compile while
    /// GetCostumeInfo looked under the wrong id.
    /// </summary>
    [Key] public int HeroInfoId { get; private set; }
    [Key] public int CostumeInfoId { get; private set; }
    public int ViewOrder { get; private set; }
    public string NameTextId { get; private set; } = "";
    public string ModelDataAsset { get; private set; } = "";
    public string CostumeImageAsset { get; private set; } = "";
    public string ParallelogramImageAsset { get; private set; } = "";
    public int CostumeChangeRate { get; private set; }
    public string IconImageAsset { get; private set; } = "";
}
