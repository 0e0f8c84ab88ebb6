using Tempolane.Engine;
using Vay.ZRNAvatar;

namespace Vay;

/// <summary>Shows an avatar of the manager on a screen.</summary>
public sealed partial class ZRNAvatarImage : Component
{
    [FromScene] private ZRNAvatarImageOutline _outline;

    private ZRNAvatarController? _avatarController;

    public ZRNAvatarController? Controller => _avatarController;

    /// <summary>Chooses the avatar by its number in the row of the stage, in that of lists, or among the special slots.</summary>
    public void Initialize(int avatarIndex, bool isOutlineOn, bool isForUI, bool isForSpUI)
    {
        var manager = ZRNAvatarManager.Instance;
        RenderTarget? texture;
        if (isForSpUI)
        {
            var slot = (ZRNAvatarManager.SpSlot)avatarIndex;
            texture = manager.GetOrCreateRenderTextureForSpecialUI(slot);
            _avatarController = manager.GetOrCreateAvatarControllerForSpecialUI(slot);
        }
        else
        {
            texture = isForUI ? manager.GetRenderTextureForUI(avatarIndex) : manager.GetRenderTexture(avatarIndex);
            _avatarController = isForUI ? manager.GetAvatarControllerForUI(avatarIndex) : manager.GetAvatarController(avatarIndex);
        }

        if (Get<RawImage>() is { } image)
        {
            image.Texture = texture;
            image.Color = Color.White;
        }

        _outline.Initialize(texture, isOutlineOn);
    }

    public void SetOutlineOn(bool isOutlineOn) => _outline.IsOutlineOn = isOutlineOn;
}
