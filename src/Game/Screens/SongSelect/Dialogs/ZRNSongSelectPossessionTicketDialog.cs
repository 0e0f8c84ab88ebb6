/*
 * Hands an item type to the list view, which picks and draws the tickets. The manager's method
 * opens the dialog in the overlay and may return null, so check the result before calling Setup.
 */
using PBCommonItem;
using Tempolane.Engine;

namespace Vay;

/// <summary>Lists the player's tickets of one item type.</summary>
public sealed class ZRNSongSelectPossessionTicketDialog : BaseDialog
{
    [FromScene] private ZRNSongSelectPossessionTicketDialogListView _scroll;

    public void Setup(ItemType itemType) => _scroll.Setup(itemType);

    public void SetupScroll(ItemType itemType) => Setup(itemType);
}

public sealed partial class NewDialogManager
{
    public ZRNSongSelectPossessionTicketDialog? OpenPossessionTicketDialog(SceneObject? lifetimeParent = null) =>
        LoadAndCreateDialog<ZRNSongSelectPossessionTicketDialog>("PossessionTicketDialog", _parentOverlay, lifetimeParent);
}
