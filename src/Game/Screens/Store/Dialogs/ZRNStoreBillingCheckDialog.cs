/*
 * Puts two yen amounts behind their labels; the caller opens the dialog first and then calls Set,
 * and Amount also formats the sum for the permission dialog.
 */
using System.Globalization;
using Tempolane.Engine;

namespace Vay;

/// <summary>Shows the monthly spending limit and what has been spent of it.</summary>
public sealed partial class ZRNStoreBillingCheckDialog : BaseDialog
{
    [FromScene] private UITextPro _billingMonthText;
    [FromScene] private UITextPro _billingThisMonthText;

    public void Set(int billingMonth, int billingThisMonth)
    {
        _billingMonthText.Text = MasterManager.GetText("TXT_UI@Shop_Dialog03_Desc02") + Amount(billingMonth);
        _billingThisMonthText.Text = MasterManager.GetText("TXT_UI@Shop_Dialog03_Desc03") + Amount(billingThisMonth);
    }

    /// <summary>
    /// The invariant culture gives the same commas on every device: 20000 becomes "20,000", and 0
    /// stays "0".
    /// </summary>
    internal static string Amount(int money) => TextFormat.Of("TXT_UI@Shop_Yen", money.ToString("#,0", CultureInfo.InvariantCulture));

    protected override void OnOpenEndInternal() => LowerInputGuard();

    [Sample("StoreBillingCheckDialog")]
    private static async Task Sample(Preview preview) => (await preview.DialogAsync<ZRNStoreBillingCheckDialog>()).Set(20000, 1200);
}
