/*
 * Gives the master data of a costume for a side character, found by character and costume id and
 * shared through the cache. It works like CostumeModel but keeps no inventory, so it cannot tell
 * whether the player has a costume. A pair without a record reads as the empty record.
 */
namespace Vay;

/// <summary>A costume of somebody who stands beside the heroes.</summary>
public sealed class SubCostumeModel : ICachedModel<int, int>
{
    private SubCostumeInfoMasterRecord _costumeRecord = SubCostumeInfoMasterRecord.Empty;

    public int HeroInfoId => _costumeRecord.HeroInfoId;
    public int CostumeInfoId => _costumeRecord.CostumeInfoId;
    public int ViewOrder => _costumeRecord.ViewOrder;
    public string ModelDataAsset => _costumeRecord.ModelDataAsset;
    public string CostumeImageAsset => _costumeRecord.CostumeImageAsset;
    public string ParallelogramImageAsset => _costumeRecord.ParallelogramImageAsset;
    public string IconImageAsset => _costumeRecord.IconImageAsset;

    public static SubCostumeModel Get(int characterId, int costumeInfoId) => Key2ModelCache<SubCostumeModel>.Get(characterId, costumeInfoId);

    /// <summary>
    /// Uses the same number as for heroes, 1, so a side character needs a costume with that id for
    /// this to find data.
    /// </summary>
    public static SubCostumeModel GetDefault(int characterId) => Get(characterId, CostumeModel.DefaultCostumeId);

    public static Dictionary<int, SubCostumeModel> GetAll(int characterId, Dictionary<int, SubCostumeModel>? buffer = null)
        => ModelCacheHelper.GetAllSecondary(characterId, buffer ?? [], MasterManager.SubCostumeInfoMaster.Records, SubCostumeInfoMasterRecord.Empties);

    public static int GetCostumeCountForHero(int characterId)
        => MasterManager.SubCostumeInfoMaster.Records.GetValueOrDefault(characterId, SubCostumeInfoMasterRecord.Empties).Count;

    /// <summary>
    /// Looks at master data alone; a character without an entry has a count of 0 and gives false.
    /// </summary>
    public static bool AnyCostumeForHero(int characterId) => GetCostumeCountForHero(characterId) > 0;

    public static void DebugLog()
    {
    }

    /// <summary>
    /// GetCostumeInfo may find nothing and return null; the empty record then takes its place,
    /// which keeps the properties above readable.
    /// </summary>
    public void SetId(int characterId, int costumeInfoId)
        => _costumeRecord = MasterManager.SubCostumeInfoMaster.GetCostumeInfo(characterId, costumeInfoId) ?? SubCostumeInfoMasterRecord.Empty;
}
