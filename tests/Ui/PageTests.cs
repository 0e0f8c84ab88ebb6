/*
 * Checks how HTML becomes text and how the links of a page are pressed. PageText.Read turns the
 * markup into text for a RichText, whose PlainText is compared, while the second test fills a
 * WebViewDialog and presses its links through the WebViewController.
 */
using R3;
using Tempolane.Engine;
using Vay;

namespace Tempolane.Tests.Ui;

public sealed class PageTests : ScreenFixture
{
    [Theory]
    [InlineData("<b>this</b> first, <a href='x'>a link</a>\n then", "this first, a link then")]
    [InlineData("<h1>A &amp; B</h1> <p> one </p><p>&lt;b&gt;two<br>three</p><script>no</script>", "A & B\n\none\n\n<b>two\nthree")]
    [InlineData("<ol><li> x </li> <li><b>y</li></ol>", "1.  x\n2.  y")]
    [InlineData("un<b>broken</b>ly <b> spaced </b> <i>out", "unbrokenly spaced out")]
    [InlineData("Press <kbd>S</kbd>,<kbd>Enter</kbd>.", "Press S,Enter.")]
    public void A_page_reads_as_in_a_browser(string html, string expected)
    {
        var text = new SceneObject("Page", rect: true).Add<RichText>();
        text.Text = PageText.Read(html).Text;
        Assert.Equal(expected, text.PlainText);
    }

    [Fact]
    public void Every_link_can_be_pressed_and_an_address_for_the_browser_leaves_the_page_alone()
    {
        var dialog = NewDialogManager.I.OpenDialogOverlay(Assets.Get<SceneTemplate>("WebViewDialog")!.Root.Get<WebViewDialog>()!);
        dialog.SetupHtml("Help", "<h1>Help</h1><p>Read <a href='rules?a=1&amp;b=2'>the rules</a> first.</p><ul><li>Then see <a href='/faq'>questions</a>.</ul>", "https://e.example/help/");
        var view = dialog.Object.GetInChildren<WebViewController>(includeInactive: true)!;
        var pressed = new List<string>();
        // The last pattern matches any address, so a pressed link is reported through OnHooked,
        // already resolved against the page's base address.
        view.SetURLPattern("", "", ".");
        view.OnHooked.Subscribe(pressed.Add);
        Seconds(1);
        Picture("page with links");

        Tap("the rules");
        Tap("questions");
        Assert.Equal(["https://e.example/help/rules?a=1&b=2", "https://e.example/faq"], pressed);

        // An address with this parameter is meant for the browser, so the view gains no page to go
        // back from.
        view.LoadURL("nowhere" + NewDialogManager.OpenBrowserUrlParam);
        Assert.False(view.CanGoBack);
    }
}
