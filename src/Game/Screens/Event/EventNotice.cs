using Tempolane.Engine;

namespace Vay;

internal static class EventNotice
{
    public const string RewardsTitle = "TXT_UI@Result_RankingRewards";

    /// <summary>Opens the page of an event or a ranking: the copy that ships with the game if there is one, otherwise the page on the web.</summary>
    public static void Open(string url, SceneObject owner, string titleId = "TXT_UI@Notice")
    {
        var name = url[(url.LastIndexOf('/') + 1)..];
        if (name.EndsWith(".html", StringComparison.Ordinal) && Assets.FindFile(name) != null)
        {
            NewDialogManager.I.OpenWebViewDialogUseLocalHtml(titleId, LocalPages.Read(name), owner);
        }
        else
        {
            NewDialogManager.I.OpenWebViewDialogOrBrowser(titleId, url, owner);
        }
    }
}
