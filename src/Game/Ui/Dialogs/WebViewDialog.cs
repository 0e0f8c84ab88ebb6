/*
 * Keeps the web view hidden except between the end of the dialog's opening and the start of its
 * closing. Init must run before a page is set up, because it finds the controller that loads the
 * page.
 */
namespace Vay;

/// <summary>Shows a page in a dialog.</summary>
public sealed class WebViewDialog : BaseDialog
{
    private WebViewController _webViewController = null!;

    public override void Init()
    {
        base.Init();
        // Inactive children are searched too, so a controller switched off in the scene is still
        // found.
        _webViewController = Object.GetInChildren<WebViewController>(includeInactive: true)!;
        _webViewController.Visibility = false;
    }

    public void Setup(string title, string url)
    {
        SetTitleText(title);
        _webViewController.LoadURL(url);
    }

    public void SetupHtml(string title, string html, string baseUrl)
    {
        SetTitleText(title);
        _webViewController.LoadHTML(html, baseUrl);
    }

    protected override void OnOpenEndInternal()
    {
        _webViewController.Visibility = true;
        GlobalCanvasManager.Instance!.InputGuard.Deactivate();
    }

    protected override void OnCloseStartInternal() => _webViewController.Visibility = false;
}
