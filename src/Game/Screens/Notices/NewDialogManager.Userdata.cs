/*
 * Opens the two dialogs about the copy of the player's data on the overlay parent; callers must
 * expect null in place of a dialog.
 */
using Tempolane.Engine;

namespace Vay;

public sealed partial class NewDialogManager
{
    public ZRNUserdataCreateDialog? OpenUserdataCreateDialog(SceneObject? lifetimeParent = null) =>
        LoadAndCreateDialog<ZRNUserdataCreateDialog>("UserdataCreateDialog", _parentOverlay, lifetimeParent);

    public ZRNUserdataAttentionDialog? OpenUserdataAttentionDialog(SceneObject? lifetimeParent = null) =>
        LoadAndCreateDialog<ZRNUserdataAttentionDialog>("UserdataAttentionDialog", _parentOverlay, lifetimeParent);
}
