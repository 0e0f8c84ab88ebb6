using Tempolane.Engine;

namespace Vay;

/// <summary>Asks before the friend code is replaced.</summary>
public sealed class ZRNFriendInvitationsReissueDialog : BaseDialog2Buttons
{
    [FromScene] private RichText _publishableDate;

    public void Setup(long publishableDateTime) => _publishableDate.Text = ServerDateTime.ToLocalDateTimeStringDayMonthYear(publishableDateTime);
}

/// <summary>Says when the friend code can be replaced again.</summary>
public sealed class ZRNFriendInvitationsOutsideTheReissuePeriodDialog : BaseDialog
{
    [FromScene] private RichText _last;
    [FromScene] private RichText _next;

    public void Setup(long lastReissue, long publishable)
    {
        _last.Text = ServerDateTime.ToLocalDateTimeStringDayMonthYearHourMinute(lastReissue);
        _next.Text = ServerDateTime.ToLocalDateTimeStringDayMonthYearHourMinute(publishable);
    }
}
