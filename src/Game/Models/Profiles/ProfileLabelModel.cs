/*
 * Joins the master data of a profile label with the player's ownership of it. SetId finds the
 * label's record and then its group's, and the properties read from those two. Ownership lives
 * apart in Inventory, which TranslateFromServerData marks through Get, as RewardModel does when it
 * pays out a label.
 */
using ExcelAsset;
using PBCommonProfile;

namespace Vay;

/// <summary>A label for the profile, and whether the player has it.</summary>
public sealed class ProfileLabelModel : ICachedModel<int>
{
    private static ProfileLabelModel? _empty;
    private ProfileLabelInfoMasterRecord _record = ProfileLabelInfoMasterRecord.Empty;
    private ProfileLabelGroupMasterRecord _groupRecord = ProfileLabelGroupMasterRecord.Empty;

    /// <summary>
    /// Made on first use and never given an id, so Id stays 0 and both records stay the empty ones.
    /// It is one shared instance: do not call SetId on it.
    /// </summary>
    public static ProfileLabelModel Empty => _empty ??= new ProfileLabelModel();

    public int Id { get; private set; }
    public InventoryInfoModel Inventory { get; } = new();
    public ProfileLabelColor Color => _record.ProfileLabelColor;
    public ProfileLabelCategory Category => _record.Category;
    public bool IsDefaultLabel => _record.IsDefaultLabel;
    public string Text => MasterManager.GetText(_record.LabelTextId, this);

    /// <summary>What the whole family of labels is called.</summary>
    public string FavoLabel => MasterManager.GetText(_groupRecord.favoLabelTextId, this);
    public string IconImageAsset => _record.IconAsset;
    public int ViewOrder => _record.ViewOrder;
    public bool IsEmpty => Id == 0;

    public static ProfileLabelModel Get(int profileLabelInfoId) => Key1ModelCache<ProfileLabelModel>.Get(profileLabelInfoId);

    public static Dictionary<int, ProfileLabelModel> GetAll()
        => ModelCacheHelper.GetAll(new Dictionary<int, ProfileLabelModel>(), MasterManager.ProfileLabelInfoMaster.Records);

    /// <summary>Takes over which labels the player has; offline from the local store, whatever the message says. Nothing is ever taken away.</summary>
    public static void TranslateFromServerData(PlayerProfileLabelInfo? info)
    {
        // Online, a missing message counts as an empty list, so the loop does nothing and earlier
        // ownership stays.
        var owned = DebugSettingsAsset.IsOffline
            ? ServerDataSave.GetDocument("PlayerAsset").Ints("playerProfileLabelInfo.profileLabelInfoIdList")
            : info?.ProfileLabelInfoIdList ?? [];
        foreach (var labelId in owned)
        {
            Get(labelId).Inventory.Own();
        }
    }

    public void SetId(int profileLabelInfoId)
    {
        Id = profileLabelInfoId;
        // An id that is not in the table gets the empty record but still keeps its Id, so IsEmpty
        // is false for it.
        _record = MasterManager.ProfileLabelInfoMaster.Records.GetValueOrDefault(profileLabelInfoId, ProfileLabelInfoMasterRecord.Empty);
        // Has to follow the line above, because the key of the group comes from the label's
        // record.
        _groupRecord = MasterManager.ProfileLabelGroupMaster.Records.GetValueOrDefault(_record.ProfileLabelGroup, ProfileLabelGroupMasterRecord.Empty);
    }
}
