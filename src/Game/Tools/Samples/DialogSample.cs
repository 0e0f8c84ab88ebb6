/*
 * Opens the common dialogs from the public methods, which stand for buttons. Most hand their
 * dialog to Show, which waits in the background and writes the choice into _answer; ShowError
 * writes there through its callbacks, while ShowPage and ShowToast leave the line alone. Some
 * texts come from the master tables, so OnFirstFrame loads these when no game is running. Two
 * static samples open a web page dialog and a plain window for previews, without using an instance
 * of this component.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>A place to try every common dialog: each button opens one, and the line below tells what was answered.</summary>
public sealed class DialogSample : Component
{
    /// <summary>
    /// Mixes headings, bold text, a list and links to try the HTML display. The &amp;amp; is HTML
    /// for a plain &amp;, so the second link's query reads a=1&amp;b=2.
    /// </summary>
    private const string Page = "<h1>Terms of the festival</h1><p>Everybody is <b>welcome</b>.</p><ul><li>Listen first.</li><li>Then press in time.</li></ul><p>More on <a href=\"https://example.com/\">our page</a> and in <a href=\"https://example.com/rules?a=1&amp;b=2\">the rules</a> below it.</p>";

    private const string Story = "A boy with a paper comet ran down the lane, and behind him came the whole street with drums, pans and one very old trumpet. ";

    [FromScene] private RichText _answer;

    /// <summary>
    /// Title and buttons are looked up in the master tables, which must be loaded by the time this
    /// is pressed; only the question is fixed text.
    /// </summary>
    public void Confirm() => Show(Dialogs.OpenCommonDialog(CommonDialogSize.VerySmall, this)
        .SetButton2(MasterManager.GetText("TXT_UI@General_Title_Confirm"), "Start over from the first lantern?", MasterManager.GetText("TXT_UI@General_NoButton"), MasterManager.GetText("TXT_UI@General_YesButton")));

    public void ShowNotice() => Show(Dialogs.OpenCommonDialog(CommonDialogSize.Small, this)
        .SetButton1("A long notice", "Somebody wrote more than one line here, because that is what people do when a thing needs to be explained. It has to stay readable, also when it wraps three or four times.", "Understood"));

    /// <summary>
    /// Title, message and buttons are all long on purpose: the message alone is Story twelve times
    /// over.
    /// </summary>
    public void TellAll() => Show(Dialogs.OpenCommonDialog(CommonDialogSize.Large, this).SetButton2(
        "Everything that happened since the first lantern was lit, and why nobody slept that night", string.Join(' ', Enumerable.Repeat(Story, 12)), "I have heard enough of it", "Tell me the rest of it"));

    public void Choose() => Show(Dialogs.OpenCommonDialog(CommonDialogSize.Normal, this).SetButton3("Which way?", "Three roads lead out of the festival.", "Stay", "To the harbour", "Into the hills"));

    /// <summary>
    /// This call takes callbacks and gives no dialog to wait for, so the answer is written here and
    /// not through Show.
    /// </summary>
    public void ShowError() => GameInstance.ShowErrorDialog(Object, 5, 3000, 999, null, () => _answer.Text = "OK", () => _answer.Text = "Cancel", okCloseDialog: true);

    public void ShowPage() => Dialogs.OpenWebViewDialogUseLocalHtml("TXT_UI@General_Title_Information", Page, Object);

    public void ShowToast() => Toast.Show("Something small has happened");

    private static NewDialogManager Dialogs => NewDialogManager.I;

    [Sample("WebViewDialog")]
    private static async Task WebPage(Preview preview) =>
        (await preview.DialogAsync<WebViewDialog>()).SetupHtml(MasterManager.GetText("TXT_UI@General_Title_Information"), Page, "");

    [Sample("KitDialog")]
    private static async Task Plain(Preview preview)
    {
        // The names looked up here, Window, Title, Message and Buttons, must exist in the
        // template; a missing one ends the sample with an exception.
        var window = (await preview.TemplateAsync<AlphaGroup>()).Object.Find("Window")!;
        window.Find("Title")!.Get<UITextPro>()!.Text = "Ready for tonight?";
        window.Find("Message")!.Get<UITextPro>()!.Text = "Three songs, one stage, and everybody is watching.";
        foreach (var text in (string[])["Not yet", "Start"])
        {
            // Only "Start" gets the KitButton template; "Not yet" becomes a KitQuietButton, so
            // both styles are seen side by side.
            var button = Assets.Get<SceneTemplate>(text == "Start" ? "KitButton" : "KitQuietButton")!.Instantiate(window.Find("Buttons")!.Transform);
            button.GetInChildren<RichText>()!.Text = text;
        }
    }

    protected override void OnFirstFrame()
    {
        // A running game has its tables, perhaps newer ones from a server.
        if (!GameInstance.Instance.IsAlive())
        {
            LoadTextsAsync().Forget("Loading the texts");
        }
    }

    private async Task LoadTextsAsync()
    {
        // LastAsync completes when the loading stream does, so the boot-up screen goes away only
        // once the tables are there. DestroyToken ends the wait if this component is destroyed
        // first.
        await MasterManager.LoadMastersFromLocal().LastAsync(DestroyToken);
        GlobalCanvasManager.Instance!.SetBootUpScreenActive(false);
    }

    /// <summary>
    /// Returns at once, so the button's handler does not wait for the player; a failure while
    /// waiting is left to Forget.
    /// </summary>
    private void Show(BaseDialog dialog) => ShowAsync(dialog).Forget("Waiting for an answer");

    private async Task ShowAsync(BaseDialog dialog) => _answer.Text = $"Answer: {await dialog.AwaitSelectedAsync(DestroyToken)}";
}
