using Tempolane.Engine;

namespace Vay;

// Stub: only the members that other screens call.
/// <summary>The missions, a panel of the home.</summary>
public sealed partial class ZRNMissionScreenController : Component
{
    public Action? OnClosed { get; set; }

    public void Initialize(Action<bool> onNoticeChanged) { }

    /// <param name="tabType">A tab of the missions, or -1 to stay on the current one.</param>
    public void Open(int tabType = -1) { }

    public void Close(bool isForce) { }

    public bool CheckHomeMenuNotice(List<MissionModel>? missions = null) => false;
}
