/*
 * Opens the two-button form of the dialog in a preview, with size, title and message read from the
 * preview.
 */
namespace Vay;

public sealed partial class ResizableCommonDialog
{
    [Sample("CommonDialog")]
    private static async Task Sample(Preview preview) => (await preview.DialogAsync<ResizableCommonDialog>())
        .SetSize(preview.Choice("size", CommonDialogSize.Small))
        .SetButton2(preview.Get("title", "One more song?"), preview.Get("message", "The lanterns are still burning."), "Not now", "Play");
}
