using PBCommonItem;

namespace Vay;

/// <summary>Finds the item that a kind of card takes for one way of growing, without a walk through all items for every card.</summary>
internal static class GrowthItems
{
    private static readonly Dictionary<(ItemType, int), ItemInfoMasterRecord> ByUse = [];
    private static IReadOnlyDictionary<int, ItemInfoMasterRecord>? _indexed;

    /// <summary>The first item of a type for a value; the empty record where there is none.</summary>
    public static ItemInfoMasterRecord Find(ItemType type, int value)
    {
        var items = MasterManager.ItemInfoMaster.Records;
        if (_indexed != items)
        {
            ByUse.Clear();
            foreach (var item in items.Values)
            {
                ByUse.TryAdd((item.ItemType, item.Value1), item);
            }

            _indexed = items;
        }

        return ByUse.GetValueOrDefault((type, value), ItemInfoMasterRecord.Empty);
    }
}
