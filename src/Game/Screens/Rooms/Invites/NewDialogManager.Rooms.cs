/*
 * Opens the list for inviting players on the overlay; the result may be null, so callers must
 * check it.
 */
using Tempolane.Engine;

namespace Vay;

public sealed partial class NewDialogManager
{
    public ZRNIDRoomInvitePlayerController? OpenIDRoomInviteDialog(SceneObject? lifetimeParent = null) =>
        LoadAndCreateDialog<ZRNIDRoomInvitePlayerController>("IDRoomInvitePlayerListDialog", _parentOverlay, lifetimeParent);
}
