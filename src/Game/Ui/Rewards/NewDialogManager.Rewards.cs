/*
 * Opens the reward dialogs over the overlay parent, each by its class and an asset name spelled
 * the same, so the two have to be renamed together. No method here fills in a reward: the caller
 * does that on the returned dialog, through SetItem or Setup for instance, after checking the
 * answer for null.
 */
using Tempolane.Engine;

namespace Vay;

public sealed partial class NewDialogManager
{
    public ItemGetDialog? OpenItemGetDialog(SceneObject? lifetimeParent = null) => LoadAndCreateDialog<ItemGetDialog>("ItemGetDialog", _parentOverlay, lifetimeParent);

    public ItemGetAllDialog? OpenItemGetAllDialog(SceneObject? lifetimeParent = null) => LoadAndCreateDialog<ItemGetAllDialog>("ItemGetAllDialog", _parentOverlay, lifetimeParent);

    public ItemUseDialog? OpenItemUseDialog(SceneObject? lifetimeParent = null) => LoadAndCreateDialog<ItemUseDialog>("ItemUseDialog", _parentOverlay, lifetimeParent);

    public CostumeGetDialog? OpenCostumeGetDialog(SceneObject? lifetimeParent = null) => LoadAndCreateDialog<CostumeGetDialog>("CostumeGetDialog", _parentOverlay, lifetimeParent);

    public NoteGetDialog? OpenNoteGetDialog(SceneObject? lifetimeParent = null) => LoadAndCreateDialog<NoteGetDialog>("NoteGetDialog", _parentOverlay, lifetimeParent);

    public NoteGetAllDialog? OpenNoteGetAllDialog(SceneObject? lifetimeParent = null) => LoadAndCreateDialog<NoteGetAllDialog>("NoteGetAllDialog", _parentOverlay, lifetimeParent);
}
