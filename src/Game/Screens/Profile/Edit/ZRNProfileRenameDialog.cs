/*
 * Shows the dates of the last and the next free change, and the bought coins before and after
 * paying. Only the next date is passed to Set; Refresh derives the rest from the master data and
 * the player's current balance.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>Offers a name change for bought coins.</summary>
public sealed class ZRNProfileRenameDialog : BaseDialog2Buttons
{
    [FromScene] private RichText _lastChangeDateTimeText;
    [FromScene] private RichText _nextChangeDateTimeText;
    [FromScene] private RichText _currentBMText;
    [FromScene] private RichText _afterBMText;
    [FromScene] private RichText _executeButtonBMText;

    private DateTimeOffset _nameChangeEnableDt = DateTimeOffset.UnixEpoch;

    public void Set(DateTimeOffset nameChangeEnableDt)
    {
        _nameChangeEnableDt = nameChangeEnableDt;
        Refresh();
    }

    public override void Refresh()
    {
        var (money, cost) = (PlayerInfoModel.Get().MoneyStore, ZRNProfileEditView.RenameCost);
        // Works back from the next free change by one period. With a period of 48 hours and the
        // next free change in 20 hours, the last one was 28 hours ago.
        _lastChangeDateTimeText.Text = ServerDateTime.ToLocalDateTimeStringDayMonthYearHourMinute((_nameChangeEnableDt - ZRNProfileEditView.RenamePeriod).ToUnixTimeSeconds());
        _nextChangeDateTimeText.Text = ServerDateTime.ToLocalDateTimeStringDayMonthYearHourMinute(_nameChangeEnableDt.ToUnixTimeSeconds());
        _currentBMText.SetCount(money);
        // Can be negative: 300 coins and a cost of 500 give -200. The caller checks the balance
        // only after the dialog is accepted.
        _afterBMText.SetCount(money - cost);
        _executeButtonBMText.SetText(cost);
    }

    protected override void OnOpenEndInternal() => LowerInputGuard();

    [Sample("ProfileRenameDialog")]
    private static async Task Sample(Preview preview)
    {
        await preview.HomeAsync();
        PlayerInfoModel.Get().MoneyStore = preview.Get("coins", 3000);
        (await preview.DialogAsync<ZRNProfileRenameDialog>()).Set(ServerDateTime.AppNow.AddHours(20));
    }
}
