/*
 * Shows the icon and name it is handed, both as a list row and inside NoteGetDialog.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>One received note bonus: icon and name.</summary>
public sealed class NoteGetCell : ListScrollerCellView
{
    [FromScene] private UIImage _itemImage;
    [FromScene] private RichText _itemNameText;
    private string _itemAssetName = "";

    public float CellHeight => Rect.Height;

    public void SetItem(string iconAssetName, string itemName)
    {
        // The field remembers the icon's name between calls, for rows that are reused.
        _itemImage.LoadIfChanged(ref _itemAssetName, iconAssetName);
        _itemNameText.Text = itemName;
    }
}
