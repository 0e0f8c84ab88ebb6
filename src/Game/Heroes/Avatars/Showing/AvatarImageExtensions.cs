using Vay.ZRNAvatar;

namespace Vay;

/// <summary>Shows other players' looks on the avatars that the manager keeps for screens.</summary>
public static class AvatarImageExtensions
{
    /// <summary>Binds the image to a list avatar, which is created if the manager has too few.</summary>
    public static void UseListAvatar(this ZRNAvatarImage image, int index)
    {
        while (ZRNAvatarManager.Instance.AvatarCountForUI <= index)
        {
            ZRNAvatarManager.Instance.AddAvatarObjectForUI();
        }

        image.Initialize(index, isOutlineOn: true, isForUI: true, isForSpUI: false);
    }

    public static void UseSpecialAvatar(this ZRNAvatarImage image, ZRNAvatarManager.SpSlot slot) =>
        image.Initialize((int)slot, isOutlineOn: true, isForUI: true, isForSpUI: true);

    /// <summary>Dresses the bound avatar, unless it wears this look already. Without a look the image is hidden.</summary>
    public static void ShowLook(this ZRNAvatarImage image, AvatarContext? look, bool loadFromPool = false)
    {
        image.Object.SetActive(look is { IsEmpty: false });
        if (look is { IsEmpty: false } && image.Controller is { } avatar && !avatar.IsContextEquals(look))
        {
            avatar.SetWhite(cacheUnloadParts: loadFromPool);
            avatar.SetContext(look, loadFromPool);
        }
    }

    public static AvatarContext? ToLook(this PBCommonAvatar.AvatarInfo? info) => info == null ? null : AvatarContext.Create(info);
}
