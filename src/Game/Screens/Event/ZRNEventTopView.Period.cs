using Tempolane.Engine;

namespace Vay;

// The event's dates, and the messages that depend on them.
public sealed partial class ZRNEventTopView
{
    private const string RunningMessage = "TXT_UI@Event_PeriodDialog_Desc01";
    private const string AggregatingMessage = "TXT_UI@Event_PeriodDialog_Desc02";
    private const string OverMessage = "TXT_UI@Event_PeriodDialog_Desc03";
    private const string RankingClosedMessage = "TXT_UI@Event_PeriodDialog_Desc04";

    private const int SecondsBetweenQuestions = 30;

    [FromScene] private UITextPro _eventBannerPeriodText;
    [FromScene] private SceneObject _eventSeasonInfo;
    [FromScene] private UITextPro _eventSeasonInfoText;
    [FromScene] private UITextPro _eventSeasonDateText;
    [FromScene] private SceneObject _eventAfterInfo;
    [FromScene] private UITextPro _eventAfterInfoText;
    [FromScene] private UITextPro _eventAfterStatusText;
    [FromScene] private UITextPro _eventAfterRankingText;

    /// <summary>The page may be open when the ranking closes, and when its places are known.</summary>
    private DateTimeOffset _nextChange = DateTimeOffset.MaxValue;

    /// <summary>The message of a later visit; null before the event starts.</summary>
    internal static string? PeriodMessageId(EventModel model, DateTimeOffset now)
    {
        if (now < model.StartDt)
        {
            return null;
        }

        return now <= model.EndDt ? RunningMessage : now <= model.EnjoyDt ? RankingClosedMessage : OverMessage;
    }

    internal static string UnrankedMessageId(EventModel model, DateTimeOffset now)
    {
        if (now >= model.EnjoyDt && model.Period == EventModel.PeriodType.End)
        {
            return OverMessage;
        }

        return now < model.EndDt || model.Period != EventModel.PeriodType.Open ? RunningMessage : RankingClosedMessage;
    }

    /// <summary>A second after the change, when it has come on the server's clock as well.</summary>
    private void FollowPeriod() => When(
        () => ServerDateTime.AppNow >= _nextChange,
        () => After(1, () => ReloadEventData(IsViewStoryPanel ? UpdateViewStateStoryPanel : UpdateViewStatePointPanel)));

    private void ShowPeriod()
    {
        _eventBannerPeriodText.Text = ServerDateTime.ToLocalPeriodString(Model.StartDt.ToUnixTimeSeconds(), Model.EventEndDt.ToUnixTimeSeconds());
        if (Model.Period is not (EventModel.PeriodType.Open or EventModel.PeriodType.End))
        {
            return;
        }

        var isRunning = Model.IsRunning;
        _eventSeasonInfo.SetActive(isRunning);
        _eventAfterInfo.SetActive(!isRunning);

        // The server's clock may be behind this one: it then takes the ranking for open, or its places for unknown, a little longer.
        var now = ServerDateTime.AppNow;
        var isAddingUp = !isRunning && (Model.InAggregate || now < Model.AggregatedDt);
        _nextChange = isRunning ? Model.EndDt
            : !isAddingUp ? DateTimeOffset.MaxValue
            : now < Model.AggregatedDt ? Model.AggregatedDt : now.AddSeconds(SecondsBetweenQuestions);

        if (isRunning)
        {
            _eventSeasonInfoText.TextId = "TXT_UI@EventRanking_Desc01";
            _eventSeasonDateText.Text = ServerDateTime.ToLocalMinuteString(Model.EndDt.ToUnixTimeSeconds()) + MasterManager.GetText("TXT_UI@General_Until");
        }
        else
        {
            _eventAfterInfoText.TextId = "TXT_UI@EventRanking_Desc02";
            _eventAfterStatusText.TextId = isAddingUp ? "TXT_UI@Event_Ranking_Status01" : "TXT_UI@Event_Ranking_Status02";
            _eventAfterRankingText.Text = isAddingUp ? MasterManager.GetText("TXT_UI@Event_Ranking_Result01")
                : Model.MyRanking.Rank == 0 ? ""
                : TextFormat.Of("TXT_UI@Event_Ranking_Result02", CountText.Of(Model.MyRanking.Rank));
        }
    }
}
