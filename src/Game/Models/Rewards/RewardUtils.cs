using PBCommonObject;
using Tempolane.Engine;

namespace Vay.Utils;

/// <summary>Pictures of rewards.</summary>
public static class RewardUtils
{
    /// <summary>Where the kinds have their common name and picture.</summary>
    public static readonly int[] ConfigImageAssetIds = [0, 20001, 20002, 20003, 20004, 20005, 20006, 20007, 20008, 20009, 20010];

    private const string MoneyFreeIcon = "TEX_GetPresent_ItemIconCoin";

    /// <summary>Shows a reward's icon. A kind without a picture leaves the image as it was; no reward hides it.</summary>
    public static void SetRewardImage(UIImage uiImage, ComIdType comType, int comId, int count)
    {
        if (comType == ComIdType.Invalid)
        {
            uiImage.Object.SetActive(false);
            return;
        }

        if (GameInstance.Instance.Alive()?.eventRewardIconImageDict.GetValueOrDefault(KeyOf(comType, comId, count)).Alive() is { Sprite: { } prepared } icon && icon != uiImage)
        {
            uiImage.Sprite = prepared;
            return;
        }

        uiImage.LoadImage(IconOf(comType, comId, count));
    }

    public static string GetIconAsset(ComIdType type) => MasterManager.ConfigImageAssetMaster.Get(ConfigImageAssetIds[(int)type]).ImageAsset;

    /// <summary>The picture that stands for a kind as a whole, also where each reward has one of its own. None for kinds without one.</summary>
    public static string? GetKindIcon(ComIdType type) => type switch
    {
        ComIdType.AvatarSet => GetIconAsset(ComIdType.AvatarParts),
        _ => (int)type < ConfigImageAssetIds.Length ? GetIconAsset(type) : null,
    };

    /// <summary>What tells one icon from another. A costume is counted by its number, not by how many there are.</summary>
    internal static (ComIdType Type, int Id, int Costume) KeyOf(ComIdType type, int id, int count) => (type, id, type == ComIdType.HeroCostume ? count : 0);

    private static string? IconOf(ComIdType type, int id, int count) => type switch
    {
        ComIdType.Card or ComIdType.Song or ComIdType.ProfLabel or ComIdType.Story => GetIconAsset(type),
        ComIdType.Item => MasterManager.ItemInfoMaster.Records.GetValueOrDefault(id)?.ImageAsset,
        ComIdType.AvatarParts => MasterManager.AvPartsInfoMaster.Records.GetValueOrDefault(id)?.IconImageAsset,
        ComIdType.MoneyFree => MoneyFreeIcon,
        ComIdType.HeroCostume => CostumeModel.Get(id, count).IconImageAsset,
        ComIdType.AvatarSet => MasterManager.AvSetInfoMaster.Records.GetValueOrDefault(id)?.IconImageAsset,
        ComIdType.Note => NoteUIPatternModel.Get(id).IconImageAsset,
        _ => null,
    };
}
