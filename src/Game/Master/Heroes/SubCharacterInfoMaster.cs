using ExcelAsset;

namespace Vay;

/// <summary>Characters of stories and reactions who are no heroes themselves.</summary>
[Table("SubCharacterInfoTable")]
public sealed partial class SubCharacterInfoMaster : Master_Dic<HeroInfoMasterRecord, SubCharacterInfoTableEA, HeroInfoTableRecord, int>
{
    public HeroInfoMasterRecord? GetInfo(int id) => Records.GetValueOrDefault(id);

    /// <summary>For an id that is in the table.</summary>
    public string GetHeroNameTextId(int id) => Records[id].HeroFulloName;

    public string GetHeroName(int id) => MasterManager.GetText(GetHeroNameTextId(id), this);
}
