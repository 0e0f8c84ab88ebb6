/*
 * Shows one support slot, filled or empty, and keeps its player for the manager that owns it.
 * Setup can be called repeatedly as players move between slots.
 */
using PBCommonSupport;
using Tempolane.Engine;

namespace Vay;

/// <summary>A supported player, or an empty slot.</summary>
public sealed class ZRNFriendSupportAvatarInfo : Component
{
    [FromScene] private RawImage _avatarImage;
    [FromScene] private SceneObject _supportObject;
    [FromScene] private RichText _playerNameText;
    [FromScene] private RichText _commentText;
    [FromScene] private UIButton _button;

    /// <summary>
    /// Negative until the slot first gets a player. The avatar object is then added once and its
    /// index kept, even while the slot is empty, so refilling adds no further object.
    /// </summary>
    private int _avatarIndex = -1;

    public SupportPlayer? SupportPlayer { get; private set; }
    public UIButton Button => _button;

    public void Setup(SupportPlayer? player = null)
    {
        SupportPlayer = player;
        _supportObject.SetActive(player != null);
        _button.Enabled = _avatarImage.Enabled = player != null;
        _playerNameText.Text = player?.PlayerName ?? "";
        // An empty slot invites support. Otherwise the label loses its full-width colon, because
        // the passed time follows on a line of its own.
        _commentText.Text = player == null ? MasterManager.GetText("TXT_UI@Lets_Support")
            : $"{MasterManager.GetText("TXT_UI@General_LastLogin").Trim('：')}\n{SocialControls.PassedTime(player.LastLoginDt)}";
        // The old texture may remain, but the image was disabled above.
        if (player == null)
        {
            return;
        }

        var avatars = ZRNAvatarManager.Instance;
        _avatarIndex = _avatarIndex < 0 ? avatars.AddAvatarObjectForUI() : _avatarIndex;
        _avatarImage.Texture = avatars.GetRenderTextureForUI(_avatarIndex);
        avatars.GetAvatarControllerForUI(_avatarIndex)?.SetWhite(cacheUnloadParts: false);
        avatars.GetAvatarControllerForUI(_avatarIndex)?.SetContext(player.AvatarInfo ?? new(), loadFromPool: false);
    }
}
