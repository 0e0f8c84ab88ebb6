/*
 * Fills an inventory model from JSON and checks lookup by id, comparison of items and the reset,
 * using the small Bag model and its entity below.
 */
using Vay;

namespace Tempolane.Tests.PlayerData;

public sealed class InventoryTests
{
    [Fact]
    public void Items_are_read_from_their_file_found_by_id_and_compared_by_all_fields()
    {
        var bag = new Bag();
        PlainJson.Overwrite(bag.Entity, """{"contents":[{"id":4,"count":2},{"id":4,"count":9},{"count":1}]}""");
        bag.contents.AddRange(bag.Entity.contents);
        // Of two items with id 4 the first is found, and the one without an id is found under -1.
        Assert.Equal((2, true, false), (bag.FindItemData(4)?.count, bag.Contains(-1), bag.Contains(5)));

        var items = new HashSet<StackableInventoryItemData>(bag.contents, new InventoryItemDataEqualityComparer<StackableInventoryItemData>());
        // The two items with id 4 differ in count, so both stay; a new object with equal fields is
        // refused.
        Assert.Equal((3, false), (items.Count, items.Add(new() { id = 4, count = 9 })));

        bag.Reset();
        Assert.Null(bag.FindItemData(4));
    }

    private sealed class BagEntity : InventoryDataEntity<StackableInventoryItemData>
    {
        public override int LatestVersion => 1;

        public override void Init() => contents = [];
    }

    private sealed class Bag : StackableInventoryModel<BagEntity, StackableInventoryItemData>
    {
        public override BagEntity Entity { get; } = new();
    }
}
