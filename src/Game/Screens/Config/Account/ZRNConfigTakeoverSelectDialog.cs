using Tempolane.Engine;

namespace Vay;

/// <summary>Asks whether this is the device to leave or the one to move to.</summary>
public sealed class ZRNConfigTakeoverSelectDialog : BaseDialog
{
    [FromScene] private UIButton _issueButton;
    [FromScene] private UIButton _inputButton;

    protected override void InitButtons()
    {
        base.InitButtons();
        SetButtonEventToDefault(_issueButton, ButtonKind.Option1);
        SetButtonEventToDefault(_inputButton, ButtonKind.Option2);
    }
}
