using Tempolane.Engine;

namespace Vay;

/// <summary>A click here presses another button, such as that of the figure to which a plate belongs, or of the card it stands on.</summary>
public sealed partial class PressesButton : Component, IPointerClick
{
    [FromScene] private Button _button;

    public void OnPointerClick(PointerEvent pointer) => EventSystemUtility.ClickIfEnabled(_button);
}
