/*
 * Pairs the master record of a costume, found by hero and costume id, with an inventory that tells
 * whether the player has it. Get shares one cached instance per pair, so what
 * TranslateFromServerData marks as owned shows wherever that costume is read. Ownership comes from
 * the server's message or, offline, from the local store, and both ways end in Own.
 */
using PBCommonHero;

namespace Vay;

/// <summary>A costume of a hero, and whether the player has it.</summary>
public sealed class CostumeModel : ICachedModel<int, int>
{
    /// <summary>What every hero wears from the start.</summary>
    public const int DefaultCostumeId = 1;

    private static CostumeModel? _empty;
    private CostumeInfoMasterRecord _costumeRecord = CostumeInfoMasterRecord.Empty;

    public static CostumeModel Empty => _empty ??= new CostumeModel();

    public InventoryInfoModel Inventory { get; } = new();
    public int HeroInfoId => _costumeRecord.HeroInfoId;
    public int CostumeInfoId => _costumeRecord.CostumeInfoId;
    public string Name => MasterManager.GetText(_costumeRecord.NameTextId, this);
    public int ViewOrder => _costumeRecord.ViewOrder;
    public string ModelDataAsset => _costumeRecord.ModelDataAsset;
    public string ShownModelAsset => _costumeRecord.ShownModelAsset;
    public string CostumeImageAsset => _costumeRecord.CostumeImageAsset;
    public string ParallelogramImageAsset => _costumeRecord.ParallelogramImageAsset;
    public string IconImageAsset => _costumeRecord.IconImageAsset;
    /// <summary>
    /// Goes by the record found, so a pair of ids without a master record counts as empty too.
    /// </summary>
    public bool IsEmpty => HeroInfoId == 0;

    public static CostumeModel Get(int heroInfoId, int costumeInfoId) => Key2ModelCache<CostumeModel>.Get(heroInfoId, costumeInfoId);

    public static CostumeModel GetDefault(int heroInfoId) => Get(heroInfoId, DefaultCostumeId);

    /// <summary>All costumes of a hero.</summary>
    public static Dictionary<int, CostumeModel> GetAll(int heroInfoId, Dictionary<int, CostumeModel>? buffer = null)
        => ModelCacheHelper.GetAllSecondary(heroInfoId, buffer ?? [], MasterManager.CostumeInfoMaster.Records, CostumeInfoMasterRecord.Empties);

    /// <summary>
    /// Counts costumes in the master data, whether or not the player has them; an unknown hero has
    /// 0.
    /// </summary>
    public static int GetCostumeCountForHero(int heroInfoId)
        => MasterManager.CostumeInfoMaster.Records.GetValueOrDefault(heroInfoId, CostumeInfoMasterRecord.Empties).Count;

    public static bool AnyCostumeForHero(int heroInfoId) => GetCostumeCountForHero(heroInfoId) > 0;

    /// <summary>Takes over which costumes the player has; offline from the local store, whatever the message says. Nothing is ever taken away.</summary>
    public static void TranslateFromServerData(PlayerHeroCostumeInfo? info)
    {
        // Online only the message counts, and a missing one changes nothing. The return below
        // keeps the local store out of it.
        if (!DebugSettingsAsset.IsOffline)
        {
            foreach (var hero in info?.HeroCostumeInfoList ?? [])
            {
                Own(hero.HeroInfoId, hero.CostumeInfoIdList);
            }

            return;
        }

        foreach (var hero in ServerDataSave.GetDocument("PlayerAsset").Items("playerHeroCostumeInfo.heroCostumeInfoList"))
        {
            Own(hero.Int("heroInfoId"), hero.Ints("costumeInfoIdList"));
        }
    }

    public static void DebugLog()
    {
    }

    /// <summary>
    /// Replaces the record only. Inventory stays as it was, so loading the master data again does
    /// not lose ownership.
    /// </summary>
    public void SetId(int heroInfoId, int costumeInfoId)
        => _costumeRecord = MasterManager.CostumeInfoMaster.GetCostumeInfo(heroInfoId, costumeInfoId) ?? CostumeInfoMasterRecord.Empty;

    /// <summary>
    /// Inventory.Own raises the count to at least 1, so the same list can be applied repeatedly: 0
    /// becomes 1, and 1 stays 1.
    /// </summary>
    private static void Own(int heroInfoId, IEnumerable<int> costumeInfoIds)
    {
        foreach (var id in costumeInfoIds)
        {
            Get(heroInfoId, id).Inventory.Own();
        }
    }
}
