/*
 * Turns an end time in Unix seconds into local date and time, then lays the group out again,
 * because the new text can take up a different width than the one before.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>Tells that the membership cannot be extended any further, and when it ends.</summary>
public sealed partial class ZRNStorePrimeErrorDialog : BaseDialog
{
    [FromScene] private UITextPro _LimitText;
    [FromScene] private LayoutGroup _layoutGroup;

    public void Set(long primeLimit)
    {
        _LimitText.Text = ServerDateTime.ToLocalDateTimeStringDayMonthYearHourMinute(primeLimit);
        RefreshLayoutGroup();
    }

    public void RefreshLayoutGroup() => LayoutPass.Rebuild(_layoutGroup.Rect);

    protected override void OnOpenEndInternal() => LowerInputGuard();

    [Sample("StorePrimeErrorDialog")]
    private static async Task Sample(Preview preview) => (await preview.DialogAsync<ZRNStorePrimeErrorDialog>()).Set(ServerDateTime.UtcNowSeconds);
}
