/*
 * Fills the header with the player's avatar, name and level. Init sets up the avatar in the shared
 * Slot, then calls SetStaticData and UpdateAndRefreshData in that order; subclasses extend the
 * header by overriding these.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>The player's own avatar, name and level at the head of a social screen.</summary>
public class ShowPlayerInfoUIBase : Component
{
    protected const ZRNAvatarManager.SpSlot Slot = ZRNAvatarManager.SpSlot.FriendMenuHeader;

    [FromScene] protected RawImage _avatarImage;
    [FromScene] protected RichText _textName;
    [FromScene] protected RichText _textLvNum;

    public virtual void Init()
    {
        var avatar = ZRNAvatarManager.Instance.GetOrCreateAvatarControllerForSpecialUI(Slot);
        _avatarImage.Texture = ZRNAvatarManager.Instance.GetOrCreateRenderTextureForSpecialUI(Slot);
        avatar.SetWhite(cacheUnloadParts: false);
        avatar.SetContext(PlayerInfoModel.Get().Profile.Avatar, loadFromPool: false);
        SetStaticData();
        UpdateAndRefreshData();
    }

    public virtual void SetStaticData()
    {
        _textName.Text = PlayerController.PlayerName;
        _textLvNum.SetText(PlayerInfoModel.Get().Level);
    }

    /// <summary>
    /// Empty here; a subclass puts changing values in it. Init calls it last, when name and level
    /// are already set.
    /// </summary>
    public virtual void UpdateAndRefreshData() { }
}
