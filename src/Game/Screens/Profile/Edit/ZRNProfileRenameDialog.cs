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
        _lastChangeDateTimeText.Text = ServerDateTime.ToLocalDateTimeStringDayMonthYearHourMinute((_nameChangeEnableDt - ZRNProfileEditView.RenamePeriod).ToUnixTimeSeconds());
        _nextChangeDateTimeText.Text = ServerDateTime.ToLocalDateTimeStringDayMonthYearHourMinute(_nameChangeEnableDt.ToUnixTimeSeconds());
        _currentBMText.SetText(money);
        _afterBMText.SetText(money - cost);
        _executeButtonBMText.SetText(cost);
    }

    protected override void OnOpenEndInternal() => LowerInputGuard();
}
