using Tempolane.Engine;

namespace Vay;

// Stub: only the members that other screens call.
/// <summary>The gauge of the mission that all players work on together.</summary>
public sealed partial class ZRNWholeMissionView : Component
{
    public Task SetUp() => Task.CompletedTask;

    public Task UpdateMissionList() => Task.CompletedTask;
}
