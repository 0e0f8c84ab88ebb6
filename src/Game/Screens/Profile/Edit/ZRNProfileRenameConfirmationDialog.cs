/*
 * Shows the new name, the time of the next free change and the cost of an earlier one. Set stores
 * its values before calling Refresh, which fills the texts from those fields and can therefore run
 * again at any time after Set.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>Asks before a free name change, and says when the next one is free.</summary>
public sealed class ZRNProfileRenameConfirmationDialog : BaseDialog2Buttons
{
    [FromScene] private RichText _playerNameText;
    [FromScene] private RichText _nextChangeDateTimeText;
    [FromScene] private RichText _costInfoText;

    private string _playerName = "";
    private DateTimeOffset _nameChangeEnableDt;

    public void Set(string playerName, DateTimeOffset nameChangeEnableDt)
    {
        (_playerName, _nameChangeEnableDt) = (playerName, nameChangeEnableDt);
        Refresh();
    }

    public override void Refresh()
    {
        _playerNameText.Text = _playerName;
        _nextChangeDateTimeText.Text = ServerDateTime.ToLocalDateTimeStringDayMonthYearHourMinute(_nameChangeEnableDt.ToUnixTimeSeconds());
        // The cost comes from the master data at each refresh, not from the caller.
        _costInfoText.Text = TextFormat.Of("TXT_UI@ProfileCardEdit_NameChange_Desc04", ZRNProfileEditView.RenameCost);
    }

    /// <summary>
    /// Input is let through only once the opening has ended.
    /// </summary>
    protected override void OnOpenEndInternal() => LowerInputGuard();

    [Sample("ProfileRenameConfirmationDialog")]
    private static async Task Sample(Preview preview) =>
        (await preview.DialogAsync<ZRNProfileRenameConfirmationDialog>()).Set("Lampwick", ServerDateTime.AppNow + ZRNProfileEditView.RenamePeriod);
}
