using Tempolane.Engine;

namespace Vay;

// Stub: only the members that other screens call.
/// <summary>The bar that shows a private room's number.</summary>
public sealed partial class ZRNIDRoomHeader : Component
{
    public bool IsVisible { get; private set; }

    public void OnInstantiate(InputGuard inputGuard) { }

    public void Init() => Object.SetActive(false);

    public void Show() { }

    public void Hide() { }

    public void SetVisible(bool isVisible) => IsVisible = isVisible;

    public void CloseInviteController() { }

    public void CloseExitConfirmDialog() { }

    public void OnPressBackKeyMethod() { }
}
