/*
 * Opens each account-link dialog in a preview and fills it with sample data. Each method asks the
 * Preview for its dialog and then calls that dialog's own setter. The two that show another player
 * take their data from Linked, the rest a mode or a text id, so no account is involved.
 */
using PBApiPlatformAuth;
using Tempolane.Engine;

namespace Vay;

/// <summary>Previews of the dialogs that link this player to an account elsewhere. The other player is the first of <see cref="SamplePlayers"/>.</summary>
internal static class AccountDialogSamples
{
    /// <summary>
    /// Built anew at each read, so the last login stays 3 × 86400 = 259200 seconds, or three days,
    /// before the present.
    /// </summary>
    private static PBApiPlatformAuthResp Linked => new()
    {
        PlayerLevel = 34,
        PlayerName = SamplePlayers.Take(1).First().PlayerName,
        LastLoginDt = ServerDateTime.UtcNowSeconds - (3 * 86400),
    };

    [Sample("DataLinkHowToDialog")]
    private static async Task HowTo(Preview preview) =>
        (await preview.DialogAsync<ZRNConfigDataLinkHowToDialog>()).SetText(preview.Choice("mode", ZRNConfigDataLinkDialogsController.Mode.SaveOrRelease));

    [Sample("DataLinkOverwriteDialog")]
    private static async Task Overwrite(Preview preview)
    {
        var dialog = await preview.DialogAsync<ZRNConfigDataLinkOverwriteDialog>();
        // This dialog takes level, name and formatted login time separately, while Select hands
        // over the whole response.
        dialog.Setup(Linked.PlayerLevel, Linked.PlayerName, ZRNConfigDataLinkPlayerCell.LastLoginOf(Linked));
    }

    [Sample("DataLinkSelectDialog")]
    private static async Task Select(Preview preview) => (await preview.DialogAsync<ZRNConfigDataLinkDataSelectDialog>()).Setup(Linked);

    [Sample("DataLinkResultDialog")]
    private static async Task Result(Preview preview) => (await preview.DialogAsync<ZRNConfigDataLinkResultDialog>()).SetMessageById("TXT_UI@platform_save_result_01");

    [Sample("DataLinkErrorDialog")]
    private static async Task Error(Preview preview) => (await preview.DialogAsync<ZRNConfigDataLinkErrorDialog>()).SetMessageById("TXT_UI@platform_saved_account");
}
