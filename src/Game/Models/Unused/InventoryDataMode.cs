/*
 * Keeps a player's items in one list searched by id, and leaves it to type constraints to narrow
 * the item for unlockable and stackable kinds.
 */
namespace Vay;

/// <summary>The model of a saved list of owned items.</summary>
public abstract class InventoryDataMode<TEntity, TItem> : PlayerDataModel<TEntity>
    where TEntity : InventoryDataEntity<TItem>
    where TItem : InventoryItemData
{
    public List<TItem> contents { get; } = [];

    public bool Contains(int id) => FindItemData(id) != null;

    /// <summary>
    /// Searches from the start: the first of several equal ids wins, and null means none.
    /// </summary>
    public TItem? FindItemData(int id) => contents.Find(item => item.id == id);

    public override void Reset()
    {
        base.Reset();
        // Empties the same list, so whoever holds it sees the items go.
        contents.Clear();
    }
}

public abstract class UnlockInventoryModel<TEntity, TItem> : InventoryDataMode<TEntity, TItem>
    where TEntity : InventoryDataEntity<TItem>
    where TItem : UnlockInventoryItemData;

public abstract class StackableInventoryModel<TEntity, TItem> : InventoryDataMode<TEntity, TItem>
    where TEntity : InventoryDataEntity<TItem>
    where TItem : StackableInventoryItemData;
