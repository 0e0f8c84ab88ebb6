/*
 * Puts a reward's picture on an image, preferring a sprite that the game instance already holds
 * over loading the asset by name.
 */
using PBCommonObject;
using Tempolane.Engine;

namespace Vay.Utils;

// Shows the picture of a reward.
public static partial class RewardUtils
{
    private const string MoneyFreeIcon = "TEX_GetPresent_ItemIconCoin";

    /// <summary>Shows a reward's icon. A kind without a picture leaves the image as it was; no reward hides it.</summary>
    public static void SetRewardImage(UIImage uiImage, ComIdType comType, int comId, int count)
    {
        // This only hides the image; the paths below do not switch it on again, so a caller that
        // reuses it must.
        if (comType == ComIdType.Invalid)
        {
            uiImage.Object.SetActive(false);
            return;
        }

        // The prepared image is found by type, id and count together, and serves only while it is
        // alive and has a sprite. The target itself may be the stored one, and then the normal
        // load runs.
        if (GameInstance.Instance.Alive()?.eventRewardIconImageDict.GetValueOrDefault(KeyOf(comType, comId, count)).Alive() is { Sprite: { } prepared } icon && icon != uiImage)
        {
            uiImage.Sprite = prepared;
            return;
        }

        uiImage.LoadImage(IconOf(comType, comId, count));
    }

    /// <summary>
    /// Only a costume uses the count. Cards, songs, labels and stories share one icon per kind,
    /// whatever the id; an id missing from its table gives null.
    /// </summary>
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
