/*
 * Spreads one chunk of items over the units of a grid row, and each unit passes its item to a
 * RewardItem as an item reward.
 */
using PBCommonObject;
using Tempolane.Engine;

namespace Vay;

/// <summary>One row of the item grid.</summary>
public sealed class ZRNFriendItemListCall : ListScrollerCellView
{
    [FromScene] private List<ZRNFriendItemListCallUnit> _units;

    public int UnitPerListCell => _units.Count;

    public void Setup(IReadOnlyList<ItemModel> items)
    {
        for (var i = 0; i < UnitPerListCell; i++)
        {
            // Both states are set, so a cell that is bound again to a fuller chunk shows its units
            // again. With five units and two items, units 2 to 4 are hidden.
            _units[i].Object.SetActive(i < items.Count);
            if (i < items.Count)
            {
                _units[i].Setup(items[i].id, items[i].count);
            }
        }
    }
}

public sealed class ZRNFriendItemListCallUnit : Component
{
    [FromScene] private RewardItem _rewardItem;
    [FromScene(Optional = true)] private ActiveSwitcher? _switcher;

    public ActiveSwitcher? Switcher => _switcher;

    public void Setup(int id, int count) => _rewardItem.Setup(new RewardModel(ComIdType.Item, id, count), isNewLine: true);
}
