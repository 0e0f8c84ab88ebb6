using Tempolane.Engine;

namespace Vay;

/// <summary>The switches for trying purchases. The desktop has no payment service, so they act on nothing.</summary>
public sealed class PurchaseSettingsView : DebugPanelView
{
    [FromScene] private Toggle _failPurchaseToggle;
    [FromScene] private Toggle _failReceiptToggle;

    public void Init() { }

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        _failPurchaseToggle.Changed.Add(OnToggleChanged);
        _failReceiptToggle.Changed.Add(OnToggleChanged);
    }

    private static void OnToggleChanged(bool isOn) { }
}
