using Tempolane.Engine;

namespace Vay;

/// <summary>Asks a young player whether a parent agrees to an amount.</summary>
public sealed partial class ZRNStorePermissionDialog : BaseDialog2Buttons
{
    [FromScene] private UITextPro _amountMoneyText;

    public void Set(int money) => _amountMoneyText.Text = ZRNStoreBillingCheckDialog.Amount(money);

    protected override void OnOpenEndInternal() => LowerInputGuard();

    [Sample("StorePermissionDialog")]
    private static async Task Sample(Preview preview) => (await preview.DialogAsync<ZRNStorePermissionDialog>()).Set(5000);
}
