/*
 * Lets a tester open an address or a piece of HTML in the page dialog. The three sample buttons
 * only fill the two text fields; the two load buttons read whatever the fields hold when clicked.
 * Both loads go through Load, which opens the page and then clears the debug screens out of its
 * way.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>Opens any address or HTML text in the page dialog.</summary>
public sealed class DebugWebView : DebugPanelView
{
    private const string FirstPage = "https://social.example.invalid/tempolane";
    private const string SecondPage = "https://social.example.invalid/tempolane/timeline";
    /// <summary>
    /// The page's controls report through app.call: the exit button sends "exit", the anchor sends
    /// "anchor", and the form sends the text that was typed.
    /// </summary>
    private const string TestPage = """
        <html><head><meta http-equiv="Content-Type" content="text/html; charset=UTF-8"><title>embedded html</title>
        <meta name="viewport" content="width=480, height=480, initial-scale=1.0, user-scalable=yes"></head>
        <body><h1>Test page</h1>
        <p><button onclick="app.call('exit')">Exit</button> <button onclick="history.back()">Back</button></p>
        <p><a href="https://example.org/">An outside site</a> <a href="#" onclick="app.call('anchor')">An anchor</a></p>
        <form onsubmit="app.call(this.msg.value); return false"><input type="text" name="msg" value="hoge"><input type="submit"><input type="file"></form>
        </body></html>
        """;

    [FromScene] private DebugMenu _debugMenu;
    [FromScene] private Button _loadUrlButton;
    [FromScene] private Button _loadHtmlButton;
    [FromScene] private Button _sample1Button;
    [FromScene] private Button _sample2Button;
    [FromScene] private Button _sample3Button;
    [FromScene] private TextField _inputUrl;
    [FromScene] private TextField _inputHtml;

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        _loadUrlButton.Clicked.Add(() => Load(() => NewDialogManager.I.OpenWebViewDialogOrBrowser("LoadUrl", _inputUrl.Text, this)));
        // The address field is passed along with the HTML, so its content matters for this button
        // too.
        _loadHtmlButton.Clicked.Add(() => Load(() => NewDialogManager.I.OpenWebViewDialog(this).SetupHtml("LoadHtml", _inputHtml.Text, _inputUrl.Text)));
        _sample1Button.Clicked.Add(() => Fill(FirstPage, ""));
        _sample2Button.Clicked.Add(() => Fill(SecondPage, $"<html>\r\n<body>\r\n<a href=\"{SecondPage}\">Timeline</a>\r\n</body>\r\n</html>"));
        _sample3Button.Clicked.Add(() => Fill("", TestPage));
    }

    private void Fill(string url, string html) => (_inputUrl.Text, _inputHtml.Text) = (url, html);

    /// <summary>
    /// The page is opened first, so if that throws, the panel and the menu stay as they are. The
    /// menu is toggled, not switched off, which relies on it being open while this panel is in use.
    /// </summary>
    private void Load(Action open)
    {
        open();
        OnCloseButtonClicked();
        _debugMenu.ToggleActive();
    }
}
