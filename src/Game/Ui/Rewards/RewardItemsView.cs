using Tempolane.Engine;

namespace Vay;

/// <summary>A fixed group of reward rows: those that were active below its object when it woke.</summary>
public sealed class RewardItemsView : Component
{
    public RewardItem[] Items { get; private set; } = [];

    public RewardItem GetItem(int index) => Items[index];

    public T? GetItem<T>(int index) where T : RewardItem => Items[index] as T;

    protected override void OnWake() => Items = [.. Object.GetAllInChildren<RewardItem>()];
}
