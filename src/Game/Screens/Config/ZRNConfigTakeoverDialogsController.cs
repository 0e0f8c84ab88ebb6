using Tempolane.Engine;

namespace Vay;

// Stub: only the members that other screens call.
/// <summary>The dialogs that move an account to another device.</summary>
public sealed partial class ZRNConfigTakeoverDialogsController : Component
{
    public Task BeginDialogFlowAsync() => Task.CompletedTask;

    public void BeginDialogFlow() { }
}
