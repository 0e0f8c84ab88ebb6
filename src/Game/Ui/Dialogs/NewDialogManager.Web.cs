using Tempolane.Engine;

namespace Vay;

public sealed partial class NewDialogManager
{
    /// <summary>Marks an address that belongs into the system's browser.</summary>
    public const string OpenBrowserUrlParam = "ZRNdefaultBrowser=True";

    /// <summary>The page closes when the object that opened it is switched off, as a screen that the home keeps is.</summary>
    public WebViewDialog OpenWebViewDialog(SceneObject? lifetimeParent = null)
    {
        var dialog = OpenDialogOverlay(_prefabs.webViewDialog!);
        dialog.SetLifetimeParent(lifetimeParent, LifetimeMode.Disable);
        return dialog;
    }

    public WebViewDialog OpenWebViewDialog<T>(T lifetimeParent) where T : Component => OpenWebViewDialog(lifetimeParent.Object);

    public void OpenWebViewDialogOrBrowser(string titleId, string url, SceneObject? lifetimeParent = null)
    {
        if (url.Contains(OpenBrowserUrlParam))
        {
            GameWindow.OpenUrl(url.Replace(OpenBrowserUrlParam, ""));
            return;
        }

        OpenWebViewDialog(lifetimeParent).Setup(MasterManager.HasText(titleId) ? MasterManager.GetText(titleId) : titleId, url);
    }

    public void OpenWebViewDialogOrBrowser<T>(string titleId, string url, T lifetimeParent) where T : Component => OpenWebViewDialogOrBrowser(titleId, url, lifetimeParent.Object);

    /// <summary>Shows a page that ships with the game.</summary>
    public void OpenWebViewDialogUseLocalHtml(string titleId, string html, SceneObject? lifetimeParent = null) =>
        OpenWebViewDialog(lifetimeParent).SetupHtml(MasterManager.GetText(titleId), html, "");
}
