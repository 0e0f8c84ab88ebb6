/*
 * Opens the small social dialogs with made-up data for previews. Each method waits for its dialog
 * and then fills it, with times counted from the current server time so that the shown periods
 * stay plausible.
 */
using PBCommonSupport;
using Tempolane.Engine;

namespace Vay;

/// <summary>Previews of the social screens' small dialogs.</summary>
internal static class SocialDialogSamples
{
    /// <summary>
    /// Seconds in a day, as the dialogs take Unix seconds; 30 * Day is 2,592,000.
    /// </summary>
    private const long Day = 86400;

    [Sample("FriendCodeReissueDialog")]
    private static async Task Reissue(Preview preview) => (await preview.DialogAsync<ZRNFriendInvitationsReissueDialog>()).Setup(ServerDateTime.UtcNowSeconds + (30 * Day));

    [Sample("FriendCodeWaitDialog")]
    private static async Task Wait(Preview preview)
    {
        var dialog = await preview.DialogAsync<ZRNFriendInvitationsOutsideTheReissuePeriodDialog>();
        // Four days back and 26 ahead, which together make a 30-day period that is still running.
        dialog.Setup(ServerDateTime.UtcNowSeconds - (4 * Day), ServerDateTime.UtcNowSeconds + (26 * Day));
    }

    [Sample("FriendSupportPlayerCheckDialog")]
    private static async Task Support(Preview preview)
    {
        var dialog = await preview.DialogAsync<ZRNFriendSupportPlayerCheckDialog>();
        // Needs at least one record in the random avatar table, since Take picks by remainder of
        // the table's size.
        var player = SamplePlayers.Take(1).First();
        // 7200 seconds puts the last login two hours ago.
        var supported = new SupportPlayer { PlayerId = player.PlayerId, PlayerName = player.PlayerName, AvatarInfo = player.AvatarInfo, LastLoginDt = ServerDateTime.UtcNowSeconds - 7200 };
        dialog.SetInput(supported, () => { });
    }

    [Sample("SocialTextDialog")]
    private static async Task Text(Preview preview)
    {
        var dialog = await preview.DialogAsync<SimpleTextDialog>();
        dialog.SetBodyTextById("TXT_UI@InviteFriends_Register_ConfirmDesc01");
    }
}
