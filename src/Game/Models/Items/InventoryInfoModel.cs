namespace Vay;

/// <summary>Whether, or how often, the player has something.</summary>
public sealed class InventoryInfoModel
{
    public static InventoryInfoModel Empty { get; } = new();

    public int Count { get; set; }

    public bool Owned => Count > 0;

    public void Own() => Count = Math.Max(Count, 1);
}
