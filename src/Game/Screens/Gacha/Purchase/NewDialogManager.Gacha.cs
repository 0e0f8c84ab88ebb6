/*
 * Creates the purchase dialog under the parent overlay; callers must expect null.
 */
using Tempolane.Engine;

namespace Vay;

public sealed partial class NewDialogManager
{
    public ZRNGachaPurchaseDialog? OpenGachaPurchaseDialog(SceneObject? lifetimeParent = null) =>
        LoadAndCreateDialog<ZRNGachaPurchaseDialog>("GachaPurchaseDialog", _parentOverlay, lifetimeParent);
}
