using Tempolane.Engine;

namespace Vay;

internal static class EventNotice
{
    /// <summary>Opens the page of an event or a ranking: the copy that ships with the game if there is one, otherwise the page on the web.</summary>
    public static void Open(string url, SceneObject owner)
    {
        var name = url[(url.LastIndexOf('/') + 1)..];
        if (name.EndsWith(".html", StringComparison.Ordinal) && Assets.FindFile(name) != null)
        {
            NewDialogManager.I.OpenWebViewDialogUseLocalHtml("TXT_UI@Notice", LocalPages.Read(name), owner);
        }
        else
        {
            NewDialogManager.I.OpenWebViewDialogOrBrowser("TXT_UI@Notice", url, owner);
        }
    }
}
