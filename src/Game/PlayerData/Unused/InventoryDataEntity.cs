namespace Vay;

/// <summary>The saved form of a list of owned items.</summary>
public abstract class InventoryDataEntity<TItem> : PlayerDataEntity
    where TItem : InventoryItemData
{
    public List<TItem> contents = [];
}

public abstract class InventoryItemData
{
    public int id = -1;
}

/// <summary>An item that is owned or not.</summary>
public class UnlockInventoryItemData : InventoryItemData;

public class StackableInventoryItemData : InventoryItemData
{
    public int count;
}

/// <summary>Items are equal when all their saved fields are.</summary>
public sealed class InventoryItemDataEqualityComparer<TItem> : IEqualityComparer<TItem>
    where TItem : InventoryItemData
{
    public bool Equals(TItem? x, TItem? y) => x is null || y is null ? x == y : PlainJson.ToText(x) == PlainJson.ToText(y);

    public int GetHashCode(TItem? obj) => obj?.id.GetHashCode() ?? 0;
}
