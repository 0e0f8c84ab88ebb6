using Tempolane.Engine;

namespace Vay;

/// <summary>Knows whether the pointer or the keyboard is on its control.</summary>
public class PointedAt : Component, IPointerEnter, IPointerLeave
{
    public bool IsOn => IsUnderPointer || KeyboardFocus.Current.Alive() == Object;

    protected bool IsUnderPointer { get; private set; }

    public void OnPointerEnter(PointerEvent pointer) => IsUnderPointer = true;

    public void OnPointerLeave(PointerEvent pointer) => IsUnderPointer = false;

    protected override void OnDisable() => IsUnderPointer = false;
}
