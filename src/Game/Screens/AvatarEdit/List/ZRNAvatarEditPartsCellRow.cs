/*
 * Hands the list's callbacks to its cells and fills them from a slice of the flat list. Init
 * should come before SetData, since a part cell asks ColorOf while it is filled and would
 * otherwise get the default colours.
 */
using ExcelAsset;
using Tempolane.Engine;
using Vay.ZRNAvatar;

namespace Vay;

/// <summary>Six cells of the parts list.</summary>
public sealed class ZRNAvatarEditPartsCellRow : ListScrollerCellView
{
    [FromScene] private List<ZRNAvatarEditPartsCellItem> _itemCells = [];

    public float CellHeight => Rect.Height;

    public void Init(Action<int>? onSelect, Func<AvPartsTypeIndex, int> colorOf)
    {
        foreach (var cell in _itemCells)
        {
            cell.Init();
            cell.OnSelectParts = onSelect;
            cell.ColorOf = colorOf;
        }
    }

    public void SetData(List<ZRNAvatarEditPartsScrollData> datas, int startIndex, AvatarContext avatarContext)
    {
        foreach (var (i, cell) in _itemCells.Index())
        {
            // Cells past the end of the list are hidden: with 8 entries and startIndex 6, these
            // are cells 2 to 5.
            var data = datas.ElementAtOrDefault(startIndex + i) ?? ZRNAvatarEditPartsScrollData.NonDisplay;
            cell.Object.SetActive(data.cellType != AvatarEditCellType.NoItem);
            cell.SetData(data.cellType, data.id, avatarContext);
        }
    }

    public void RefreshPartsView(AvatarContext avatarContext, bool isHeadAccessoryLock) => _itemCells.ForEach(cell => cell.RefreshPartsView(avatarContext, isHeadAccessoryLock));
}
