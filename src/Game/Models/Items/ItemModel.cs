/*
 * Couples an item's master record with the number the player holds. Get shares one cached instance
 * per id, so a count written by TranslateFromServerData is the one GachaUtil reads when it checks
 * tickets. Counts come from the server's message or, offline, from the local store.
 */
using PBCommonItem;

namespace Vay;

/// <summary>An item, and how many of it the player has.</summary>
public sealed class ItemModel : ICachedModel<int>
{
    private static ItemModel? _empty;
    private ItemInfoMasterRecord _record = ItemInfoMasterRecord.Empty;

    public static ItemModel Empty => _empty ??= new ItemModel();

    public int id { get; set; }
    public int count { get; set; }
    /// <summary>
    /// Goes by the id that was set, so an unknown item with an id other than 0 is not empty, though
    /// its record is.
    /// </summary>
    public bool IsEmpty => id == 0;

    public string ItemName => MasterManager.GetText(_record.ItemNameTextId, this);
    public ItemType ItemType => _record.ItemType;
    public int Value1 => _record.Value1;
    public int Value2 => _record.Value2;
    public int Value3 => _record.Value3;
    public string ImageAsset => _record.ImageAsset;
    public int ViewOrder => _record.ViewOrder;

    public static ItemModel Get(int id) => Key1ModelCache<ItemModel>.Get(id);

    public static Dictionary<int, ItemModel> GetAll() => ModelCacheHelper.GetAll(new Dictionary<int, ItemModel>(), MasterManager.ItemInfoMaster.Records);

    /// <summary>Takes over what the player has; offline from the local store, whatever the message says.</summary>
    public static void TranslateFromServerData(PlayerItemInfo? info)
    {
        if (!DebugSettingsAsset.IsOffline)
        {
            foreach (var item in info?.ItemInfoList ?? [])
            {
                // Sets the number held instead of adding to it. Items that the message leaves out
                // keep their count.
                Get(item.ItemInfoId).count = item.ItemCount;
            }

            return;
        }

        foreach (var item in ServerDataSave.GetDocument("PlayerAsset").Items("playerItemInfo.itemInfoList"))
        {
            // Entries without an id are passed over, so their count is not written to any item.
            if (item.Has("itemInfoId"))
            {
                Get(item.Int("itemInfoId")).count = item.Int("itemCount");
            }
        }
    }

    /// <summary>
    /// Leaves count alone, so changing the id keeps the number of the item before until it is set
    /// anew.
    /// </summary>
    public void SetId(int itemId)
    {
        id = itemId;
        _record = MasterManager.ItemInfoMaster.Records.GetValueOrDefault(itemId, ItemInfoMasterRecord.Empty);
    }

    /// <summary>
    /// Without setId the count is taken over even if the message names another item; matching them
    /// is up to the caller.
    /// </summary>
    public void SetServerData(ItemInfo info, bool setId)
    {
        if (setId)
        {
            SetId(info.ItemInfoId);
        }

        count = info.ItemCount;
    }

    /// <summary>Empty for an item without a picture: explanations are found by its name.</summary>
    public string GetExplainText() => ImageAsset == "" ? "" : MasterManager.GetText($"TXT_UI@{ImageAsset}_Explain", this);

    public string GetDebugContents() => "";
}
