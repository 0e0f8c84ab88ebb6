using Tempolane.Engine;

namespace Vay;

/// <summary>A row of item stacks.</summary>
public sealed class StackableItemsView : Component
{
    [FromScene(Optional = true)] public bool WakeUpSearchInChildren = true;
    [FromScene(Optional = true)] public StackableItem[] Items = [];

    public StackableItem GetItem(int index) => Items[index];

    /// <summary>Collects the stacks that are active now.</summary>
    public void SearchInChildren() => Items = [.. Object.GetAllInChildren<StackableItem>()];

    protected override void OnWake()
    {
        if (WakeUpSearchInChildren)
        {
            SearchInChildren();
        }
    }
}
