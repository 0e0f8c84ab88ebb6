using Tempolane.Engine;

namespace Vay;

/// <summary>Knows whether the pointer or the keyboard is on its control.</summary>
public sealed class PointedAt : Component, IPointerEnter, IPointerLeave
{
    private bool _isUnderPointer;

    public bool IsOn => _isUnderPointer || KeyboardFocus.Current.Alive() == Object;

    public void OnPointerEnter(PointerEvent pointer) => _isUnderPointer = true;

    public void OnPointerLeave(PointerEvent pointer) => _isUnderPointer = false;

    protected override void OnDisable() => _isUnderPointer = false;
}
