using Tempolane.Engine;

namespace Vay;

// Stub: only the members that other screens call.
/// <summary>The list of goods of the store.</summary>
public sealed partial class ZRNStoreMenuController : Component
{
    public Action? OnPurchaseSuccess { get; set; }
}
