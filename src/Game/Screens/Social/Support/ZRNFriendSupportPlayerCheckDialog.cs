/*
 * Puts one dialog to two uses, beginning and ending support, which differ only in their texts and
 * in the callback that the caller passes. The dialog changes nothing itself: the callback does the
 * work once Ok is chosen.
 */
using PBCommonSupport;
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>Shows a player and asks whether to begin or end supporting them.</summary>
public sealed class ZRNFriendSupportPlayerCheckDialog : BaseDialog2Buttons
{
    [FromScene] private RichText _messageText;
    [FromScene] private ZRNFriendSupportAvatarInfo _avatarInfo;

    public void SetInput(SupportPlayer player, Action onAccepted) => Ask(player, "TXT_UI@Support_Check", "TXT_UI@General_DecisionButton", onAccepted);

    public void SetCancel(SupportPlayer player, Action onAccepted) => Ask(player, "TXT_UI@Support_Cancell", "TXT_UI@UnSupportButton", onAccepted);

    private void Ask(SupportPlayer player, string messageId, string okId, Action onAccepted)
    {
        _avatarInfo.Setup(player);
        _avatarInfo.Button.Enabled = false;
        SetTextById(_messageText, messageId);
        SetTextById(_okButton, okId);
        // Other buttons leave the callback alone. Each call adds a subscription, so fill a dialog
        // only once, or one Ok would run several callbacks.
        OnSelected.Where(kind => kind == ButtonKind.Ok).Subscribe(_ => onAccepted()).AddTo(this);
    }
}

public sealed partial class NewDialogManager
{
    public ZRNFriendSupportPlayerCheckDialog? OpenFriendSupportPlayerCheckDialog(SceneObject? lifetimeParent = null) =>
        LoadAndCreateDialog<ZRNFriendSupportPlayerCheckDialog>("FriendSupportPlayerCheckDialog", _parentOverlay, lifetimeParent);
}
