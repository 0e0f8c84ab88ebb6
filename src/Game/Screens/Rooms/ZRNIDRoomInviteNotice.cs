using Tempolane.Engine;

namespace Vay;

// Stub: only the members that other screens call.
/// <summary>The notice of an invitation to a room or a group.</summary>
public sealed partial class ZRNIDRoomInviteNotice : Component
{
    public void Init() { }

    public void ReShow() { }

    public void Hide() { }

    public void SetButtonsInteractable(bool isInteractable) { }

    public void CloseInviteController() { }
}
