/*
 * Provides previews of the hub over the home screen: as it opens, with the replay menu on top, and
 * with a made-up player list. The latter two start from the first and then drive the hub's private
 * methods directly.
 */
using PBCommonProfile;

namespace Vay;

public sealed partial class ZRNFriendSceneController
{
    [Sample("ZRNFriend")]
    private static Task<ZRNFriendSceneController> Sample(Preview preview) => preview.OverHomeAsync<ZRNFriendSceneController>(key: SceneKeyDef.FriendMenu);

    [Sample("ZRNReplay")]
    private static async Task Replays(Preview preview)
    {
        var hub = await Sample(preview);
        // Offline the preview stops at the hub.
        if (!DebugSettingsAsset.IsOffline)
        {
            await hub.ShowReplayMenu();
        }
    }

    [Sample("PlayerListSample")]
    private static async Task PlayerList(Preview preview)
    {
        var hub = await Sample(preview);
        hub.ChangeDisplayMode(DisplayMode.PlayerList);
        // The numbers vary with the row. Row 3 has 3 follows, 21 followers, a last login one hour
        // ago (900 * 4 seconds) and a mutual follow, but is no favourite, as only rows 0 and 1
        // are.
        hub._playerListRoot.ShowSample(SamplePlayers.Take(preview.Get("count", 1000)).Select((player, i) => new ProfileInfoFollow
        {
            PlayerId = player.PlayerId,
            PlayerName = player.PlayerName,
            AvatarInfo = player.AvatarInfo,
            FollowCount = i % 40,
            FollowerCount = i * 7 % 90,
            LastLoginDt = ServerDateTime.UtcNowSeconds - 900 * (i + 1),
            FollowInfo = new() { IsFollow = true, IsFavorite = i < 2, IsBilaterallyFollow = i % 3 == 0 },
        }));
    }
}
