namespace Vay;

/// <summary>Something that a player can have.</summary>
public abstract class InventoryItemModel
{
    /// <summary>-1 for none.</summary>
    public int id = -1;
}

/// <summary>Something that a player has from the moment it is unlocked.</summary>
public abstract class UnlockInventoryItemModel : InventoryItemModel;

/// <summary>Something that a player can have a number of.</summary>
public abstract class StackableInventoryItemModel : InventoryItemModel
{
    public int count;
}
