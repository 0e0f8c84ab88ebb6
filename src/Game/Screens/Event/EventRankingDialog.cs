using Tempolane.Engine;

namespace Vay;

// Stub: only the members that the profile's ranking history calls.
public sealed partial class EventRankingDialog : BaseDialog
{
    public long _playerID { get; set; }
    public Action? OnClosed { get; set; }

    public void Setup(EventModel model) { }

    public void SetAsPastEvent(bool isSelf) { }
}

public sealed partial class NewDialogManager
{
    public EventRankingDialog? OpenEventRankingDialog(Transform parent, SceneObject? lifetimeParent = null) => null;
}
