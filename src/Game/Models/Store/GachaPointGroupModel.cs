/*
 * Keeps the player's points and draw count for each point group in one cached model per id, which
 * SetHaveGachaPoint and the server messages both write through Get.
 */
using PBCommonGacha;

namespace Vay;

/// <summary>Points that several draws have in common.</summary>
public sealed class GachaPointGroupModel : ICachedModel<int>
{
    /// <summary>
    /// IsEmpty compares with this, so 0 counts as a group id here.
    /// </summary>
    public const int InvalidId = -1;

    private static GachaPointGroupModel? _empty;

    public static GachaPointGroupModel Empty => _empty ??= new GachaPointGroupModel();

    public int Id { get; set; } = InvalidId;
    public int LotCount { get; set; }
    public int Point { get; set; }
    public bool IsEmpty => Id == InvalidId;

    public static GachaPointGroupModel Get(int gachaPointGroupId) => Key1ModelCache<GachaPointGroupModel>.Get(gachaPointGroupId);

    public static void SetHaveGachaPoint(int gachaPointGroupId, int point) => Get(gachaPointGroupId).Point = point;

    /// <summary>Only a server counts draws.</summary>
    public static void TranslateFromServerData(PlayerGachaRecordInfo? info)
    {
        if (DebugSettingsAsset.IsOffline)
        {
            return;
        }

        // A null message counts as an empty list. Groups that it leaves out keep their earlier
        // numbers.
        foreach (var group in info?.GachaPointGroupInfoList ?? [])
        {
            TranslateFromServerData(group);
        }
    }

    public static void TranslateFromServerData(GachaPointGroupInfo info)
    {
        // Both numbers are replaced, not added, so the same message can come twice.
        var group = Get(info.GachaPointGroupId);
        (group.LotCount, group.Point) = (info.LotCount, info.GachaPoint);
    }

    public void SetId(int gachaPointGroupId) => Id = gachaPointGroupId;
}
