/*
 * Passes what it is given on to its single cell, so the reward may come as a CommonObject, a model
 * or ready texts; a null object or model leaves the cell unchanged.
 */
using PBCommonObject;
using Tempolane.Engine;

namespace Vay;

/// <summary>Announces one received reward.</summary>
public sealed class ItemGetDialog : AnnouncementDialog
{
    [FromScene] private ItemGetItemCell _itemCell;

    public void SetItem(CommonObject? obj, bool isNewLine) => _itemCell.SetItem(obj, isNewLine);

    public void SetItem(RewardModel? model, bool isNewLine) => _itemCell.SetItem(model, isNewLine);

    public void SetItem(string iconAssetName, string itemName, int itemNum) => _itemCell.SetItem(iconAssetName, itemName, itemNum);
}
