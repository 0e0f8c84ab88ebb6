using Tempolane.Engine;

namespace Vay;

/// <summary>A click here presses another button, as on the plate of a figure that can be pressed.</summary>
public sealed class PressesButton : Component, IPointerClick
{
    [FromScene] private Button _button;

    public void OnPointerClick(PointerEvent pointer) => _button.OnPointerClick(pointer);
}
