using Tempolane.Engine;

namespace Vay;

internal static class EventNotice
{
    public const string RewardsTitle = "TXT_UI@Result_RankingRewards";

    /// <summary>Where a page that ships with the game tells when its event runs. It can be read before the event begins.</summary>
    public const string PeriodPlace = "<!-- period -->";

    private const string Title = "TXT_UI@Notice";

    public static void Open(EventModel model, SceneObject owner, string titleId = Title)
    {
        var (begin, end) = (model.StartDt.ToUnixTimeSeconds(), model.EndDt.ToUnixTimeSeconds());
        Open(model.NoticeWebUrl, owner, titleId, $"{ServerDateTime.ToLocalMinuteString(begin)} – {ServerDateTime.ToLocalMinuteString(end)}");
    }

    /// <summary>Opens the page of an event or a ranking: the copy that ships with the game if there is one, otherwise the page on the web.</summary>
    public static void Open(string url, SceneObject owner, string titleId = Title, string period = "")
    {
        var name = url[(url.LastIndexOf('/') + 1)..];
        if (name.EndsWith(".html", StringComparison.Ordinal) && Assets.FindFile(name) != null)
        {
            NewDialogManager.I.OpenWebViewDialogUseLocalHtml(titleId, LocalPages.Read(name).Replace(PeriodPlace, period, StringComparison.Ordinal), owner);
        }
        else
        {
            NewDialogManager.I.OpenWebViewDialogOrBrowser(titleId, url, owner);
        }
    }
}
