/*
 * Hands icon and name on to one NoteGetCell, the cell the list also uses.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>Announces one received note bonus.</summary>
public sealed class NoteGetDialog : AnnouncementDialog
{
    [FromScene] private NoteGetCell _noteCell;

    public void SetItem(string iconAssetName, string itemName) => _noteCell.SetItem(iconAssetName, itemName);
}
