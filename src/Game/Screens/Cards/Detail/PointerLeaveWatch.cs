using Tempolane.Engine;

namespace Vay;

/// <summary>Calls back when the pointer leaves its object.</summary>
internal sealed class PointerLeaveWatch : Component, IPointerLeave
{
    public Action? Left { get; set; }

    public void OnPointerLeave(PointerEvent pointer) => Left?.Invoke();
}
