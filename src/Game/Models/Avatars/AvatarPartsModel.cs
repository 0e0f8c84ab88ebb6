/*
 * Joins a row of the parts table with its brand and with what the player owns. Models come from a
 * cache by id, and SetId looks up their rows. TranslateFromServerData passes the owned parts and
 * outfits to Own, which marks the cached models, so ownership is seen wherever the same model is
 * fetched again. Searches go through Where, which walks the whole parts table.
 */
using ExcelAsset;
using PBCommonAvatar;

namespace Vay;

/// <summary>Something that an avatar can wear, and whether the player has it.</summary>
public sealed partial class AvatarPartsModel : ICachedModel<int>
{
    private static AvatarPartsModel? _empty;
    /// <summary>
    /// Set together with MasterRecord in SetId, so that HasBrand and the brand's values belong to
    /// the current part.
    /// </summary>
    private AvBrandInfoMasterRecord _brand = AvBrandInfoMasterRecord.Empty;

    /// <summary>What is worn where nothing was chosen, by type of part; 0 for nothing.</summary>
    public static IReadOnlyList<int> DefaultIds { get; } = [0, 100010, 200003, 300012, 400010, 0, 0, 0, 0, 0, 0];

    public static AvatarPartsModel Empty => _empty ??= Get(0);

    public InventoryInfoModel Inventory { get; } = new();
    public AvPartsInfoMasterRecord MasterRecord { get; private set; } = AvPartsInfoMasterRecord.Empty;

    /// <summary>Place among what the player has, or -1.</summary>
    public int ListOrder { get; private set; } = -1;

    public int Id => MasterRecord.AvPartsInfoId;
    public bool IsEmpty => Id == 0;
    public AvPartsType Type => MasterRecord.AvPartsType;
    public AvPartsTypeIndex TypeIndex => MasterRecord.GetAvPartsIndex();
    public AvPartsCategory Category => MasterRecord.AvPartsCategory;
    public int AvBrandInfoId => MasterRecord.AvBrandInfoId;
    public int AvSetInfoId => MasterRecord.AvSetInfoId;
    public bool IsDefault => MasterRecord.IsDefaultAvParts;
    public bool IsBuyEnable => MasterRecord.IsBuyEnable;
    public int MoneyFree => MasterRecord.MoneyFree;
    public int DefaultAvPartsColor => MasterRecord.DefaultAvPartsColor;
    public bool IsColorChangeEnable => MasterRecord.IsColorChangeEnable;
    public string IconImageAsset => MasterRecord.IconImageAsset;
    public string ImageAsset1 => MasterRecord.PartDataAsset1;
    public string ImageAsset2 => MasterRecord.PartDataAsset2;
    public string ImageAsset3 => MasterRecord.PartDataAsset3;
    public string ImageAsset4 => MasterRecord.PartDataAsset4;
    public int ImageAsset1Priority => MasterRecord.ViewPriority1;
    public int ImageAsset2Priority => MasterRecord.ViewPriority2;
    public int ImageAsset3Priority => MasterRecord.ViewPriority3;
    public int ImageAsset4Priority => MasterRecord.ViewPriority4;
    public string Name => MasterManager.GetText(MasterRecord.AvPartsNameTextId, this);
    public int SortOrder => MasterRecord.SortOrder;
    public string? BrandIconImageAsset => HasBrand ? _brand.IconImageAsset : null;

    /// <summary>Parts without a brand come last.</summary>
    public int BrandSortOrder => HasBrand ? _brand.SortOrder : int.MaxValue;

    private bool HasBrand => _brand.AvBrandInfoId != 0;

    public static AvatarPartsModel Get(int partsId) => Key1ModelCache<AvatarPartsModel>.Get(partsId);

    /// <summary>
    /// A type with 0 in the list, or beyond its end, gets the empty part. Without this check
    /// GetDefaultId could pick the first part of that type for a place that should stay bare.
    /// </summary>
    public static AvatarPartsModel GetDefault(AvPartsType type) => DefaultIds.ElementAtOrDefault((int)type) != 0 ? Get(GetDefaultId(type)) : Empty;

    /// <summary>Of the usual clothes, or others when the tables no longer have them: they dress everybody who lacks something.</summary>
    public static int GetDefaultId(AvPartsType type)
    {
        var records = MasterManager.AvPartsInfoMaster.Records;
        // For type 1 this gives 100010 if the table has it, else the first part of type 1, else
        // 100010 after all. The list is indexed directly, so a type beyond its end throws, unlike
        // in GetDefault.
        return records.ContainsKey(DefaultIds[(int)type]) ? DefaultIds[(int)type] : records.Values.FirstOrDefault(part => part.AvPartsType == type)?.AvPartsInfoId ?? DefaultIds[(int)type];
    }

    /// <summary>
    /// Makes a throwaway record so that the mapping from type to place stays in one method.
    /// </summary>
    public static AvPartsTypeIndex GetAvPartsIndex(AvPartsType type) => new AvPartsInfoMasterRecord { AvPartsType = type }.GetAvPartsIndex();

    public static Dictionary<int, AvatarPartsModel> GetAll()
        => ModelCacheHelper.GetAll(new Dictionary<int, AvatarPartsModel>(), MasterManager.AvPartsInfoMaster.Records);

    public static Dictionary<int, AvatarPartsModel> GetTypeAll(AvPartsType type) => Where(part => part.Type == type).ToDictionary(part => part.Id);

    public static Dictionary<int, AvatarPartsModel> GetTypeAllIndex(AvPartsTypeIndex index) => Where(part => part.TypeIndex == index).ToDictionary(part => part.Id);

    /// <summary>All parts of an outfit.</summary>
    public static List<AvatarPartsModel> SetupGet(int setId) => Where(part => part.AvSetInfoId == setId).ToList();

    /// <summary>Takes over what the player has; offline from the local store, whatever the message says. Nothing is ever taken away.</summary>
    public static void TranslateFromServerData(PlayerAvatarPartsInfo? info)
    {
        if (!DebugSettingsAsset.IsOffline)
        {
            // A missing message or list counts as empty, and then nothing changes.
            Own((info?.AvatarPartsInfoList ?? []).Select(part => part.AvPartsInfoId), (info?.AvatarSetInfoList ?? []).Select(set => set.AvSetInfoId));
            return;
        }

        var stored = ServerDataSave.GetDocument("PlayerAsset").At("playerAvatarPartsInfo");
        Own(stored.Items("avatarPartsInfoList").Select(part => part.Int("avPartsInfoId")), stored.Items("avatarSetInfoList").Select(set => set.Int("avSetInfoId")));
        // Default parts are owned offline even if the store does not name them. This leaves
        // ListOrder alone, so a part not in the store keeps -1.
        foreach (var part in Where(part => part.IsDefault))
        {
            part.Inventory.Own();
        }
    }

    public void SetId(int partsId)
    {
        // An unknown id gets the empty record, so Id then comes from that record and not from the
        // argument.
        MasterRecord = MasterManager.AvPartsInfoMaster.Records.GetValueOrDefault(partsId, AvPartsInfoMasterRecord.Empty);
        // Has to follow the line above, because AvBrandInfoId reads the new MasterRecord.
        _brand = MasterManager.AvBrandInfoMaster.Records.GetValueOrDefault(AvBrandInfoId, AvBrandInfoMasterRecord.Empty);
    }

    public void SetListOrder(int order) => ListOrder = order;

    /// <summary>Parts of an outfit come only with the whole of it.</summary>
    private static void Own(IEnumerable<int> partIds, IEnumerable<int> setIds)
    {
        foreach (var (order, id) in partIds.Index())
        {
            // A skipped part still uses up its number: of three parts with the second from an
            // outfit, the others get 0 and 2.
            if (Get(id).AvSetInfoId == 0)
            {
                Get(id).Own(order);
            }
        }

        foreach (var (order, id) in setIds.Index())
        {
            foreach (var part in SetupGet(id))
            {
                // All pieces share the place of their outfit. Outfits count from 0 again, so a
                // piece and a single part can have equal numbers.
                part.Own(order);
            }
        }
    }

    /// <summary>
    /// Evaluated lazily, so every enumeration goes through the table again. Callers that need the
    /// result more than once should keep a list.
    /// </summary>
    private static IEnumerable<AvatarPartsModel> Where(Func<AvatarPartsModel, bool> isWanted)
        => MasterManager.AvPartsInfoMaster.Records.Keys.Select(Get).Where(isWanted);

    private void Own(int order)
    {
        Inventory.Own();
        ListOrder = order;
    }
}
