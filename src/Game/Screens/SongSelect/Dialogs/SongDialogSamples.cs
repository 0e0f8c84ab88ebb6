/*
 * Opens each dialog with made-up data so that it can be looked at without playing up to it. Each
 * sample awaits its dialog from the preview and fills it with the preview's named values, or with
 * the defaults given here. Samples about tickets also write the count into the shared item model.
 */
using static Vay.SongSelect.Utils;

namespace Vay;

/// <summary>Previews of the song select's dialogs; "song" chooses what they speak of.</summary>
internal static class SongDialogSamples
{
    private const int AnySong = 100500;
    private const int SongTicket = 2010;

    [Sample("SongInformationDialog")]
    private static async Task Information(Preview preview) => (await preview.DialogAsync<ZRNSongInformation>()).Setup(preview.Get("song", AnySong), null);

    /// <summary>No shipped song is locked, so the price is made up.</summary>
    [Sample("SongUnlockDialog")]
    private static async Task Unlock(Preview preview)
    {
        var dialog = await preview.DialogAsync<ZRNSongSelectSongLockOpenDialog>();
        dialog.Setup(preview.Get("song", AnySong), preview.Get("vocal", SongSoundMaster.DefaultVocalIndex));
        // The count is written to the item before ShowCost receives that item. By default the
        // dialog shows 5 tickets held against a price of 2.
        ItemModel.Get(SongTicket).count = preview.Get("count", 5);
        dialog.ShowCost(ItemModel.Get(SongTicket), preview.Get("price", 2));
    }

    [Sample("PossessionTicketDialog")]
    private static async Task Tickets(Preview preview)
    {
        var dialog = await preview.DialogAsync<ZRNSongSelectPossessionTicketDialog>();
        // Setup gets only the item type, so the count has to be in the model beforehand.
        ItemModel.Get(SongTicket).count = preview.Get("count", 5);
        dialog.Setup(PBCommonItem.ItemType.Songticket);
    }

    [Sample("SongOpenedDialog")]
    private static async Task Opened(Preview preview) =>
        (await preview.DialogAsync<ZRNSongSelectSongLockedOpenDialog>()).Setup(preview.Get("song", AnySong), SongSoundMaster.DefaultVocalIndex, OpenTarget.Song);

    /// <summary>
    /// The defaults ask for 8 points with 3 held, which is 5 short.
    /// </summary>
    [Sample("SongSelectBoostShortageDialog")]
    private static async Task Shortage(Preview preview) => (await preview.DialogAsync<ZRNSongSelectShortageDialog>()).Setup(preview.Get("points", 8), 3, notBuyVisible: true);

    [Sample("SongBoostSettingDialog")]
    private static async Task Boost(Preview preview)
    {
        // It covers nothing of what lies below.
        await preview.HomeAsync();
        (await preview.DialogAsync<ZRNSongSelectBoostSetting>()).UpdateView(preview.Get("points", 3));
    }
}
