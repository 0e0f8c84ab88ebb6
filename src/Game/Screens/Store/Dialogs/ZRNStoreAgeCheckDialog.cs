using Tempolane.Engine;

namespace Vay;

/// <summary>Asks for the player's age before a purchase with real money. Only an answer closes it.</summary>
public sealed partial class ZRNStoreAgeCheckDialog : BaseDialog
{
    [FromScene] private UIButton _15youngerButton;
    [FromScene] private UIButton _16_19Button;
    [FromScene] private UIButton _20overButton;

    public override void OnPressBackKey() { }

    protected override void InitButtons()
    {
        SetButtonEventToDefault(_15youngerButton, ButtonKind.Option1);
        SetButtonEventToDefault(_16_19Button, ButtonKind.Option2);
        SetButtonEventToDefault(_20overButton, ButtonKind.Option3);
    }

    protected override void OnOpenEndInternal() => LowerInputGuard();
}
