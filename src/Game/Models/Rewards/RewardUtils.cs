using PBCommonObject;

namespace Vay.Utils;

/// <summary>The pictures of rewards.</summary>
public static partial class RewardUtils
{
    /// <summary>Where the kinds have their common name and picture.</summary>
    public static readonly int[] ConfigImageAssetIds = [0, 20001, 20002, 20003, 20004, 20005, 20006, 20007, 20008, 20009, 20010];

    public static string GetIconAsset(ComIdType type) => MasterManager.ConfigImageAssetMaster.Get(ConfigImageAssetIds[(int)type]).ImageAsset;

    /// <summary>The picture that stands for a kind as a whole, also where each reward has one of its own. None for kinds without one.</summary>
    public static string? GetKindIcon(ComIdType type) => type switch
    {
        ComIdType.AvatarSet => GetIconAsset(ComIdType.AvatarParts),
        _ => (int)type < ConfigImageAssetIds.Length ? GetIconAsset(type) : null,
    };

    /// <summary>What tells one icon from another. A costume is counted by its number, not by how many there are.</summary>
    internal static (ComIdType Type, int Id, int Costume) KeyOf(ComIdType type, int id, int count) => (type, id, type == ComIdType.HeroCostume ? count : 0);
}
